import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import {
  cardStatementsOf,
  cardTransactionsOf,
  describeCard,
  rejectedOn,
  sideOf,
} from '#stand-ins/bank/card-ledger';
import { Refusal } from '#stand-ins/bank/refusal';

const pageSize = 20;

const day = v.pipe(v.string(), v.isoDate());
const journalRequest = v.object({
  cardIds: v.pipe(v.array(v.string()), v.nonEmpty()),
  startIndex: v.pipe(v.string(), v.regex(/^\d*$/)),
  /** All who have a card on the account, its holder, or the others. */
  cardType: v.picklist(['A', 'P', 'S']),
  kind: v.picklist(['POSTED', 'INCOMING', 'OUTGOING']),
  currencyCode: v.optional(v.string()),
  startDate: v.optional(day),
  endDate: v.optional(day),
});

/** What several screens ask of credit cards: which there are, what was paid, and what is owed for each month. */
export const cardAccounts: Answers = {
  services: {
    'cards/cardListing': ({ customer: { books } }) => ({
      cardDetails: books.accounts('card').map((card) => describeCard(books, card)),
    }),
    'cards/transactions': ({ customer: { books, name }, market, body }) => {
      const { cardIds, cardType, kind, currencyCode, startIndex, startDate, endDate } = v.parse(
        journalRequest,
        body,
      );
      const all = cardIds.flatMap((id) => {
        const side = sideOf(books.account(id), currencyCode);
        return kind === 'POSTED'
          ? cardTransactionsOf(books, side, market).map(({ posting, ...told }) => told)
          : rejectedOn(side, market, kind);
      });
      const wanted = all
        .filter(
          ({ transactionDate, cardMember = name }) =>
            (!startDate || transactionDate >= startDate) &&
            (!endDate || transactionDate <= endDate) &&
            (cardType === 'A' || (cardMember === name) === (cardType === 'P')),
        )
        .sort((one, other) => other.transactionDate.localeCompare(one.transactionDate));
      const start = Number(startIndex);
      const next = start + pageSize;
      return {
        transactions: wanted.slice(start, next),
        nextStartIndex: next < wanted.length ? String(next) : '',
      };
    },
    /** Of one month, "2026-11", or all that the bank has kept. */
    'cards/statements': ({ customer: { books }, market, body }) => {
      const { cardId, period, currencyCode } = v.parse(
        v.object({
          cardId: v.string(),
          period: v.optional(v.string()),
          currencyCode: v.optional(v.string()),
        }),
        body,
      );
      const found = cardStatementsOf(books, sideOf(books.account(cardId), currencyCode), market).filter(
        ({ statementDate }) => !period || statementDate.startsWith(period),
      );
      if (period && found.length === 0)
        throw new Refusal('NO_STATEMENT', 'We have no statement of this month.');
      return { creditCardStatementSummary: [{ cardId, creditCardStatement: found }] };
    },
  },
};
