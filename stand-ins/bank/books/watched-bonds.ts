/** Which bonds customers keep an eye on. */
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Bond } from './bonds';
import type { Books } from './books';
import { hadInvested } from './investment-history';

/**
 * The refusal in watch spells this number out, so the two have to change together.
 */
const mostWatched = 20;

/** By code. Investors have begun with these. */
const watched = remember((books: Books) => new Set(hadInvested(books) ? ['FERN29', 'NORD30', 'CITY28'] : []));

export const isWatched = (books: Books, { code }: Bond): boolean => watched(books).has(code);

export function watch(books: Books, { code }: Bond): void {
  const codes = watched(books);
  // Comes before the adding: with 19 codes one more fits, with 20 the call throws and the set
  // stays as it was.
  if (codes.size >= mostWatched) throw new Refusal('WATCHLIST_FULL', 'You can watch 20 bonds at most.');
  codes.add(code);
}

export const unwatch = (books: Books, { code }: Bond): void => void watched(books).delete(code);
