import { expect, it } from 'vitest';
import type { ReviewedBondOrder } from '../shared/bond-records';
import type { ConcentrationItem } from '../shared/fund-records';
import { mostSettled, preferring } from './settlement';
import { type OrderWarning, warningsFor } from './warnings';

const place = (categoryResult: 'P' | 'F'): ConcentrationItem => ({
  category: 'ISSUER',
  categoryResult,
  thresholdAdjustmentAmount: 40,
});
const plain = {
  concentrationCheckResult: [],
  insufficientCollateralFlag: false,
  isLate: false,
  vcStatus: 'N',
} as const;

it.each<[string, 'BUY' | 'SELL', Partial<Parameters<typeof warningsFor>[0]>, OrderWarning[]]>([
  ['a plain order', 'BUY', {}, []],
  ['who comes near a limit', 'BUY', { concentrationCheckResult: [place('P')] }, ['concentration']],
  [
    'who passes one, late in the day',
    'BUY',
    { concentrationCheckResult: [place('P'), place('F')], isLate: true, vcStatus: 'Y' },
    ['concentration', 'disclaimer', 'late', 'care'],
  ],
  ['a seller', 'SELL', { isLate: true, vcStatus: 'Y' }, ['late']],
  [
    'a seller with a loan',
    'SELL',
    { isLate: true, insufficientCollateralFlag: true },
    ['collateral', 'late'],
  ],
])('warns %s', (_, side, order, warnings) => {
  expect(warningsFor({ ...plain, ...order }, side)).toEqual(warnings);
});

it.each([
  ['the bond’s currency', ['SGD', 'USD', 'HKD', 'USD'], ['USD', 'USD', 'SGD', 'HKD']],
  ['the market’s own, without one in the bond’s', ['HKD', 'SGD'], ['SGD', 'HKD']],
])('puts accounts in %s first', (_, currencies, sorted) => {
  const accounts = currencies.map((currencyCode) => ({ currencyCode }));
  expect(preferring(accounts, ['USD', 'SGD']).map(({ currencyCode }) => currencyCode)).toEqual(sorted);
});

it.each([
  ['one that waits', { maximumSettleAmount: '1010.00' }, '7878.00'],
  ['one that is carried out at once', {}, '7800.00'],
])('knows what an order takes at most from an account in another currency: %s', (_, latest, most) => {
  const reviewed = { settlementAmount: '7800.00', totalAmount: '1000.00', ...latest };
  expect(mostSettled(reviewed as ReviewedBondOrder).toFixed(2)).toBe(most);
});
