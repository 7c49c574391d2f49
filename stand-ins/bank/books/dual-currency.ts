/** Deposits in two currencies: what the bank pays on them, and which of the two it pays them back in. */
import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { rounded, sum } from './amounts';
import { type Books, referenceFrom } from './books';
import { assetsIn } from './concentration';
import { fromFirstDay } from './first-day';
import { isOld } from './past';
import { exchange, rateBetween } from './prices';
import type { Account } from './records';

type TenorCode = 'WEEK_1' | 'WEEK_2' | 'MONTH_1' | 'MONTH_3';
/** Those that are over have been paid back in the currency in which they were placed, or in the other. */
type HoldingStatus = 'ACTIVE' | 'REPAID' | 'EXCHANGED';

/** The currencies that such deposits are made of. */
export const dealCurrencies: readonly string[] = ['AUD', 'EUR', 'GBP', 'HKD', 'JPY', 'SGD', 'USD'];

interface Tenor {
  readonly endOf: (day: Day) => Day;
  /** Of what a week earns a year: the longer it takes, the less. */
  readonly share: string;
}

const tenors: Readonly<Record<TenorCode, Tenor>> = {
  WEEK_1: { endOf: (day) => addDays(day, 7), share: '1' },
  WEEK_2: { endOf: (day) => addDays(day, 14), share: '0.9' },
  MONTH_1: { endOf: (day) => addMonths(day, 1), share: '0.8' },
  MONTH_3: { endOf: (day) => addMonths(day, 3), share: '0.65' },
};
export const tenorCodes = Object.keys(tenors) as TenorCode[];

/** How far the exchange rate may go before the deposit is paid back in the other currency, in percent. */
const distances = ['0.5', '1', '1.5', '2'];
const [nearest, farthest] = ['0.5', '2'];

/** Of all that the customer has. */
const mostInDeals = '0.3';

export interface Pair {
  readonly base: string;
  readonly alternate: string;
}

/** Rates are told by five figures, whatever a currency is worth. */
const figures = (rate: Big) => new Big(rate.toPrecision(5));

export const spotOf = ({ base, alternate }: Pair): Big => figures(rateBetween(base, alternate));

export const strikeAt = (pair: Pair, distance: Big): Big =>
  figures(spotOf(pair).times(distance.div(100).plus(1)));

/** At which one earns so much a year. */
export function strikeFor(pair: Pair, tenor: TenorCode, rate: Big): Big {
  const more = rate.div(tenors[tenor].share).minus(2);
  if (more.lte(0)) throw new Refusal('STRIKE_OUT_OF_RANGE', 'We do not offer so little.');
  return strikeAt(pair, new Big(9).div(more).minus(1).div('1.5'));
}

export interface DealTerms extends Pair {
  readonly tenor: TenorCode;
  readonly openedOn: Day;
  readonly maturesOn: Day;
  readonly strike: Big;
  readonly distance: Big;
  /** Percent a year: the likelier the other currency, the more. */
  readonly rate: Big;
  readonly breakEven: Big;
}

export function termsAt(pair: Pair, tenor: TenorCode, strike: Big, openedOn = today()): DealTerms {
  const { endOf, share } = tenors[tenor];
  const distance = strike.div(spotOf(pair)).minus(1).times(100).round(2);
  if (distance.lt(nearest) || distance.gt(farthest))
    throw new Refusal('STRIKE_OUT_OF_RANGE', 'We do not offer this strike price any longer.');
  const rate = new Big(9).div(distance.times('1.5').plus(1)).plus(2).times(share).round(2);
  const maturesOn = endOf(openedOn);
  const breakEven = figures(strike.times(earnedBy(rate, openedOn, maturesOn).plus(1)));
  return { ...pair, tenor, openedOn, maturesOn, strike, distance, rate, breakEven };
}

export const offersIn = (pair: Pair, tenor: TenorCode): readonly DealTerms[] =>
  distances.map((distance) => termsAt(pair, tenor, strikeAt(pair, new Big(distance))));

/** Each day counts as a 365th of the year. */
const earnedBy = (rate: Big, from: Day, until: Day) => rate.times(daysBetween(from, until)).div(36_500);

/** About a thousand dollars. */
export const leastDealIn = (currency: string): Big =>
  new Big(rateBetween('USD', currency).times(1000).toPrecision(1));

export interface DealDraft extends DealTerms {
  /** Pays. */
  readonly from: Account;
  /** Gets what is paid back. */
  readonly payOutTo: Account;
  readonly amount: Big;
}

export interface Deal extends DealDraft {
  readonly id: string;
  readonly number: string;
  readonly reference: string;
  status: HoldingStatus;
}

