/** Debit cards that also draw on the customer's accounts in foreign currencies. */
import { remember } from '../sessions';
import type { Books } from './books';
import type { Account, DebitCard } from './records';

/** The foreign accounts on which the card draws. Empty: it has no wallet. */
export const walletOf = remember((_: DebitCard) => new Set<Account>());

export const foreignAccounts = (books: Books, { account: { currency } }: DebitCard): readonly Account[] =>
  books.accounts('savings').filter((one) => one.currency !== currency && one.status === 'active');

export const canHaveWallet = (books: Books): boolean =>
  books.debitCards.some((card) => foreignAccounts(books, card).length > 0);
