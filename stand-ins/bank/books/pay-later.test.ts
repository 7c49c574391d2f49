// @vitest-environment node
import Big from 'big.js';
import { addDays, today } from '#base/days';
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { banks, ownBank } from './banks';
import { openCustomers } from './customers';
import {
  buyLater,
  dueOf,
  feeFor,
  leftOf,
  longerFor,
  overdueOf,
  payerOf,
  purchasesOn,
  repay,
  spread,
  termsOf,
} from './pay-later';

/**
 * Takes the demo-later customer's books and his first pay-later account. The `?? {}` lets the
 * destructuring run when nobody is found, so a missing customer and a missing account both end in
 * the same error.
 */
function open() {
  const { books } = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-later') ?? {};
  const [account] = books?.accounts('payLater') ?? [];
  if (!books || !account) throw new Error('demo-later has no pay-later account');
  return { books, account };
}

// A debt stands on the account as a negative balance, hence `neg()`. The last check keeps the test
// from passing on a customer who owes nothing.
it('owes on the account exactly what is left of the purchases', () => {
  const { books, account } = open();
  const left = purchasesOn(books, account).reduce((all, plan) => all.plus(leftOf(plan)), new Big(0));
  expect(books.balance(account).toFixed()).toBe(left.neg().toFixed());
  expect(left.gt(0)).toBe(true);
});

// Price and fee make 6000, so each of the three instalments is 2000. Of the first, 500 is paid and
// 1500 stays overdue, so `longerFor` offers nothing and `spread` finds no term to choose.
it('covers the oldest instalments first, and spreads the rest only for those who are not behind', () => {
  const { books, account } = open();
  const price = new Big(6000).minus(feeFor(account));
  const bought = { shop: 'Piano House', amount: price, months: 3, date: addDays(today(), -40) };
  const plan = buyLater(books, account, bought);
  const states = () => dueOf(plan).map(({ status, open }) => `${status} ${open.toFixed()}`);
  repay(books, plan, new Big(500));
  expect(states()).toEqual(['OVERDUE 1500', 'DUE 2000', 'DUE 2000']);
  expect([overdueOf(plan).toFixed(), longerFor(plan)]).toEqual(['1500', []]);
  expect(() => spread(plan, '6')).toThrow(expect.objectContaining({ code: 'NO_SUCH_TERM' }));

  // Now 2000 is repaid, which closes the first instalment. Spreading over six months keeps it as
  // it was and divides the other 4000 by five, 800 each.
  repay(books, plan, new Big(1500));
  const [paid] = dueOf(plan);
  spread(plan, '6');
  expect(dueOf(plan)[0]).toMatchObject({ dueOn: paid?.dueOn, amount: paid?.amount });
  expect(states()).toEqual(['PAID 0', 'DUE 800', 'DUE 800', 'DUE 800', 'DUE 800', 'DUE 800']);
});

it.each([
  [ownBank, 'Everyday Account'],
  [banks.fernhill, 'Fernhill Bank'],
])('knows by its bank, too, which account pays back: $name', ({ name: bankName, branch }, expected) => {
  // Both rows use the number of the customer's own current account, so only the branch decides:
  // with our own the account itself pays, with another the payer is just the bank's name.
  const { books, account } = open();
  const number = books.accounts('current')[0]?.number ?? '';
  termsOf(account).debit = { bankName, branch, number };
  const payer = payerOf(books, account);
  expect(typeof payer === 'string' ? payer : payer.name).toBe(expected);
});
