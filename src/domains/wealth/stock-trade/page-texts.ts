/** What design-system pages say of an order in the same words as the screens. */
import { textsIn } from '#lumora/builders';
import content from './texts/stock-trade.en.json';

const textOf = textsIn('stock-trade', content);

export const findText = textOf('find');
export const agreementsText = textOf('agreements');
export const agreementText = textOf('agreement');
export const orderText = textOf('order');
export const amountsText = textOf('amounts');
export const accountsText = textOf('accounts');
export const stopText = textOf('stop');
export const knowledgeText = textOf('knowledge');
export const factsText = textOf('facts');
export const reviewText = textOf('review');
