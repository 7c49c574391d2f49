/** Shares in the customers' investment accounts: what they hold, have traded and still want to trade. */
import { today } from '#base/days';
import { remember } from '../sessions';
import type { Books } from './books';
import { securities } from './prices';
import type { Account } from './records';

export interface Stock {
  readonly code: string;
  readonly name: string;
  readonly market: string;
  readonly currency: string;
  readonly price: string;
}

const marketOf: Readonly<Record<string, string>> = { USD: 'US', HKD: 'HK' };

export const stocks: readonly Stock[] = Object.entries(securities)
  .filter(([, { kind }]) => kind === 'stock')
  .map(([code, { name, currency, price }]) => ({
    code,
    name,
    market: marketOf[currency] ?? '',
    currency,
    price,
  }));

export const stocksIn = (books: Books, account: Account) =>
  books.holdings(account).flatMap(({ code, quantity }) => {
    const stock = stocks.find((one) => one.code === code);
    return stock ? [{ ...stock, quantity }] : [];
  });

export interface StockOrder {
  readonly reference: string;
  readonly stock: Stock;
  readonly side: 'BUY' | 'SELL';
  readonly date: string;
}

/** The latest first. */
export const tradesIn = (books: Books, account: Account): readonly StockOrder[] =>
  books.postings(account).flatMap(({ reference, date, description }) => {
    const stock = stocks.find(({ name }) => description.endsWith(` of ${name}`));
    if (!stock) return [];
    return [{ reference, stock, side: description.startsWith('Purchase') ? 'BUY' : 'SELL', date }];
  });

/** Waits until the share has become a little cheaper. */
export const openOrdersIn = remember(({ number }: Account): readonly StockOrder[] =>
  stocks
    .filter(({ market }) => market === 'US')
    .map((stock) => ({ reference: `O${number}`, stock, side: 'BUY', date: today() })),
);
