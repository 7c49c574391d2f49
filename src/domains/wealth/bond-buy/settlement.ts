/** From where customers pay for bonds, and what these bring them. */
import Big from 'big.js';
import { type Decimal, isPositive } from '#base/money';
import type { BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import type { SettlementAccount } from '../shared/fund-records';

/** Those in the first of these currencies in which he has an account stand on top. All others stay in their order. */
export function preferring<Account extends Pick<SettlementAccount, 'currencyCode'>>(
  accounts: readonly Account[],
  currencies: readonly (string | undefined)[],
): readonly Account[] {
  const preferred = currencies.find((currency) =>
    accounts.some(({ currencyCode }) => currencyCode === currency),
  );
  const rank = ({ currencyCode }: Account) => Number(currencyCode !== preferred);
  return accounts.toSorted((one, other) => rank(one) - rank(other));
}

/**
 * In the account's currency, at today's rate: what an order comes to if it waits until its last day, as far as the bank
 * says so.
 */
export const mostSettled = ({
  settlementAmount,
  totalAmount,
  maximumSettleAmount,
}: Pick<ReviewedBondOrder, 'settlementAmount' | 'totalAmount' | 'maximumSettleAmount'>): Big | undefined => {
  if (!settlementAmount) return undefined;
  const least = new Big(settlementAmount);
  return isPositive(totalAmount) && maximumSettleAmount
    ? least.times(maximumSettleAmount).div(totalAmount)
    : least;
};

type Earning = Pick<
  BondRecord,
  'couponRate' | 'estimatedAnnualCoupon' | 'minimumTradingLot' | 'securitySubtype'
>;

/**
 * What so much of a bond brings in a year, if the bank says that it brings something. The rate tells it of any amount;
 * without one, what the bank says is for the smallest order.
 */
export function couponFor(
  { couponRate, estimatedAnnualCoupon: coupon, minimumTradingLot: least, securitySubtype }: Earning,
  quantity: Decimal | undefined,
): Decimal | undefined {
  if (!coupon || !quantity || securitySubtype === 'ZERO_COUPON') return undefined;
  const all = new Big(quantity);
  if (isPositive(couponRate)) return all.times(couponRate).div(100).toFixed(2) as Decimal;
  return isPositive(least) ? (all.times(coupon).div(least).toFixed(2) as Decimal) : undefined;
}
