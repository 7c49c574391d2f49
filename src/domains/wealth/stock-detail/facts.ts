/** What there is to tell of one share, on screens and pages alike. */
import { getDateString } from '#base/dates';
import { type Decimal, showAmount, showPercent, showShort, withCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import { showReturn } from '../shared/percent';
import { type Fact, fact } from '../shared/stock-facts';
import { showSharePrice } from '../shared/stock-lines';
import type { NewsWish } from '../shared/stock-news-api';
import { marketIdOf, type NamedStock, type StockKey, type StockQuote } from '../shared/stock-records';
import type { Texts } from './texts';

type Money = Pick<AppUtils, 'format'>;
type Priced = Pick<StockQuote, 'currencyCode' | 'priceDecimals'>;

/** Where the customer agrees to what the providers of the market's data ask. */
export const agreements = 'ebrokerage/exchange-consent';

/** The market comes first: "HK:00721". */
export function tickerOf({ stockMarket, stockCode }: Pick<NamedStock, 'stockMarket' | 'stockCode'>): string {
  return `${marketIdOf(stockMarket) ?? ''}:${stockCode}`;
}

/** With the decimals of its share. */
export const showPrice = (stock: Priced, price: Decimal | undefined, money: Money): string =>
  [price && stock.currencyCode, showSharePrice(price, stock, money)].filter(Boolean).join(' ');

/** Since yesterday: "+0,30 (+0,80%)". Nothing where nobody says. */
export const showChange = (stock: StockQuote, money: Money): string => {
  const { absoluteChange, percentageChange } = stock;
  if (!absoluteChange && !percentageChange) return '';
  const sign = Number(absoluteChange) > 0 ? '+' : '';
  return `${sign}${showSharePrice(absoluteChange, stock, money)} (${showReturn(percentageChange, money.format)})`;
};

/** Late prices can have it in words of their own. */
export const showTime = ({
  lastUpdateTimeStamp: time = '',
}: Pick<StockQuote, 'lastUpdateTimeStamp'>): string => getDateString(time, 'D MMM YYYY, HH:mm') || time;

/** A few headlines at a time. */
export const newsWish = ({ stockCode, stockMarket }: StockKey, nextStartIndex?: string): NewsWish => ({
  stockCode,
  stockMarket,
  nextStartIndex,
  numberOfRecords: '3',
});

type FactName = Exclude<keyof Texts['stockFacts'], `aria_${string}`>;
type Value = (stock: StockQuote, money: Money) => string | undefined;

const price =
  (field: 'bidPrice' | 'askPrice' | 'previousClosePrice' | 'openPrice'): Value =>
  (stock, money) =>
    stock[field] && showPrice(stock, stock[field], money);

const range =
  (from: 'dayLowPrice' | 'yearLowPrice', to: 'dayHighPrice' | 'yearHighPrice'): Value =>
  (stock, money) =>
    stock[from] &&
    stock[to] &&
    `${showPrice(stock, stock[from], money)} – ${showSharePrice(stock[to], stock, money)}`;

const groups = {
  /** What he sees at first. */
  basic: [
    ['Lbl_Before', price('previousClosePrice')],
    ['Lbl_Open', price('openPrice')],
    ['Lbl_Day', range('dayLowPrice', 'dayHighPrice')],
    ['Lbl_Year', range('yearLowPrice', 'yearHighPrice')],
    ['Lbl_Volume', ({ transactionVolume: volume }, { format }) => volume && showShort(volume, format)],
  ],
  /** At what price others deal at this moment. */
  offers: [
    ['Lbl_Bid', price('bidPrice')],
    ['Lbl_Ask', price('askPrice')],
    ['Lbl_Lot', ({ lotSize }, { format }) => (lotSize ? showAmount(lotSize, format) : undefined)],
  ],
  company: [
    ['Lbl_Earnings', ({ priceEarningsRatio: ratio }, { format }) => ratio && showAmount(ratio, format)],
    ['Lbl_Yield', ({ dividendYield }, { format }) => dividendYield && showPercent(dividendYield, format)],
    [
      'Lbl_Capital',
      ({ marketCapitalisation: capital, currencyCode }, { format }) =>
        capital && withCurrency(currencyCode, showShort(capital, format)),
    ],
  ],
} satisfies Record<string, readonly (readonly [FactName, Value])[]>;

/** Without those that nobody knows. */
export const factsOf = (
  group: keyof typeof groups,
  stock: StockQuote,
  names: Texts['stockFacts'],
  money: Money,
): readonly Fact[] =>
  (groups[group] as readonly (readonly [FactName, Value])[]).flatMap(([name, valueOf]) =>
    fact(names[name], valueOf(stock, money)),
  );
