import Big from 'big.js';
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { certificateOf, lackingFor, placeCertificateOrder } from './certificates-of-deposit';
import { openCustomers } from './customers';

function open() {
  const books = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')?.books;
  const [account] = books?.accounts('investment') ?? [];
  const cash = books?.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!books || !account || !cash) throw new Error('Nobody is wealthy');
  const draft = { account, cash, certificate: certificateOf('FHCD3'), isOffered: false };
  return { books, cash, draft };
}

it('keeps what there is of the money for an order, and knows what is still lacking', () => {
  const { books, cash, draft } = open();
  const [available, nominal] = [books.available(cash), new Big(1_000_000)];
  const order = placeCertificateOrder(books, { ...draft, nominal });
  if (!order) throw new Error('It is sold out');
  const due = nominal.times('1.002');
  expect(books.available(cash).toFixed()).toBe('0');
  expect(lackingFor(books, order)).toEqual(due.minus(available));
  books.post({ from: 'Harbour Lane Homes', to: cash, amount: due, description: 'Sale of a flat' });
  expect(lackingFor(books, order).toFixed()).toBe('0');
});

it.each([
  ['less than the smallest order', 'FHCD3', 500, 'Please order 1000'],
  ['what lies between two steps', 'FHCD3', 1500, 'Please order 1000'],
  ['a certificate that has begun', 'CD12M', 1000, 'can’t be ordered any longer'],
  ['what is too risky for him', 'TSCD36', 20_000, 'riskier'],
])('refuses %s', (_, code, nominal, reason) => {
  const { books, draft } = open();
  const wanted = { ...draft, certificate: certificateOf(code), nominal: new Big(nominal) };
  expect(() => placeCertificateOrder(books, wanted)).toThrow(reason);
});
