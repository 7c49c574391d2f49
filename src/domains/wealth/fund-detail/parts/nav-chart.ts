/*
 * Draws how funds have done over a chosen period, with a list below of price and growth on one
 * day. New funds make histories load five years of prices once. From then on show cuts out a
 * period, has courseSince reckon the growth and builds the plan for the chart, without loading
 * again. The state shared by all parts is place, an index into the days of course: pointer and
 * hidden slider set it, and the dashed line, the date and the list follow it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnChanges } from '@angular/core';
import { EMPTY, tap } from 'rxjs';
import { addMonths, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import type { FundRow, FundValue } from '../../shared/fund-records';
import { FundsApi } from '../../shared/funds-api';
import { showReturn } from '../../shared/percent';
import { type Course, courseSince, type Period, periods } from '../history';
import { loadTexts } from '../texts';

type History = readonly FundValue[];

/** Of up to three funds, one after the other. */
const lineColours = ['rgb(0, 191, 201)', 'rgb(0, 0, 0)', 'rgb(200, 200, 200)'] as const;

/** How one fund has done, or several side by side. A finger on the chart, or an arrow key, shows an earlier day. */
@Component({
  selector: 'mf-350-line-chart',
  imports: [AsyncPipe, ChartCanvas, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      @if (plan && course && histories.value && !histories.hasFailed) {
        <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Periods">
          @for (one of allPeriods; track one) {
            <button type="button" role="tab" [attr.aria-selected]="one === period" (click)="show(one)">
              {{ texts.Tabs[one] }}
            </button>
          }
        </lumora-uiux-tab-list>
        <div class="plot" (pointerdown)="point($event)" (pointermove)="point($event)">
          <canvas aria-hidden="true" [lumoraChart]="plan" (chartFailed)="histories.hasFailed = true"></canvas>
          <span class="day" [style.left.%]="(place / lastPlace) * 100"></span>
          <input
            #days
            type="range"
            class="visually-hidden"
            [max]="lastPlace"
            [value]="place"
            [attr.aria-label]="texts.Lbl_Day"
            [attr.aria-valuetext]="inWords"
            (input)="place = days.valueAsNumber"
          />
        </div>
        <p>{{ fillIn(texts.Txt_Since, { date: dayAt(place), first: dayAt(0) }) }}</p>
        <ul>
          @for (line of lines; track $index) {
            <li [style.--line-colour]="lineColours[$index]">
              <span
                >{{ line.name }}<small>{{ line.price }}</small></span
              >
              <strong>{{ line.growth }}</strong>
            </li>
          }
        </ul>
      } @else {
        <loading-state [of]="histories" [failure]="texts.Err_LoadPrices" />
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
      cursor: crosshair;
      touch-action: pan-y;
    }

    .plot:has(:focus-visible) {
      border-radius: var(--radius-s);
      outline: 2px solid var(--action);
      outline-offset: 2px;
    }

    /* It ends above the names of the months. */
    .day {
      position: absolute;
      top: 0;
      bottom: 1.75rem;
      border-inline-start: 1px dashed var(--ink-soft);
      pointer-events: none;
    }

    p,
    small {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    ul {
      display: grid;
      gap: var(--space-2);
    }

    li {
      display: flex;
      align-items: baseline;
      justify-content: space-between;
      gap: var(--space-3);
      padding-inline-start: var(--space-3);
      border-inline-start: 3px solid var(--line-colour);
    }

    small {
      display: block;
    }

    strong {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class FundNavChartComponent implements OnChanges {
  private readonly funds = inject(FundsApi);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  protected readonly fillIn = fillIn;
  protected readonly lineColours = lineColours;
  /**
   * The tabs stand in the order of the keys in periods, so a change there moves them too.
   */
  protected readonly allPeriods = Object.keys(periods) as Period[];
  /**
   * Outlasts a change of funds: once the new prices are in, the tab chosen before is shown again.
   */
  protected period: Period = '6months';
  protected course?: Course;
  /** Kept, because each new plan moves the chart. */
  protected plan?: ChartPlan;
  /** That of the day which shows. */
  protected place = 0;

  /** Each has the colour of its place. */
  @Input({ required: true }) mutualFundDetails: readonly FundRow[] = [];

  /** The longest period has all the others in it. */
  protected readonly histories = new Loading(() =>
    this.mutualFundDetails.length > 0
      ? this.funds
          .getChartDetails(this.mutualFundDetails, addMonths(today(), -periods['5years']))
          .pipe(tap((all) => this.show(this.period, all)))
      : EMPTY,
  );

  /**
   * The funds are the only input, so each change of it means other prices. Angular calls this
   * before the first rendering too, which starts the first load. With an empty list histories has
   * nothing to fetch and show is not called.
   */
  ngOnChanges(): void {
    this.histories.again();
  }

  /**
   * At least 1, because it is a divisor in the template: with a single day the dashed line stands
   * at 0 / 1, not at 0 / 0. With 27 days it is 26.
   */
  protected get lastPlace(): number {
    return Math.max((this.course?.days.length ?? 0) - 1, 1);
  }

  /**
   * Fund and line are matched by index alone, so the histories must come in the order of
   * mutualFundDetails. On a day before a fund had a price there is no mark, and the empty object
   * leaves price and growth undefined while the name stays.
   */
  protected get lines() {
    return this.mutualFundDetails.map(({ fundName, fundCurrencyCode }, line) => {
      const { price, growth } = this.course?.lines[line]?.[this.place] ?? {};
      return {
        name: fundName,
        price: price && this.utils.formatCurrencyHelper(fundCurrencyCode, price),
        growth: showReturn(growth, this.utils.format),
      };
    });
  }

  /**
   * What the slider says in place of its bare number: the day, then each fund with its growth. The
   * canvas is hidden from screen readers, so this is how they follow the chart.
   */
  protected get inWords(): string {
    return [this.dayAt(this.place), ...this.lines.map(({ name, growth }) => `${name} ${growth}`)].join(', ');
  }

  protected dayAt(place: number): string {
    return showDay(this.course?.days[place]);
  }

  /**
   * While loading, the prices are passed in, because tap runs before its subscriber receives them
   * and histories.value does not have them yet. A click on a tab leaves them out and uses those
   * already loaded.
   */
  protected show(period: Period, histories: readonly History[] = this.histories.value ?? []): void {
    this.period = period;
    // Growth is reckoned anew from the first price within the period, so the same day can show
    // another percentage under another tab.
    this.course = courseSince(addMonths(today(), -periods[period]), histories);
    const { days, lines } = this.course;
    // Without days, place would become -1 and there would be nothing to draw. Thrown inside tap,
    // this turns the load into an error instead of a value.
    if (days.length === 0) throw new Error('No fund has a price');
    // The days are sorted from old to new, so each period opens on the latest one.
    this.place = days.length - 1;
    // Periods of more than 12 months are labelled by year, those of 6 and 12 by month. A day
    // without a mark becomes null and not 0, since 0 would claim that the fund had stood still.
    this.plan = linePlan({
      labels: days.map((day) => showDay(day, periods[period] > 12 ? 'YYYY' : 'MMM')),
      lines: lines.map((marks, place) => ({
        color: lineColours[place],
        values: marks.map((mark) => mark?.growth ?? null),
      })),
    });
  }

  protected point({ currentTarget, clientX }: PointerEvent): void {
    // currentTarget is the plot that has the listener, whatever lies under the finger, so the
    // measure is always its full width.
    const { left, width } = (currentTarget as Element).getBoundingClientRect();
    // Turns the distance from the left edge into the nearest day: 100 of 300 pixels with a
    // lastPlace of 26 gives 8.67, so 9.
    const place = Math.round(((clientX - left) / width) * this.lastPlace);
    // Keeps the result between the first and last place, as a position at or past the edge could
    // otherwise round to a day that does not exist.
    this.place = Math.min(Math.max(place, 0), this.lastPlace);
  }
}
