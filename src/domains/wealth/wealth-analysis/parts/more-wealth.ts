/*
 * Lists the ways to reports, insurance, insights and research, each only where it is offered. What
 * is offered is settled in one go by a Loading, and the section stays away if nothing is. Reports
 * and insights open directly, while insurance and research first ask the bank and choose the
 * target by its answer. Those two each hold a flag that ignores further taps until the answer is
 * there, and both requests end with the component, so nobody is led away from a page he has
 * already left.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, finalize, first, forkJoin, from, map, of, switchMap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { PolicyService } from '#domains/insurance/policies/public';
import { rooms, RoomWays } from '../../dashboard/public';
import { contentHubOf, tilesForSegment } from '../segments';
import { clicks } from '../tags';
import { loadTexts, loadVisibility, type Texts } from '../texts';
import { research, WealthAnalysisApi } from '../wealth-analysis-api';

/**
 * Serves both as the key that is asked for in RoomWays and as the link that opens the list of
 * policies.
 */
const insurance = 'LUMORA_POLICIES';

/** What belongs to the customer's wealth beside his money: reports, insurance, and what there is to read for him. */
@Component({
  selector: 'more-wealth',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (offered.value; as offered) {
        @if (offered.reports || offered.insurance || offered.insights || offered.research) {
          <card-section [title]="texts.Hdr_More">
            @if (offered.reports) {
              <button type="button" list-row icon="document" (click)="showReports()">
                {{ texts.Btn_Reports }}
              </button>
            }
            @if (offered.insurance) {
              <button type="button" list-row icon="shield" (click)="insuranceClicked()">
                {{ texts.Btn_Insurance }}
              </button>
            }
            @if (offered.insights) {
              <button type="button" list-row icon="info" (click)="showInsights(texts)">
                {{ texts.Txt_WealthInsight_Title }}
                <small>{{ texts.Txt_WealthInsight_Text }}</small>
              </button>
            }
            @if (offered.research) {
              <button
                type="button"
                list-row
                icon="star"
                [spinnerBtn]="isChecking"
                (click)="zjqResearchClicked(texts)"
              >
                {{ texts.Txt_ZJQResearch_Title }}
                <small>{{ texts.Txt_ZJQResearch_Text }}</small>
              </button>
            }
          </card-section>
        }
      }
      <question-sheet
        [status]="enableSpeedbumpAIDrawer"
        [title]="texts.Hdr_ResearchRefused"
        [text]="texts.Txt_ResearchRefused"
        [noText]="texts.Btn_ResearchRefused"
        (no)="enableSpeedbumpAIDrawer = false"
      />
    }
  `,
})
export class MoreWealth {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly api = inject(WealthAnalysisApi);
  private readonly destroyRef = inject(DestroyRef);
  private readonly policies = inject(PolicyService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly ways = inject(RoomWays);
  private readonly contentHub = contentHubOf();
  private readonly tiles = tilesForSegment();
  private readonly visibility$ = loadVisibility('ZJQVVisibility');
  /**
   * Guards the request for policies. Unlike isChecking it is private, as no spinner shows it.
   */
  private isOpening = false;
  protected readonly texts$ = loadTexts('wealthanalysis_200');
  /** The bank is asked whether the research is for him. */
  protected isChecking = false;
  /**
   * Opens the sheet that says the research isn't for him. Only a clear no from the bank sets it.
   */
  protected enableSpeedbumpAIDrawer = false;
  /**
   * forkJoin gives its result once all four have completed, so the rows appear together. If one of
   * them fails, the whole fails and no row is shown. The two answers from tiles are known at once;
   * research needs both the room and the tile.
   */
  protected readonly offered = new Loading(() =>
    forkJoin({
      reports: from(this.ways.offered('reports')).pipe(
        map((offered) => offered.some(({ id }) => id === 'adviserReports')),
      ),
      insurance: from(this.ways.has(insurance)),
      insights: of(this.tiles.hasInsights),
      research: from(this.ways.has(research)).pipe(map((isThere) => isThere && this.tiles.hasResearch)),
    }),
  );

  protected showReports(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.reports);
    this.ways.open({ link: rooms.reports.adviserReports.link });
  }

  /** A single one opens at once. */
  protected insuranceClicked(): void {
    // A second tap during the request would otherwise report and navigate twice. The flag is
    // cleared by finalize, which runs on completion, on failure and when the component is
    // destroyed.
    if (this.isOpening) return;
    this.isOpening = true;
    this.policies
      .getPolicies()
      .pipe(
        // The list says what has gone wrong.
        catchError(() => of(undefined)),
        finalize(() => (this.isOpening = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((all) => {
        // A failed request arrives as undefined and must not pass for an empty list: only then is
        // undefined, and isNone is false. So one policy opens itself, two open the list, none
        // leads to discovery, and a failure opens the list.
        const [only, ...others] = all ?? [];
        const isNone = all?.length === 0;
        // Reported only after the answer, since the name of the click depends on whether there are
        // policies.
        this.analytics.triggerSiteCatalyst('ACTION', ...(isNone ? clicks.explorePolicies : clicks.policies));
        if (only && others.length === 0) this.ways.lead('insurance/policy', { accountId: only.accountId });
        else this.ways.open({ link: isNone ? this.discovery : insurance });
      });
  }

  /**
   * The title is reported as the customer sees it, in his texts, so the name in analytics changes
   * with them.
   */
  protected showInsights({ Txt_WealthInsight_Title }: Texts['wealthanalysis_200']): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.menu('Overview', Txt_WealthInsight_Title));
    this.ways.open(this.contentHub);
  }

  /** Who may see it can change from one day to the next. */
  protected zjqResearchClicked(texts: Texts['wealthanalysis_200']): void {
    if (this.isChecking) return;
    this.isChecking = true;
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.menu('Overview', texts.Txt_ZJQResearch_Title));
    // first ends the stream after one value. Without it, a later value would start another check,
    // and finalize would not stop the spinner while the stream stayed open.
    this.visibility$
      .pipe(
        first(),
        switchMap(({ WESL_Visibility_WDB_ResearchAndInsights_List: { list } }) =>
          this.api.checkResearch(list),
        ),
        finalize(() => (this.isChecking = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((isForHim) => {
        // Three outcomes: true leads on, false opens the sheet, and anything else, such as
        // undefined, is told as an error. The comparison with false has to be strict, or a missing
        // answer would look like a refusal.
        if (isForHim) this.ways.lead('zjq-ondrella', { requestFrom: 'wealth-analysis-overview' });
        else if (isForHim === false) this.enableSpeedbumpAIDrawer = true;
        else this.utils.notifyError({ customMessage: texts.Err_Research });
      });
  }

  /** Where he finds out what he could insure: whoever has never invested begins elsewhere than the others. */
  private get discovery(): string {
    const profile = this.store.getCustomerProfile() ?? {};
    // Both must hold: no investment account, and not a customer with cards only. Someone with no
    // such account is new, but with cards only he isn't, and neither is someone with one
    // investment account.
    const isNew = !profile.isCardOnlyAcc && accountsIn(profile, categories.investments).length === 0;
    return isNew ? 'LUMORA_DISCOVERY_NTI' : 'LUMORA_DISCOVERY_ETI';
  }
}
