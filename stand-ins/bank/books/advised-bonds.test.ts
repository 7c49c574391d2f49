/*
 * Takes the sale and purchase suggested to one customer and shows that a basket beyond his money
 * leaves no order behind, while the affordable pair still goes through afterwards.
 */
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { adviseOn, placeTogether } from './advised-bonds';
import { bondOrdersIn, settled } from './bond-orders';
import { openCustomers } from './customers';

it('places all orders of a talk, or none where the money is too little for all', () => {
  const books = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo')?.books;
  const [account] = books?.accounts('investment') ?? [];
  if (!books || !account) throw new Error('Nobody invests');
  const drafts = adviseOn(books, account).map(({ draft }) => draft);
  const [sale, purchase] = drafts;
  if (!sale || !purchase) throw new Error('Nobody advises');
  const before = bondOrdersIn(books, account).length;
  // Holds back all but 1.5 times the cost of one purchase: one fits, but two need 2 times that.
  purchase.cash.held = books.available(purchase.cash).minus(settled(purchase).times('1.5'));
  expect(() => placeTogether(books, [sale, purchase, purchase])).toThrow();
  // Placing one by one would have let the sale through before the money ran out.
  expect(bondOrdersIn(books, account)).toHaveLength(before);
  expect(placeTogether(books, drafts).map(({ status }) => status)).toEqual(['EXECUTED', 'EXECUTED']);
});
