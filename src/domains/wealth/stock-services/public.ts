/** The order on pages. Whoever leads to a new one ends it first. */
export { StockTradeRoad } from './road';
/** Also of changed orders, and of those of premium clients. */
export { tradeText } from './texts';
export { orderLabel } from './tags';
