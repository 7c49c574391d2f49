/*
 * Shows the investors' home: tabs for the whole and for each product, with what the customer holds
 * and what he can do there. `load` brings the relationships and then the overview of the chosen
 * one, while `findWings` separately gathers the groups of rooms, so neither waits for the other.
 * `DashboardVisit` holds the tab and the relationship outside this component, which is how they
 * outlast it when the customer goes on and comes back. The template asks `worthOn` and `isSome`
 * for the current tab and picks its parts by their answers; choosing another relationship loads
 * the home again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { combineLatest, first, from, map, type Observable, switchMap } from 'rxjs';
import { showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { type Dispensable, Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import type { Share } from '#lumora/primitives/core/series';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { AssetAllocation } from '../parts/asset-allocation';
import { FinancialReadiness } from '../parts/financial-readiness';
import { FundExposure } from '../parts/fund-exposure';
import { FundHoldings } from '../parts/fund-holdings';
import { GetStarted } from '../parts/get-started';
import { HeldBonds } from '../parts/held-bonds';
import { HeldSharesList } from '../parts/held-shares';
import { MoneyGoals } from '../parts/money-goals';
import { NewsPreview } from '../parts/news-preview';
import { ProductArticles } from '../parts/product-articles';
import { RiskCard } from '../parts/risk-card';
import { RoomList } from '../parts/room-list';
import { ScrollHint } from '../parts/scroll-hint';
import { TitledPart } from '../parts/titled-part';
import { WatchedShares } from '../parts/watched-shares';
import { WealthOffers } from '../parts/wealth-offers';
import { WealthPlatform } from '../parts/wealth-platform';
import { InvestmentWorth } from '../parts/worth';
import type { InvestmentOverview, Worth } from '../records';
import { trimString } from '../relationship-label';
import { hasInvestments, type OfferedRoom, type RoomGroup, roomGroups, RoomWays } from '../rooms';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit, type Tab, tabIds, tabIn } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';

/**
 * One entry of the choice of relationships, made in `load` from the bank's list.
 */
interface Investor {
  readonly relationshipId: string;
  /**
   * Shortened name and last digits of the account, to be read on the screen.
   */
  readonly label: string;
  /**
   * The same words as the label, but with the digits apart, so that a screen reader says them one
   * by one and not as a number.
   */
  readonly spoken: string;
}

/**
 * Either of the first two may be missing without the other. The template shows a failure in the
 * place of what is missing and goes on with the rest.
 */
interface Home {
  /** Missing where the bank can't tell. */
  readonly investors?: readonly Investor[];
  /** Missing where the bank can't tell: the home stands without it. */
  readonly overview?: InvestmentOverview;
  /** How much of it is in which product. Made once, because a new ring is drawn anew. */
  readonly ring?: readonly Share[];
}

/** A group of rooms with at least one that the app has. */
interface Wing {
  readonly id: RoomGroup;
  readonly icon: IconName;
  /**
   * Never empty, because `findWings` drops groups without rooms.
   */
  readonly rooms: readonly OfferedRoom[];
}

/**
 * Typed by group, so a group added to the rooms without an icon here doesn't compile.
 */
const icons: Readonly<Record<RoomGroup, IconName>> = {
  funds: 'offer',
  moneyMarket: 'cash',
  shares: 'transfer',
  bonds: 'document',
  deposits: 'calendar',
  currencies: 'plane',
  reports: 'account',
  profile: 'shield',
};

/** What investors can do stands beside what they hold. The overview leads to everything. */
const wingsOn: Readonly<Record<Exclude<Tab, 'Overview'>, readonly RoomGroup[]>> = {
  Coffrel: ['moneyMarket'],
  'Mutual Fund': ['funds'],
  Securities: ['shares', 'bonds'],
};

