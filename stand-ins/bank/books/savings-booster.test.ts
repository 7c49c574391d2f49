// @vitest-environment node
import { expect, it } from 'vitest';
import { addMonths, monthOf, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { depositsOf, payInterest } from './deposits';
import { boostedAccount, pastMonths, rateOf, saveRate } from './savings-booster';

// With `paidFrom` set to the savings account, the deposit's monthly interest lands there. The
// balance has to grow, or equal months would say nothing. They are read before the payment, since
// the first call keeps them for the account.
it('counts what the savings account itself has earned, not what a deposit pays into it', () => {
  const market = marketNamed('SG');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const [account, deposit] = [boostedAccount(customer, market)!, depositsOf(books)[0]!];
  const before = pastMonths(customer, market, account);
  const worth = books.balance(account);
  deposit.term = { ...deposit.term, interestPaid: 'monthly', paidFrom: account };
  payInterest(books);
  expect(books.balance(account).gt(worth)).toBe(true);
  expect(pastMonths(customer, market, account)).toEqual(before);
});

// Rates are percent a year, so a month's share is the balance times the rate over 1200: at 2.4,
// 10,000 brings 20. Today's balance stands in for last month's, so the quotient may miss 1 by just
// under 0.05.
it('pays what the rates of the latest month come to', () => {
  const market = marketNamed('SG');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const account = boostedAccount(customer, market)!;
  const latest = pastMonths(customer, market, account).at(-1)!;
  expect([latest.month, latest.hasSaved]).toEqual([addMonths(monthOf(today()), -1), true]);
  const rate = rateOf(['BASEIN', ...latest.reached], account).plus(saveRate);
  const expected = customer.books.balance(account).times(rate).div(1200);
  expect(latest.earned.div(expected).toNumber()).toBeCloseTo(1, 1);
});
