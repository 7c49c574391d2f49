import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { usualMarket as market } from '../markets';
import { type Customer, openCustomers } from './customers';
import { earnByCards } from './points';
import type { Account } from './records';
import { spentWith } from './spending';

it('counts what a card buys, in each of its currencies, and no fees', () => {
  const { books } = openCustomers(market)[0] as Customer;
  const [card] = books.accounts('card') as [Account];
  earnByCards(books, market);
  const since = addDays(today(), -1);
  const pay = (from: Account, amount: number, description: string, isPending = false) => {
    const [points, spent] = [card.points, spentWith(books, card, since)];
    books.post({ from, to: 'Summit Sports', amount, description, isPending });
    return [card.points - points, spentWith(books, card, since).minus(spent).toNumber()];
  };
  expect(pay(card, 1990, 'Summit Sports')).toEqual([20, 1990]);
  expect(pay(card, 1990, 'Service fee')).toEqual([0, 0]);
  expect(pay(card, 1990, 'Summit Sports', true)).toEqual([0, 1990]);
  const side = card.secondSide as Account;
  expect(pay(side, 100, 'Summit Sports')[0]).toBeGreaterThan(0);
  expect(side.points).toBe(0);
});
