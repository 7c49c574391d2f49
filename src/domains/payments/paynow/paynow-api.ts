import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { unlessDone } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import type { SourceAccount } from '../shared/source-account';
import type { Proxy, ProxyList } from './proxies';
import { proxiesIn } from './readers';

@Injectable({ providedIn: 'root' })
export class PayNowApi extends ApiBase {
  private readonly utils = inject(AppUtils);

  managePayNowProxyList(): Observable<ServiceReply<ProxyList> | null> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('payments/managePayNowProxyList').pipe(
      readBy((reply) => proxiesIn(reply, profile, this.utils.getLocalCurrency())),
    );
  }

  link({ proxyId }: Proxy, { accId: accountId }: SourceAccount, nickname: string | undefined) {
    return this.call('payID/payNowRegistration', { body: { proxyId, accountId, nickname } }).pipe(
      unlessDone(this.isLinkedTo(accountId, proxyId)),
    );
  }

  changeAccount({ proxyId }: Proxy, { accId: accountId }: SourceAccount) {
    return this.call('payID/payNowUpdate', { body: { proxyId, accountId } }).pipe(
      unlessDone(this.isLinkedTo(accountId, proxyId)),
    );
  }

  unlink({ proxyId }: Proxy) {
    return this.call('payID/payNowDeRegistration', { body: { proxyId } }).pipe(
      unlessDone(this.isLinkedTo(undefined, proxyId)),
    );
  }

  /** It may be where the bank tells the account of no number, unless it names another bank for this one. */
  private isLinkedTo(accountId: string | undefined, proxyId: string): Observable<boolean> {
    return this.managePayNowProxyList().pipe(
      map(rsData),
      map(({ accountProxyDetails: all }) => {
        const one = all.find((proxy) => proxy.proxyId === proxyId);
        const isTold = all.some(({ account }) => account) || one?.otherBank !== undefined;
        return !one || !isTold || one.account?.accId === accountId;
      }),
    );
  }
}
