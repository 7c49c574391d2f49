import { textsIn } from '#lumora/builders';
import numbers from './texts/lvq-tcli.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('temporaryLimit');

/** Of those who know about limits. Empty: the bank's usual number will do. */
export const numberText = textsIn('lvq-tcli', numbers)('tcliPage_900');
