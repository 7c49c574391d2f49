/*
 * Fetches the offers of shops and shapes them for the pages: lists, shops, a map and the single
 * offer with its coupon. The visit holds the shared state: a fetch stores a list together with the
 * choice that led to it, a tap stores an offer's id or a shop's name, and the reading methods
 * derive their answers from there. So an offer has to be chosen before its page reads it, and a
 * list loaded before its header is asked for. A saved coupon is written back to that state.
 */
import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Marker } from '#base/maps/map';
import { showDay } from '#base/days';
import { fillIn, joined, noValue } from '#base/text';
import { OffersApi } from '#business/api/offers-api';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { type Choice, filterChips, sortingOptions } from '../shared/choices';
import { RewardHeaders } from '../shared/headers';
import { icon, type ListChoice, MarketplaceApi, type Offer } from './offers';
import { couponsFiltered } from './tags';
import { text } from './texts';
import { MarketplaceVisit, wholeList } from './visit';

/** The offers of shops: in lists, by shop and on the map, each with its coupon. */
export class OffersFdm extends LumoraProviderBase {
  private readonly api = inject(MarketplaceApi);
  private readonly ofBank = inject(OffersApi);
  private readonly visit = inject(MarketplaceVisit);
  private readonly headers = inject(RewardHeaders);
  private readonly text = this.texts(text);

  hasOffer = () => this.visit.live(() => this.visit.offer !== undefined);

  /** The bank's own offer to whoever has nothing but a card, if it makes him one: to begin with digital wealth. */
  navigateTor47SplashScreen = () =>
    this.ofBank
      .nboArray(({ productCode }) => productCode === 'FCO')
      .pipe(
        map((found) => found?.find(({ campaignId }) => campaignId)),
        map((offer) => offer && { campaignId: offer.campaignId, waveId: offer.waveId }),
      );

  /** From the marketplace. */
  getCouponListAction() {
    // Read before the request goes out, so that success and failure both name pages of the same
    // design.
    const { isRevamped } = this.headers;
    return this.load(this.api.getOfferList(wholeList), {
      ok: (list) => {
        this.visit.set({ choice: wholeList, list });
        return isRevamped ? 'goCouponListPageV2' : 'goCouponListPage';
      },
      failed: () => (isRevamped ? 'goRewardsErrorPageV2' : 'goRewardsErrorPage'),
    });
  }

  /** The phone leads to the coupons, too. */
  getCouponListFromNativeAction = () => this.openList({ payload: wholeList });

  getSelectedForYouListAction = () => this.openList({ payload: { listPage: 'SelectedForYouList' } });

  /**
   * The choice is stored only together with its list. If the request fails, both stay as they
   * were, and the header, chips and sorting still match the list on the page.
   */
  openList({ payload: choice }: Tap<ListChoice>): Observable<'list'> {
    return this.load(this.api.getOfferList(choice), {
      ok: (list) => {
        this.visit.set({ choice, list });
        return 'list' as const;
      },
    });
  }

  hasList = () => this.visit.has('list');

  getListHeader = () =>
    this.visit.state.choice.listPage === 'CouponList'
      ? this.getCouponListHeader()
      : this.headers.withButton(this.listTitle);

  getCouponListHeader = () =>
    this.headers.isRevamped ? this.headers.full(this.listTitle) : { titleText: this.listTitle };

  categories = () => filterChips(this.visit.state.list, this.text.Lbl_All, this.visit.state.choice.filterUrl);

  /**
   * An empty clickedItem becomes undefined, which takes the filter off. The spread keeps the page
   * and the sorting rule of the present choice.
   */
  filter = ({ payload: { clickedItem } }: Tap<Selection>) =>
    this.openList({ payload: { ...this.visit.state.choice, filterUrl: clickedItem || undefined } });

  getSortingHeader = () => this.visit.need('list').sortingTitle ?? this.text.Hdr_Sort;
  sortingOptions = () => {
    const { list, choice } = this.visit.state;
    return list && sortingOptions(list, choice.sortingRule);
  };

  /**
   * The filter stays in force, as only the sorting rule of the present choice is replaced.
   */
  sort = ({ payload: { rule: sortingRule } }: Tap<Choice>) =>
    this.openList({ payload: { ...this.visit.state.choice, sortingRule } });

  list = () => this.visit.live(() => this.visit.listed.map(this.row));

