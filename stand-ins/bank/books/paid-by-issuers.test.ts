// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addDays } from '#base/days';
import { marketNamed } from '../markets';
import { beginsOn, certificateOf } from './certificates-of-deposit';
import { openCustomers } from './customers';
import { carryOutDue } from './due';
import { fromFirstDay } from './first-day';

// Both tests move the clock. Left in place, the faked time would also be the day on which the next
// test opens its customers.
afterEach(() => void vi.useRealTimers());

it('pays back what has matured, once, with its interest', () => {
  const customer = openCustomers(marketNamed('HK')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const dollars = books.accounts('savings').find(({ currency }) => currency === 'USD')!;
  // Reads the postings anew at each call, so the same function serves before and after the clock
  // moves. Amounts become text because Big objects are awkward to compare by value.
  const received = () =>
    books
      .postings(dollars)
      .filter(({ counterpart }) => counterpart === 'Fernhill Bank, 6 months')
      .map(({ amount }) => amount.toFixed(2));
  const [account] = books.accounts('investment');
  const holds = () => books.holdings(account!).some(({ code }) => code === 'CD6M');
  carryOutDue(customer);
  expect([holds(), received()]).toEqual([true, []]);
  vi.useFakeTimers({ now: new Date(`${fromFirstDay(12)}T12:00`) });
  carryOutDue(customer);
  // The second call on the same day must change nothing. It is what proves the word "once" in the
  // test's name.
  carryOutDue(customer);
  // The ten units count 100 each, which makes the 1000.00. The interest of 19.00 is a posting of
  // its own.
  expect([holds(), received()]).toEqual([false, ['1000.00', '19.00']]);
});

it('pays no interest on a certificate for the time before it began', () => {
  const customer = openCustomers(marketNamed('HK')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const [account] = books.accounts('investment');
  const [cash] = books.accounts('current');
  const certificate = certificateOf('FHCD3');
  vi.useFakeTimers({ now: new Date(`${beginsOn(certificate)}T12:00`) });
  carryOutDue(customer);
  books.trade({
    side: 'buy',
    code: 'FHCD3',
    quantity: new Big(10),
    account: account!,
    cash: cash!,
    amount: new Big(8000),
  });
  // Thirty days leave time for money due on the first day to arrive. Interest days are counted
  // back from the end, and one that falls on the beginning must not be paid.
  vi.useFakeTimers({ now: new Date(`${addDays(beginsOn(certificate), 30)}T12:00`) });
  carryOutDue(customer);
  // Looks through all accounts, since interest goes to a settlement account in its currency and
  // not necessarily to the one that paid.
  const all = books.accounts().flatMap((one) => books.postings(one));
  expect(all.filter(({ description }) => description === `Interest, ${certificate.name}`)).toEqual([]);
});
