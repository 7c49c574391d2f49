// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { openTranches, takeCertificate } from './deposit-tranches';
import { certificatesOf, payInterest } from './deposits';
import { carryOutDue } from './due';

afterEach(() => void vi.useRealTimers());

it('pays interest twice a year where that was agreed on, and the money back on its day', () => {
  // Set before anything is booked, because the term of the certificate begins on the day that the
  // clock shows.
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customers = openCustomers(marketNamed('HK'));
  const customer = customers.find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const from = books.openAccount({ kind: 'savings', name: 'Savings', currency: 'HKD' });
  // The sender is none of his own accounts, so this is new money. Otherwise checkWish would refuse
  // it as NOT_FRESH.
  books.post({ from: 'Kim Harper', to: from, amount: 10_000, description: '' });
  const tranche = openTranches(customers, 'HKD').find(({ interestPaid }) => interestPaid === 'halfYearly')!;
  takeCertificate(books, { tranche, from, amount: new Big(10_000) }, customers);

  // One day after the 24 months have ended.
  vi.setSystemTime(new Date('2028-03-03T12:00'));
  payInterest(books);
  carryOutDue(customer);
  const paid = books.postings(from).map(({ date, amount }) => [date, amount.toFixed(2)]);
  // At 3.8 percent on 10000, 184 days bring 191.56 and 181 days 188.44. The last 182, with a leap
  // day, bring 189.48, paid together with the 10000.
  expect(paid.slice(0, 4)).toEqual([
    ['2028-03-02', '10189.48'],
    ['2027-09-02', '191.56'],
    ['2027-03-02', '188.44'],
    ['2026-09-02', '191.56'],
  ]);
  expect(certificatesOf(books)).toEqual([]);
});
