import { expect, it } from 'vitest';
import { latestIn, statementsIn } from './readers';

it("completes the latest statement by the customer's profile, and no earlier one", () => {
  const card = {
    cloakedAccountNo: '1',
    currency: 'RUB',
    preStmtBalUnfrmtdVal: '1,200.50',
    StmtOutstandingBalUnfrmtdVal: 800,
    StmtPayDueAmt: 'RUB 60.00',
  };
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [card] }] };
  const creditCardStatement = ['2026-12-05', '2026-11-05'].map((statementDate) => ({
    statementDate,
    eligibleForEqualPaymentPlans: [{ eligibleForEqualPaymentPlan: 'ELIGIBLE' as const }],
  }));
  expect(statementsIn({ creditCardStatement }, latestIn(profile, '1'))).toMatchObject([
    {
      statementStartDate: '2026-11-06',
      currencyCode: 'RUB',
      statementBalance: '1200.50',
      outstandingBalance: '800',
      minimumDueAmount: '60.00',
      eligibleForEqualPaymentPlans: [{ maximumAmount: '800' }],
    },
    {
      statementStartDate: '2026-10-06',
      currencyCode: 'RUB',
      outstandingBalance: undefined,
      eligibleForEqualPaymentPlans: [{ maximumAmount: '0' }],
    },
  ]);
});
