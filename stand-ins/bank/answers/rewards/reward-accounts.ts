import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { rewardAccountsOf } from '#stand-ins/bank/profile';

const request = v.object({ cardIds: v.array(v.string()) });

/** What each credit card earns, and how much of it there is to spend. */
export const rewardAccounts: Answers = {
  services: {
    'rewardsRedeem/rewardsInquiry': ({ customer, body }) => {
      const { cardIds } = v.parse(request, body);
      return { rewardAccounts: rewardAccountsOf(customer).filter(({ cardId }) => cardIds.includes(cardId)) };
    },
  },
};
