import { textsIn } from '#lumora/builders';
import type content from './texts/managecreditlimit.en.json';

export const text = textsIn<typeof content>('managecreditlimit')('limitDecrease');
