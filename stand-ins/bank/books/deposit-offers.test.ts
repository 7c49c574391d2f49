// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { Books } from './books';
import { newMoneyOf } from './deposit-offers';
import { endOf } from './deposit-rates';
import { depositsOf, interestAtMaturity, openDeposit, payOut, payoutOf } from './deposits';

it('counts what has come from elsewhere lately, until it stands in a deposit', () => {
  const books = new Books('1002026', 'Robin Sample');
  const [own] = books.relationships;
  const savings = books.openAccount({ kind: 'savings', name: 'Savings', currency: 'SGD' });
  const current = books.openAccount({ kind: 'current', name: 'Current', currency: 'SGD' });
  const newMoney = () => newMoneyOf(books, own, 'SGD').toFixed();
  const receive = (amount: number, daysAgo: number) =>
    books.post({ from: 'Cash', to: savings, amount, description: '', date: addDays(today(), -daysAgo) });
  // Older than the thirty days that count: it raises the balance, but not the new money.
  receive(9000, 40);
  receive(5000, 10);
  // In the current account this has Savings as its counterpart, the name of one of his own
  // accounts, so it is not new.
  books.post({ from: savings, to: current, amount: 2000, description: '' });
  books.post({ from: 'Global Fund', to: current, amount: 300, description: 'Sale of Global Fund' });
  books.post({ from: 'Quenlo', to: current, amount: 20, description: 'Interest' });
  books.post({ from: 'Cheque', to: current, amount: 70, description: 'Cheque', isPending: true });
  expect(newMoney()).toBe('5000');

  // Money that is exchanged earns from the next day on: 0.1 a day.
  const openedOn = addDays(today(), 1);
  const term = {
    openedOn,
    maturesOn: endOf(openedOn, 'D07'),
    rate: '3.65',
    interestPaid: 'atMaturity',
  } as const;
  openDeposit(books, savings, new Big(1340), { ...term, isNewMoney: true }, 'USD');
  const [deposit] = depositsOf(books);
  if (!deposit) throw new Error('There is no deposit');
  // 5000 less the 1340 that now stand in the deposit, exchanged back from dollars.
  expect(newMoney()).toBe('3660');
  // 1000 dollars at 3.65 percent bring 36.50 a year, so 0.10 a day, for seven days.
  expect(interestAtMaturity(books, deposit).toFixed(2)).toBe('0.70');
  expect(payoutOf(books, deposit, new Big(1000)).total.toFixed(2)).toBe('1000.00');

  payOut(books, deposit, savings, new Big(1000));
  // The deposit no longer takes anything off the 5000. What it paid back does not add to them
  // either, because newMoneyOf also knows closed accounts by their names.
  expect(newMoney()).toBe('5000');
});
