// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { dealsOf, placeDeal, strikeAt, termsAt } from './dual-currency';
import { carryOutDue } from './due';

afterEach(() => void vi.useRealTimers());

const pass = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000);

it('knows no past deposits of who has only begun to invest', () => {
  const customers = openCustomers(marketNamed('HK'));
  const { books } = customers.find(({ userId }) => userId === 'demo-premium')!;
  books.openAccount({ kind: 'investment', name: 'Investment Account', currency: 'HKD' });
  // The investment account opened just above must not count as old, or dealsOf would fill in past
  // deals.
  expect(dealsOf(books)).toEqual([]);
});

it('pays the money back with its interest, in the currency that the strike price decides', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('HK')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const from = books.openAccount({ kind: 'savings', name: 'Savings', currency: 'HKD' });
  const payOutTo = books.openAccount({ kind: 'savings', name: 'Dollars', currency: 'USD' });
  books.post({ from: 'Kim Harper', to: from, amount: 200_000, description: '' });
  const pair = { base: 'HKD', alternate: 'USD' };
  const terms = termsAt(pair, 'WEEK_1', strikeAt(pair, new Big(1)));
  const place = (strike: Big) =>
    placeDeal(books, { ...terms, strike, from, payOutTo, amount: new Big(100_000) });
  // The second strike replaces the one in terms while the rate stays, so both earn 100,000 × 5.6 ×
  // 7 / 36,500 = 107.40.
  const deals = [place(terms.strike), place(new Big('0.12'))];

  // On the seventh day maturesOn equals today, and payBackDeals waits until that day is over.
  pass(7);
  carryOutDue(customer);
  expect(deals.map(({ status }) => status)).toEqual(['ACTIVE', 'ACTIVE']);
  pass(1);
  carryOutDue(customer);
  // The repeated call must pay nothing twice.
  carryOutDue(customer);
  // The rate is about 0.1282: under the first strike, which lies one percent above it, but over
  // 0.12, so only the second deal changes currency.
  expect(deals.map(({ status }) => status)).toEqual(['REPAID', 'EXCHANGED']);
  // HKD 100,107.40 each: at 0.12, and at the rate of the day.
  expect(books.postings(payOutTo).map(({ amount }) => amount.toFixed(2))).toEqual(['12012.89', '12834.28']);
  // Deposits without a term are those of deals; once closed, they must no longer be listed.
  expect(books.accounts('deposit').filter(({ term }) => !term)).toEqual([]);
});
