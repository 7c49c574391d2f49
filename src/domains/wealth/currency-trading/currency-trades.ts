import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, forkJoin, map, type Observable, reduce } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { type FutureOrder, type PriceAlert, WalletApi } from '#business/api/wallet-api';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  CurrencyPair,
  Exchanged,
  ExchangeQuote,
  ExchangeWish,
  FutureWish,
  NewAlert,
  OrderPlaced,
  PairRate,
  PastPrice,
  RateEnquiry,
  RateList,
  TradingTerms,
} from './records';

export interface Waiting {
  readonly orders: readonly FutureOrder[];
  readonly alerts: readonly PriceAlert[];
}

/** What the bank does for those who deal in currencies. */
@Injectable({ providedIn: 'root' })
export class CurrencyTrades extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly wallet = inject(WalletApi);

  getTradingTerms(): Observable<ServiceReply<TradingTerms> | null> {
    return this.request('nwallet', 'tradingTerms');
  }

  getFxRateBySelectedCcyPair(pair: CurrencyPair): Observable<PairRate> {
    return this.request<PairRate>('nwallet', 'fxRateBySelectedCcyPair', pair).pipe(map(rsData));
  }

  /** Since that day. */
  getPerformance(pair: CurrencyPair, first: Day): Observable<readonly PastPrice[]> {
    return this.request<{ readonly values: readonly PastPrice[] }>('nwallet', 'fxPerformance', {
      ...pair,
      first,
    }).pipe(map((reply) => rsData(reply).values));
  }

  /** What the bank stands by for some seconds. */
  preprocessBuySell(wish: ExchangeWish): Observable<ExchangeQuote> {
    return this.request<ExchangeQuote>('nwallet', 'buySellPreprocess', wish).pipe(map(rsData));
  }

  toConfirmBuySell(controlFlowId: string): Plan<Exchanged> {
    return this.steps
      .given({ controlFlowId })
      .request((quote) => this.request<Exchanged>('nwallet', 'buySellConfirm', quote), {
        whereToLook: 'accounts',
      });
  }

  toConfirmFutureOrder(wish: FutureWish, whereToLook: WhereToLook): Plan<OrderPlaced> {
    return this.steps
      .given(wish)
      .ask((order) =>
        this.request<{ readonly controlFlowId: string }>('nwallet', 'futureOrderPreprocess', order),
      )
      .request(
        ({ controlFlowId }) => this.request<OrderPlaced>('nwallet', 'futureOrderConfirm', { controlFlowId }),
        { whereToLook },
      );
  }

  toSaveAlert(alert: NewAlert, whereToLook: WhereToLook): Plan<object> {
    return this.steps
      .given(alert)
      .request((given) => this.request<object>('nwallet', 'priceAlertSave', given), { whereToLook });
  }

  /** All orders and alerts, however many pages the bank makes of them. */
  getWaiting(): Observable<ServiceReply<Waiting>> {
    const orders = (start?: string) => this.wallet.getViewOrderDetails(start).pipe(map(rsData));
    const alerts = (start?: string) => this.wallet.getPriceAlertsdetails(start).pipe(map(rsData));
    return forkJoin({
      orders: orders().pipe(
        expand(({ nextStartIndex: next }) => (next ? orders(next) : EMPTY)),
        reduce((all: readonly FutureOrder[], page) => [...all, ...page.orders], []),
      ),
      alerts: alerts().pipe(
        expand(({ nextStartIndex: next }) => (next ? alerts(next) : EMPTY)),
        reduce((all: readonly PriceAlert[], page) => [...all, ...page.userAlerts], []),
      ),
    }).pipe(map((rsData) => ({ rs: { success: true, rsData } })));
  }

  getRates(enquiry: RateEnquiry): Observable<ServiceReply<RateList> | null> {
    return this.request('nwallet', 'fxRateEnquiry', enquiry);
  }
}
