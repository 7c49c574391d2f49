/**
 * The purchase of a fund. Whoever adds a step to it guards the step's route with `fundPurchaseRoad.step(hasFund)`, and
 * places `<order-next>`, whose button leads on from there: by way of a new account where one is missing, to what the bank
 * makes of the order, and to its review. Who lets the customer choose a fund puts it into `fund` and leads to
 * `amountsStep`.
 */
export { FundPurchases } from './fund-purchases';
export { InvestAmount } from './parts/invest-amount';
export { OrderHalf } from './parts/order-half';
export { OrderNext } from './parts/order-next';
export { PlanDay } from './parts/plan-day';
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
export { tellTap } from './tags';
