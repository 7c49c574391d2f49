import { beforeEach, expect, it } from 'vitest';
import { usualMarket as market } from '../markets';
import type { Books } from './books';
import { type Customer, openCustomers } from './customers';
import { debitRedemptions, earnByPaying, joinProgrammes, pointBalance, programmesOf } from './debit-earnings';
import type { DebitCard } from './records';

let books: Books;
let card: DebitCard;

beforeEach(() => {
  ({ books } = openCustomers(market)[0] as Customer);
  [card] = books.debitCards as [DebitCard];
  earnByPaying(books, market);
});

const pay = (shop: string, amount: number, description = shop) =>
  books.post({ from: card.account, to: shop, amount, description });

it('gives money back for purchases, at once, and for nothing else', () => {
  const moved = (...payment: Parameters<typeof pay>) => {
    const before = books.balance(card.account);
    pay(...payment);
    return books.balance(card.account).minus(before).toFixed(2);
  };
  expect(moved('Juniper Coffee', 300)).toBe('-285.00');
  expect(moved('Greenway Pharmacy', 300)).toBe('-297.00');
  expect(moved('Kim Harper', 300)).toBe('-300.00');
  expect(moved('Juniper Coffee', 300, 'Rent of a room')).toBe('-300.00');
});

it('counts points by the programmes that the card has joined, and turns whole bundles into money', () => {
  const before = pointBalance(books, card, market);
  pay('Trattoria Sole', 1000);
  expect(pointBalance(books, card, market) - before).toBe(10);
  joinProgrammes(card, ['EATING-OUT']);
  expect(pointBalance(books, card, market) - before).toBe(50);
  const redeemed = debitRedemptions(card.account).length;
  pay('Trattoria Sole', 40_000);
  expect(pointBalance(books, card, market) - before).toBe(50);
  expect(debitRedemptions(card.account)).toHaveLength(redeemed + 1);
});

it.each([
  [['GROCERIES']],
  [['BOOKS']],
  [['HEALTH', 'HEALTH']],
  [['HEALTH', 'GOING-OUT', 'EATING-OUT']],
  [[]],
])('lets the card join none of %j', (codes) => {
  expect(() => joinProgrammes(card, codes)).toThrow();
  expect(programmesOf(card)).toMatchObject({ left: 2, active: [{ code: 'GROCERIES' }] });
});
