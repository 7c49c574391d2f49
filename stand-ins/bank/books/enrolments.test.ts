/*
 * Follows enrolments from their payment days through charges on the card to the status that
 * results. Except where only dates are computed, the tests take a customer from openCustomers and
 * let payOn, enrol and cancel change his books and the enrolment itself.
 */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { cancel, enrol, type Enrolment, enrolmentsOf, paymentDays, payOn, statusOf } from './enrolments';

it('counts each payment from the first, so that a short month shifts only its own', () => {
  // Two months from 31 January is 31 March; counted from 28 February it would be 28 March. 30
  // April is past the limit.
  expect(paymentDays('FUTURE_DATE_RECURRING', '2027-01-31', '2027-04-01')).toEqual([
    '2027-01-31',
    '2027-02-28',
    '2027-03-31',
  ]);
});

it('charges a card that has just come with nothing that nobody has set up', () => {
  const customer = openCustomers(marketNamed('SG')).find(({ userId }) => userId === 'demo-accounts')!;
  // Must come before enrolmentsOf, which builds its list once, from a card with postings over two
  // months old.
  customer.books.openAccount({ kind: 'card', name: 'Travel Card', currency: 'SGD', limit: new Big(5000) });
  expect(enrolmentsOf(customer)).toEqual([]);
});

it('counts as cancelled what the card could not pay on its only day', () => {
  const customer = openCustomers(marketNamed('SG')).find(({ userId }) => userId === 'demo')!;
  const single = enrolmentsOf(customer).find(({ days }) => days.length === 1 && days[0] > today())!;
  single.card.status = 'locked';
  expect(() => payOn(single.days[0], customer.books, single)).toThrow();
  // payOn sets isCancelled before it posts, so the throw leaves it set; a posting that succeeds
  // clears it.
  expect(statusOf(single)).toBe('C');
  single.card.status = 'active';
  payOn(single.days[0], customer.books, single);
  expect(single.isCancelled).toBe(false);
});

it('pays at once what is due today, and cancels what is not on its way yet', () => {
  const [customer] = openCustomers(marketNamed('SG'));
  const card = customer?.books.accounts('card')[0];
  if (!customer || !card) throw new Error('Nobody has a card');
  const owed = customer.books.balance(card);
  const set = (first: string): Enrolment =>
    enrol(customer, {
      card,
      to: enrolmentsOf(customer)[0]!.to,
      amount: new Big(100),
      scheduleType: 'WEEKLY',
      days: paymentDays('WEEKLY', first, addDays(first, 7)),
      feeOption: 'MONTHLY_RECURRING',
      remark: '',
    });
  const [now, tomorrow] = [set(today()), set(addDays(today(), 1))];
  // Only the first has paid: 100 and its 1.8% fee, 1.80.
  expect(owed.minus(customer.books.balance(card)).toFixed(2)).toBe('101.80');
  expect(() => cancel(tomorrow)).toThrow('on its way');
  cancel(now);
  // The refused cancel changed nothing, so the second stays active.
  expect([now, tomorrow].map(statusOf)).toEqual(['C', 'A']);
  expect(() => cancel(now)).toThrow('nothing left');
});
