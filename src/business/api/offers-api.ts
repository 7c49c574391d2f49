import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import type { Offer } from '#lumora/stores/values';
import { ApiBase } from './api-base';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers are led back to the applications that they have left unfinished. */
    isPendingApplicationInquiry: boolean;
  }
}

export interface Recommendations {
  readonly recommendedOffers?: readonly (Offer & {
    readonly productCode?: string;
    readonly contentId?: string;
  })[];
}

export interface PendingApplication {
  readonly applicationId: string;
  readonly marketingCampaignOfferDetails?: { readonly campaignId?: string; readonly waveId?: string };
}

/** What the bank would like to do for the customer next, and what he has already asked it for. */
@Injectable({ providedIn: 'root' })
export class OffersApi extends ApiBase {
  private readonly common = inject(CommonService);

  getDiscoveryOffer(): Observable<ServiceReply<Recommendations> | null> {
    return this.recommended('CROSS_SELL_RETAIL');
  }

  /** For the card that shows. */
  getRewardsRevampCurrencyDrawerOffer(): Observable<ServiceReply<Recommendations> | null> {
    const { cardId = '' } = this.appStore.getCustStore('selectedCardDetails') ?? {};
    return this.recommended('CARD_DASHBOARD', { accountId: null, cardId, displayIndicator: '1' });
  }

  /** The applications that wait for the customer to go on. Null where the market has none, or the bank can't say. */
  pendingGetMoreOffers(): Observable<readonly PendingApplication[] | null> {
    if (!this.common.getFeatureRuleByKey('isPendingApplicationInquiry')) return of(null);
    type Found = { readonly applicationDetails?: readonly PendingApplication[] };
    return this.once('pendingApplications', () =>
      this.request<Found>(
        'acquisition',
        'pendingApplicationInquiry',
        {},
        { queryParam: { targetSystem: 'CASA' } },
      ),
    ).pipe(map((found) => found && (found.applicationDetails ?? [])));
  }

  private recommended(containerId: string, place: object = {}) {
    return this.request<Recommendations>('NBOList', 'offerListV2', {
      containerId,
      widgetId: '',
      accountId: '',
      cardId: '',
      offerId: '',
      dynamicOfferCreationFlag: true,
      newFlowFlag: true,
      recommendedOfferIndicator: '4',
      ...place,
    });
  }
}