  isEmpty = () => this.visit.live(() => this.visit.listed.length === 0);

  /**
   * Keeps the id and not the offer itself, since keep later puts a new object with the same id in
   * its place.
   */
  choose({ payload: { offerId } }: Tap<Offer>): void {
    this.visit.set({ offerId });
  }

  /** By name. */
  merchants = () => {
    // Brands may have no offers and offers may name shops that are not among the brands, so both
    // are gathered. With brands A and B and offers from B, C and a nameless shop, the result is A,
    // B and C. A brand without offers has no category to note.
    const names = [
      ...(this.visit.state.marketplace?.brands.keys() ?? []),
      ...this.visit.offers.map(({ merchantName }) => merchantName),
    ];
    return [...new Set(names.filter(Boolean))].toSorted().map((merchantName) => ({
      title: merchantName,
      note: this.visit.offers.find((offer) => offer.merchantName === merchantName)?.category,
      payload: merchantName,
    }));
  };

  whyNoMerchants = () => (this.merchants().length > 0 ? undefined : this.whyNone(this.text.Txt_NoBrands));

  getMerchantListItemId({ payload: merchantName }: Tap<string>): void {
    this.visit.set({ merchantName });
  }

  getMerchantDetailHeader = () => this.visit.need('merchantName');

  merchantOffers = () => this.ofMerchant.map(this.row);

  /**
   * Only the shop's first offer is asked for its position. Without one the result is undefined
   * instead of a map with no markers.
   */
  merchantMap() {
    const markers = markersOf(this.ofMerchant.slice(0, 1));
    return markers.length > 0 ? { markers } : undefined;
  }

  merchantAddress() {
    return this.ofMerchant.slice(0, 1).map(this.whereIs);
  }

  whyNoMerchantOffers = () =>
    this.ofMerchant.length > 0 ? undefined : this.whyNone(this.text.Txt_NothingListed);

  shopsMap = () => ({ markers: markersOf(this.visit.offers) });

  shops = () =>
    this.visit.offers
      .flatMap(({ merchantName, address, position }) =>
        address || position ? [{ title: merchantName, note: address, payload: merchantName }] : [],
      )
      .toSorted((one, other) => one.title.localeCompare(other.title));

  /** Shops that sell online need not stand anywhere. Where the others do, the bank hasn't said. */
  whyNoShops = () =>
    this.shops().length > 0 ? undefined : this.whyNone(this.text.Txt_NothingListed, ({ site }) => site);

  /** The map knows it by what its window says. */
  getMerchantAt({ payload: { label } }: Tap<Marker>): void {
    // markersOf has put the shop's name into the label, so the label can be stored as
    // merchantName.
    this.visit.set({ merchantName: label });
  }

  offerCard() {
    const { imgSrc = icon, offer: title, merchantName: desc } = this.offer;
    return { imgSrc, title, desc };
  }

  offerDetails = () =>
    this.visit.live(() => {
      const { offer } = this.visit;
      if (!offer) return undefined;
      const { expiresOn, promoCode, isUsed } = offer;
      // A used coupon shows that it is used in place of its code. A saved one with the code AB12
      // shows AB12, and one saved without a code has an empty string, which leaves the row out.
      const code = isUsed ? this.text.Lbl_Used : promoCode;
      return [
        { title: this.text.Lbl_Until, value: expiresOn && showDay(expiresOn) },
        this.whereIs(offer),
        ...(code ? [{ title: this.text.Lbl_Code, value: code }] : []),
      ];
    });

  terms = () => this.offer.termsAndConditions;
  /**
   * An undefined promoCode means not yet saved, an empty one saved without a code. Hence the
   * comparison with undefined: a test for truth would offer to save the second kind again.
   */
  canSave = () =>
    this.visit.live(() => this.visit.offer !== undefined && this.visit.offer.promoCode === undefined);
  isSaved = () => this.visit.live(() => this.visit.offer?.promoCode !== undefined);
  hasSite = () => Boolean(this.offer.site);
  openSite = (): void => this.commonService.openInBrowser(this.offer.site);

