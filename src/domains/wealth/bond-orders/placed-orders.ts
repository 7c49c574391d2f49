/** What customers see of the orders that they have placed. */
import Big from 'big.js';
import { type Day, showDay, today } from '#base/days';
import { type MoneyFormat, showPercent } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { lookUp } from '#base/words';
import type { BondOrderRecord } from '../shared/bond-records';
import type { OrderTerms } from './road';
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

export const isWaiting = ({ orderStatus }: Pick<BondOrderRecord, 'orderStatus'>): boolean =>
  orderStatus === 'NEW' || orderStatus === 'PENDING_MODIFICATION';

/** An amount keeps its currency beside it, and a day its year. */
const inOneLine = (value: string) => value.replaceAll(' ', '\u00a0');

/** One value, or two where the second is known and another. */
export const between = (text: string, first: string, last = first): string =>
  last === first ? first : fillIn(text, { first: inOneLine(first), last: inOneLine(last) });

/** Where all stays as it is, there is nothing to confirm. */
export const isChanged = (order: BondOrderRecord, { amounts, ...terms }: OrderTerms): boolean =>
  !new Big(order.orderQuantity ?? 0).eq(amounts.quantity ?? 0) ||
  !new Big(order.orderPriceAmount ?? 0).eq(amounts.customerPrice ?? 0) ||
  order.goodTillDate !== terms.goodTillDate ||
  order.nightOrderFlag !== terms.nightOrderFlag ||
  terms.specialTransactionTypes.length > 0;

/** When the order is paid. Of one that waits, nobody knows the day yet. */
export const valueDateOf = (
  { valueDate, maxValueDate }: Pick<BondOrderRecord, 'valueDate' | 'maxValueDate'>,
  text: string,
): string | undefined =>
  valueDate && between(text, showDay(valueDate), maxValueDate && showDay(maxValueDate));

type Validity = Pick<BondOrderRecord, 'goodTillDate' | 'nightOrderFlag'>;

/** How long an order waits for its price. */
export function validityOf(
  { goodTillDate, nightOrderFlag }: Validity,
  { Txt_Day, Txt_GoodTill, Txt_IncNightOrd }: Texts['eBondsOrderFacts'],
): string {
  const until =
    !goodTillDate || goodTillDate <= today()
      ? Txt_Day
      : fillIn(Txt_GoodTill, { date: showDay(goodTillDate) });
  return nightOrderFlag ? `${until}, ${Txt_IncNightOrd}` : until;
}

/** "4.25% fixed, paid back on 15 Jun 2031". */
export function couponOf(
  { couponRate, securitySubtype, isPerpetual, maturityDate }: BondOrderRecord,
  words: Texts['eBondsOrderFacts'],
  format: MoneyFormat,
): string {
  const coupon = fillIn(lookUp(words.Coupons, securitySubtype, ''), {
    rate: showPercent(couponRate, format),
  });
  const end = isPerpetual ? words.Txt_Perpetual : maturityDate && words.Txt_Matures;
  return end ? fillIn(end, { coupon, date: showDay(maturityDate) }) : coupon;
}
