/*
 * Loads what the bank offers on insurance and turns it into rows, conditions and destinations for
 * the pages. getDiscoveryContent puts the content and the links that lead somewhere into the
 * visit, and the row methods read from there. A tapped offer is found again by the payload of its
 * row, and lead stores what the next page needs before it returns the name of the place. Methods
 * that call need rely on an earlier step having stored that value, so the pages ask for it first.
 */
import { inject } from '@angular/core';
import { from, switchMap } from 'rxjs';
import { isSame } from '#base/same';
import { fillIn, fillInName, joined } from '#base/text';
import { lookUp } from '#base/words';
import { type NamedOffer, offerIn, OffersApi } from '#business/api/offers-api';
import { FeatureLinks } from '#business/feature-links';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { inWords, talk } from '../shared/talk';
import { allKinds, allLinks, contact, type Cover, covers, type Kind, kinds, ownPages } from './covers';
import {
  creditScreen,
  DiscoveryApi,
  type Offer,
  type Place,
  placeOf,
  placeOfQuick,
  type Product,
  sharedAs,
  shown,
  tapped,
  tappedQuick,
} from './discovery';
import { clicks, views } from './tags';
import { text } from './texts';
import { DiscoveryVisit } from './visit';

/** All insurance of the bank and its partners: what it shows first, and where that leads. */
export class InsuranceDiscoveryFdm extends LumoraProviderBase {
  private readonly api = inject(DiscoveryApi);
  private readonly offers = inject(OffersApi);
  private readonly features = inject(FeatureLinks);
  private readonly phone = inject(BridgeService);
  private readonly visit = inject(DiscoveryVisit);
  private readonly text = this.texts(text);
  /** The offer that has led him here. Its campaign hears of him once, however often he comes back to the page. */
  private followed?: NamedOffer;

  isOpen = () => this.visit.has('content');

  /** Always anew: he may come back with a policy, or without an offer. */
  getDiscoveryContent({ params }: Entry) {
    // The campaign is told before loading starts, so it hears of the customer even if the load
    // fails. switchMap waits for the links, so that content and links enter the visit together and
    // rows aren't held against an older set of links.
    this.earlyengmentSecondaryOfferStatusData(params);
    return from(this.features.offered(allLinks)).pipe(
      switchMap((links) =>
        this.load(this.api.getDiscoveryContent(), {
          ok: (content) => {
            this.visit.begin({ content, links });
            return 'found' as const;
          },
          failed: () => 'error' as const,
        }),
      ),
    );
  }

  promisedCall = () => {
    const { promisedCall: call } = this.content;
    return call && fillIn(this.text.Txt_Promised, { time: inWords(call) });
  };

  justForYou = () =>
    shown(this.content.justForYou, this.visit.state.links).map((offer) => ({
      imgSrc: offer.imgSrc,
      title: this.titleOf(offer),
      desc: offer.offerText,
      actionButton: { text: this.text.Btn_Look, variation: 'lumorav2-tertiary-white' },
      a11yUIUXAria: { actionButton: { ariaLabel: `${this.text.Btn_Look}: ${this.titleOf(offer)}` } },
      payload: offer.payload,
    }));

  hasJustForYou = () => this.justForYou().length > 0;

  /**
   * The payload is looked up among the same offers from which the rows were made. If none matches,
   * the result is undefined and the visit stays as it was.
   */
  selectedJustForYouPage({ payload }: Tap<string>) {
    const offer = tapped(this.content.justForYou, payload);
    return offer && this.lead(offer, placeOf(offer));
  }

  introOffers = () => this.rowsOf(this.content.introOffersData);
  hasIntroOffers = () => this.introOffers().length > 0;

  selectedIntroOfferPage({ payload }: Tap<string>) {
    const offer = tapped(this.content.introOffersData, payload);
    return offer && this.lead(offer, placeOf(offer));
  }

  quickGlance = () =>
    shown(this.content.quickGlanceOffers, this.visit.state.links).map((offer) => {
      const { offerText, buttonText, imgSrc, premium, currencyCode, payload } = offer;
      const currency = currencyCode ?? this.appUtils.getLocalCurrency();
      const amount = premium && this.appUtils.formatCurrencyHelper(currency, premium);
      // The sentence with a price needs both parts: text and premium fill Txt_From, text alone
      // stays as it is, and a premium without a text shows nothing.
      const about =
        offerText && amount ? fillIn(this.text.Txt_From, { offer: offerText, amount }) : offerText;
      return {
        title: this.titleOf(offer),
        // Where it leads to no product, the customer knows before he taps.
        note: joined(' · ', about, placeOfQuick(offer) === 'CALLBACK' && buttonText),
        imageIcon: imgSrc,
        payload,
      };
    });

  hasQuickGlance = () => this.quickGlance().length > 0;

  selecteQuickGlance({ payload }: Tap<string>) {
    const offer = tappedQuick(this.content.quickGlanceOffers, payload);
    return offer && this.lead(offer, placeOfQuick(offer));
  }

