/** On what terms the points of a card become money on it. */
import Big from 'big.js';
import { currencyDecimals } from '#base/money';
import type { Market } from '../markets';
import { pointWorth } from './points';
import type { Account } from './records';

/** No less than this is paid out, at the first market's prices. */
const least = 100;

/** Elsewhere the bank pays out whole amounts only. */
export const marketWithDecimals = 'SG';

interface CashTerms {
  /** What one point brings. */
  readonly rate: Big;
  readonly least: Big;
  /** What all points of the card bring. */
  readonly most: Big;
  readonly decimals: number;
}

export function cashTerms({ points, currency }: Account, market: Market): CashTerms {
  const rate = pointWorth(market);
  const decimals = market.lineage.includes(marketWithDecimals) ? currencyDecimals(currency) : 0;
  return {
    rate,
    least: new Big(least).times(market.priceLevel),
    most: rate.times(points).round(decimals, Big.roundDown),
    decimals,
  };
}
