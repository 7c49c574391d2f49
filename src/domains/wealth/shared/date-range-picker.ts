/*
 * Lets both ends of a span be chosen on one month grid, with a tab for each end that shows its
 * date. A tap on a day goes through choose, which asks afterTap for the new range and for the end
 * that moves next, and then through keep. New inputs go through ngOnChanges, which ends in keep as
 * well, so range and value stay in step.
 */
import { Component, inject, Input, type OnChanges } from '@angular/core';
import { type Day, monthOf, showDay, today } from '#base/days';
import { CommonService } from '#core/market/common-service';
import { afterTap, between, type End, type Range } from '#lumora/primitives/calendar/range';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { type CalendarOptions, layOut } from './calendar-options';
import { MonthGrid } from './month-grid';

/**
 * Either end may be missing: a missing end counts as today, a missing start as the end.
 */
export interface DateSpan {
  readonly start?: Day;
  readonly end?: Day;
}

/**
 * The first and the last day of a span are chosen, a month at a time. The host reads them from `value`:
 *
 *     <date-range-picker #span [value]="dates" />
 *     <zorv-button (onTapEmitter)="show(span.value)" />
 */
@Component({
  selector: 'date-range-picker',
  imports: [MonthGrid, TabList],
  template: `
    <lumora-uiux-tab-list class="equal" [attr.aria-label]="title">
      @for (end of ends; track end) {
        <button type="button" role="tab" [attr.aria-selected]="end === turn" (click)="turn = end">
          {{ end === 'from' ? startDatePlaceholder : endDatePlaceholder }}
          <span>{{ showDay(range[end]) }}</span>
        </button>
      }
    </lumora-uiux-tab-list>
    <month-grid
      [month]="month"
      [layout]="layout"
      [range]="range"
      (turned)="month = $event"
      (dayTapped)="choose($event)"
    />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    /* Both dates fit beside each other on a small phone. */
    [role='tab'] {
      padding-inline: var(--space-2);
    }

    span {
      display: block;
      white-space: nowrap;
    }
  `,
})
export class DateRangePicker implements OnChanges {
  private readonly common = inject(CommonService);
  protected readonly showDay = showDay;
  protected readonly ends: readonly End[] = ['from', 'to'];

  @Input() options: CalendarOptions = {};
  /** Without a span it is today. */
  @Input() value: DateSpan = {};
  @Input({ required: true }) title!: string;
  /** What the two ends are called. */
  @Input({ required: true }) startDatePlaceholder!: string;
  @Input({ required: true }) endDatePlaceholder!: string;

  /**
   * Built from the default options so that the fields have a value from the start; ngOnChanges
   * builds it again from the real inputs. It needs common, which therefore has to be declared
   * above.
   */
  protected layout = layOut(this.options, this.common);
  protected range: Range = between(today(), today());
  protected month = monthOf(today());
  /** The end that the next tap moves. */
  protected turn: End = 'to';

  /**
   * Runs when any input changes, not just value. As keep has written the customer's choice into
   * value, that choice survives a change of options, but the turn goes back to the end of the
   * span.
   */
  ngOnChanges(): void {
    // The end is read first because the start falls back on it: { end: '2027-05-20' } becomes the
    // 20th to the 20th, and {} becomes today to today.
    const { end = today(), start = end } = this.value;
    this.layout = layOut(this.options, this.common);
    this.month = monthOf(this.value.start ?? today());
    this.turn = 'to';
    this.keep(between(start, end));
  }

  protected choose(day: Day): void {
    const { range, turn } = afterTap(this.range, this.turn, day);
    this.turn = turn;
    this.keep(range);
  }

  /**
   * The one place where the range changes after creation. It also overwrites the input, since
   * there is no output and the host reads value.
   */
  private keep(range: Range): void {
    this.range = range;
    this.value = { start: range.from, end: range.to };
  }
}
