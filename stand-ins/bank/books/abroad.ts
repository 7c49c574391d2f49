/** Cards pay out cash abroad only on the days that their holder has chosen. */
import { addDays, readDay, showDay, today } from '#base/days';
import { Refusal } from '../refusal';
import { cardPrint } from './card-print';
import type { Card, DaysAbroad } from './records';

/** From the first day on. */
export const longestStay = 90;

/** Its holder has locked the card abroad on some of these days. */
const isLockedAbroad = (card: Card, { from, to }: DaysAbroad): boolean => {
  const lock = 'lockedAbroad' in card ? card.lockedAbroad : undefined;
  return lock !== undefined && lock.from <= to && (!lock.to || lock.to >= from);
};

export function checkNotLocked(card: Card, days: DaysAbroad): void {
  if (isLockedAbroad(card, days))
    throw new Refusal(
      'LOCKED_ABROAD',
      'This card is locked abroad on these days. Its use has to be allowed first.',
    );
}

/** Days that are over no longer count, and none do while the card is locked on them. */
export const daysAbroad = (card: Card): DaysAbroad | undefined =>
  card.abroad && card.abroad.to >= today() && !isLockedAbroad(card, card.abroad) ? card.abroad : undefined;

/** Refuses days on which the card can't be used abroad. Those that have begun may be prolonged. */
export function checkDaysAbroad(card: Card, first: unknown, last: unknown): DaysAbroad {
  const [from, to] = [first, last].map((day) => readDay(String(day), 'YYYY-MM-DD'));
  if (card.status !== 'active') throw new Refusal('NOT_ACTIVE', 'This card is not in use.');
  const isOpen = from && to && (from >= today() || from === daysAbroad(card)?.from);
  if (!isOpen || to < today() || to < from || to > addDays(from, longestStay))
    throw new Refusal('NO_SUCH_DAYS', `Please choose up to ${longestStay} days from today on.`);
  if (to.slice(0, 7) > cardPrint.expiry) throw new Refusal('CARD_EXPIRED', 'Your card expires before then.');
  checkNotLocked(card, { from, to });
  return { from, to };
}

/** As the flows of debit cards tell it. */
export function describeStay(card: Card) {
  const { from, to } = daysAbroad(card) ?? {};
  return {
    maxDays: longestStay,
    deStartDate: from && showDay(from, 'DD/MM/YYYY'),
    deEndDate: to && showDay(to, 'DD/MM/YYYY'),
  };
}
