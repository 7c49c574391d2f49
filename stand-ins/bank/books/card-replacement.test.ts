// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { Books } from './books';
import { block, replace } from './card-replacement';

it('takes the fee for a lost card from an account in another currency at what it is worth there', () => {
  const books = new Books('1002026', 'Robin Sample');
  const account = books.openAccount({ kind: 'savings', name: 'Dollars', currency: 'USD' });
  const card = books.issueDebitCard({ account, status: 'active' });
  // Blocking first makes the card count as lost, so it keeps the number that block gave it. At 90
  // roubles to the dollar, 900 become 10.00, owed by the empty account.
  replace(books, block(card), new Big(900), 'RUB');
  expect([card.status, books.balance(account).toFixed(2)]).toEqual(['inactive', '-10.00']);
});
