/** What customers see of the orders for shares that they have placed, on screens and pages alike. */
import { showDay } from '#base/days';
import { type BankAmount, type Decimal, type MoneyFormat, showAmount, withCurrency } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { type Fact, fact } from '../shared/stock-facts';
import { spelt } from '../shared/stock-speech';
import { showCount, showSharePrice } from '../shared/stock-lines';
import type { OrderKind, StockOrderRecord, StockOrderStatus } from '../shared/stock-records';
import type { Texts } from './texts';

/** Orders are looked for by groups of statuses. Each goes by the name of its first. */
export const orderStatusRules: Readonly<Record<OrderKind, readonly (readonly StockOrderStatus[])[]>> = {
  current: [
    ['OPEN', 'PENDING_EXECUTION', 'PRICE_MONITORING'],
    ['PARITALLY_FILLED'],
    ['PROCESSING', 'PNO'],
    ['PENDING_RETIRAL'],
  ],
  past: [['FILLED'], ['CANCELLED'], ['UNSUCCESSFUL']],
};

/**
 * Loses the grouping and keeps the order: "past" gives FILLED, CANCELLED, UNSUCCESSFUL, and
 * "current" starts with the three statuses that share the name of OPEN.
 */
export const statusesOf = (kind: OrderKind): readonly StockOrderStatus[] => orderStatusRules[kind].flat();

type Words = Texts['TradeStatus250'];

/** Where the market sets the price, nobody has named one. */
export const priceOf = (
  order: Pick<StockOrderRecord, 'currencyCode' | 'priceDecimals'>,
  price: BankAmount,
  { Txt_Prevailing }: Pick<Words, 'Txt_Prevailing'>,
  format: MoneyFormat,
): string =>
  price ? withCurrency(order.currencyCode, showSharePrice(price, order, { format })) : Txt_Prevailing;

/** The order's own, for screen readers: "U , S , D, 52.10". */
export const priceInWords = (
  { currencyCode, price, priceDecimals }: StockOrderRecord,
  { Txt_Prevailing }: Pick<Words, 'Txt_Prevailing'>,
  format: MoneyFormat,
): string => (price ? `${spelt(currencyCode)}, ${showAmount(price, format, priceDecimals)}` : Txt_Prevailing);

/** "Purchase of 40 at USD 52.10" */
export function summaryOf(order: StockOrderRecord, words: Words, format: MoneyFormat): string {
  const { securityBrokerageTradeType: side, unitCount, price } = order;
  // The side picks the sentence, and a side without one of its own takes OTHER. A missing price
  // reads Txt_AtPrevailing here, handed to priceOf under the name Txt_Prevailing, because within a
  // sentence it needs other words than in a row by itself.
  return fillIn(lookUp(words.Txt_Summaries, side, words.Txt_Summaries.OTHER), {
    quantity: showCount(unitCount, { format }),
    price: priceOf(order, price, { Txt_Prevailing: words.Txt_AtPrevailing }, format),
  });
}

/** One that the app doesn't know shows as the bank calls it. */
export const statusOf = (
  { securitiesBrokerageOrderStatus: status }: Pick<StockOrderRecord, 'securitiesBrokerageOrderStatus'>,
  { Statuses }: Pick<Words, 'Statuses'>,
): string | undefined => lookUp(Statuses, status, status && asWords(status));

/** "NOT_TRADED" as "Not traded". */
const asWords = (code: string): string =>
  code.charAt(0).toUpperCase() + code.slice(1).toLowerCase().replaceAll('_', ' ');

/**
 * The rows appear in the order of this list. The detail screen tracks them by title, so no two
 * facts of one order may share a title. At the end flat() takes away one level of nesting, so a
 * fact that comes as an empty list leaves no row.
 */
export function factsOf(order: StockOrderRecord, words: Words, format: MoneyFormat): readonly Fact[] {
  const { securityBrokerageTradeType: side, settlementAccount: account, stopLossPrice } = order;
  // A missing quantity stays undefined, so that fact gets no text for it and showCount is never
  // called without a number.
  const count = (quantity?: Decimal) => quantity && showCount(quantity, { format });
  const money = (price: BankAmount) => priceOf(order, price, words, format);
  return [
    fact(words.Lbl_Status, statusOf(order, words)),
    fact(words.Lbl_Side, lookUp(words.Sides, side, undefined)),
    fact(words.Lbl_Type, lookUp(words.Types, order.securityBrokerageOrderType, undefined)),
    fact(words.Lbl_Price, money(order.price)),
    fact(words.Lbl_Trigger, stopLossPrice && money(stopLossPrice)),
    fact(words.Lbl_Quantity, count(order.unitCount)),
    fact(words.Txt_OrderStatus_FilledQuantity, count(order.tradeQuantity)),
    fact(words.Txt_OrderStatus_UnfilledQuantity, count(order.balanceQuantity)),
    fact(words.Txt_OrderStatus_AvgExePrice, order.averageExecutedPrice && money(order.averageExecutedPrice)),
    fact(words.Lbl_Channel, lookUp(words.Channels, order.orderChannel, undefined)),
    fact(words.Lbl_Ordered, order.orderDate && showDay(order.orderDate)),
    fact(words.Lbl_GoodTill, order.orderValidityDate && showDay(order.orderValidityDate)),
    fact(lookUp(words.Lbl_Accounts, side, words.Lbl_Accounts.OTHER), accountLabel(account)),
    fact(words.Lbl_Reference, order.orderReferenceNumber),
  ].flat();
}
