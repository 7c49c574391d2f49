/** What customers see of the orders that they have placed. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import { type Decimal, type MoneyFormat, showPercent } from '#base/money';
import { fillIn, holdsWords, joined } from '#base/text';
import { lookUp } from '#base/words';
import { showBondDay } from '../shared/bond-days';
import type { BondInstruction, BondOrderRecord } from '../shared/bond-records';
import { stageOf, type Standing, statusWord } from '../shared/bond-stages';
import type { OrderChange } from './road';
import type { Texts } from './texts';

export interface OrderDay {
  /** Missing where the bank doesn't say. */
  readonly day: Day | undefined;
  readonly orders: readonly BondOrderRecord[];
}

/** The latest day first, each with its orders in the bank's order. */
export function byDay(orders: readonly BondOrderRecord[]): readonly OrderDay[] {
  const days = new Map<Day | undefined, BondOrderRecord[]>();
  for (const order of orders) {
    const day = order.tradeDate || undefined;
    days.set(day, [...(days.get(day) ?? []), order]);
  }
  return [...days]
    .map(([day, own]) => ({ day, orders: own }))
    .toSorted((one, other) => (other.day ?? '').localeCompare(one.day ?? ''));
}

/** By who owes the money. */
export const named = (order: BondOrderRecord): BondOrderRecord => ({
  ...order,
  securityName: order.issuerName ?? '',
});

export const matches = (order: BondOrderRecord, keyword: string): boolean =>
  holdsWords(
    [order.securityCode, order.securityName, order.isinNumber, order.orderReferenceId].join(' '),
    keyword,
  );

const statuses = {
  NEW: 'Txt_OrderStatus_OrdSt_New',
  PROCESSING: 'Txt_OrderStatus_OrdSt_Processing',
  PENDINGEXECUTION: 'Txt_OrderStatus_OrdSt_PendingExe',
  PENDINGMODIFICATION: 'Txt_OrderStatus_OrdSt_PendingMod',
  EXECUTED: 'Txt_OrderStatus_OrdSt_Executed',
  CANCELLED: 'Txt_OrderStatus_OrdSt_Cancelled',
  EXPIRED: 'Txt_OrderStatus_OrdSt_Expired',
  REJECTED: 'Txt_OrderStatus_OrdSt_Rejected',
} as const;

/** A word that the app doesn't know shows as the bank writes it. */
export const statusOf = (order: Standing, texts: Texts['eBondsOrderStatus_100']): string => {
  const known = lookUp(statuses, statusWord(order), undefined);
  return known ? texts[known] : (order.orderStatus ?? '').replaceAll('_', ' ').toLowerCase();
};

/** An amount keeps its currency beside it, and a day its year. */
const inOneLine = (value: string) => value.replaceAll(' ', '\u00a0');

/** One value, or two where the second is known and another. */
export const between = (to: string, first: string, last = first): string =>
  last === first ? first : `${inOneLine(first)} ${to} ${inOneLine(last)}`;

const isEqual = (one: Decimal | undefined, other: Decimal | undefined): boolean =>
  one && other ? new Big(one).eq(other) : one === other;

/** Where all stays as it is, there is nothing to confirm. */
export const isChanged = ({ before, terms }: Pick<OrderChange, 'before' | 'terms'>): boolean =>
  !isEqual(before.amounts.quantity, terms.amounts.quantity) ||
  !isEqual(before.amounts.customerPrice, terms.amounts.customerPrice) ||
  before.goodTillDate !== terms.goodTillDate ||
  before.nightOrderFlag !== terms.nightOrderFlag ||
  terms.specialTransactionTypes.length > 0;

/**
 * When the order is paid. Of one that waits until a later day, nobody knows the day yet, and of one that waits in a way
 * that the app doesn't know, not even the last.
 */
export function valueDateOf(
  {
    valueDate,
    maxValueDate,
    orderDuration,
    orderStatus,
  }: Pick<BondOrderRecord, 'valueDate' | 'maxValueDate' | 'orderDuration' | 'orderStatus'>,
  to: string,
): string | undefined {
  if (!valueDate || (orderDuration && !['DAY', 'GTD'].includes(orderDuration))) return undefined;
  const isKnown = orderDuration === 'DAY' || (orderDuration && stageOf({ orderStatus }) === 'done');
  const last = isKnown ? undefined : maxValueDate;
  return between(to, showBondDay(valueDate), last && showBondDay(last));
}

const withTwoDecimals = (rate: Decimal | undefined) => rate && (new Big(rate).toFixed(2) as Decimal);

/**
 * How the order will be, as long as a change of it has to be made. What the change doesn't say stays as it is.
 */
export const withInstruction = (order: BondOrderRecord, change: BondInstruction): BondOrderRecord => ({
  ...order,
  orderQuantity: change.orderQuantity ?? order.orderQuantity,
  yieldToMaturity: withTwoDecimals(change.yieldToMaturity) ?? order.yieldToMaturity,
  yieldToCall: withTwoDecimals(change.yieldToCall) ?? order.yieldToCall,
});

type DurationWords = Pick<
  Texts['eBondsOrderFacts'],
  'Txt_Day' | 'Txt_GoodTill' | 'Txt_Later' | 'Txt_IncNightOrd'
>;
type Validity = Partial<Pick<BondOrderRecord, 'goodTillDate' | 'orderDuration' | 'nightOrderFlag'>>;

/** How long an order waits for its price, as far as the bank says so. */
export function validityOf(
  { goodTillDate, orderDuration, nightOrderFlag }: Validity,
  { Txt_Day, Txt_GoodTill, Txt_Later, Txt_IncNightOrd }: DurationWords,
): string {
  const later = goodTillDate ? `${Txt_GoodTill} ${showBondDay(goodTillDate)}` : Txt_Later;
  const known = goodTillDate && (goodTillDate > today() ? 'GTD' : 'DAY');
  const until = lookUp({ DAY: Txt_Day, GTD: later }, known || orderDuration, undefined);
  return joined(' ', until, nightOrderFlag && Txt_IncNightOrd);
}

/** "4.25% fixed, paid back on 15 Jun 2031". */
export function couponOf(
  { couponRate, securitySubtype, isPerpetual, maturityDate }: BondOrderRecord,
  { Txt_Matures, Txt_Perpetual }: Texts['eBondsOrderFacts'],
  texts: Texts['eBondsOrderDetails_100'],
  format: MoneyFormat,
): string {
  const type = lookUp(texts, `Txt_eBondsProductDetails_${securitySubtype ?? ''}`, undefined);
  const rate = securitySubtype === 'ZERO_COUPON' ? undefined : showPercent(couponRate, format);
  const end = maturityDate && fillIn(Txt_Matures, { date: showBondDay(maturityDate) });
  return joined(', ', joined(' ', rate, type), isPerpetual ? Txt_Perpetual : end);
}
