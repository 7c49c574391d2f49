import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { perSession } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { AdvStore } from '#lumora/stores/adv-store';
import type { Offer } from '#lumora/stores/values';

type Reply = ServiceReply<{ readonly recommendedOffers?: readonly Offer[] }>;

/** What the bank would offer this customer next. Funds and bonds share one list, and each takes its own from it. */
@Injectable({ providedIn: 'root' })
export class NextBestOffers {
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly advStore = inject(AdvStore);
  private readonly takenUp = perSession(() => new Set<string | undefined>());

  /** The bank is asked once a session. Null when it can't say; then the next reader asks again. */
  nboArray<Own extends Offer>(isOwn: (offer: Offer) => offer is Own): Observable<readonly Own[] | null>;
  nboArray(isOwn: (offer: Offer) => boolean): Observable<readonly Offer[] | null>;
  nboArray(isOwn: (offer: Offer) => boolean): Observable<readonly Offer[] | null> {
    const containerId = this.common.isKrqFlow ? 'KRQ_QJV_DASHBOARD' : 'QJV_DASHBOARD';
    const isOpen = ({ campaignId }: Offer) => !this.takenUp().has(campaignId);
    return this.advStore
      .cachedObservable(`NBO:${containerId}`, () => this.ask(containerId))
      .pipe(map((offers) => offers && offers.filter(isOpen).filter(isOwn)));
  }

  /** The customer has accepted: the campaign's offers are made no more. */
  takeUp(campaignId: string): void {
    this.takenUp().add(campaignId);
  }

  private ask(containerId: string): Observable<readonly Offer[]> {
    const request = { containerId, dynamicOfferCreationFlag: false, recommendedOfferIndicator: '4' };
    return this.controller
      .post<Reply>('NBOList', 'offerListV2', request)
      .pipe(map((reply) => rsData(reply).recommendedOffers ?? []));
  }
}
