/*
 * Supplies the landing page, the ranked lists and the sheet of an offer with what they show, and
 * takes their taps. They share one road: arrive begins it, asks for investors, ranking and offers
 * side by side, and lets the page open once the three have answered. Later taps change the road,
 * and the views that read it live follow. A failed ranking shows as such with a way to ask again,
 * while failed fund offers are just left out. Who invests is kept apart, in the visit and the
 * chosen investor.
 */
import { inject } from '@angular/core';
import { defer, filter, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { showPercent } from '#base/money';
import { fillIn, formatPlaceholders, joined } from '#base/text';
import { foremost, onlyOne } from '#base/told';
import { FeatureLinks } from '#business/feature-links';
import type { HeaderView } from '#lumora/engine/views';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundCampaign, portfolioCampaign } from '../shared/fund-campaign';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { fundLine } from '../shared/fund-lines';
import { FundPapers } from '../shared/fund-papers';
import type { FundOffer, ListedFund } from '../shared/fund-records';
import { nameOf } from '../shared/investment-methods';
import { fundIn } from '../shared/named-fund';
import { FundLists, type OfferedFund } from './fund-lists';
import { type Idea, ideas, ideasIn } from './ideas';
import {
  earnedOver,
  hasPeriods,
  namesOfRankings,
  periodsOf,
  type Ranking,
  rankings,
  type ReturnPeriod,
} from './rankings';
import { type ShareClasses, withClasses } from './share-classes';
import { disclaimerShown, ideaTapped, offerStarted, rankingShown, usefulLinkTapped } from './tags';
import { landingText, listText, menuText, promotionText, rankedText } from './texts';
import { FundVisit, toFund } from './visit';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers read what funds risk before they look at any. */
    eMF2DisclaimerPage: boolean;
    /**
     * Counts only together with isMultiCurrencyPromoDIYEnabled; the offer for a portfolio doesn't
     * depend on it.
     */
    isMFLandingOfferCarousel: boolean;
    isWatchlistEnabled: boolean;
    /** These pages have taken the place of older ones, of which customers hear. */
    isSGMFV2Enabled: boolean;
    /** There are offers for single funds, ... */
    isMultiCurrencyPromoDIYEnabled: boolean;
    /** ... and for portfolios. */
    isMultiCurPromoPortfolioEnabled: boolean;
  }
}

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The customer has read what funds risk. */
    Disclaimer_Accept: boolean;
    /** He doesn't want to hear again that the pages are new. */
    DONOTSHOWAGAIN: boolean;
  }
}

interface Road {
  readonly ranking: Ranking;
  /**
   * Also settles which return stands beside a fund, even for a ranking that the bank isn't asked
   * to sort by period.
   */
  readonly period: ReturnPeriod;
  /** The customer has chosen it for this ranking. */
  readonly sortByTabChanged?: boolean;
  /** Missing while the bank has not told them. */
  readonly funds?: readonly ListedFund[];
  /** The list for which it was asked last. */
  readonly asked?: object;
  /**
   * Of the ranking alone. Fund offers that fail leave no mark but an empty list.
   */
  readonly hasFailed?: boolean;
  /**
   * By fund code: the list of classes, 'failed', or nothing while they haven't come. A new ranking
   * empties it.
   */
  readonly classes: ShareClasses;
  readonly offers: readonly OfferedFund[];
  readonly offer?: OfferedFund;
  /** For a portfolio, in the market's currency if it can be. */
  readonly portfolioOffer?: FundOffer;
  readonly hasSeenNotice?: boolean;
  readonly hasSeenVersion?: boolean;
  /** A link to his watchlists has led him here, to read the notice first. */
  readonly wantsWatchlists?: boolean;
}

/** Lists on the landing page are this long. */
const few = 3;

/** What the bank puts before customers who look around among its funds. */
export class FundLandingFdm extends LumoraProviderBase {
  private readonly papers = inject(FundPapers);
  private readonly investorsApi = inject(FundInvestorsApi);
  private readonly lists = inject(FundLists);
  private readonly features = inject(FeatureLinks);
  private readonly campaign = inject(FundCampaign);
  private readonly visit = inject(FundVisit);
  private readonly investor = inject(ChosenInvestor);
  private readonly text = this.texts(landingText);
  private readonly rankedText = this.texts(rankedText);
  private readonly menuText = this.texts(menuText);
  private readonly promotionText = this.texts(promotionText);
  private readonly listText = this.texts(listText);
  private readonly road = this.pageRoad((): Road => ({
    ranking: 'ONBESTSELL',
    period: '1Y',
    classes: {},
    offers: [],
  }));

