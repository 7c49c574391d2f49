/*
 * Checks how `verdictOf` weighs a service's yes against the data that came with it. Each row gives
 * a service, its data and the expected verdict. Missing proof makes the answer "open" for services
 * in `unknownWithout` and "no" for those in `refusedWithout`; a service in neither table gets
 * "yes" even without data. `isWhole`, which looks for parts that were not done, plays no role in
 * these verdicts.
 */
import { expect, it } from 'vitest';
import { verdictOf } from './success';

// Several rows differ only in what counts as proof. For `anyData`, `{}` is enough and `undefined`
// is not. A flag of `false` is an answer, since only null and undefined count as untold, while an
// empty reference or an empty status list is none. In the row with `code: ''`, the empty code
// proves nothing and "P1" alone brings the yes. `as const` keeps the names literal, so that they
// fit the `ServiceName` parameter.
it.each([
  ['payments/cardPayment', undefined, 'yes'],
  ['rewardsRedeem/RewardsPointsTransferAdd', undefined, 'open'],
  ['rewardsRedeem/RewardsPointsTransferAdd', {}, 'yes'],
  ['nwallet/multiCurrencyAccountEnrollment', {}, 'no'],
  ['nwallet/multiCurrencyAccountEnrollment', { enrollmentStatusFlag: true }, 'yes'],
  ['nwallet/multiCurrencyAccountEligibility', undefined, 'open'],
  ['transactionCorner/getTransactionsV2', undefined, 'open'],
  ['transactionCorner/getTransactionsV2', {}, 'yes'],
  ['mutualFund/orderConfirm', {}, 'open'],
  ['mutualFund/orderConfirm', { oneTimeOrderReferenceId: '' }, 'open'],
  ['mutualFund/orderConfirm', { code: '', rspOrderReferenceId: 'P1' }, 'yes'],
  ['mutualFund/orderConfirm', { oneTimeOrderConfirmationFlag: false }, 'yes'],
  ['mutualFund/portfolioOrderConfirm', { mutualFundPortfolioOrderStatus: {} }, 'open'],
  [
    'mutualFund/portfolioOrderConfirm',
    { mutualFundPortfolioOrderList: [{ rspOrderReferenceId: 'P1' }] },
    'yes',
  ],
  [
    'payments/crdCardPaymentsEnrollment',
    { enrollmentReferenceNumber: '', enrollmentReferenceId: 'P1' },
    'yes',
  ],
  ['profileUpdate/updateProfile', { profileUpdateStatus: [] }, 'open'],
] as const)('judges the yes of %s with %o', (name, data, verdict) => {
  // For `{ mutualFundPortfolioOrderStatus: {} }` the missing list defaults to `[]`: no flag and no
  // reference, hence "open". In the row with only a list, the status defaults to `{}`, and the
  // fund's "P1" decides.
  expect(verdictOf(name, data)).toBe(verdict);
});
