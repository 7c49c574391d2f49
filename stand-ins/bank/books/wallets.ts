/** Debit cards that also draw on the customer's accounts in foreign currencies. */
import { remember } from '../sessions';
import type { Books } from './books';
import type { Account, DebitCard } from './records';

/** The foreign accounts on which the card draws. Empty: it has no wallet. */
export const walletOf = remember((_: DebitCard) => new Set<Account>());

/** The card's own account pays what the foreign one can't. */
export const topUpOf = remember((_: DebitCard) => ({ isOn: false }));

export const foreignAccounts = (books: Books, { account: { currency } }: DebitCard): readonly Account[] =>
  books.accounts('savings').filter((one) => one.currency !== currency && one.status === 'active');

export const canHaveWallet = (books: Books): boolean =>
  books.debitCards.some((card) => foreignAccounts(books, card).length > 0);

/** In each currency, a card draws on one account only. */
export function drawOn(card: DebitCard, account: Account): void {
  makeRoom(card, account);
  walletOf(card).add(account);
}

/** The card's own account is no part of its wallet. */
export function linkTo(card: DebitCard, account: Account): void {
  makeRoom(card, account);
  endWithLast(card);
  card.account = account;
}

/** The account is closed. */
export function drawNoLongerOn(card: DebitCard, account: Account): void {
  walletOf(card).delete(account);
  endWithLast(card);
}

/** Without an account there is no wallet, and nothing to top up. Who has another one later agrees to that anew. */
function endWithLast(card: DebitCard): void {
  if (walletOf(card).size === 0) topUpOf(card).isOn = false;
}

function makeRoom(card: DebitCard, { currency }: Account): void {
  const wallet = walletOf(card);
  for (const one of wallet) if (one.currency === currency) wallet.delete(one);
}
