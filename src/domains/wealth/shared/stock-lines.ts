import Big from 'big.js';
import { type BankAmount, decimalsOf, readDecimal, showAmount, withCurrency } from '#base/money';
import { joined } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';
import { showReturn } from './percent';
import type { NamedStock, PricedStock } from './stock-records';

/**
 * A price with the decimals of its share. It can be finer than the one that was paid last: who read it rounded would
 * confirm another.
 */
export const showSharePrice = (
  price: BankAmount,
  { priceDecimals }: Pick<PricedStock, 'priceDecimals'>,
  { format }: Pick<AppUtils, 'format'>,
): string => {
  const own = readDecimal(price);
  return showAmount(price, format, own && priceDecimals && Math.max(priceDecimals, decimalsOf(own)));
};

/** How many shares, and never rounded: whoever changes only the price of an order would change their number, too. */
export const showCount = (count: BankAmount, { format }: Pick<AppUtils, 'format'>): string => {
  const own = readDecimal(count);
  return showAmount(own && new Big(own).toFixed(), format);
};

/** Premium clients may find a share on a market that the app doesn't know. */
type Listed = Pick<NamedStock, 'stockCode' | 'stockName' | 'currencyCode'> &
  Partial<Omit<PricedStock, 'stockMarket'>>;

/** What a share was last traded for, with the decimals of its market. Nothing where its prices can't be shown. */
export const showLastPrice = (
  {
    currencyCode,
    lastTradedPrice,
    priceDecimals,
    thirdPartyDataFlag = true,
  }: Omit<Listed, 'stockCode' | 'stockName'>,
  { format }: Pick<AppUtils, 'format'>,
) =>
  thirdPartyDataFlag && lastTradedPrice
    ? withCurrency(currencyCode, showAmount(lastTradedPrice, format, priceDecimals))
    : undefined;

const changeOf = ({ percentageChange }: PricedStock, sign: 1 | -1): number =>
  percentageChange ? sign * Number(percentageChange) : -Infinity;

/** What has gained most since yesterday first, or with -1 what has lost most. That of which nobody knows comes last. */
export const byChange =
  (sign: 1 | -1) =>
  (one: PricedStock, other: PricedStock): number =>
    changeOf(other, sign) - changeOf(one, sign);

/** A share in the list of a page, with its price as far as that is known. */
export const stockLine = <Stock extends Listed>(stock: Stock, utils: Pick<AppUtils, 'format'>) => {
  const { stockName, stockCode, stockExchangeCode, percentageChange } = stock;
  const value = showLastPrice(stock, utils);
  const change = value && percentageChange && showReturn(percentageChange, utils.format);
  return {
    title: stockName,
    note: joined(' · ', stockCode, stockExchangeCode, change),
    value,
    payload: stock,
  };
};

/** Below the name. Where the bank has told none, the code stands in its place, and not once more. */
export const codeBeside = ({ stockCode, stockName }: NamedStock): string | undefined =>
  stockName === stockCode ? undefined : stockCode;
