/** What customers do for a better rate on their savings, and what it has brought them. */
import Big from 'big.js';
import { addDays, addMonths, type Day, monthOf, today } from '#base/days';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { accountProducts } from './account-products';
import { atLeastNothing, atPricesOf, rounded, sum } from './amounts';
import type { Books } from './books';
import { assetsIn } from './concentration';
import type { Customer } from './customers';
import { interestOn } from './deposits';
import { fromFirstDay } from './first-day';
import { isOld } from './past';
import { policiesOf } from './policies';
import { exchange, priceOf } from './prices';
import type { Account, Posting } from './records';
import { spentWith } from './spending';

/** What a customer can do for a better rate. "BASEIN" stands for the interest that everybody gets. */
export type CriteriaCode = 'PAYROL' | 'CRDSPN' | 'AUMBAL' | 'FXINVT' | 'BASEIN' | 'INSURE' | 'MORTGE';

/** Percent a year that each brings. */
const boosterRates: Readonly<Record<CriteriaCode, string>> = {
  BASEIN: '0.05',
  PAYROL: '0.9',
  CRDSPN: '0.6',
  AUMBAL: '0.75',
  FXINVT: '0.6',
  INSURE: '0.4',
  MORTGE: '0.2',
};

/** For putting something aside in a month. */
export const saveRate = '0.05';

/** For those who are new to the account, and for everybody for a while. */
export const welcomeRate = '0.8';
export const seasonRate = '0.5';

/** At the first market's prices. */
const targets = { PAYROL: 30_000, CRDSPN: 50_000, AUMBAL: 500_000, FXINVT: 20_000 } as const;

/** The savings account that he has had longest. Other markets have no booster. */
export const boostedAccount = ({ books }: Customer, { currency, lineage }: Market): Account | undefined =>
  lineage.includes('SG')
    ? books
        .accounts('savings')
        .find((one) => one.currency === currency && one.status === 'active' && !one.silence)
    : undefined;

/** He has opened it since the books begin. */
export const isNewSaver = ({ books }: Customer, account: Account): boolean => !isOld(books, account);

export interface Standing {
  readonly code: CriteriaCode;
  readonly isMet: boolean;
  /** He has nothing with which he could do it. */
  readonly isOut?: boolean;
  readonly achieved?: Big;
  readonly target?: Big;
  readonly pending?: Big;
}

const daysCounted = 30;

/** What he has bought of securities since that day, at today's prices. */
const investedSince = (books: Books, since: Day, currency: string): Big =>
  sum(
    books.accounts('investment').flatMap((account) =>
      books.holdings(account).map(({ code, quantity }) => {
        const more = quantity.minus(books.held(account, code, addDays(since, -1)));
        return priceOf(code, atLeastNothing(more), currency);
      }),
    ),
  );

/** How he stands with each, by what he has done in the last thirty days. */
export function standingsOf(customer: Customer, market: Market): readonly Standing[] {
  const { books } = customer;
  const { currency } = market;
  const since = addDays(today(), -daysCounted);
  const worth = ({ account, amount }: Posting) => exchange(amount.abs(), account.currency, currency);
  const salary = books
    .accounts('current', 'savings')
    .flatMap((account) => books.postings(account))
    .filter(({ description, date }) => description === 'Salary' && date >= since);
  const cards = books.accounts('card');
  const pending = cards
    .flatMap((card) => books.postings(card))
    .filter(({ amount, isPending }) => isPending && amount.lt(0));
  const onItsWay = sum(pending.map(worth));
  const spent = sum(cards.map((card) => exchange(spentWith(books, card, since), card.currency, currency)));
  const reach = (code: keyof typeof targets, achieved: Big) => {
    const target = atPricesOf(market, targets[code]);
    return { code, achieved: rounded(achieved, currency), target, isMet: achieved.gte(target) };
  };
  return [
    { code: 'BASEIN', isMet: true },
    reach('PAYROL', sum(salary.map(worth))),
    {
      ...reach('CRDSPN', spent.minus(onItsWay)),
      pending: rounded(onItsWay, currency),
      isOut: cards.length === 0,
    },
    reach('AUMBAL', assetsIn(books, currency)),
    reach('FXINVT', investedSince(books, since, currency)),
    { code: 'INSURE', isMet: policiesOf(customer).some(({ endsOn }) => endsOn > today()) },
    // The bank lends nothing on houses at present.
    { code: 'MORTGE', isMet: false, isOut: true },
  ];
}

/** Percent a year that such an account is promised when it is opened. */
const promisedFor = (account: Account) => accountProducts.find(({ name }) => name === account.name)?.rate;

/** Percent a year that it brings to the account, whose base interest is what was promised. */
export const rateBy = (code: CriteriaCode, account: Account): string =>
  (code === 'BASEIN' ? promisedFor(account) : undefined) ?? boosterRates[code];

/** What they bring together. */
export const rateOf = (codes: readonly CriteriaCode[], account: Account): Big =>
  sum(codes.map((code) => new Big(rateBy(code, account))));

export const metIn = (standings: readonly Standing[]) =>
  standings.filter(({ isMet, isOut }) => isMet && !isOut).map(({ code }) => code);

/** The best customers have it already, all others from the next month on. */
export const hasSeasonRate = ({ segment }: Customer, day = today()): boolean =>
  ['VELGRAVE', 'PELLANDER'].includes(segment) || monthOf(day) > monthOf(fromFirstDay(0));

