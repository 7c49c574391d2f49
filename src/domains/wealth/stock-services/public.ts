/** The order on pages. Whoever leads to a new one ends it first. */
export { StockTradeRoad } from './road';
