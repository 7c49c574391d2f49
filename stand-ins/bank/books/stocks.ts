/** Shares: what is traded where, and what the customers have ordered. What they hold stands in their books. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { rounded, sum } from './amounts';
import { type Books, referenceFrom } from './books';
import { exchange, securities } from './prices';
import type { Account } from './records';

export interface Stock {
  readonly code: string;
  readonly name: string;
  readonly market: string;
  readonly currency: string;
  readonly price: string;
  /** It is traded in multiples of this. */
  readonly lot?: number;
  /** Only those who know about derivatives may buy it. */
  readonly isDerivative?: true;
}

export const marketNames: Readonly<Record<string, string>> = {
  HK: 'Hong Kong',
  US: 'United States',
  SG: 'Singapore',
};

const marketOf: Readonly<Record<string, string>> = { USD: 'US', HKD: 'HK', SGD: 'SG' };

/** In which shares are traded there. */
export const currencyIn = (market: string): string | undefined =>
  Object.keys(marketOf).find((currency) => marketOf[currency] === market);

const terms: Readonly<Record<string, Pick<Stock, 'lot' | 'isDerivative'>>> = {
  '00721': { lot: 500 },
  '03316': { lot: 2000 },
  '08042': { lot: 5000, isDerivative: true },
  MQH: { lot: 100 },
};

export const stocks: readonly Stock[] = Object.entries(securities)
  .filter(([, { kind }]) => kind === 'stock')
  .map(([code, { name, currency, price }]) => ({
    code,
    name,
    market: marketOf[currency] ?? '',
    currency,
    price,
    ...terms[code],
  }));

export function stockOf(code: unknown): Stock {
  const stock = stocks.find((one) => one.code === code);
  if (!stock) throw new Refusal('STOCK_NOT_FOUND', 'This share is not traded here.');
  return stock;
}

/** Those that he has chosen for it. With a partner, customers trade at home only. */
export const marketsOf = ({ relationship, settlement }: Account): readonly string[] =>
  Object.keys(settlement ?? marketNames).filter((market) => market === 'US' || !relationship.isJoint);

/** What others offer for a share, and what they want for it. */
export function bidAndAsk({ price }: Stock): { readonly bid: Big; readonly ask: Big } {
  const step = new Big(price).lt(1) ? '0.005' : '0.05';
  return { bid: new Big(price).minus(step), ask: new Big(price).plus(step) };
}

/** Since yesterday, in percent. It is the same all day. */
export const changeOf = ({ code }: Stock): string =>
  new Big([...code].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 60).minus(25).div(10).toFixed(1);

export const stocksIn = (books: Books, account: Account) =>
  books.holdings(account).flatMap(({ code, quantity }) => {
    const stock = stocks.find((one) => one.code === code);
    return stock ? [{ ...stock, quantity }] : [];
  });

/** "PENDING": it waits for its price. "EXPIRED": that has not come in time. */
export type OrderStatus = 'PENDING' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED';

/** "M": at once, at the market's price. "L": at this price or a better one. "S": the same, once the trigger is reached. */
export type OrderType = 'M' | 'L' | 'S';

export interface Draft {
  readonly account: Account;
  readonly stock: Stock;
  readonly side: 'BUY' | 'SELL';
  readonly type: OrderType;
  readonly quantity: Big;
  /** For one share. */
  readonly price: Big;
  readonly trigger?: Big;
  readonly goodTill: Day;
  /** Pays, or gets the proceeds. */
  readonly cash: Account;
  /** The quantity need not be whole lots. */
  readonly isOdd?: boolean;
}

export interface StockOrder extends Draft {
  readonly reference: string;
  readonly date: Day;
  quantity: Big;
  price: Big;
  status: OrderStatus;
}

const known = remember((books: Books): StockOrder[] => books.accounts('investment').flatMap(pastIn(books)));

/** The latest first. */
export const ordersIn = (books: Books, account: Account): readonly StockOrder[] =>
  known(books).filter((order) => order.account === account);

/** What he holds was bought one day; some of it waits for a better price; most of his ideas have come to nothing. */
const pastIn =
  (books: Books) =>
  (account: Account): readonly StockOrder[] => {
    const [cash = account] = books.accounts('current');
    return stocksIn(books, account).flatMap((stock) => {
      const order = (daysAgo: number, given: Partial<StockOrder>): StockOrder => ({
        ...{ account, stock, side: 'BUY', type: 'L', quantity: new Big(10), status: 'EXPIRED' },
        price: new Big(stock.price),
        reference: `${stock.code}${account.number}${String(daysAgo)}`,
        date: addDays(today(), -daysAgo),
        goodTill: addDays(today(), 7 - daysAgo),
        cash,
        ...given,
      });
      const ideas = Array.from({ length: 24 }, (_, week) =>
        order(10 + 3 * week, {
          price: new Big(stock.price)
            .times(0.9)
            .round(1)
            .minus(`0.${week % 10}`),
        }),
      );
      const quantity = stock.quantity.div(4).round(0, Big.roundUp);
      return [
        order(0, {
          side: 'SELL',
          quantity,
          price: new Big(stock.price).times(1.2).round(1),
          status: 'PENDING',
        }),
        ...ideas,
        order(90, { quantity: stock.quantity, status: 'EXECUTED' }),
      ];
    });
  };

