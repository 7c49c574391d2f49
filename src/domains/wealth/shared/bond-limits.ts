/** What the bank takes as the amount and the price of an order for a bond. */
import Big from 'big.js';
import { type Decimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import type { BondOrderWish, BondRecord } from './bond-records';

export type BondSide = BondOrderWish['orderTransactionType'];

/** Less than the smallest order, or between two of its steps. */
export type AmountFault = 'tooLittle' | 'offStep';

export function amountFault(
  { minimumTradingLot, lotSize }: Pick<BondRecord, 'minimumTradingLot' | 'lotSize'>,
  amount: Decimal | undefined,
): AmountFault | undefined {
  if (!amount || new Big(amount).lt(minimumTradingLot)) return 'tooLittle';
  return new Big(amount).minus(minimumTradingLot).mod(lotSize).eq(0) ? undefined : 'offStep';
}

/** Takes a talk with the bank. */
export const isLarge = (
  { largeAmountLimit }: Pick<BondRecord, 'largeAmountLimit'>,
  amount: Decimal | undefined,
): boolean => amount !== undefined && new Big(amount).gt(largeAmountLimit);

type Prices = Pick<BondRecord, 'askPrice' | 'bidPrice' | 'priceBand'>;

/** At which the customer deals at once. */
export const priceNow = ({ askPrice, bidPrice }: Prices, side: BondSide): Decimal =>
  side === 'BUY' ? askPrice : bidPrice;

/** The lowest at which he can ask to buy, or the highest at which he can ask to sell. */
export const farthestPrice = (bond: Prices, side: BondSide): Decimal => {
  const now = new Big(priceNow(bond, side));
  return (side === 'BUY' ? now.minus(bond.priceBand) : now.plus(bond.priceBand)).toFixed() as Decimal;
};

const isBeyond = (price: Decimal, edge: Decimal, side: BondSide) =>
  side === 'BUY' ? new Big(price).lt(edge) : new Big(price).gt(edge);

/** "waits": for somebody who takes it at that price. "tooFar": nobody will. "needless": he does better right now. */
export function priceFault(
  bond: Prices,
  side: BondSide,
  price: Decimal | undefined,
): 'waits' | 'tooFar' | 'needless' | undefined {
  if (!price || isBeyond(price, farthestPrice(bond, side), side)) return 'tooFar';
  const now = priceNow(bond, side);
  if (new Big(price).eq(now)) return undefined;
  return isBeyond(price, now, side) ? 'waits' : 'needless';
}

/** What the customer asks for. */
export interface BondAmounts {
  readonly quantity?: Decimal;
  readonly customerPrice?: Decimal;
}

export const isPossible = (
  bond: BondRecord,
  side: BondSide,
  { quantity, customerPrice }: BondAmounts,
): boolean => !amountFault(bond, quantity) && priceFault(bond, side, customerPrice) !== 'tooFar';

/** A text with the bank's limits in it. */
export function withLimits(
  text: string,
  bond: BondRecord,
  side: BondSide,
  { format, formatCurrencyHelper }: Pick<AppUtils, 'format' | 'formatCurrencyHelper'>,
): string {
  const currency = bond.securityCurrencyCode;
  const whole = (amount: Decimal) => `${currency} ${showAmount(amount, format, 0)}`;
  return fillIn(text, {
    minimum: whole(bond.minimumTradingLot),
    increment: whole(bond.lotSize),
    largest: whole(bond.largeAmountLimit),
    price: formatCurrencyHelper(currency, priceNow(bond, side)),
    farthest: formatCurrencyHelper(currency, farthestPrice(bond, side)),
  });
}
