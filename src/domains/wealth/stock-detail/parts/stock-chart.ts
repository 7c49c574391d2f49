/*
 * Draws the price course of a share and lets the customer change its span and interval. Both live
 * in one choice object. A tap on a tab or chip derives a new choice from the old one, stores it
 * and makes the loader ask again; a new share asks again with the choice unchanged. The answer is
 * turned into a plan for the canvas on its way to the loader, while the line with the lowest and
 * highest price is worked out from the answer itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnChanges } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import { StockPricesApi } from '../../shared/stock-prices-api';
import type { ChartInterval, ChartSpan, StockChart, StockQuote } from '../../shared/stock-records';
import {
  allIntervals,
  allSpans,
  type ChartChoice,
  courseOf,
  firstChart,
  rangeOf,
  withInterval,
  withSpan,
} from '../chart';
import { showPrice } from '../facts';
import { loadTexts, type Texts } from '../texts';

/** How the price of a share has moved, over the span and at the interval that the customer chooses. */
@Component({
  selector: 'stock-chart',
  imports: [AsyncPipe, ChartCanvas, ChoiceChips, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Spans">
        @for (span of allSpans; track span) {
          <button
            type="button"
            role="tab"
            [attr.aria-selected]="span === chosen.span"
            (click)="changeTimeSpan(span)"
          >
            {{ texts.Spans[span] }}
          </button>
        }
      </lumora-uiux-tab-list>
      <div class="plot">
        @if (!chart.value) {
          <loading-state [of]="chart" [failure]="texts.Err_Chart" />
        } @else if (chart.value.prices.length && plan) {
          <canvas aria-hidden="true" [lumoraChart]="plan" (chartFailed)="fail()"></canvas>
        }
      </div>
      @if (chart.value; as known) {
        <p role="status">{{ rangeIn(known, texts) }}</p>
      }
      <choice-chips
        [label]="texts.Lbl_Intervals"
        [values]="allIntervals"
        [chosen]="[chosen.interval]"
        [show]="nameIn(texts)"
        (choose)="changeInterval($event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
      padding-block: var(--space-4);
    }

    .plot {
      position: relative;
      min-height: 11rem;
    }

    canvas {
      position: absolute;
      inset: 0;
    }

    p {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class StockChartComponent implements OnChanges {
  private readonly stocks = inject(StockPricesApi);
  private readonly utils = inject(AppUtils);
  /**
   * May be undefined, as the optional chaining shows. It is passed on in that form, so withSpan
   * and withInterval have to cope with missing rules.
   */
  private readonly rules = inject(AppStore).getGlobalConfig().getLumoraRules().functionsEligible
    ?.eBrokerageLumoraRule;
  protected readonly texts$ = loadTexts('TradeNow350');
  protected readonly allSpans = allSpans;
  protected readonly allIntervals = allIntervals;
  /**
   * Replaced as a whole and not changed in place, because firstChart is an imported object that
   * other instances start from as well.
   */
  protected chosen: ChartChoice = firstChart;
  /** Kept, because each new plan moves the chart. */
  protected plan?: ChartPlan;

  @Input({ required: true }) stock?: StockQuote;

  /**
   * Reads the choice when it runs, so chosen has to be set before again is called. The span is
   * taken out once and serves both the request and courseOf, so a plan is drawn for the span that
   * was asked for, even if the choice has moved on by then.
   */
  protected readonly chart = new Loading(() => {
    const { span, interval } = this.chosen;
    if (!this.stock) return EMPTY;
    return this.stocks
      .retrieveStockChart(this.stock, span, interval)
      .pipe(tap((chart) => (this.plan = linePlan(courseOf(chart, span)))));
  });

  ngOnChanges(): void {
    this.chart.again();
  }

  /**
   * The old choice goes in with the new span, so withSpan can settle the interval in the same step
   * and one request follows, not two.
   */
  protected changeTimeSpan(span: ChartSpan): void {
    this.choose(withSpan(this.chosen, span, this.rules));
  }

  /**
   * The chips hand over a plain string. The cast holds because their values come from
   * allIntervals.
   */
  protected changeInterval(interval: string): void {
    this.choose(withInterval(this.chosen, interval as ChartInterval, this.rules));
  }

  /**
   * The one place that changes the choice after the start. Storing comes first, since the loader
   * reads the field.
   */
  private choose(choice: ChartChoice): void {
    this.chosen = choice;
    this.chart.again();
  }

  /** Without the library there is nothing to see. */
  protected fail(): void {
    // Written straight into the loader, as the request itself succeeded. Without a value the
    // template leaves the canvas and shows the loading line with its failure text; the price
    // range, which hangs on the same value, goes too.
    this.chart.value = undefined;
    this.chart.hasFailed = true;
  }

  /**
   * Gives the chips a function that knows the texts, since they call it with the interval alone.
   */
  protected nameIn({ List_StockDetails_Weekly_Mapping: names }: Texts['TradeNow350']) {
    return (interval: string): string => names[interval as ChartInterval];
  }

  /**
   * Needs both ends of the range; if either is missing, the text for no trade stands in place of a
   * half-filled sentence. The range is shown even when no plan could be drawn from the prices.
   */
  protected rangeIn(chart: StockChart, { Txt_Range, Txt_NoTrade }: Texts['TradeNow350']): string {
    const { low, high } = rangeOf(chart);
    if (!low || !high) return Txt_NoTrade;
    // The input is optional by its type, and a price cannot be formatted without its share, hence
    // the empty text.
    const show = (price: typeof low) => (this.stock ? showPrice(this.stock, price, this.utils) : '');
    return fillIn(Txt_Range, { low: show(low), high: show(high) });
  }
}
