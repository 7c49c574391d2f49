import { expect, it } from 'vitest';
import { usualMarket } from '../markets';
import { type Customer, openCustomers } from './customers';
import type { Account, DebitCard } from './records';
import { drawOn, foreignAccounts, linkTo, topUpOf, walletOf } from './wallets';

it('takes an account out of the wallet of the card that is linked to it', () => {
  const { books } = openCustomers(usualMarket)[0] as Customer;
  const [card] = books.debitCards as [DebitCard];
  const [dollars] = foreignAccounts(books, card) as [Account];
  drawOn(card, dollars);
  topUpOf(card).isOn = true;
  linkTo(card, dollars);
  expect(card.account.id).toBe(dollars.id);
  expect(walletOf(card).size).toBe(0);
  expect(topUpOf(card).isOn).toBe(false);
});
