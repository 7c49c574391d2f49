/*
 * Follows questions to shareholders and bondholders from the first reply until it is carried out.
 * The tests answer through replyTo, read the result back through actionsIn, and move a faked clock
 * past the last day where time matters. Each test opens customers of its own, so replies and
 * trades of one don't count in the next.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { addDays } from '#base/days';
import { usualMarket } from '../markets';
import { untilNextVisit } from '../sessions';
import { sum } from './amounts';
import type { Books } from './books';
import { actionsIn, type CorporateAction, replyTo } from './corporate-actions';
import { type Customer, openCustomers } from './customers';
import { followDays } from './due';
import type { Account } from './records';

// Without this, the next test would start on the day that the last one had set.
afterEach(() => void vi.useRealTimers());

function open() {
  const { books } = openCustomers(usualMarket)[0] as Customer;
  const [account] = books.accounts('investment') as [Account];
  return { books, account };
}

const rightsOf = (books: Books, account: Account) =>
  actionsIn(books, account).find(({ type }) => type === 'rights');

it('waits for a reply until one day, and no longer', () => {
  vi.useFakeTimers();
  const { books, account } = open();
  const lastDay = rightsOf(books, account)?.replyBy ?? '';
  vi.setSystemTime(new Date(`${lastDay}T12:00`));
  expect(rightsOf(books, account)?.replyBy).toBe(lastDay);
  // The last day itself still counts; only the day after it closes the question.
  vi.setSystemTime(new Date(`${addDays(lastDay, 1)}T12:00`));
  expect(rightsOf(books, account)).toBeUndefined();
});

it('takes a reply for no more than its holder has left', () => {
  const { books, account } = open();
  const rights = rightsOf(books, account);
  if (!rights) throw new Error('He holds no shares');
  replyTo(rights, { optionId: 'TAKE', quantity: rights.available.toFixed() });
  const [cash] = books.accounts('current') as [Account];
  const { code } = rights.security;
  // Selling half leaves the stored reply too large, and reading it again has to cut it. With 40
  // shares he replies for 10; after 20 are sold, only 5 are available and the reply says 5.
  books.trade({ side: 'sell', code, quantity: rights.held.div(2).toFixed(), account, cash });
  const left = rightsOf(books, account);
  expect(left?.reply?.quantity).toEqual(left?.available);
  expect(left?.available.lt(rights.available)).toBe(true);
});

it.each([
  ['rights', 'TAKE', 10, -1],
  ['rights', 'SELL', 0, 1],
  ['dividend', 'CASH', 0, 1],
  ['dividend', 'SHARES', 2, 0],
  ['buyBack', 'ALL', -20, 1],
] as const)('carries out a reply to %s, "%s", after its last day', (type, optionId, gained, earned) => {
  vi.useFakeTimers();
  const customer = openCustomers(usualMarket)[0] as Customer;
  const { books } = customer;
  const [account] = books.accounts('investment') as [Account];
  const action = actionsIn(books, account).find((one) => one.type === type) as CorporateAction;
  const { code, name } = action.security;
  const before = books.held(account, code);
  followDays(customer, usualMarket);
  replyTo(action, { optionId, currency: 'USD', quantity: action.available.toFixed() });
  const gainedBy = (day: string) => {
    vi.setSystemTime(new Date(`${day}T12:00`));
    // `splice(0)` empties the list before the work runs, so each piece runs once, and what is
    // added meanwhile waits for the next round.
    for (const work of untilNextVisit(customer).splice(0)) work();
    return books.held(account, code).minus(before).toNumber();
  };
  expect(gainedBy(action.replyBy)).toBe(0);
  expect(gainedBy(addDays(action.replyBy, 30))).toBe(gained);
  // Another month changes nothing more: a reply is carried out once.
  expect(gainedBy(addDays(action.replyBy, 60))).toBe(gained);
  // The money must bear the day after the last one, although the visit comes 30 days later.
  const moved = books
    .accounts('savings')
    .flatMap((one) => books.postings(one))
    .filter(({ counterpart, date }) => counterpart === name && date === addDays(action.replyBy, 1));
  // Only the direction counts. For "SHARES" it is 0: a twentieth of 40 shares comes in as money,
  // and 2 shares at the same price take it out again.
  expect(Math.sign(sum(moved.map(({ amount }) => amount)).toNumber())).toBe(earned);
});
