import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { type Day, readDay } from '#base/days';
import type { Decimal } from '#base/money';
import { listedOrNone, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { LumoraService } from '#lumora/stores/lumora-service';
import { StockAccountsApi } from './stock-accounts-api';
import { stockListServices } from './stock-list-services';
import * as read from './stock-readers';
import {
  marketBy,
  type NamedStock,
  type OrderKind,
  type PlacedStockOrder,
  type ReviewedStockOrder,
  type StockChangeWish,
  type StockMarket,
  type StockOrderList,
  type StockOrderRecord,
  type StockOrderWish,
  type StockTradeAdvice,
  type TradeFilter,
} from './stock-records';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Why the bank couldn't say how many shares the customer can sell, the last time that it couldn't. */
    EbrokerageError: {
      readonly EbrokerageErrorcode: unknown;
      readonly Identifier: string;
      readonly ContentIdentifier: string;
    };
  }
}

/** Orders for shares, from the first question to what they have cost. */
@Injectable({ providedIn: 'root' })
export class StockOrdersApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly accounts = inject(StockAccountsApi);
  private readonly values = inject(LumoraService);

  /** The days until which an order can wait on the market, as far as the bank tells them. */
  inquireTradingDates(stockMarket: StockMarket): Observable<readonly Day[]> {
    return this.call('ebrokerage/inquireTradingDates', { query: { stockMarket } }).pipe(
      map(({ tradingDates }) => listedOrNone((day) => readDay(day) ?? [], tradingDates)),
    );
  }

  /** By market, how many shares make a lot there. Asked for once. */
  getOddLotValidation(): Observable<Readonly<Partial<Record<StockMarket, number>>>> {
    const body = { codedValue: [{ codeIndex: 'TRADENOW_ODDLOT' }] };
    return this.once('oddLotValidationMapping', () =>
      this.call('ebrokerage/getBrokerageMultipleRetrieve', { body }),
    ).pipe(
      map((found) =>
        Object.fromEntries(
          (found?.codedValue ?? []).flatMap(({ codeValue, codeDescription }) => {
            const [market, lot] = [marketBy(codeValue), numberIn(codeDescription)];
            return market && lot ? [[market, lot]] : [];
          }),
        ),
      ),
    );
  }

  /** How many of these shares he can sell from the account. */
  sellableQuantity(
    accountId: string,
    { stockCode, stockMarket, currencyCode: stockCurrency }: NamedStock,
  ): Observable<Decimal> {
    return this.call('ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry', {
      query: { accountId, stockCode, stockCurrency, stockMarket },
    }).pipe(
      map((found) => read.sellableIn(found, accountId, stockCode)),
      tap({
        error: (EbrokerageErrorcode: unknown) =>
          this.appStore.addCustStore('EbrokerageError', {
            EbrokerageErrorcode,
            Identifier: 'BrokerageEquityHoldingInquiry',
            ContentIdentifier: 'TradeNow200',
          }),
      }),
    );
  }

  /** What has become of the offer with which he has come. It is told of customers in a campaign only; nobody waits for it. */
  updateOfferStatus(offerId: string, offerStatus: 'ACCEPTED' | 'CONVERTED'): void {
    const { retailOfferId, retailWaveId, retailCampaignId } = this.appStore.getCustomerProfile() ?? {};
    if (!retailOfferId) return;
    const body = { offerId, offerStatus, waveId: retailWaveId, campaignId: retailCampaignId };
    this.call('ebrokerage/updateOfferStatus', { body }).subscribe({ error: () => undefined });
  }

  /** Changes nothing yet. The codes of its refusals are in `StockHindrance`. */
  brokerageEquityOrderPreprocess(
    accountId: string,
    wish: StockOrderWish,
    currencies: read.KnownCurrencies,
  ): Observable<ReviewedStockOrder> {
    const { price, ...rest } = wish;
    const isLowest = wish.securityBrokerageOrderType === 'STOP_LOSS_ORDER';
    return this.call('ebrokerage/postOrderPreprocess', {
      uri: [accountId],
      body: { ...rest, ...(isLowest ? { minimumPrice: price } : { price }) },
    }).pipe(map((reply) => read.reviewIn(reply, currencies)));
  }

  /** An order that is to be changed, as it stands by now. Refused as "NO_OPEN_ORDER" once it doesn't wait any longer. */
  getStockTradeModification(order: StockOrderRecord): Observable<StockOrderRecord> {
    const { accountId, orderReferenceNumber } = order;
    return this.call('ebrokerage/getStockTradeModification', {
      uri: [accountId],
      query: { orderReferenceNumber },
    }).pipe(map((reply) => read.orderNow(reply, order, this.accounts.known(order.stockMarket))));
  }

  /** Reviews a change of it. Changes nothing yet. */
  brokerageEquityOrderPreprocessUpdate(
    { accountId, currencyCode, settlementAccount }: StockOrderRecord,
    body: StockChangeWish,
  ): Observable<ReviewedStockOrder> {
    const currencies = {
      securityCurrencyCode: currencyCode,
      localCurrencyCode: settlementAccount?.currencyCode,
    };
    return this.call('ebrokerage/brokerageEquityOrderPreprocess', { uri: [accountId], body }).pipe(
      map((reply) => read.reviewIn(reply, currencies)),
    );
  }

  /** Places what was reviewed, or changes the order that was. */
  brokerageEquityOrderConfirmation(
    { controlFlowId, tradeOrder }: ReviewedStockOrder,
    whereToLook: WhereToLook,
  ): Plan<PlacedStockOrder> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('tradeNow')
      .request(
        (body) =>
          this.call('ebrokerage/brokerageEquityOrderConfirmation', { body }).pipe(
            map((reply) => read.placedIn(reply, tradeOrder)),
          ),
        { whereToLook },
      );
  }

  /** Refused as "NO_OPEN_ORDER" when it has been carried out in the meantime. */
  brokerageEquityOrderDelete(
    { accountId, orderReferenceNumber }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>,
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given({ orderReferenceNumber })
      .request((query) => this.call('ebrokerage/brokerageStockDelete', { uri: [accountId], query }), {
        whereToLook,
      });
  }

  /** Those that still wait. The bank gives all of them: the filter is the app's. */
  getStockTradeList(
    accountId: string,
    { nextStartIndex, ...filter }: TradeFilter,
  ): Observable<StockOrderList> {
    return this.filled(read.isWanted(filter), nextStartIndex, (next) =>
      this.call(stockListServices(this.values).waiting, {
        uri: [accountId],
        query: { nextStartIndex: next },
      }).pipe(
        map((reply) => read.ordersIn(reply, accountId, this.accounts.known())),
        map(({ orderDetails, ...page }) => ({
          ...page,
          orderDetails: orderDetails.map((order) => ({ ...order, isWaiting: true })),
        })),
      ),
    );
  }

  /** Among which orders this one stands by now. */
  kindOf({
    accountId,
    orderReferenceNumber: keyword,
  }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>): Observable<OrderKind> {
    return this.getStockTradeList(accountId, { keyword }).pipe(
      map(({ orderDetails }) => (orderDetails.length > 0 ? 'current' : 'past')),
    );
  }

  /** Those that don't, the latest first. One of which only a part was traded may still be called by that. */
  getStockTransactionHistory(accountId: string, filter: TradeFilter): Observable<StockOrderList> {
    return this.past(stockListServices(this.values).past, accountId, filter);
  }

  /** Past orders, as screens ask for them. */
  consumerInvestments(accountId: string, filter: TradeFilter): Observable<StockOrderList> {
    return this.past('ebrokerage/brokerageStockTransactionHistory', accountId, filter);
  }

  private past(
    service: 'ebrokerage/getTransactionHistory' | 'ebrokerage/brokerageStockTransactionHistory',
    accountId: string,
    { nextStartIndex: start, ...filter }: TradeFilter,
  ): Observable<StockOrderList> {
    return this.filled(read.isWanted(filter), start, (nextStartIndex) =>
      this.call(service, {
        uri: [accountId],
        query: { ...read.queryOf(filter), nextStartIndex },
      }).pipe(map((reply) => read.ordersIn(reply, accountId, this.accounts.known()))),
    );
  }

  /** A page on which no order is meant is passed over. */
  private filled(
    isMeant: (order: StockOrderRecord) => boolean,
    start: string | undefined,
    ask: (nextStartIndex?: string) => Observable<StockOrderList>,
  ): Observable<StockOrderList> {
    return ask(start).pipe(
      map(({ orderDetails, nextStartIndex }) => ({
        orderDetails: orderDetails.filter(isMeant),
        nextStartIndex: read.pageAfter(start, nextStartIndex),
      })),
      switchMap((reply) => {
        const { orderDetails, nextStartIndex } = reply;
        return nextStartIndex && orderDetails.length === 0
          ? this.filled(isMeant, nextStartIndex, ask)
          : of(reply);
      }),
    );
  }

  /** Of an order that was carried out: each trade, with what it has cost. */
  getStockTradeAdvice({
    accountId,
    orderReferenceNumber,
  }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>): Observable<readonly StockTradeAdvice[]> {
    return this.call('ebrokerage/getTransactionAdvice', {
      uri: [accountId],
      query: { orderReferenceNumber },
    }).pipe(
      map(({ tradeAdvices }) =>
        listed(
          (one) =>
            (one.tradeReferenceNumber ?? one.tradeDate ?? one.tradeQuantity) === undefined
              ? []
              : read.adviceIn(one),
          tradeAdvices,
        ),
      ),
    );
  }
}
