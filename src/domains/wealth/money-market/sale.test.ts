/*
 * Checks the limits and the units of a sale by amount, at both ends of the allowed range and a
 * cent beyond each.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { FundHolding } from '../shared/fund-sales';
import { availableAmount, faultIn, leastAmount, unitsFor } from './sale';

const holdingOf = (unitHeld: string) =>
  ({
    unitHeld,
    minimumUnitsForRedemption: '0.1',
    netAssetValueAmount: '10.31',
    currencyCode: 'USD',
  }) as FundHolding;

// The least is 0.1 × 10.31 = 1.031, rounded up to 1.04; 1.04 / 10.31 gives 0.1009 units.
it.each([
  ['1.03', 'tooLittle', ''],
  ['1.04', undefined, '0.1009'],
  ['1237.2', undefined, '120'],
  ['1237.21', 'tooMuch', ''],
])('finds %s of 120 units %s', (amount, fault, units) => {
  const holding = holdingOf('120');
  expect([leastAmount(holding), availableAmount(holding)]).toEqual(['1.04', '1237.20']);
  expect(faultIn(amount as Decimal, holding)).toBe(fault);
  if (!fault) expect(unitsFor(amount as Decimal, holding)).toBe(units);
});

// 0.05 units are worth 0.51, so 1 is above what is there and below the least of 1.04 at once.
it('says of more than a small rest only that it is too much', () => {
  expect(faultIn('1' as Decimal, holdingOf('0.05'))).toBe('tooMuch');
});
