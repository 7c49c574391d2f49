/*
 * Turns `options` into a layout and shows the months on offer in a bottom sheet, one year at a
 * time, with tabs if there are several years. Each change of an input works out the layout, the
 * chosen day, the years and the year on show anew, in this order. A tap on a day only emits it:
 * the page has to answer with new `options` and `visible`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, ElementRef, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { type Day, monthsBetween, yearOf } from '#base/days';
import { BottomSheet } from '#core/controls/bottom-sheet';
import { CommonService } from '#core/market/common-service';
import { Months } from '#lumora/primitives/calendar/months';
import { between, isOffered, type Range } from '#lumora/primitives/calendar/range';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { type CalendarOptions, layOut } from './calendar-options';
import { loadCalendarTexts } from './calendar-texts';

/** A sheet on which one day is chosen: a year's months at a time. A tap on a day chooses it. */
@Component({
  selector: 'retail-date-picker',
  imports: [AsyncPipe, BottomSheet, Months, TabList],
  template: `
    <zorv-bottomsheet
      [status]="visible"
      [closeButtonAria]="(texts$ | async)?.Txt_Aria_calendarClose ?? ''"
      (resetContent)="close.emit()"
    >
      <h2>{{ title }}</h2>
      @if (years.length > 1) {
        <lumora-uiux-tab-list [attr.aria-label]="title">
          @for (one of years; track one) {
            <button type="button" role="tab" [attr.aria-selected]="one === year" (click)="turnTo(one)">
              {{ one }}
            </button>
          }
        </lumora-uiux-tab-list>
      }
      <calendar-months
        hook="date-picker"
        [months]="months"
        [names]="layout.names"
        [offer]="layout.offer"
        [firstWeekday]="layout.firstWeekday"
        [range]="chosen"
        (dayTapped)="selectedDate.emit($event)"
      />
    </zorv-bottomsheet>
  `,
  styles: `
    /* The years stay in sight. */
    calendar-months {
      max-height: 55vh;
      overflow-y: auto;
      overscroll-behavior: contain;
    }
  `,
})
export class RetailDatePickerComponent implements OnChanges {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly texts$ = loadCalendarTexts('datePicker');
  private readonly common = inject(CommonService);

  @Input({ required: true }) title!: string;
  @Input({ required: true }) options!: CalendarOptions;
  @Input() visible = false;
  @Output() readonly selectedDate = new EventEmitter<Day>();
  /** The customer wants it closed, and has chosen nothing. */
  @Output() readonly close = new EventEmitter<void>();

  protected years: readonly number[] = [];
  protected year = 0;
  protected months: readonly Day[] = [];
  /**
   * Stands in until the first `ngOnChanges`. It reads `common`, which therefore has to be declared
   * above it.
   */
  protected layout = layOut({}, this.common);
  protected chosen?: Range;

  /**
   * Runs when `visible` changes, too, so a sheet that opens again returns to the year of the
   * chosen day, whichever tab was left open.
   */
  ngOnChanges(): void {
    this.layout = layOut(this.options, this.common);
    const { offer } = this.layout;
    const { dateSelected: day } = this.options;
    // A day that isn't on offer counts as not chosen. Any other becomes a range that begins and
    // ends on it.
    this.chosen = day && isOffered(day, offer) ? between(day, day) : undefined;
    // Months of the same year repeat it: 2027, 2027, 2028 becomes 2027, 2028, one tab each.
    this.years = [...new Set(monthsBetween(offer.first, offer.last).map(yearOf))];
    // Without a chosen day, the first year on offer shows.
    this.turnTo(yearOf(this.chosen?.from ?? offer.first));
    // The sheet has risen by then.
    if (this.visible && this.chosen) requestAnimationFrame(() => this.reveal());
  }

  protected turnTo(year: number): void {
    this.year = year;
    const { first, last } = this.layout.offer;
    // The first and last year can have fewer than twelve months: an offer from 2027-02-15 has no
    // January 2027.
    this.months = monthsBetween(first, last).filter((month) => yearOf(month) === year);
  }

  /**
   * Has to wait for a frame, since the template hasn't yet been updated with the new months while
   * `ngOnChanges` runs. Where no element bears `data-role`, nothing scrolls.
   */
  private reveal(): void {
    this.host.querySelector('[data-role]')?.scrollIntoView({ block: 'center' });
  }
}
