/*
 * Takes the words of the health quote from two JSON files: one for the quotation and its steps,
 * the other for the landing page and the documents.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';
import vantreo from './texts/vantreo.en.json';

export const text = textsIn('postlogin', content)('healthQuote');

const texts = textsIn('vantreo', vantreo);

export const landingText = texts('vantreoContent', 'landing');
export const documentsText = texts('vantreoContent', 'Productdocuments');
