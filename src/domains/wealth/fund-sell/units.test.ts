import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { unitsIn } from './units';

const limits = { unitHeld: '120.5' as Decimal, minimumUnitsForRedemption: '10' as Decimal };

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

it('sells the last units, though they are fewer than the fund usually takes back', () => {
  const last = '3.2' as Decimal;
  expect(unitsIn(last, { ...limits, unitHeld: last })).toBe(last);
});