  hasInsights = () => this.content.insightOffers.length > 0;

  insights = () =>
    this.content.insightOffers.map(({ title = this.text.Hdr_Insights, text: note, payload }) => ({
      title,
      note,
      payload,
    }));

  /**
   * Stores the insight before it answers, since openInsight and the partner sheet need it. PDF
   * counts as ZORVWEBVIEW and opens at once; another action, or none, gives AIAWEBVIEW, so the
   * customer sees the partner sheet first.
   */
  popularTabOffer({ payload }: Tap<string>) {
    const insight = tapped(this.content.insightOffers, payload);
    if (!insight) return undefined;
    this.visit.set({ insight });
    return ['ZORVWEBVIEW', 'PDF'].includes(insight.NAVIGATE_ACTION ?? '') ? 'ZORVWEBVIEW' : 'AIAWEBVIEW';
  }

  hasInsight = () => this.visit.has('insight');

  /**
   * The address is checked first, so a PDF without one also ends in the toast. With an address,
   * PDF goes to openPdf, and another action, or none, to the browser.
   */
  openInsight(): void {
    const { title: docTitle = '', address: docUrl, NAVIGATE_ACTION } = this.visit.need('insight');
    if (!docUrl) this.toast(this.text.Txt_NoPage);
    else if (NAVIGATE_ACTION === 'PDF') this.openPdf({ docTitle, docUrl });
    else this.commonService.openInBrowser(docUrl);
  }

  /** One for each kind of which there is something. */
  icons = () =>
    (this.visit.state.content ? allKinds : [])
      .filter(
        (kind) => this.coversOf(kind).length + this.productsOf(kind).length > 0 || this.insuresDebts(kind),
      )
      .map((kind) => {
        // The text key is built from the kind, as in kindName and the tag, so a new kind needs a
        // text under Lbl_ as well as its icon in kinds.
        const label = this.text[`Lbl_${kind}`];
        return { iconName: kinds[kind], label, payload: { kind, label } };
      });

  chooseKind({ payload: { kind } }: Tap<{ readonly kind: Kind }>): void {
    this.visit.set({ kind });
  }

  hasKind = () => this.visit.has('kind');
  kindName = () => this.text[`Lbl_${this.visit.need('kind')}`];
  hasCreditProtection = () => this.insuresDebts(this.visit.need('kind'));

  listedCovers = () =>
    this.coversOf(this.visit.need('kind')).map(({ link, icon }) => ({
      title: this.text[link],
      note: this.text[`Txt_${link}`],
      imageIcon: icon,
      payload: link,
    }));

  /** Those of them that he can recommend. */
  sharedCovers = () =>
    this.coversOf(this.visit.need('kind')).flatMap(({ link }) => {
      // The payload is the contentId by which share finds the address, not the link as in
      // listedCovers. For a cover without one, the empty list makes flatMap drop the row.
      const payload = sharedAs(this.content, link);
      return payload
        ? { title: fillInName(this.text.Btn_ShareCover, { cover: this.text[link] }), payload }
        : [];
    });

  getShareLinkout({ payload: contentId }: Tap<string>): void {
    this.visit.share(contentId);
  }

  listedProducts = () =>
    this.productsOf(this.visit.need('kind')).map((product) => ({
      title: product.offerTitle,
      note: product.offerText,
      imageIcon: lookUp(kinds, product.kind, undefined),
      payload: product,
    }));

  chooseProduct({ payload: product }: Tap<Product>): void {
    this.visit.set({ product });
  }

  ownPages = () =>
    ownPages
      .filter(({ link }) => this.visit.state.links.has(link))
      .map(({ link, icon }) => ({ title: this.text[link], imageIcon: icon, payload: link }));

  openFeature = ({ payload: link }: Tap<string>): Promise<void> => this.features.open(link);
  openLink = (): Promise<void> => this.features.open(this.visit.need('link'));

  hasContact = () => this.visit.state.links.has(contact);

  openContact(): Promise<void> {
    // Has to come before the chat opens, because the product page resumes the kept visit on the
    // way back.
    this.visit.keep();
    return this.features.open(contact);
  }

  /** For whoever has not come to it by an offer of the landing. */
  getCreditInsuredStaticCTA() {
    return this.load(this.api.getDiscoveryOffer(), {
      ok: ({ recommendedOffers = [] }) => {
        const offer = recommendedOffers.find(
          ({ productCode, contentId }) =>
            productCode === 'STO_CS' || contentId === 'Creditshield' || contentId === 'CREDITSHIELDDIS',
        );
        // Written even when no offer is found, so that a screen from an earlier tap isn't taken
        // for this one. It comes before the answer, as CREDITSHIELD leads straight to
        // getCreditShieldData, which needs it.
        this.visit.set({ creditScreen: offer && creditScreen(offer) });
        return offer ? 'CREDITSHIELD' : 'NOCREDIT';
      },
    });
  }