/** The home of investors. */
@Component({
  selector: 'wealth-dashboard',
  imports: [
    AssetAllocation,
    AsyncPipe,
    controls,
    FinancialReadiness,
    FundExposure,
    FundHoldings,
    GetStarted,
    HeldBonds,
    HeldSharesList,
    InvestmentWorth,
    MoneyGoals,
    NewsPreview,
    ProductArticles,
    RiskCard,
    RoomList,
    ScrollHint,
    TabList,
    TitledPart,
    WatchedShares,
    WealthOffers,
    WealthPlatform,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="returnToPreviousSheet()" />
        <main class="page-body">
          <lumora-uiux-tab-list [attr.aria-label]="texts.Hdr_Page">
            @for (one of tabIds; track one) {
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="one === visit.tab"
                (click)="touchMenuSwipper(one)"
              >
                {{ texts.Tabs[one] }}
              </button>
            }
          </lumora-uiux-tab-list>
          @let all = home.value;
          @let overview = all?.overview;
          @if (all || home.hasFailed) {
            @if (visit.canChoose && overview && !all?.investors) {
              <loading-state
                [of]="home"
                [failure]="visit.relationshipId ? texts.Err_Relationships : texts.Err_Relationship"
              />
            }
            @if (all?.investors; as investors) {
              @if (!visit.canChoose && investors.length > 1) {
                <div class="card">
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Relationship"
                    [contentValue]="chosenIn(investors)?.label"
                  />
                </div>
              } @else if (investors.length > 1) {
                <div class="card">
                  <choice-row
                    [label]="texts.Lbl_Relationship"
                    [options]="investors"
                    [chosen]="chosenIn(investors)"
                    (chosenChange)="chooseRelationship($event)"
                  />
                </div>
                @if (!visit.knowsRelationships) {
                  <div class="notice">
                    <p [markup]="texts.Txt_MultiReln_Coachmark | safeMarkup"></p>
                    <button
                      type="button"
                      class="icon-button"
                      [attr.aria-label]="texts.Btn_CloseCoachmark"
                      (click)="visit.knowsRelationships = true"
                    >
                      <line-icon name="close" />
                    </button>
                  </div>
                }
              }
            }
            @for (tab of [visit.tab]; track tab) {
              @let worth = overview && worthOn(tab, overview);
              @let hasSome = overview && isSome(tab, overview);
              @let mayHold = !worth || hasSome;
              @if (!worth) {
                <loading-state [of]="home" [failure]="texts.Err_Load" />
              } @else if (hasSome) {
                @if (tab !== 'Securities' || overview.securities) {
                  <investment-worth
                    [label]="labelOf(tab, overview, all?.investors, texts)"
                    [worth]="worth"
                    [currencyCode]="overview.currencyCode"
                    [ring]="tab === 'Overview' ? all?.ring : undefined"
                    (explained)="siteCatalystOnLearnMoreClick()"
                  />
                }
                @if (tab === 'Overview' && isGain(overview)) {
                  <p>{{ texts.Txt_WDashBoard_Congrats }}</p>
                }
              } @else if (
                tab === 'Overview' || (tab !== 'Securities' && visit.canRead && !visit.hasFundAccount)
              ) {
                <get-started />
              }
              @if (tab === 'Overview') {
                @if (wings.value; as found) {
                  <nav class="card" [attr.aria-label]="texts.Lbl_Rooms">
                    @for (wing of found; track wing.id) {
                      <button type="button" (click)="openWing(wing)">
                        <line-icon class="round" [name]="wing.icon" />
                        {{ texts.Rooms[wing.id] }}
                      </button>
                    }
                  </nav>
                } @else {
                  <loading-state [of]="wings" [failure]="texts.Err_Rooms" />
                }
                @if (overview && hasSome) {
                  <div class="card">
                    @for (product of products; track product) {
                      <button type="button" list-row (click)="touchMenuSwipper(product)">
                        {{ texts.Tabs[product] }}
                        <span end>
                          {{
                            utils.formatCurrencyHelper(
                              overview.currencyCode,
                              worthOn(product, overview).investmentAmount
                            )
                          }}
                        </span>
                      </button>
                    }
                  </div>
                }
                @if (mayHold) {
                  <asset-allocation />
                  <fund-holdings />
                }
                @if (visit.isPersonalised) {
                  @if (!hasSeenMore) {
                    <scroll-hint (reached)="hasSeenMore = true" />
                  }
                  <financial-readiness (handOver)="platform.open($event)" />
                }
                <money-goals (handOver)="platform.open($event)" />
                <risk-card />
                @if (visit.isPersonalised) {
                  <wealth-offers />
                }
                <news-preview />
              } @else {
                @if (tab === 'Securities') {
                  <held-shares />
                  <held-bonds />
                  @if (hasShareAccount) {
                    <watched-shares />
                  }
                } @else if (mayHold) {
                  <fund-holdings />
                }
                @for (wing of wings.value; track wing.id) {
                  @if (
                    wingsOn[tab].includes(wing.id) &&
                    (hasSome ||
                      !visit.canRead ||
                      (tab === 'Securities' ? hasShareAccount : visit.hasFundAccount))
                  ) {
                    <titled-part [title]="texts.Rooms[wing.id]">
                      <room-list [rooms]="wing.rooms" />
                    </titled-part>
                  }
                }
                @if (tab === 'Securities') {
                  @if (mayHold) {
                    <asset-allocation />
                  }
                  <news-preview />
                } @else {
                  @if (mayHold) {
                    <asset-allocation />
                  } @else if (visit.canRead) {
                    <product-articles (handOver)="platform.openArticle($event)" />
                  }
                  @if (mayHold && tab === 'Mutual Fund' && visit.relationshipId) {
                    <fund-exposure />
                  }
                  <risk-card />
                }
              }
              <p>
                <small>{{
                  fillIn(
                    visit.hasSecuritiesDisclaimer ? texts.Txt_SecuritiesDisclaimer : texts.Txt_Disclaimer,
                    {
                      date: showDay(today()),
                    }
                  )
                }}</small>
              </p>
              <button type="button" class="link" (click)="siteCatalystOnClickOfDisclaimer()">
                {{ texts.Btn_Disclaimer }}
              </button>
            }
          } @else {
            <loading-state [of]="home" [failure]="texts.Err_Load" />
          }
        </main>
        <zorv-bottomsheet [status]="wingSheet.isOpen" (resetContent)="wingSheet.close()">
          @if (wingSheet.about; as wing) {
            <h2>{{ texts.Rooms[wing.id] }}</h2>
            <room-list [rooms]="wing.rooms" />
          }
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="isDisclaimed" (resetContent)="isDisclaimed = false">
          <h2>{{ texts.Btn_Disclaimer }}</h2>
          <p>{{ texts.Txt_Data }}</p>
        </zorv-bottomsheet>
        <wealth-platform #platform />
      </zorv-page>
    }
  `,
  styles: `
    .notice {
      display: flex;
      align-items: center;
    }

    .notice > p {
      flex: 1;
    }

    nav {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(4.75rem, 1fr));
      gap: var(--space-3) var(--space-1);
      padding-inline: var(--space-2);
    }

    nav > button {
      display: grid;
      align-content: start;
      justify-items: center;
      gap: var(--space-1);
      min-width: 0;
      padding: var(--space-1) 0;
      border: 0;
      background: none;
      font-size: var(--text-s);
      line-height: var(--leading-tight);
      text-align: center;
      cursor: pointer;
    }

    span {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class WealthDashboard {
  private readonly investors = inject(FundInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly service = inject(WealthDashboardService);
  /**
   * Finds the rooms for the wings. Opening one is left to the room list that shows it.
   */
  private readonly ways = inject(RoomWays);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  protected readonly utils = inject(AppUtils);
  /**
   * Shared state that outlives this component. The constructor relies on that when it leaves the
   * tab as it was for a customer who comes back.
   */
  protected readonly visit = inject(DashboardVisit);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /** Whoever has none reads where to begin, and not what he could do with it. */
  protected readonly hasShareAccount = hasInvestments(inject(AppStore).getCustomerProfile() ?? {});
  /**
   * This and the next members stand here only because a template can't reach imports, just members
   * of its class.
   */
  protected readonly tabIds = tabIds;
  /**
   * The tabs that stand for one product each, in the order of the tabs. `ringOf` takes its parts
   * from here, so a new tab would also need a known amount before a ring is shown.
   */
  protected readonly products = tabIds.filter((tab) => tab !== 'Overview');
  protected readonly wingsOn = wingsOn;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly today = today;
  /**
   * Stands below the services, the texts and the products that `load` works with, because fields
   * are set in the order in which they are written.
   */
  protected readonly home = new Loading((dispensable) => this.load(dispensable));
  /**
   * Loaded apart from the home, so the customer can still get to the rooms while the overview is
   * slow or has failed. Choosing another relationship doesn't load them again, as they depend on
   * the profile and not on the relationship.
   */
  protected readonly wings = new Loading(() => from(this.findWings()));
  /**
   * Holds the wing whose rooms are being shown, so one sheet in the template serves all groups.
   */
  protected readonly wingSheet = new SheetOn<Wing>();
  protected isDisclaimed = false;
  /**
   * Takes the hint away once its end is reached. It belongs to this component and not to the
   * visit, so a newly made home starts with the hint again.
   */
  protected hasSeenMore = false;

  /**
   * The order matters: the tab is first reset, then taken from the address, and only then reported
   * as a page view. The route gives its current query at once on subscribing, so the tab is
   * settled by the last line.
   */
  constructor() {
    const router = inject(Router);
    // Passes on the end of this component, so that the answers aren't kept beyond the life of this
    // home.
    this.service.keepAnswersUntil(inject(DestroyRef));
    // Whoever comes back finds what he has left.
    const isBack = () => router.currentNavigation()?.trigger === 'popstate';
    // Notes where the home is, for ways that lead back to it. `returnToPreviousSheet` clears it
    // when the customer leaves for good.
    this.wayBack.wealthHome = router.url;
    if (!isBack() && inject(AnimationService).animationDirection() !== 'backward')
      this.visit.tab = 'Overview';
    // A link can also name a tab while he is here: he goes on looking at the same people's investments.
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((address) => {
        // Asked again at each change of the address, since a later step within the home may be a
        // step back even if the first wasn't. An address that names no known tab leaves the
        // current one as it is.
        if (!isBack()) this.visit.tab = tabIn(address.get('selectedTab')) ?? this.visit.tab;
      });
    this.analytics.openPage(views.tab(this.visit.tab));
  }

  protected touchMenuSwipper(tab: Tab): void {
    // A second tap on the open tab changes nothing, and without this line it would count as
    // another click and another page view.
    if (tab === this.visit.tab) return;
    // Serves the tab list as well as the product rows of the overview, so both are counted as the
    // same click.
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.tab(tab));
    this.visit.tab = tab;
    this.analytics.openPage(views.tab(tab));
  }

  /** What he begins from now on has nothing to do with this home. */
  protected returnToPreviousSheet(): void {
    // Cleared before leaving, so that the way out already finds no home to return to.
    this.wayBack.wealthHome = undefined;
    this.wayBack.leave();
  }

  protected chosenIn(investors: readonly Investor[]): Investor | undefined {
    // Undefined if nobody is chosen yet or if the chosen one isn't in the bank's list. The label
    // in the template then stays empty.
    return investors.find(({ relationshipId }) => relationshipId === this.visit.relationshipId);
  }

  protected chooseRelationship(investor: Investor): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.relationship());
    // Must come before `again`, because `load` reads the chosen relationship when it asks for the
    // overview. The other way round, the old one could be loaded once more.
    this.investor.choose(investor);
    // Whoever has chosen once needs no hint that he can, so the notice goes away as if he had
    // closed it.
    this.visit.knowsRelationships = true;
    this.home.again();
  }

  /**
   * Gives a worth for each tab, if need be an empty one. So in the template a missing worth means
   * that the whole overview is missing, and not merely the securities.
   */
  protected worthOn(tab: Tab, overview: InvestmentOverview): Worth {
    const { moneyMarketFund, mutualFund, securities } = overview;
    return {
      Overview: overview,
      Coffrel: moneyMarketFund,
      'Mutual Fund': mutualFund,
      Securities: securities ?? {},
    }[tab];
  }

  /** Where he also invests with others, the sum isn't of all that he has. */
  protected labelOf(
    tab: Tab,
    { isOfFunds }: InvestmentOverview,
    investors: readonly Investor[] = [],
    { Lbl_WorthOf, Lbl_Relationship }: Texts['WealthDashboard_200'],
  ): string {
    // On a product's tab the label depends on nothing but the tab. The rest is about the overview.
    if (tab !== 'Overview') return Lbl_WorthOf[tab];
    // A total that was added up from funds alone mustn't be called the worth of everything, so it
    // gets the label of the funds.
    if (isOfFunds) return Lbl_WorthOf['Mutual Fund'];
    // With a single relationship there is nobody to tell apart, and the general label does. The
    // list is also empty when the bank couldn't tell it, which leads to the same label.
    return investors.length > 1
      ? joined(' ', Lbl_Relationship, this.chosenIn(investors)?.label)
      : Lbl_WorthOf.Overview;
  }

  /** None where a part of the whole isn't known. */
  private ringOf(overview: InvestmentOverview): readonly Share[] | undefined {
    // An unknown amount adds no part. A zero does, because amounts are strings and '0' counts as
    // true, so a customer without bonds or shares still gets his ring.
    const ring = this.products.flatMap((product) => {
      const { investmentAmount: value } = this.worthOn(product, overview);
      return value ? { value } : [];
    });
    // With money market funds of 60, mutual funds of 40 and no word of securities, there are two
    // parts for three products. A ring of 60 to 40 would pass for the whole, so there is none.
    return ring.length === this.products.length ? ring : undefined;
  }

  /** Where the bank doesn't say how much there is, there is something. Of shares it may have said nothing. */
  protected isSome(tab: Tab, overview: InvestmentOverview): boolean {
    // Silence about securities isn't the same as none. In that case the customer's own accounts
    // decide in the bank's place.
    const isSilent = !overview.securities;
    if (isSilent && tab === 'Securities') return this.hasShareAccount;
    // On the overview this is the total, on the other tabs the amount of that product.
    const { investmentAmount } = this.worthOn(tab, overview);
    // A missing amount counts as something unless the bank told nothing at all. An amount that is
    // told has to be above zero, so '0' and '0.00' go on to the last line.
    if (investmentAmount === undefined ? !overview.isBlank : Number(investmentAmount) > 0) return true;
    // Reached with a total of nothing. If the bank kept silent about securities and the customer
    // has an investment account, he may still hold shares, so the overview doesn't treat him as a
    // beginner.
    return isSilent && tab === 'Overview' && this.hasShareAccount;
  }

  protected isGain({ unrealizedGainLossAmount }: Worth): boolean {
    // An unknown amount becomes NaN, which is not above zero, so nobody is congratulated on a gain
    // that the bank hasn't told.
    return Number(unrealizedGainLossAmount) > 0;
  }

  protected siteCatalystOnLearnMoreClick(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.learnMore(this.visit.tab));
  }

  protected siteCatalystOnClickOfDisclaimer(): void {
    // Counted with the tab on which it was tapped, since the same button stands below each of
    // them.
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.disclaimer(this.visit.tab));
    this.isDisclaimed = true;
  }

  protected openWing(wing: Wing): void {
    // Of all groups, only the bonds are also reported as a page of their own when their sheet
    // opens.
    if (wing.id === 'bonds') this.analytics.triggerSiteCatalyst('PAGELOAD', views.bonds);
    this.wingSheet.open(wing);
  }

  /**
   * Runs on the first loading and again after another relationship is chosen. Relationships and
   * overview may each fail without the other: what fails is passed on as undefined, and the home
   * shows the rest.
   */
  private load(dispensable: Dispensable): Observable<Home> {
    // `dispensable` stands at the end of this pipe, so that a failure here ends as undefined and
    // doesn't keep `combineLatest` from going on.
    const relationships$ = this.investors.getRelationships().pipe(
      map((reply) => reply.relationships),
      dispensable(undefined),
    );
    // Waits for both, because the labels need the signs from the texts. `first` takes the texts
    // only once, so a later change of them doesn't ask the bank again. If a newer list comes,
    // `switchMap` lets go of the overview that was asked for the older one.
    return combineLatest([this.texts$.pipe(first()), relationships$]).pipe(
      switchMap(([texts, relationships]) => {
        // Without the list, he goes on looking at the same people's investments.
        if (relationships) this.visit.take(relationships);
        // Stays undefined without a list, which the template tells apart from an empty one: only
        // the former shows a failure.
        const investors = relationships?.map(({ relationshipId, relationshipTitle: name, accounts }) => {
          // Takes the first account that has a number to show. If none has, the number is empty,
          // and `trimString` gives the name alone.
          const { displayAccountNumber: number = '' } =
            accounts.once.find((one) => one.displayAccountNumber) ?? {};
          return {
            relationshipId,
            label: trimString(name, number, texts),
            spoken: trimString(name, number, texts, true),
          };
        });
        // Read only now, after `take` has been given the list, so that the overview is of the
        // relationship on which the visit has settled. Read any earlier, the id might be missing
        // on the first loading.
        return this.service.overview(this.visit.relationshipId).pipe(
          dispensable(undefined),
          map((overview) => ({ investors, overview, ring: overview && this.ringOf(overview) })),
        );
      }),
    );
  }

  /**
   * Asks for all groups at once. If one of them fails, the whole fails, and the overview then
   * shows an error in place of the wings.
   */
  private async findWings(): Promise<readonly Wing[]> {
    // `Promise.all` keeps the order of `roomGroups`, whichever group answers first, so the buttons
    // don't change places from one loading to the next.
    const all = await Promise.all(
      roomGroups.map(async (id) => ({ id, icon: icons[id], rooms: await this.ways.offered(id) })),
    );
    // A group in which nothing is offered to this customer would be a button that opens an empty
    // sheet.
    return all.filter((wing) => wing.rooms.length > 0);
  }
}
