import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import screens from './texts/ebrokerage.en.json';
import pages from './texts/stockservice.en.json';

export type Texts = typeof screens;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('ebrokerage', screens);

const textOf = textsIn('stockservice', pages);

/** Of the design-system pages. */
export const statusText = textOf('TradeStatus');
export const changeText = textOf('ModifyOrder');
export const adviceText = textOf('SecuritiesTransactionAdvice');
/** Of an order that was carried out in several trades, and of one trade. */
export const tradesText = textOf('MultilegOrderDetails');
export const oneTradeText = textOf('SingleLegTransAdviceDetails');

const shared = textsIn('ebrokerage', screens);

/** What they share with the screens. */
export const factsText = shared('TradeStatus250');
export const changeFactsText = shared('ModifyTrade600');
export const faultsText = shared('ModifyTrade200');