/** What comes back, in either currency. */
export function payoutsOf({ amount, rate, openedOn, maturesOn, strike, base, alternate }: DealDraft) {
  const interest = rounded(amount.times(earnedBy(rate, openedOn, maturesOn)), base);
  const all = amount.plus(interest);
  return { interest, inBase: all, inAlternate: rounded(all.times(strike), alternate) };
}

/** Before the books begin. */
const past: readonly (readonly [
  weeksAgo: number,
  tenor: TenorCode,
  alternate: string,
  times: number,
  distance: string,
  status: HoldingStatus,
])[] = [
  [18, 'MONTH_1', 'USD', 3, '1', 'REPAID'],
  [24, 'MONTH_1', 'EUR', 2, '0.5', 'EXCHANGED'],
  [31, 'WEEK_2', 'USD', 5, '1.5', 'REPAID'],
  [38, 'WEEK_1', 'AUD', 2, '0.5', 'REPAID'],
  [44, 'MONTH_1', 'JPY', 4, '2', 'REPAID'],
  [57, 'MONTH_3', 'USD', 3, '1', 'EXCHANGED'],
  [70, 'WEEK_2', 'GBP', 1, '1', 'REPAID'],
];

/** The latest first. Who has got his accounts since the books begin has placed nothing before. */
export const dealsOf = remember((books: Books): Deal[] => {
  const from = books
    .accounts('savings')
    .find((one) => dealCurrencies.includes(one.currency) && isOld(books, one));
  if (!from || !books.accounts('investment').some((one) => isOld(books, one))) return [];
  return past
    .filter(([, , alternate]) => alternate !== from.currency)
    .map(([weeksAgo, tenor, alternate, times, distance, status]) => {
      const pair = { base: from.currency, alternate };
      const id = books.newId();
      return {
        ...termsAt(pair, tenor, strikeAt(pair, new Big(distance)), fromFirstDay(-7 * weeksAgo)),
        id,
        number: id.replace(/\D/g, ''),
        reference: referenceFrom('Q', id),
        status,
        from,
        payOutTo: from,
        amount: leastDealIn(from.currency).times(times),
      };
    });
});

/** The one whose money stands in this account. */
export const dealIn = (books: Books, { id }: Account): Deal | undefined =>
  dealsOf(books).find((deal) => deal.id === id);

export const runningDeals = (books: Books): readonly Deal[] =>
  dealsOf(books).filter(({ status }) => status === 'ACTIVE');

/** Whether too much of what he has would lie in such deposits. */
export function isMuch(books: Books, { amount, base }: DealDraft): boolean {
  const running = runningDeals(books).map((deal) => deal.amount.times(rateBetween(deal.base, base)));
  return sum([amount, ...running]).gt(assetsIn(books, base).times(mostInDeals));
}

export function checkDeal(books: Books, { amount, from, base }: DealDraft): void {
  if (amount.lt(leastDealIn(base))) throw new Refusal('TOO_LITTLE', 'This is too little for such a deposit.');
  books.checkFunds(from, amount);
}

/** The money stands in a deposit of its own until it is due. */
export function placeDeal(books: Books, draft: DealDraft): Deal {
  checkDeal(books, draft);
  const deals = dealsOf(books);
  const { from, amount } = draft;
  const { currency, relationship } = from;
  const deposit = books.openAccount({ kind: 'deposit', name: 'Bellquay Deposit', currency, relationship });
  const reference = books.post({ from, to: deposit, amount, description: deposit.name });
  const deal: Deal = { ...draft, id: deposit.id, number: deposit.number, reference, status: 'ACTIVE' };
  deals.unshift(deal);
  return deal;
}

/** Pays back those whose day is over, with their interest: in the other currency once that has fallen below the strike price. */
export function payBackDeals(books: Books): void {
  // Other deposits have a term.
  for (const deposit of books.accounts('deposit').filter(({ term }) => !term)) {
    const deal = dealIn(books, deposit);
    if (!deal || deal.maturesOn >= today()) continue;
    const { payOutTo, alternate, strike, maturesOn: date } = deal;
    const { interest, inBase, inAlternate } = payoutsOf(deal);
    const isExchanged = spotOf(deal).gt(strike);
    const received = isExchanged ? exchange(inAlternate, alternate, payOutTo.currency) : undefined;
    books.post({ from: 'Quenlo', to: deposit, amount: interest, description: 'Interest', date });
    books.post({ from: deposit, to: payOutTo, amount: inBase, received, description: deposit.name, date });
    deal.status = isExchanged ? 'EXCHANGED' : 'REPAID';
    deposit.status = 'closed';
  }
}
