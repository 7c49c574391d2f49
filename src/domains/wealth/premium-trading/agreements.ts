import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import { PremiumClient } from './client';
import { type Agreements, PremiumTrades } from './premium-trades';

interface Agreeing {
  /** He comes to renew what he has agreed to. */
  readonly mustRenew?: boolean;
  /** He is on his way to his watchlists, and not to an order. */
  readonly isForWatchlists?: boolean;
  readonly agreements?: Agreements;
  readonly agreeing: Submission;
  readonly agreedAt?: Date;
}

/** What a premium client agrees to before he trades, or sees the prices of the exchanges. */
@Injectable({ providedIn: 'root' })
export class PremiumAgreements extends PageRoad<Agreeing> {
  private readonly trades = inject(PremiumTrades);
  private readonly client = inject(PremiumClient);

  constructor() {
    super((scope) => ({ agreeing: new Submission(scope) }));
  }

  /** What he has to read next, if anything. */
  checkTradeConsentStatusWESL(): Observable<'ready' | 'onlineTrading' | 'marketData'> {
    return this.trades.oneTimeConsentStatusWESL().pipe(
      map((told) => {
        const { mustRenew } = this.state;
        if (this.client.hasAgreed && !mustRenew) return 'ready';
        const agreements = mustRenew ? { onlineTrading: false, marketData: false } : told;
        this.set({ agreements });
        if (!agreements.onlineTrading) return 'onlineTrading';
        return agreements.marketData ? 'ready' : 'marketData';
      }),
    );
  }
}
