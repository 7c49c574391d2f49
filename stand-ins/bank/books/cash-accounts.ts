/** From which accounts a customer can pay. */
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import type { Account } from './records';

type Owner = Pick<Call, 'customer' | 'market'>;

/** The customer's accounts into which, and out of which, money can be paid at any time. */
export const payingAccounts = ({ customer }: Pick<Owner, 'customer'>): readonly Account[] =>
  customer.books.accounts('current', 'savings').filter((one) => one.status === 'active' && !one.silence);

/** Those of them in this currency. */
export const cashAccounts = (owner: Owner, currency = owner.market.currency): readonly Account[] =>
  payingAccounts(owner).filter((one) => one.currency === currency);

/** From which he can pay for securities, and be paid for them: last from what he has put aside for that. */
export function settlementAccounts({ customer }: Pick<Owner, 'customer'>): readonly Account[] {
  const { books } = customer;
  const putAside = books
    .accounts('investment')
    .filter((one) => one.status === 'active' && books.available(one).gt(0));
  return [...payingAccounts({ customer }), ...putAside];
}

/** From where he wants to pay. What was on offer may have been locked or closed since. */
export function payerIn(accounts: readonly Account[], id: unknown, code = 'NOT_ACTIVE'): Account {
  const found = accounts.find((account) => account.id === id);
  if (!found)
    throw new Refusal(code, "This card or account can't be used at present. Please choose another one.");
  return found;
}
