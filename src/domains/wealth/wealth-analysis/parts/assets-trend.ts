/*
 * Draws the customer's total assets as a chart over a chosen period, with the latest sum, the
 * change since the first point and the split into investments and deposits below it. One request
 * brings all the periods, and a tab merely picks another of them without asking again. Period,
 * points and chart plan belong together and are replaced together, the first time while the answer
 * is still on its way to the template. A chart that fails marks the loading as failed, so both
 * kinds of failure end in the same message and retry.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn, fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { seriesColour } from '#lumora/primitives/core/series';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import { changeOver, courseOf, totalOf } from '../analysis';
import type { TotalAssets, TotalAssetsTrending, TrendPeriod } from '../records';
import { loadTexts, type Texts } from '../texts';
import { WealthAnalysisApi } from '../wealth-analysis-api';

/**
 * One period with its points, taken from the API's own list type so that the two can't drift
 * apart.
 */
type Trend = TotalAssetsTrending['retrievedTotalAssetDetails'][number];

/** All that the customer has, over a period that he chooses: investments and deposits side by side. */
@Component({
  selector: 'assets-trend',
  imports: [AsyncPipe, ChartCanvas, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <div class="explained">
          <h2>{{ texts.Txt_TotalAssetsTrending_Title }}</h2>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="fillInName(texts.Txt_Explain, { name: texts.Txt_TotalAssetsTrending_Title })"
            (click)="isExplained = true"
          >
            <line-icon name="info" />
          </button>
        </div>
        @if (!trend.hasFailed && trend.value; as all) {
          <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Periods">
            @for (one of all.retrievedTotalAssetDetails; track one.timePeriod) {
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="one.timePeriod === period"
                (click)="graphTimeDurationChange(one)"
              >
                {{ nameOf(one.timePeriod, texts) }}
              </button>
            }
          </lumora-uiux-tab-list>
          <div class="plot">
            <canvas
              aria-hidden="true"
              [lumoraChart]="planIn(texts)"
              (chartFailed)="trend.hasFailed = true"
            ></canvas>
          </div>
          @if (points.at(-1); as now) {
            <zorv-label-value
              [labelValue]="texts.Lbl_Together"
              [contentValue]="utils.formatCurrencyHelper(all.currencyCode, totalOf(now))"
            />
            @if (changeIn(all.currencyCode, texts); as change) {
              <p>{{ change }}</p>
            }
            <ul>
              @for (line of linesOf(now, texts); track line.name) {
                <li [style.--line-colour]="seriesColour(undefined, $index)">
                  {{ line.name }}
                  <strong>{{ utils.formatCurrencyHelper(all.currencyCode, line.amount) }}</strong>
                </li>
              }
            </ul>
            <p>{{ texts.Txt_Shared }}</p>
          }
        } @else {
          <loading-state [of]="trend" [failure]="texts.Txt_API_ErrMsg" [retry]="texts.Txt_API_ErrBtn" />
        }
      </section>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.Txt_TotalAssetsTrending_Title }}</h2>
        <p>{{ texts.Txt_Trend }}</p>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    .explained {
      display: flex;
      align-items: center;
    }

    .explained > h2 {
      flex: 1;
      font-size: var(--text-m);
    }

    .plot {
      position: relative;
      height: 11rem;
    }

    section > p {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    ul {
      display: grid;
      gap: var(--space-2);
    }

    li {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--space-3);
      padding-inline-start: var(--space-3);
      border-inline-start: 3px solid var(--line-colour);
    }

    strong {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class AssetsTrend {
  private readonly api = inject(WealthAnalysisApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthanalysis_200');
  protected readonly fillInName = fillInName;
  protected readonly seriesColour = seriesColour;
  protected readonly totalOf = totalOf;
  protected isExplained = false;
  /**
   * Just a value to start with, replaced as soon as an answer holds a period. If the first answer
   * holds none, `points` stays empty too, and the template shows neither sum nor change.
   */
  protected period: TrendPeriod = '7D';
  /**
   * The points of the chosen period, oldest first: the template takes the last one as now, and
   * changeIn names the date of the first as the day it compares with.
   */
  protected points: readonly TotalAssets[] = [];
  /** Kept, because each new plan moves the chart. */
  private plan?: ChartPlan;

  /** He begins with the longest period of which there is something to tell. */
  protected readonly trend = new Loading(() =>
    this.api.getTotalAssetsTrending().pipe(
      tap(({ retrievedTotalAssetDetails: all }) => {
        // The last entry counts as the longest, which relies on the API listing the periods from
        // short to long. As this runs in `tap`, period and points are set before the loading gets
        // the value and the template reads them. An empty list has no last entry and changes
        // nothing.
        const last = all.at(-1);
        if (last) this.graphTimeDurationChange(last);
      }),
    ),
  );

  /**
   * The period completes the key: '7D' reads Btn_TotalAssetsTrending_7D. A new period therefore
   * needs a text of that name.
   */
  protected nameOf(period: TrendPeriod, texts: Texts['wealthanalysis_200']): string {
    return texts[`Btn_TotalAssetsTrending_${period}`];
  }

  /**
   * The template calls this whenever it is checked, but `??=` builds a plan only if none is kept.
   * The canvas so gets the same object until graphTimeDurationChange drops it.
   */
  protected planIn(texts: Texts['wealthanalysis_200']): ChartPlan {
    return (this.plan ??= linePlan(courseOf(this.points, this.period, texts)));
  }

  /**
   * Dropping the plan is what makes the chart follow: with the old one kept, the tabs and the sums
   * would change while planIn went on giving the old line. Tapping the period already chosen drops
   * it too, so the chart is drawn anew. Object.assign doesn't check these names against the
   * fields, so whoever renames a field has to change it here by hand.
   */
  protected graphTimeDurationChange({ timePeriod, totalAssetDetails }: Trend): void {
    Object.assign(this, { period: timePeriod, points: totalAssetDetails, plan: undefined });
  }

  /**
   * The place in the list decides the colour, since the template asks seriesColour by index.
   * Swapping the two entries would swap their colours.
   */
  protected linesOf({ investmentAmount, depositAmount }: TotalAssets, texts: Texts['wealthanalysis_200']) {
    return [
      { name: texts.Txt_TotalAssetsTrending_Investment, amount: investmentAmount },
      { name: texts.Txt_TotalAssetsTrending_Deposit, amount: depositAmount },
    ];
  }

  /**
   * Puts the change since the first point into words. The amount loses its sign because the choice
   * of text already tells the direction: a change of -250 takes Txt_Less with 250, one of +250
   * takes Txt_More with the same 250.
   */
  protected changeIn(currencyCode: string, texts: Texts['wealthanalysis_200']): string {
    const change = changeOver(this.points);
    const date = showDay(this.points[0]?.date);
    // This catches only a change that is missing, and the template then leaves the paragraph out.
    // A change of zero is an object and so counts as true; it goes on to Txt_Same, which gets a
    // date but no amount.
    if (!change) return '';
    const amount = this.utils.formatCurrencyHelper(currencyCode, change.abs());
    if (change.eq(0)) return fillIn(texts.Txt_Same, { date });
    return fillIn(change.gt(0) ? texts.Txt_More : texts.Txt_Less, { amount, date });
  }
}
