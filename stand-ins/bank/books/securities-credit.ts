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

const keptIn = (books: Books): readonly Posting[] =>
  books.accounts().flatMap((one) => books.postings(one).filter(isKeptForLoan));

/** What stands behind the loan: what the account is worth, and what the bank keeps of its sales. */
export function securityOf(books: Books, account: Account): Big {
  return sum([
    books.balance(account),
    ...keptIn(books).map(({ amount, account: { currency } }) => exchange(amount, currency, account.currency)),
  ]);
}

/** Without so much of it, in the account's currency, there would be too little behind what the bank has lent. */
export const isNeededForLoan = (books: Books, account: Account, worth: Big): boolean =>
  account.lent !== undefined && securityOf(books, account).minus(worth).times(lentAtMost).lt(account.lent);

/** What the loan no longer needs is a sale like others. */
export function freeKept(books: Books): void {
  for (const posting of keptIn(books)) {
    const worthIn = ({ currency }: Account) => exchange(posting.amount, posting.account.currency, currency);
    if (!books.accounts('investment').some((one) => isNeededForLoan(books, one, worthIn(one))))
      posting.description = `Sale of ${posting.counterpart}`;
  }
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
