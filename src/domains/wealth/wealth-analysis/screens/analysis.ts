/*
 * Shows a customer's wealth under a row of tabs. A pane is built when its tab is first opened and
 * from then on is only hidden, so its parts keep what they have loaded. The tab buttons and the
 * constructor go through the same method, which adds the pane, remembers the tab and reports the
 * view. The open tab is kept in the injected visit and not in the component, so that the way back
 * can find it. The overview and investment panes share one load of returns, and the total worth is
 * worked out from that same list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { map, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { InvestmentWorth, type Worth } from '../../dashboard/public';
import { isDigitalWealth } from '../../shared/digital-wealth';
import { withKnownReturns, worthOf } from '../analysis';
import { InvestmentAllocation } from '../parts/allocation';
import { AssetsTrend } from '../parts/assets-trend';
import { DepositHistory } from '../parts/deposits';
import { InvestmentGains } from '../parts/gains';
import { InsightsWidgetComponent } from '../parts/insights';
import { LatestStatement } from '../parts/latest-statement';
import { ManagerContact } from '../parts/manager-contact';
import { MoreWealth } from '../parts/more-wealth';
import { OfferBanner } from '../parts/offer-banner';
import { ReadinessSteps } from '../parts/readiness';
import { InvestingRelationships } from '../parts/relationships';
import type { InvestmentReturns } from '../records';
import { tilesForSegment } from '../segments';
import { views } from '../tags';
import { loadTexts } from '../texts';
import { AnalysisVisit, type Tab, tabs } from '../visit';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/** All that the customer has, and how it has done. */
@Component({
  selector: 'wealth-analysis-main',
  imports: [
    AssetsTrend,
    AsyncPipe,
    controls,
    DepositHistory,
    InsightsWidgetComponent,
    InvestingRelationships,
    InvestmentAllocation,
    InvestmentGains,
    InvestmentWorth,
    LatestStatement,
    ManagerContact,
    MoreWealth,
    OfferBanner,
    ReadinessSteps,
    TabList,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <lumora-uiux-tab-list [attr.aria-label]="texts.Hdr_Page">
            @for (one of tabs; track one) {
              <button type="button" role="tab" [attr.aria-selected]="one === visit.tab" (click)="show(one)">
                {{ texts.Tabs[one] }}
              </button>
            }
          </lumora-uiux-tab-list>
          @if (isNudged && (readinessTexts$ | async); as words) {
            <div class="notice">
              <p [markup]="words.Txt_Castavelnudge | safeMarkup"></p>
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="words.Btn_CloseNudge"
                (click)="isNudged = false"
              >
                <line-icon name="close" />
              </button>
            </div>
          }
          @for (one of seen; track one) {
            <div class="pane" [hidden]="one !== visit.tab">
              @switch (one) {
                @case ('OVERVIEW') {
                  <offer-banner of="overview" />
                  <assets-trend />
                  @if (returns.value?.length) {
                    @if (!returns.hasFailed) {
                      <investment-gains [of]="returns.value ?? []" />
                    }
                    <latest-statement [of]="returns.value ?? []" />
                  }
                }
                @case ('INVESTMENT') {
                  @if (returns.value; as all) {
                    @if (all[0]; as first) {
                      @if (worth) {
                        <investment-worth
                          [label]="(investmentTexts$ | async)?.Txt_TotalInvAssets_Title ?? ''"
                          [worth]="worth"
                          [currencyCode]="first.currencyCode"
                        />
                      }
                      <investment-allocation />
                      <investing-relationships [of]="all" />
                    } @else if (investmentTexts$ | async; as words) {
                      <div class="card page-message">
                        <line-icon class="picture" name="offer" />
                        <h2>{{ words.Txt_NoInvAccount_Title }}</h2>
                        <p [markup]="words.Txt_NoInvAccount_Text | safeMarkup"></p>
                        <zorv-button
                          [text]="words.Btn_NoInvAccount_GetStarted"
                          (onTapEmitter)="goToProductGetStarted()"
                        />
                      </div>
                    }
                  }
                }
                @case ('DEPOSIT') {
                  <deposit-history />
                  <offer-banner of="deposits" [title]="texts.Hdr_Offers" />
                }
                @case ('READINESS') {
                  <readiness-steps />
                }
              }
              @if ((one === 'OVERVIEW' || one === 'INVESTMENT') && (returns.hasFailed || !returns.value)) {
                @if (investmentTexts$ | async; as words) {
                  <loading-state
                    [of]="returns"
                    [failure]="words.Txt_API_ErrMsg"
                    [retry]="words.Txt_API_ErrBtn"
                  />
                }
              }
              @if (one === 'INVESTMENT') {
                <offer-banner of="investments" [title]="texts.Hdr_Offers" />
              }
              @if (one === 'OVERVIEW') {
                <more-wealth />
                @if (hasArticles) {
                  <insights-widget-component />
                }
                <manager-contact />
              }
            </div>
          }
          <p>
            <small>{{ texts.Txt_Prices }}</small>
          </p>
        </main>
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

    .pane:not([hidden]) {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
  `,
})
export class WealthAnalysisMain {
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  /**
   * The template reads the tab from here twice, to mark its button and to hide the other panes.
   * Change it through show, because a tab that is not yet in seen has no pane to appear.
   */
  protected readonly visit = inject(AnalysisVisit);
  protected readonly texts$ = loadTexts('wealthanalysis_main');
  /**
   * The overview needs these too: the message and the retry button for returns that fail to load
   * come from them.
   */
  protected readonly investmentTexts$ = loadTexts('wealthanalysis_300');
  protected readonly readinessTexts$ = loadTexts('wealthanalysis_600');
  protected readonly hasArticles = tilesForSegment().hasArticles;
  /** Only customers of digital wealth go on at the outside platform. */
  private readonly isDigital = isDigitalWealth();
  /**
   * Field initializers run from top to bottom, so isDigital has to stay above this line. The bare
   * name on the right is the imported list, not this field. Without digital wealth the readiness
   * tab is left out, and the others keep their order.
   */
  protected readonly tabs = tabs.filter((tab) => tab !== 'READINESS' || this.isDigital);
  /** He hears of the platform until he has looked, or closes it. */
  protected isNudged = this.isDigital;
  /** Of all returns together. */
  protected worth?: Worth;
  /**
   * The list from the last load that worked, handed to withKnownReturns together with the next
   * one. It is undefined at the first load.
   */
  private known?: readonly InvestmentReturns[];
  /**
   * The list is stored and passed on in one step, and worth is computed after that, so both rest
   * on the same merged returns. A load that fails skips both steps and leaves known and worth as
   * they were. The template allows for a failure beside an older value: the overview then hides
   * the gains, keeps the latest statement and offers the retry.
   */
  protected readonly returns = new Loading((dispensable) =>
    this.api.getMoneyWeightedReturns(dispensable).pipe(
      map((all) => (this.known = withKnownReturns(all, this.known))),
      tap((all) => (this.worth = worthOf(all))),
    ),
  );

  /** They stay, so that nothing is asked for twice. */
  protected seen: readonly Tab[] = [];

  /**
   * The trigger has to be read while the navigation is still under way. With no navigation running
   * it is undefined, which counts as a fresh visit and starts at the overview.
   */
  constructor() {
    // Whoever comes back finds the tab that he has left.
    if (inject(Router).currentNavigation()?.trigger !== 'popstate') this.visit.tab = 'OVERVIEW';
    // The tab is already set by now, but seen is still empty, and without this call no pane would
    // be drawn and no view reported.
    this.show(this.visit.tab);
  }

  protected show(tab: Tab): void {
    // The array is replaced rather than changed, and only for a tab that is new. Opening OVERVIEW,
    // DEPOSIT and OVERVIEW again leaves OVERVIEW and DEPOSIT. The order is that of opening, which
    // does no harm since one pane shows at a time.
    if (!this.seen.includes(tab)) this.seen = [...this.seen, tab];
    this.visit.tab = tab;
    // Nothing sets this back to true, so the notice stays away for as long as this component
    // lives.
    if (tab === 'READINESS') this.isNudged = false;
    // Reported at each call, so going back to a pane that is already built counts as a view again.
    this.analytics.openPage(views.tab(tab));
  }

  /**
   * Offered only once the returns have loaded as an empty list, not while they are loading. The
   * address carries no rating.
   */
  protected goToProductGetStarted(): void {
    this.wayBack.leadOn('wealth-analysis/model-portfolio');
  }
}
