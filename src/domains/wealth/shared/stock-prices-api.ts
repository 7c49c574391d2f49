import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import type { Request } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { onlyOne } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed, listed } from '#core/calls/reply';
import { areLocated, onEachMarket } from './each-market';
import { type CrossRates, crossRates, pairsOf } from './exchange-rates';
import { StockAccountsApi } from './stock-accounts-api';
import * as read from './stock-readers';
import {
  type AnalystConsensus,
  type ChartInterval,
  type ChartSpan,
  exchangeOf,
  type NamedStock,
  type RankedStock,
  type RankingCriterion,
  type StockChart,
  type StockKey,
  type StockMarket,
  type StockQuote,
} from './stock-records';

type LocatedStock = StockKey & Pick<NamedStock, 'stockMarket'>;

/** What screens and pages want drawn is their own affair. The bank draws a picture, too, if it hears how. */
const chartStyle = {
  chartHeight: '240',
  chartWidth: '360',
  stockChartDisplayFunctionCode: 'PRICE',
  titleStyle: 'NONE',
  chartDisplayIndicator: 'N',
  stockDataIndicator: 'Y',
  chartStyle: 'LINE',
};

/** Its quote may leave out its name, or the zeros before its code. */
const ofShare = <Quote>({ stockCode, stockName }: LocatedStock, quote: Quote) => ({
  stockName,
  ...quote,
  stockCode,
});

/** Several as the bank takes them. */
const joined = (texts: readonly string[]): string | undefined => texts.join('|') || undefined;

/** Shares by name and rank, and what they cost. */
@Injectable({ providedIn: 'root' })
export class StockPricesApi extends ApiBase {
  private readonly accounts = inject(StockAccountsApi);

  /** By a part of the name or of the code. Without markets, on all. */
  predictiveSearch(
    stockNameContains: string,
    markets: readonly StockMarket[] = [],
  ): Observable<readonly NamedStock[]> {
    const query = { stockNameContains, stockMarket: joined(markets) };
    const known = this.accounts.known(onlyOne(markets));
    return this.call('ebrokerage/predictiveSearch', { query }).pipe(
      switchMap((reply) =>
        markets.length === 1 || areLocated(reply.stockList, known.rules)
          ? of(read.foundIn(reply, known))
          : onEachMarket(
              (market) => this.predictiveSearch(stockNameContains, [market]),
              markets.length > 0 ? markets : undefined,
            ),
      ),
    );
  }

  /**
   * Of one share. Who doesn't say where it is traded means the first market on which the bank finds its code. Prices of
   * this moment are counted, and can cost; delayed ones don't. Where the bank has none, the share is all that is known. It
   * keeps the code by which it was asked for, whatever the bank makes of that: an order names it.
   */
  getQuote({ stockCode, stockName, stockMarket }: StockKey, isDelayed = false): Observable<StockQuote> {
    const share: Observable<LocatedStock | undefined> = stockMarket
      ? of({ stockCode, stockName, stockMarket })
      : this.predictiveSearch(stockCode).pipe(map((all) => all.find((one) => one.stockCode === stockCode)));
    return share.pipe(
      switchMap((found) => {
        const asked = { stockMarket: this.accounts.home, ...found, stockCode };
        const quotes = isDelayed
          ? this.retrieveQuotationProcedureForDelayStock(asked)
          : this.quotes({ stockMarket: asked.stockMarket, stockCode }, asked);
        return quotes.pipe(
          // Without a quote, a code that the bank hasn't found either is no share.
          map(([quote]) => quote ?? read.unpriced(needed(found), this.accounts.known())),
        );
      }),
    );
  }

  /** Of several on one market. */
  retrieveQuotationProcedure(
    stockMarket: StockMarket,
    ...stockCodes: readonly string[]
  ): Observable<readonly StockQuote[]> {
    return this.accounts.asking(stockMarket, (accountId) =>
      this.quotes({ stockMarket, stockCode: stockCodes.join('|'), accountId }),
    );
  }