/** Percent a year that the account earns in the month of that day. */
export const boostedRate = (customer: Customer, market: Market, account: Account, day = today()): Big =>
  rateOf(metIn(standingsOf(customer, market)), account)
    .plus(isNewSaver(customer, account) ? welcomeRate : 0)
    .plus(hasSeasonRate(customer, day) ? seasonRate : 0);

const isInterest = ({ description }: Posting): boolean => description === 'Interest';

/** Percent a year that its first interest came to. What was there when the bank started goes on to earn as much. */
function usualRate(postings: readonly Posting[]): Big | undefined {
  const first = postings.findLastIndex(isInterest);
  const before = sum(postings.slice(first + 1).map(({ amount }) => amount));
  return postings[first]?.amount.times(1200).div(before);
}

/** He has put something aside in the month of that day. */
const hasSavedIn = ({ books }: Customer, account: Account, day: Day): boolean =>
  books
    .postings(account)
    .some((one) => monthOf(one.date) === monthOf(day) && one.amount.gt(0) && !isInterest(one));

/** What an account has earned up to yesterday, since it last got interest. */
export function interestDue(customer: Customer, market: Market, account: Account): Big {
  const postings = customer.books.postings(account);
  const yesterday = addDays(today(), -1);
  const rate =
    account === boostedAccount(customer, market)
      ? boostedRate(customer, market, account, yesterday).plus(
          hasSavedIn(customer, account, yesterday) ? saveRate : 0,
        )
      : (promisedFor(account) ?? usualRate(postings) ?? '0');
  const last = postings.find(isInterest);
  const begin = last ? addDays(last.date, 1) : '';
  const parts = postings.map(({ amount, date }) => ({ amount, since: date < begin ? begin : date }));
  return interestOn(parts, rate, today(), account.currency);
}

export function payInterestDue(customer: Customer, market: Market, to: Account): void {
  const amount = interestDue(customer, market, to);
  const date = addDays(today(), -1);
  if (amount.gt(0)) customer.books.post({ from: 'Quenlo', to, amount, description: 'Interest', date });
}

/** When a month is over. */
export function paySavers(customer: Customer, market: Market): void {
  if (monthOf(addDays(today(), -1)) === monthOf(today())) return;
  for (const account of customer.books.accounts('current', 'savings'))
    payInterestDue(customer, market, account);
}

/**
 * What was reached in the months before this one, the latest first, and whether something was put aside. In the books,
 * which know three months, the interest is the same each time.
 */
const past: readonly (readonly [reached: readonly CriteriaCode[], hasSaved: boolean])[] = [
  [['PAYROL', 'CRDSPN', 'AUMBAL'], true],
  [['PAYROL', 'CRDSPN', 'AUMBAL'], true],
  [['PAYROL', 'CRDSPN', 'AUMBAL'], true],
  [['PAYROL', 'AUMBAL'], true],
  [['AUMBAL'], false],
  [[], false],
];

interface PastMonth {
  readonly month: Day;
  readonly reached: readonly CriteriaCode[];
  readonly hasSaved: boolean;
  /** As the account has got it, base interest included. */
  readonly earned: Big;
}

const kept = remember((_: Account): PastMonth[] => []);

/** The earliest first. What was reached in a month stays so once it is over, if somebody asks at least once a month. */
export function pastMonths(customer: Customer, market: Market, account: Account): readonly PastMonth[] {
  const months = kept(account);
  const thisMonth = monthOf(today());
  const latest = addMonths(thisMonth, -1);
  const wasThere = customer.books.postings(account).some(({ date }) => date < thisMonth);
  if (months.length === 0 && !isNewSaver(customer, account))
    months.push(...monthsBefore(customer, market, account));
  else if (wasThere && !months.some(({ month }) => month === latest))
    months.push(monthAsReached(customer, market, account, latest));
  return months.slice(-past.length);
}

export function keepMonths(customer: Customer, market: Market): void {
  const account = boostedAccount(customer, market);
  if (account) pastMonths(customer, market, account);
}

const interestOf = ({ books }: Customer, account: Account): Big =>
  books.postings(account).find(isInterest)?.amount ?? new Big(0);

/** Nobody has reached what he has nothing for. */
function monthsBefore(customer: Customer, market: Market, account: Account): readonly PastMonth[] {
  const possible = new Set(
    standingsOf(customer, market)
      .filter(({ achieved }) => achieved?.gt(0))
      .map(({ code }) => code),
  );
  const months = past.map(([codes, hasSaved], index) => {
    const reached = codes.filter((code) => possible.has(code));
    const rate = rateOf(['BASEIN', ...reached], account).plus(hasSaved ? saveRate : 0);
    return { month: addMonths(monthOf(today()), -1 - index), reached, hasSaved, rate };
  });
  const worthOfOne = interestOf(customer, account).div(months[0]?.rate ?? 1);
  return months
    .map(({ rate, ...month }) => ({ ...month, earned: rounded(worthOfOne.times(rate), account.currency) }))
    .reverse();
}

function monthAsReached(customer: Customer, market: Market, account: Account, month: Day): PastMonth {
  const reached = standingsOf(customer, market).flatMap(({ code, isMet }) =>
    isMet && code !== 'BASEIN' ? [code] : [],
  );
  const hasSaved = hasSavedIn(customer, account, month);
  return { month, reached, hasSaved, earned: interestOf(customer, account) };
}
