// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { today } from '#base/days';
import { marketNamed } from '../markets';
import { untilNextVisit } from '../sessions';
import { openCustomers } from './customers';
import { isUnderReview, limitRaiseOf, raiseLimit, reviewRaise } from './limit-raises';
import type { Account } from './records';

// Checks that `card.limit` answers by the day on which it is read, once `raiseLimit` has turned
// the field into a getter and setter around the usual limit. Each test opens its own customers and
// takes the first card in RU, whose usual limit is 300,000. The first one fakes the clock, which
// is put back here.
afterEach(() => void vi.useRealTimers());

it('raises a limit from the first day to the last', () => {
  const [customer] = openCustomers(marketNamed('RU'));
  const card = customer?.books.accounts('card')[0] as Account;
  vi.useFakeTimers({ now: new Date('2027-03-01T12:00') });
  raiseLimit(card, { limit: new Big(400_000), from: '2027-03-02', until: '2027-03-04' });
  const limits = ['01', '02', '04', '05'].map((day) => {
    vi.setSystemTime(new Date(`2027-03-${day}T12:00`));
    return [card.limit.toNumber(), limitRaiseOf(card) !== undefined];
  });
  // On the 1st the raise is still to come, so `limitRaiseOf` gives it while the limit is the usual
  // one.
  expect(limits).toEqual([
    [300_000, true],
    [400_000, true],
    [400_000, true],
    [300_000, false],
  ]);
});

it('leaves a limit that has grown for good above the raise', () => {
  const [customer] = openCustomers(marketNamed('RU'));
  const card = customer?.books.accounts('card')[0] as Account;
  raiseLimit(card, { limit: new Big(400_000), from: today(), until: today() });
  // The setter changes the usual limit, and the getter prefers the raise just when it is greater,
  // which 400,000 no longer is.
  card.limit = new Big(450_000);
  expect(card.limit.toNumber()).toBe(450_000);
});

it('decides by the next visit on what somebody has to look at', () => {
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const card = customer.books.accounts('card')[0]!;
  reviewRaise(customer, card, { limit: new Big(500_000), from: today(), until: today() });
  expect([isUnderReview(card), card.limit.toNumber()]).toEqual([true, 300_000]);
  for (const work of untilNextVisit(customer).splice(0)) work();
  expect([isUnderReview(card), card.limit.toNumber()]).toEqual([false, 500_000]);
  // 500,000 less 300,000, worked out by `reviewRaise` before the raise takes effect.
  expect(customer.letters.at(-1)).toMatchObject({ code: 'TCLI_APPROVED', notes: { AMOUNT: '200000.00' } });
});