  private quotes(
    query: Request<'ebrokerage/retrieveQuotationProcedure'>['query'] & { readonly stockMarket: StockMarket },
    only?: LocatedStock,
  ): Observable<readonly StockQuote[]> {
    return this.call('ebrokerage/retrieveQuotationProcedure', { query }).pipe(
      map(({ stockCodes: quotes = [] }) =>
        quotes.map((quote) =>
          read.quoteIn(only ? ofShare(only, quote) : quote, this.accounts.known(query.stockMarket)),
        ),
      ),
    );
  }

  /** A quote that is some minutes late, and costs nothing. */
  retrieveQuotationProcedureForDelayStock(share: LocatedStock): Observable<readonly StockQuote[]> {
    const { stockCode, stockMarket } = share;
    return this.accounts
      .asking(stockMarket, (accountId) =>
        this.call('ebrokerage/retrieveQuotationProcedureForDelayStock', {
          uri: [stockCode],
          query: { stockMarket, accountId },
        }),
      )
      .pipe(
        map(({ stockCodes: quotes = [] }) =>
          quotes.map((quote) => read.quoteIn(ofShare(share, quote), this.accounts.known(stockMarket))),
        ),
      );
  }

  /** How its price has moved. */
  retrieveStockChart(
    { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
    stockActivityDuration: ChartSpan,
    stockActivityFrequency: ChartInterval,
  ): Observable<StockChart> {
    const body = { stockMarket, stockActivityDuration, stockActivityFrequency, ...chartStyle };
    return this.call('ebrokerage/retrieveStockChart', { uri: [stockCode], body }).pipe(
      map(({ prices }) => ({
        prices: listed(({ time, price: given }) => {
          const price = readDecimal(given);
          return time && price ? [{ time, price }] : [];
        }, prices),
      })),
    );
  }

  retrieveAnalystConsensus(stockCode: string): Observable<AnalystConsensus> {
    return this.call('ebrokerage/retrieveAnalystConsensus', { uri: [stockCode] }).pipe(map(read.consensusIn));
  }

  inquireTopRank(
    stockMarket: StockMarket,
    rankingCriteria: RankingCriterion,
  ): Observable<readonly RankedStock[]> {
    const stockExchangeCode = exchangeOf(stockMarket).ranked;
    return this.accounts
      .asking(stockMarket, (accountId) =>
        this.call('ebrokerage/topTenHoldings', { query: { stockExchangeCode, rankingCriteria, accountId } }),
      )
      .pipe(map((reply) => read.rankedIn(reply, this.accounts.known(stockMarket))));
  }

  /** Where the provider of the market's data shows more of it. */
  fetchTrToken(key: string): Observable<string> {
    return this.call('ebrokerage/getTrToken', { uri: [key] }).pipe(
      map((access) => {
        const { trHostURL, trChannelId = '', trId = '', trRegion = '', trToken = '' } = access ?? {};
        const query = { channel: trChannelId, id: trId, region: trRegion, token: trToken.replace('\n', '') };
        return `${needed(trHostURL)}?${new URLSearchParams(query)}`;
      }),
    );
  }

  /** Whether the share is a fund in which he may trade. */
  fetchETFStocks({
    stockCode,
    stockMarket,
  }: Pick<NamedStock, 'stockCode' | 'stockMarket'>): Observable<boolean> {
    return this.call('ebrokerage/getETFstocks', { query: { stockMarket, stockCode } }).pipe(
      map((reply) => !('RetrieveETFStockResponse' in reply)),
    );
  }

  /** Between each two of the currencies. */
  getBulkRates(currencies: readonly string[]): Observable<CrossRates> {
    const { functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    const amount = functionsEligible?.eBrokerageLumoraRule?.bulkFXRateFromAmount;
    const fromAmount = readDecimal(amount) ?? ('1000' as Decimal);
    const fxList = pairsOf(currencies, fromAmount);
    if (fxList.length === 0) return of({});
    return this.call('ebrokerage/getBulkRatesForEbrkStkHoldings', { body: { fxList } }).pipe(
      map(({ bulkFxRate = [] }) => crossRates(bulkFxRate, fromAmount)),
    );
  }
}
