import * as v from 'valibot';
import type { Decimal } from '#base/money';
import type { SavingsPlanRecord } from '#domains/wealth/savings-plans/savings-plans';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/cash-accounts';
import {
  cancelFundPlan,
  changePlan,
  plansIn,
  planReference,
  planWith,
  type SavingsPlan,
} from '#stand-ins/bank/books/fund-orders';
import { accountView } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

function planView(plan: SavingsPlan): SavingsPlanRecord {
  const { fund, amount, cash, nextOn, endsOn } = plan;
  return {
    rspReferenceNumber: planReference(plan),
    fundName: fund.name,
    currencyCode: fund.currency,
    rspAmount: decimalText(amount, fund.currency) as Decimal,
    rspNextDebitDate: nextOn,
    rspEndDate: endsOn,
    settlementAccount: accountView(cash),
  };
}

const day = v.pipe(v.string(), v.isoDate());
const change = v.object({
  rspReferenceNumber: v.string(),
  rspNextDebitDate: day,
  rspEndDate: v.optional(day),
});

function update(call: ServiceCall) {
  const { rspReferenceNumber, rspNextDebitDate: nextOn, rspEndDate: endsOn } = v.parse(change, call.body);
  const { books } = call.customer;
  changePlan(books, planWith(books, rspReferenceNumber), { nextOn, endsOn });
  return { rspReferenceNumber };
}

function cancel({ customer: { books }, body }: ServiceCall) {
  const plan = planWith(books, body['rspReferenceNumber']);
  cancelFundPlan(books, plan);
  return { rspReferenceNumber: planReference(plan) };
}

/** Investors look after the savings plans that buy funds for them. */
export const savingsPlans: Answers = {
  markets: {
    SG: { featureRules: { isRSPT2EnhancementEnabled: true } },
    AE: { featureRules: { isRspForThreeYears: true } },
  },
  ways: [
    {
      ...{ group: 'Wealth', label: 'Savings plans', key: 'VIEWRSP', shows: 'Your savings plans' },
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
