import Big from 'big.js';
import { expect, it } from 'vitest';
import { sum } from './amounts';
import type { Account } from './records';
import { feesOf, type StockOrder, stockOf, tradesOf } from './stocks';

it('shares the shares and the fees of an order among its trades', () => {
  const stock = stockOf('NWND');
  const cash = { currency: 'SGD' } as Account;
  const order = {
    ...{ stock, cash, quantity: new Big(333), price: new Big(stock.price) },
    ...{ reference: 'E7', status: 'EXECUTED' },
  } as StockOrder;
  const trades = tradesOf(order);
  const feesIn = (fees: ReturnType<typeof feesOf>) => sum(fees.map(({ amount }) => amount)).toFixed();
  expect(trades.map(({ quantity }) => quantity.toFixed())).toEqual(['100', '233']);
  expect(feesIn(trades.flatMap(({ fees }) => fees))).toBe(feesIn(feesOf(order)));
  expect(tradesOf({ ...order, status: 'CANCELLED' })).toEqual([]);
});
