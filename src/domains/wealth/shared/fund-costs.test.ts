/*
 * Checks how the fees of one half are added up as decimal strings, on purchases that hold nothing
 * but their fees.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { costWithFees, feeOf } from './fund-costs';
import type { ReviewedPurchase } from './fund-records';

it('adds up the discounts of several commissions', () => {
  const once = [
    { kind: 'commission', feeAmount: '10', discountedFeeAmount: '8' },
    { kind: 'commission', feeAmount: '5', discountedFeeAmount: '4' },
  ];
  const reviewed = { fees: { once, monthly: [] } } as unknown as ReviewedPurchase;
  expect(feeOf(reviewed, 'once')).toMatchObject({ feeAmount: '15', discountedFeeAmount: '12' });
});

it('says what a half takes with its fees, and nothing of fees that the bank does not name', () => {
  const once = [
    { kind: 'commission', feeAmount: '10', discountedFeeAmount: '8' },
    { kind: 'tax', feeAmount: '1.5' },
  ];
  const monthly = [{ kind: 'commission', feeAmount: '2' }];
  const costOfHalf = (half: 'once' | 'monthly', fees: object) =>
    costWithFees({ fees } as unknown as ReviewedPurchase, half, '1000' as Decimal);
  // 1000 + 8 + 1.5 with the discount, 1000 + 10 + 1.5 without: the tax has no discount, so it
  // counts in full both times.
  expect(costOfHalf('once', { once, monthly })).toEqual({ amount: '1009.5', fullAmount: '1011.5' });
  // Both sums are 1002, so fullAmount is undefined, which toEqual treats as missing.
  expect(costOfHalf('monthly', { once, monthly })).toEqual({ amount: '1002' });
  expect(costOfHalf('monthly', { once, monthly: [] })).toBeUndefined();
});
