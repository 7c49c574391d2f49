/** Money on its way, until it is there. */
import { addDays, type Day, daysBetween, saturday, today, weekdayOf } from '#base/days';
import type { Books } from './books';
import { isCheque } from './cheques';
import type { Posting } from './records';
import { isKeptForLoan } from './securities-credit';

const workingDaysSince = (day: Day): number =>
  Array.from({ length: daysBetween(day, today()) }, (_, place) => addDays(day, place + 1)).filter(
    (one) => weekdayOf(one) < saturday,
  ).length;

/** In working days. What takes back a purchase brings no money: the purchase is on its way itself. */
function timeFor(posting: Posting): number {
  if (isCheque(posting) || posting.description === `Sale of ${posting.counterpart}`) return 2;
  if (posting.description === 'E-payment') return 1;
  const isTakenBack = posting.description === `${posting.counterpart}, cancelled`;
  return isTakenBack || isKeptForLoan(posting) ? Infinity : 0;
}

const sentByFps: readonly string[] = ['FPS transfer', 'Red packet'];

/** Large payments that the bank has looked into are with their payees on the next day. */
export function sendOn(books: Books): void {
  for (const posting of books.accounts().flatMap((account) => books.postings(account)))
    if (posting.isPending && posting.date < today() && sentByFps.includes(posting.description))
      posting.isPending = false;
}

/** What other banks send within minutes is there by the customer's next visit. */
export function receive(books: Books): void {
  for (const posting of books.accounts().flatMap((account) => books.postings(account)))
    if (posting.isPending && posting.amount.gt(0) && workingDaysSince(posting.date) >= timeFor(posting))
      posting.isPending = false;
}
