// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { depositsOf } from './deposits';
import { carryOutDue } from './due';
import { fundOrdersIn, plansIn } from './fund-orders';

afterEach(() => void vi.useRealTimers());

const pass = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000);

it('makes planned payments, buys by savings plans and renews deposits on their day', () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')!;
  const { books } = customer;
  const [everyday] = books.accounts('current');
  const account = books.accounts('investment').find((one) => plansIn(books, one).length > 0)!;
  const [deposit] = depositsOf(books);
  const [rent, worth] = [
    books.scheduled.find(({ description }) => description === 'Rent')!,
    books.balance(deposit!),
  ];
  const [due, until] = [rent.date, deposit!.term.maturesOn];

  pass(3);
  carryOutDue(customer);
  expect(rent.date).toBe(due);
  pass(10);
  carryOutDue(customer);
  expect(rent.date).toBe(addMonths(due, 1));
  expect(books.postings(everyday!).find(({ description }) => description === 'Rent')).toMatchObject({
    date: due,
  });
  const [bought] = fundOrdersIn(books, account);
  expect(bought).toMatchObject({ date: today(), status: 'EXECUTED', fund: plansIn(books, account)[0]!.fund });

  // By then there is no money left for the rent.
  books.post({ from: everyday!, to: 'Somebody', amount: books.available(everyday!), description: '' });
  pass(90);
  carryOutDue(customer);
  expect(customer.letters.map(({ code }) => code)).toContain('PAYMENT_FAILED');
  expect(fundOrdersIn(books, account)[0]).toMatchObject({ status: 'CANCELLED' });
  expect(deposit!.term.openedOn).toBe(until);
  expect(deposit!.term.maturesOn > addDays(today(), 90)).toBe(true);
  expect(books.balance(deposit!).gt(worth)).toBe(true);
});
