/** What a customer can change of an order for shares that waits, on screens and pages alike. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type Decimal, isPositive, type MoneyFormat, readTyped, showAmount, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { amountFact, type Fact, fact, feeFacts, type Money } from '../shared/stock-facts';
import { showCount } from '../shared/stock-lines';
import type {
  BrokerageSettlementAccount,
  PlacedStockOrder,
  ReviewedStockOrder,
  StockChangeWish,
  StockOrderRecord,
  StockOrderType,
  StockSide,
} from '../shared/stock-records';
import {
  faultsIn,
  hasFailed,
  purchasingPower,
  sellableIn,
  type StockDraft,
  type StockOrderForm,
  termsOf,
  totalIn,
  waitsForPrice,
  worthOf,
} from '../stock-trade/public';
import { priceOf } from './placed-orders';
import type { Texts } from './texts';

/** The order as it is, for the rules by which new ones are judged. */
export interface OrderBefore {
  readonly draft: StockDraft;
  readonly form: StockOrderForm;
  /** Of its shares, those that have been bought or sold already. */
  readonly traded: Decimal;
}

/** As it stands in the fields. */
export interface TypedChange {
  readonly price: string;
  readonly quantity: string;
}

/** What the bank makes of just this change. */
export interface ReviewedChange {
  readonly draft: StockDraft;
  readonly reply: ReviewedStockOrder;
}

const zero = '0' as Decimal;

/** The bank doesn't always tell who pays for an order. It alone knows then what he can spend. */
const unknownPayer: BrokerageSettlementAccount = {
  settlementAccountId: '',
  accountName: '',
  displayAccountNumber: '',
  currencyCode: '',
  receivables: [],
};

const tradedOf = ({
  unitCount = zero,
  tradeQuantity,
  balanceQuantity = unitCount,
}: StockOrderRecord): Decimal => tradeQuantity ?? less(unitCount, balanceQuantity);

const less = (one: Decimal, other: Decimal): Decimal => new Big(one).minus(other).toFixed() as Decimal;

/** What is still to be traded. */
const restOf = (draft: StockDraft, { traded }: Pick<OrderBefore, 'traded'>): StockDraft => ({
  ...draft,
  quantity: draft.quantity && less(draft.quantity, traded),
});

/** What the order still has set aside, money or shares, can be used for it again. */
export function orderBefore(order: StockOrderRecord, form: StockOrderForm): OrderBefore {
  const { accountId, settlementAccount: known, unitCount = zero } = order;
  const traded = tradedOf(order);
  // Of no other type or side could he change it.
  const [side, orderType] = [
    order.securityBrokerageTradeType as StockSide,
    order.securityBrokerageOrderType as StockOrderType,
  ];
  const account = form.accounts.find((one) => one.accountId === accountId);
  const settlementAccount =
    account?.settlementAccounts?.find((one) => one.settlementAccountId === known?.settlementAccountId) ??
    known ??
    unknownPayer;
  const draft: StockDraft = {
    side,
    orderType,
    price: order.price,
    quantity: unitCount,
    isOddLot: [unitCount, traded].some((count) => !new Big(count).mod(form.quote.lotSize).eq(0)),
    orderValidityDate: order.orderValidityDate ?? '',
    account,
    settlementAccount,
  };
  const waiting = less(unitCount, traded);
  if (side === 'SELL') {
    const sellable = new Big(sellableIn(draft, form)).plus(waiting).toFixed() as Decimal;
    return { draft, form: { ...form, sellable: { ...form.sellable, [accountId]: sellable } }, traded };
  }
  const { totalBuyingPower, currencyCode } = settlementAccount;
  const [rate, setAside] = [form.rates[currencyCode], worthOf({ ...draft, quantity: waiting }, form.quote)];
  if (!totalBuyingPower || !rate || !setAside) return { draft, form, traded };
  const power = new Big(totalBuyingPower).plus(new Big(setAside).div(rate)).toFixed(2) as Decimal;
  const payer = { ...settlementAccount, totalBuyingPower: power };
  return { draft: { ...draft, settlementAccount: payer }, form, traded };
}

export const typedOf = (
  { price, priceDecimals, unitCount }: StockOrderRecord,
  format: MoneyFormat,
): TypedChange => ({
  price: price ? showAmount(price, format, priceDecimals) : '',
  quantity: unitCount ? showCount(unitCount, { format }) : '',
});

/** The order as it will be. */
export const draftOf = (
  { draft }: OrderBefore,
  { price, quantity }: TypedChange,
  format: MoneyFormat,
): StockDraft => ({ ...draft, price: readTyped(price, format), quantity: readTyped(quantity, format) });

const isSame = (one: Decimal | undefined, other: Decimal | undefined): boolean =>
  one === other || (one !== undefined && other !== undefined && new Big(one).eq(other));

/** There is something to change, and nothing wrong with it. */
export function canReview(before: OrderBefore, draft: StockDraft): boolean {
  const isChanged =
    !isSame(before.draft.price, draft.price) || !isSame(before.draft.quantity, draft.quantity);
  return isChanged && Object.values(faultsIn(restOf(draft, before), before.form)).every((fault) => !fault);
}

/**
 * The quantity with a lot more or less. Nothing where none would be left, or where a purchase would cost all that the
 * account still has, besides what the order has set aside.
 */
