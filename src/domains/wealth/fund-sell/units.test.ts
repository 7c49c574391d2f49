/*
 * Checks which amounts can be sold: the limits themselves, the smallest steps beyond them, and a
 * rest below the minimum.
 */
import { expect, it } from 'vitest';
import { type Decimal, moneyFormat } from '#base/money';
import { availableIn, showUnits, unitsIn } from './units';

const limits = { unitHeld: '120.5' as Decimal, minimumUnitsForRedemption: '10' as Decimal };

// Both limits are included, so 10 and 120.5 pass while 0.0001 less or more fails. Zero and an
// empty field give undefined too.
it.each([
  ['10', true],
  ['9.9999', false],
  ['120.5', true],
  ['120.5001', false],
  ['0', false],
  [undefined, false],
])('sells %s of 120.5 units: %s', (typed, canGo) => {
  expect(unitsIn(typed as Decimal | undefined, limits) !== undefined).toBe(canGo);
});

it.each([
  ['3.2', '3.2000'],
  // What shows is what can be sold.
  ['3.20006', '3.2000'],
])('sells the last of %s units, though they are fewer than the fund usually takes back', (held, shown) => {
  // 3.2 is below the minimum of 10, yet passes because it is all there is. Of 3.20006 only 3.2 is
  // available, as the fifth decimal is cut off and not rounded up.
  const holding = { ...limits, unitHeld: held as Decimal };
  const last = availableIn(holding);
  expect(showUnits(last, moneyFormat('HK'))).toBe(shown);
  expect(unitsIn(last, holding)).toBe(last);
});
