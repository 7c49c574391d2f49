// @vitest-environment node
import Big from 'big.js';
import { beforeEach, expect, it } from 'vitest';
import { addDays, addMonths, daysBetween, today } from '#base/days';
import { Books } from './books';
import { agreeOn, type Deposit, interestAtMaturity, payInterest, payOut, payoutOf } from './deposits';
import type { Account } from './records';

let books: Books;
let savings: Account;
let deposit: Deposit;

/**
 * Days are counted back from the real date, as no clock is faked here, so expected sums must
 * depend on distances between days.
 */
const daysAgo = (days: number) => addDays(today(), -days);

/** Opened so long ago with 100,000, and due in a hundred days. */
function open(age: number): void {
  books = new Books('1002026', 'Robin Sample');
  savings = books.openAccount({ kind: 'savings', name: 'Savings', currency: 'RUB' });
  // At 7.3 percent, 100,000 earns 100,000 × 7.3 / 36,500 = 20 a day.
  const term = { openedOn: daysAgo(age), maturesOn: addDays(today(), 100), rate: '7.3' };
  deposit = books.openAccount({
    kind: 'deposit',
    name: 'Deposit',
    currency: 'RUB',
    term: { ...term, interestPaid: 'atMaturity' },
  }) as Deposit;
  books.post({ from: 'Cash', to: deposit, amount: 100_000, description: '', date: daysAgo(age) });
}

// Tests pay money out and replace the term, so each starts from a fresh deposit.
beforeEach(() => open(100));

const interest = (amount: number) => payoutOf(books, deposit, new Big(amount)).interest.toFixed(2);

it('pays interest on each sum from its own day, and takes the latest out first', () => {
  // 20 a day.
  expect(interestAtMaturity(books, deposit).toFixed(2)).toBe('4000.00');
  books.post({ from: 'Cash', to: deposit, amount: 50_000, description: '', date: daysAgo(10) });
  // The first sum still earns 4,000, the second 10 a day for 110 days, or 1,100, and the further
  // 50,000 counts from today: 1,000 in 100 days.
  expect(interestAtMaturity(books, deposit, new Big(50_000)).toFixed(2)).toBe('6100.00');

  // The early rate is 0.5 percent. The latest 50,000 gives 6.85 for ten days; the next 10,000 has
  // stood for a hundred and adds 13.70.
  expect([interest(50_000), interest(60_000), interest(150_000)]).toEqual(['6.85', '20.55', '143.84']);
  payOut(books, deposit, savings, new Big(60_000));
  expect(books.balance(savings).toFixed(2)).toBe('60020.55');
  // Of the first sum 90,000 is left, at 18 a day for 200 days.
  expect(interestAtMaturity(books, deposit).toFixed(2)).toBe('3600.00');
});

it('pays interest every month where that was agreed on, and none of it again', () => {
  deposit.term = { ...deposit.term, interestPaid: 'monthly', interestTo: savings };
  payInterest(books);
  // The second call finds the three past days at or before interestPaidOn and skips them.
  payInterest(books);
  const paidUntil = addMonths(daysAgo(100), 3);
  const paid = 20 * daysBetween(daysAgo(100), paidUntil);
  expect(books.postings(savings).map(({ date }) => date)[0]).toBe(paidUntil);
  expect(books.balance(savings).toNumber()).toBe(paid);
  expect(interestAtMaturity(books, deposit).toNumber()).toBe(4000 - paid);
});

it('costs nothing to end within two weeks, and closes the deposit', () => {
  // Day 14 is the last free one, so the agreed rate gives 14 × 20 = 280.
  open(14);
  payOut(books, deposit, savings, new Big(100_000));
  expect([books.balance(savings).toFixed(2), deposit.status]).toEqual(['100280.00', 'closed']);
  open(15);
  expect(interest(100_000)).toBe('20.55');
});

// The attempts are functions because deposit and wish are not set yet when this table is built.
it.each([
  ['TOO_LITTLE_LEFT', () => payoutOf(books, deposit, new Big(90_001))],
  ['TOO_LITTLE_LEFT', () => payoutOf(books, deposit, new Big(100_001))],
  ['TOO_LITTLE', () => wish(9999.99, 6, 'monthly')],
  ['NOT_OFFERED', () => wish(10_000, 5, 'monthly')],
  ['NOT_OFFERED', () => wish(10_000, 3, 'quarterly')],
])('refuses with %s', (code, attempt) => {
  expect(attempt).toThrow(expect.objectContaining({ code }));
});

const wish = (amount: number, months: number, interestPaid: string) =>
  agreeOn(new Big(amount), { currency: 'RUB', months, interestPaid });
