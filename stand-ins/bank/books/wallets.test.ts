/*
 * Checks that a card's wallet and its top-up end together, whether its last foreign account
 * becomes the card's own or is merely taken away.
 */
import { expect, it } from 'vitest';
import { usualMarket } from '../markets';
import { type Customer, openCustomers } from './customers';
import type { Account, DebitCard } from './records';
import { drawNoLongerOn, drawOn, foreignAccounts, linkTo, topUpOf, walletOf } from './wallets';

it.each([
  ['linked to its last account', linkTo],
  ['without its last account', drawNoLongerOn],
])('leaves no wallet to a card that is %s', (_, change) => {
  const { books } = openCustomers(usualMarket)[0] as Customer;
  const [card] = books.debitCards as [DebitCard];
  const [dollars] = foreignAccounts(books, card) as [Account];
  drawOn(card, dollars);
  // Switched on by hand, since drawOn leaves it off; otherwise the final false would prove
  // nothing.
  topUpOf(card).isOn = true;
  change(card, dollars);
  expect([card.account === dollars, walletOf(card).size, topUpOf(card).isOn]).toEqual([
    change === linkTo,
    0,
    false,
  ]);
});
