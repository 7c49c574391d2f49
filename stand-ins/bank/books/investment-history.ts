/** What customers had on days of the past, and how their investments have done since. */
import Big from 'big.js';
import { type Day, daysBetween, today } from '#base/days';
import { sum } from './amounts';
import type { Books } from './books';
import { fromFirstDay } from './first-day';
import { fundOf, valueOn } from './funds';
import { exchange, security } from './prices';
import type { Account } from './records';

type Trade = ReturnType<Books['trades']>[number];

/** He did so before the bank started. Who has opened his first account for it since has no past as an investor. */
export const hadInvested = (books: Books): boolean =>
  books
    .accounts('investment')
    .some((account) => books.trades(account).some(({ date }) => date < fromFirstDay(0)));

/** Funds know their past prices. Of others, the price has moved evenly since they were bought. */
function priceOn({ code, date, quantity, paid }: Trade, day: Day): Big {
  const { kind, price } = security(code);
  const begin = fromFirstDay(0);
  if (day >= begin) return new Big(price);
  const known = kind === 'fund' && valueOn(fundOf(code), day);
  if (known) return known;
  const then = paid.div(quantity);
  return then.plus(new Big(price).minus(then).times(daysBetween(date, day)).div(daysBetween(date, begin)));
}

/** What the securities in an account were worth at the end of a day. */
export function holdingsOn(books: Books, account: Account, day: Day, currency: string): Big {
  const trades = books.trades(account);
  return sum(
    books.holdings(account, day).map(({ code, quantity }) => {
      const first = trades.find((trade) => trade.code === code);
      const price = first ? priceOn(first, day) : new Big(0);
      return exchange(price.times(quantity), security(code).currency, currency);
    }),
  );
}

/** The money in an account at the end of a day. */
export const moneyOn = (books: Books, account: Account, day: Day, currency: string): Big =>
  exchange(
    sum(
      books
        .postings(account)
        .filter(({ date }) => date <= day)
        .map(({ amount }) => amount),
    ),
    account.currency,
    currency,
  );

/** Below zero when it was taken out. */
const putInBy = ({ code, quantity, paid }: Trade, currency: string): Big =>
  exchange(paid, security(code).currency, currency).times(quantity.gt(0) ? 1 : -1);

/** What investors have made of their money. Nothing where they have never bought anything. */
export function returnsOf(books: Books, accounts: readonly Account[], currency: string) {
  const flows = accounts
    .flatMap((account) => books.trades(account))
    .map((trade) => ({
      days: daysBetween(trade.date, today()),
      date: trade.date,
      amount: putInBy(trade, currency),
    }))
    .toSorted((one, other) => other.days - one.days);
  const [first] = flows;
  if (!first) return undefined;
  const worth = sum(accounts.map((account) => holdingsOn(books, account, today(), currency)));
  const cost = sum(
    accounts.flatMap((account) =>
      books
        .holdings(account)
        .map(({ code }) => exchange(books.cost(account, code), security(code).currency, currency)),
    ),
  );
  const invested = sum(flows.map(({ amount }) => amount));
  const gain = worth.minus(invested);
  const unrealized = worth.minus(cost);
  // Each amount counts for as long as it was invested.
  const average = sum(flows.map(({ amount, days }) => amount.times(days))).div(first.days || 1);
  return {
    worth,
    invested,
    unrealized,
    since: first.date,
    realized: gain.minus(unrealized),
    percent: average.gt(0) ? gain.div(average).times(100) : undefined,
  };
}

/** What investments have brought since the end of that day: what was put in meanwhile is none of it. */
export function gainSince(books: Books, accounts: readonly Account[], day: Day, currency: string): Big {
  const worthOn = (on: Day) => sum(accounts.map((account) => holdingsOn(books, account, on, currency)));
  const putIn = accounts
    .flatMap((account) => books.trades(account))
    .filter(({ date }) => date > day)
    .map((trade) => putInBy(trade, currency));
  return worthOn(today()).minus(worthOn(day)).minus(sum(putIn));
}
