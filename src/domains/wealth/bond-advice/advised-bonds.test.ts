/*
 * Checks where `orderIn` finds the adviser's terms: in the reply, or else in the orders known
 * before.
 */
import { expect, it } from 'vitest';
import { orderIn } from './advised-bonds';

it('reads an order of which the bank says no last day, and the adviser had suggested another price', () => {
  const order = {
    orderId: '1',
    bondsDetails: {},
    orderQuantity: '1000',
    orderPriceAmount: '98.5',
    advised: { orderPriceAmount: '98' },
  } as unknown as Parameters<typeof orderIn>[0];
  // The reply's `advised` names only a price, so the quantity of '1000' is taken from the order
  // itself.
  const before = orderIn(order, undefined, []);
  const { goodTillDate, advised } = before;
  expect([goodTillDate, advised]).toEqual([undefined, { quantity: '1000', customerPrice: '98' }]);
  // After a change, it needn't say again what he had suggested.
  expect(orderIn({ ...order, advised: undefined }, undefined, [], [before]).advised).toEqual(advised);
});
