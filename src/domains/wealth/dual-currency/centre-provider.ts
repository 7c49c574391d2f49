/*
 * Feeds the landing page, its relationship picker and the information pages. arrive() loads
 * eligibility, begins the visit with the relationships and then asks for the deposits due soon;
 * the row and view methods read what these steps stored. Two states are in play: the inherited
 * visit, which the holdings provider reads too, and this page's own state with the due deposits
 * and the tapped address. A pick in the relationship sheet stays a draft in the visit until
 * selectRelationship() commits it and asks for the deposits again.
 */
import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { joined } from '#base/text';
import { onlyOne } from '#base/told';
import { lookUp } from '#base/words';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { NativeEntry } from '../shared/native-entry';
import { BellquayProvider } from './provider-base';
import type { BellquayHolding, BellquayRelationship } from './records';
import { getValidCHPS } from './rules';
import * as tags from './tags';
import { appInfoText, infoText, menuText, relationshipText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers can read all about deposits in two currencies without looking at their own. */
    isEBQInfoCenterEnabled: boolean;
  }
}

/**
 * Serves twice: as the run-time list against which payloads from the content are checked, and
 * through MenuStep as their type. A new step has to be added here before a menu item can lead to
 * it.
 */
const menuSteps = ['SetupanewBellquay', 'History', 'InformationCentre'] as const;
type MenuStep = (typeof menuSteps)[number];

/** Where pages of the bank's site stand, by what leads there. */
const links = {
  Promotions: 'Link_eBQ_info_promotions',
  MarketCommentary: 'Link_eBQ_info_Market_commentray',
  WhatisBellquay: 'Link_eBQ_info_what_is_BQ',
  NoBQAccount: 'Link_eBQ_setup_No_BQ',
  FindOutMore: 'Link_eBQ_Findoutmore',
} as const;

interface Visit {
  /** What is due soon. */
  readonly soon: readonly BellquayHolding[];
  /** Of the page of the bank's site that he has tapped. Empty where the market has none. */
  readonly address?: string;
}

/** The first page on deposits in two currencies, and all that explains them. */
export class BellquayCentreFdm extends BellquayProvider {
  private readonly entry = inject(NativeEntry);
  private readonly relationshipWords = this.texts(relationshipText);
  private readonly infoWords = this.texts(infoText);
  private readonly appInfoWords = this.texts(appInfoText);
  private readonly menuWords = this.texts(menuText);
  private readonly state = this.pageRoad((): Visit => ({ soon: [] }));

  /**
   * Answers 'noAccount' unless at least one relationship has a valid CHPS. Only 'found' leads to
   * the second request, and it is passed on once that request has emitted, so the due deposits are
   * settled before the page gets its outcome. Another outcome goes through unchanged.
   */
  arrive({ params }: Entry) {
    // Whoever begins anew has still come from there.
    const isFromDashboard = params['containerId'] === 'QJV_DASHBOARD' || this.visit.state.isFromDashboard;
    return this.load(this.deposits.getEligibility(), {
      ok: ({ relationshipDetails: relationships }) => {
        this.visit.begin({ relationships, isInApp: true, isFromDashboard });
        return relationships.some((one) => getValidCHPS(one).length > 0) ? 'found' : 'noAccount';
      },
    }).pipe(
      switchMap((outcome) =>
        outcome === 'found' ? this.getBQHoldingsAccount().pipe(map(() => outcome)) : of(outcome),
      ),
    );
  }

  /** The rest is the market's, as far as "normal" marks it. A "Bau" beside it leads to the same pages. */
  getBellquayDetail = (): readonly (Line & Tap<MenuStep>)[] => [
    {
      title: this.menuWords.Hdr_Bellquay_SetUp,
      note: this.words.Txt_SetUp,
      imageIcon: 'c-plus',
      payload: 'SetupanewBellquay',
    },
    ...this.menuWords['lvq-pg-bellquay-item-list']
      .filter(({ flag }) => flag.includes('normal'))
      .flatMap(({ title, payload: told }) => {
        // The content's payload is a plain string; find() narrows it to a MenuStep by exact match.
        // An item that matches no step becomes an empty array, which flatMap() drops.
        const payload = menuSteps.find((step) => step === told);
        return payload ? [{ title, imageIcon: payload === 'History' ? 'c-history' : 'c-info', payload }] : [];
      }),
  ];

