/*
 * Checks what a debit card earns when its holder pays: money back at once, and points that turn
 * into money by the bundle. Each test opens the customers anew, takes the first one's books and
 * card, and sets the earning going before it posts payments to those books. Most expectations
 * compare with a value read beforehand, since the card comes with a past of its own. The later
 * tests change the card, its account or the clock, and check that what was earned stays.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { usualMarket as market } from '../markets';
import type { Books } from './books';
import { type Customer, openCustomers } from './customers';
import {
  bundle,
  bundleWorth,
  debitRedemptions,
  earnByPaying,
  goOnFrom,
  joinProgrammes,
  moneyBackOf,
  pointBalance,
  programmesOf,
} from './debit-earnings';
import { exchange } from './prices';
import type { Account, DebitCard } from './records';

let books: Books;
let card: DebitCard;

beforeEach(() => {
  ({ books } = openCustomers(market)[0] as Customer);
  // The cast only tells the compiler that there is a card; the first customer must have one.
  [card] = books.debitCards as [DebitCard];
  earnByPaying(books, market);
});

// Runs after a failed test too, so the clock that one test moves can't reach the next.
afterEach(() => void vi.useRealTimers());

/**
 * The description is the shop's own name unless a test gives another, and that difference decides
 * whether the payment counts as a purchase.
 */
const pay = (shop: string, amount: number, description = shop) =>
  books.post({ from: card.account, to: shop, amount, description });

// Of 300, the café gives back 15 and the pharmacy 3. A payment to a person, one with a description
// of its own, and one made while the card is locked give nothing.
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
  card.status = 'locked';
  expect(moved('Juniper Coffee', 300)).toBe('-300.00');
});

it('counts points by the programmes that the card has joined, and turns each whole bundle into money', () => {
  const before = pointBalance(card, market);
  const redeemed = debitRedemptions(card).length;
  pay('Trattoria Sole', 10_000);
  expect(pointBalance(card, market)).toBe(before + 100);
  joinProgrammes(books, card, market, ['EATING-OUT']);
  // Joining counts for the purchase already made: its 100 points become 500, which fills a bundle,
  // and that is taken off.
  expect(pointBalance(card, market)).toBe(before + 500 - bundle);
  pay('Trattoria Sole', 40_000);
  expect(pointBalance(card, market)).toBe(before + 500 - bundle);
  expect(debitRedemptions(card)).toHaveLength(redeemed + 2);
});

it('leaves a card what it has earned when it draws on another account', () => {
  const earned = () => [pointBalance(card, market), programmesOf(card), moneyBackOf(card, 'Cashback')];
  const before = earned();
  // Only the account changes, so earnings must hang on the card and not on the account it draws
  // on.
  card.account = books.accounts('savings')[0] as Account;
  expect(earned()).toEqual(before);
});

it('leaves a customer the points and programmes of a card that he has lost', () => {
  const earned = (one: DebitCard) => [pointBalance(one, market), programmesOf(one), debitRedemptions(one)];
  const before = earned(card);
  card.status = 'closed';
  expect(books.lostDebitCard(card.account)).toBe(card);
  const next = books.issueDebitCard({ account: card.account });
  // Carries over points, programmes and redemptions alike, as the comparison below shows.
  goOnFrom(card, next, market);
  expect(earned(next)).toEqual(before);
});

it('ends programmes on their day, and leaves the points that were earned as they are', () => {
  vi.useFakeTimers();
  const before = pointBalance(card, market);
  // Noon in local time keeps the date clear of midnight. The balance was read before the clock
  // moved.
  vi.setSystemTime(new Date(`${addDays(today(), 67)}T12:00`));
  expect(programmesOf(card).active).toEqual([]);
  expect(pointBalance(card, market)).toBe(before);
});

it('gives the same for points whatever the currency of the account', () => {
  const worth = (currency: string) =>
    exchange(bundleWorth(market, { ...card.account, currency }), currency, market.currency).toNumber();
  // With -1 as its precision, the comparison lets the two sums differ by less than 5.
  expect(worth('USD')).toBeCloseTo(worth(market.currency), -1);
});

// Each row is a list of arguments, hence the double brackets. Among the rows are a programme that
// is already active, one named twice, three where two places are left, and no code at all.
it.each([
  [['GROCERIES']],
  [['BOOKS']],
  [['HEALTH', 'HEALTH']],
  [['HEALTH', 'GOING-OUT', 'EATING-OUT']],
  [[]],
])('lets the card join none of %j', (codes) => {
  expect(() => joinProgrammes(books, card, market, codes)).toThrow();
  // A refusal must leave nothing half done: both places are still free, and the one active
  // programme is the same.
  expect(programmesOf(card)).toMatchObject({ left: 2, active: [{ code: 'GROCERIES' }] });
});
