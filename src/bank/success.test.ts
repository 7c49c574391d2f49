import { expect, it } from 'vitest';
import { verdictOf } from './success';

it.each([
  ['payments/cardPayment', undefined, 'yes'],
  ['rewardsRedeem/RewardsPointsTransferAdd', undefined, 'unknown'],
  ['rewardsRedeem/RewardsPointsTransferAdd', {}, 'yes'],
  ['nwallet/multiCurrencyAccountEnrollment', {}, 'no'],
  ['nwallet/multiCurrencyAccountEnrollment', { enrollmentStatusFlag: true }, 'yes'],
  ['nwallet/multiCurrencyAccountEligibility', undefined, 'unknown'],
  ['transactionCorner/getTransactionsV2', undefined, 'unknown'],
  ['transactionCorner/getTransactionsV2', {}, 'yes'],
  ['mutualFund/orderConfirm', {}, 'unknown'],
  ['mutualFund/orderConfirm', { oneTimeOrderReferenceId: '' }, 'unknown'],
  ['mutualFund/orderConfirm', { code: '', rspOrderReferenceId: 'P1' }, 'yes'],
  ['mutualFund/orderConfirm', { oneTimeOrderConfirmationFlag: false }, 'yes'],
  ['mutualFund/portfolioOrderConfirm', { mutualFundPortfolioOrderStatus: {} }, 'unknown'],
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
  ['profileUpdate/updateProfile', { profileUpdateStatus: [] }, 'unknown'],
] as const)('judges the yes of %s with %o', (name, data, verdict) => {
  expect(verdictOf(name, data)).toBe(verdict);
});
