import { textsIn } from '#lumora/builders';
import type content from './texts/iamsmartupl.en.json';

export const text = textsIn<typeof content>('iamsmartupl')('IamSmartUpl');
