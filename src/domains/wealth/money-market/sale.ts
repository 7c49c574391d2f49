/** Money-market funds are sold by an amount of money, which the bank knows as units. */
import Big, { type RoundingMode } from 'big.js';
import { currencyDecimals, type Decimal } from '#base/money';
import { needed } from '#core/calls/reply';
import type { FundHolding } from '../shared/fund-sales';

const priceOf = ({ netAssetValueAmount }: FundHolding): Decimal => needed(netAssetValueAmount);

const money = (amount: Big, { currencyCode }: FundHolding, rounding: RoundingMode): Decimal => {
  const decimals = currencyDecimals(currencyCode);
  return amount.round(decimals, rounding).toFixed(decimals) as Decimal;
};

export const availableAmount = (holding: FundHolding): Decimal =>
  money(new Big(holding.unitHeld).times(priceOf(holding)), holding, Big.roundDown);

/** Rounded up, it is worth the units that the fund takes back at least. */
export const leastAmount = (holding: FundHolding): Decimal =>
  money(new Big(holding.minimumUnitsForRedemption).times(priceOf(holding)), holding, Big.roundUp);

/** Both ends count. Whoever has less than the least can still sell all of it. */
export function faultIn(amount: Decimal, holding: FundHolding): 'tooMuch' | 'tooLittle' | undefined {
  if (new Big(amount).gt(availableAmount(holding))) return 'tooMuch';
  return new Big(amount).lt(leastAmount(holding)) ? 'tooLittle' : undefined;
}

/** For all that there is, no rest stays behind. */
export const unitsFor = (amount: Decimal, holding: FundHolding): Decimal =>
  new Big(amount).eq(availableAmount(holding))
    ? holding.unitHeld
    : (new Big(amount).div(priceOf(holding)).round(4, Big.roundHalfUp).toFixed() as Decimal);

/** The money comes on the day of the sale. */
export const isPaidAtOnce = (amount: Decimal, { redemptionThresholdAmount: most }: FundHolding): boolean =>
  most !== undefined && new Big(amount).lte(most);
