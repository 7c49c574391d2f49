// @vitest-environment node
import Big from 'big.js';
import { beforeEach, expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { marketNamed, markets } from '../markets';
import { profileOf } from '../profile';
import type { Books } from './books';
import { type Customer, openCustomers } from './customers';
import type { Account } from './records';

/**
 * Replaced before each test, so what one test posts, trades or locks is gone in the next, and the
 * sums below can count on the opening balances.
 */
let customers: readonly Customer[];
let books: Books;

beforeEach(() => {
  customers = openCustomers(marketNamed('RU'));
  ({ books } = customers[0] as Customer);
});

/**
 * The first open account whose name begins so. It looks in `books` at each call, and thus finds
 * the account of the running test.
 */
const the = (name: string) => books.accounts().find((account) => account.name.startsWith(name)) as Account;
const balances = (...names: string[]) => names.map((name) => books.balance(the(name)).toFixed(2));
/**
 * Goes by the code alone, so the wording of a refusal can change freely.
 */
const refused = (code: string) => expect.objectContaining({ code });

it('books both sides under one reference, each in its currency', () => {
  const reference = books.post({
    from: the('Everyday'),
    to: the('US'),
    amount: '900.45',
    description: 'Trip',
  });
  expect(balances('Everyday', 'US')).toEqual(['83350.30', '5210.01']);
  // `postings` gives the latest first, so the new one is at 0.
  expect(books.postings(the('US'))[0]).toMatchObject({ reference, counterpart: 'Everyday Account' });
  expect(books.postings(the('Everyday'))[0]).toMatchObject({ reference, amount: new Big('-900.45') });
});

// The first two ask for a cent more than can be spent: Everyday has 84250.75. A loan that is paid
// out has nothing available, so even 1 is over its limit. `0.1 + 0.2` is a number with 17
// decimals.
it.each<[string, unknown, string]>([
  ['Everyday', '84250.76', 'INSUFFICIENT_FUNDS'],
  ['Platinum', '271569.81', 'OVER_LIMIT'],
  ['Personal Loan', '1', 'OVER_LIMIT'],
  ['Savings', '1', 'SAME_ACCOUNT'],
  ...['1,000.00', '12,50', '1 000', '1e3', '-5', '0', '0.001', '', null, ['5'], 0.1 + 0.2].map(
    (amount): [string, unknown, string] => ['Everyday', amount, 'BAD_AMOUNT'],
  ),
])('moves nothing from %s when asked for %j', (name, amount, code) => {
  const before = balances(name, 'Savings');
  expect(() => books.post({ from: the(name), to: the('Savings'), amount, description: '' })).toThrow(
    refused(code),
  );
  expect(balances(name, 'Savings')).toEqual(before);
});

it('spends neither money that is locked or on its way in nor from a locked card', () => {
  // The payer is a mere name, so no funds are checked. Being pending, the 1000 counts in the
  // balance but not in what is available.
  books.post({ from: 'Cheque', to: the('Everyday'), amount: 1000, description: '', isPending: true });
  expect(books.available(the('Everyday')).toFixed(2)).toBe('84250.75');
  // Leaves 84250.75 - 84000 = 250.75, just short of the 251 asked for.
  the('Everyday').held = new Big(84_000);
  expect(() => books.post({ from: the('Everyday'), to: 'Shop', amount: 251, description: '' })).toThrow(
    refused('INSUFFICIENT_FUNDS'),
  );
  the('Platinum').status = 'locked';
  expect(() => books.post({ from: the('Platinum'), to: 'Shop', amount: 1, description: '' })).toThrow(
    refused('NOT_ACTIVE'),
  );
});

it('trades money for holdings, wholly or not at all', () => {
  const order = { code: 'NWND', account: the('Investment'), cash: the('US') };
  const held = () =>
    books
      .holdings(order.account)
      .find(({ code }) => code === 'NWND')
      ?.quantity.toNumber();
  // At 61.35 each, 10 cost 613.50 and leave 4586.50 of 5200.00. Another 100 would cost 6135.00:
  // the payment is refused before the trade is noted, so the 50 held stay as they are.
  books.trade({ ...order, side: 'buy', quantity: 10 });
  expect(() => books.trade({ ...order, side: 'buy', quantity: 100 })).toThrow(refused('INSUFFICIENT_FUNDS'));
  expect(() => books.trade({ ...order, side: 'sell', quantity: 51 })).toThrow(refused('NOT_HELD'));
  expect([held(), ...balances('US')]).toEqual([50, '4586.50']);
  const cost = () => books.cost(order.account, 'NWND').toFixed(2);
  expect(cost()).toBe('2801.90');
  // Half of the 50 goes and takes half of the cost along: 2801.90 × 25 / 50 = 1400.95.
  books.trade({ ...order, side: 'sell', quantity: 25 });
  expect(cost()).toBe('1400.95');
  books.trade({ ...order, side: 'buy', quantity: 25 });
  books.trade({ ...order, side: 'sell', quantity: 50 });
  // 4586.50 and 50 × 61.35 make 7654.00. A holding that is down to zero is no longer listed, hence
  // `undefined`.
  expect([held(), ...balances('US')]).toEqual([undefined, '7654.00']);
  const yesterday = addDays(today(), -1);
  // Today's trades don't count for yesterday, when the first 40 were still there.
  expect(books.holdings(order.account, yesterday).map(({ code }) => code)).toContain('NWND');
});

it("finds nothing by another customer's id", () => {
  const [theirs] = customers[1]?.books.accounts() ?? [];
  expect(books.account(the('Savings').id)).toBe(the('Savings'));
  expect(() => books.account(theirs?.id)).toThrow(refused('NOT_YOURS'));
});

it.each(markets)('gives each customer of $name his kind of business, and numbers of his own', (market) => {
  const profiles = openCustomers(market).map((customer) => profileOf(customer, market));
  const categories = profiles.map(({ accountClusters = [] }) =>
    accountClusters.map((one) => one.catagoryCode).join(''),
  );
  expect(categories.slice(0, 5)).toEqual(['1234', '4', '3', '1', '1234']);
  const accounts = profiles.flatMap(({ accountClusters = [] }) =>
    accountClusters.flatMap((one) => one.objAccountInfoTab ?? []),
  );
  // A set drops duplicates, so equal sizes mean that no number occurs twice, be it with one
  // customer or with two.
  expect(new Set(accounts.map(({ accountNumber }) => accountNumber)).size).toBe(accounts.length);
  expect(new Set(accounts.map(({ currency }) => currency))).toEqual(new Set([market.currency, 'USD']));
});
