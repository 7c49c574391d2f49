/** What he agrees to before he trades on a market. */
export {
  agreedTo,
  type Agreement,
  type AgreementId,
  agreementsDue,
  asksInvestor,
  canConfirm,
  canOpen,
  consentTextIds,
} from './agreements';
export { StockHolders } from './holders';
export { costFacts, marketPriceOf, orderFacts, recapNames, totalFact, totalIn } from './facts';
export { allMarkets, CustomerMarkets, flowOf } from './markets';
/** With which shares he begins, and those that he has found before. */
export { StockOffers } from './offers';
export * from './page-texts';
/** The rules of an order: what can be chosen, what it comes to, what is wrong, and what the bank wants first. */
export {
  canCancel,
  canModify,
  currenciesOf,
  faultsIn,
  fitted,
  hasAgreed,
  hasFailed,
  isClosed,
  orderTypesFor,
  purchasingPower,
  remedyFor,
  sellableIn,
  type StockDraft,
  type StockOrderForm,
  type StockRemedy,
  termsOf,
  unidentifiedMarket,
  unknownProducts,
  validityDays,
  waitsForPrice,
  wishOf,
  worthOf,
} from './order';
/** What the bank says before there can be one. */
export { StockOrderForms } from './order-forms';
export { whyNoPayer } from './payers';
export { quantityError, quantityHint } from './quantity';
export { wayOn } from './remedies';
