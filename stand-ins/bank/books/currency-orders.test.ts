// @vitest-environment node
import Big from 'big.js';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { untilNextVisit } from '../sessions';
import { Books } from './books';
import {
  addRateAlert,
  checkWish,
  currencyOrders,
  exchangedAt,
  followMarket,
  placeCurrencyOrder,
  quotationOf,
  rateAlerts,
} from './currency-orders';
import type { Customer } from './customers';

// The dollar is at 90 roubles, and becomes dearer for some minutes.
beforeEach(() => void vi.useFakeTimers({ now: 150_000 * Math.PI * 2 * 1_000_000 }));
afterEach(() => void vi.useRealTimers());

const roubles = (books: Books) => books.openAccount({ kind: 'current', name: 'Everyday', currency: 'RUB' });
const dollars = (books: Books) => books.openAccount({ kind: 'savings', name: 'Dollars', currency: 'USD' });

// The dollar is the unit in both directions, so the price stays 90 and only the sum changes: 100
// roubles are divided by it and give 1.11 dollars, 100 dollars are multiplied and give 9000
// roubles.
it('says what the dearer currency costs, whichever is sold', () => {
  const price = new Big(90);
  expect(quotationOf('RUB', 'USD')).toEqual({ unit: 'USD', other: 'RUB', price });
  expect(quotationOf('USD', 'RUB')).toEqual({ unit: 'USD', other: 'RUB', price });
  expect(exchangedAt(price, new Big(100), 'RUB', 'USD').toFixed()).toBe('1.11');
  expect(exchangedAt(price, new Big(100), 'USD', 'RUB').toFixed()).toBe('9000');
});

it('exchanges money and tells of the rate once the market is there, and forgets what has waited in vain', () => {
  const books = new Books('1002026', 'Robin Sample');
  const [to, from] = [roubles(books), dollars(books)];
  // With accounts that are new, he begins without any.
  const counts = () => [
    currencyOrders(books).length,
    rateAlerts(books).filter(({ hasMatched }) => hasMatched).length,
  ];
  books.post({ from: 'Cash', to: from, amount: 10, description: '' });
  // Just above the 90 of the start. Three minutes later the wave has raised the price to about
  // 90.08, which reaches this target but not the 95 of the second order.
  const wish = { sold: 'USD', bought: 'RUB', target: new Big('90.05'), goodTill: addDays(today(), 1) };
  const order = { ...wish, from, to, amount: new Big(10), received: new Big('900.5') };
  // Placing an order does not check the wish, so this has to come first, while the rate is still
  // out of reach.
  checkWish(wish);
  placeCurrencyOrder(books, order);
  placeCurrencyOrder(books, { ...order, target: new Big(95) });
  // One dollar more than the account holds. The returned object is the one in the list, so its
  // failure can be read from it later.
  const failed = placeCurrencyOrder(books, { ...order, amount: new Big(11) });
  const tell = vi.fn();
  addRateAlert(books, wish, tell);
  expect(counts()).toEqual([3, 0]);

  vi.advanceTimersByTime(180_000);
  // The first order has been carried out and is gone. The one at 95 still waits, and the failed
  // one stays to be seen.
  expect(counts()).toEqual([2, 1]);
  // Each count settles again. A second time must neither repeat the failed order nor tell the
  // customer twice.
  expect(counts()).toEqual([2, 1]);
  expect(failed.failure).toBe('INSUFFICIENT_FUNDS');
  expect(tell).toHaveBeenCalledOnce();
  // He gets the 900.50 agreed at his target, not what the market would give by now.
  expect([from, to].map((account) => books.balance(account).toFixed(2))).toEqual(['0.00', '900.50']);
  expect(() => checkWish(wish)).toThrow(expect.objectContaining({ code: 'RATE_REACHED' }));

  // Two days on, the last day of all wishes has passed, and the failed order goes too.
  vi.advanceTimersByTime(2 * 86_400_000);
  expect(counts()).toEqual([0, 0]);
});

it('looks after the market at every visit until the rate is there', () => {
  const customer = { books: new Books('1002026', 'Robin Sample') } as Customer;
  const tell = vi.fn();
  const wish = { sold: 'USD', bought: 'RUB', target: new Big('90.05'), goodTill: addDays(today(), 1) };
  addRateAlert(customer.books, wish, tell);
  followMarket(customer);
  // Empties the list before running the work, because work that is still needed puts itself back
  // for the next visit. The first visit finds the alert waiting and does so; otherwise the second
  // would have nothing to run.
  const visit = () =>
    untilNextVisit(customer)
      .splice(0)
      .forEach((work) => work());
  visit();
  expect(tell).not.toHaveBeenCalled();
  vi.advanceTimersByTime(180_000);
  visit();
  expect(tell).toHaveBeenCalledOnce();
});
