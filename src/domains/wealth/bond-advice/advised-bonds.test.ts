import { expect, it } from 'vitest';
import { orderIn } from './advised-bonds';

it('reads an order of which the bank says no last day, and the adviser had suggested another price', () => {
  const order = {
    ...{ orderId: '1', bondsDetails: {}, orderQuantity: '1000', orderPriceAmount: '98.5' },
    advised: { orderPriceAmount: '98' },
  } as unknown as Parameters<typeof orderIn>[0];
  const { goodTillDate, advised } = orderIn(order, undefined, []);
  expect([goodTillDate, advised]).toEqual([undefined, { quantity: '1000', customerPrice: '98' }]);
});
