import { textsIn } from '#lumora/builders';
import type content from './texts/pinreset.en.json';

export const text = textsIn<typeof content>('pinreset')('ThreeDsPin_Reset');
