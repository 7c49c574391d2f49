import { Component, ElementRef, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { type Day, monthsBetween, yearOf } from '#base/days';
import { BottomSheet } from '#core/controls/bottom-sheet';
import { CommonService } from '#core/market/common-service';
import { Months } from '#lumora/primitives/calendar/months';
import { namesIn } from '#lumora/primitives/calendar/names';
import { between, isOffered, type Offer, type Range } from '#lumora/primitives/calendar/range';
import { TabList } from '#lumora/primitives/tab-list/tab-list';

/** The days on offer, from the first to the last. */
export interface CalendarOptions {
  readonly rangeMinDate: Day;
  readonly rangeMaxDate: Day;
  /** Those between them that can't be chosen. */
  readonly disableDates?: readonly Day[];
  /** What is chosen so far. */
  readonly dateSelected?: Day;
}

/** A sheet on which one day is chosen: a year's months at a time. A tap on a day chooses it. */
@Component({
  selector: 'date-picker',
  imports: [BottomSheet, Months, TabList],
  template: `
    <zorv-bottomsheet [status]="visible" (resetContent)="close.emit()">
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
        [names]="names"
        [offer]="offer"
        [firstWeekday]="0"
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
export class DatePicker implements OnChanges {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly names = namesIn(inject(CommonService).getCurrentLocale());

  @Input({ required: true }) title!: string;
  @Input({ required: true }) options!: CalendarOptions;
  @Input() visible = false;
  @Output() readonly selectedDate = new EventEmitter<Day>();
  /** The customer wants it closed, and has chosen nothing. */
  @Output() readonly close = new EventEmitter<void>();

  protected years: readonly number[] = [];
  protected year = 0;
  protected months: readonly Day[] = [];
  protected offer: Offer = {};
  protected chosen?: Range;

  ngOnChanges(): void {
    const {
      rangeMinDate: first,
      rangeMaxDate: last,
      disableDates: holidays,
      dateSelected: day,
    } = this.options;
    this.offer = { first, last, holidays };
    this.chosen = day && isOffered(day, this.offer) ? between(day, day) : undefined;
    this.years = [...new Set(monthsBetween(first, last).map(yearOf))];
    this.turnTo(yearOf(this.chosen?.from ?? first));
    // The sheet has risen by then.
    if (this.visible && this.chosen) requestAnimationFrame(() => this.reveal());
  }

  protected turnTo(year: number): void {
    this.year = year;
    this.months = monthsBetween(this.options.rangeMinDate, this.options.rangeMaxDate).filter(
      (month) => yearOf(month) === year,
    );
  }

  private reveal(): void {
    this.host.querySelector('[data-role]')?.scrollIntoView({ block: 'center' });
  }
}
