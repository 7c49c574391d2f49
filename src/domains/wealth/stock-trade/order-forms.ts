import { inject, Injectable } from '@angular/core';
import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { dataOr } from '#business/api/answers';
import { needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { converted, type CrossRates } from '../shared/exchange-rates';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { StockAgreementsApi } from '../shared/stock-agreements-api';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { StockPricesApi } from '../shared/stock-prices-api';
import { unpriced } from '../shared/stock-readers';
import { type BrokerageAccount, type StockKey, type StockQuote, tradesOn } from '../shared/stock-records';
import { CustomerMarkets } from './markets';
import type { StockOrderForm } from './order';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Shares are ordered in whole lots, unless the customer wants it otherwise. */
    isOddLotValidationEnabled?: boolean;
  }
}

/** With those of which the bank doesn't say who can pay nobody can order. The others don't wait for them. */
function tradable(accounts: readonly BrokerageAccount[]): readonly BrokerageAccount[] {
  if (accounts.length > 0) needed(accounts.find(({ settlementAccounts }) => settlementAccounts));
  return accounts;
}

/** What an order for shares asks the bank for as it begins. */
@Injectable({ providedIn: 'root' })
export class StockOrderForms {
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly agreementsApi = inject(StockAgreementsApi);
  private readonly ordersApi = inject(StockOrdersApi);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly common = inject(CommonService);

  /**
   * To change an order that is placed, nobody needs the market's agreements, or its days of trade. What the share costs,
   * and what the accounts have, is good to know then, but keeps nobody from it. Without days of trade, there are weekdays.
   */
  form(stock: StockKey, { isPlaced = false } = {}): Observable<StockOrderForm> {
    const orElse = <Value>(usual: () => Value) =>
      catchError<Value, Observable<Value>>((why: unknown) => {
        if (!isPlaced) throw why;
        return of(usual());
      });
    return this.quote(stock).pipe(
      orElse(() => ({ ...unpriced(stock, this.accountsApi.known(stock.stockMarket)), lotSize: 1 })),
      switchMap((quote) =>
        forkJoin({
          accounts: this.accountsApi.getBrokerageEquitySettlementAccounts(quote.stockMarket).pipe(
            map((reply) => reply.brokerageAccounts),
            map((accounts) => (isPlaced ? accounts : tradable(accounts.filter(tradesOn(quote.stockMarket))))),
            orElse((): readonly BrokerageAccount[] => []),
          ),
          agreement: isPlaced
            ? of({ marketAgreementDetails: [] })
            : this.agreementsApi.retrieveCustomerAgreement(),
          tradingDates: isPlaced
            ? of([])
            : this.ordersApi.inquireTradingDates(quote.stockMarket).pipe(dataOr([])),
        }).pipe(
          switchMap(({ accounts, ...terms }) =>
            forkJoin({
              sellable: this.sellable(quote, accounts),
              rates: this.rates(quote, accounts),
            }).pipe(
              map((found) => ({
                quote,
                accounts,
                ...terms,
                ...found,
                isForSalesOnly: !isPlaced && !this.customerMarkets.takesPurchases(quote.stockMarket),
              })),
            ),
          ),
        ),
      ),
    );
  }

  /** With the lots in which it can be ordered: the share's own, or those of its market. */
  quote(stock: StockKey): Observable<StockOrderForm['quote']> {
    return this.pricesApi.getQuote(stock).pipe(
      switchMap((quote) => {
        if (this.common.getFeatureRuleByKey('isOddLotValidationEnabled') !== true)
          return of({ ...quote, lotSize: 1 });
        const { lotSize: own = 1 } = quote;
        return own > 1
          ? of({ ...quote, lotSize: own })
          : this.ordersApi
              .getOddLotValidation()
              .pipe(map(({ [quote.stockMarket]: lotSize = 1 }) => ({ ...quote, lotSize })));
      }),
    );
  }

  /** Who buys doesn't need it: an account of which the bank can't say is left out. */
  private sellable(
    quote: StockQuote,
    accounts: readonly BrokerageAccount[],
  ): Observable<StockOrderForm['sellable']> {
    return forkJoin(
      accounts.map(({ accountId }) =>
        this.ordersApi.sellableQuantity(accountId, quote).pipe(
          map((reply) => [[accountId, reply] as const]),
          catchError(() => of([])),
        ),
      ),
    ).pipe(
      defaultIfEmpty([]),
      map((found) => Object.fromEntries(found.flat())),
    );
  }

  /** Where the bank has none for now, it says of the order itself whether the account can pay. */
  private rates(
    { currencyCode }: StockQuote,
    accounts: readonly BrokerageAccount[],
  ): Observable<StockOrderForm['rates']> {
    const currencies = [
      currencyCode,
      ...accounts.flatMap(({ settlementAccounts = [] }) => settlementAccounts.map((one) => one.currencyCode)),
    ];
    const one = '1' as Decimal;
    return this.pricesApi.getBulkRates(currencies).pipe(
      catchError(() => of<CrossRates>({})),
      map((rates) =>
        Object.fromEntries(
          currencies.flatMap((currency) => {
            const rate = converted(one, currency, currencyCode, rates);
            return rate ? [[currency, rate.toFixed() as Decimal]] : [];
          }),
        ),
      ),
    );
  }
}
