import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { showReturn } from '../../shared/percent';
import { riskLabel } from '../analysis';
import type { InvestmentReturns } from '../records';
import { clicks } from '../tags';
import { loadTexts } from '../texts';
import { AnalysisVisit } from '../visit';

/** With whom the customer invests, and how that has done. Each leads to a closer look. */
@Component({
  selector: 'investing-relationships',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_Portfolios">
        @for (one of of; track one.relationshipId) {
          <button type="button" list-row (click)="gotToPortfolioAnalysis(one)">
            {{ one.relationshipTitle }}
            <small>{{ riskLabel(one, texts) }}</small>
            <span end>
              <span [class]="toneOf(one)">{{ showReturn(one.moneyWeightedReturn, utils.format) }}</span>
              <small>{{
                fillIn(texts.Txt_Since, { date: showDay(one.moneyWeightedReturnStartDate) })
              }}</small>
            </span>
          </button>
        }
      </card-section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    [end] {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    [end] > small {
      display: block;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class InvestingRelationships {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly visit = inject(AnalysisVisit);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('returns');
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly showReturn = showReturn;
  protected readonly riskLabel = riskLabel;

  @Input({ required: true }) of!: readonly InvestmentReturns[];

  protected toneOf({ moneyWeightedReturn = '0' }: InvestmentReturns): string {
    const percent = Number(moneyWeightedReturn);
    if (percent === 0) return '';
    return percent > 0 ? 'gain' : 'loss';
  }

  protected gotToPortfolioAnalysis({ relationshipId }: InvestmentReturns): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.portfolio);
    this.visit.relationshipId = relationshipId;
    this.wayBack.leadOn('wealth-analysis/portfolio-analysis');
  }
}
