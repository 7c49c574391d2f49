// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { openDispute } from './disputes';
import {
  bookPlan,
  chosenOf,
  convertible,
  convertibleOn,
  offersFor,
  paidByPoints,
  scheduleOf,
  statementReference,
} from './instalments';
import type { Account, Posting } from './records';

const market = marketNamed('RU');

function openCard() {
  const { books } = openCustomers(market).find(({ userId }) => userId === 'demo') ?? {};
  const [card] = books?.accounts('card') ?? [];
  if (!books || !card) throw new Error('demo has no card');
  return { books, card };
}

// In yen, 1000 over 7 months at 9.6% gives 147.44 a month, rounded to 147. The interest is rounded
// each month too (8, 7, 6, 5, 4, 2, 1), so 150 is left before the last payment, which becomes 151.
it.each<[string, number, string, string, string, string]>([
  ['100', 3, '0', 'RUB', '33.33', '33.34'],
  ['50000', 24, '16.8', 'RUB', '2467.31', '2467.35'],
  ['1000', 7, '9.6', 'JPY', '147', '151'],
])('pays back %s in %i months at %s%% %s to the last coin', (sent, months, rate, currency, equal, last) => {
  // The cast is enough because scheduleOf reads nothing of the card but its currency.
  const [amount, card] = [new Big(sent), { currency } as Account];
  const schedule = scheduleOf({ card, amount, months, rate, bookedOn: '2027-01-31' });
  const paid = schedule.map((one) => one.amount.toFixed());
  // A set of one value shows that all payments but the last are the same.
  expect([new Set(paid.slice(0, -1)), paid.at(-1)]).toEqual([new Set([equal]), last]);
  const repaid = schedule.reduce((all, one) => all.plus(one.amount).minus(one.interest), new Big(0));
  expect([repaid.toFixed(), schedule.at(-1)?.left.toFixed()]).toEqual([sent, '0']);
  // Each date is counted from the booking day, not from the date before it, so February's 28th
  // does not pull March down from the 31st.
  expect(schedule.slice(0, 2).map(({ dueOn }) => dueOn)).toEqual(['2027-02-28', '2027-03-31']);
});

it('converts settled purchases that are large enough, and each once', () => {
  const { books, card } = openCard();
  books.post({ from: card, to: 'Today', amount: 5000, description: 'Today', isPending: true });
  books.post({ from: card, to: 'Small', amount: 999, description: 'Small' });
  // Large enough to convert, but ruled out because its counterpart bears the name of one of the
  // customer's accounts.
  books.post({ from: card, to: books.accounts('current')[0] ?? '', amount: 5000, description: 'Cash' });
  const reference = books.post({ from: card, to: 'Piano House', amount: 5000, description: 'Piano House' });
  books.post({ from: card, to: 'By points', amount: 5000, description: 'By points' });
  // The latest posting comes first, so this has to follow its post directly. The set knows
  // postings by identity, not by reference.
  paidByPoints.add(books.postings(card)[0] as Posting);
  books.post({ from: card, to: 'Disputed', amount: 5000, description: 'Disputed' });
  openDispute(books, books.postings(card)[0] as Posting, {});
  const shops = convertibleOn(books, card, market).map(({ counterpart }) => counterpart);
  expect(shops).toContain('Piano House');
  for (const other of ['Today', 'Small', 'By points', 'Disputed', 'Everyday Account', 'Quenlo'])
    expect(shops).not.toContain(other);

  const refused = (code: string) => expect.objectContaining({ code });
  const part = (amount?: string) => convertible(books, card, market, { reference, amount }).amount.toFixed();
  expect([part(), part('1000')]).toEqual(['5000', '1000']);
  // One lies just under the least of 1000, the other just over the whole purchase.
  for (const amount of ['999', '5000.01']) expect(() => part(amount)).toThrow(refused('BAD_PART'));

  // The months are text, as in a request: chosenOf would refuse the number 6.
  const offer = chosenOf(offersFor('purchase', card, new Big(5000)), '6');
  const book = () => bookPlan(books, offer, { references: [reference], description: '' });
  book();
  expect(book).toThrow(refused('NOT_CONVERTIBLE'));
  // The plan now holds the reference, so convertibleOn no longer lists the purchase.
  expect(part).toThrow(refused('NOT_CONVERTIBLE'));
});

it('converts nothing that a plan for a statement pays for already', () => {
  const { books, card } = openCard();
  const [latest, ...earlier] = convertibleOn(books, card, market);
  // Without an earlier purchase there would be no statement date to test with.
  expect(earlier).not.toEqual([]);
  const statementDate = earlier[0]?.date ?? '';
  const offer = chosenOf(offersFor('purchase', card, new Big(5000)), '6');
  bookPlan(books, offer, { references: [statementReference(statementDate)], description: '' });
  expect(convertibleOn(books, card, market)).toEqual([latest]);
});

it('converts no purchase that is paid, wholly or in part: payments go to the oldest first', () => {
  const { books, card } = openCard();
  const [from] = books.accounts('savings');
  const pay = (amount: Big) => books.post({ from: from as Account, to: card, amount, description: 'Part' });
  const buy = (to: string, amount: number) => books.post({ from: card, to, amount, description: to });
  const shops = () => convertibleOn(books, card, market).map(({ counterpart }) => counterpart);
  for (const unsettled of books.postings(card).filter(({ isPending }) => isPending)) books.cancel(unsettled);
  // This brings the balance to nothing, which counts everything bought before as paid.
  pay(books.balance(card).neg());
  expect(shops()).toEqual([]);
  buy('Piano House', 5000);
  buy('Juniper Coffee', 300);
  buy('Lamp Studio', 2000);
  // Juniper Coffee is too small to be listed, yet its 300 still counts towards the 7300 owed.
  expect(shops()).toEqual(['Lamp Studio', 'Piano House']);
  // Now 7299.99 is owed. Less 2000 and 300, that leaves 4999.99, which no longer covers the 5000
  // of Piano House, the oldest.
  pay(new Big('0.01'));
  expect(shops()).toEqual(['Lamp Studio']);
  pay(books.balance(card).neg());
  expect(shops()).toEqual([]);
});
