/*
 * Checks the bar figures and the order that reArrangeKindaraItems gives, with goals built alike,
 * each of which should have 50 by now.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { reArrangeKindaraItems } from './goals';
import type { FundingStatus, MoneyGoal } from './records';

const goal = (funded: string, target: string, fundingStatus: FundingStatus = 'ON TRACK', targetId = 1) =>
  ({
    targetId,
    fundingStatus,
    expectedFundedAmount: '50' as Decimal,
    totalFundedAmount: funded as Decimal,
    targetAmount: target as Decimal,
  }) as MoneyGoal;

// A target of zero divides to Infinity, which is cut to 100, while 0 of 0 is NaN and counts as 0.
// In that last row the expected 50 of 0 is cut to 100 as well.
it.each([
  ['1500', '1000', 'COMPLETE', 100, undefined],
  ['-20', '100', 'BEHIND', 0, 50],
  ['0', '100', 'UNFUNDED', 0, undefined],
  ['25', '0', 'ON TRACK', 100, undefined],
  ['0', '0', 'ON TRACK', 0, 100],
] as const)('fills the bar for %s of %s that are %s', (part, whole, status, funded, expected) => {
  const [shown] = reArrangeKindaraItems({
    currencyCode: 'SGD',
    contentListDetails: [goal(part, whole, status)],
  });
  expect([shown?.funded, shown?.expected]).toEqual([funded, expected]);
});

it('brings the goal forward to which the bank calls attention, and keeps the order of the others', () => {
  const contentListDetails = [1, 2, 3].map((id) => goal('1', '2', 'BEHIND', id));
  const order = (notifiedTargetId?: number) =>
    reArrangeKindaraItems({ currencyCode: 'SGD', contentListDetails, notifiedTargetId }).map(
      ({ targetId }) => targetId,
    );
  // No goal has the number 9, so nothing moves, just as without a number.
  expect([order(), order(3), order(9)]).toEqual([
    [1, 2, 3],
    [3, 1, 2],
    [1, 2, 3],
  ]);
});
