import { textsIn } from '#lumora/builders';
import { bondTexts } from '../bond-detail/public';
import { bondOrderTexts } from '../bond-orders/public';
import { bondQuestionTexts } from '../bonds/public';
import orders from '../shared/texts/ebonds.en.json';
import mail from '../shared/texts/email-documents.en.json';
import content from './texts/ebonds.en.json';

const own = textsIn('ebonds', content);

export const adviceText = own('eBondsDiscussionSummary_200');
export const reviewText = own('eBondsInputBuySell_100');
export const orderText = own('eBondsDSOrderDetails_300');
export const editText = own('eBondsEditOrder_350');
export const calculatorText = own('eBondsAdCalculator_500');
export const resultText = own('eBondsAdCalculator_600');
export const refusalText = own('eBondsValidation_150');
export const cautionText = own('eBondsValidation_450');
export const decidedText = own('eBondsDiscussionSummary_700');
export const detailText = own('eBondsProductDetails_100');

// Those that the screens for the same have, too.
const bonds = textsIn('ebonds', bondTexts);
export const bondText = bonds('ebonds200Content');
export const costsText = bonds('eBondsCosts');
export const warningSheetText = bonds('eBondsWarningSheet');
export const statusText = textsIn('ebonds', bondOrderTexts)('eBondsOrderStatus_100');
export const questionsText = textsIn('ebonds', bondQuestionTexts)('eBondsFAQ');
const dealing = textsIn('ebonds', orders);
export const amountsText = dealing('amounts');
export const buyingText = dealing('ebondsInputBuyContent');
export const dealingText = dealing('eBondsBuySell_100');
export const mailText = textsIn('email-documents', mail)('emailDocuments');
