/** Shares: what is traded where, and what the customers have ordered. What they hold stands in their books. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal, rounded, sum } from './amounts';
import { type Books, referenceFrom } from './books';
import { erodesMargin } from './fund-orders';
import { exchange, securities } from './prices';
import type { Account } from './records';
import { keptSaleOf } from './securities-credit';

type StockExchange = 'HKEX' | 'NASDAQ' | 'ARCA' | 'CBOE' | 'SGX' | 'SHEX' | 'SZEX';
type StockSide = 'BUY' | 'SELL';
type StockOrderChannel = 'ONLINE' | 'PHONE' | 'BRANCH';

export interface Stock {
  readonly code: string;
  readonly name: string;
  readonly market: string;
  readonly currency: string;
  readonly price: string;
  /** Where its market has several. */
  readonly exchange?: StockExchange;
  /** It is traded in multiples of this. */
  readonly lot?: number;
  /** Only those who know about derivatives may buy it. */
  readonly isDerivative?: true;
  /** A fund that is traded like a share. */
  readonly isEtf?: true;
  /** Of a derivative: the share on whose price it depends, and how. */
  readonly linked?: Link;
}

interface Link {
  readonly to: string;
  readonly as: 'CALL' | 'PUT' | 'BULL' | 'BEAR';
  readonly strike: string;
}

interface StockPlace {
  readonly name: string;
  /** In which shares are traded there. */
  readonly currency: string;
  /** As the bank's services know it. */
  readonly code: string;
  readonly exchange: StockExchange;
}

const places: Readonly<Record<string, StockPlace>> = {
  HK: { name: 'Hong Kong', currency: 'HKD', code: 'HONGKONG_STOCK_MARKET', exchange: 'HKEX' },
  US: { name: 'United States', currency: 'USD', code: 'US_STOCK_MARKET', exchange: 'NASDAQ' },
  SG: { name: 'Singapore', currency: 'SGD', code: 'SINGAPORE_STOCK_MARKET', exchange: 'SGX' },
  SH: { name: 'Shanghai', currency: 'CNY', code: 'SHANGHAI_STOCK_MARKET', exchange: 'SHEX' },
  SZ: { name: 'Shenzhen', currency: 'CNY', code: 'SHENZHEN_STOCK_MARKET', exchange: 'SZEX' },
};

export function placeOf(market: string): StockPlace {
  const place = places[market];
  if (!place) throw new Refusal('NO_SUCH_MARKET', 'The bank does not trade on this market.');
  return place;
}

/** The market that a request names. */
export function marketIn(code: unknown): string {
  const found = Object.keys(places).find((market) => places[market]?.code === code);
  if (!found) throw new Refusal('NO_SUCH_MARKET', 'The bank does not trade on this market.');
  return found;
}

export const marketNames: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(places).map(([market, { name }]) => [market, name]),
);

/** Pages begin with the first of them: that at home, or where no shares are traded at home, the one of the United States. */
export function homeFirst(home: string, marketIds: readonly string[]): readonly string[] {
  const country = home.slice(0, 2);
  const first = country in places ? country : 'US';
  return marketIds.toSorted((one, other) => Number(other === first) - Number(one === first));
}

/** The id of the market with this name. */
export const marketCalled = (name: unknown): string =>
  Object.keys(marketNames).find((market) => marketNames[market] === name) ?? '';

const warrant = (lot: number, as: Link['as'], strike: string) =>
  ({ lot, isDerivative: true, linked: { to: '00721', as, strike } }) as const;

const terms: Readonly<
  Record<string, Partial<Pick<Stock, 'exchange' | 'lot' | 'isDerivative' | 'isEtf' | 'linked' | 'market'>>>
> = {
  '00721': { lot: 500 },
  '03316': { lot: 2000 },
  '08042': warrant(5000, 'CALL', '42'),
  '13316': warrant(5000, 'PUT', '35'),
  '51721': warrant(10_000, 'BULL', '33.5'),
  '52721': warrant(10_000, 'BEAR', '43.5'),
  MQH: { lot: 100 },
  '601207': { lot: 100 },
  '000635': { lot: 100, market: 'SZ' },
  WRLD: { isEtf: true, exchange: 'ARCA' },
  CLNP: { isEtf: true },
  TEC2: { isEtf: true, isDerivative: true },
  '02815': { lot: 500, isEtf: true },
  SDIV: { lot: 100, isEtf: true },
  TBND: { isEtf: true },
  VALT: { isEtf: true, exchange: 'CBOE' },
  '02831': { lot: 200, isEtf: true },
  '02867': { lot: 100, isEtf: true },
  '03157': { lot: 10, isEtf: true },
  '03198': { lot: 500, isEtf: true },
  SBDS: { lot: 100, isEtf: true },
  SBIG: { lot: 100, isEtf: true },
  APTY: { lot: 100, isEtf: true },
  ASEQ: { lot: 10, isEtf: true, market: 'SG' },
};

