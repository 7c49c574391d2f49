// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { untilNextVisit } from '../sessions';
import { banks } from './banks';
import { openBillsOf } from './bills';
import { repaymentOf } from './card-repayments';
import { openCustomers } from './customers';
import { followDays } from './due';
import { fromFirstDay } from './first-day';
import { addMandate, mandatesOf, stateOf } from './mandates';

// Tries out direct debits by moving a faked clock and then doing the work that `untilNextVisit`
// has queued. `openBooks` fakes the clock before it opens the customers, so that the tests start
// from 2 March 2026. Where money is collected, `followDays` comes before the clock moves on, and
// the postings, balances and letters show what was done.
afterEach(() => void vi.useRealTimers());

function openBooks(name = 'HK') {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const market = marketNamed(name);
  return { market, customer: openCustomers(market).find(({ userId }) => userId === 'demo')! };
}

it("begins a direct debit on the day after the payee's bank was asked, also when nobody has looked before", () => {
  const owner = openBooks();
  vi.setSystemTime(new Date(`${fromFirstDay(1)}T12:00`));
  const internet = mandatesOf(owner).find(({ creditor }) => creditor.name === 'Bluebell Internet')!;
  // The stored stage is "checked" on both days, and `stateOf` works out the rest from the clock.
  // `since` is the first day although the list is made a day later, so setting the clock back
  // gives "checked" again.
  expect(stateOf(internet)).toBe('active');
  vi.setSystemTime(new Date(`${fromFirstDay(0)}T12:00`));
  expect(stateOf(internet)).toBe('checked');
});

it('collects on its day what was agreed, and tells the customer what could not be paid', () => {
  const owner = openBooks();
  const { customer, market } = owner;
  const account = customer.books.accounts('current')[0]!;
  const visitOn = (day: string) => {
    vi.setSystemTime(new Date(`${day}T12:00`));
    // `splice(0)` empties the queue before the work runs, so whatever the work queues is left for
    // the next visit.
    for (const work of untilNextVisit(customer).splice(0)) work();
  };
  const collected = (name: string) =>
    customer.books
      .postings(account)
      .filter(({ counterpart, description }) => counterpart === name && description === 'Direct debit')
      .map(({ date, amount }) => [date, amount.toFixed()]);
  followDays(customer, market);
  addMandate(owner, {
    creditor: { kind: 'account', name: 'Ira Holm', bank: banks.market, number: '40817220' },
    reference: 'Flat 12',
    terms: { account, limit: new Big(90), per: 'month' },
  });
  const card = customer.books.accounts('card')[1]!;
  const terms = { id: 'M1', from: account, part: 'all', limit: new Big(50), askedAt: Date.now() } as const;
  repaymentOf(card).agreed = terms;
  visitOn('2026-04-02');
  expect(customer.books.postings(card)).toContainEqual(
    expect.objectContaining({ description: 'Card payment', amount: new Big(50) }),
  );
  // Agreed on 2 March, this is first due on 2 April, but `collectionsDue` stops at yesterday, so
  // the debit is posted on the 3rd. The second visit on that day must not post it again.
  expect(collected('Ira Holm')).toEqual([]);
  visitOn('2026-04-03');
  visitOn('2026-04-03');
  expect(collected('Ira Holm')).toEqual([['2026-04-02', '-90']]);
  // One of its two bills, which nobody has to pay any more.
  expect(collected('City Power')).toEqual([['2026-03-23', '-1155.4']]);
  expect(openBillsOf(customer, market, { name: 'City Power', number: '880214467' })).toHaveLength(1);

  // A closed account would be skipped without a word. A locked one still has its debit of 2 May
  // fall due, so collecting is tried and fails.
  account.status = 'locked';
  visitOn('2026-05-03');
  expect(collected('Ira Holm')).toHaveLength(1);
  const failed = customer.letters.filter(({ code }) => code === 'PAYMENT_FAILED');
  expect(failed.map(({ notes }) => notes['payment'])).toContain('Ira Holm');
});

it('collects what is owed in dollars on a card, as the app has no way to pay it', () => {
  const { customer, market } = openBooks('RU');
  followDays(customer, market);
  const { secondSide } = customer.books.accounts('card')[0]!;
  // `collectionsDue` gives nothing outside HK and SG, so this debt is not settled by a mandate.
  expect(customer.books.balance(secondSide!).toFixed(2)).toBe('-164.90');
  vi.setSystemTime(new Date('2026-05-02T12:00'));
  for (const work of untilNextVisit(customer).splice(0)) work();
  expect(customer.books.balance(secondSide!).toFixed(2)).toBe('0.00');
});