  /** A dashboard may name the investor. Whoever tries again means the same one. */
  arrive({ params }: Entry) {
    const { wantsWatchlists, HOLDINGS_ENTRANCE: entrance } = params;
    // What the phone shows of his investments leads here, too, for more of a fund.
    if (entrance === 'BUY' && fundIn(params)) return { key: 'BUY_TRADE', args: params } as const;
    // Any other start is handed back as the key that the page's entry looks up, and nothing is
    // loaded for it.
    const { start } = this.visit;
    if (start !== 'LvqEMF2') return start;
    this.investor.choose(params);
    // Starts the road over, so rank({}) below begins with 'ONBESTSELL' and '1Y'. The two marks are
    // carried across, or the sheets would come up again within the visit. Only a real true counts
    // for the watchlists, not the text 'true'.
    this.road.begin({
      hasSeenNotice: this.road.state.hasSeenNotice,
      hasSeenVersion: this.road.state.hasSeenVersion,
      wantsWatchlists: wantsWatchlists === true,
    });
    const investors = this.load(this.investorsApi.getRelationships(), {
      ok: ({ relationships, areRated }) => this.visit.begin({ relationships, areRated }),
      // He can look around all the same. Who invests is asked again once it counts.
      failed: () => this.visit.begin(),
    });
    // rank marks the road as asked right here, before an answer is in. forkJoin gives its one
    // value when all three are complete, and gives none if one of them completes without a value;
    // then no key would open the page.
    return forkJoin([investors, this.rank({}), this.findOffers()]).pipe(map(() => 'LvqEMF2' as const));
  }

  private findOffers(): Observable<unknown> {
    // Single funds need both rules, the portfolio just its own further down.
    const hasOffers = this.rule('isMFLandingOfferCarousel') && this.rule('isMultiCurrencyPromoDIYEnabled');
    const funds = this.load(this.lists.getMFLandingCarouselOffers(), {
      ok: ({ offers }) => this.road.set({ offers }),
      failed: () => undefined,
    });
    const portfolio = this.campaign
      .offerFirstFor(this.appUtils.getLocalCurrency(), portfolioCampaign)
      .pipe(map((portfolioOffer) => this.road.set({ portfolioOffer })));
    // of(undefined) stands in for what the market doesn't offer, as forkJoin would end without a
    // value if a part of it were empty.
    return forkJoin([
      hasOffers ? funds : of(undefined),
      this.rule('isMultiCurPromoPortfolioEnabled') ? portfolio : of(undefined),
    ]);
  }

  /**
   * Holds from the first question on, also while its answer is out or after it has failed.
   */
  isOpen = () => this.road.has('asked');

  /** Whoever has accounts on both sides of the border knows the page by another name. */
  getGBARetailLandingHeader(): HeaderView {
    const { Hdr_BrowseFunds_Heading1, Hdr_MFEntrypoints_MutualFund, Lbl_Accessibility_DownChevron } =
      this.text;
    if (!this.visit.isOnBothSides) return { titleText: Hdr_BrowseFunds_Heading1 };
    return {
      titleText: Hdr_MFEntrypoints_MutualFund,
      a11yHeader: { leftIcon: { ariaLabel: Lbl_Accessibility_DownChevron } },
    };
  }

  // Before he looks at funds

  /** Once a visit, until he has read it. It never keeps him from going on. */
  disclaimerPOC() {
    // Accepting is kept in the shared values; hasSeenNotice on the road only keeps the sheet from
    // coming twice in a visit. Investors from across the border aren't shown it.
    const isDue =
      this.rule('eMF2DisclaimerPage') && !this.getValue('Disclaimer_Accept') && !this.visit.isAcrossBorder;
    if (!isDue || this.road.state.hasSeenNotice) return 'success' as const;
    this.road.set({ hasSeenNotice: true });
    return 'disclaimer' as const;
  }

  acceptDisclaimer() {
    this.setValue('Disclaimer_Accept', true);
    return this.road.state.wantsWatchlists ? 'watchlists' : 'landing';
  }

