/** What a new card brings to whoever uses it well. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { SpendingTarget } from '../shared/spending-target';

export interface WelcomeOffer extends SpendingTarget {
  readonly id: string;
  readonly gift: string;
  /** The last day on which purchases count. */
  readonly endDate: Day;
}

/** Some terms are a paper. */
export const isAddress = (terms: string): boolean => /^(https:\/)?\/\S+$/.test(terms);

@Injectable({ providedIn: 'root' })
export class WelcomeGifts extends ApiBase {
  getWelcomeWidgetOffer(
    cardId: string,
  ): Observable<ServiceReply<{ readonly welcomeOffer?: WelcomeOffer }> | null> {
    return this.requestWithoutRow('rewardsWelcome', 'getOffer', { offerType: 'WelcomeOffer', cardId });
  }

  getDetailsForWelcomeOffer(
    offerId: string,
  ): Observable<ServiceReply<{ readonly offerTermsAndConditions: string }> | null> {
    return this.requestWithoutRow('rewardsWelcome', 'getDetails', { offerId, status: 'FULFILLMENT_ONGOING' });
  }
}
