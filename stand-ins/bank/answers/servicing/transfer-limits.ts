/*
 * Shows and changes the customer's daily transfer limits. Both calls first check the pricing
 * group, which arrives in the query for reading and in the body for changing; the change is also
 * wrapped in protect.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { changeLimit, limitsOf } from '#stand-ins/bank/books/transfer-limits';
import { pricingGroup } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

function checkGroup(sent: unknown): void {
  // The value may be of any type, and a missing one is refused like a wrong one.
  if (sent !== pricingGroup) throw new Refusal('BAD_GROUP', 'There are no limits for this pricing group.');
}

/** How much the customer lets leave his accounts in a day. */
export const transferLimits: Answers = {
  services: {
    'LimitMaintain/RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit': (call) => {
      checkGroup(call.query.get('relationshipPricingGroup'));
      // One list feeds both halves of the answer, so they have the same limit types in the same
      // order: the bank's range in one, the customer's own limit in the other.
      const limits = limitsOf(call);
      return {
        bankLimitCheck: limits.map(({ limitType, minLimit, maxLimit }) => ({
          limitType,
          minimumAmount: minLimit,
          maximumAmount: maxLimit,
        })),
        customerLimitCheck: limits.map(({ limitType, current }) => ({
          customerCurrentLimitType: limitType,
          customerCurrentLimitAmount: current,
        })),
      };
    },
    'LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit': protect(
      'authentication/manageTransferLimit',
      (call) => {
        const { relationshipPricingGroup, limitType, newLimitAmount } = call.body;
        // Must come before changeLimit, so that a refused group leaves the limit as it was.
        checkGroup(relationshipPricingGroup);
        changeLimit(call, limitType, newLimitAmount);
        return {};
      },
    ),
  },
};
