/** Cards that others have on the customer's card accounts. He can have them blocked, and order them anew. */
import { cardsOn } from '../ledger';
import { remember } from '../sessions';
import type { Books } from './books';
import type { Account, Status } from './records';

export interface SupplementaryCard {
  readonly id: string;
  readonly account: Account;
  readonly cardMember: string;
  number: string;
  status: Status;
}

const known = remember((_: Account) => new Map<string, SupplementaryCard>());

export const supplementaryCards = (books: Books): readonly SupplementaryCard[] =>
  books.accounts('card').flatMap((account) =>
    cardsOn(books, account)
      .slice(1)
      .map(({ cardId: number, cardMember }) => {
        const id = `${account.id}-${number}`;
        const card = known(account).get(id) ?? { id, account, cardMember, number, status: 'active' };
        known(account).set(id, card);
        return card;
      }),
  );