export const stocks: readonly Stock[] = Object.entries(securities)
  .filter(([, { kind }]) => kind === 'stock')
  .map(([code, { name, currency, price }]) => ({
    code,
    name,
    market: Object.keys(places).find((market) => places[market]?.currency === currency) ?? '',
    currency,
    price,
    ...terms[code],
  }))
  // Who looks for a share finds it before the warrants on it.
  .toSorted((one: Stock, other: Stock) => Number(Boolean(one.linked)) - Number(Boolean(other.linked)));

/** On any market, or on the one that goes by this code. */
export function stockOf(code: unknown, market?: unknown): Stock {
  const stock = stocks.find((one) => one.code === code && (!market || placeOf(one.market).code === market));
  if (!stock) throw new Refusal('STOCK_NOT_FOUND', 'This share is not traded here.');
  return stock;
}

/** Those that he has chosen for it. With a partner, only premium clients trade on all of them. */
export const marketsOf = ({
  relationship,
  settlement,
}: Pick<Account, 'relationship' | 'settlement'>): readonly string[] =>
  Object.keys(settlement ?? marketNames).filter(
    (market) => market === 'US' || !relationship.isJoint || relationship.isPremium,
  );

/** By how much one price of a share differs from the next: by less for a cheap one. */
export function stepOf({ price }: Stock): Big {
  const now = new Big(price);
  if (now.lt(1)) return new Big('0.005');
  return new Big(now.lt(10) ? '0.01' : '0.05');
}

/** What others offer for a share, and what they want for it. */
export function bidAndAsk(stock: Stock): { readonly bid: Big; readonly ask: Big } {
  const [price, step] = [new Big(stock.price), stepOf(stock)];
  return { bid: price.minus(step), ask: price.plus(step) };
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
type OrderStatus = 'PENDING' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED';

/**
 * "M": at once, at the market's price. "L": at this price or a better one. "S": the same, once the trigger is reached.
 * "A": in the next auction.
 */
export type OrderType = 'M' | 'L' | 'S' | 'A';

export const orderTypeNames: Readonly<Record<OrderType, string>> = {
  M: "At the market's price",
  L: 'At my price',
  S: 'To limit a loss',
  A: 'In the next auction',
};

/** What can be ordered by the bank's services. */
export const orderTypes = {
  NORMAL_LIMIT_ORDER: 'L',
  ENHANCED_LIMIT_ORDER: 'L',
  MARKET_ORDER: 'M',
  STOP_LOSS_ORDER: 'S',
  STOP_LOSS_MARKET_ORDER: 'S',
  AT_AUCTION_LIMIT_ORDER: 'A',
  AT_AUCTION_MARKET_ORDER: 'A',
} as const satisfies Readonly<Record<string, OrderType>>;

export type StockOrderType = keyof typeof orderTypes;

export interface Draft {
  readonly account: Account;
  readonly stock: Stock;
  readonly side: StockSide;
  readonly type: OrderType;
  /** Where it was ordered by the bank's services. */
  readonly code?: StockOrderType;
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

/** As the services name the type of an order, and how far it has come. */
export const typeCodeOf = ({ code, type, stock }: Draft): StockOrderType =>
  code ??
  (
    {
      L: stock.market === 'HK' ? 'ENHANCED_LIMIT_ORDER' : 'NORMAL_LIMIT_ORDER',
      M: 'MARKET_ORDER',
      S: 'STOP_LOSS_ORDER',
      A: 'AT_AUCTION_LIMIT_ORDER',
    } as const
  )[type];

/** He asks for a price, and doesn't take whatever the share costs then. */
export const isPriced = (draft: Draft): boolean => !typeCodeOf(draft).endsWith('MARKET_ORDER');

export const statusCodeOf = ({ status, type }: StockOrder) => {
  if (status === 'EXECUTED') return 'FILLED';
  if (status === 'CANCELLED') return 'CANCELLED';
  if (status === 'EXPIRED') return 'UNSUCCESSFUL';
  if (type === 'S') return 'PRICE_MONITORING';
  return type === 'A' ? 'PENDING_EXECUTION' : 'OPEN';
};

export interface StockOrder extends Draft {
  readonly reference: string;
  readonly date: Day;
  quantity: Big;
  price: Big;
  status: OrderStatus;
  /** Where it was not carried out at once. */
  tradedOn?: Day;
  /** Missing where it was placed online. */
  readonly channel?: StockOrderChannel;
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
        account,
        stock,
        side: 'BUY',
        type: 'L',
        quantity: new Big(10),
        status: 'EXPIRED',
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
          ...(week % 5 === 2 && { channel: 'PHONE' }),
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
        order(90, {
          quantity: stock.quantity,
          price: books.cost(account, stock.code).div(stock.quantity).round(2),
          status: 'EXECUTED',
          channel: 'BRANCH',
        }),
      ];
    });
  };

