/*
 * Shows one fund in a panel: a price chart with a choice of spans, a card of figures, and buttons
 * to trade or remove it. A new fund resets the span and restarts two separate loads, one for the
 * figures and one for the prices, so either can fail while the other still shows. Prices that
 * arrive are first made into a chart plan and then let the canvas in. A fund without the
 * third-party data flag is never asked about, and a notice stands in place of its figures.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { EMPTY, type Observable, tap } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, showAmount, showPercent, showShort, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { ChartCanvas, type ChartPlan } from '#lumora/primitives/charts/chart-canvas';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { linePlan } from '#lumora/widgets/charts/perfm-graph/line-plan';
import { showReturn } from '../../shared/percent';
import { type EtfCourse, EtfData, type EtfDetails, type EtfRow, type Span, spans } from '../etf-data';
import { loadTexts, type Texts } from '../texts';

type PanelTexts = Texts['fundinfo'];

/** What is known of one fund: how its price has moved, and what it costs now. */
@Component({
  selector: 'fund-info',
  imports: [AsyncPipe, ChartCanvas, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ fund.stockName }}</h2>
      @if (fund.thirdPartyDataFlag) {
        <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Spans">
          @for (one of spans; track one) {
            <button
              type="button"
              role="tab"
              [attr.aria-selected]="one === span"
              (click)="onClickGraphButton(one)"
            >
              {{ texts[spanNames[one]] }}
            </button>
          }
        </lumora-uiux-tab-list>
        @if (course.value && !course.hasFailed) {
          <div class="plot">
            <canvas aria-hidden="true" [lumoraChart]="plan" (chartFailed)="course.hasFailed = true"></canvas>
          </div>
          <p>
            <small>{{ inWords(course.value, texts) }}</small>
          </p>
        } @else {
          <div class="plot"><loading-state [of]="course" [failure]="texts.Err_Chart" /></div>
        }
      }
      <zorv-button [text]="texts.Btn_Trade" (onTapEmitter)="tradeETF.emit()" />
      @if (!fund.thirdPartyDataFlag) {
        <notice-box [text]="(homeTexts$ | async)?.Txt_NoPrices ?? ''" />
      } @else if (details.hasFailed) {
        <loading-state [of]="details" [failure]="texts.Err_Load" />
      } @else {
        <div class="card" [attr.aria-busy]="!details.value">
          @for (line of linesOf(details.value, texts); track line.label) {
            <zorv-label-value [labelValue]="line.label" [contentValue]="line.value" />
            @if (line.note) {
              <p class="top">{{ line.note }}</p>
            }
          }
        </div>
      }
      <zorv-button quiet [text]="texts.Btn_Remove" (onTapEmitter)="removeETF.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    .plot {
      position: relative;
      height: 10rem;
    }

    small,
    .top {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .top {
      padding-bottom: var(--space-3);
    }
  `,
})
export class FundInfo implements OnChanges {
  private readonly data = inject(EtfData);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('fundinfo');
  /**
   * Needed for one text alone, the notice that there are no prices.
   */
  protected readonly homeTexts$ = loadTexts('home');
  protected readonly spans = spans;
  /**
   * The key of each tab's label in the panel's texts. A span added to the list needs an entry here
   * too, or its tab has no label to look up.
   */
  protected readonly spanNames = { 6: 'sixM_s', 12: 'oneY_s', 36: 'threeY_s', 60: 'fiveY_s' } as const;
  protected span: Span = 6;
  /** Kept, because each new plan moves the chart. */
  protected plan!: ChartPlan;

  /**
   * The panel reloads when it is handed another object. Changing fields of the same one does not
   * set off ngOnChanges.
   */
  @Input({ required: true }) fund!: EtfRow;
  /**
   * Neither event says which fund is meant: the parent knows, since it passed the fund in.
   */
  @Output() readonly tradeETF = new EventEmitter<void>();
  @Output() readonly removeETF = new EventEmitter<void>();

  protected readonly details = new Loading(() => this.ask((fund) => this.data.getFund(fund)));
  /**
   * The plan is drawn in the tap, before the value reaches the loader, so it is there by the time
   * the template shows the canvas. The span is read anew whenever the question is put.
   */
  protected readonly course = new Loading(() =>
    this.ask((fund) => this.data.getCourse(fund, this.span)).pipe(tap((course) => this.draw(course))),
  );

  ngOnChanges(): void {
    // Must come before the course is asked for again, as that request reads the span. Otherwise a
    // new fund would open with the span last picked for the previous one.
    this.span = 6;
    this.details.again();
    this.course.again();
  }

  protected onClickGraphButton(span: Span): void {
    // A tap on the tab that is already selected costs no request.
    if (span === this.span) return;
    // Set first, because the request and later the chart's labels read it. The figures don't
    // depend on the span, so only the course is loaded again.
    this.span = span;
    this.course.again();
  }

  /** What the chart shows, for who can't see it. */
  protected inWords({ prices }: EtfCourse, { Txt_Course }: PanelTexts): string {
    // Compared as numbers, since as text 10 would come before 9. The sorting is done on a list of
    // its own, so the date below still belongs to the first price as delivered. Without prices,
    // both ends are undefined and show as missing amounts.
    const sorted = prices.map(({ price }) => price).toSorted((one, other) => Number(one) - Number(other));
    return fillIn(Txt_Course, {
      low: this.priceText(sorted[0]),
      high: this.priceText(sorted.at(-1)),
      date: showDay(prices[0]?.day),
    });
  }

  /** What is missing, or still on its way, shows as a dash. */
  protected linesOf(fund: Partial<EtfDetails> = {}, texts: PanelTexts) {
    const { format } = this.utils;
    // A range needs both of its ends. With only one of them known, a single missing amount shows
    // instead of half a range.
    const range = (low?: Decimal, high?: Decimal) =>
      low && high
        ? fillIn(texts.Txt_Range, { low: this.priceText(low), high: this.priceText(high) })
        : this.priceText();
    // The template tracks these lines by their label, so no two labels should be alike. A note
    // that comes out falsy leaves its paragraph out.
    return [
      {
        label: texts.threeM_l,
        value: showReturn(fund.performance, format),
        note: fund.pc_3m_top10 && texts.tooltip_performing,
      },
      { label: texts.open, value: this.priceText(fund.openPrice) },
      { label: texts.previous_close, value: this.priceText(fund.previousClosePrice) },
      { label: texts.bid, value: this.priceText(fund.bidPrice) },
      { label: texts.ask, value: this.priceText(fund.askPrice) },
      { label: texts.day_range, value: range(fund.dayLowPrice, fund.dayHighPrice) },
      { label: texts.year_week_range, value: range(fund.yearLowPrice, fund.yearHighPrice) },
      {
        label: texts.turnover,
        value: fund.turnover
          ? withCurrency(this.fund.currencyCode, showShort(fund.turnover, format))
          : this.priceText(),
        note: fund.turnover_top10 && texts.tooltip_turnover,
      },
      { label: texts.ratio, value: showPercent(fund.ratio, format) },
    ];
  }

  /** Until the panel is told which fund it shows, there is nothing to ask. */
  private ask<Answer>(question: (fund: EtfRow) => Observable<Answer>): Observable<Answer> {
    // The field is declared as always set, but it is undefined until the first input arrives. The
    // cast makes the compiler allow for that.
    const fund = this.fund as EtfRow | undefined;
    // EMPTY completes without a value, so nothing is fetched and no failure is raised.
    return fund?.thirdPartyDataFlag ? question(fund) : EMPTY;
  }

  private priceText(price?: Decimal): string {
    // The currency goes only with a price that is there, so a missing one shows without a currency
    // before it.
    return price
      ? withCurrency(this.fund.currencyCode, showAmount(price, this.utils.format))
      : showAmount(undefined, this.utils.format);
  }

  private draw({ prices }: EtfCourse): void {
    // Spans of 6 and 12 label the points by month, 36 and 60 by year. The chart takes plain
    // numbers, while the texts around it keep the decimals as they came.
    this.plan = linePlan({
      labels: prices.map(({ day }) => showDay(day, this.span > 12 ? 'YYYY' : 'MMM')),
      lines: [{ values: prices.map(({ price }) => Number(price)) }],
    });
  }
}
