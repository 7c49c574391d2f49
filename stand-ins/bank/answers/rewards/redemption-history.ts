import type { Answers } from '#stand-ins/bank/answer';
import { redemptions } from '#stand-ins/bank/books/points';
import { creditCardIn } from '#stand-ins/bank/cards';
import { paged } from '#stand-ins/bank/paged';

/** What the points of a card have been given for. */
export const redemptionHistory: Answers = {
  ways: [
    { group: 'Rewards', label: 'Redemption history', key: 'REDEMPTIONHISTORY', shows: 'Redemption history' },
  ],
  services: {
    /** The latest first, unless `sortOrder` is "ASC". */
    'rewardsRedeem/redemptionHistory': (call) => {
      const earliestFirst = redemptions(creditCardIn(call)).map(
        ({ reference, day, description, detail, points }) => ({
          transactionReferenceId: reference,
          transactionDate: day,
          inventoryName: description,
          merchanNameAndAmount: detail,
          transactionRewardPoints: points,
        }),
      );
      const all = call.body['sortOrder'] === 'ASC' ? earliestFirst : earliestFirst.toReversed();
      return paged('redemptions', all, call.query);
    },
  },
};
