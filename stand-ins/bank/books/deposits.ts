/** What the bank pays on time deposits, what it asks of them, and what it costs to end one before its time. */
import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween, today } from '#base/days';
import { Refusal } from '../refusal';
import { rounded, smallest, sum } from './amounts';
import { type Books, oneOf } from './books';
import { exchange } from './prices';
import type { Account, Term } from './records';

export type Deposit = Account & { term: Term };

interface Conditions {
  /** Percent a year on a deposit for a year. */
  readonly rate: string;
  /** What has to stand in a deposit. */
  readonly least: number;
}

/** By currency. */
const conditions: Readonly<Record<string, Conditions>> = {
  EUR: { rate: '2.1', least: 1000 },
  HKD: { rate: '3.4', least: 5000 },
  IDR: { rate: '4.5', least: 5_000_000 },
  PHP: { rate: '4.2', least: 10_000 },
  RUB: { rate: '7.8', least: 10_000 },
  SGD: { rate: '2.6', least: 1000 },
  TWD: { rate: '1.7', least: 10_000 },
  USD: { rate: '3.9', least: 1000 },
};
const conditionsIn = (currency: string) => conditions[currency] ?? { rate: '3', least: 1000 };

export const leastIn = (currency: string): Big => new Big(conditionsIn(currency).least);

/** In months, each with the percentage by which it earns less than a year. */
const lengths = { 1: '1', 3: '0.6', 6: '0.3', 12: '0' };
export type Months = keyof typeof lengths;

export const rateFor = (currency: string, months: Months): string =>
  new Big(conditionsIn(currency).rate).minus(lengths[months]).toString();

/** Months between two payments of interest. */
const intervals: Readonly<Record<Term['interestPaid'], number>> = {
  atMaturity: 0,
  monthly: 1,
  quarterly: 3,
  halfYearly: 6,
  yearly: 12,
};

/** Certificates of deposit pay in further ways. */
const ways = ['atMaturity', 'monthly', 'quarterly'] as const;

/** What a customer can agree on with the bank. */
export const offersIn = (currency: string) =>
  Object.keys(lengths).map((length) => {
    const months = Number(length) as Months;
    return {
      months,
      rate: rateFor(currency, months),
      interestPaid: ways.filter((way) => intervals[way] < months),
    };
  });

interface Wish extends Pick<Term, 'payOutTo' | 'interestTo'> {
  readonly currency: string;
  readonly months: number;
  readonly interestPaid: string;
}

/** From today on. */
export function agreeOn(amount: Big, { currency, months, interestPaid, ...atMaturity }: Wish): Term {
  const least = leastIn(currency);
  if (amount.lt(least))
    throw new Refusal('TOO_LITTLE', `A time deposit begins at ${least.toFixed()} ${currency}.`);
  const offer = offersIn(currency).find((one) => one.months === months);
  const way = offer?.interestPaid.find((one) => one === interestPaid);
  if (!offer || !way) throw new Refusal('NOT_OFFERED', 'We have no such deposit. Please choose another.');
  const openedOn = today();
  const maturesOn = addMonths(openedOn, months);
  return { openedOn, maturesOn, rate: offer.rate, interestPaid: way, ...atMaturity };
}

const agreedIn = (books: Books) =>
  books.accounts('deposit').filter((one): one is Deposit => one.term !== undefined);

export const depositsOf = (books: Books): readonly Deposit[] =>
  agreedIn(books).filter(({ term }) => !term.trancheId);

/** Certificates of deposit earn as time deposits do, and have services of their own. */
export const certificatesOf = (books: Books): readonly Deposit[] =>
  agreedIn(books).filter(({ term }) => term.trancheId);

export const depositWith = (books: Books, id: unknown, among = depositsOf(books)): Deposit =>
  oneOf(among, id);

/** It has been paid for, and begins on another day. */
export const isPending = ({ term }: Deposit): boolean => term.openedOn > today();

/** Money in a deposit, and the day from which it earns. */
interface Part {
  readonly amount: Big;
  readonly since: Day;
}

/** The latest first. What has earned its interest already earns anew. What the customer takes out is the latest, too: it has earned the least. */
function partsOf(books: Books, deposit: Deposit): readonly Part[] {
  let parts: readonly Part[] = [];
  const { openedOn, interestPaidOn = openedOn } = deposit.term;
  const begin = interestPaidOn > openedOn ? interestPaidOn : openedOn;
  for (const { amount, date } of books.postings(deposit).toReversed()) {
    const since = date < begin ? begin : date;
    parts = amount.gt(0) ? [{ amount, since }, ...parts] : split(parts, amount.abs()).left;
  }
  return parts;
}

