// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { loanFor, meansOf, payOutLoan, planOf } from './personal-loans';

it('has one loan for a customer, and collects one instalment for all of it until it is paid back', () => {
  const market = marketNamed('RU');
  const { books } = openCustomers(market).find(({ userId }) => userId === 'demo-accounts')!;
  // Reads the means afresh on each call, so the second loan finds the account of the first in them
  // and tops it up.
  const borrow = (amount: Big) => {
    const means = meansOf(books, market)!;
    payOutLoan(books, { means, amount, plan: planOf(means, amount, new Big(0), '12') }, means.payer);
  };
  expect(loanFor(books, market)).toBe('new');
  borrow(new Big(100_000));
  expect(loanFor(books, market)).toBe('topUp');
  borrow(new Big(50_000));

  const [loan, ...others] = books.accounts('loan');
  expect(others).toEqual([]);
  expect(books.balance(loan!).toNumber()).toBe(-150_000);
  const instalments = () => books.scheduled.filter(({ to }) => to === loan);
  // The second plan is reckoned on all 150,000, so 12,500 a month before interest, and paying it
  // out removed the first plan.
  expect(instalments().map(({ amount, times }) => [amount.toFixed(), times])).toEqual([['13159.49', 12]]);

  // Brings the balance to exactly 0, which is enough for the follower that `collect` registered to
  // drop the plan.
  books.post({ from: 'Another bank', to: loan!, amount: new Big(150_000), description: 'Loan payment' });
  expect(instalments()).toEqual([]);
});
