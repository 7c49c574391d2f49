import { type Day, dayNumberOf } from '#base/days';
import { decimalsOf, showAmount, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import type { FundRow, ListedFund } from './fund-records';
import { showReturn } from './percent';

/** What a fund has brought over so many months. Nothing where it is younger. */
export const returnIn = (
  { mutualFundReturns }: Pick<ListedFund, 'mutualFundReturns'>,
  months: number,
): string | undefined =>
  mutualFundReturns.find(({ averageReturnPeriod }) => averageReturnPeriod === months)?.averageReturnAmount;

/**
 * A fund's details with what a list has told of its returns: the details can leave them out, or have words of their own for
 * the periods.
 */
export const withListedReturns = <Details extends ListedFund>(
  fund: Details,
  { oneYearReturn, threeYearReturn, fiveYearReturn }: Partial<FundRow> = {},
): Details => {
  const listed = [
    [12, oneYearReturn],
    [36, threeYearReturn],
    [60, fiveYearReturn],
  ] as const;
  const others = listed.flatMap(([averageReturnPeriod, averageReturnAmount]) =>
    averageReturnAmount ? { averageReturnPeriod, averageReturnAmount } : [],
  );
  return { ...fund, mutualFundReturns: [...fund.mutualFundReturns, ...others] };
};

/** What a list says of a fund, in words like "{house} · {currency} · risk {rating} of 6": as much as the bank tells. */
export const aboutFund = (words: string, fund: FundRow): string => {
  const values = {
    house: fund.fundHouseName,
    currency: fund.fundCurrencyCode || undefined,
    rating: fund.riskRating || undefined,
  };
  return joined(' · ', ...words.split(' · ').map((part) => fillIn(part, values)));
};

/** "USD 17.90", or finer where the price is. */
export const unitPriceOf = (
  { fundCurrencyCode, netAssetValueAmount: price }: Pick<FundRow, 'fundCurrencyCode' | 'netAssetValueAmount'>,
  { format }: Pick<AppUtils, 'format'>,
): string =>
  withCurrency(fundCurrencyCode, showAmount(price, format, price && Math.max(2, decimalsOf(price))));

/** A fund in the list of a page. */
export const fundLine = <Fund extends FundRow>(
  fund: Fund,
  { Txt_AboutFund, earned }: { readonly Txt_AboutFund: string; readonly earned: string | undefined },
  { format }: Pick<AppUtils, 'format'>,
) => ({
  title: fund.fundName,
  note: aboutFund(Txt_AboutFund, fund),
  value: showReturn(earned, format),
  payload: fund,
});

/** "500.00 US dollars every month on day 15", for screen readers. Nothing where the page has no words for it. */
export const planInWords = (amount: string, onEvery: string, first: Day | undefined): string =>
  onEvery && first ? joined(' ', amount, onEvery, String(dayNumberOf(first))) : '';
