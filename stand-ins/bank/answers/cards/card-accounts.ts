/*
 * Answers what several screens ask about credit cards: the cards themselves, the credit agreement,
 * the transactions and the monthly statements. Requests for transactions and statements are first
 * parsed by a schema, which also fills in the defaults, and a card's side in one currency is then
 * looked up in the ledger. Transactions of the cards asked for are filtered, merged, sorted and
 * cut into pages on every call, so no state is kept between pages but the index that the caller
 * sends back.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import {
  cardBehind,
  cardStatementsOf,
  cardTransactionsOf,
  describeCard,
  rejectedOn,
  sideOf,
  type Transaction,
} from '#stand-ins/bank/card-ledger';
import { describeSettings } from '#stand-ins/bank/card-settings';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import { isPending, payerOf, repaymentOf } from '#stand-ins/bank/books/card-repayments';
import { creditCardIn } from '#stand-ins/bank/cards';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { requireProof } from '#stand-ins/bank/proofs';
import { publicPage } from '#stand-ins/bank/http';

const pageSize = 20;

const day = v.pipe(v.string(), v.isoDate());
const amount = v.pipe(
  v.string(),
  v.transform((text) => plainDecimal(text, 3)),
);
/**
 * At least one card must be named. Without further wishes the answer is the first page of posted
 * transactions of whoever uses the card, since kind, startIndex and cardType have defaults. The
 * index may hold digits alone, so it can't turn negative.
 */
const journalRequest = v.object({
  cardIds: v.pipe(v.array(v.string()), v.nonEmpty()),
  currencyCode: v.optional(v.string()),
  kind: v.optional(v.picklist(['POSTED', 'INCOMING', 'OUTGOING']), 'POSTED'),
  startIndex: v.optional(v.pipe(v.string(), v.digits()), '0'),
  transactionReferenceId: v.optional(v.string()),
  startDate: v.optional(day),
  endDate: v.optional(day),
  cardType: v.optional(v.picklist(['A', 'P', 'S']), 'A'),
  leastAmount: v.optional(amount),
  mostAmount: v.optional(amount),
  direction: v.optional(v.picklist(['DEBIT', 'CREDIT'])),
});

/** Whether the customer wants to see it. Of his own card it is unless somebody else has paid. */
function isWanted(
  one: Transaction,
  asked: v.InferOutput<typeof journalRequest>,
  holder: string,
  member = holder,
): boolean {
  // A transaction that names no member counts as the holder's. Below, a filter that was not sent
  // is replaced by the transaction's own value, so that it compares with itself and passes. Both
  // ends of the date range are included, and the dates compare as text because ISO dates sort that
  // way.
  const { transactionDate, cardMember = holder, transactionReferenceId } = one;
  // The sign tells the direction and the size is compared without it. An amount of -25 passes a
  // least amount of 20, but fails when DEBIT is asked for, as that needs more than zero.
  const spent = new Big(one.transactionAmount);
  return (
    (asked.transactionReferenceId ?? transactionReferenceId) === transactionReferenceId &&
    (asked.startDate ?? transactionDate) <= transactionDate &&
    (asked.endDate ?? transactionDate) >= transactionDate &&
    (asked.cardType === 'A' || cardMember === member) &&
    spent.abs().gte(asked.leastAmount ?? 0) &&
    (!asked.mostAmount || spent.abs().lte(asked.mostAmount)) &&
    (!asked.direction || spent.gt(0) === (asked.direction === 'DEBIT'))
  );
}

/**
 * Each card is asked for together with a currency, because statements belong to one side of a
 * card.
 */
const statementRequest = v.object({
  statementSummaryRequest: v.array(v.object({ cardId: v.string(), currencyCode: v.string() })),
  period: v.optional(v.string()),
});

/** What several screens ask of credit cards: which there are, what was paid, and what is owed for each month. */
export const cardAccounts: Answers = {
  documents: {
    '/public/pay-your-card': publicPage(
      'Pay your card',
      '<span id="transfer">Transfer to the IBAN on your card.</span><p id="cash">Insert your card and choose Pay.',
    ),
  },
  services: {
    'cards/cardListing': ({ customer: { books }, market }) => ({
      cardDetails: books
        .accounts('card')
        .map((card) => ({ ...describeCard(books, card), ...describeSettings(card, market) })),
    }),
    'cards/creditAgreement': async (call) => {
      // The card is looked up before the PDF is made, as its label goes into the text.
      const card = creditCardIn(call);
      return {
        pdfBinary: await pdfBinary('Your credit agreement', [
          `${call.customer.name}, ${labelOf(card)}`,
          'You can pay with the card up to its limit, and pay back at least the minimum each month.',
        ]),
      };
    },
    'cards/transactions': (call) => {
      const { customer, market, body } = call;
      const asked = v.parse(journalRequest, body);
      const start = Number(asked.startIndex);
      // The first page is free to see.
      if (start > 0) requireProof(call, 'authentication/viewMoreTransactions');
      // The cards are merged before sorting and paging, so one page can mix transactions of
      // several cards.
      const all = asked.cardIds.flatMap((id) => {
        const { card, member } = cardBehind(customer.books, id);
        const side = sideOf(card, asked.currencyCode);
        const told =
          asked.kind === 'POSTED'
            ? cardTransactionsOf(customer.books, side, market)
            : rejectedOn(customer.books, side, market, asked.kind);
        // The title on the card's relationship stands for the holder. If there is no member, the
        // default parameter puts the holder in his place.
        return told.filter((one) => isWanted(one, asked, card.relationship.title, member));
      });
      // Newest first. The sort is stable, so transactions of one day keep the order in which the
      // cards were asked for. It changes the array in place, which does no harm to the ledger
      // since flatMap has made a new one.
      const wanted = all.sort((one, other) => other.transactionDate.localeCompare(one.transactionDate));
      // With 45 matches, a start of 20 gives those at 20 to 39 and the next index "40". From 40
      // on, the next would be 60, which is past the end, so the reply carries an empty text
      // instead.
      const next = start + pageSize;
      return {
        transactions: wanted.slice(start, next),
        nextStartIndex: next < wanted.length ? String(next) : '',
      };
    },
    /** Of one month, "2026-11", or all that the bank has kept. */
    'cards/statements': ({ customer: { books }, market, body }) => {
      const { statementSummaryRequest, period } = v.parse(statementRequest, body);
      const creditCardStatementSummary = statementSummaryRequest.map(({ cardId, currencyCode }) => {
        const side = sideOf(books.account(cardId), currencyCode);
        // A repayment that is agreed but still pending is not shown on a statement.
        const { agreed } = repaymentOf(side);
        // The payer goes on the first statement of the full list, so the map must come before the
        // filter. The other way round, whichever month was asked for would move to index 0 and get
        // the payer.
        const creditCardStatement = cardStatementsOf(books, side, market)
          .map((one, index) =>
            index === 0 && agreed && !isPending(agreed) ? { ...one, directDebitFrom: payerOf(agreed) } : one,
          )
          .filter(({ statementDate }) => !period || statementDate.startsWith(period));
        return { cardId, creditCardStatement };
      });
      return { creditCardStatementSummary };
    },
  },
};
