// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { Books } from './books';
import { leftToBorrow } from './card-loans';
import { raiseLimit } from './limit-raises';

// After spending 300, the raised limit of 1,500 leaves 1,200 available. For a loan the raise is
// taken off again: 1,200 - 1,500 + 1,000 = 700. The raise covers today alone, which is enough to
// be in force.
it('lends nothing against a limit that is higher for some days only', () => {
  const books = new Books('1002026', 'Robin Sample');
  const card = books.openAccount({ kind: 'card', name: 'Card', currency: 'RUB', limit: new Big(1000) });
  books.post({ from: card, to: 'Shop', amount: 300, description: 'Shop' });
  raiseLimit(card, { limit: new Big(1500), from: today(), until: today() });
  expect([books.available(card), leftToBorrow(books, card)].map(Number)).toEqual([1200, 700]);
});
