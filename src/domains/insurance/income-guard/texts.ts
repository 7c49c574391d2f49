import { textsIn } from '#lumora/builders';
import halcyra from './texts/halcyra.en.json';
import mossfeld from './texts/mossfeld.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('incomeGuard');

/** Of the landing, with the partner's domains and the code by which he knows the bank: only the market has these. */
export const landingText = textsIn('halcyra', halcyra)('landing');

const texts = textsIn('mossfeld', mossfeld);

/** Of the page with the customer's plan. */
export const planText = texts('mossfeldContent');
export const documentsText = texts('mossfeldContent', 'Productdocuments');
export const talkText = texts('mossfeldContent', 'VHIS');
