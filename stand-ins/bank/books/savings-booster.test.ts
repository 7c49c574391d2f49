// @vitest-environment node
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { depositsOf, payInterest } from './deposits';
import { boostedAccount, pastMonths } from './savings-booster';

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
