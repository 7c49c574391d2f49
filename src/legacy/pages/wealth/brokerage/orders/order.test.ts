/*
 * Checks the wording that ordersIn picks by action: BUY and SELL have their own, while an unknown
 * word such as LEND, or none, gets the neutral one.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import type { Heard } from '#base/words';
import { ordersIn } from './order';

it.each([
  ['BUY', 'Buy {quantity}', 'Pay from'],
  ['SELL', 'Sell {quantity}', 'Paid into'],
  ['LEND', 'Order for {quantity}', 'Account'],
  [undefined, 'Order for {quantity}', 'Account'],
])('says of an order to %s: %s', (action, what, account) => {
  loadRecord();
  const tradeOrderStatusDetailsList = [{ action: action as Heard<'BUY' | 'SELL'> | undefined }];
  expect(ordersIn({ tradeOrderStatusDetailsList })[0]?.side).toEqual({ what, account });
});
