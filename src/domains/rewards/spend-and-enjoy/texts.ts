import { textsIn } from '#lumora/builders';
import content from './texts/spendandget.en.json';

const texts = textsIn('spendandget', content);
export const text = texts('spendEnjoy');
export const termsText = texts('spendEnjoy', 'accordMetaData');
export const optInText = texts('optIn');
/** After the customer has said how he wants to hear of offers. */
export const confirmText = texts('confirm');
