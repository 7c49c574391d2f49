/** What the review and the result of an order tell of it. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type BankAmount, showAmount, withCurrency } from '#base/money';
import { fillIn, fillInName, joined } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import { amountFact, type Fact, feeFacts, type Money } from '../shared/stock-facts';
import { showSharePrice } from '../shared/stock-lines';
import type { PlacedStockOrder, ReviewedStockOrder, StockOrderCosts } from '../shared/stock-records';
import { type StockDraft, type StockOrderForm, termsOf, worthOf } from './order';
import type { Texts } from './texts';

type Names = Texts['facts'];

/** An order, once the bank has told of its share. */
export type OrderInHand = StockDraft & {
  readonly form?: StockOrderForm;
  readonly reviewed?: ReviewedStockOrder;
  readonly placing: { readonly reply?: PlacedStockOrder };
};

const priceIn = ({ form }: OrderInHand, price: BankAmount, utils: Pick<AppUtils, 'format'>): string =>
  withCurrency(form?.quote.currencyCode ?? '', showSharePrice(price, form?.quote ?? {}, utils));

/** The review and the result have words of their own for the prices of an order. */
interface PriceNames {
  readonly price: string;
  readonly stopLossPrice: string;
  readonly lowestSellingPrice: string;
}

export const recapNames = (texts: Texts['TradeNow600']): PriceNames => ({
  price: texts.Txt_TradeRecap_Price,
  stopLossPrice: texts.Txt_TradeRecap_StopLossPrice,
  lowestSellingPrice: texts.Txt_TradeRecap_LowestSellingPrice,
});

export const confirmNames = (texts: Texts['TradeNow700']): PriceNames => ({
  price: texts.Txt_TradeConfirm_Price,
  stopLossPrice: texts.Txt_TradeConfirm_StopLossPrice,
  lowestSellingPrice: texts.Txt_TradeConfirm_LowestSellingPrice,
});

/** Stands in for a price that nobody has named. */
export const marketPriceOf = ({ orderType }: Pick<StockDraft, 'orderType'>, names: Names): string =>
  orderType === 'AT_AUCTION_MARKET_ORDER' ? names.Txt_PrevailingMarketPrice : names.Txt_AtAnyMarketPrice;

function pricesOf(
  order: OrderInHand,
  names: Names,
  labels: PriceNames,
  utils: Pick<AppUtils, 'format'>,
): readonly Fact[] {
  const { isPriced, isStopLoss } = termsOf[order.orderType];
  const value = isPriced ? priceIn(order, order.price, utils) : marketPriceOf(order, names);
  return isStopLoss
    ? [
        { title: labels.stopLossPrice, value: priceIn(order, order.stopLossPrice, utils) },
        { title: labels.lowestSellingPrice, value },
      ]
    : [{ title: labels.price, value }];
}

export const orderFacts = (
  order: OrderInHand,
  names: Names,
  labels: PriceNames,
  utils: Pick<AppUtils, 'format'>,
): readonly Fact[] => [
  {
    title: names.Lbl_Type,
    value: joined(' · ', names.Types[order.orderType], order.isOddLot && names.Txt_OddLot),
  },
  { title: names.Lbl_Quantity, value: showAmount(order.quantity, utils.format) },
  ...pricesOf(order, names, labels, utils),
  { title: names.Lbl_GoodTill, value: showDay(order.orderValidityDate) },
];

/**
 * What it will come to, or has. At the market's price, the bank can only estimate that before the order, and nobody knows
 * it from then on until it is carried out.
 */
export function costsOf({ orderType, reviewed, placing }: OrderInHand): StockOrderCosts | undefined {
  const { reply } = placing;
  const isKnown = !reply || termsOf[orderType].isPriced || reply.securitiesBrokerageOrderStatus === 'FILLED';
  return isKnown && reviewed ? { ...reviewed, ...reply } : undefined;
}

/** What the shares come to, what is taken for it, and what he pays or gets. */
export function costFacts(
  order: OrderInHand,
  names: Names,
  utils: Pick<AppUtils, 'formatCurrencyHelper' | 'format'>,
): readonly Fact[] {
  const costs = costsOf(order);
  if (!costs) return [];
  const { formatCurrencyHelper: money, format } = utils;
  const { tradeOrder, fees, totalTransactionAmount } = costs;
  const { securityCurrencyCode: foreign, localCurrencyCode: local, fxRate } = tradeOrder;
  return [
    // Without a total, it stands in its place.
    totalTransactionAmount
      ? amountFact(names.Lbl_Amount, foreign, tradeOrder.securityCurrencyTransactionAmount, money)
      : [],
    foreign === local || !fxRate
      ? []
      : amountFact(
          fillIn(names.Lbl_Exchanged, { currency: local, foreign, rate: showAmount(fxRate, format) }),
          local,
          tradeOrder.localCurrencyTransactionAmount,
          money,
        ),
    feeFacts(fees, names, money),
    totalFact(order, names, utils) ?? [],
  ].flat();
}

/** Before an order at the market's price, an amount is called what it is. */
function nameOf({ orderType, placing }: OrderInHand, label: string, names: Names): string {
  const { isPriced, isStopLoss } = termsOf[orderType];
  if (isPriced || placing.reply) return label;
  return fillInName(isStopLoss ? names.Txt_StopLossEstimate : names.Txt_Estimate, { label });
}

/**
 * What an order comes to, in the share's currency, and in that of the account. Where the bank doesn't say what it is with
 * the fees, what the shares come to at the customer's own price. Nothing where only the market knows that.
 */
export function totalIn(
  order: StockDraft,
  costs: StockOrderCosts,
  money: Money,
): { readonly value: string; readonly hasFees: boolean } | undefined {
  const { tradeOrder, totalTransactionAmount } = costs;
  const { securityCurrencyCode: currency, localCurrencyCode: local } = tradeOrder;
  const ownWorth = termsOf[order.orderType].isPriced ? worthOf(order, {}) : undefined;
  const amount = totalTransactionAmount ?? tradeOrder.securityCurrencyTransactionAmount ?? ownWorth;
  if (!amount) return undefined;
  const hasFees = totalTransactionAmount !== undefined;
  const moved = hasFees && local !== currency ? movedBy(order, costs) : undefined;
  return { value: joined(' · ', money(currency, amount), moved && money(local, moved)), hasFees };
}

/** What leaves the account, or comes there. Nothing where the bank doesn't name the fees in its currency. */
function movedBy({ side }: StockDraft, { tradeOrder, fees }: StockOrderCosts): Big | undefined {
  const { localCurrencyCode: local, localCurrencyTransactionAmount: worth } = tradeOrder;
  const taken = fees.flatMap((fee) => (fee.feeCurrencyCode === local && fee.feeAmount) || []);
  if (!worth || taken.length === 0 || taken.length < fees.length) return undefined;
  return taken.reduce((sum, fee) => (side === 'BUY' ? sum.plus(fee) : sum.minus(fee)), new Big(worth));
}

/** @param label of the amount that he pays or gets. */
export function totalFact(
  order: OrderInHand,
  names: Names,
  { formatCurrencyHelper: money }: Pick<AppUtils, 'formatCurrencyHelper'>,
  label = names.Lbl_Total[order.side],
): Fact | undefined {
  const costs = costsOf(order);
  const total = costs && totalIn(order, costs, money);
  return (
    total && {
      title: nameOf(order, total.hasFees ? label : names.Lbl_WithoutFees, names),
      value: total.value,
    }
  );
}