  /** Once a visit, to who has come to look around. */
  checkSGMFVersionFlow() {
    // Has its turn only after disclaimerPOC has said 'success'. Whoever just closes the sheet
    // leaves DONOTSHOWAGAIN unset, so only hasSeenVersion keeps it away for now.
    const isDue = this.rule('isSGMFV2Enabled') && !this.getValue('DONOTSHOWAGAIN');
    if (!isDue || this.road.state.hasSeenVersion) return 'explorer' as const;
    this.road.set({ hasSeenVersion: true });
    return 'PROCEED' as const;
  }

  skipVersion = (): void => this.setValue('DONOTSHOWAGAIN', true);

  // Who invests

  hasSeveralInvestors = () => this.visit.live(({ relationships = [] }) => relationships.length > 1);

  investors = () =>
    (this.visit.state.relationships ?? []).map((one) => ({
      name: one.relationshipTitle,
      value: one.relationshipId,
      checked: this.investor.isChosen(one),
    }));

  chooseInvestor({ payload: { clickedItem } }: Tap<{ readonly clickedItem?: string }>): void {
    // No list is asked for again, as the questions for rankings and offers name no investor.
    this.investor.choose({ relationshipId: clickedItem });
  }

  // Rankings

  /** The landing page has the first two, and the one that he has chosen elsewhere. */
  highlightChoices = () =>
    this.choicesIn({ ...this.rankedText, ...this.text }).filter(({ checked }, place) => checked || place < 2);

  rankingChoices = () => this.choicesIn(this.rankedText);

  /**
   * namesOfRankings leads from a ranking to the key of its text. highlightChoices lays the landing
   * texts over those of the ranked lists, so a key in both reads as on the landing page.
   */
  private choicesIn = (names: Readonly<Record<(typeof namesOfRankings)[Ranking], string>>) =>
    rankings.map((ranking) => ({
      name: names[namesOfRankings[ranking]],
      value: ranking,
      checked: ranking === this.road.state.ranking,
    }));

  clickEMF2RankedFundsTabNavData({ payload: { clickedItem } }: Tap<{ readonly clickedItem?: string }>) {
    const ranking = rankings.find((one) => one === clickedItem);
    if (!ranking) return undefined;
    const { period } = this.road.state;
    // A period that the new ranking has is kept, otherwise it falls back to '1Y'. Either way it no
    // longer counts as chosen, so a ranking without periods is asked for without one.
    return this.rank({
      ranking,
      period: periodsOf(ranking).includes(period) ? period : '1Y',
      sortByTabChanged: false,
    });
  }

  /** A late answer to an older question changes nothing. */
  private rank(choice: Partial<Pick<Road, 'ranking' | 'period' | 'sortByTabChanged'>>): Observable<void> {
    // A new object equals no other, even for the same ranking and period. If a second tap comes
    // before the first answer, the road holds the second object, and note drops what the first
    // brings.
    const asked = {};
    // Funds missing and no failure means waiting. The classes go as well, since they were asked
    // for under the question before.
    this.road.set({ ...choice, asked, funds: undefined, hasFailed: false, classes: {} });
    const { ranking, period, sortByTabChanged } = this.road.state;
    // The period goes along if he has chosen it or the ranking has periods; else the field stays
    // undefined. The state is read after set, so rank({}) repeats the last question.
    const sortedBy = sortByTabChanged || hasPeriods(ranking) ? period : undefined;
    const note = (found: Partial<Road>): void => {
      if (this.road.state.asked === asked) this.road.set(found);
    };
    return this.load(this.lists.getEMF2RankedFundsProductList(ranking, sortedBy), {
      ok: ({ funds }) => note({ funds }),
      failed: () => note({ hasFailed: true }),
    });
  }

  rankingFailed = () => this.road.live(({ hasFailed = false }) => hasFailed);
  rankAgain = () => this.rank({});

  /**
   * Undefined until the bank has answered, but an empty list if it has no funds. Of five funds the
   * first three show.
   */
  highlights = () => this.road.live(({ funds }) => funds?.slice(0, few).map((fund) => this.lineOf(fund)));

  toFund = toFund;

  private lineOf(fund: ListedFund) {
    const earned = earnedOver(fund, this.road.state.period);
    return fundLine(fund, { ...this.listText, earned }, this.appUtils);
  }

  /** Each opens, and shows its classes. */
  rankedFunds = () =>
    this.road.live(({ funds, classes }) =>
      funds?.map((fund) => withClasses(fund, classes, (one) => this.lineOf(one), this.rankedText)),
    );