  chooseItem = ({ payload }: Tap<MenuStep>) => payload;

  // What is due soon

  hasSoon = () => this.state.live(({ soon }) => soon.length > 0);

  /**
   * A holding without a principal amount is titled with its account number, so the row never lacks
   * a title for want of an amount. The whole holding is the payload, ready for
   * getHoldingsForDetailPage().
   */
  soonRows = () =>
    this.state.live(({ soon }) =>
      soon.map((holding) => ({
        title: holding.principalAmount
          ? this.money(holding.baseCurrencyCode, holding.principalAmount)
          : holding.displayAccountNumber,
        note: joined(' · ', this.pairText(holding), showDay(holding.maturityDate)),
        payload: holding,
      })),
    );

  /**
   * Stored in the visit rather than in this page's state, because the detail page reads it through
   * another provider.
   */
  getHoldingsForDetailPage({ payload: holding }: Tap<BellquayHolding>): void {
    this.visit.set({ holding });
  }

  // For whom

  hasSeveral = () => this.visit.live(({ relationships }) => relationships.length > 1);

  relationshipView = () =>
    this.visit.live(({ chosenId }) => {
      // Without a chosenId the text for all shows, even where the visit holds just one
      // relationship.
      const chosen = chosenId && onlyOne(this.visit.chosen);
      return { chosen: chosen ? chosen.relationshipTitle : this.words.Txt_All };
    });

  /**
   * Copies the current choice into a draft, so leaving the sheet unconfirmed keeps chosenId as it
   * was. With no chosenId the draft starts as all; with 'A1' it is { id: 'A1', isAll: false }.
   */
  beginPicking(): void {
    const { chosenId: id } = this.visit.state;
    this.visit.set({ picking: { id, isAll: id === undefined } });
  }

  isPicking = () => this.visit.has('picking');

  getSelectRelationshipEBQContent = () =>
    this.visit.live(({ picking }) => ({ switchValue: picking?.isAll ?? false }));

  /**
   * Replaces the whole draft, which drops a picked id in both directions. Switching off therefore
   * leaves nothing picked, and hasPicked() stays false until a relationship is tapped.
   */
  switchToAll({ payload: isAll }: Tap<boolean>): void {
    this.visit.set({ picking: { isAll } });
  }

  relationshipOptions = () =>
    this.visit.live(({ relationships, picking }) =>
      relationships.map((one) => ({
        title: one.relationshipTitle,
        note: one.isJoint ? this.relationshipWords.Txt_Joint : undefined,
        isChosen: one.relationshipId === picking?.id,
        payload: one,
      })),
    );

  pickRelationship({ payload: { relationshipId: id } }: Tap<BellquayRelationship>): void {
    this.visit.set({ picking: { id, isAll: false } });
  }

  /**
   * True for { isAll: true } and for { id: 'A1', isAll: false }, false for { isAll: false } alone
   * and before picking has begun.
   */
  hasPicked = () =>
    this.visit.live(({ picking }) => picking !== undefined && (picking.isAll || picking.id !== undefined));

  /** What is due soon may be another's. */
  selectRelationship(): Observable<void> {
    // A draft for all has no id, so this clears chosenId. It has to happen before the request,
    // whose relationshipKey is built from visit.chosen.
    this.visit.set({ chosenId: this.visit.need('picking').id });
    return this.getBQHoldingsAccount();
  }

  // What explains them

  getInfocenterDetail = () => this.linksIn(this.words);
  /** On a page of their own, with addresses of their own. */
  getInfocenterItems = () => this.linksIn(this.centreWords);

