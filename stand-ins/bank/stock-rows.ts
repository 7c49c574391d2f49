/** How replies tell of shares. */
import type Big from 'big.js';
import type { Decimal } from '#base/money';
import type {
  LinkedStock,
  NamedStock,
  PriceQueueEntry,
  PricedStock,
  RankedStock,
  StockQuote,
} from '#domains/wealth/shared/stock-records';
import type { Books } from './books/books';
import { figuresOf } from './books/analysts';
import { agreementsOf } from './books/stock-agreements';
import { decimalsOf, depthOf, quoteOf, volumeOf } from './books/stock-quotes';
import { changeOf, placeOf, type Stock, stocks } from './books/stocks';

export const priceText = (stock: Stock, price: Big): Decimal => price.toFixed(decimalsOf(stock)) as Decimal;

export const named = ({ code, name, market, currency, exchange }: Stock): NamedStock => ({
  stockCode: code,
  stockName: name,
  stockMarket: placeOf(market).code,
  stockExchangeCode: exchange ?? placeOf(market).exchange,
  currencyCode: currency,
});

/** Who doesn't know where the market's data come from sees none. */
export function priced(books: Books, stock: Stock): PricedStock {
  const { knowsSource } = agreementsOf(books);
  if (!knowsSource) return { ...named(stock), thirdPartyDataFlag: false };
  const { price, change } = quoteOf(stock);
  return {
    ...named(stock),
    thirdPartyDataFlag: true,
    lastTradedPrice: priceText(stock, price),
    absoluteChange: priceText(stock, change),
    percentageChange: changeOf(stock) as Decimal,
  };
}

/** "1.2M" */
export function shortText(figure: number): string {
  if (figure < 1_000_000) return `${(figure / 1000).toFixed(1)}K`;
  return figure < 1_000_000_000
    ? `${(figure / 1_000_000).toFixed(1)}M`
    : `${(figure / 1_000_000_000).toFixed(1)}B`;
}

export const ranked = (books: Books, stock: Stock): RankedStock => ({
  ...priced(books, stock),
  ...(agreementsOf(books).knowsSource && { transactionVolume: shortText(volumeOf(stock)) }),
});

const queue = (stock: Stock, direction: 1 | -1): readonly PriceQueueEntry[] =>
  depthOf(stock, direction).map(({ price, quantity, parties }) => ({
    price: priceText(stock, price),
    quantity: String(quantity),
    numberOfParties: String(parties),
  }));

function derivativesOf(books: Books, { code }: Stock, as: string): readonly LinkedStock[] {
  return stocks.flatMap((stock) =>
    stock.linked?.to === code && stock.linked.as === as
      ? [{ ...priced(books, stock), strikePrice: stock.linked.strike as Decimal }]
      : [],
  );
}

export const keyFactsOf = ({ code }: Stock): string => `/stock-documents/${code}-key-facts.pdf`;

export function quoted(books: Books, stock: Stock): StockQuote {
  const text = (price: Big) => priceText(stock, price);
  const { bid, ask, before, open, high, low, yearHigh, yearLow } = quoteOf(stock);
  const { knowsSource } = agreementsOf(books);
  return {
    ...ranked(books, stock),
    ...(knowsSource && {
      bidPrice: text(bid),
      askPrice: text(ask),
      previousClosePrice: text(before),
      openPrice: text(open),
      dayHighPrice: text(high),
      dayLowPrice: text(low),
      yearHighPrice: text(yearHigh),
      yearLowPrice: text(yearLow),
      ...figuresOf(stock),
    }),
    lastUpdateTimeStamp: new Date().toISOString(),
    ...(stock.isEtf && { keyFactsUrl: keyFactsOf(stock) }),
    lotSize: stock.lot ?? 1,
    priceDecimals: decimalsOf(stock),
    bidQueue: knowsSource ? queue(stock, -1) : [],
    askQueue: knowsSource ? queue(stock, 1) : [],
    linkCallDetails: derivativesOf(books, stock, 'CALL'),
    linkPutDetails: derivativesOf(books, stock, 'PUT'),
    linkBullDetails: derivativesOf(books, stock, 'BULL'),
    linkBearDetails: derivativesOf(books, stock, 'BEAR'),
  };
}