  clickEMF2RankedFundsAccordionExpanded({
    payload: { bindedData },
  }: Tap<{ readonly bindedData: { readonly payload: ListedFund } }>): Observable<void> | undefined {
    const { fundCode } = bindedData.payload;
    const { ranking, period, classes } = this.road.state;
    // A list, even an empty one, isn't asked for twice. 'failed' is text and so passes: closing
    // and opening the row tries again.
    if (typeof classes[fundCode] === 'object') return undefined;
    // Takes the classes from the road as they are when the answer comes, not those read above, or
    // two funds opened one after the other would wipe out each other's.
    const note = (found: readonly ListedFund[] | 'failed'): void =>
      this.road.set({ classes: { ...this.road.state.classes, [fundCode]: found } });
    return this.load(this.lists.getEMF2RankedFundsProductList(ranking, period, fundCode), {
      ok: ({ funds }) => note(funds),
      failed: () => note('failed'),
    });
  }

  returnPeriod = () =>
    this.road.live(({ period }) =>
      fillIn(this.text.Txt_Returns, { period: this.rankedText[`Txt_${period}`] }),
    );

  chosenPeriod = () => this.road.live(({ period }) => ({ chosen: this.rankedText[`Txt_${period}`] }));

  /**
   * Only what the ranking knows, and of that only periods for which there is a text.
   */
  periodOptions = () =>
    periodsOf(this.road.state.ranking)
      .map((period) => ({
        title: this.rankedText[`Txt_${period}`],
        isChosen: period === this.road.state.period,
        payload: period,
      }))
      .filter(({ title }) => title);

  selectEMF2SortByPerformanceFilter = ({ payload: period }: Tap<ReturnPeriod>) =>
    this.rank({ period, sortByTabChanged: true });

  // Ideas, offers and other features

  ideas = () =>
    ideasIn((rule) => this.rule(rule), this.visit.isAcrossBorder).map((idea) => ({
      iconName: ideas[idea].icon,
      label: this.text.Ideas[idea],
      payload: idea,
    }));

  emf2FundIdeasClick = ({ payload: idea }: Tap<Idea>) => ({ key: 'explorer', args: { idea } }) as const;

  hasOffers = () => this.road.live(({ offers, portfolioOffer }) => offers.length > 0 || !!portfolioOffer);

  hasFundOffers = () => this.road.live(({ offers }) => offers.length > 0);

  /**
   * The whole fund is the payload, so chooseOffer can keep it without looking it up. The buttons
   * bear the same word, hence the fund's name in the label for screen readers.
   */
  offers = () =>
    this.road.live(({ offers }) =>
      offers.map((fund) => ({
        hint: this.promotionText.Hdr_MFBuy_Promotion_Card_Tag,
        title: fund.fundName,
        desc: this.offerText(fund),
        actionButton: { text: this.text.Btn_Look, variation: 'lumorav2-tertiary-white' },
        a11yUIUXAria: { actionButton: { ariaLabel: `${this.text.Btn_Look}: ${fund.fundName}` } },
        payload: fund,
      })),
    );

  /**
   * A list of one or none, as ways takes rows. The payload is the very link for which follow asks
   * for proof.
   */
  portfolioOffer = () =>
    this.road.live(({ portfolioOffer: offer }) =>
      offer
        ? [
            {
              title: this.promotionText.Btn_MFBuy_PF_Promotion_GetStarted,
              note: this.offerText({ offer }),
              imageIcon: 'c-offer',
              payload: 'PORTFOLIOBUY' as const,
            },
          ]
        : [],
    );

  /**
   * Takes nothing but the offer, so that it serves the portfolio, which has no fund.
   */
  private offerText({ offer }: Pick<OfferedFund, 'offer'>): string {
    const fee = showPercent(offer.feePercentage, this.appUtils.format, 2);
    return fillIn(this.promotionText.Txt_MFBuy_Promotion_Card_Value, {
      fee,
      date: showDay(offer.expiryDate),
    });
  }

  chooseOffer({ payload: offer }: Tap<OfferedFund>): void {
    this.road.set({ offer });
  }

  hasOffer = () => this.road.has('offer');
  offerName = () => this.road.need('offer').fundName;

