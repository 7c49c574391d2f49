import { afterEach, expect, it, vi } from 'vitest';
import { addDays } from '#base/days';
import { usualMarket } from '../markets';
import type { Books } from './books';
import { actionsIn, replyTo } from './corporate-actions';
import { type Customer, openCustomers } from './customers';
import type { Account } from './records';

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
  books.trade({ side: 'sell', code, quantity: rights.held.div(2).toFixed(), account, cash });
  const left = rightsOf(books, account);
  expect(left?.reply?.quantity).toEqual(left?.available);
  expect(left?.available.lt(rights.available)).toBe(true);
});