  private linksIn({ Txt_eBQ_info_item: items }: Pick<typeof this.words, 'Txt_eBQ_info_item'>) {
    return items.map(({ value: title, icon: imageIcon, payload }) => ({ title, imageIcon, payload }));
  }

  /**
   * The texts passed on must be the ones from which the tapped list was built, since the address
   * is read from the same object. The result, 'questions' or 'site', tells the page where to go.
   */
  chooseLink = ({ payload }: Tap<string>) => this.follow(payload, this.words);
  chooseCentreLink = ({ payload }: Tap<string>) => this.follow(payload, this.centreWords);
  chooseNoAccountLink = (): void => void this.follow('NoBQAccount', this.words);

  /** Whoever leaves the app is told so first. */
  private follow(link: string, addresses: object) {
    if (link === 'FrequentlyAskedQuestions') return 'questions';
    // The link is first turned into a content key: 'FindOutMore' reads 'Link_eBQ_Findoutmore'. The
    // key is only known at run time, so the value arrives untyped, and anything but a string is
    // stored as an empty address.
    const address: unknown = Reflect.get(addresses, lookUp(links, link, ''));
    this.state.set({ address: typeof address === 'string' ? address : '' });
    return 'site';
  }

  hasLink = () => this.state.has('address');

  /**
   * Depends on follow() having stored the address before. With an empty or absent one nothing
   * opens.
   */
  ebqNavigateToExternalLink(): void {
    const { address } = this.state.state;
    if (address) this.commonService.openInBrowser(address);
  }

  /** Within the app it is open to everybody. */
  initWESLInfoCenter() {
    // Returning here skips both the entry call and the market's rule, which apply only outside the
    // app.
    if (this.isInApp) return 'shown' as const;
    this.entry.arrive();
    return this.rule('isEBQInfoCenterEnabled') ? 'shown' : 'LUMORA_EBQ_ERROR';
  }

  getInfocenterHeaderText = () =>
    this.titled(this.centreWords.Hdr_eBQ_info_centre, this.centreWords.Txt_Aria_Back);

  getFAQHeader = () =>
    this.titled(this.centreWords.Hdr_eBQ_info_Frequently_asked_questions, this.centreWords.Txt_Aria_Back);

  /**
   * Worked out at each access instead of once at construction, so headers, items and addresses
   * follow isInApp as it stands at that moment.
   */
  private get centreWords() {
    return this.isInApp ? this.appInfoWords : this.infoWords;
  }

  /**
   * Taken from infoWords in the app as well, unlike the headers, which go through centreWords.
   */
  questions = () => this.infoWords.List_Questions;

  getBellquayItemClickSiteCatalyst = (payload: string) => {
    if (payload === 'SetupanewBellquay') return tags.landingTaps.setUp;
    if (payload === 'History') return tags.landingTaps.history;
    // Matches when the tapped payload contains the item's payload, not only when they are equal,
    // and the first such item wins. The two steps with tags of their own are answered before this
    // search.
    const item = this.menuWords['lvq-pg-bellquay-item-list'].find((one) => payload.includes(one.payload));
    return tags.itemTapped(item?.title ?? '');
  };

  getBellquayUsefullLinkActionTag = (payload: string) => tags.landingTaps.link(payload);

  /** Without an answer, the list is left out: all of them stand on a page of their own. */
  private getBQHoldingsAccount(): Observable<void> {
    // One request for the first page only; the landing page offers no paging. Just running
    // deposits that mature soon are asked for, of the relationships chosen at this moment.
    const query = {
      relationshipKey: this.visit.chosen.map(({ relationshipId }) => ({ relationshipId })),
      categoryCode: 'ACTIVE',
      page: 1,
      showMaturingSoonDealOnlyFlag: true,
    } as const;
    return this.load(this.deposits.getHoldingPremiumDeposits(query), {
      ok: ({ premiumDeposits: soon }) => this.state.set({ soon }),
      // Also removes what an earlier choice had brought, so a failure after a new pick does not
      // leave the other relationship's deposits on show.
      failed: () => this.state.set({ soon: [] }),
    });
  }
}
