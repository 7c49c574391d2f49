/** Purchases that points pay without being asked each time, as the holder of the card has settled it. */
import type Big from 'big.js';
import type { Call } from './answer';
import type { Books } from './books/books';
import type { Posting } from './books/records';
import { payByPoints } from './card-ledger';
import { Refusal } from './refusal';
import { remember } from './sessions';

/** How much of a purchase they pay. */
type Terms = (purchase: Posting) => Big | undefined;

const followed = remember((_: Books) => new Set<Terms>());

/** From now on. The terms know what is settled for which card, also when that changes. */
export function payByThemselves(
  { customer: { books }, market }: Pick<Call, 'customer' | 'market'>,
  partOf: Terms,
): void {
  if (followed(books).has(partOf)) return;
  followed(books).add(partOf);
  books.followers.push((posting) => {
    const { account, reference, amount: moved } = posting;
    const amount = moved.lt(0) ? partOf(posting) : undefined;
    if (!amount) return;
    try {
      payByPoints(books, account, market, [{ reference, amount }]);
    } catch (reason) {
      // Where they can't, the card has paid it.
      if (!(reason instanceof Refusal)) throw reason;
    }
  });
}
