/*
 * Checks the product that `settlementProducts` picks for one currency, where `chosen` is an index
 * into `listed`.
 */
import { expect, it } from 'vitest';
import { settlementProducts } from './settlement';

type Listed = readonly [priority: number, canSettle: boolean];

it.each<{ listed: readonly Listed[]; chosen: number }>([
  {
    listed: [
      [1, false],
      [3, true],
      [2, false],
      [2, true],
    ],
    chosen: 1,
  },
  {
    listed: [
      [2, true],
      [2, true],
      [1, true],
    ],
    chosen: 2,
  },
  {
    listed: [
      [3, false],
      [1, false],
      [1, false],
    ],
    chosen: 1,
  },
])('takes number $chosen of $listed', ({ listed, chosen }) => {
  // An empty list still counts as able to settle here, since the choice asks just whether the list
  // is undefined.
  const products = listed.map(([productPriorityCode, canSettle]) => ({
    productPriorityCode,
    ...(canSettle && { eligibleSettlementAccounts: [] }),
  }));
  const { HKD } = settlementProducts([{ currencyCode: 'HKD', eligibleProductDetails: products }]);
  // Identity tells equal entries apart: in the second case index 0 and 1 look alike.
  expect(HKD).toBe(products[chosen]);
});
