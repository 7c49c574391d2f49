import { inject, Injectable } from '@angular/core';
import { defaultIfEmpty, forkJoin, map, type Observable, switchMap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { EBrokerageApiService } from '../shared/ebrokerage-api';
import type { BrokerageAccount, StockQuote } from '../shared/stock-records';
import type { StockOrderForm } from './order';

/** What an order for shares asks the bank for as it begins. */
@Injectable({ providedIn: 'root' })
export class StockOrderForms {
  private readonly stocks = inject(EBrokerageApiService);

  form(stockCode: string): Observable<StockOrderForm> {
    return this.quote(stockCode).pipe(
      switchMap((quote) =>
        forkJoin({
          accounts: this.stocks
            .getBrokerageEquitySettlementAccounts(quote.stockMarket)
            .pipe(map((reply) => rsData(reply).brokerageAccounts)),
          agreement: this.stocks.retrieveCustomerAgreement().pipe(map(rsData)),
        }).pipe(
          switchMap(({ accounts, agreement }) =>
            forkJoin({
              sellable: this.sellable(quote, accounts),
              rates: this.rates(quote, accounts),
            }).pipe(map((found) => ({ quote, accounts, agreement, ...found }))),
          ),
        ),
      ),
    );
  }

  quote(stockCode: string): Observable<StockQuote> {
    return this.stocks
      .retrieveQuotationProcedure(stockCode)
      .pipe(switchMap((reply) => rsData(reply).stockCodes));
  }

  private sellable(
    { stockCode }: StockQuote,
    accounts: readonly BrokerageAccount[],
  ): Observable<StockOrderForm['sellable']> {
    return forkJoin(
      accounts.map(({ accountId }) =>
        this.stocks
          .getStockHoldingList(accountId, { stockCode })
          .pipe(
            map((reply) => [accountId, rsData(reply).brokerageHoldings[0]?.sellableQuantity ?? '0'] as const),
          ),
      ),
    ).pipe(defaultIfEmpty([]), map(Object.fromEntries<string>));
  }

  private rates(
    { currencyCode: toCurrencyCode }: StockQuote,
    accounts: readonly BrokerageAccount[],
  ): Observable<StockOrderForm['rates']> {
    const currencies = accounts.flatMap(({ settlementAccounts }) =>
      settlementAccounts.map(({ currencyCode }) => currencyCode),
    );
    return this.stocks
      .getBulkRates(
        [...new Set(currencies)].map((fromCurrencyCode) => ({ fromCurrencyCode, toCurrencyCode })),
      )
      .pipe(
        map((reply) =>
          Object.fromEntries(
            rsData(reply).bulkFxRate.map(({ fromCurrency, foreignExchangeRate }) => [
              fromCurrency,
              foreignExchangeRate,
            ]),
          ),
        ),
      );
  }
}
