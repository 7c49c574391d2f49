import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import content from './texts/stock-detail.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('stock-detail', content);

const own = textsIn('stock-detail', content);

export const text = own('stockPages');
export const factsText = own('stockFacts');
export const chartText = own('stockChart');
export const newsText = own('stockNews');
export const analystsText = own('analystConsensus');
