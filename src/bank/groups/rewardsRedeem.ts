import { amount, number, text } from '../fields';
import type { ServiceRows } from '../rows';

export const rewardsRedeem = {
  /** What each card has earned, and on what terms it can be used. */
  'rewardsRedeem/rewardsInquiry': {
    body: { cardIds: [text] },
    reply: {
      rewardAccounts: [
        {
          cardId: text,
          accountName: text,
          displayCardNumber: text,
          /** "POINTS", "MILES", "CASH" and others, of which some have a short code, too. */
          rewardCategoryCode: text,
          availablePointBalance_number: number,
          payWithPointsEligibleFlag: text,
          /** The partners who have got points of this card, with the customer's number there. */
          partnerList: [{ partnerCode: text, partnerCustomerId: text }],
          /** On what terms the points become cash: what one brings, and the least that is paid out. */
          programDetails: { conversionRate: amount, minimumRedemptionAmount: amount },
        },
      ],
    },
  },
} as const satisfies ServiceRows;
