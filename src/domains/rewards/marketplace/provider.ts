import { inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { usesText } from '../shared/page-texts';
import { RewardCards } from '../shared/reward-cards';
import { alwaysPay, offeredUses, type Use, uses } from '../shared/uses';
import { icon, type ListChoice, MarketplaceApi, type Offer } from './offers';
import { type Programme, programmes } from './programmes';
import { buttonTapped, iconTapped, marketplaceView, openedFrom } from './tags';
import { mockText, text } from './texts';
import { MarketplaceVisit, wholeList } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The offers come before what the customer can do with his points. */
    lvqV2MarketplaceHkReshuffle: boolean;
    /** The market has pages "for you", which show his rewards, and the marketplace stands there. */
    isForYouEnabled: boolean;
    isForYouRewardsTabEnabled: boolean;
    isMarketplaceInForYouEnabled: boolean;
  }
}

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The phone has led the customer to a shop. */
    isFromNativeFlag: boolean;
  }
}

interface Shortcut {
  readonly key: 'coupons' | 'saved' | 'brands';
}

/** The phone may say more of a card than its id. */
const idIn = (card: unknown): unknown =>
  typeof card === 'object' && card && 'cardId' in card ? String(card.cardId) : card;

/** The marketplace itself: what it shows first, and where it leads. */
export class MarketPlaceFdm extends LumoraProviderBase {
  private readonly api = inject(MarketplaceApi);
  private readonly rewardCards = inject(RewardCards);
  private readonly features = inject(FeatureLinks);
  private readonly visit = inject(MarketplaceVisit);
  private readonly text = this.texts(text);
  private readonly usesText = this.texts(usesText);
  private readonly mockText = this.texts(mockText);

  getMarketPlaceHeaderTextV2 = () =>
    this.visit.state.marketplace?.title ??
    (this.getDeeplinkLandingPage() === 'DEALSANDOFFERS' ? this.text.Hdr_Deals : this.text.Hdr_Marketplace);

  /** To the offers of other cities, where the market has some. Else the map shows those here. */
  setHeaderLocationRedirect(): 'opened' | 'map' {
    const linkUrl = this.isForYou ? this.mockText.moreCityUrl : this.visit.state.marketplace?.moreCityUrl;
    if (!linkUrl) return 'map';
    this.commonService.openInBrowser(linkUrl);
    return 'opened';
  }

  isOpen = () => this.visit.has('marketplace');

  /** Always anew, for the card that the link names or that he has chosen before. The market says how it is arranged. */
  marketPlaceInitCall({ params: { cardId } }: Entry) {
    return this.read(cardId).pipe(
      map((found) => {
        if (!found) return 'error';
        this.visit.begin(found);
        return this.getDeeplinkLandingPage();
      }),
    );
  }

  /** The phone names the shop, and the card in use. Within the marketplace, the customer has chosen it already. */
  setMerchantDetailFromNative({ params: { merchantId, selectedCard } }: Entry) {
    if (merchantId === undefined)
      return of(this.visit.state.merchantName ? ('shown' as const) : ('start' as const));
    this.setValue('isFromNativeFlag', true);
    return this.read(idIn(selectedCard)).pipe(
      map((found) => {
        if (!found?.marketplace.offers) return 'error' as const;
        const { offers, brands } = found.marketplace;
        const idOf = (offer: Offer) => offer.merchantId ?? brands.get(offer.merchantName);
        const merchantName = offers.find((offer) => idOf(offer) === merchantId)?.merchantName;
        this.visit.begin({ ...found, merchantName });
        if (merchantName) return 'shown' as const;
        // It may be one of those that the bank only calls by their names: the customer finds it among all.
        return offers.some((offer) => !idOf(offer)) ? ('start' as const) : ('none' as const);
      }),
    );
  }

  /** For a page to which the customer may come back from elsewhere, where he may have chosen another card. */
  refreshMarketPlace() {
    if (!this.visit.state.isElsewhere) return undefined;
    return this.read().pipe(
      map((found): void => {
        if (found) this.visit.set({ ...found, isElsewhere: false });
      }),
    );
  }

  private goElsewhere(): void {
    this.visit.set({ isElsewhere: true });
  }

  /** Not to the vouchers that he may have looked at last. */
  openSaved() {
    this.goElsewhere();
    return { key: 'saved', args: { isCouponOrVoucher: 'Coupon' } } as const;
  }

  shortcuts = () =>
    this.visit.live(({ marketplace }) => [
      { iconName: 'c-offer', label: this.text.Btn_Coupons, payload: { key: 'coupons' } },
      {
        iconName: 'c-bookmark',
        label: this.text.Btn_Saved,
        newBadgecontent: marketplace?.savedOfferCount ? String(marketplace.savedOfferCount) : undefined,
        payload: { key: 'saved' },
      },
      { iconName: 'c-shopping', label: this.text.Btn_Brands, payload: { key: 'brands' } },
    ]);

  follow({ payload: { key } }: Tap<Shortcut>) {
    return key === 'saved' ? this.openSaved() : key;
  }

