/** Card limits that are raised for some weeks, and on which terms. */
import type Big from 'big.js';
import { addDays, type Day, readDay, today } from '#base/days';
import { Refusal } from '../refusal';
import { untilNextVisit } from '../sessions';
import { decimalText, rounded } from './amounts';
import { isInUse } from './books';
import { type Customer, writeTo } from './customers';
import type { Account } from './records';

/** A limit that a card has from one day to another, both included. */
export interface LimitRaise {
  readonly limit: Big;
  readonly from: Day;
  readonly until: Day;
}

export const raiseReasons = [
  { value: 'TRAVEL', label: 'Travel' },
  { value: 'PURCHASE', label: 'A large purchase' },
  { value: 'MEDICAL', label: 'Medical costs' },
  { value: 'OTHER', label: 'Something else' },
];

/** How far ahead a raise can begin, and how long it can last. */
export const raiseDays = { daysAhead: 30, maxDays: 90 };

/** The bank gives up to `atOnce` without a second look, and never more than `most`. */
export function raisedLimits({ limit, currency }: Account) {
  const times = (factor: number) => rounded(limit.times(factor), currency);
  return { least: times(1.1), atOnce: times(1.5), most: times(2) };
}

const granted = new WeakMap<Account, LimitRaise & { readonly usual: () => Big }>();
const underReview = new WeakSet<Account>();

/** The raise that holds, or is still to come. */
export function limitRaiseOf(card: Account): LimitRaise | undefined {
  const raise = granted.get(card);
  return raise && raise.until >= today() ? raise : undefined;
}

/** Without any raise: what a limit that is to hold for good is measured by. */
export const usualLimitOf = (account: Account): Big => granted.get(account)?.usual() ?? account.limit;

export const isUnderReview = (card: Account): boolean => underReview.has(card);

/** Somebody at the bank looks at it, and has agreed by the time that the customer signs on again. */
export function reviewRaise(customer: Customer, card: Account, raise: LimitRaise): void {
  const AMOUNT = decimalText(raise.limit.minus(card.limit), card.currency);
  underReview.add(card);
  untilNextVisit(customer).push(() => {
    underReview.delete(card);
    if (!isInUse(card) || raise.until < today()) return;
    raiseLimit(card, raise);
    writeTo(customer, customer.contact.email, 'TCLI_APPROVED', { AMOUNT });
  });
}

export function checkNotRaised(card: Account): void {
  if (limitRaiseOf(card))
    throw new Refusal('ALREADY_RAISED', 'The limit of this card has been raised already.');
  if (isUnderReview(card))
    throw new Refusal('UNDER_REVIEW', 'We are still looking at your last request for this card.');
}

/** The days that a customer asks for. */
export function raisePeriod(startDate: unknown, endDate: unknown): Pick<LimitRaise, 'from' | 'until'> {
  const [from = '', until = ''] = [startDate, endDate].map((day) =>
    readDay(typeof day === 'string' ? day : undefined, 'YYYY-MM-DD'),
  );
  const { daysAhead, maxDays } = raiseDays;
  const isInTime = from >= today() && from <= addDays(today(), daysAhead);
  if (!isInTime || until < from || until >= addDays(from, maxDays))
    throw new Refusal('BAD_PERIOD', 'The limit cannot be raised for these days. Please choose others.');
  return { from, until };
}

export function checkReason(reason: unknown, isTncAccepted: boolean): void {
  if (raiseReasons.every(({ value }) => value !== reason) || !isTncAccepted)
    throw new Refusal('INCOMPLETE', 'Please give a reason and accept the terms.');
}

/** From here on the card's `limit` is, whoever reads it, the one of that day. The usual one may have grown beyond. */
export function raiseLimit(card: Account, raise: LimitRaise): void {
  let usual = card.limit;
  granted.set(card, { ...raise, usual: () => usual });
  Object.defineProperty(card, 'limit', {
    get: () =>
      today() >= raise.from && today() <= raise.until && raise.limit.gt(usual) ? raise.limit : usual,
    set: (limit: Big) => (usual = limit),
    configurable: true,
    enumerable: true,
  });
}
