import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import type { ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import { CommonService } from '#core/market/common-service';
import { dataOrFailure } from './answers';
import { ApiBase } from './api-base';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Every debit card can have a wallet, not only the first. */
    QxpMultipleDebitCardSupported: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly nomara?: { readonly gwEnabled?: boolean; readonly gwMultipleDebitCardSupported?: boolean };
  }
  interface FunctionsEligible {
    nomara?: { readonly enable?: boolean };
  }
}

/** An account in foreign currency that the customer's debit card can draw on. */
export interface WalletAccount {
  readonly accountId: string;
  readonly currencyCode: string;
  readonly enrollmentStatusFlag: boolean;
  /** The card draws on it where no other account has the currency. */
  readonly primaryAccountFlag?: boolean;
  readonly displayAccountNumber?: string;
  readonly accountBalance?: Decimal;
  /** As the customer's profile has it: the bank doesn't say. */
  readonly accountName?: string;
}

/** A debit card, and what it draws on or could draw on. */
export interface WalletCard {
  readonly cardId: string;
  readonly displayCardNumber: string;
  /** "NOT_ENROLLED" and "DISENROLLED": it has no wallet, but can get one. */
  readonly cardEnrollmentStatus: string;
  /** "ENROLLED": the card's own account pays what the foreign one can't. */
  readonly autoTopUpIndicator: string;
  readonly currencyDetails: readonly { readonly currencyCode: string }[];
  readonly accountDetails: readonly WalletAccount[];
}

export interface Enrolment {
  /** The card has a wallet now. */
  readonly enrollmentStatusFlag?: boolean;
  readonly accountDetails?: readonly WalletAccount[];
  /** Why the card has kept its wallet. */
  readonly errorData?: { readonly code: string };
}

/** The account in a currency that the card has got. */
export interface AddedCurrency {
  readonly accountDetails?: { readonly newAccountOpenedFlag: boolean; readonly accountId: string };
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
  /** What one of the currency that is bought may cost, ... */
  readonly buyTargetRate?: Decimal;
  readonly buyRateExpiryTimeStamp?: string;
  /** ... or what one of the currency that is sold has to bring. */
  readonly sellTargetRate?: Decimal;
  readonly sellRateExpiryTimeStamp?: string;
}

export interface DeletedAlerts {
  readonly alertStatusList?: readonly { readonly alertStatus: string }[];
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
  /** The target rate is what one of it costs in the other currency. */
  readonly unitCurrencyCode: string;
  readonly targetRate: Decimal;
  /** Leaves the one account. */
  readonly offerAmount: Decimal;
  /** Arrives in the other. */
  readonly bidAmount: Decimal;
  readonly offerAccount: string;
  readonly bidAccount: string;
  readonly expiryDate: string;
  /** Why nothing was exchanged when the market had reached the rate. */
  readonly failureCode?: string;
}

/** The multi-currency wallet, and what waits for a rate. */
@Injectable({ providedIn: 'root' })
export class WalletApi extends ApiBase {
  private readonly common = inject(CommonService);

  /** The debit cards that have a wallet or can get one. */
  getMultiCurrencyAccountEligibility(): Observable<ServiceReply<readonly WalletCard[]> | null> {
    type Found = WalletCard | { readonly multiCurrencyAccountEligibility: readonly WalletCard[] };
    return this.request<Found>('nwallet', this.ofMarket('multiCurrencyAccountEligibility')).pipe(
      dataOrFailure(),
      map((found) => ('cardId' in found ? [found] : found.multiCurrencyAccountEligibility)),
      map((cards) => ({ rs: { success: true, rsData: cards } })),
    );
  }

  /** Lets the card draw on these accounts; without any, the bank chooses. */
  multiCurrencyAccountEnrollment1(
    cardId: string,
    accounts: readonly Pick<WalletAccount, 'accountId'>[],
    autoTopUpFlag?: boolean,
  ): Observable<ServiceReply<Enrolment> | null> {
    const account = accounts.map(({ accountId }) => ({ accountId }));
    const body = account.length > 0 ? { account, autoTopUpFlag } : {};
    const operation = this.ofMarket('multiCurrencyAccountEnrollment');
    return this.request('nwallet', operation, body, { uriParam: [cardId] });
  }

  /** Ends the wallet, or only its top-up. */
  multiCurrencyAccountDisEnrollment(
    cardId: string,
    kept: 'nothing' | 'wallet' = 'nothing',
  ): Observable<ServiceReply<Enrolment> | null> {
    const queryParam = { enrollmentStatusFlag: kept === 'wallet', autoTopUpFlag: false };
    const operation = this.ofMarket('multiCurrencyAccountDeEnrollment');
    return this.request('nwallet', operation, null, { uriParam: [cardId], queryParam });
  }

  /** Adds a currency, by an account that the card draws on already. */
  enrollSelectedCurrency(
    cardId: string,
    currencyCode: string,
    accountId: string,
  ): Observable<ServiceReply<AddedCurrency> | null> {
    const operation = this.ofMarket('multiCurrencyAccountEnrollmentWithCurrency');
    return this.request('nwallet', operation, { currencyCode, accountId }, { uriParam: [cardId] });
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

  /** Where several cards can have a wallet, the bank has operations of their own for that. */
  private ofMarket(operation: string): string {
    const { nomara, functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    const hasSeveral =
      nomara?.gwMultipleDebitCardSupported === true ||
      this.common.getFeatureRuleByKey('QxpMultipleDebitCardSupported');
    const isOn = nomara?.gwEnabled === true && functionsEligible?.nomara?.enable === true;
    return isOn && hasSeveral ? `${operation}V2` : operation;
  }
}

const page = (nextStartIndex?: string): RequestParameters => ({ queryParam: { nextStartIndex } });
