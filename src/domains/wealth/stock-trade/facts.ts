/** What the review and the result of an order tell of it. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type BankAmount, currencyDecimals, type Decimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import type { ReviewedStockOrder } from '../shared/stock-records';
import { type StockDraft, type StockOrderForm, termsOf } from './order';
import type { Texts } from './texts';

export interface Fact {
  readonly label: string;
  readonly value: string;
}

type Names = Texts['facts'];

/** An order, once the bank has told of its share. */
export type OrderInHand = StockDraft & { readonly form?: StockOrderForm };

/** A price has the decimals of its share. */
const priceIn = ({ form }: OrderInHand, price: BankAmount, { format }: Pick<AppUtils, 'format'>): string =>
  `${form?.quote.currencyCode ?? ''} ${showAmount(price, format, form?.quote.priceDecimals)}`;

/** Where the market sets it, that stands there. */
function pricesOf(order: OrderInHand, names: Names, utils: Pick<AppUtils, 'format'>): readonly Fact[] {
  const { isPriced, isStopLoss } = termsOf[order.orderType];
  const market =
    order.orderType === 'AT_AUCTION_MARKET_ORDER'
      ? names.Txt_PrevailingMarketPrice
      : names.Txt_AtAnyMarketPrice;
  const value = isPriced ? priceIn(order, order.price, utils) : market;
  return isStopLoss
    ? [
        { label: names.Lbl_StopLossPrice, value: priceIn(order, order.stopLossPrice, utils) },
        { label: names.Lbl_LowestSellingPrice, value },
      ]
    : [{ label: names.Lbl_Price, value }];
}

export const orderFacts = (
  order: OrderInHand,
  names: Names,
  utils: Pick<AppUtils, 'format'>,
): readonly Fact[] => [
  { label: names.Lbl_Type, value: names.Types[order.orderType] },
  { label: names.Lbl_Quantity, value: showAmount(order.quantity, utils.format) },
  ...pricesOf(order, names, utils),
  { label: names.Lbl_GoodTill, value: showDay(order.orderValidityDate) },
];

/** What the shares come to, what is taken for it, and what the account pays or gets. */
export function costFacts(
  { side }: Pick<StockDraft, 'side'>,
  { tradeOrder, fees, totalTransactionAmount }: ReviewedStockOrder,
  names: Names,
  { formatCurrencyHelper: money, format }: Pick<AppUtils, 'formatCurrencyHelper' | 'format'>,
): readonly Fact[] {
  const { securityCurrencyCode: foreign, localCurrencyCode: local, fxRate } = tradeOrder;
  return [
    { label: names.Lbl_Amount, value: money(foreign, tradeOrder.securityCurrencyTransactionAmount) },
    ...(foreign === local
      ? []
      : [
          {
            label: fillIn(names.Lbl_Exchanged, {
              currency: local,
              foreign,
              rate: showAmount(fxRate, format),
            }),
            value: money(local, tradeOrder.localCurrencyTransactionAmount),
          },
        ]),
    ...fees.map(({ securityBrokerageFeeType, feeCurrencyCode, feeAmount }) => ({
      label: names.Fees[securityBrokerageFeeType],
      value: money(feeCurrencyCode, feeAmount),
    })),
    { label: names.Lbl_Total[side], value: money(local, totalTransactionAmount) },
  ];
}

/** In the currency of the account. */
export const totalFees = ({ fees, tradeOrder }: ReviewedStockOrder): Decimal =>
  fees
    .reduce((total, { feeAmount }) => total.plus(feeAmount), new Big(0))
    .toFixed(currencyDecimals(tradeOrder.localCurrencyCode)) as Decimal;
