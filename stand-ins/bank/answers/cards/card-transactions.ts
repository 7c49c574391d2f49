/*
 * Sets the currency rules for card transactions in each market, and serves two calls about a
 * single transaction: cancelling one under review and fetching its payment report. Both find the
 * card among the customer's own accounts and the transaction by its reference. Cancelling is left
 * to the card ledger, whereas the report is put together here as a PDF from the transaction's
 * amount, date and reference.
 */
import Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { cancelUnderReview, transactionOn } from '#stand-ins/bank/card-ledger';
import { allMarkets } from '#stand-ins/bank/markets';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { labelOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

/** What customers do about a card's transactions. */
export const cardTransactions: Answers = {
  rules: { functionsEligible: { pwpToolTipRule: true }, featureRules: { isZorvHNWSupported: true } },
  markets: Object.fromEntries(
    allMarkets.map(({ name, currency }) => {
      // The three widgets below share this one object, so a change to it would show in all of
      // them. A market that uses HKD converts to HKD with EUR as reference.
      const rule = {
        showCurrencyConversion: true,
        referenceCurrencyCode: 'EUR',
        conversionCurrencyCode: currency,
      };
      // A pair of name and rules, which Object.fromEntries turns into one entry; were two markets
      // to share a name, the later would win.
      return [
        name,
        {
          functionsEligible: {
            transactionWidgetRules: rule,
            statementWidgetRules: rule,
            dashboard120Rules: rule,
          },
        },
      ];
    }),
  ),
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
      // The result is dropped, so a transaction that can't be cancelled has to be reported by an
      // error from this call; otherwise the customer gets an empty answer that means success.
      cancelUnderReview(books, books.account(body['cardId']), body['transactionReferenceId']);
      return {};
    },
    'cards/transactionDocument': protect('pdfDocument/downloadPdf', async ({ customer, market, body }) => {
      const card = customer.books.account(body['cloakedAcctNo']);
      const paid = transactionOn(customer.books, card, market, body['txnRefId']);
      // An unknown reference, a transaction without a document and another type of document all
      // get an empty answer rather than a refusal.
      if (!paid?.hasDocument || body['transactionDocument'] !== 'PAYMENT_ORDER') return {};
      // The report states what was paid, so the sign is dropped: -125.50 becomes 125.50.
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
  },
};
