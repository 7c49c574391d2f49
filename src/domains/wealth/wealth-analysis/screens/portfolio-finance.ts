import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { ManagerContact } from '../parts/manager-contact';
import type { CreditFacility } from '../records';
import { clicks, views } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

type PageTexts = Texts['portfolioFinance'];

const figures = [
  'outstandingLoanAmount',
  'approvedFacilityAmount',
  'creditLimitAmount',
  'marginErosionAmount',
] as const;

/** What the customer has borrowed against his investments, and how much more he could. */
@Component({
  selector: 'portfolio-finance',
  imports: [AsyncPipe, controls, DoughnutChart, ManagerContact],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (facilities.value; as all) {
            @for (one of all; track one.accountNumber) {
              <section class="card">
                <h2>{{ one.accountName }} {{ one.accountNumber }}</h2>
                <lumora-uiux-v2-doughnut-chart
                  [elementsList]="one.ring"
                  [contents]="[texts.Txt_PortfolioFinance_AvailableCredit, show(one, one.availableAmount)]"
                  [defaultCutOutPercent]="80"
                  [doughnutChartAria]="{ ariaHidden: true }"
                />
                <div>
                  @for (figure of figures; track figure) {
                    <zorv-label-value
                      [labelValue]="texts.Figures[figure].label"
                      [contentValue]="show(one, one[figure])"
                    />
                  }
                </div>
                <button type="button" class="link" (click)="isDefined = true">
                  {{ texts.Link_PortfolioFinance_Definition }}
                </button>
              </section>
              <notice-box kind="bad" [text]="noticeIn(one, texts)" />
              <card-section [title]="texts.Hdr_Collateral">
                @for (kind of one.collateral; track kind.code) {
                  <div list-row>
                    {{ texts.Kinds[kind.code] }}
                    <small>{{
                      fillIn(texts.Txt_CreditLimitDetail_CSV, { amount: show(one, kind.cva) })
                    }}</small>
                    <span end>{{ show(one, kind.amount) }}</span>
                  </div>
                }
              </card-section>
            } @empty {
              <div class="page-message">
                <line-icon class="picture" name="cash" />
                <h2>{{ texts.Err_NonVelgravePF_Title }}</h2>
                <p>{{ texts.Err_NonVelgravePF_Text }}</p>
              </div>
            }
            <div class="card">
              <button
                type="button"
                list-row
                icon="document"
                (click)="openPDF('Prodbrochure', texts.ProdBroChure_DocURL)"
              >
                {{ texts.Btn_Brochure }}
              </button>
              <button
                type="button"
                list-row
                icon="offer"
                (click)="openPDF('Pfmarketing', texts.PFMarketing_DocURL)"
              >
                {{ texts.Btn_Marketing }}
              </button>
              <button type="button" list-row icon="warning" (click)="isWarned = true">
                {{ texts.Txt_PFDisclaimer_Title }}
              </button>
            </div>
            <manager-contact />
          } @else {
            <loading-state [of]="facilities" [failure]="texts.Err_LoadPortfolioFinance_Text" />
          }
        </main>
        <zorv-bottomsheet [status]="isDefined" (resetContent)="isDefined = false">
          <h2>{{ texts.Link_PortfolioFinance_Definition }}</h2>
          <dl>
            @for (figure of figures; track figure) {
              <dt>{{ texts.Figures[figure].label }}</dt>
              <dd>{{ texts.Figures[figure].help }}</dd>
            }
          </dl>
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="isWarned" (resetContent)="isWarned = false">
          <h2>{{ texts.Txt_PFDisclaimer_Title }}</h2>
          @for (line of texts.Txt_PFDisclaimer_Text; track $index) {
            <p>{{ line }}</p>
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    section > h2 {
      font-size: var(--text-m);
    }

    .link {
      justify-self: start;
    }

    span {
      margin-inline-start: auto;
      font-variant-numeric: tabular-nums;
    }

    dl {
      display: grid;
      gap: var(--space-1);
    }

    dt {
      font-weight: 600;
    }

    dd {
      margin: 0 0 var(--space-2);
    }
  `,
})
export class PortfolioFinance {
  private readonly api = inject(WealthAnalysisApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('portfolioFinance');
  protected readonly figures = figures;
  protected readonly fillIn = fillIn;
  protected isDefined = false;
  protected isWarned = false;
  /** A ring is made once, because each new one is drawn anew. */
  protected readonly facilities = new Loading(() =>
    this.api.getCreditFacilities().pipe(
      map((all) =>
        all.map((one) => ({
          ...one,
          ring: [
            { value: one.outstandingLoanAmount, color: 'series-1' },
            { value: one.availableAmount, color: 'series-2' },
          ],
        })),
      ),
    ),
  );

  constructor() {
    this.analytics.openPage(views.finance);
  }

  protected show({ currencyCode }: CreditFacility, amount: string): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }

  protected noticeIn({ marginErosionPercentage }: CreditFacility, texts: PageTexts): string {
    if (marginErosionPercentage === 0) return '';
    const percent = showPercent(marginErosionPercentage, this.utils.format);
    return fillIn(texts.Txt_MarginErosion, { percent });
  }

  protected openPDF(name: string, address: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.document(name));
    this.common.openInBrowser(address);
  }
}
