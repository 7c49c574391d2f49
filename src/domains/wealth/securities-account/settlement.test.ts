import { expect, it } from 'vitest';
import { settlementProducts } from './settlement';

type Listed = readonly [priority: number, accounts?: number];

it.each<{ why: string; listed: readonly Listed[]; chosen: number }>([
  { why: 'whatever cannot pay stands before it', listed: [[1], [3, 1], [2], [2, 1]], chosen: 3 },
  {
    why: 'an empty one bars nobody',
    listed: [
      [1, 0],
      [2, 1],
    ],
    chosen: 1,
  },
  {
    why: 'the earlier of equals',
    listed: [
      [2, 1],
      [1, 1],
      [1, 1],
    ],
    chosen: 1,
  },
  { why: 'none can pay', listed: [[3], [1], [1]], chosen: 1 },
])('takes the most preferred that can pay: $why', ({ listed, chosen }) => {
  const account = { accountId: '1', accountName: 'Everyday Account', displayAccountNumber: '4021' };
  const products = listed.map(([productPriorityCode, accounts]) => ({
    productPriorityCode,
    ...(accounts !== undefined && {
      eligibleSettlementAccounts: Array.from({ length: accounts }, () => account),
    }),
  }));
  const { HKD } = settlementProducts([{ currencyCode: 'HKD', eligibleProductDetails: products }]);
  expect(HKD).toBe(products[chosen]);
});
