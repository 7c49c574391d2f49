// @vitest-environment node
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { certificateOf, lackingFor, placeCertificateOrder } from './certificates-of-deposit';
import { openCustomers } from './customers';
import { carryOutDue } from './due';

// Runs after failed tests too, so a clock that was moved ahead never reaches the next one.
afterEach(() => void vi.useRealTimers());

/**
 * The draft has no nominal yet: each test adds its own.
 */
function open() {
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth');
  const books = customer?.books;
  const [account] = books?.accounts('investment') ?? [];
  const cash = books?.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!customer || !books || !account || !cash) throw new Error('Nobody is wealthy');
  const draft = { account, cash, certificate: certificateOf('FHCD3'), isOffered: false };
  return { customer, books, cash, draft };
}

it('keeps what there is of the money for an order, and knows what is still lacking', () => {
  const { books, cash, draft } = open();
  const [available, nominal] = [books.available(cash), new Big(1_000_000)];
  const order = placeCertificateOrder(books, { ...draft, nominal });
  if (!order) throw new Error('It is sold out');
  // Without the bank's offer the fee is 0.2 percent: 1,000,000 and 2000 make 1,002,000.
  const due = nominal.times('1.002');
  expect(books.available(cash).toFixed()).toBe('0');
  // All that was available is now reserved, so the rest of the price is lacking. Once the whole
  // price comes in, the difference falls below zero and is cut off there.
  expect(lackingFor(books, order)).toEqual(due.minus(available));
  books.post({ from: 'Harbour Lane Homes', to: cash, amount: due, description: 'Sale of a flat' });
  expect(lackingFor(books, order).toFixed()).toBe('0');
});

it('takes the money once the certificate begins, which he holds from then on', () => {
  vi.useFakeTimers();
  const { customer, books, cash, draft } = open();
  placeCertificateOrder(books, { ...draft, nominal: new Big(1000) });
  // It can be ordered for five more days, and begins two working days later.
  vi.setSystemTime(Date.now() + 12 * 86_400_000);
  carryOutDue(customer);
  // The second run must not pay again: carrying out an order takes it off the list first.
  carryOutDue(customer);
  const paid = books.postings(cash).filter(({ counterpart }) => counterpart === draft.certificate.name);
  expect(paid.map(({ amount }) => amount.toFixed())).toEqual(['-1002']);
  // Equal only if the reservation went when the money was taken.
  expect(books.available(cash).toFixed()).toBe(books.balance(cash).toFixed());
  const held = books.holdings(draft.account).find(({ code }) => code === draft.certificate.code);
  // A unit is 100 of the nominal, so 1000 make 10.
  expect(held?.quantity.toFixed()).toBe('10');
});

// The checks go by date, then amount, then risk. The last two cases order exactly the minimum, so
// that the amount can't be what refuses them.
it.each([
  ['less than the smallest order', 'FHCD3', 500, 'Please order 1000'],
  ['a certificate that has begun', 'CD12M', 1000, 'can’t be ordered any longer'],
  ['what is too risky for him', 'TSCD36', 20_000, 'riskier'],
])('refuses %s', (_, code, nominal, reason) => {
  const { books, draft } = open();
  const wanted = { ...draft, certificate: certificateOf(code), nominal: new Big(nominal) };
  expect(() => placeCertificateOrder(books, wanted)).toThrow(reason);
});
