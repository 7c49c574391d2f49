import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import content from './texts/stock-orders.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('stock-orders', content);

const textOf = textsIn('stock-orders', content);

/** Of the design-system pages. */
export const statusText = textOf('TradeStatus');
export const changeText = textOf('ModifyOrder');
export const adviceText = textOf('SecuritiesTransactionAdvice');
/** What they share with the screens. */
export const factsText = textOf('orderFacts');
export const changeFactsText = textOf('changeFacts');
export const faultsText = textOf('changeFaults');