export function stepped(draft: StockDraft, form: StockOrderForm, direction: 1 | -1): Decimal | undefined {
  const lot = draft.isOddLot ? 1 : form.quote.lotSize;
  const quantity = new Big(isPositive(draft.quantity) ? draft.quantity : 0)
    .plus(lot * direction)
    .toFixed() as Decimal;
  if (new Big(quantity).lte(0)) return undefined;
  if (direction < 0 || draft.side === 'SELL') return quantity;
  const { account, settlementAccount: payer } = draft;
  const left = account?.settlementAccounts?.find(
    (one) => one.settlementAccountId === payer?.settlementAccountId,
  );
  const power = purchasingPower(left ?? payer, form.rates);
  const cost = worthOf({ ...draft, quantity }, form.quote);
  return !power || !cost || new Big(power).gt(cost) ? quantity : undefined;
}

/** What is wrong with each field, in words. */
export function faultsOf(
  draft: StockDraft,
  before: OrderBefore,
  words: Texts['ModifyTrade200'],
  format: MoneyFormat,
): Partial<TypedChange> {
  const { form, traded } = before;
  const { price, quantity, amount } = faultsIn(restOf(draft, before), form);
  const { currencyCode, lotSize } = form.quote;
  const most = purchasingPower(draft.settlementAccount, form.rates);
  const held = new Big(sellableIn(draft, form)).plus(traded).toFixed();
  const fault = quantity === 'missing' && isPositive(draft.quantity) ? 'traded' : (quantity ?? amount);
  return {
    price: price && words.noPrice,
    quantity:
      fault &&
      fillIn(words[fault], {
        lot: showCount(lotSize, { format }),
        held: showCount(held, { format }),
        amount: withCurrency(currencyCode, showAmount(most, format, 2)),
      }),
  };
}

/** As the bank takes it. */
export const wishOf = (
  { orderReferenceNumber, minimumPrice }: StockOrderRecord,
  { orderType, price, quantity }: StockDraft,
): StockChangeWish => {
  const { isPriced, isStopLoss } = termsOf[orderType];
  return {
    orderReferenceNumber,
    unitCount: quantity ?? '',
    // With a loss to limit, the price that he names is the one at which it begins to sell.
    ...(isStopLoss && { stopLossPrice: price }),
    ...(isStopLoss && isPriced ? { minimumPrice } : (isPriced || isStopLoss) && { price }),
  };
};

interface ChangeTexts {
  readonly facts: Texts['TradeStatus250'];
  readonly change: Texts['ModifyTrade600'];
}

/** The order as it will be, what was otherwise, and what it will come to. */
export const changeFacts = (
  order: StockOrderRecord,
  reviewed: ReviewedChange,
  texts: ChangeTexts,
  utils: { readonly format: MoneyFormat; readonly formatCurrencyHelper: Money },
): readonly Fact[] => [
  ...changedFacts(order, reviewed, texts, utils.format),
  ...costFacts(reviewed, texts.change, utils),
];

export function changedFacts(
  order: StockOrderRecord,
  { draft }: Pick<ReviewedChange, 'draft'>,
  { facts: words, change }: ChangeTexts,
  format: MoneyFormat,
): readonly Fact[] {
  const beside = (now: string, before: string) =>
    now === before ? now : fillIn(change.Txt_Changed, { now, before });
  const price = (amount?: Decimal) => priceOf(order, amount, words, format);
  const count = (quantity?: string) => showCount(quantity, { format });
  return [
    fact(words.Lbl_Price, beside(price(draft.price), price(order.price))),
    fact(words.Lbl_Quantity, beside(count(draft.quantity), count(order.unitCount))),
  ].flat();
}

function costFacts(
  { draft, reply }: ReviewedChange,
  change: Texts['ModifyTrade600'],
  { format, formatCurrencyHelper: money }: { format: MoneyFormat; formatCurrencyHelper: Money },
): readonly Fact[] {
  const { tradeOrder, fees, totalTransactionAmount } = reply;
  const { localCurrencyCode: local, securityCurrencyCode: currency, fxRate } = tradeOrder;
  const total = totalIn(draft, reply, money);
  const label = total?.hasFees ? change.Lbl_Totals[draft.side] : change.Lbl_WithoutFees;
  return [
    // Without a total, it stands in its place.
    totalTransactionAmount
      ? amountFact(change.Lbl_Worth, currency, tradeOrder.securityCurrencyTransactionAmount, money)
      : [],
    fact(
      `${change.Txt_ModifyRecap_FXRate} (${local}/${currency})`,
      local === currency || !fxRate ? undefined : `1 = ${showAmount(fxRate, format)}`,
    ),
    feeFacts(fees, change, money),
    fact(termsOf[draft.orderType].isPriced ? label : fillIn(change.Txt_Estimate, { label }), total?.value),
  ].flat();
}

/** What has become of it, as far as the bank has said. */
export function outcomeOf(
  { securityBrokerageOrderType: type, orderValidityDate }: StockOrderRecord,
  placed: PlacedStockOrder | undefined,
  words: Pick<Texts['ModifyTrade700'], 'Txt_Changed' | 'Txt_Done' | 'Txt_Failed' | 'Txt_Taken'>,
): string {
  if (placed?.securitiesBrokerageOrderStatus === 'FILLED') return words.Txt_Done;
  if (hasFailed(placed)) return words.Txt_Failed;
  return orderValidityDate && waitsForPrice(type, placed)
    ? fillIn(words.Txt_Changed, { date: showDay(orderValidityDate) })
    : words.Txt_Taken;
}
