/*
 * Answers an inquiry about several cards at once: it takes the customer's own reward accounts,
 * keeps those asked for, and adds to each what the card, its partner memberships and its cash
 * terms say.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { cashTerms } from '#stand-ins/bank/books/cash-for-points';
import { codeOf } from '#stand-ins/bank/books/credit-cards';
import { memberships } from '#stand-ins/bank/books/travel-partners';
import { rewardAccountsOf } from '#stand-ins/bank/profile';

const request = v.object({ cardIds: v.array(v.string()) });

/** What each credit card earns, how much of it there is to spend, and on what terms. */
export const rewardAccounts: Answers = {
  services: {
    'rewardsRedeem/rewardsInquiry': ({ customer, market, body }) => {
      const { cardIds } = v.parse(request, body);
      // The ids only pick from what the customer has. One that is not his is left out without an
      // error, one sent twice gives a single entry, and an empty list gives an empty answer.
      const accounts = rewardAccountsOf(customer).filter(({ cardId }) => cardIds.includes(cardId));
      return {
        rewardAccounts: accounts.map((account) => {
          const card = customer.books.account(account.cardId);
          // The terms depend on the market as well as on the card. Both numbers go out as text,
          // the least amount in the way of the card's currency.
          const { rate, least } = cashTerms(card, market);
          return {
            ...account,
            accountName: card.name,
            displayCardNumber: card.number.slice(-4),
            // What this one earns goes into funds.
            payWithPointsEligibleFlag: codeOf(card.name) !== 'HORIZON',
            partnerList: [...memberships(card)].map(([partnerCode, partnerCustomerId]) => ({
              partnerCode,
              partnerCustomerId,
            })),
            programDetails: {
              conversionRate: rate.toFixed(),
              minimumRedemptionAmount: decimalText(least, card.currency),
            },
          };
        }),
      };
    },
  },
};
