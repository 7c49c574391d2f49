import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { perSession } from '#base/session';
import { dataOr } from '#business/api/answers';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { type AccountGroup, type Entitlements, PremiumTrades } from './premium-trades';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What has been released to premium clients so far: links that fill an order in. */
    isPhase1CFeature: boolean;
    /** Their search, their agreements, and the filters of their orders. */
    isPhase1DFeature: boolean;
    /** Watchlists. */
    isPhase1DWatchlistFeature: boolean;
    /** The search on a watchlist, and the most that it holds. */
    isPhase1EFeature: boolean;
  }
}

interface Known {
  readonly groups: readonly AccountGroup[];
  /** Missing: the bank hasn't said. */
  readonly may?: Entitlements | undefined;
  hasAgreed: boolean;
}

/** Who trades: his account groups, and what he may do. All pages of premium clients share it. */
@Injectable({ providedIn: 'root' })
export class PremiumClient {
  private readonly trades = inject(PremiumTrades);
  private readonly common = inject(CommonService);
  private readonly phone = inject(BridgeService);
  private readonly known = perSession((): Known => ({ groups: [], hasAgreed: false }));

  get groups(): readonly AccountGroup[] {
    return this.known().groups;
  }

  get may(): Partial<Entitlements> {
    return this.known().may ?? {};
  }

  /** To all that he has to, here and now: nobody asks him again, whatever the bank says of it by then. */
  get hasAgreed(): boolean {
    return this.known().hasAgreed;
  }

  agree(): void {
    this.known().hasAgreed = true;
  }

  /**
   * Asked anew whenever he begins something: he may have opened an account meanwhile. Without an answer on what he may
   * do, nobody knows whether his orders have to be guarded. Who only looks at them, or cancels one, doesn't need it.
   */
  load({ isLooking = false } = {}): Observable<readonly AccountGroup[]> {
    const may = this.trades.getCustomerEntitlements();
    return forkJoin({
      groups: this.trades.getAccountGroups(),
      may: isLooking ? may.pipe(dataOr(undefined)) : may,
    }).pipe(
      map((found) => {
        Object.assign(this.known(), found);
        return found.groups;
      }),
    );
  }

  /** The bank has said whether his orders have to be guarded. */
  get isKnown(): boolean {
    return this.known().may !== undefined;
  }

  /** It is the app of premium clients that runs, and no other from which a link has led here. */
  get isAtHome(): boolean {
    return this.common.isForPremiumClients;
  }

  /** His orders are taken as ones of high risk. Not every phone can do its part in that. */
  get isGuarded(): boolean {
    return this.may.isGuarded === true && this.common.isFeatureSupportedInBinary('MFA');
  }

  /** The phone is profiled ahead of an order. Nobody waits for it. */
  beginProfiling(): void {
    if (this.isGuarded) this.phone.getTMXSessionID().subscribe({ error: () => {} });
  }
}
