import { amount, id, text } from '../fields';

/** An account of the customer's own from which he pays, or gets cash, by a QR code. */
export const payingAccount = {
  sourceAccountId: id,
  productName: text,
  /** Masked. */
  displaySourceAccountNumber: text,
  sourceAccountCurrencyCode: text,
  availableBalance: amount,
};
