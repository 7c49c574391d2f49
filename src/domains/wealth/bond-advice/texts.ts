import { textsIn } from '#lumora/builders';
import type { BondTexts } from '../bond-detail/public';
import type { BondSearchTexts } from '../bonds/public';
import type { BondOrderTexts } from '../shared/bond-order-texts';
import type mail from '../shared/texts/email-documents.en.json';
import type content from './texts/postlogin.en.json';

const own = textsIn<typeof content>('postlogin');

export const adviceText = own('bondAdvice');
export const orderText = own('bondAdviceOrder');
export const detailText = own('bondAdviceDetail');

// Those that the screens for the same have, too.
const bonds = textsIn<BondTexts>('bond-detail');
export const factsText = bonds('bondFacts');
export const costsText = bonds('bondCosts');
export const ratingsText = bonds('bondRatings');
export const featuresText = bonds('specialFeatures');
export const warningsText = bonds('bondWarnings');
export const warningSheetText = bonds('warningSheet');
export const documentsText = bonds('bondDocuments');
export const questionsText = textsIn<BondSearchTexts>('bonds')('eBondsFAQ');
export const amountsText = textsIn<BondOrderTexts>('bond-order')('amounts');
export const mailText = textsIn<typeof mail>('email-documents')('emailDocuments');
