/*
 * Answers two calls about advices: one lists them for a chosen type, the other names the
 * relationships that have accounts with advices. The list call parses its body first, picks the
 * accounts from that, and then joins the advices of each account into one flat list.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { advicesFor, advisedAccounts, advisedCards } from '#stand-ins/bank/advices';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Books } from '#stand-ins/bank/books/books';
import type { Account } from '#stand-ins/bank/books/records';

const query = v.variant('adviceType', [
  v.object({ adviceType: v.picklist(['CUSTOMER', 'CUSTOMER_BANK']) }),
  v.object({ adviceType: v.literal('RELATIONSHIP'), relationshipId: v.string() }),
]);

function accountsFor(books: Books, asked: v.InferOutput<typeof query>): readonly Account[] {
  if (asked.adviceType !== 'RELATIONSHIP')
    return asked.adviceType === 'CUSTOMER' ? advisedCards(books) : advisedAccounts(books);
  // The filter compares relationship objects and not ids, so it counts on the books giving out the
  // same object that the accounts hold.
  const relationship = books.relationship(asked.relationshipId);
  return advisedAccounts(books).filter((account) => account.relationship === relationship);
}

/**
 * Spreading false adds nothing, so the status key is absent, not empty, unless an advice is
 * missing.
 */
const listFor = (call: ServiceCall): Answer<'advices/list'> =>
  accountsFor(call.customer.books, v.parse(query, call.body)).flatMap((account) =>
    advicesFor(call, account).map(({ statementId, statementDate, isMissing }) => ({
      statementId,
      statementDate,
      accountId: account.id,
      ...(isMissing && { statementOnDemandStatus: 'PDF_NOT_AVL_ON_DEMAND' }),
    })),
  );

/**
 * Names are gathered before the filter, since a relationship without advised accounts is known
 * only by its empty list.
 */
const relationshipsOf = ({ customer: { books } }: ServiceCall): Answer<'advices/relationships'> =>
  books.relationships
    .map(({ id, title }) => ({
      relationshipId: id,
      relationshipName: title,
      accountNames: advisedAccounts(books)
        .filter(({ relationship }) => relationship.id === id)
        .map(({ name }) => name),
    }))
    .filter(({ accountNames }) => accountNames.length > 0);

/** What confirms to customers that money has come in. */
export const advices: Answers = {
  ways: [{ group: 'Accounts', label: 'E-advices', key: 'LUMORA_EADVICES', shows: 'E-advices' }],
  services: { 'advices/list': listFor, 'advices/relationships': relationshipsOf },
};
