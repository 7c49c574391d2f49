/*
 * Tries out orders for shares: how one is split into trades, when a stop loss is refused, and what
 * a late change does. The first test needs no books, as it builds its order by hand; the others
 * place theirs in the books of a wealthy customer, which `open` finds.
 */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { marketNamed } from '../markets';
import { sum } from './amounts';
import { openCustomers } from './customers';
import type { Account } from './records';
import { cancelOrder, changeOrder, feesOf, placeOrder, type StockOrder, stockOf, tradesOf } from './stocks';

it('shares the shares and the fees of an order among its trades', () => {
  const stock = stockOf('NWND');
  // The fees need nothing of the account but its currency.
  const cash = { currency: 'SGD' } as Account;
  const order = {
    stock,
    cash,
    quantity: new Big(333),
    price: new Big(stock.price),
    reference: 'E7',
    status: 'EXECUTED',
  } as StockOrder;
  const trades = tradesOf(order);
  const feesIn = (fees: ReturnType<typeof feesOf>) => sum(fees.map(({ amount }) => amount)).toFixed();
  // This share has no lot, so the first trade takes 100 and the second the other 233.
  expect(trades.map(({ quantity }) => quantity.toFixed())).toEqual(['100', '233']);
  // Each trade's fees could be rounded on their own and miss the total by a cent; the second gets
  // what the first has left.
  expect(feesIn(trades.flatMap(({ fees }) => fees))).toBe(feesIn(feesOf(order)));
  expect(tradesOf({ ...order, status: 'CANCELLED' })).toEqual([]);
});

function open() {
  const books = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')?.books;
  const [account] = books?.accounts('investment') ?? [];
  const [cash] = books?.accounts('current') ?? [];
  if (!books || !account || !cash) throw new Error('Nobody is wealthy');
  const wish = { account, cash, stock: stockOf('NWND'), quantity: new Big(10), price: new Big(50) };
  return { books, account, cash, draft: { ...wish, goodTill: today() } };
}

it('limits a loss only at a price that the share has not reached', () => {
  const { books, draft } = open();
  const sell = (trigger: string) =>
    placeOrder(books, { ...draft, side: 'SELL', type: 'S', trigger: new Big(trigger) });
  // A trigger equal to the price counts as reached. One of 55 lies below it, and a stop loss waits
  // even then.
  expect(() => sell(draft.stock.price)).toThrow('has fallen to the price');
  expect(sell('55').status).toBe('PENDING');
});

it('buys nothing by a change of an order that has been cancelled meanwhile', () => {
  const { books, account, cash, draft } = open();
  const before = [books.available(cash), books.holdings(account)];
  // An offer of 50 is too low to be taken at once, so the order waits and can be cancelled.
  const order = placeOrder(books, { ...draft, side: 'BUY', type: 'L' });
  cancelOrder(order);
  const change = { quantity: new Big(10), price: new Big(100) };
  expect(() => changeOrder(books, order, change)).toThrow('does not wait any longer');
  // Cancelling has freed the reserved money, and the refused change has neither reserved nor
  // bought anything.
  expect([books.available(cash), books.holdings(account)]).toEqual(before);
});
