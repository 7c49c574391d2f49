/*
 * Turns the points of a card into a credit on the same card. The amount asked for is held against
 * the card's terms, the points are worked out from it and compared with what the customer saw, and
 * only then are the money posted and the points taken.
 */
import Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { moneyText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { cashTerms, marketWithDecimals } from '#stand-ins/bank/books/cash-for-points';
import { takePoints } from '#stand-ins/bank/books/points';
import { cardInUse } from '#stand-ins/bank/cards';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const terms = () =>
  pdfOf('Terms for points that become cash', [
    'The money is credited to the card that has earned the points. It pays what you owe there.',
    'A conversion cannot be taken back.',
    'What is credited counts as a payment, also of the minimum that is due.',
  ]);

/** The points of a card become money on it. */
export const convertToCash: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Convert points to cash',
      key: 'CONVERTTOCASH',
      shows: 'Convert points to cash',
    },
  ],
  rules: { functionsEligible: { convertToCashNoSliderOrgLogoCode: ['100_103', '100_987'] } },
  markets: {
    [marketWithDecimals]: {
      featureRules: { isConvertToCashAmtInDecimal: true },
      functionsEligible: { externalPDFRule: { convertToCash: true } },
    },
  },
  services: {
    'rewardsRedeem/selectAndCreditRedemption': protect('rewardsRedeem/ConvertToCashRedemption', (call) => {
      const { books } = call.customer;
      const card = cardInUse(call);
      // The rate is the money that one point brings.
      const { rate, least, most, decimals } = cashTerms(card, call.market);
      const amount = plainDecimal(call.body.cashToRedeem, decimals);
      // Both bounds are allowed: exactly the most or exactly the least goes through.
      if (amount.gt(most)) throw new Refusal('NOT_ENOUGH_POINTS', 'The card has too few points for this.');
      if (amount.lt(least))
        throw new Refusal('TOO_LITTLE', 'This is too little to be paid out. Please choose more.');
      // At a rate of 0.003, an amount of 10 gives 3333.33 and so 3333 points, and 20 gives 6666.67
      // and so 6667.
      const points = amount.div(rate).round(0, Big.roundHalfUp).toNumber();
      // The number sent must match but is never used itself, so a rate that has changed meanwhile
      // can't go unnoticed.
      if (points !== call.body.pointsToConvert)
        throw new Refusal('TERMS_CHANGED', 'This takes another number of points.');

      books.post({ from: 'Quenlo Rewards', to: card, amount, description: 'Points converted to cash' });
      const detail = `${card.name} ${moneyText(amount, card.currency, call.market)}`;
      // The points go after the credit is posted, and their reference is the one that the customer
      // gets.
      return { transactionReferenceId: takePoints(card, points, 'Points converted to cash', detail) };
    }),
  },
  documents: {
    '/r47/contents/pdf/points-to-cash-terms.pdf': terms,
    '/public/points-to-cash-terms.pdf': terms,
  },
};
