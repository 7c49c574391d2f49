/** What the bank takes as the amount and the price of an order for a bond. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { BondRecord } from './bond-records';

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

/** At which the customer can ask to buy. */
export const lowestPrice = ({ askPrice, priceBand }: Pick<BondRecord, 'askPrice' | 'priceBand'>): Decimal =>
  new Big(askPrice).minus(priceBand).toFixed() as Decimal;
