import { textsIn } from '#lumora/builders';
import type content from './texts/edda.en.json';

export const text = textsIn<typeof content>('edda')('cardRepayment');