/** What he can still sell: not what other orders are to sell. */
export function sellableIn(books: Books, account: Account, { code }: Stock, besides?: StockOrder): Big {
  return ordersIn(books, account)
    .filter(({ stock, side, status }) => stock.code === code && side === 'SELL' && status === 'PENDING')
    .filter((order) => order !== besides)
    .reduce((left, { quantity }) => left.minus(quantity), books.held(account, code));
}

/** The price that a customer asks for. That of a share below one can have four decimals. */
export const askedPrice = (sent: unknown): Big => plainDecimal(sent, 4);

type Priced = Pick<Draft, 'stock' | 'quantity' | 'price' | 'cash'>;

/** All amounts of an order are in the currency of the account that pays. */
export const worthOf = ({ stock, quantity, price, cash }: Priced): Big =>
  exchange(price.times(quantity), stock.currency, cash.currency);

interface Fee {
  readonly code: string;
  readonly name: string;
  /** Of what the shares are worth. */
  readonly share: string;
  /** Without them, it is taken everywhere. */
  readonly markets?: readonly string[];
}

const fees: readonly Fee[] = [
  { code: 'COMMISSION', name: 'Commission', share: '0.002' },
  { code: 'EXCHANGE_FEE', name: 'Exchange fee', share: '0.0001' },
  { code: 'STAMP_DUTY', name: 'Stamp duty', share: '0.001', markets: ['HK', 'SH', 'SZ'] },
  { code: 'SHANGHAI_HANDLING_FEE', name: 'Handling fee', share: '0.00004', markets: ['SH', 'SZ'] },
  { code: 'SECURITIES_MANAGEMENT_FEE', name: 'Securities fee', share: '0.00002', markets: ['SH', 'SZ'] },
];

/** What the bank, the exchange and the state take for it. */
export const feesOf = (order: Priced) =>
  fees
    .filter(({ markets }) => markets?.includes(order.stock.market) ?? true)
    .map(({ code, name, share }) => ({
      code,
      name,
      amount: rounded(worthOf(order).times(share), order.cash.currency),
    }));

const allFees = (order: Priced) => sum(feesOf(order).map(({ amount }) => amount));

const costOf = (order: Priced) => worthOf(order).plus(allFees(order));

/** By which trades it was carried out: a large order rarely finds all shares at once. Their fees are the order's. */
export function tradesOf(order: StockOrder) {
  if (order.status !== 'EXECUTED') return [];
  const { reference, quantity, stock } = order;
  const most = new Big(stock.lot ?? 100);
  const fees = feesOf(order);
  if (quantity.lte(most)) return [{ reference, quantity, fees }];
  const first = feesOf({ ...order, quantity: most });
  const rest = fees.map((fee, place) => ({ ...fee, amount: fee.amount.minus(first[place]?.amount ?? 0) }));
  return [
    { reference: `${reference}-1`, quantity: most, fees: first },
    { reference: `${reference}-2`, quantity: quantity.minus(most), fees: rest },
  ];
}

