import { inject } from '@angular/core';
import { map } from 'rxjs';
import type { Marker } from '#base/maps/map';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { OffersApi } from '#business/api/offers-api';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { chosenFrom, MarketplaceApi, type Offer, onList, type SortingRule, sortingRules } from './offers';
import { couponsFiltered } from './tags';
import { text } from './texts';
import { MarketplaceVisit } from './visit';

/** The offers of shops: in lists, by shop and on the map, each with its coupon. */
export class OffersFdm extends LumoraProviderBase {
  private readonly api = inject(MarketplaceApi);
  private readonly ofBank = inject(OffersApi);
  private readonly visit = inject(MarketplaceVisit);
  private readonly text = this.texts(text);

  hasOffer = () => this.visit.live(() => this.visit.offer !== undefined);

  /** The bank's own offer to whoever has nothing but a card, if it makes him one: to begin with digital wealth. */
  navigateTor47SplashScreen = () =>
    this.ofBank
      .nboArray(({ productCode }) => productCode === 'FCO')
      .pipe(map((found) => found?.map(({ campaignId, waveId }) => ({ campaignId, waveId }))[0]));

  getListHeader = () => this.text[`Hdr_${this.visit.state.choice.currentListPage}`];

  categories() {
    const { choice } = this.visit.state;
    const categories = [...new Set(onList(this.visit.offers, choice).map(({ category }) => category))];
    return [
      { name: this.text.Lbl_All, value: '', checked: !choice.category },
      ...categories.map((category) => ({
        name: category,
        value: category,
        checked: category === choice.category,
      })),
    ];
  }

  filter({ payload: { clickedItem } }: Tap<Selection>): void {
    this.visit.set({ choice: { ...this.visit.state.choice, category: clickedItem || undefined } });
  }

  sortingOptions = () =>
    sortingRules.map((rule) => ({
      title: this.text[`Lbl_${rule}`],
      isChosen: rule === this.visit.state.choice.sortingRule,
      payload: rule,
    }));

  sort({ payload: sortingRule }: Tap<SortingRule>): void {
    this.visit.set({ choice: { ...this.visit.state.choice, sortingRule } });
  }

  list = () => this.visit.live(({ choice }) => chosenFrom(this.visit.offers, choice).map(this.row));

  isEmpty = () => this.visit.live(({ choice }) => chosenFrom(this.visit.offers, choice).length === 0);

  choose({ payload: { offerId } }: Tap<Offer>): void {
    this.visit.set({ offerId });
  }

  /** By name. */
  merchants = () =>
    [...new Set(this.visit.offers.map(({ merchantName }) => merchantName))]
      .toSorted()
      .map((merchantName) => ({
        title: merchantName,
        note: this.visit.offers.find((offer) => offer.merchantName === merchantName)?.category,
        payload: merchantName,
      }));

  getMerchantListItemId({ payload: merchantName }: Tap<string>): void {
    this.visit.set({ merchantName });
  }

  getMerchantDetailHeader = () => this.visit.need('merchantName');

  merchantOffers = () => this.ofMerchant.map(this.row);

  merchantMap() {
    const markers = markersOf(this.ofMerchant.slice(0, 1));
    return markers.length > 0 ? { markers } : undefined;
  }

  merchantAddress() {
    const [{ place } = {}] = this.ofMerchant as readonly Partial<Offer>[];
    return [{ title: this.text.Lbl_Address, value: place?.address ?? this.text.Txt_OnlineOnly }];
  }

  shopsMap = () => ({ markers: markersOf(this.visit.offers) });

  shops = () =>
    this.visit.offers
      .flatMap(({ merchantName, place }) =>
        place ? [{ title: merchantName, note: place.address, payload: merchantName }] : [],
      )
      .toSorted((one, other) => one.title.localeCompare(other.title));

  /** The map knows it by what its window says. */
  getMerchantAt({ payload: { label } }: Tap<Marker>): void {
    this.visit.set({ merchantName: label });
  }

  offerCard() {
    const { imgSrc, offer: title, merchantName: desc } = this.offer;
    return { imgSrc, title, desc };
  }

  offerDetails = () =>
    this.visit.live(() => {
      const { offer } = this.visit;
      if (!offer) return undefined;
      const { place, expiresOn, promoCode, isUsed } = offer;
      const code = isUsed ? this.text.Lbl_Used : promoCode;
      return [
        { title: this.text.Lbl_Until, value: showDay(expiresOn) },
        { title: this.text.Lbl_Address, value: place?.address ?? this.text.Txt_OnlineOnly },
        ...(code ? [{ title: this.text.Lbl_Code, value: code }] : []),
      ];
    });

  terms = () => this.offer.termsAndConditions;
  canSave = () => this.visit.live(() => Boolean(this.visit.offer && !this.visit.offer.promoCode));
  isSaved = () => this.visit.live(() => this.visit.offer?.promoCode !== undefined);
  hasSite = () => Boolean(this.offer.site);
  openSite = (): void => this.commonService.openInBrowser(this.offer.site);

  getPromoCodeForCoupon() {
    const offer = this.offer;
    return this.send(this.api.saveOffer(offer), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: ({ promoCode }) => {
        this.keep({ ...offer, promoCode });
        this.toast(this.text.Txt_Saved, { variation: 'positive' });
        return 'savedCouponSuccess';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  getCouponListFilterClickSiteCatalyst = ({ clickedItem }: Selection) =>
    this.visit.state.choice.currentListPage === 'CouponList'
      ? couponsFiltered(clickedItem || this.text.Lbl_All)
      : undefined;

  /** The lists to which the customer goes back know it, too. */
  private keep(saved: Offer): void {
    const { offers, savedOfferCount, ...marketplace } = this.visit.need('marketplace');
    this.visit.set({
      marketplace: {
        ...marketplace,
        savedOfferCount: savedOfferCount + 1,
        offers: offers.map((one) => (one.offerId === saved.offerId ? saved : one)),
      },
    });
  }

  /** That of which the page's entry has made sure. */
  private get offer(): Offer {
    const { offer } = this.visit;
    if (!offer) throw new Error('The customer has chosen no offer');
    return offer;
  }

  private get ofMerchant(): readonly Offer[] {
    const { merchantName } = this.visit.state;
    return this.visit.offers.filter((offer) => offer.merchantName === merchantName);
  }

  private readonly row = (offer: Offer) => ({
    title: offer.offer,
    note: `${offer.merchantName}. ${fillIn(this.text.Txt_Until, { day: showDay(offer.expiresOn) })}`,
    value: offer.promoCode && (offer.isUsed ? this.text.Lbl_Used : this.text.Lbl_Saved),
    imageIcon: offer.imgSrc,
    payload: offer,
  });
}

const markersOf = (offers: readonly Offer[]): readonly Marker[] =>
  offers.flatMap(({ merchantName: label, place }) =>
    place ? [{ lat: Number(place.latitude), lng: Number(place.longitude), label }] : [],
  );
