/*
 * Asks the bank for the numbers and sends it the changes to them. Changes name number and account
 * by their ids alone, while the list is turned into the pages' records before anyone gets it.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { AppUtils } from '#core/market/app-utils';
import type { SourceAccount } from '../shared/source-account';
import type { Proxy, ProxyList } from './proxies';
import { proxiesIn } from './readers';

@Injectable({ providedIn: 'root' })
export class PayNowApi extends ApiBase {
  private readonly utils = inject(AppUtils);

  managePayNowProxyList(): Observable<ProxyList> {
    // The reply is read together with the profile, which supplies the names and numbers of the
    // accounts.
    const profile = this.appStore.getCustomerProfile();
    return this.call('payments/managePayNowProxyList').pipe(
      map((reply) => proxiesIn(reply, profile, this.utils.getLocalCurrency())),
    );
  }

  link({ proxyId }: Proxy, { accId: accountId }: SourceAccount, nickname: string | undefined) {
    return this.call('payID/payNowRegistration', { body: { proxyId, accountId, nickname } });
  }

  changeAccount({ proxyId }: Proxy, { accId: accountId }: SourceAccount) {
    return this.call('payID/payNowUpdate', { body: { proxyId, accountId } });
  }

  unlink({ proxyId }: Proxy) {
    return this.call('payID/payNowDeRegistration', { body: { proxyId } });
  }
}
