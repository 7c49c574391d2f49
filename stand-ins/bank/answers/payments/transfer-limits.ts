/*
 * Serves the customer's transfer limits: one service lists the bank's range and default for each
 * limit type beside what the customer has set, the other hands a new amount to changeLimit. Both
 * check the pricing group before they touch the limits, and the change also goes through protect.
 * The market settings switch the module off wherever a market's lineage includes SG, while only
 * the market named SG itself gets the replaced text.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { changeLimit, leastLimit, limitsOf } from '#stand-ins/bank/books/transfer-limits';
import { allMarkets } from '#stand-ins/bank/markets';
import { pricingGroup } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Compares strictly, so a query or body without the group is refused just like one with a wrong
 * group.
 */
function checkGroup(sent: unknown): void {
  if (sent !== pricingGroup) throw new Refusal('BAD_GROUP', 'There are no limits for this pricing group.');
}

/** Of a market that lets everybody change his limits. */
const olderWords = { Lbl_SGLimitUpdate_Hdr2: 'Please wait until tomorrow' };

/** How much the customer lets leave his accounts in a day. */
export const transferLimits: Answers = {
  markets: Object.fromEntries(
    allMarkets.map((market) => [
      market.name,
      {
        featureRules: { enableManageLimitsModule: !market.lineage.includes('SG') },
        ...(market.name === 'SG' && { texts: { postlogin: { transferLimits: olderWords } } }),
        lumora: { transactionLimit: { defaultMiniAmount: leastLimit(market) } },
      },
    ]),
  ),
  ways: [
    {
      group: 'Payments',
      label: 'Change transfer limits',
      key: 'LUMORA_LIMITMANAGE',
      params: { entry: '2' },
      shows: 'Manage transfer limits',
    },
  ],
  services: {
    'LimitMaintain/RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit': (call) => {
      checkGroup(call.query.get('relationshipPricingGroup'));
      const limits = limitsOf(call);
      // A type without an own limit appears in bankLimitCheck alone, so the two lists can differ
      // in length and are matched by limitType, not by position.
      return {
        bankLimitCheck: limits.map(({ limitType, usual, most }) => ({
          limitType,
          minimumAmount: String(leastLimit(call.market)),
          maximumAmount: most.toFixed(),
          defaultAmount: usual.toFixed(),
        })),
        customerLimitCheck: limits.flatMap(({ limitType, own }) =>
          own ? [{ customerCurrentLimitType: limitType, customerCurrentLimitAmount: own.toFixed() }] : [],
        ),
      };
    },
    'LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit': protect(
      'authentication/manageTransferLimit',
      (call) => {
        const { relationshipPricingGroup, limitType, newLimitAmount } = call.body;
        checkGroup(relationshipPricingGroup);
        changeLimit(call, limitType, newLimitAmount);
        return {};
      },
    ),
  },
};
