import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of } from 'rxjs';
import type { Reply, Request } from '#bank/calls';
import { perSession } from '#base/session';
import { listedOrNone } from '#base/told';
import type { LinkParameters } from '#core/app/lumora-pages';
import { CommonService } from '#core/market/common-service';
import type { Offer } from '#lumora/stores/values';
import { ApiBase } from './api-base';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers are led back to the applications that they have left unfinished. */
    isPendingApplicationInquiry: boolean;
  }
}

export type Recommendations = Reply<'NBOList/offerListV2'>;

export interface PendingApplication {
  readonly applicationId: string;
  readonly marketingCampaignOfferDetails?: { readonly campaignId?: string; readonly waveId?: string };
}

/** As a link names an offer. What it leaves out is empty. */
export type NamedOffer = Partial<Readonly<Record<(typeof offerIds)[number], string>>>;

const offerIds = ['campaignId', 'waveId', 'cardId', 'accountId', 'offerId'] as const;

/** The offer that has led a customer here, if the link names one. */
export function offerIn(params: LinkParameters): NamedOffer | undefined {
  const named = offerIds.flatMap((id) => (typeof params[id] === 'string' ? [[id, params[id]]] : []));
  return named.length > 0 ? (Object.fromEntries(named) as NamedOffer) : undefined;
}

type Place = Request<'NBOList/offerListV2'>['body'];

/** What the bank would like to do for the customer next, and what he has already asked it for. */
@Injectable({ providedIn: 'root' })
export class OffersApi extends ApiBase {
  private readonly common = inject(CommonService);
  private readonly takenUp = perSession(() => new Set<string | undefined>());

  /**
   * The next best offers. The dashboard, funds and bonds share one list, and each takes its own from it. The bank is
   * asked once a session, and again after a step that has changed what it can offer. Null when it can't say.
   */
  nboArray<Own extends Offer>(isOwn: (offer: Offer) => offer is Own): Observable<readonly Own[] | null>;
  nboArray(isOwn: (offer: Offer) => boolean): Observable<readonly Offer[] | null>;
  nboArray(isOwn: (offer: Offer) => boolean): Observable<readonly Offer[] | null> {
    const containerId = this.common.isKrqFlow ? 'KRQ_QJV_DASHBOARD' : 'QJV_DASHBOARD';
    const isOpen = ({ campaignId }: Offer) => !this.takenUp().has(campaignId);
    return this.keptOffers(`nextBestOffers:${containerId}`, () =>
      this.recommended({ containerId, dynamicOfferCreationFlag: false }),
    ).pipe(map((found) => found && (found.recommendedOffers ?? []).filter(isOpen).filter(isOwn)));
  }

  /** The customer has answered: the campaign's offers are made no more. */
  takeUp(campaignId: string): void {
    this.takenUp().add(campaignId);
  }

  /** What the customer has made of an offer that he has seen. It leaves at once, and nobody has to know how that ends. */
  updateCopsOfferStatus(offer: NamedOffer, offerStatus: 'DELIVERED' | 'INTERESTED' | 'DECLINED'): void {
    if (offer.campaignId && offerStatus !== 'DELIVERED') this.takeUp(offer.campaignId);
    const unnamed = { campaignId: ' ', waveId: '', cardId: '', accountId: '', offerId: '' };
    this.call('copsOffers/offersStatus', { body: { ...unnamed, ...offer, offerStatus } }).subscribe({
      error: () => undefined,
    });
  }

  /** Whether the market leads customers back to what they have left unfinished. */
  get leadsBack(): boolean {
    return this.common.getFeatureRuleByKey('isPendingApplicationInquiry');
  }

  /** The applications that wait for the customer to go on. Null where the market has none, or the bank can't say. */
  pendingGetMoreOffers(): Observable<readonly PendingApplication[] | null> {
    if (!this.leadsBack) return of(null);
    return this.keptOffers('pendingApplications', () =>
      this.call('acquisition/pendingApplicationInquiry', { query: { targetSystem: 'CASA' } }),
    ).pipe(map((found) => found && listedOrNone('applicationId', found.applicationDetails)));
  }

  /** Until a step has changed what the bank can offer. */
  private keptOffers<Data>(key: string, request: () => Observable<Data>) {
    return defer(() => {
      if (this.appStore.getCustStore('nboRefreshRequired'))
        ['nextBestOffers', 'pendingApplications'].forEach((kept) => this.advStore.dropObservable(kept));
      this.appStore.addCustStore('nboRefreshRequired');
      return this.once(key, request);
    });
  }

  /** Those for one place of the app, always anew. */
  offersAt(place: Pick<Place, 'containerId'> & Partial<Place>) {
    const everywhere = { widgetId: '', accountId: '', cardId: '', offerId: '' };
    return this.recommended({ ...everywhere, dynamicOfferCreationFlag: true, newFlowFlag: true, ...place });
  }

  private recommended(place: Omit<Place, 'recommendedOfferIndicator'>) {
    return this.call('NBOList/offerListV2', { body: { ...place, recommendedOfferIndicator: '4' } });
  }
}
