/** What design-system pages say of an order in the same words as the screens. */
import { textsIn } from '#lumora/builders';
import content from './texts/ebrokerage.en.json';

const textOf = textsIn('ebrokerage', content);

export const findText = textOf('TradeNow200');
export const agreementsText = textOf('ExchangeConsent');
export const agreementText = textOf('ExchangeConsentDetail');
export const orderText = textOf('TradeNow300');
export const accountsText = textOf('accounts');
export const stopText = textOf('TradeNow450');
export const knowledgeText = textOf('TradeNow400');
export const factsText = textOf('facts');
export const reviewText = textOf('TradeNow600');
