/** The sale of a fund. Who lets the customer choose what he sells asks the bank for its price, and leads to the review. */
export {
  beginAfterSale,
  changeSale,
  chooseHolding,
  fundSaleRoad,
  offerAccounts,
  proposeHolding,
  steps as saleSteps,
} from './road';
