import { showAmount, withCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import { showReturn } from './percent';
import type { NamedStock, PricedStock } from './stock-records';

/** A share in the list of a page, with its price as far as that is known. */
export const stockLine = <Stock extends NamedStock & Partial<PricedStock>>(
  stock: Stock,
  { format }: Pick<AppUtils, 'format'>,
) => {
  const { stockName, stockCode, stockExchangeCode, currencyCode, lastTradedPrice, percentageChange } = stock;
  const change = percentageChange && showReturn(percentageChange, format);
  return {
    title: stockName,
    note: [stockCode, stockExchangeCode, change].filter(Boolean).join(' · '),
    value: lastTradedPrice && withCurrency(currencyCode, showAmount(lastTradedPrice, format)),
    payload: stock,
  };
};
