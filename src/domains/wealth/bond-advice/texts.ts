/*
 * Picks the groups of texts that the screens of advised bonds need and gives each a constant,
 * which a provider hands to its texts method. Most come from the content of this folder; the rest
 * are taken from the bond detail, the bond orders, the questions and the shared dealing texts, so
 * a change of wording there shows here, too.
 */
import { textsIn } from '#lumora/builders';
import { bondTexts } from '../bond-detail/public';
import { bondOrderTexts } from '../bond-orders/public';
import { bondQuestionTexts } from '../bonds/public';
import orders from '../shared/texts/ebonds.en.json';
import content from './texts/ebonds.en.json';

const own = textsIn('ebonds', content);

export const adviceText = own('ebonds', 'eBondsDiscussionSummary_200');
export const reviewText = own('ebonds', 'eBondsInputBuySell_100');
export const orderText = own('ebonds', 'eBondsDSOrderDetails_300');
export const editText = own('ebonds', 'eBondsEditOrder_350');
export const calculatorText = own('ebonds', 'eBondsAdCalculator_500');
export const resultText = own('ebonds', 'eBondsAdCalculator_600');
/**
 * The functions that word refusals take their type from this same section of the content, so a key
 * they name can't be renamed without a type error.
 */
export const refusalText = own('ebonds', 'eBondsValidation_150');
export const cautionText = own('ebonds', 'eBondsValidation_450');
export const decidedText = own('ebonds', 'eBondsDiscussionSummary_700');
export const detailText = own('ebonds', 'eBondsProductDetails_100');

// Those that the screens for the same have, too.
const bonds = textsIn('ebonds', bondTexts);
export const bondText = bonds('ebonds', 'ebonds200Content');
export const costsText = bonds('ebonds', 'eBondsCosts');
export const warningSheetText = bonds('ebonds', 'eBondsWarningSheet');
export const statusText = textsIn('ebonds', bondOrderTexts)('ebonds', 'eBondsOrderStatus_100');
export const questionsText = textsIn('ebonds', bondQuestionTexts)('ebonds', 'eBondsFAQ');
const dealing = textsIn('ebonds', orders);
export const amountsText = dealing('ebonds', 'amounts');
export const buyingText = dealing('ebonds', 'ebondsInputBuyContent');
export const dealingText = dealing('ebonds', 'eBondsBuySell_100');
export const countryText = dealing('ebonds', 'ebonds_country_code');
