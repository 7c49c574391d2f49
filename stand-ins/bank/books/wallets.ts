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
  const wallet = walletOf(card);
  for (const one of wallet) if (one.currency === account.currency) wallet.delete(one);
  wallet.add(account);
}
