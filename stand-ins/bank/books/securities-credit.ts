/** What the bank lends against securities. */
import Big from 'big.js';
import { atLeastNothing, rounded, smallest, sum } from './amounts';
import type { Books } from './books';
import { exchange } from './prices';
import type { Account, Posting } from './records';

/** It lends up to half of what the account is worth. */
export const lentAtMost = new Big('0.5');

/** What he gets for his shares, while the loan needs it. */
export const keptSaleOf = (name: string): string => `Sale of ${name}, kept as a security for your loan`;

export const isKeptForLoan = ({ description, counterpart }: Posting): boolean =>
  description === keptSaleOf(counterpart);

/** What stands behind the loan: what the account is worth, and what the bank keeps of its sales. */
export function securityOf(books: Books, account: Account): Big {
  const kept = books.accounts().flatMap((one) => books.postings(one).filter(isKeptForLoan));
  return sum([
    books.balance(account),
    ...kept.map(({ amount, account: { currency } }) => exchange(amount, currency, account.currency)),
  ]);
}

/** Nothing where no loan was agreed on. All amounts are in the account's currency. */
export function creditOn(books: Books, account: Account) {
  const { lent, currency } = account;
  if (!lent) return undefined;
  const limit = rounded(securityOf(books, account).times(lentAtMost), currency);
  const approved = rounded(lent.times('1.25'), currency);
  return {
    lent,
    limit,
    approved,
    available: atLeastNothing(smallest(limit, approved).minus(lent)),
    /** How much of the loan has lost its cover. */
    uncovered: atLeastNothing(lent.minus(limit)),
  };
}
