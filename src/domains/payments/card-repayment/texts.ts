import { textsIn } from '#lumora/builders';
import content from './texts/edda.en.json';

export const text = textsIn('edda', content)('cardRepayment');
