/** Money on its way, until it is there. */
import { addDays, type Day, daysBetween, saturday, today, weekdayOf } from '#base/days';
import type { Books } from './books';
import { isCheque } from './cheques';
import { isPurchase } from './points';
import type { Posting } from './records';
import { freeKept, isKeptForLoan } from './securities-credit';

const workingDaysSince = (day: Day): number =>
  Array.from({ length: daysBetween(day, today()) }, (_, place) => addDays(day, place + 1)).filter(
    (one) => weekdayOf(one) < saturday,
  ).length;

const sentByFps: readonly string[] = ['FPS transfer', 'Red packet'];

/** In working days. */
function timeFor(posting: Posting): number {
  if (isKeptForLoan(posting)) return Infinity;
  const isSale = posting.description === `Sale of ${posting.counterpart}`;
  if (isCheque(posting) || isSale || isPurchase(posting)) return 2;
  return posting.description === 'E-payment' ? 1 : 0;
}

/** Large payments that the bank has looked into are with their payees on the next day, also at weekends. */
const isThere = (posting: Posting): boolean =>
  posting.amount.lt(0) && sentByFps.includes(posting.description)
    ? posting.date < today()
    : workingDaysSince(posting.date) >= timeFor(posting);

/** Shops settle what was bought there, and what other banks send within minutes is there by the customer's next visit. */
export function settle(books: Books): void {
  freeKept(books);
  for (const posting of books.accounts().flatMap((account) => books.postings(account)))
    if (posting.isPending && isThere(posting)) {
      posting.isPending = false;
      for (const follow of books.settlers) follow(posting);
    }
}
