/*
 * Checks how a card gains and loses points as money is posted and days go by. Earning hangs on
 * followers of the books, so `earnByCards` has to run before the postings that should count. The
 * second test moves a fake clock around the day on which the oldest points run out.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { usualMarket as market } from '../markets';
import { settle } from './arrivals';
import { type Customer, openCustomers } from './customers';
import { earnByCards, expirePoints, expiringOn, redemptions, takePoints } from './points';
import type { Account } from './records';
import { spentWith } from './spending';

afterEach(() => void vi.useRealTimers());

it('counts what a card buys, in each of its currencies, and no fees', () => {
  const { books } = openCustomers(market)[0] as Customer;
  const [card] = books.accounts('card') as [Account];
  earnByCards(books, market);
  const since = addDays(today(), -1);
  // Gives what one posting adds to the card's points and to its spending.
  const pay = (from: Account, amount: number, description: string, isPending = false) => {
    const [points, spent] = [card.points, spentWith(books, card, since)];
    books.post({ from, to: 'Summit Sports', amount, description, isPending });
    return [card.points - points, spentWith(books, card, since).minus(spent).toNumber()];
  };
  expect(pay(card, 1990, 'Summit Sports')).toEqual([20, 1990]);
  expect(pay(card, 1990, 'Service fee')).toEqual([0, 0]);
  // A pending purchase is spent at once, but earns only when it settles.
  expect(pay(card, 1990, 'Summit Sports', true)).toEqual([0, 1990]);
  const side = card.secondSide as Account;
  expect(pay(side, 100, 'Summit Sports')[0]).toBeGreaterThan(0);
  expect(side.points).toBe(0);

  const { points } = card;
  vi.useFakeTimers({ now: new Date(`${addDays(today(), 5)}T12:00`) });
  settle(books);
  // At least 20, since other pending purchases may settle as well.
  expect(card.points).toBeGreaterThanOrEqual(points + 20);
});

it('lets the oldest points run out on their day, unless they have paid for something', () => {
  vi.useFakeTimers({ now: Date.now() });
  const { books } = openCustomers(market)[0] as Customer;
  const [card] = books.accounts('card') as [Account];
  earnByCards(books, market);
  const { points: before } = card;
  takePoints(card, 1000, 'A month of coffee');
  const { points, day } = expiringOn(card);
  // A tenth of the points counts as the oldest, and the 1,000 came out of that tenth first.
  expect(points).toBe(Math.round(before / 10) - 1000);
  // On the day itself they are still good; they go only once it has passed.
  vi.setSystemTime(new Date(`${day}T12:00`));
  expirePoints(card);
  expect(card.points).toBe(before - 1000);
  vi.setSystemTime(new Date(`${addDays(day, 3)}T12:00`));
  expirePoints(card);
  // The first call left none of the oldest points, so this one must take nothing.
  expirePoints(card);
  expect(card.points).toBe(before - 1000 - points);
  expect(redemptions(card).at(-1)).toMatchObject({ day, points });
});
