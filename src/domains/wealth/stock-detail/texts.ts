import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import screens from './texts/ebrokerage.en.json';
import pages from './texts/stockservice.en.json';

export type Texts = typeof screens;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('ebrokerage', screens);

const own = textsIn('stockservice', pages);
export const text = own('StockDetails');
export const storyText = own('StockMarketNews');

const shared = textsIn('ebrokerage', screens);

/** What pages share with the screens. */
export const factsText = shared('stockFacts');
export const chartText = shared('TradeNow350');
export const newsText = shared('TradeNow350');
export const analystsText = shared('AnalystConsensus');
