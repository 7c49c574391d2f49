/*
 * Binds the stock service content to one reader and exports the sections that pages and analytics
 * take their words from.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/stockservice.en.json';

const textOf = textsIn('stockservice', content);

export const tradeText = textOf('TradeNow');
export const noAccountText = textOf('Applyforstockaccount');
export const menuText = textOf('wealthSubDetails');
export const { header: menuTitle } = textOf('wealthSubDetails', 'StockTrading');