function split(parts: readonly Part[], amount: Big) {
  let missing = amount;
  const taken = parts.map((part) => {
    const share = smallest(part.amount, missing);
    missing = missing.minus(share);
    return { ...part, amount: share };
  });
  const left = parts.map((part, place) => ({
    ...part,
    amount: part.amount.minus(taken[place]?.amount ?? 0),
  }));
  return { taken, left };
}

/** Each day counts as a 365th of the year. */
export function interestOn(parts: readonly Part[], rate: Big | string, until: Day, currency: string): Big {
  const days = parts.map(({ amount, since }) => amount.times(Math.max(0, daysBetween(since, until))));
  return rounded(sum(days).times(rate).div(36_500), currency);
}

/** All that a new deposit earns in its time. */
export const interestOnNew = (amount: Big, { openedOn, maturesOn, rate }: Term, currency: string): Big =>
  interestOn([{ amount, since: openedOn }], rate, maturesOn, currency);

/** All that a deposit earns in its time, as it stands or with more money that comes in today. */
export function interestAtMaturity(books: Books, deposit: Deposit, more = new Big(0)): Big {
  const { term, currency } = deposit;
  const since = isPending(deposit) ? term.openedOn : today();
  const parts = [{ amount: more, since }, ...partsOf(books, deposit)];
  return interestOn(parts, term.rate, term.maturesOn, currency);
}

/** Before the last day of its time. */
function interestDaysOf({ openedOn, maturesOn, interestPaid }: Term): readonly Day[] {
  const interval = intervals[interestPaid];
  if (!interval) return [];
  // None runs for more than two years.
  return Array.from({ length: 24 }, (_, place) => addMonths(openedOn, interval * (place + 1))).filter(
    (day) => day < maturesOn,
  );
}

/** Pays what deposits have earned by each of these days that is over. */
export function payInterest(books: Books): void {
  for (const deposit of agreedIn(books))
    for (const day of interestDaysOf(deposit.term)) {
      const { rate, paidFrom, interestTo = paidFrom, interestPaidOn = '' } = deposit.term;
      if (day <= interestPaidOn || day >= today()) continue;
      const interest = interestOn(partsOf(books, deposit), rate, day, deposit.currency);
      const to = interestTo && interestTo.status !== 'closed' ? interestTo : deposit;
      const amount = exchange(interest, deposit.currency, to.currency);
      const description = `Interest, ${deposit.name}`;
      if (amount.gt(0)) books.post({ from: 'Quenlo', to, amount, description, date: day });
      deposit.term = { ...deposit.term, interestPaidOn: day };
    }
}

/** What holds for money that is taken out before its time. */
export const early = {
  /** For so many days after the opening, it has earned what was agreed on. */
  daysToReconsider: 14,
  /** Percent a year that it has earned after them. */
  rate: '0.5',
} as const;

export function freeUntil({ term: { openedOn, maturesOn } }: Deposit): Day {
  const last = addDays(openedOn, early.daysToReconsider);
  return last < maturesOn ? last : maturesOn;
}

export const canReconsider = (deposit: Deposit): boolean => today() <= freeUntil(deposit);

/** What the customer gets if he takes this much out today: all, or so much that enough stays. */
export function payoutOf(books: Books, deposit: Deposit, amount: Big) {
  const { term, currency } = deposit;
  const left = books.balance(deposit).minus(amount);
  if (!left.eq(0) && left.lt(leastIn(currency)))
    throw new Refusal(
      'TOO_LITTLE_LEFT',
      'Too little would stay in this deposit. You can withdraw all of it instead.',
    );
  const rate = canReconsider(deposit) ? term.rate : early.rate;
  const interest = interestOn(split(partsOf(books, deposit), amount).taken, rate, today(), currency);
  return { interest, total: amount.plus(interest), left };
}

/** Gives the reference. A deposit without money is closed. */
export function payOut(books: Books, deposit: Deposit, to: Account, amount: Big): string {
  const { interest, total, left } = payoutOf(books, deposit, amount);
  if (interest.gt(0)) books.post({ from: 'Quenlo', to: deposit, amount: interest, description: 'Interest' });
  const reference = books.post({ from: deposit, to, amount: total, description: deposit.name });
  if (left.eq(0)) deposit.status = 'closed';
  return reference;
}

/** Gives the reference. The amount is in the currency of the account that pays. */
export function openDeposit(
  books: Books,
  from: Account,
  amount: Big,
  term: Term,
  currency = from.currency,
): string {
  // Else there would be a deposit without money.
  books.checkFunds(from, amount);
  const { relationship } = from;
  const name = term.trancheId ? 'Certificate of Deposit' : 'Time Deposit';
  const to = books.openAccount({
    kind: 'deposit',
    name,
    currency,
    relationship,
    term: { ...term, paidFrom: from },
  });
  return books.post({ from, to, amount, description: to.name });
}
