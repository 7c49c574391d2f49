/** Insurance to discover: what the bank lists, where an entry leads, and the call for which customers can ask. */
import type { Heard } from '#base/words';
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { CallTime } from '../shared/talk';
import type { Section } from '../shared/section';
import type { Kind } from './covers';

/** "PRODUCT": to a partner's product, "CREDITSHIELD": to the phone's screen, "CALLBACK": to a talk. Else by a link. */
const places = ['PRODUCT', 'CREDITSHIELD', 'CALLBACK'] as const;
export type Place = (typeof places)[number];

const isPlace = (key: string): key is Place => (places as readonly string[]).includes(key);

export interface Offer {
  /** By which the customer's tap names it. */
  readonly payload: string;
  readonly offerTitle: string;
  readonly offerText: string;
  readonly imgSrc: string;
  readonly Navigate_To: string;
  /** Of the product, or of the campaign. */
  readonly contentId?: string;
}

export interface QuickGlanceOffer extends Offer {
  /** "STP": it can be taken out here. */
  readonly offerType: string;
  readonly buttonText: string;
  /** The least that it costs in a month. */
  readonly premium: { readonly amount: string; readonly currency: string };
}

export interface Insight {
  readonly payload: string;
  readonly title: string;
  readonly text: string;
  /** "ZORVWEBVIEW": a page of the bank's, "PDF": its paper. All else is the partner's. */
  readonly NAVIGATE_ACTION: string;
  readonly address: string;
}

/** What a partner insures without the bank: the customer reads of it here, and talks to somebody. */
export interface Product {
  readonly contentId: string;
  readonly kind: Heard<Kind>;
  /** As tags know it. */
  readonly name: string;
  readonly offerTitle: string;
  readonly offerText: string;
  readonly buttonText: string;
  readonly sections: readonly Section[];
  readonly questions: readonly { readonly question: string; readonly answer: string }[];
  readonly shareWithFieldLink: string;
}

export interface DiscoveryContent {
  readonly cvp_drawer?: { readonly Drawer_Image?: string };
  readonly justForYou: readonly Offer[];
  readonly introOffersData: readonly Offer[];
  readonly quickGlanceOffers: readonly QuickGlanceOffer[];
  readonly insightOffers: readonly Insight[];
  readonly products: readonly Product[];
  /** The campaigns that are open to the customer. */
  readonly recommendedOffers: readonly Campaign[];
  readonly landing: { readonly Discovery_Video_Content: DiscoveryVideo };
  /** For which he has asked. */
  readonly promisedCall?: CallTime;
}

interface Campaign {
  readonly contentId: string;
  readonly campaignId: string;
  readonly waveId: string;
}

export interface DiscoveryVideo {
  readonly introArray?: readonly { readonly placeHolderImageSrc?: { readonly ifImage?: boolean } }[];
  readonly R47VideoLink?: string;
}

/** The last entry with this payload counts. */
export const tapped = <Entry extends { readonly payload: string }>(
  entries: readonly Entry[],
  payload: string,
): Entry | undefined => entries.findLast((entry) => entry.payload === payload);

/** A link key leads to its feature. */
export const placeOf = ({ Navigate_To: key }: Offer): Place | 'LINK' => (isPlace(key) ? key : 'LINK');

/** What can't be taken out here is talked about. */
export const placeOfQuick = (offer: QuickGlanceOffer): Place | 'LINK' =>
  offer.offerType === 'STP' ? placeOf(offer) : 'CALLBACK';

/** One that leads to a feature which the market lacks is not shown. */
export const shown = <One extends Offer>(
  offers: readonly One[],
  links: ReadonlySet<string>,
): readonly One[] => offers.filter(({ Navigate_To: key }) => isPlace(key) || links.has(key));

/** Nothing where the intro shows an image in its place. */
export const videoOf = ({ introArray, R47VideoLink }: DiscoveryVideo): string | undefined =>
  introArray?.[0]?.placeHolderImageSrc?.ifImage ? undefined : R47VideoLink || undefined;

/** For the phone's screen of the credit protection, which spells the wave in its own way. */
export const creditScreen = ({ campaignId, waveId }: Partial<Omit<Campaign, 'contentId'>>) => ({
  page: 'CSE',
  campaignId,
  waiveId: waveId,
  widgetofferflag: 'true',
});

export type CreditScreen = ReturnType<typeof creditScreen>;

@Injectable({ providedIn: 'root' })
export class DiscoveryApi extends ApiBase {
  getDiscoveryContent(): Observable<ServiceReply<DiscoveryContent> | null> {
    return this.requestWithoutRow('insuranceDiscovery', 'getDiscoveryContent', {});
  }
}
