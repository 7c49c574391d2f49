/**
 * The sale of a fund. `<sell-form>` is the page on which it begins, and leads to its review. Who places it says what the
 * customer sells, in units.
 */
export { SellForm } from './parts/sell-form';
export { beginSale, changeSale, fundSaleRoad, offerAccounts } from './road';
