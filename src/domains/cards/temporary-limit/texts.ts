import { textsIn } from '#lumora/builders';
import ownContent from './texts/lvq-tcli.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('temporaryLimit');

const ownPages = textsIn('lvq-tcli', ownContent);

export const resultText = ownPages('page700');
export const unableText = ownPages('tcliPage_905');

/** Of those who know about limits. Empty: the bank's usual number will do. */
export const numberText = ownPages('tcliPage_900');
