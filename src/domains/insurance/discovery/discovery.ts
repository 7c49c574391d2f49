/** Insurance to discover: what the bank lists, where an entry leads, and the call for which customers can ask. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import { type CallTime, callTimeIn } from '../shared/talk';
import { type Section, sectionsIn } from '../shared/section';

type Told = Reply<'insuranceDiscovery/getDiscoveryContent'>;

/** "PRODUCT": to a partner's product, "CREDITSHIELD": to the phone's screen, "CALLBACK": to a talk. Else by a link. */
const places = ['PRODUCT', 'CREDITSHIELD', 'CALLBACK'] as const;
export type Place = (typeof places)[number];

const isPlace = (key: string): key is Place => (places as readonly string[]).includes(key);

/** `payload`: by which the customer's tap names it. */
export type Offer = Having<'payload', EntryOf<Told['justForYou']>>;
export type QuickGlanceOffer = Offer &
  Pick<EntryOf<Told['quickGlanceOffers']>, 'offerType' | 'buttonText' | 'currencyCode'> & {
    /** The least that it costs in a month. */
    readonly premium?: Decimal;
  };
export type Insight = Having<'payload', EntryOf<Told['insightOffers']>>;
type Campaign = Having<'contentId', EntryOf<Told['recommendedOffers']>>;
type DiscoveryVideo = NonNullable<NonNullable<Told['landing']>['Discovery_Video_Content']>;

/** What a partner insures without the bank: the customer reads of it here, and talks to somebody. */
export interface Product {
  readonly contentId: string;
  /** The icon under which it stands, if the app knows it. */
  readonly kind?: string;
  /** As tags know it. */
  readonly name: string;
  readonly offerTitle: string;
  readonly offerText?: string;
  readonly buttonText?: string;
  readonly sections: readonly Section[];
  readonly questions: readonly { readonly question: string; readonly answer: string }[];
}

export interface DiscoveryContent {
  readonly drawerImage?: string;
  readonly justForYou: readonly Offer[];
  readonly introOffersData: readonly Offer[];
  readonly quickGlanceOffers: readonly QuickGlanceOffer[];
  readonly insightOffers: readonly Insight[];
  readonly products: readonly Product[];
  /** What a friend can be sent, by the content's id. */
  readonly shareLinks: ReadonlyMap<string, string>;
  /** The campaigns that are open to the customer. */
  readonly recommendedOffers: readonly Campaign[];
  readonly video?: string;
  /** For which he has asked. */
  readonly promisedCall?: CallTime;
}

/** The last entry with this payload counts. */
export const tapped = <Entry extends { readonly payload: string }>(
  entries: readonly Entry[],
  payload: string,
): Entry | undefined => entries.findLast((entry) => entry.payload === payload);

/** A link key leads to its feature. */
export const placeOf = ({ Navigate_To: key = '' }: Offer): Place | 'LINK' => (isPlace(key) ? key : 'LINK');

/** Of several that a tap can mean, one that can be taken out here. */
export const tappedQuick = (offers: readonly QuickGlanceOffer[], payload: string) =>
  tapped(
    offers.filter(({ offerType }) => offerType === 'STP'),
    payload,
  ) ?? tapped(offers, payload);

/** What can't be taken out here is talked about. */
export const placeOfQuick = (offer: QuickGlanceOffer): Place | 'LINK' =>
  offer.offerType === 'STP' ? placeOf(offer) : 'CALLBACK';

/** One that leads to a feature which the market lacks is not shown, unless it is only talked about. */
export const shown = <One extends Offer & { readonly offerType?: string }>(
  offers: readonly One[],
  links: ReadonlySet<string>,
): readonly One[] =>
  offers.filter(
    ({ Navigate_To: key = '', offerType = 'STP' }) => offerType !== 'STP' || isPlace(key) || links.has(key),
  );

/** The content by which a friend is sent what this link leads to: that of the bank's own offer of it. */
export const sharedAs = (
  { justForYou, introOffersData, quickGlanceOffers, shareLinks }: DiscoveryContent,
  link: string,
): string | undefined =>
  [...justForYou, ...introOffersData, ...quickGlanceOffers].find(
    ({ Navigate_To, contentId = '' }) => Navigate_To === link && shareLinks.has(contentId),
  )?.contentId;

/** Nothing where the intro shows an image in its place. */
export const videoOf = ({ introArray, R47VideoLink }: DiscoveryVideo): string | undefined =>
  introArray?.[0]?.placeHolderImageSrc?.ifImage ? undefined : R47VideoLink || undefined;

/** For the phone's screen of the credit protection, which spells the wave in its own way. */
export const creditScreen = ({ campaignId, waveId }: Omit<Campaign, 'contentId'>) => ({
  page: 'CSE',
  campaignId,
  waiveId: waveId,
  widgetofferflag: 'true',
});

export type CreditScreen = ReturnType<typeof creditScreen>;

@Injectable({ providedIn: 'root' })
export class DiscoveryApi extends ApiBase {
  private readonly offers = inject(OffersApi);

  getDiscoveryContent() {
    return this.call('insuranceDiscovery/getDiscoveryContent').pipe(map(contentIn));
  }

  /** Among what the bank would sell to everybody. */
  getDiscoveryOffer() {
    return this.offers.offersAt({ containerId: 'CROSS_SELL_RETAIL' });
  }
}

/** What the bank leaves out leaves out its own part of the page. */
export const contentIn = (told: Told): DiscoveryContent => ({
  drawerImage: told.cvp_drawer?.Drawer_Image || undefined,
  justForYou: listedOrNone('payload', told.justForYou),
  introOffersData: listedOrNone('payload', told.introOffersData),
  quickGlanceOffers: listedOrNone('payload', told.quickGlanceOffers).map(({ premiumAmount, ...offer }) => ({
    ...offer,
    // What the bank doesn't call one that can be taken out here is talked about.
    offerType: offer.offerType ?? '',
    premium: readDecimal(premiumAmount),
  })),
  insightOffers: listedOrNone('payload', told.insightOffers),
  products: listedOrNone('contentId', told.products).map(productIn),
  shareLinks: new Map(
    (told.Offers?.STPOffers ?? [])
      .flatMap(({ offerData }) => listedOrNone('contentId', offerData))
      .flatMap(({ contentId, shareWithFrieldLink: link }) => (link ? [[contentId, link]] : [])),
  ),
  recommendedOffers: listedOrNone('contentId', told.recommendedOffers),
  video: videoOf(told.landing?.Discovery_Video_Content ?? {}),
  promisedCall: callTimeIn(told.promisedCall),
});

const productIn = ({
  contentId,
  offerTitle = contentId,
  name = offerTitle,
  questions = [],
  sections,
  ...told
}: Having<'contentId', EntryOf<Told['products']>>): Product => ({
  ...told,
  contentId,
  offerTitle,
  name,
  sections: sectionsIn(sections),
  questions: questions.map(({ question = '', answer = '' }) => ({ question, answer })),
});
