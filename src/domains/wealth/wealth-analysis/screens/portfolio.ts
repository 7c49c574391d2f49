import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, first, map, type Observable } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { type Dispensable, Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { seriesColour, type Share } from '#lumora/primitives/core/series';
import { rooms, RoomWays } from '../../dashboard/public';
import { RiskRating } from '../../risk-profile/public';
import { isExpired } from '../../shared/held-profiles';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { profileQuery } from '../analysis';
import { InvestmentGains } from '../parts/gains';
import { ManagerContact } from '../parts/manager-contact';
import { OfferBanner } from '../parts/offer-banner';
import type { InvestmentReturns } from '../records';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { AnalysisVisit } from '../visit';
import { type PortfolioAnalysis as Portfolio, WealthAnalysisApi } from '../wealth-analysis-api';

interface Analysis extends Portfolio {
  readonly investors: readonly {
    readonly relationshipId: string;
    readonly label: string;
    readonly note: string;
  }[];
  readonly rings: readonly { readonly id: 'you' | 'model'; readonly shares: readonly Share[] }[];
}

/** The investments of one relationship, beside those that the bank would recommend. */
@Component({
  selector: 'portfolio-analysis',
  imports: [AsyncPipe, controls, DoughnutChart, InvestmentGains, ManagerContact, OfferBanner, RiskRating],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <offer-banner of="PortfolioAnalysisTodo" />
          @if (analysis.value; as all) {
            @if (all.investors.length > 1) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Relationships"
                  [options]="all.investors"
                  [chosen]="chosenIn(all)"
                  (chosenChange)="setSelectedRelationshipData($event)"
                />
              </div>
            }
            @if (all.chosen; as chosen) {
              <investment-gains [of]="[chosen]" />
              @if (analysis.hasFailed) {
                <section class="card">
                  <h2>{{ texts.Hdr_Allocation }}</h2>
                  <loading-state
                    [of]="analysis"
                    [failure]="texts.Txt_API_ErrMsg"
                    [retry]="texts.Txt_API_ErrBtn"
                  />
                </section>
              }
              @if (all.rows.length) {
                <section class="card">
                  <h2>{{ texts.Hdr_Allocation }}</h2>
                  @if (all.model; as model) {
                    <p>
                      {{
                        all.isCash
                          ? texts.Txt_TooCareful
                          : fillIn(texts.Txt_Allocation, { name: model.name || texts.Lbl_Model })
                      }}
                    </p>
                  }
                  <div class="rings">
                    @for (ring of all.rings; track ring.id) {
                      <lumora-uiux-v2-doughnut-chart
                        variation="medium"
                        [elementsList]="ring.shares"
                        [contents]="['', titles(texts)[ring.id]]"
                        [doughnutChartAria]="{ ariaHidden: true }"
                      />
                    }
                  </div>
                  <table>
                    <thead>
                      <tr>
                        <th scope="col">{{ texts.Lbl_Class }}</th>
                        <th scope="col">{{ texts.Txt_PortfolioAllocation_YouPerc }}</th>
                        @if (all.model) {
                          <th scope="col">{{ texts.Txt_PortfolioAllocation_ModelPerc }}</th>
                        }
                      </tr>
                    </thead>
                    <tbody>
                      @for (row of all.rows; track row.name) {
                        <tr>
                          <th scope="row">
                            <span class="sign" [style.background]="seriesColour(undefined, $index)"></span>
                            {{ row.name }}
                          </th>
                          <td>{{ show(row.you) }}</td>
                          @if (all.model) {
                            <td>{{ show(row.model) }}</td>
                          }
                        </tr>
                      }
                    </tbody>
                  </table>
                </section>
              }
              @if (chosen.riskProfile; as profile) {
                <risk-rating [rating]="profile.riskRating" [expiryDate]="profile.riskExpiryDate" />
              }
              <notice-box kind="warn" [text]="noticeIn(chosen, texts)" />
              <zorv-button quiet [text]="profileButton(chosen, texts)" (onTapEmitter)="goToIRP(chosen)" />
              <div class="card">
                @if (all.model && !all.isCash) {
                  <button type="button" list-row icon="info" (click)="showModel(chosen)">
                    {{ texts.Btn_Model }}
                  </button>
                }
                <button type="button" list-row icon="document" (click)="statementClicked(chosen)">
                  {{ texts.Btn_Highlights }}
                </button>
                <button type="button" list-row icon="document" (click)="showReports(chosen)">
                  {{ texts.Btn_Reports }}
                </button>
              </div>
              <manager-contact />
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="analysis" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    .rings {
      display: flex;
      justify-content: space-around;
      gap: var(--space-3);
    }

    .rings > * {
      flex: 0 1 9rem;
      min-width: 0;
    }

    table {
      width: 100%;
      border-collapse: collapse;
      font-variant-numeric: tabular-nums;
    }

    th,
    td {
      padding: var(--space-2) 0;
      font-weight: normal;
      text-align: end;
    }

    th:first-child {
      text-align: start;
    }

    thead th {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    tbody tr {
      border-top: var(--hairline) solid var(--line);
    }

    .sign {
      display: inline-block;
      width: 0.75rem;
      height: 0.75rem;
      border-radius: 50%;
    }
  `,
})
export class PortfolioAnalysis {
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly ways = inject(RoomWays);
  private readonly utils = inject(AppUtils);
  private readonly visit = inject(AnalysisVisit);
  private readonly openProfile = wayToRiskProfile('RiskProfiling');
  protected readonly texts$ = loadTexts('wealthanalysis_500');
  protected readonly seriesColour = seriesColour;
  protected readonly fillIn = fillIn;
  protected readonly analysis = new Loading((dispensable) => this.analyse(dispensable));

  constructor() {
    this.analytics.openPage(views.portfolio);
  }

  protected chosenIn({ investors, chosen }: Analysis): Analysis['investors'][number] | undefined {
    return investors.find(({ relationshipId }) => relationshipId === chosen?.relationshipId);
  }

  protected setSelectedRelationshipData({ relationshipId }: Analysis['investors'][number]): void {
    if (relationshipId === this.visit.relationshipId) return;
    this.visit.relationshipId = relationshipId;
    this.analysis.again();
  }

  protected titles(texts: Texts['wealthanalysis_500']) {
    return { you: texts.Txt_PortfolioAllocation_YouPerc, model: texts.Txt_PortfolioAllocation_ModelPerc };
  }

  protected show(percentage: number): string {
    return showPercent(percentage, this.utils.format, 2);
  }

  protected noticeIn({ riskProfile }: InvestmentReturns, texts: Texts['wealthanalysis_500']): string {
    if (!riskProfile) return texts.Txt_NoProfile;
    return isExpired(riskProfile) ? texts.Txt_UpdateIRP_Alert : '';
  }

  protected profileButton({ riskProfile }: InvestmentReturns, texts: Texts['wealthanalysis_500']): string {
    if (!riskProfile) return texts.Btn_Profile;
    return isExpired(riskProfile) ? texts.Btn_UpdateIRP_Text : texts.Btn_PortfolioAnalysis_UpdateIRP;
  }

  protected goToIRP(one: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.updateProfile);
    this.openProfile(one.relationshipId, profileQuery(one, 'requestFromWealthAnalysis500'));
  }

  protected showModel({ riskProfile }: InvestmentReturns): void {
    this.wayBack.leadOn(`wealth-analysis/model-portfolio?riskRating=${riskProfile?.riskRating ?? ''}`);
  }

  protected statementClicked({ relationshipId: relationShipId }: InvestmentReturns): void {
    this.ways.open({ link: rooms.reports.statementHighlights.link, params: { relationShipId } });
  }

  protected showReports({ relationshipId }: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.portfolioReports);
    this.ways.open({ link: rooms.reports.adviserReports.link, params: { relationshipId } });
  }

  private analyse(dispensable: Dispensable): Observable<Analysis> {
    const found$ = this.api.getPortfolioAnalysis(this.visit.relationshipId, dispensable);
    return combineLatest([this.texts$.pipe(first()), found$]).pipe(
      map(([texts, found]) => {
        const { all, chosen, model, rows } = found;
        this.visit.relationshipId = chosen?.relationshipId ?? '';
        const ids = model ? (['you', 'model'] as const) : (['you'] as const);
        return {
          ...found,
          investors: all.map(({ relationshipId, relationshipTitle: label, isJoint }) => ({
            ...{ relationshipId, label },
            note: isJoint ? texts.Txt_JointOwner : texts.Txt_SoleOwner,
          })),
          // Made once, because each new one is drawn anew.
          rings: ids.map((id) => ({
            id,
            shares: rows.map((row) => ({ label: row.name, value: row[id] })),
          })),
        };
      }),
    );
  }
}
