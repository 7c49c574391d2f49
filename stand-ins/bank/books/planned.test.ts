// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { carryOutDue } from './due';
import { collect, nextOf } from './planned';

afterEach(() => void vi.useRealTimers());

it('collects instalments with their interest until the debt is paid back', () => {
  // The clock has to stand still before the plan is made, as its first date is a month from today:
  // 2 April.
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const { books } = customer;
  const from = books.accounts('savings')[0]!;
  const limit = new Big(900);
  const to = books.openAccount({ kind: 'creditLine', name: 'Line', currency: from.currency, limit });
  books.post({ from: to, to: from, amount: '900', description: '' });
  // Of each 310, 10 is interest and 300 lowers the debt, so three instalments pay back the 900.
  const amounts = { amount: new Big(310), interest: new Big(10) };
  const rhythm = { date: addMonths(today(), 1), repeats: 'monthly', times: 3 } as const;
  const plan = { id: '', from, to, description: 'Instalment', ...amounts, ...rhythm };
  collect(books, plan, to);

  // Only the instalment of 2 April is due by now: -900 + 300 = -600. Those of May and June follow
  // in one go below.
  vi.setSystemTime(new Date('2026-04-20T12:00'));
  carryOutDue(customer);
  expect(books.balance(to).toNumber()).toBe(-600);
  vi.setSystemTime(new Date('2026-07-20T12:00'));
  carryOutDue(customer);
  expect(books.balance(to).toNumber()).toBe(0);
  expect(books.postings(to).filter(({ description }) => description === 'Interest')).toHaveLength(3);
  expect(books.scheduled).not.toContain(plan);
});

// The first call takes 31 from the date and hands it on as `monthDay`; without that, March would
// follow February on the 28th. `times` falls from 4 to 1, where `nextOf` gives nothing, so there
// are four dates.
it('comes back to its day after a shorter month, and ends after so many times', () => {
  const dates = ['2026-01-31'];
  for (
    let next = nextOf({ repeats: 'monthly', times: 4 }, '2026-01-31');
    next;
    next = nextOf(next, next.date)
  )
    dates.push(next.date);
  expect(dates).toEqual(['2026-01-31', '2026-02-28', '2026-03-31', '2026-04-30']);
});
