import type { Call } from '../answer';
import { notYours } from './books';
import type { Account } from './records';

/** The customer's accounts into which, and out of which, money in this currency can be paid at any time. */
export const cashAccounts = ({ customer, market }: Call, currency = market.currency): readonly Account[] =>
  customer.books
    .accounts('current', 'savings')
    .filter((one) => one.currency === currency && one.status === 'active' && !one.silence);

/** The one that a request names, if it was among those on offer. */
export function oneOf(accounts: readonly Account[], id: unknown): Account {
  const found = accounts.find((account) => account.id === id);
  if (!found) throw notYours();
  return found;
}
