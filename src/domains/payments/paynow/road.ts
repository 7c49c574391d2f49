import { Injectable } from '@angular/core';
import { onlyOne } from '#base/told';
import { PageRoad } from '#lumora/providers/page-road';
import type { SourceAccount } from '../shared/source-account';
import type { Proxy, ProxyList } from './proxies';

interface PayNow extends Partial<ProxyList> {
  /** The number that the pages are about. */
  readonly proxy?: Proxy;
  readonly account?: SourceAccount;
  /** Ticked in the list of accounts, but not confirmed. */
  readonly ticked?: SourceAccount;
  readonly nickname?: string;
  readonly hasAgreed?: true;
  /** The bank has said yes. */
  readonly isDone?: true;
}

/** What the customer has chosen so far, for both providers. */
@Injectable({ providedIn: 'root' })
export class PayNowRoad extends PageRoad<PayNow> {
  constructor() {
    super(() => ({}));
  }

  /** Nothing that was chosen for another number stays. Its only account chooses itself. */
  take(proxy: Proxy): void {
    const { accountProxyDetails, sourceAccounts = [] } = this.state;
    const account = proxy.account ?? onlyOne(sourceAccounts);
    this.begin({ accountProxyDetails, sourceAccounts, proxy, account });
  }
}