  getCreditShieldData = () => this.visit.need('creditScreen');

  /** Nothing where the bank has no picture. */
  getDiscoveryCVPDrawerHeaderData = () => this.content.drawerImage;

  hasVideo = () => this.content.video !== undefined;

  playDiscoveryVideo(): void {
    const { video } = this.content;
    // The empty error handler keeps a failed playback from surfacing as an unhandled RxJS error;
    // the customer just stays on the page.
    if (video) this.phone.playR47Video(video).subscribe({ error: () => {} });
  }

  talkInGeneral = (): Promise<void> => this.features.open(talk, { contentId: 'INSURANCE' });
  /** About the offer's product, if it has one. */
  openTalk(): Promise<void> {
    // Where lead has found no product, the talk is about INSURANCE in general and carries no
    // product name.
    const { contentId = 'INSURANCE', offerTitle: productName } = this.visit.state.product ?? {};
    return this.features.open(talk, { contentId, productName });
  }

  getProfilingSiteCatalyst = (link: string) =>
    link === 'LUMORA_PROTECTIONNEEDS' ? clicks.profile : undefined;
  getDiscoveryListingSiteCatalyst = () => views.listing(this.kindName());
  getDiscoveryOffersSiteCatalyst = ({ kind }: { readonly kind: Kind }) =>
    clicks.icon(this.text[`Lbl_${kind}`]);
  getQuickGlanceArrowSiteCatalyst = () =>
    clicks.quickGlance(this.content.quickGlanceOffers.find(({ buttonText }) => buttonText)?.buttonText ?? '');
  getJustForYouSiteCatalyst = (payload: string) =>
    clicks.justForYou(tapped(this.content.justForYou, payload)?.offerTitle ?? '');

  /** The campaign hears that its offer has brought the customer here. */
  private earlyengmentSecondaryOfferStatusData(params: Entry['params']): void {
    // The last offer is remembered, not a list of them: A, A, B, A is reported three times, for
    // the first A, for B and for the last A.
    const offer = offerIn(params);
    if (!offer || isSame(offer, this.followed)) return;
    this.followed = offer;
    this.offers.updateCopsOfferStatus(offer, 'INTERESTED');
  }

  /**
   * Stores the link with the product and campaign of the offer's contentId, also as undefined, so
   * nothing from an earlier tap stays. Then it corrects the place by what was found: CREDITSHIELD
   * without a campaign becomes ASKFORCREDIT, PRODUCT without a product becomes CALLBACK, and other
   * places, such as LINK, pass unchanged. An offer placed at PRODUCT whose contentId matches no
   * product thus ends in a general talk.
   */
  private lead({ contentId, Navigate_To: link }: Offer, place: Place | 'LINK') {
    const product = this.content.products.find((one) => one.contentId === contentId);
    const campaign = this.content.recommendedOffers.find((one) => one.contentId === contentId);
    this.visit.set({ link, product, creditScreen: campaign && creditScreen(campaign) });
    if (place === 'CREDITSHIELD' && !campaign) return 'ASKFORCREDIT';
    // Of what the bank doesn't describe, somebody can.
    return place === 'PRODUCT' && !product ? 'CALLBACK' : place;
  }

  /** An offer without a title is called after what it opens. */
  private titleOf({ offerTitle, contentId, Navigate_To: key }: Offer): string {
    const product = this.content.products.find((one) => one.contentId === contentId);
    // CREDITSHIELD has its title under another text key, so it is added before the look-up. The
    // offer's own title goes first, then the product's, then the text for Navigate_To, and last
    // Hdr_Talk.
    const titles = { ...this.text, CREDITSHIELD: this.text.Btn_Credit };
    return offerTitle ?? product?.offerTitle ?? lookUp(titles, key, this.text.Hdr_Talk);
  }

  private rowsOf(offers: readonly Offer[]) {
    return shown(offers, this.visit.state.links).map((offer) => ({
      title: this.titleOf(offer),
      note: offer.offerText,
      imageIcon: offer.imgSrc,
      payload: offer.payload,
    }));
  }

  private coversOf(kind: Kind): readonly Cover[] {
    return covers.filter((cover) => cover.kind === kind && this.visit.state.links.has(cover.link));
  }

  private productsOf(kind: Kind): readonly Product[] {
    return this.content.products.filter((product) => product.kind === kind);
  }

  /**
   * Puts the Cards icon on the landing even without a cover or product of that kind, and the
   * credit row on its listing, unless the customer type is RETAILONLY.
   */
  private insuresDebts(kind: Kind): boolean {
    return kind === 'Cards' && this.commonService.customerType !== 'RETAILONLY';
  }

  /**
   * Needs a load that has succeeded. That is why icons looks at the state first and gives an empty
   * list until there is content.
   */
  private get content() {
    return this.visit.need('content');
  }
}
