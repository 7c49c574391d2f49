// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import type { Call } from './answer';
import { openCustomers } from './books/customers';
import { changeLimit, type LimitType } from './books/transfer-limits';
import { marketNamed } from './markets';
import { isOverDay, payChecked } from './payments';

it('holds each kind of payment to the daily limit that the customer has set', () => {
  const market = marketNamed('RU');
  const customers = openCustomers(market);
  const customer = customers[0]!;
  const call = { market, customers, customer } as unknown as Call;
  const from = customer.books.accounts('savings')[0]!;
  const payment = (limit: LimitType, amount: number) => ({
    from,
    to: 'Kim Harper',
    amount: new Big(amount),
    description: '',
    limit,
  });
  payChecked(call, payment('DOMXFERONL', 1500));
  expect(isOverDay(call, payment('DOMXFERONL', 1500))).toBe(false);
  changeLimit(call, 'DOMXFERONL', '2000');
  expect(isOverDay(call, payment('DOMXFERONL', 1500))).toBe(true);
  expect(isOverDay(call, payment('DOMXFERONL', 500))).toBe(false);
  expect(isOverDay(call, payment('RBPLIMIT', 1500))).toBe(false);
});
