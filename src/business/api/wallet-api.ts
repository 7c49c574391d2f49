import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import type { ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { ApiBase } from './api-base';

/** An account in foreign currency that the customer's debit card can draw on. */
export interface WalletAccount {
  readonly accountId: string;
  readonly currencyCode: string;
  readonly enrollmentStatusFlag: boolean;
  /** The card draws on it where no other account has the currency. */
  readonly primaryAccountFlag?: boolean;
  readonly displayAccountNumber?: string;
  readonly accountBalance?: Decimal;
}

export interface Enrolment {
  /** Only true means that it has taken effect. */
  readonly enrollmentStatusFlag?: boolean;
  readonly accountDetails?: readonly WalletAccount[];
}

export interface Pagination {
  /** Missing on the last page. */
  readonly nextStartIndex?: string;
}

export interface PriceAlerts {
  readonly userAlerts?: readonly PriceAlert[];
  readonly paginationDetails?: Pagination;
}

export interface PriceAlert {
  readonly callAlertReferenceId: string;
  /** "ACTIVE": waits for the rate, "MATCHED": has seen it. */
  readonly rateAlertStatus: string;
  readonly offerCurrencyCode: string;
  readonly bidCurrencyCode: string;
  readonly buyTargetRate?: Decimal;
  readonly buyRateExpiryTimeStamp?: string;
  readonly sellTargetRate?: Decimal;
  readonly sellRateExpiryTimeStamp?: string;
}

export interface DeletedAlerts {
  readonly alertStatusList: readonly { readonly alertStatus: string }[];
}

export interface FutureOrders extends Pagination {
  readonly orders: readonly FutureOrder[];
}

export interface FutureOrder {
  readonly orderReferenceId: string;
  readonly orderWatchSequenceNumber: string;
  readonly orderUuid: string;
  readonly offerCurrencyCode: string;
  readonly bidCurrencyCode: string;
  readonly targetRate: Decimal;
  readonly amount: Decimal;
}

/** The multi-currency wallet, and what waits for a rate. */
@Injectable({ providedIn: 'root' })
export class WalletApi extends ApiBase {
  /** Lets the card draw on these accounts; without any, the bank chooses. */
  multiCurrencyAccountEnrollment1(
    cardId: string,
    accounts: readonly Pick<WalletAccount, 'accountId'>[],
    autoTopUpFlag?: boolean,
  ): Observable<ServiceReply<Enrolment> | null> {
    const account = accounts.map(({ accountId }) => ({ accountId }));
    const body = account.length > 0 ? { account, autoTopUpFlag } : {};
    return this.request('nwallet', 'multiCurrencyAccountEnrollment', body, { uriParam: [cardId] });
  }

  /** Adds a currency, by an account that the card draws on already. */
  enrollSelectedCurrency(
    cardId: string,
    currencyCode: string,
    accountId: string,
  ): Observable<ServiceReply<Enrolment> | null> {
    const body = { currencyCode, accountId };
    return this.request('nwallet', 'multiCurrencyAccountEnrollmentWithCurrency', body, {
      uriParam: [cardId],
    });
  }

  getPriceAlertsdetails(nextStartIndex?: string): Observable<ServiceReply<PriceAlerts> | null> {
    return this.request('nwallet', 'priceAlertGet', null, page(nextStartIndex));
  }

  /** One status for each alert, "SUCCESS" where it is gone. */
  deleteAlert(alerts: readonly PriceAlert[]): Observable<ServiceReply<DeletedAlerts> | null> {
    const alertList = alerts.map(({ bidCurrencyCode, offerCurrencyCode, callAlertReferenceId }) => ({
      bidCurrencyCode,
      offerCurrencyCode,
      callAlertReferenceId,
    }));
    return this.request('nwallet', 'priceAlertDelete', { alertList });
  }

  /** The orders that wait for their rate or day. */
  getViewOrderDetails(nextStartIndex?: string): Observable<ServiceReply<FutureOrders> | null> {
    return this.request('nwallet', 'viewOrders', null, page(nextStartIndex));
  }

  cancelOrder({
    orderReferenceId,
    orderWatchSequenceNumber: orderSequenceNumber,
    orderUuid,
  }: FutureOrder): Observable<ServiceReply | null> {
    const order = { orderReferenceId, orderSequenceNumber, orderUuid };
    return this.request('nwallet', 'cancelOrder', order);
  }
}

const page = (nextStartIndex?: string): RequestParameters => ({ queryParam: { nextStartIndex } });
