/**
 * The purchase of a fund. Whoever adds a step to it guards the step's route with `fundPurchaseRoad.step(hasFund)`, and
 * places `<order-next>`, whose button leads on from there: by way of a new account where one is missing, to what the bank
 * makes of the order, and to its review. Who lets the customer choose a fund puts it into `fund` and leads to the amounts.
 */
export { OrderNext } from './parts/order-next';
export { type FundOrder, fundPurchaseRoad, hasFund, isReviewed, type SelectedFund, steps } from './road';
