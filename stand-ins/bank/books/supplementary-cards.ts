/** Cards that others have on the customer's card accounts. He can have them blocked, and order them anew. */
import type Big from 'big.js';
import { addDays, today } from '#base/days';
import type { Books } from './books';
import type { Account, SupplementaryCard } from './records';

export const supplementaryCards = (books: Books): readonly SupplementaryCard[] =>
  books.accounts('card').flatMap(({ addOnCards = [] }) => addOnCards);

/** It comes by post. */
export function issueAddOnCard(account: Account, cardMember: string, limit: Big | undefined): void {
  const { addOnCards = [], number: own } = account;
  const last = (Number(own.slice(-4)) + 617 * (addOnCards.length + 1)) % 10_000;
  const number = own.slice(0, -4) + String(last).padStart(4, '0');
  const id = `${account.id}-${number.slice(-4)}`;
  account.addOnCards = [
    ...addOnCards,
    { id, account, cardMember, limit, number, issuedOn: today(), status: 'inactive' },
  ];
}

/** Those who hold them do so by themselves, some days after they were sent. */
export function activateAddOnCards({ addOnCards = [] }: Account): void {
  for (const card of addOnCards)
    if (card.status === 'inactive' && addDays(card.issuedOn, 10) <= today()) card.status = 'active';
}
