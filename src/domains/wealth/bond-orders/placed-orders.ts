/** What customers see of the orders that they have placed. */
import Big from 'big.js';
import { type Day, showDay, today } from '#base/days';
import { type Decimal, type MoneyFormat, showPercent } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { type Fact, fact } from '../bond-detail/public';
import type { BondAmounts } from '../shared/bond-limits';
import type { BondCosts, BondOrderRecord } from '../shared/bond-records';
import type { OrderTerms } from './road';
import type { Texts } from './texts';

declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** Orders show who owes the money, in place of what the bond is called. */
    readonly ISSWAPISSUENAMESUPPORT?: boolean;
  }
}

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
  securityName: order.issuerName,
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

/** The price of an order as it is reviewed, and beside it his own, where the market's is better for him. */
export function pricesOf(
  { quantity, customerPrice }: BondAmounts,
  { principalAmount }: Pick<BondCosts, 'principalAmount'>,
  { Price, Limit }: Texts['orderFacts'],
  money: (amount: Decimal) => string,
): readonly Fact[] {
  if (!quantity || !customerPrice) return [];
  const price = new Big(principalAmount).times(100).div(quantity).toFixed(2) as Decimal;
  return [
    fact(Price, money(price)),
    fact(Limit, new Big(price).eq(customerPrice) ? undefined : money(customerPrice)),
  ].flat();
}

/** Where all stays as it is, there is nothing to confirm. */
export const isChanged = (order: BondOrderRecord, { amounts, ...terms }: OrderTerms): boolean =>
  !new Big(order.orderQuantity).eq(amounts.quantity ?? 0) ||
  !new Big(order.orderPriceAmount).eq(amounts.customerPrice ?? 0) ||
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
  { Txt_Day, Txt_GoodTill, Txt_IncNightOrd }: Texts['orderFacts'],
): string {
  const until = goodTillDate <= today() ? Txt_Day : fillIn(Txt_GoodTill, { date: showDay(goodTillDate) });
  return nightOrderFlag ? `${until}, ${Txt_IncNightOrd}` : until;
}

/** "4.25% fixed, paid back on 15 Jun 2031". */
export function couponOf(
  { couponRate, securitySubtype, maturityDate }: BondOrderRecord,
  words: Texts['orderFacts'],
  format: MoneyFormat,
): string {
  const coupon = fillIn(words.Coupons[securitySubtype], { rate: showPercent(couponRate, format) });
  return fillIn(maturityDate ? words.Txt_Matures : words.Txt_Perpetual, {
    coupon,
    date: showDay(maturityDate ?? ''),
  });
}
