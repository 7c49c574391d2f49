import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import type content from './texts/stock-detail.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf<Texts>('stock-detail');

const own = textsIn<Texts>('stock-detail');

export const text = own('stockPages');
export const factsText = own('stockFacts');
export const chartText = own('stockChart');
export const newsText = own('stockNews');
export const analystsText = own('analystConsensus');
