/*
 * Turns one calculated growth into a line chart with a slider beneath it, and spells out the
 * amounts of the year that is picked. A new growth passes through its setter, which settles what
 * the template reads: the values, the lines to draw and the chart's plan. Moving the slider
 * changes only the year, which places the dashed marker over the chart and picks the entry of the
 * values that the list shows. The chart itself is hidden from screen readers; the heading
 * announces the year instead.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showDay } from '#base/days';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { AppUtils } from '#core/market/app-utils';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { seriesColour } from '#lumora/primitives/core/series';
import { Slider } from '#lumora/primitives/slider/slider';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import type { Growth } from './growth';
import content from './texts/growth.en.json';

/** How money could grow over the years. The customer slides along to the year that he wants to know of. */
@Component({
  selector: 'growth-graph',
  imports: [AsyncPipe, ChartCanvas, controls, Slider],
  template: `
    @if (texts$ | async; as texts) {
      <div class="plot">
        <canvas aria-hidden="true" [lumoraChart]="plan"></canvas>
        <span class="day" [style.left.%]="(year / lastYear) * 100"></span>
      </div>
      <lumora-uiux-slider
        variation="bare"
        [sliderAria]="{ ariaLabel: texts.Lbl_Years }"
        [adjustedValue]="year"
        [redeemMinValue]="1"
        [redeemMaxValue]="lastYear"
        [stepValue]="1"
        (valueChangedEmitter)="yearChange.emit((year = $event))"
      />
      @if (showsTip && tip) {
        <div class="tip">
          <small>{{ tip }}</small>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="texts.Txt_Aria_Close"
            (click)="closeToolTipGraph()"
          >
            <line-icon name="close" />
          </button>
        </div>
      }
      @if (shown.values[year]; as value) {
        <h2 aria-live="polite">
          {{ year === 1 ? texts.Txt_Year : fillInName(texts.Txt_Years, { years: year }) }}
        </h2>
        <ul>
          @for (line of lines; track line) {
            <li [style.--line-colour]="seriesColour(undefined, $index)">
              {{ texts.Lines[line] }}
              <strong>{{ utils.formatCurrencyHelper(shown.currencyCode, value[line]) }}</strong>
            </li>
          }
        </ul>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    .plot {
      position: relative;
      height: 11rem;
    }

    /* It ends above the names of the years. */
    .day {
      position: absolute;
      top: 0;
      bottom: 1.75rem;
      border-inline-start: 1px dashed var(--ink-soft);
    }

    .tip {
      display: flex;
      align-items: center;
      justify-content: space-between;
      color: var(--ink-soft);
    }

    h2 {
      font-size: var(--text-m);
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
export class GrowthGraph {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = textsOf('growth', content)('growthGraph');
  /**
   * A template reaches only members of its class, so imported functions have to be fields to be
   * called there.
   */
  protected readonly fillInName = fillInName;
  protected readonly seriesColour = seriesColour;
  /**
   * Has no value until the setter below has run. Angular sets a required input before it first
   * renders the template, so nothing reads it too early.
   */
  protected shown!: Growth;
  /** Those of which the bank tells. */
  protected lines: readonly ('expectedAmount' | 'investedAmount' | 'unfavourableAmount')[] = [];
  /** Kept, because each new plan moves the chart. */
  protected plan!: ChartPlan;
  protected showsTip = true;

  /** How to use it, until the customer closes it. */
  @Input() tip = '';
  /** The one that shows first. It stays while the customer tries other figures. */
  @Input() year = 10;
  /**
   * The name has to be that of the input plus "Change", or a parent could not bind both ways with
   * [(year)].
   */
  @Output() readonly yearChange = new EventEmitter<number>();

  /**
   * Runs when the parent binds another growth object, not when the slider moves, so the plan
   * outlasts every change of year.
   */
  @Input({ required: true }) set growth(growth: Growth) {
    const { values } = growth;
    this.shown = growth;
    // The first point decides for all the others: if it has no unfavourableAmount, two lines
    // remain. Their order counts too, since the list takes its colours by position.
    this.lines = (['expectedAmount', 'investedAmount', 'unfavourableAmount'] as const).filter(
      (line) => values[0]?.[line] !== undefined,
    );
    // Needs the lines settled just above. Amounts become plain numbers only for drawing; the list
    // formats them as they came.
    this.plan = linePlan({
      labels: values.map(({ date }) => showDay(date, 'YYYY')),
      lines: this.lines.map((line) => ({ values: values.map((value) => Number(value[line])) })),
    });
  }

  /**
   * The first value is today's, at index 0, so 11 values reach to year 10. Year 3 then puts the
   * marker at 30% of the width.
   */
  protected get lastYear(): number {
    return this.shown.values.length - 1;
  }

  /**
   * Nothing sets it back, so the tip stays closed for as long as this component lives, even when
   * another growth arrives.
   */
  protected closeToolTipGraph(): void {
    this.showsTip = false;
  }
}
