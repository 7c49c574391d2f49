/** What the bank takes as the amount and the price of an order for a bond. */
import Big from 'big.js';
import { now } from '#base/dates';
import { type Decimal, withCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import { showExactPrice, showNominal, showPrice, showUpTo } from './bond-prices';
import type { BondOrderRecord, BondOrderWish, BondRecord } from './bond-records';

export type BondSide = BondOrderWish['orderTransactionType'];

/** Less than the smallest order, or between two of its steps. */
export type AmountFault = 'tooLittle' | 'offStep';

/** @param whole All that a customer can sell of the bond: the bank takes it in one order, however little it is. */
export function amountFault(
  {
    minimumTradingLot: least = zero,
    lotSize: step = zero,
  }: Pick<BondRecord, 'minimumTradingLot' | 'lotSize'>,
  amount: Decimal | undefined,
  whole?: Decimal,
): AmountFault | undefined {
  if (amount && whole && new Big(amount).eq(whole)) return undefined;
  if (!amount || new Big(amount).lte(0) || new Big(amount).lt(least)) return 'tooLittle';
  return new Big(step).eq(0) || new Big(amount).minus(least).mod(step).eq(0) ? undefined : 'offStep';
}

/** What an order that waits sells may be all that the customer has left. */
export const wholeOf = ({
  orderTransactionType: side,
  orderQuantity,
}: Pick<BondOrderRecord, 'orderTransactionType' | 'orderQuantity'>): Decimal | undefined =>
  side === 'SELL' ? orderQuantity : undefined;

const zero = '0' as Decimal;

/** Takes a talk with the bank. */
export function isLarge(
  { limits }: Pick<BondRecord, 'limits'>,
  side: BondSide,
  amount: Decimal | undefined,
): boolean {
  const largest = limits[side]?.largestAmount;
  return amount !== undefined && largest !== undefined && new Big(amount).gt(largest);
}

type Prices = Pick<BondRecord, 'askPrice' | 'bidPrice' | 'limits'>;

/** At which the customer deals at once. Nothing where nobody deals in it now. */
export const priceNow = ({ askPrice, bidPrice }: Prices, side: BondSide): Decimal | undefined =>
  side === 'BUY' ? askPrice : bidPrice;

/** Of which time that price is: of now, where the bank doesn't say. */
export const priceTimeOf = (
  { askPriceTimestamp, bidPriceTimestamp }: Pick<BondRecord, 'askPriceTimestamp' | 'bidPriceTimestamp'>,
  side: BondSide,
): string | Date => (side === 'BUY' ? askPriceTimestamp : bidPriceTimestamp) || now();

/** The lowest at which he can ask to buy, or the highest at which he can ask to sell. Nothing where any will do. */
export function farthestPrice(bond: Prices, side: BondSide): Decimal | undefined {
  const [now, band] = [priceNow(bond, side), bond.limits[side]?.priceBand];
  if (!now || !band) return undefined;
  return (side === 'BUY' ? new Big(now).minus(band) : new Big(now).plus(band)).toFixed() as Decimal;
}

const isBeyond = (price: Decimal, edge: Decimal, side: BondSide) =>
  side === 'BUY' ? new Big(price).lt(edge) : new Big(price).gt(edge);

/**
 * "waits": for somebody who takes it at that price. "tooFar": nobody will. "needless": he does better right now.
 * "missing": there is no such price.
 */
export function priceFault(
  bond: Prices,
  side: BondSide,
  price: Decimal | undefined,
): 'waits' | 'tooFar' | 'needless' | 'missing' | undefined {
  if (!price || new Big(price).lte(0)) return 'missing';
  const [now, farthest] = [priceNow(bond, side), farthestPrice(bond, side)];
  if (farthest && isBeyond(price, farthest, side)) return 'tooFar';
  if (!now) return 'waits';
  if (new Big(price).eq(now)) return undefined;
  return isBeyond(price, now, side) ? 'waits' : 'needless';
}

/** What there is to say of his price. "none": nobody deals in the bond now. */
export const priceNote = (bond: Prices, side: BondSide, price: Decimal | undefined) =>
  priceNow(bond, side) ? (priceFault(bond, side, price) ?? 'now') : 'none';

/** What the customer asks for. */
export interface BondAmounts {
  readonly quantity?: Decimal;
  readonly customerPrice?: Decimal;
}

export const isPossible = (
  bond: BondRecord,
  side: BondSide,
  { quantity, customerPrice }: BondAmounts,
  whole?: Decimal,
): boolean =>
  !amountFault(bond, quantity, whole) &&
  !['tooFar', 'missing'].includes(priceFault(bond, side, customerPrice) ?? '');

/** The bank's limits, and today's price, as customers read them. What it hasn't set has no words. */
export function limitsOf(bond: BondRecord, side: BondSide, utils: Pick<AppUtils, 'format'>) {
  const currency = bond.securityCurrencyCode;
  const farthest = farthestPrice(bond, side);
  return {
    minimum: showNominal(currency, bond.minimumTradingLot, utils),
    increment: bond.lotSize && withCurrency(currency, showUpTo(3, bond.lotSize, utils)),
    largest: showNominal(currency, bond.limits[side]?.largestAmount, utils),
    price: showPrice(currency, priceNow(bond, side), utils),
    // Rounded, it might be one that the bank refuses.
    farthest: farthest && showExactPrice(currency, farthest, utils),
  };
}
