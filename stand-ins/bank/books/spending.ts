/** Where customers spend, and what offers count that want them to spend something first. */
import type Big from 'big.js';
import { type Day, today } from '#base/days';
import { sum } from './amounts';
import type { Books } from './books';
import { isLent } from './instalments';
import type { Account } from './records';

/** What a card has paid from that day on, or until another: in one shop, or for purchases anywhere. */
export const spentWith = (books: Books, card: Account, since: Day, shop?: string, until = today()): Big =>
  sum(
    books
      .postings(card)
      .filter(
        (posting) =>
          posting.amount.lt(0) &&
          posting.date >= since &&
          posting.date <= until &&
          posting.counterpart === (shop ?? posting.description) &&
          !isLent(books, posting),
      )
      .map(({ amount }) => amount.neg()),
  );

/** Shops where he pays anyway have more for him. */
export const goesTo = (books: Books, shop: string): boolean =>
  books.accounts().some((account) => books.postings(account).some(({ counterpart }) => counterpart === shop));
