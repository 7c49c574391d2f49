/*
 * Joins the chart, the facts of one month and its missed criteria in a card, and offers the full
 * list of criteria in a bottom sheet. All of these follow one piece of state, chosenBar: the chart
 * sets it, selectedBar turns it into an index with a default, and selected turns that into the
 * month. Card and sheet therefore show the same month at all times. Without a month, only the
 * heading and the text for an empty list remain.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { isDone, isPast } from '../booster';
import type { BoosterMonth, MonthCriterion } from '../records';
import { loadTexts } from '../texts';
import { ClosableTip } from './closable-tip';
import { HysaHistoryChartComponent } from './history-chart';
import { HistoricalMonthDetails } from './month-criteria';
import { MonthFacts } from './month-facts';

/** What the booster has brought month by month. */
@Component({
  selector: 'historical-month-view',
  imports: [AsyncPipe, ClosableTip, controls, HistoricalMonthDetails, HysaHistoryChartComponent, MonthFacts],
  template: `
    @if (texts$ | async; as texts) {
      <section>
        <h2>{{ texts.Hdr_Page }}</h2>
        @if (selected; as month) {
          @if (enableToolTip) {
            <closable-tip
              [text]="texts.Txt_HYSAHistoricalViewInterest_ToolTip"
              (disableToolTip)="disableToolTip.emit()"
            />
          }
          <div class="card">
            <hysa-history-chart
              [months]="historicMonthlyViewArray"
              [texts]="texts"
              [selectedBar]="selectedBar"
              (historicToolTipShow)="chosenBar = $event"
            />
            <h3>{{ month.month }}</h3>
            <month-facts [month]="month" [texts]="texts" />
            @if (missedIn(month); as missed) {
              @if (missed.length) {
                <h4>{{ texts.Hdr_HYSAIncompleteSection_Header }}</h4>
                <historical-month-details
                  [texts]="texts"
                  [historicMonthDetailsArray]="missed"
                  [isOver]="isPast(month)"
                />
              }
            }
            <button type="button" class="link" (click)="showHistoricPopupComponent = true">
              {{ texts.Btn_Details }}
            </button>
          </div>
          <zorv-bottomsheet
            [status]="showHistoricPopupComponent"
            (resetContent)="showHistoricPopupComponent = false"
          >
            <h2>{{ month.month }}</h2>
            <month-facts [month]="month" [texts]="texts" [hysaPopupDisplay]="true" />
            <historical-month-details
              [texts]="texts"
              [historicMonthDetailsArray]="month.criteria"
              [isOver]="isPast(month)"
            />
          </zorv-bottomsheet>
        } @else {
          <p class="empty-list">{{ texts.Txt_None }}</p>
        }
      </section>
    }
  `,
  styles: `
    section,
    .card {
      display: grid;
      gap: var(--space-3);
    }

    section > h2 {
      font-size: var(--text-l);
    }

    h3,
    h4 {
      font-size: var(--text-m);
    }

    .link {
      justify-self: start;
    }
  `,
})
export class HistoricalMonthView {
  protected readonly texts$ = loadTexts('hysaHistoricViewContents');
  protected readonly isPast = isPast;
  /**
   * Undefined until the customer taps a bar. It holds a position, not a month, so it would point
   * to a different month if the array were replaced by one in another order.
   */
  protected chosenBar?: number;
  /**
   * Set by the details button and cleared when the sheet reports that it has closed.
   */
  protected showHistoricPopupComponent = false;
  /** The earliest first. */
  @Input({ required: true }) historicMonthlyViewArray!: readonly BoosterMonth[];
  /**
   * The parent decides whether the tip is shown; closing it is only passed on through
   * disableToolTip. The tip also needs a selected month, so an empty history never shows it.
   */
  @Input() enableToolTip = false;
  @Output() readonly disableToolTip = new EventEmitter<void>();

  /** The latest, unless he has chosen another. */
  protected get selectedBar(): number {
    // The nullish operator matters because 0, the first bar, is a valid choice. With six months
    // and no choice the result is 5; with no months it is -1.
    return this.chosenBar ?? this.historicMonthlyViewArray.length - 1;
  }

  protected get selected(): BoosterMonth | undefined {
    // An index of -1 or one past the end gives undefined, which leads the template to its empty
    // branch.
    return this.historicMonthlyViewArray[this.selectedBar];
  }

  /**
   * Compares strictly with false, because isDone can also give undefined, and such a criterion
   * must not be listed as missed. The result may be empty, so the template checks its length
   * before it draws the heading.
   */
  protected missedIn({ criteria }: BoosterMonth): readonly MonthCriterion[] {
    return criteria.filter((criterion) => isDone(criterion) === false);
  }
}