  getMFPromotionCard(): string {
    const { offer, fundCurrencyCode } = this.road.need('offer');
    const { Txt_MFBuy_Promotion_Desc, Txt_Payments, List_MFBuy_Investment } = this.promotionText;
    // Where the offer isn't tied to one way of investing, the place for it goes along with the
    // space after it: 'For {0} orders from {1}' becomes 'For orders from {1}'.
    const { only, numberOfInstallments: count } = offer;
    // What holds however he invests names no way.
    const words = only ? Txt_MFBuy_Promotion_Desc : Txt_MFBuy_Promotion_Desc.replace(/\{0\}\s*/, '');
    // The empty first entry keeps the others in place, so {1} is still the smallest amount. A
    // count of 0 is told, too; only a missing one is left out.
    return joined(
      ' ',
      formatPlaceholders(words, [
        only ? nameOf(only, List_MFBuy_Investment).toLowerCase() : '',
        this.appUtils.formatCurrencyHelper(fundCurrencyCode, offer.minAmount),
        this.appUtils.formatCurrencyHelper(fundCurrencyCode, offer.maxAmount),
        showDay(offer.expiryDate),
        showPercent(offer.feePercentage, this.appUtils.format, 2),
      ]),
      count !== undefined && fillIn(Txt_Payments, { count }),
    );
  }

  openTerms(): void {
    const { Link_MFBuy_Account_Opening_Terms: title, Link_PromoCode_PDF: url } = this.promotionText;
    this.papers.open({ title, url });
  }

  startOffer = () => toFund({ payload: this.road.need('offer') });

  hasWatchlists = (): boolean => this.rule('isWatchlistEnabled');

  /** Other features for investors. */
  async usefulLinks() {
    const offered = await this.features.offered(this.menu.map(({ payload }) => payload));
    return this.menu
      .filter(({ payload }) => offered.has(payload))
      .map(({ value: title, icon: imageIcon, payload }) => ({ title, imageIcon, payload }));
  }

  private get menu() {
    return this.menuText['lvq-pg-mutualfunds-item-list'];
  }

  /** The road to portfolios begins with a proof of who asks, and hears where he has come from. */
  follow({ payload: link }: Tap<string>): Observable<void> {
    // defer opens the link upon subscription, not when follow is called. On the road to
    // portfolios, filter lets nothing through unless the proof is given, and so nothing opens.
    if (link !== 'PORTFOLIOBUY') return defer(() => this.features.open(link));
    return this.stepUp('mutualFund').pipe(
      filter(Boolean),
      switchMap(() => this.features.open(link, this.getEMF2DeepdropLinkOutR47Payload())),
    );
  }

  private getEMF2DeepdropLinkOutR47Payload() {
    // Without one investor to name, or an account of the kind, the ids go as empty text rather
    // than missing.
    const investor = onlyOne(this.visit.investors);
    return {
      payloadRequestedFor: 'PORTFOLIOBUY',
      requestFrom: 'LVQ_EMF2_LANDING_100',
      relationshipId: investor?.relationshipId ?? '',
      mfAccountId: foremost(investor?.accounts.once)?.accountId ?? '',
      rspAccountId: foremost(investor?.accounts.monthly)?.accountId ?? '',
    };
  }

  getAdvanceSearch(): void {
    const { Lbl_MutualFunds_GBA_AdvanceSearch_Link, Lbl_MutualFunds_AdvanceSearch_Link } = this.menuText;
    const { relationships = [] } = this.visit.state;
    // With several relationships, or none known, the general link is used, even if the visit is
    // across the border.
    const isAcrossBorder = relationships.length === 1 && this.visit.isAcrossBorder;
    this.commonService.openInBrowser(
      isAcrossBorder ? Lbl_MutualFunds_GBA_AdvanceSearch_Link : Lbl_MutualFunds_AdvanceSearch_Link,
    );
  }

  // What the bank's analytics hear

  getEMF2FundSelectFromSortSiteCatalyst = () => rankingShown(this.road.state.ranking);
  eMF2UsefullLinksSiteCatalyst = (link: string) =>
    usefulLinkTapped(this.menu.find(({ payload }) => payload === link)?.value ?? link);
  getMF2BuyDiscalimerTextWESLSiteCatalyst = () =>
    this.rule('eMF2FlowRelationshipSelector') ? disclaimerShown : undefined;
  getEMF2FundIdeasDetailSiteCatalyst = (idea: Idea) =>
    ideaTapped(this.commonService.countryCode, this.text.Ideas[idea]);
  clickMFPromotionSitecatalystWESL = () => offerStarted;
}