/** Refuses what can't be ordered, or changed to. */
export function checkOrder(books: Books, draft: Draft, before?: StockOrder): void {
  const { account, stock, side, type, quantity, price, trigger, cash, isOdd } = draft;
  if (!marketsOf(account).includes(stock.market))
    throw new Refusal('WRONG_MARKET', "With this account, you can't trade on this market.");
  if (
    quantity.lte(0) ||
    !quantity.eq(quantity.round()) ||
    (stock.lot && !isOdd && !quantity.mod(stock.lot).eq(0))
  )
    throw new Refusal(
      'WRONG_QUANTITY',
      `Please enter a whole number of shares${stock.lot ? `, in lots of ${stock.lot}` : ''}.`,
    );
  if (price.lte(0) || (type === 'S' && !trigger?.gt(0)))
    throw new Refusal('NO_PRICE', 'Please enter a price above zero.');
  if (type === 'S' && trigger?.gte(stock.price))
    throw new Refusal(
      'TRIGGER_REACHED',
      'The share has fallen to the price at which you want to sell. Please choose a lower one.',
    );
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

/** What one share was traded at: the market's price, but none that is worse than the order's. */
export function tradedAt({ side, stock, price }: StockOrder): Big {
  const now = new Big(stock.price);
  const isWorse = side === 'BUY' ? now.gt(price) : now.lt(price);
  return isWorse ? price : now;
}

/** Carries the order out if somebody takes it, or else keeps it. */
export function placeOrder(books: Books, draft: Draft): StockOrder {
  checkOrder(books, draft);
  // Read first: what was bought before shows by what he holds.
  const orders = known(books);
  const isDone = isTaken(draft);
  const reference = isDone ? trade(books, draft) : referenceFrom('E', books.newId());
  const order: StockOrder = { ...draft, reference, date: today(), status: isDone ? 'EXECUTED' : 'PENDING' };
  orders.unshift(order);
  reserve(order);
  return order;
}

/** A loan needs what it brings. */
export const isKeptOnceSold = (books: Books, { side, account, stock, quantity }: Draft): boolean =>
  side === 'SELL' && erodesMargin(books, { account, fund: stock, units: quantity });

/** What it brings arrives once the trade is settled, or is kept where a loan needs it. */
function trade(books: Books, draft: Draft, date = today()): string {
  const { side, stock, quantity, account, cash } = draft;
  const reference = books.trade({
    side: side === 'BUY' ? 'buy' : 'sell',
    code: stock.code,
    quantity,
    account,
    cash,
    date,
    isPending: side === 'SELL',
    ...(isKeptOnceSold(books, draft) && { description: keptSaleOf(stock.name) }),
  });
  const [amount, description] = [allFees(draft), `Fees for ${stock.name}`];
  if (amount.gt(0)) books.post({ from: cash, to: 'Quenlo', amount, description, isCharge: true, date });
  return reference;
}

/** The money for what is still to be bought can't be spent on anything else. */
function reserve(order: StockOrder): void {
  const { side, status, cash, reference, stock, date } = order;
  if (side === 'BUY' && status === 'PENDING')
    cash.ordered.set(reference, { name: stock.name, date, amount: costOf(order) });
}

const release = ({ cash, reference }: StockOrder): boolean => cash.ordered.delete(reference);

/** One that still waits, or a refusal. */
export function openOrder(books: Books, account: Account, reference: unknown): StockOrder {
  const order = ordersIn(books, account).find((one) => one.reference === reference);
  if (order?.status !== 'PENDING') throw new Refusal('NO_OPEN_ORDER', 'This order does not wait any longer.');
  return order;
}

/** It may have been cancelled since the change was reviewed. */
export function changeOrder(
  books: Books,
  order: StockOrder,
  change: Pick<Draft, 'quantity' | 'price'>,
): void {
  openOrder(books, order.account, order.reference);
  const changed: StockOrder = { ...order, ...change };
  checkOrder(books, changed, order);
  release(order);
  try {
    if (isTaken(changed)) {
      trade(books, changed);
      changed.status = 'EXECUTED';
      changed.tradedOn = today();
    }
    // A trade that is refused leaves the order as it was.
    Object.assign(order, changed);
  } finally {
    reserve(order);
  }
}

export const cancelOrder = (order: StockOrder): void => drop(order, 'CANCELLED');

/** The account that was to get their money is closed. */
export function cancelOrdersOf(books: Books, cash: Account): void {
  for (const order of known(books)) if (order.cash === cash && order.status === 'PENDING') cancelOrder(order);
}

/** Its money can be spent again. */
function drop(order: StockOrder, status: 'CANCELLED' | 'EXPIRED'): void {
  release(order);
  order.status = status;
}

/** Ends what has waited until its last day. An order for an auction takes part in that day's. */
export function closeOrders(books: Books): void {
  const over = known(books).filter(({ status, goodTill }) => status === 'PENDING' && goodTill < today());
  for (const order of over.toReversed()) {
    drop(order, 'EXPIRED');
    if (order.type === 'A') takeToAuction(books, order);
  }
}

/** It finds one price for all who take part: the market's. */
function takeToAuction(books: Books, order: StockOrder): void {
  const { side, price, stock, goodTill: day } = order;
  if (side === 'BUY' ? price.lt(stock.price) : price.gt(stock.price)) return;
  try {
    trade(books, order, day);
    order.status = 'EXECUTED';
    order.tradedOn = day;
  } catch (error) {
    // An account of his may be closed by now.
    if (!(error instanceof Refusal)) throw error;
    order.status = 'CANCELLED';
  }
}
