/** What lists tell of a fund, whichever answer they come from. */
import type Big from 'big.js';
import type { Given } from '#bank/fields';
import type { listedFund } from '#bank/records/fund';
import { today } from '#base/days';
import { decimalText } from './books/amounts';
import { type Fund, returnOver, returnThisYear } from './books/funds';

/**
 * Takes the currency from the fund itself, so an amount given here has to be in the fund's
 * currency already: nothing is converted.
 */
export const decimal = (fund: Fund, amount: Big): string => decimalText(amount, fund.currency);

/**
 * Returns are asked for by their length in months, so three years are 36; only the year to date
 * has a function of its own. The price goes through `toFixed()` without a number of places, which
 * keeps all its digits and never gives an exponent, while the minimum is written by the fund's
 * currency. A closed fund still gets a full row, told apart by `fundStatus` alone.
 */
export const rowOf = (fund: Fund): Given<typeof listedFund> => ({
  fundCode: fund.code,
  isinCode: fund.isin,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  riskRating: fund.risk,
  fundHouseName: fund.house,
  fundAssetTypeCode: fund.type,
  morningStarRating: fund.stars,
  netAssetValueAmount: fund.price.toFixed(),
  netAssetValueDate: today(),
  oneMonthReturnAmount: returnOver(fund, 1),
  oneYearReturnAmount: returnOver(fund, 12),
  threeYearReturnAmount: returnOver(fund, 36),
  fiveYearReturnAmount: returnOver(fund, 60),
  yearToDateValue: returnThisYear(fund),
  sixMonthReturnValue: returnOver(fund, 6),
  twoYearReturnValue: returnOver(fund, 24),
  tenYearReturnValue: returnOver(fund, 120),
  initialMinimumSubscriptionAmount: decimal(fund, fund.minimum),
  subscriptionSettlementDays: fund.settleDays,
  fundStatus: fund.isClosed ? 'CLOSED' : 'OPEN',
});
