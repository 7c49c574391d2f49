export { marketsFor } from './markets';
/** The rules of an order: what can be chosen, what it comes to, what is wrong, and what the bank wants first. */
export {
  canCancel,
  canModify,
  faultsIn,
  goodTilDays,
  hasAgreed,
  type OrderFaults,
  orderTypesFor,
  purchasingPower,
  remedyFor,
  sellableIn,
  type StockDraft,
  type StockOrderForm,
  type StockRemedy,
  termsOf,
  unknownProducts,
  validityDays,
  wishOf,
  worthOf,
} from './order';
/** What the bank says before there can be one. */
export { StockOrderForms } from './order-forms';
export { PriceQueue } from './parts/price-queue';
export { WatchStock } from './parts/watch-stock';
