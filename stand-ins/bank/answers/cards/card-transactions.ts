import Big from 'big.js';
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf, moneyText } from '#stand-ins/bank/books/amounts';
import { cancelUnderReview, payByPoints, transactionOn } from '#stand-ins/bank/card-ledger';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

const pointsRequest = v.object({
  cardId: v.string(),
  transactions: v.pipe(
    v.array(v.object({ transactionReferenceId: v.string(), amount: v.string() })),
    v.nonEmpty(),
  ),
});

/** What customers do about a card's transactions. */
export const cardTransactions: Answers = {
  rules: {
    featureRules: { commonRule_enablePayWithPoints: true, commonRule_enablePartialPWP: true },
    functionsEligible: {
      pwpToolTipRule: true,
      transactionWidgetRules: { showCurrencyConversion: true },
      statementWidgetRules: { showCurrencyConversion: true },
      dashboard120Rules: { showCurrencyConversion: true },
    },
  },
  ways: [
    {
      group: 'Cards',
      label: 'Card transactions',
      key: 'CARDTXN',
      shows: 'Transactions',
    },
  ],
  services: {
    'cards/cancelTransaction': ({ customer: { books }, body }) => {
      cancelUnderReview(books, books.account(body['cardId']), body['transactionReferenceId']);
      return {};
    },
    'cards/transactionDocument': protect('pdfDocument/downloadPdf', async ({ customer, market, body }) => {
      const card = customer.books.account(body['cloakedAcctNo']);
      const paid = transactionOn(customer.books, card, market, body['txnRefId']);
      if (!paid?.hasDocument || body['transactionDocument'] !== 'PAYMENT_ORDER') return null;
      const amount = new Big(paid.transactionAmount).abs();
      return {
        pdfFileName: `payment-${paid.transactionReferenceId}.pdf`,
        pdfBinary: await pdfBinary('Payment report', [
          labelOf(card),
          `${moneyText(amount, paid.currencyCode, market)} on ${paid.transactionDate}`,
          `Reference ${paid.transactionReferenceId}`,
        ]),
      };
    }),
    'rewardsRedeem/payWithPoints': ({ customer: { books }, market, body }) => {
      const { cardId, transactions } = v.parse(pointsRequest, body);
      const card = books.account(cardId);
      const parts = transactions.map(({ transactionReferenceId, amount }) => ({
        reference: transactionReferenceId,
        amount: amountOf(amount, card.currency),
      }));
      return { pointsRedeemed: payByPoints(books, card, market, parts), availablePointBalance: card.points };
    },
  },
};