  getPromoCodeForCoupon() {
    // Held from before the request, so that the coupon is kept for the offer that was sent even if
    // another has been chosen by the time the answer comes.
    const offer = this.offer;
    return this.send(this.api.saveOffer(offer), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      // Without its code, the coupon is in the pocket all the same.
      ok: ({ promoCode = '' }) => {
        this.keep({ ...offer, promoCode });
        this.toast(this.text.Txt_Saved, { variation: 'positive' });
        return 'savedCouponSuccess';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_TryLater),
    });
  }

  /**
   * Only filtering the coupon list is reported; for other lists the result is undefined. A clicked
   * item that matches no filter is reported under the label for all.
   */
  getCouponListFilterClickSiteCatalyst = ({ clickedItem }: Selection) =>
    this.visit.state.choice.listPage === 'CouponList'
      ? couponsFiltered(
          this.visit.state.list?.filters.find(({ rule }) => rule === clickedItem)?.title ?? this.text.Lbl_All,
        )
      : undefined;

  /**
   * Without a header from the bank, the key is built from the kind of list: 'SelectedForYouList'
   * reads Hdr_SelectedForYouList. A new kind of list therefore needs a text of that name.
   */
  private get listTitle(): string {
    return this.visit.need('list').headerText ?? this.text[`Hdr_${this.visit.state.choice.listPage}`];
  }

  /** The lists to which the customer goes back know it, too. */
  private keep(saved: Offer): void {
    const { marketplace, list } = this.visit.state;
    const renewed = (offers: readonly Offer[]) =>
      offers.map((one) => (one.offerId === saved.offerId ? saved : one));
    // Marketplace and list each have their own array of offers, so both are renewed by offerId. A
    // count of 4 becomes 5, but an unknown one stays unknown, as 1 would be a guess. The count
    // goes up with each call, so this may run only once for each coupon saved.
    this.visit.set({
      marketplace: marketplace && {
        ...marketplace,
        savedOfferCount:
          marketplace.savedOfferCount === undefined ? undefined : marketplace.savedOfferCount + 1,
        offers: marketplace.offers && renewed(marketplace.offers),
      },
      list: list && { ...list, offers: renewed(list.offers) },
    });
  }

  /** That of which the page's entry has made sure. */
  private get offer(): Offer {
    const { offer } = this.visit;
    if (!offer) throw new Error('The customer has chosen no offer');
    return offer;
  }

  /**
   * An offer belongs to the shop by name or by the brand's id: if the brand has id 7, an offer
   * with merchantId 7 counts even under another spelling. Without the check for undefined, a shop
   * that has no id would take in each offer that lacks a merchantId.
   */
  private get ofMerchant(): readonly Offer[] {
    const { merchantName = '', marketplace } = this.visit.state;
    const id = marketplace?.brands.get(merchantName);
    return this.visit.offers.filter(
      (offer) => offer.merchantName === merchantName || (id !== undefined && offer.merchantId === id),
    );
  }

  /** Offers that the bank leaves out, or of which it doesn't say whose they are, may be there all the same. */
  private whyNone(
    none: string,
    isTold: (offer: Offer) => unknown = ({ merchantName, merchantId }) => merchantName || merchantId,
  ): string {
    // A single offer that isn't told is enough for the cautious answer, and so are offers that are
    // missing altogether. An empty list passes every, so there the text for none is given.
    const isKnown = this.visit.state.marketplace?.offers?.every(isTold);
    return isKnown ? none : this.text.Hdr_Unavailable;
  }

  /** Only a shop that is known to sell online does so, and has no other place. */
  private readonly whereIs = ({ address, position, site }: Offer) => ({
    title: this.text.Lbl_Address,
    value: address ?? (site && !position ? this.text.Txt_OnlineOnly : noValue),
  });

  /**
   * An offer not yet saved has no value, and isUsed counts only once there is a promoCode, be it
   * empty. The whole offer goes along as payload, from which choose takes the id.
   */
  private readonly row = (offer: Offer) => ({
    title: offer.offer,
    note: joined(
      '. ',
      offer.merchantName,
      offer.expiresOn && fillIn(this.text.Txt_Until, { day: showDay(offer.expiresOn) }),
    ),
    value:
      offer.promoCode === undefined ? undefined : offer.isUsed ? this.text.Lbl_Used : this.text.Lbl_Saved,
    imageIcon: offer.imgSrc ?? icon,
    payload: offer,
  });
}

/**
 * Offers without a position get no marker. The label has to stay the plain shop name, because
 * getMerchantAt finds the shop by it.
 */
const markersOf = (offers: readonly Offer[]): readonly Marker[] =>
  offers.flatMap(({ merchantName: label, position }) => (position ? [{ ...position, label }] : []));
