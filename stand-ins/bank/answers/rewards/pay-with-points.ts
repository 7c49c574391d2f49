/*
 * Shows which purchases of a card its points can pay, and pays those that the customer picks. Both
 * services read the purchases through cardTransactionsOf. The first prices each suitable one in
 * points; the second finds the picked ones by their reference and hands the amounts to
 * payByPoints.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { showDay } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf } from '#stand-ins/bank/books/amounts';
import { carriers } from '#stand-ins/bank/books/points';
import { cardTransactionsOf, payByPoints } from '#stand-ins/bank/card-ledger';
import { cardInUse } from '#stand-ins/bank/cards';

/**
 * Takes one to five purchases; the limit has to agree with payWithPointsMaxSelectionCount below.
 * An item passes only if it is the first with its reference, so the same purchase cannot be sent
 * twice in one request.
 */
const request = v.object({
  transactions: v.pipe(
    v.array(
      v.object({ transactionReferenceId: v.string(), partialTransactionAmount: v.optional(v.string()) }),
    ),
    v.nonEmpty(),
    v.maxLength(5),
    v.checkItems(
      ({ transactionReferenceId: id }, index, all) =>
        all.findIndex((one) => one.transactionReferenceId === id) === index,
    ),
  ),
});

/** Purchases that the points of a card pay. */
export const payWithPoints: Answers = {
  rules: {
    featureRules: {
      commonRule_enablePayWithPoints: true,
      commonRule_enablePartialPWP: true,
      lumoraV2Marketplace: true,
    },
    functionsEligible: { payWithPointsMaxSelectionCount: 5 },
  },
  markets: {
    SG: {
      featureRules: { partialPWPInDecimal: true, enableRewardsApwp: true },
      functionsEligible: { travelWithPointsOrgLogoCode: ['100_101', '100_103'] },
    },
  },
  ways: [
    { group: 'Rewards', label: 'Pay with points', key: 'PAYWITHPOINT', shows: 'Pay with points' },
    {
      group: 'Rewards',
      label: 'Travel with points',
      key: 'TRAVELWITHPOINT',
      shows: 'Travel with points',
      markets: ['SG'],
    },
  ],
  services: {
    'rewardsRedeem/eligibleTransactions': (call) => {
      const card = cardInUse(call);
      const { customer, market, body } = call;
      const transactions = cardTransactionsOf(customer.books, card, market).flatMap((purchase) => {
        const { minimumRedemptionAmount: least, transactionAmount, transactionDescription } = purchase;
        const isForTravel = carriers.includes(transactionDescription);
        // Returning an empty list makes flatMap drop the purchase. One without a least amount
        // cannot be paid with points, and one exactly at the least amount can. When the app asks
        // for travel, only purchases described by a carrier's name remain.
        if (!least || Number(transactionAmount) < Number(least) || (body.isForTravel && !isForTravel))
          return [];
        const byRate = new Big(purchase.programConversionRate ?? 0).times(transactionAmount);
        // A discounted price in points, where the purchase has one, goes before the price by rate.
        const price = new Big(purchase.discountedTwpRequiredPoints ?? byRate);
        // Rounded up, so that a fraction of a point is never left unpaid: a rate of 142 on 10.55
        // makes 1498.1, and the app shows 1499.
        return [
          {
            ...purchase,
            transactionDateFormatted: showDay(purchase.transactionDate),
            pointsToRedeem: price.round(0, Big.roundUp).toFixed(),
          },
        ];
      });
      return { transactions };
    },
    'rewardsRedeem/payWithPoints': (call) => {
      const card = cardInUse(call);
      const { customer, market, body } = call;
      const purchases = cardTransactionsOf(customer.books, card, market);
      const parts = v.parse(request, body).transactions.map((part) => {
        const { transactionReferenceId: reference, partialTransactionAmount } = part;
        const purchase = purchases.find((one) => one.transactionReferenceId === reference);
        // Without a partial amount, the purchase is paid whole.
        const amount = partialTransactionAmount ?? purchase?.transactionAmount;
        return { reference, amount: amountOf(amount, card.currency) };
      });
      // References that payByPoints reports as failed go back to the app in the answer itself, so
      // a single answer can tell them from the others.
      const { failed } = payByPoints(customer.books, card, market, parts);
      return { failedTxnList: failed.map((transactionReferenceId) => ({ transactionReferenceId })) };
    },
  },
};