/** What he can still sell: not what other orders are to sell. */
export function sellableIn(books: Books, account: Account, { code }: Stock, besides?: StockOrder): Big {
  const held = books.holdings(account).find((one) => one.code === code)?.quantity ?? new Big(0);
  return ordersIn(books, account)
    .filter(({ stock, side, status }) => stock.code === code && side === 'SELL' && status === 'PENDING')
    .filter((order) => order !== besides)
    .reduce((left, { quantity }) => left.minus(quantity), held);
}

type Priced = Pick<Draft, 'stock' | 'quantity' | 'price' | 'cash'>;

/** All amounts of an order are in the currency of the account that pays. */
export const worthOf = ({ stock, quantity, price, cash }: Priced): Big =>
  exchange(price.times(quantity), stock.currency, cash.currency);

/** What the bank, the exchange and the state take for it. */
export const feesOf = (order: Priced): readonly { readonly name: string; readonly amount: Big }[] =>
  Object.entries({
    Commission: '0.002',
    'Exchange fee': '0.0001',
    ...(order.stock.market === 'HK' && { 'Stamp duty': '0.001' }),
  }).map(([name, share]) => ({ name, amount: rounded(worthOf(order).times(share), order.cash.currency) }));

const allFees = (order: Priced) => sum(feesOf(order).map(({ amount }) => amount));

const costOf = (order: Priced) => worthOf(order).plus(allFees(order));

/** Refuses what can't be ordered, or changed to. */
export function checkOrder(books: Books, draft: Draft, before?: StockOrder): void {
  const { account, stock, side, type, quantity, price, trigger, cash, isOdd } = draft;
  if (!marketsOf(account).includes(stock.market))
    throw new Refusal('WRONG_MARKET', 'You cannot trade on this market with this account.');
  if (
    quantity.lte(0) ||
    !quantity.eq(quantity.round()) ||
    (stock.lot && !isOdd && !quantity.mod(stock.lot).eq(0))
  )
    throw new Refusal(
      'WRONG_QUANTITY',
      `Please enter a whole number${stock.lot ? ` of lots of ${stock.lot}` : ''}.`,
    );
  if (price.lte(0) || (type === 'S' && !trigger?.gt(0)))
    throw new Refusal('NO_PRICE', 'Please enter a price above zero.');
  if (side === 'SELL') {
    if (quantity.gt(sellableIn(books, account, stock, before)))
      throw new Refusal('NOT_HELD', 'You hold less than you want to sell.');
    return;
  }
  const freed = before ? costOf(before) : 0;
  books.checkFunds(cash, costOf(draft).minus(freed));
}

/** Whether somebody takes it at that price now. */
function isTaken({ side, type, stock, price }: Draft): boolean {
  const { bid, ask } = bidAndAsk(stock);
  return type === 'M' || (type === 'L' && (side === 'BUY' ? price.gte(ask) : price.lte(bid)));
}

/** Carries the order out if somebody takes it, or else keeps it. */
export function placeOrder(books: Books, draft: Draft): StockOrder {
  checkOrder(books, draft);
  const isDone = isTaken(draft);
  const reference = isDone ? trade(books, draft) : referenceFrom('E', books.newId());
  const order: StockOrder = { ...draft, reference, date: today(), status: isDone ? 'EXECUTED' : 'PENDING' };
  known(books).unshift(order);
  reserve(order, 1);
  return order;
}

function trade(books: Books, draft: Draft): string {
  const { side, stock, quantity, account, cash } = draft;
  const reference = books.trade({
    side: side === 'BUY' ? 'buy' : 'sell',
    code: stock.code,
    quantity,
    account,
    cash,
  });
  const amount = allFees(draft);
  if (amount.gt(0))
    books.post({ from: cash, to: 'Quenlo', amount, description: `Fees for ${stock.name}`, isCharge: true });
  return reference;
}

/** The money for what is still to be bought can't be spent on anything else. */
function reserve(order: StockOrder, sign: 1 | -1): void {
  const { side, status, cash } = order;
  if (side === 'BUY' && status === 'PENDING')
    cash.ordered = (cash.ordered ?? new Big(0)).plus(costOf(order).times(sign));
}

/** One that still waits, or a refusal. */
export function openOrder(books: Books, account: Account, reference: unknown): StockOrder {
  const order = ordersIn(books, account).find((one) => one.reference === reference);
  if (order?.status !== 'PENDING') throw new Refusal('NO_OPEN_ORDER', 'This order does not wait any longer.');
  return order;
}

export function changeOrder(
  books: Books,
  order: StockOrder,
  change: Pick<Draft, 'quantity' | 'price'>,
): void {
  checkOrder(books, { ...order, ...change }, order);
  reserve(order, -1);
  Object.assign(order, change);
  if (isTaken(order)) {
    trade(books, order);
    order.status = 'EXECUTED';
  }
  reserve(order, 1);
}

export function cancelOrder(order: StockOrder): void {
  reserve(order, -1);
  order.status = 'CANCELLED';
}
