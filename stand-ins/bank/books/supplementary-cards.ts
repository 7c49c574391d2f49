/** Cards that others have on the customer's card accounts. He can have them blocked, and order them anew. */
import type Big from 'big.js';
import { cardsOn } from '../ledger';
import { remember } from '../sessions';
import type { Books } from './books';
import type { Account, Status } from './records';

export interface SupplementaryCard {
  readonly id: string;
  readonly account: Account;
  readonly cardMember: string;
  /** What can be spent with it, unless that is all of the account's limit. */
  readonly limit?: Big;
  number: string;
  status: Status;
}

const known = remember((_: Account) => new Map<string, SupplementaryCard>());

const idOf = (account: Account, number: string) => `${account.id}-${number.slice(-4)}`;

export const supplementaryCards = (books: Books): readonly SupplementaryCard[] =>
  books.accounts('card').flatMap((account) =>
    cardsOn(books, account)
      .slice(1)
      .map(({ cardId: number, cardMember }) => {
        const id = idOf(account, number);
        const card = known(account).get(id) ?? { id, account, cardMember, number, status: 'active' };
        known(account).set(id, card);
        return card;
      }),
  );

/** It comes by post. */
export function issueAddOnCard(account: Account, cardMember: string, limit: Big | undefined): void {
  const { addOnCards = [], number: own } = account;
  const last = (Number(own.slice(-4)) + 617 * (addOnCards.length + 1)) % 10_000;
  const number = own.slice(0, -4) + String(last).padStart(4, '0');
  const id = idOf(account, number);
  known(account).set(id, { id, account, cardMember, limit, number, status: 'inactive' });
  account.addOnCards = [...addOnCards, { number, cardMember }];
}
