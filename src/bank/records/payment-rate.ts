import { amount, number, text, word } from '../fields';

/** In whose currency the customer says how much: that of the account which pays, or which gets it. */
export const currencySide = word('SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY');

/** What every service for payments is asked for a rate with, beside who pays whom. */
export const rateWish = { amount, transferCurrencyIndicator: currencySide };

/** What the bank stands by for a while, if the payment names it. */
export const promisedRate = {
  quoteId: text,
  /** In seconds. */
  validFor: number,
  /** What one unit of the account's currency buys of the other. */
  rate: amount,
  sourceAmount: amount,
  destinationAmount: amount,
};
