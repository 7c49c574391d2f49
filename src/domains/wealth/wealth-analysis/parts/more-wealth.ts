import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, from, map, switchMap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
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
                {{ texts.Btn_Research }}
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
  private readonly visibility$ = loadVisibility('ZJQVVisibility');
  protected readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('wealthanalysis_main');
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

  protected showPolicies(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.policies);
    this.ways.open({ link: insurance });
  }
}
