/** How often customers have asked for live prices. Some are free each month, and the others are charged. */
import { remember } from '../sessions';
import type { Books } from './books';

const free = 200;

const asked = remember((_: Books) => ({ count: 0 }));

export function countLivePrice(books: Books): void {
  asked(books).count++;
}

export function marketDataUsageOf(books: Books) {
  const { count } = asked(books);
  return {
    availableFreeUsageCount: Math.max(free - count, 0),
    chargeableSnapshots: Math.max(count - free, 0),
  };
}
