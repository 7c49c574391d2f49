// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import type { Call } from './answer';
import { signatureOf } from './books/certificates';
import { openCustomers } from './books/customers';
import { changeLimit, type LimitType } from './books/transfer-limits';
import { marketNamed } from './markets';
import { checkDay, checkPlanned, isOverDay, payChecked } from './payments';

// Only the last test stops the clock, but the real one comes back after each, so that no test
// inherits a frozen day.
afterEach(() => void vi.useRealTimers());

/**
 * The call holds just the market and the customers, so code that asks it for a session would fail
 * here. The payee is a text and not an account, because payChecked counts only such payments
 * towards the daily limits.
 */
function bankIn(name: string) {
  const market = marketNamed(name);
  const customers = openCustomers(market);
  const customer = customers[0]!;
  const from = customer.books.accounts('savings')[0]!;
  return {
    call: { market, customers, customer } as unknown as Call,
    payment: (limit: LimitType, amount: number) => ({
      from,
      to: 'Kim Harper',
      amount: new Big(amount),
      description: '',
      limit,
    }),
  };
}

it('holds each kind of payment to the daily limit that the customer has set', () => {
  const { call, payment } = bankIn('RU');
  payChecked(call, payment('DOMXFERONL', 1500));
  expect(isOverDay(call, payment('DOMXFERONL', 1500))).toBe(false);
  changeLimit(call, 'DOMXFERONL', '2000');
  // With the 1500 booked above this makes 3000, over the new 2000, while 500 more make exactly
  // 2000, which still passes. The limit is read at each check, so a change also holds for what was
  // booked before it.
  expect(isOverDay(call, payment('DOMXFERONL', 1500))).toBe(true);
  expect(isOverDay(call, payment('DOMXFERONL', 500))).toBe(false);
  expect(isOverDay(call, payment('RBPLIMIT', 1500))).toBe(false);
  // Another day has a limit of its own.
  expect(() => checkPlanned(call, payment('DOMXFERONL', 2000))).not.toThrow();
  expect(() => checkPlanned(call, payment('DOMXFERONL', 2001))).toThrow('a day in this way');
});

it('plans no payment that is too much for a day, with an e-signature or without', () => {
  const { call, payment } = bankIn('HK');
  const plan = (amount: number) => () =>
    checkDay(call, payment('ADHOC', amount), 'OVER_DAY', addDays(today(), 1));
  payChecked(call, payment('ADHOC', 4000));
  // Today's 4000 are left out for tomorrow. With them, 75,000 would be 79,000 and refused.
  expect(plan(75_000)).not.toThrow();
  expect(plan(75_001)).toThrow('daily limit');
  signatureOf(call.customer).disable();
  expect(plan(4000)).not.toThrow();
  expect(plan(6000)).toThrow('Without an e-signature');
});

it('counts a part towards its whole, and not the other way round', () => {
  const { call, payment } = bankIn('SG');
  payChecked(call, payment('SMEDAYCAS', 2000));
  payChecked(call, payment('FASTTRANDL', 2500));
  payChecked(call, payment('DOMXFERONL', 5000));
  // The bookings come to 9500 with both parts, so 500 more make 10,000 and just pass.
  expect(isOverDay(call, payment('DOMXFERONL', 500))).toBe(false);
  expect(isOverDay(call, payment('DOMXFERONL', 501))).toBe(true);
  expect(isOverDay(call, payment('FASTTRANDL', 500))).toBe(false);
  expect(isOverDay(call, payment('SMEDAYCAS', 1))).toBe(true);
});

it('lets a limit be changed once a day', () => {
  // Set before the bank opens, so that its books start on this day too.
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const { call } = bankIn('RU');
  changeLimit(call, 'DOMXFERONL', '2000');
  expect(() => changeLimit(call, 'DOMXFERONL', '3000')).toThrow('just been changed');
  vi.setSystemTime(new Date('2026-03-03T12:00'));
  expect(() => changeLimit(call, 'DOMXFERONL', '3000')).not.toThrow();
});
