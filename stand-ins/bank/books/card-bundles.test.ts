// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { bundleTerms, bundleWith, subscribe, subscriptionOf, switchTo, unsubscribe } from './card-bundles';
import { openCustomers } from './customers';
import { carryOutDue } from './due';
import type { Account } from './records';

// Without this the faked clock of one test would still run in the next one; the first test counts
// on the real day.
afterEach(() => void vi.useRealTimers());

/**
 * Each test gets customers of its own. Note that back() is undefined without a subscription but 0
 * with a fresh one, and that asking can itself renew a month that is over.
 */
function openCard() {
  const market = marketNamed('RU');
  const [customer] = openCustomers(market);
  if (!customer) throw new Error('Nobody banks here');
  const { books } = customer;
  const card = books.accounts('card')[0] as Account;
  const buy = (shop: string, amount: number) =>
    books.post({ from: card, to: shop, amount, description: shop });
  const back = () => subscriptionOf(books, card)?.givenBack.toNumber();
  return { customer, books, card, buy, back, terms: bundleTerms({ market }) };
}

// With 10 percent back, 500 for coffee give 50. The first check asks for at least 50, as the books
// may hold other purchases of today in these shops. Subscribing again gives 0, because those
// purchases have counted. The fare of 600 counts only after the switch, with 60. Fuel for 20,000
// would give 2,000, but only 940 are left of the 1,000.
it('counts each purchase once, up to the most of a month', () => {
  const { books, card, buy, back, terms } = openCard();
  buy('Juniper Coffee', 500);
  const before = back();
  subscribe(books, card, bundleWith('EATING-OUT'), terms);
  const today = back() ?? 0;
  expect([before, today >= 50]).toEqual([undefined, true]);
  unsubscribe(books, card);
  subscribe(books, card, bundleWith('EATING-OUT'), terms);
  expect(back()).toBe(0);
  buy('Metro Transit', 600);
  expect(back()).toBe(0);
  switchTo(books, card, bundleWith('ON-THE-MOVE'));
  expect(back()).toBe(60);
  buy('Harbour Fuel', 20_000);
  expect(back()).toBe(1000);
});

it('is renewed month by month, until the customer or the card ends it', () => {
  // A time without a zone is local, and noon keeps the day clear of midnight.
  vi.useFakeTimers({ now: new Date('2027-03-01T12:00') });
  const { books, card, buy, back, terms } = openCard();
  const paid = () => books.postings(card).filter(({ counterpart }) => counterpart === 'Quenlo').length;
  subscribe(books, card, bundleWith('EATING-OUT'), terms);
  const first = paid();
  vi.setSystemTime(new Date('2027-05-01T12:00'));
  // This purchase makes up for the renewals of 1 April and 1 May before its own 30 are given back:
  // two fees and one return make the three postings.
  buy('Green Bowl', 300);
  expect([back(), subscriptionOf(books, card)?.endDate]).toEqual([30, '2027-06-01']);
  // Two months, and what has come back.
  expect(paid() - first).toBe(3);
  // The next fee falls due on 1 June, and a locked card can't pay it, so the subscription ends
  // rather than throwing.
  card.status = 'locked';
  vi.setSystemTime(new Date('2027-06-01T12:00'));
  expect(subscriptionOf(books, card)).toBeUndefined();
});

it('takes the fee of each month on its day, also where nobody looks at the bundle', () => {
  vi.useFakeTimers({ now: new Date('2027-03-01T12:00') });
  const { customer, books, card, terms } = openCard();
  subscribe(books, card, bundleWith('EATING-OUT'), terms);
  // One day after the second renewal, to show that fees bear the day they were due and not the day
  // of the visit. The postings come newest first.
  vi.setSystemTime(new Date('2027-05-02T12:00'));
  carryOutDue(customer);
  const fees = books.postings(card).filter(({ description }) => description === 'Card bundle: Eating out');
  expect(fees.map(({ date }) => date)).toEqual(['2027-05-01', '2027-04-01', '2027-03-01']);
});
