/*
 * Answers with the redemptions of one credit card, cut to a start day if there is one, put in the
 * order asked for and handed out in pages.
 */
import * as v from 'valibot';
import type { Answers } from '#stand-ins/bank/answer';
import { redemptions } from '#stand-ins/bank/books/points';
import { creditCardIn } from '#stand-ins/bank/cards';
import { paged } from '#stand-ins/bank/paged';

const request = v.object({
  sortOrder: v.optional(v.picklist(['ASC', 'DESC'])),
  startDate: v.optional(v.pipe(v.string(), v.isoDate())),
});

/** What the points of a card have been given for. */
export const redemptionHistory: Answers = {
  ways: [
    { group: 'Rewards', label: 'Redemption history', key: 'REDEMPTIONHISTORY', shows: 'Redemption history' },
  ],
  services: {
    /** The latest first, unless `sortOrder` is "ASC". With `startDate`, those from that day on. */
    'rewardsRedeem/redemptionHistory': (call) => {
      const { startDate, sortOrder } = v.parse(request, call.body);
      // Days are compared as text, which works because ISO dates sort by time. A `startDate` of
      // "2026-03-10" keeps the tenth itself and drops "2026-03-09".
      const earliestFirst = redemptions(creditCardIn(call))
        .filter(({ day }) => !startDate || day >= startDate)
        .map(({ reference, day, description, detail, points }) => ({
          transactionReferenceId: reference,
          transactionDate: day,
          inventoryName: description,
          merchanNameAndAmount: detail,
          transactionRewardPoints: points,
        }));
      // Relies on `redemptions` giving the earliest first. The order has to be settled before
      // paging, or each page would be turned round by itself.
      const all = sortOrder === 'ASC' ? earliestFirst : earliestFirst.toReversed();
      return paged('redemptions', all, call.query);
    },
  },
};
