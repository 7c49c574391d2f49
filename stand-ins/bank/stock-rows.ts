/** How replies tell of shares. */
import type Big from 'big.js';
import type { Given } from '#bank/fields';
import type { stockQuote } from '#bank/records/stocks';
import type { Call } from './answer';
import { decimalText } from './books/amounts';
import type { Books } from './books/books';
import { figuresOf } from './books/analysts';
import type { Account } from './books/records';
import { agreementsOf } from './books/stock-agreements';
import { decimalsOf, depthOf, quoteOf, volumeOf, yearRangeOf } from './books/stock-quotes';
import { changeOf, placeOf, type Stock, stocks } from './books/stocks';
import { labelOf } from './profile';

/**
 * Rounds to the number of decimals that the stock is quoted in, and pads with zeros, so that all
 * prices of one stock look alike.
 */
export const priceText = (stock: Stock, price: Big): string => price.toFixed(decimalsOf(stock));

/** What a customer asks for can be finer than the last price. */
export function askedText(stock: Stock, price: Big): string {
  // Without an argument, toFixed keeps all the decimals that the price has. With two usual
  // decimals, 1.5 gives "1.50" and "1.5", and the usual text goes out; 1.234 gives "1.23" and
  // "1.234", and the longer one goes out, so that nothing asked for is rounded away.
  const [usual, whole] = [priceText(stock, price), price.toFixed()];
  return whole.length > usual.length ? whole : usual;
}

/**
 * A stock's own exchange goes before the one that its market has for all.
 */
export const exchangeOf = ({ exchange, market }: Stock): string => exchange ?? placeOf(market).exchange;

export const named = (stock: Stock) => ({
  stockCode: stock.code,
  stockName: stock.name,
  stockMarket: placeOf(stock.market).code,
  stockExchange: exchangeOf(stock),
  currencyCode: stock.currency,
});

/** Who doesn't know where the market's data come from sees none. */
export function pricesOf(books: Books, stock: Stock) {
  // The flag goes out alone, without any price fields. Rows that spread this result therefore
  // still name the stock.
  if (!agreementsOf(books).knowsSource) return { thirdPartyDataFlag: false };
  const { price, change } = quoteOf(stock);
  return {
    thirdPartyDataFlag: true,
    lastTradedPrice: priceText(stock, price),
    absoluteChange: priceText(stock, change),
    percentageChange: changeOf(stock),
  };
}

/** "1.2M" */
export function shortText(figure: number): string {
  // Below a million all figures are told in thousands, even small ones: 45300 gives "45.3K", and
  // 500 gives "0.5K".
  if (figure < 1_000_000) return `${(figure / 1000).toFixed(1)}K`;
  return figure < 1_000_000_000
    ? `${(figure / 1_000_000).toFixed(1)}M`
    : `${(figure / 1_000_000_000).toFixed(1)}B`;
}

/**
 * One side of the order book: -1 is for those who bid, 1 for those who ask. Quantities and parties
 * go out as text, like the prices.
 */
const queue = (stock: Stock, direction: 1 | -1) =>
  depthOf(stock, direction).map(({ price, quantity, parties }) => ({
    price: priceText(stock, price),
    quantity: String(quantity),
    numberOfParties: String(parties),
  }));

/**
 * The link is kept on the derivative, which names the code of its share, so all stocks are
 * searched for those that point here in the wanted role. Where there are none, the list is empty.
 * Each row follows the same rule about the source as the share itself.
 */
const derivativesOf = (books: Books, { code }: Stock, as: string) =>
  stocks.flatMap((stock) =>
    stock.linked?.to === code && stock.linked.as === as
      ? [{ ...named(stock), ...pricesOf(books, stock), strikePrice: stock.linked.strike }]
      : [],
  );

export const keyFactsOf = ({ code }: Stock): string => `/stock-documents/${code}-key-facts.pdf`;

/**
 * A condition that isn't met spreads a false value, which adds no field at all. The quote's
 * details hang on the same agreement as the prices in pricesOf, so both appear or stay away
 * together; the names, the time and the linked lists are there in either case.
 */
export function quoted(books: Books, stock: Stock): Given<typeof stockQuote> {
  const text = (price: Big) => priceText(stock, price);
  const { bid, ask, before, open, high, low } = quoteOf(stock);
  const year = yearRangeOf(stock);
  return {
    ...named(stock),
    ...pricesOf(books, stock),
    ...(agreementsOf(books).knowsSource && {
      bidPrice: text(bid),
      askPrice: text(ask),
      previousClosePrice: text(before),
      openPrice: text(open),
      dayHighPrice: text(high),
      dayLowPrice: text(low),
      yearHighPrice: text(year.high),
      yearLowPrice: text(year.low),
      transactionVolume: shortText(volumeOf(stock)),
      bidQueue: queue(stock, -1),
      askQueue: queue(stock, 1),
      ...figuresOf(stock),
    }),
    lastUpdateTimeStamp: new Date().toISOString(),
    ...(stock.isEtf && { keyFactsUrl: keyFactsOf(stock) }),
    // Elsewhere all shares of a market have the same.
    ...(stock.market === 'HK' && stock.lot && { lotSize: stock.lot }),
    linkCallDetails: derivativesOf(books, stock, 'CALL'),
    linkPutDetails: derivativesOf(books, stock, 'PUT'),
    linkBullDetails: derivativesOf(books, stock, 'BULL'),
    linkBearDetails: derivativesOf(books, stock, 'BEAR'),
  };
}

/** An account that can pay for shares, as legacy pages know it. */
export const describePayer = ({ customer: { books } }: Pick<Call, 'customer'>, account: Account) => ({
  acctUuid: account.id,
  acctNumber: labelOf(account),
  balInfo: [{ balance: decimalText(books.available(account), account.currency), currency: account.currency }],
});
