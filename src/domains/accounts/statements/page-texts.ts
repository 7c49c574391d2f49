/*
 * Binds two English text files to named groups of wording, from which the pages and providers of
 * statements take their titles, buttons and messages.
 */
import { textsIn } from '#lumora/builders';
import authentication from './texts/authentication.en.json';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const accountsText = texts('estatement-100');
export const fileText = texts('estatement-700');
export const currentText = textsIn('authentication', authentication)('retailstatements_100');
export const listText = texts('PSStatement');
export const pdfText = texts('estatement-400');
