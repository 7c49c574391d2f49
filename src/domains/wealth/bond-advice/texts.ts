import { textsIn } from '#lumora/builders';
import { bondTexts } from '../bond-detail/public';
import { bondSearchTexts } from '../bonds/public';
import orders from '../shared/texts/bond-order.en.json';
import mail from '../shared/texts/email-documents.en.json';
import content from './texts/postlogin.en.json';

const own = textsIn('postlogin', content);

export const adviceText = own('bondAdvice');
export const orderText = own('bondAdviceOrder');
export const detailText = own('bondAdviceDetail');

// Those that the screens for the same have, too.
const bonds = textsIn('bond-detail', bondTexts);
export const factsText = bonds('bondFacts');
export const costsText = bonds('bondCosts');
export const ratingsText = bonds('bondRatings');
export const featuresText = bonds('specialFeatures');
export const warningsText = bonds('bondWarnings');
export const warningSheetText = bonds('warningSheet');
export const documentsText = bonds('bondDocuments');
export const questionsText = textsIn('bonds', bondSearchTexts)('eBondsFAQ');
export const amountsText = textsIn('bond-order', orders)('amounts');
export const mailText = textsIn('email-documents', mail)('emailDocuments');
