/*
 * Shows the savings plans of an investment account, and changes or cancels one by its reference.
 * Changing and cancelling ask for the same kind of proof, and both find the plan through planWith.
 * An open end is undefined in the books but a fixed far date for the app, so planView and update
 * translate it in opposite directions.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import {
  cancelFundPlan,
  changePlan,
  plansIn,
  planReference,
  planWith,
  type SavingsPlan,
} from '#stand-ins/bank/books/fund-orders';
import { protect } from '#stand-ins/bank/proofs';

/** A plan without an end has this one. */
const openEnd = '2099-12-31';

function planView(plan: SavingsPlan) {
  const { fund, amount, cash, nextOn, endsOn } = plan;
  return {
    rspReferenceNumber: planReference(plan),
    fundName: fund.name,
    currencyCode: fund.currency,
    rspAmount: decimalText(amount, fund.currency),
    rspNextDebitDate: nextOn,
    rspEndDate: endsOn ?? openEnd,
    settlementAccountId: cash.id,
  };
}

/**
 * Dates stay text in the form yyyy-mm-dd, the same as openEnd, so update can compare them as
 * strings.
 */
const day = v.pipe(v.string(), v.isoDate());
const change = v.object({
  rspReferenceNumber: v.string(),
  /** Without it, the plan buys next when it would have. */
  rspNextDebitDate: v.optional(day),
  rspEndDate: v.optional(day),
});

function update(call: ServiceCall) {
  const { rspReferenceNumber, rspNextDebitDate, rspEndDate } = v.parse(change, call.body);
  // '2099-12-31' becomes undefined, so the far date isn't handed on as a real end. A request
  // without an end date gives undefined as well.
  const endsOn = rspEndDate === openEnd ? undefined : rspEndDate;
  const { books } = call.customer;
  const plan = planWith(books, rspReferenceNumber);
  // Both dates are handed over each time; the next one comes from the plan when the request has
  // none.
  changePlan(books, plan, { nextOn: rspNextDebitDate ?? plan.nextOn, endsOn });
  return {};
}

function cancel({ customer: { books }, body }: ServiceCall) {
  cancelFundPlan(books, planWith(books, body['rspReferenceNumber']));
  return {};
}

/** Investors look after the savings plans that buy funds for them. */
export const savingsPlans: Answers = {
  rules: { lumora: { functionsEligible: { rspUntilCancelledDate: openEnd } } },
  markets: { SG: { featureRules: { isRSPT2EnhancementEnabled: true } } },
  ways: [
    {
      group: 'Wealth',
      label: 'Savings plans',
      key: 'VIEWRSP',
      shows: 'Your savings plans',
      customer: 'demo-wealth',
    },
  ],
  services: {
    'mutualFund/getRegularSavingsPlans': ({ customer: { books }, query }) => ({
      plans: plansIn(books, oneOf(books.accounts('investment'), query.get('accountId'))).map(planView),
    }),
    'mutualFund/updateRegularSavingsPlan': protect('authentication/mutualFundPlan', update),
    'mutualFund/cancelRegularSavingsPlan': protect('authentication/mutualFundPlan', cancel),
  },
};
