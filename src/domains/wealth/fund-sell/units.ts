/** How much of a fund can be sold or switched, for screens and pages alike. */
import Big from 'big.js';
import { showDay } from '#base/days';
import { type BankAmount, type Decimal, isPositive, showAmount, type Signs } from '#base/money';
import { joined, noValue } from '#base/text';
import type { FundHolding } from '../shared/fund-sales';

export const unitDecimals = 4;

/** Units and their prices always have the same decimals. */
export const showUnits = (units: BankAmount, signs: Signs): string => showAmount(units, signs, unitDecimals);

/** "USD 10.3100 on 2 Jan 2027". */
export const priceOf = (
  { currencyCode, latestPrice, netAssetValueDate }: FundHolding,
  asOf: string,
  signs: Signs,
): string =>
  latestPrice
    ? joined(
        ' ',
        currencyCode,
        showUnits(latestPrice, signs),
        ...(netAssetValueDate ? [asOf, showDay(netAssetValueDate)] : []),
      )
    : noValue;

type Limits = Pick<FundHolding, 'unitHeld' | 'minimumUnitsForRedemption'>;

/** Orders know no smaller parts of a unit, so a rest beyond them stays, and doesn't show as if it could go. */
export const availableIn = ({ unitHeld }: Pick<FundHolding, 'unitHeld'>): Decimal =>
  new Big(unitHeld).round(unitDecimals, Big.roundDown).toFixed() as Decimal;

/** What is wrong with them. All that he has can go, however little it is. */
export function faultIn(units: Decimal, holding: Limits): 'tooMany' | 'tooFew' | undefined {
  const [wanted, available] = [new Big(units), availableIn(holding)];
  if (wanted.gt(available)) return 'tooMany';
  return wanted.lt(holding.minimumUnitsForRedemption) && !wanted.eq(available) ? 'tooFew' : undefined;
}

/** What is typed, while so much can go. */
export const unitsIn = (typed: Decimal | undefined, limits: Limits): Decimal | undefined =>
  isPositive(typed) && !faultIn(typed, limits) ? typed : undefined;

/** Nothing where the bank names no price. */
export const worthOf = ({ unitHeld, latestPrice }: FundHolding): Decimal | undefined =>
  latestPrice && (new Big(unitHeld).times(latestPrice).toFixed() as Decimal);
