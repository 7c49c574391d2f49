/*
 * Checks how bank replies and the customer's profile are merged into card and statement records,
 * on plain objects without any Angular set-up. The profiles nest accounts in clusters, and the
 * lookup goes by cloakedAccountNo. Built statements are also passed on to isConvertible, so that
 * the limits filled in by the one are tested as the other reads them.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { isConvertible } from './records';
import { cardIn, latestIn, statementsIn } from './readers';

it("completes the latest statement by the customer's profile, and no earlier one", () => {
  const card = {
    cloakedAccountNo: '1',
    currency: 'RUB',
    preStmtBalUnfrmtdVal: '1,200.50',
    StmtOutstandingBalUnfrmtdVal: 800,
    StmtPayDueAmt: 'RUB 60.00',
  };
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [card] }] };
  // Neither statement carries an amount, so every figure expected below must come from the
  // profile, and for the first entry only.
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
      eligibleForEqualPaymentPlans: [{ maximumAmount: undefined }],
    },
  ]);
});

// Without limits the minimum becomes 1 and the maximum stays unknown, so 1 is compared with itself
// and passes. Equal limits pass too; 800 against 1,000 doesn't.
it.each([
  [{}, true],
  [{ minimumAmount: '1,000', maximumAmount: '800' }, false],
  [{ minimumAmount: '1,000', maximumAmount: '1,000' }, true],
  [{ eligibleForEqualPaymentPlan: 'NOT_ELIGIBLE' }, false],
])('offers instalments for a statement with %j: %s', (terms, isOffered) => {
  const eligibleForEqualPaymentPlans = [{ eligibleForEqualPaymentPlan: 'ELIGIBLE', ...terms }] as never;
  const [statement] = statementsIn(
    { creditCardStatement: [{ eligibleForEqualPaymentPlans }] },
    latestIn({}, '1'),
  );
  expect(statement && isConvertible(statement)).toBe(isOffered);
});

it('knows what is left of a limit also where the bank tells neither the debt nor the cash', () => {
  const amount = (text: string) => text as unknown as UnreadAmount;
  const [creditLimit, availableCredit] = [amount('5,000'), amount('800')];
  // The second side lacks its available credit, so undefined must hold its place. Neither names a
  // currency: SGD comes from the profile.
  const card = { encodedCardNumber: '1', sides: [{ creditLimit, availableCredit }, { creditLimit }] };
  const profile = {
    accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [{ cloakedAccountNo: '1', currency: 'SGD' }] }],
  };
  const side = { currencyCode: 'SGD', creditLimit: '5000', availableCredit: '800' };
  expect(cardIn(card, profile).sides).toEqual([side, undefined]);
});