  selectedForYou = () =>
    this.visit.offers
      .filter(({ isSelectedForYou }) => isSelectedForYou)
      .slice(0, 5)
      .map((offer) => ({
        imgSrc: offer.imgSrc ?? icon,
        title: offer.offer,
        details: offer.merchantName,
        desc: offer.expiresOn && fillIn(this.text.Txt_Until, { day: showDay(offer.expiresOn) }),
        actionButton: { text: this.text.Btn_Look, variation: 'lumorav2-tertiary-white' },
        a11yUIUXAria: { actionButton: { ariaLabel: `${this.text.Btn_Look}: ${offer.offer}` } },
        payload: offer,
      }));

  hasSelected = () => this.visit.offers.some(({ isSelectedForYou }) => isSelectedForYou);

  setCurrentOfferInfo({ payload: { offerId } }: Tap<Offer>): void {
    this.visit.set({ offerId });
  }

  /** The kinds of shops, each with how many offers there are. */
  categories = () =>
    this.visit.state.marketplace?.exploreData.map(({ payload: filterUrl, labelContent: title }) => {
      const alike = this.visit.offers.filter(({ category }) => category === title);
      const payload: ListChoice = { ...wholeList, filterUrl };
      return {
        title,
        value: alike.length > 0 ? String(alike.length) : undefined,
        imageIcon: alike.find(({ imgSrc }) => imgSrc)?.imgSrc ?? icon,
        payload,
      };
    });

  hasCategories = () => (this.visit.state.marketplace?.exploreData ?? []).length > 0;

  hasPointsUses = async () => (await this.pointsUses()).length > 0;

  /** Nobody without points is offered to use them. */
  pointsUses = () => {
    const { card } = this.visit.state;
    return card ? offeredUses(this.features, this.usesText, card, [...uses, alwaysPay]) : Promise.resolve([]);
  };

  getDoMoreWithPointsIconLinkManageOptions({ payload: { link } }: Tap<Use>): Promise<void> {
    this.goElsewhere();
    return this.features.open(link);
  }

  async programmes() {
    const offered = await this.features.offered(programmes.map(({ link }) => link));
    return programmes
      .filter(({ link, card }) => offered.has(link) && this.has(card))
      .map((programme, index) => ({
        title: this.text[programme.link],
        imageIcon: programme.icon,
        sectionTitle: index === 0 ? this.text.Hdr_Programmes : undefined,
        payload: programme,
      }));
  }

  openProgramme({ payload: { link } }: Tap<Programme>): Promise<void> {
    this.goElsewhere();
    return this.features.open(link);
  }

  getMarketplaceLoadingSiteCatalyst = () =>
    marketplaceView(this.commonService.countryCode, {
      customerType: this.commonService.customerType,
      cCSID: this.profile?.customerID,
    });

  getDashboardSiteCatalyst = () => openedFrom(this.commonService.customerType);
  getFavouriteSiteCatalyst = ({ key }: Shortcut) => (key === 'saved' ? iconTapped('Favourite') : undefined);
  getExploreSiteCatalyst = ({ filterUrl }: ListChoice) => {
    const { exploreData = [] } = this.visit.state.marketplace ?? {};
    const { labelContent = '' } = exploreData.find(({ payload }) => payload === filterUrl) ?? {};
    return buttonTapped(this.text.Hdr_Explore, labelContent);
  };
  getNearYouSiteCatalyst = () => buttonTapped(this.text.Hdr_NearYou, this.text.Btn_Map);
  getZorvRecommendSiteCatalyst = () => buttonTapped(this.text.Hdr_SelectedForYou, this.text.Btn_Look);

  /** Nothing: the bank can't tell. Offers are there for those without a card, too. */
  private read(cardId?: unknown) {
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCards()).pipe(
      map((cards) => cards ?? []),
      switchMap((cards) => {
        const named = this.rewardCards.namedIn(cards, cardId);
        const card = named ?? this.rewardCards.getPriorityCardDetails(cards);
        if (card) this.rewardCards.choose(card);
        return this.load(this.api.getMarketplace(card?.cardId), {
          ok: (marketplace) => ({ marketplace, cards, card }),
          failed: () => undefined,
        });
      }),
    );
  }

  private has(card: Programme['card']): boolean {
    if (card === 'none') return true;
    const { activeZorvCardDetails = [] } = this.profile ?? {};
    return card === 'debit' ? activeZorvCardDetails.length > 0 : this.visit.state.card !== undefined;
  }

  private get isForYou(): boolean {
    return this.rule('isForYouEnabled') && this.rule('isForYouRewardsTabEnabled');
  }

  private getDeeplinkLandingPage(): 'DEALSANDOFFERS' | `LUMORA_${'HK' | 'GENERAL'}_EMARKETPLACE` {
    const isReshuffled = this.rule('lvqV2MarketplaceHkReshuffle');
    if (this.isForYou && (isReshuffled || this.rule('isMarketplaceInForYouEnabled'))) return 'DEALSANDOFFERS';
    return isReshuffled ? 'LUMORA_HK_EMARKETPLACE' : 'LUMORA_GENERAL_EMARKETPLACE';
  }
}
