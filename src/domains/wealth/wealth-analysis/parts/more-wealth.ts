import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, finalize, forkJoin, from, map, of, switchMap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { PolicyService } from '#domains/insurance/policies/public';
import { rooms, RoomWays } from '../../dashboard/public';
import { clicks } from '../tags';
import { loadTexts, loadVisibility } from '../texts';
import { research, WealthAnalysisApi } from '../wealth-analysis-api';

const insurance = 'LUMORA_POLICIES';

/** What belongs to the customer's wealth beside his money: reports, insurance, and research if it is for him. */
@Component({
  selector: 'more-wealth',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (offered.value; as offered) {
        @if (offered.reports || offered.insurance || offered.research) {
          <card-section [title]="texts.Hdr_More">
            @if (offered.reports) {
              <button type="button" list-row icon="document" (click)="showReports()">
                {{ texts.Btn_Reports }}
              </button>
            }
            @if (offered.insurance) {
              <button type="button" list-row icon="shield" (click)="showPolicies()">
                {{ texts.Btn_Insurance }}
              </button>
            }
            @if (offered.research) {
              <button type="button" list-row icon="info" (click)="ways.open({ link: research })">
                {{ texts.Txt_ZJQResearch_Title }}
                <small>{{ texts.Txt_ZJQResearch_Text }}</small>
              </button>
            }
          </card-section>
        }
      }
    }
  `,
})
export class MoreWealth {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly api = inject(WealthAnalysisApi);
  private readonly destroyRef = inject(DestroyRef);
  private readonly policies = inject(PolicyService);
  private isOpening = false;
  private readonly visibility$ = loadVisibility('ZJQVVisibility');
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('wealthanalysis_200');
  protected readonly research = research;
  protected readonly offered = new Loading(() =>
    this.visibility$.pipe(
      switchMap(({ WESL_Visibility_WDB_ResearchAndInsights_List: { list } }) =>
        forkJoin({
          reports: from(this.ways.offered('reports')).pipe(
            map((offered) => offered.some(({ id }) => id === 'adviserReports')),
          ),
          insurance: from(this.ways.has(insurance)),
          research: this.api.hasResearch(list),
        }),
      ),
    ),
  );

  protected showReports(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.reports);
    this.ways.open({ link: rooms.reports.adviserReports.link });
  }

  /** A single one opens at once. */
  protected showPolicies(): void {
    if (this.isOpening) return;
    this.isOpening = true;
    this.policies
      .getPolicies()
      .pipe(
        catchError(() => of([])),
        finalize(() => (this.isOpening = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(([first, ...others]) => {
        this.analytics.triggerSiteCatalyst('ACTION', ...(first ? clicks.policies : clicks.explorePolicies));
        // The list also says what he can insure who has nothing in it.
        if (first && others.length === 0) this.ways.lead('insurance/policy', { accountId: first.accountId });
        else this.ways.open({ link: insurance });
      });
  }
}
