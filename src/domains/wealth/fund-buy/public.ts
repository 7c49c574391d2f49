/**
 * The purchase of a fund. Whoever adds a step to it guards the step's route with `fundPurchaseRoad.step(hasFund)`, and
 * places `<order-next>`, whose button leads on from there: by way of a new account where one is missing, to what the bank
 * makes of the order, and to its review. Who lets the customer choose a fund puts it into `fund` and leads to
 * `amountsStep`. The other parts serve any purchase of funds: `OrderPricing` in `shared` asks the bank what it costs.
 */
export { FundPurchases } from './fund-purchases';
export { ClosedHalf } from './parts/closed-half';
export { ConcentrationList } from './parts/concentration-list';
export { InvestAmount } from './parts/invest-amount';
export { OfferChoice } from './parts/offer-choice';
export { OfferTerms } from './parts/offer-terms';
export { OrderAccounts } from './parts/order-accounts';
export { OrderCheck } from './parts/order-check';
export { type Consent, OrderConsent } from './parts/order-consent';
export { OrderNext } from './parts/order-next';
export { OrderPayment } from './parts/order-payment';
export { OrderRefusal } from './parts/order-refusal';
export { OrderWarnings, type Warning } from './parts/order-warnings';
export { PlanDates } from './parts/plan-dates';
export { goalDayOf } from './purchase';
export {
  amountsStep,
  beginAmounts,
  type FundOrder,
  fundPurchaseRoad,
  hasFund,
  isReviewed,
  steps,
} from './road';
