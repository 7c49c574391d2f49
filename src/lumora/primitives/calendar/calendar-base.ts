import { Directive, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { EngineTexts } from '#lumora/texts';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { LumoraUiuxBase } from '../core/uiux-base';
import {
  addMonths,
  type Day,
  monthIndexOf,
  monthsBetween,
  readDay,
  showDay,
  sunday,
  today,
  weekdayOf,
} from '#base/days';
import type { FooterAria, Summary } from './footer';
import { type Names, namesIn } from './names';
import {
  afterTap,
  between,
  closedWeekdays,
  type End,
  isOffered,
  lengthOf,
  type Offer,
  type Range,
} from './range';
import './calendar.css';

/** In the pattern `inputDateFormat`. A single date is both ends, too. */
interface ChosenDates {
  readonly dateFrom: string;
  readonly dateTo: string;
  readonly pickedDate?: string;
}

type CalendarAria = Aria & {
  /** The months' names as they are spoken. */
  readonly monthsCorrelation?: readonly string[];
  readonly calendarChipAria?: Aria;
};

/** What all calendars have: the days that they offer, their names, and the choice among them. */
@Directive({ host: { class: 'calendar', role: 'group', '[attr.aria-label]': 'aria?.ariaLabel' } })
export abstract class CalendarBase extends LumoraUiuxBase implements OnInit {
  /** The pattern of all dates that come and go; "DD/MM/YYYY" without one. */
  @Input() inputDateFormat?: string;
  /** The first and the last day that can be chosen. */
  @Input() startDate?: string;
  @Input() endDate?: string;
  /** How many months show, unless `dispMonthOnEndDate` lets them run to `endDate`. */
  @Input() noOfMonthsToDisp?: number;
  @Input() dispMonthOnEndDate?: boolean;
  /** Neither day of the weekend can be chosen. */
  @Input() isWeekendDisabled?: boolean;
  /** "Saturday" or "Sunday" cannot be. */
  @Input() weekEndDayToDisable?: string;
  /** Nor can these. */
  @Input() holidayDates?: readonly string[];
  /** Weeks begin on Monday unless this is "sunday". */
  @Input() setWeekStartDay?: string;
  /** In place of the language's own, Monday first. */
  @Input() namesOfDays?: readonly string[];
  /** In place of the language's own. */
  @Input() monthNameList?: readonly string[];
  /** One day is chosen, not a range. */
  @Input() enableSingleDatePicker?: boolean;
  /** Chosen from the start. */
  @Input() preSelectedDate?: string;
  /** Stands over the picked date. */
  @Input() pickedDateLbl?: string;
  /** The pattern in which that shows; with `enableLocalizeMonth` its names are those of the calendar. */
  @Input() dateFormat?: string;
  @Input() enableLocalizeMonth?: boolean;
  /** A range of more days cannot be set. */
  @Input() rangeSelectionMax?: number;
  /** Says so, followed by that number. */
  @Input() errorMsg?: string;
  /** In place of "Set" and "Cancel". */
  @Input() setDateBtn?: string;
  @Input() cancelDateBtn?: string;
  /** Names the calendar, its months and its years. */
  @Input('calendarAria') override aria?: CalendarAria;
  /** Names what stands under the months. */
  @Input() dateRangeAria?: FooterAria;
  /** The customer has set these. */
  @Output() readonly setOutputDate = new EventEmitter<ChosenDates>();
  /** The choice was taken back. */
  @Output() readonly cancelDateRange = new EventEmitter<void>();

  protected readonly texts = inject(EngineTexts).current;
  private readonly locale = inject(CommonService).getCurrentLocale();

  protected names = this.nameAll();
  protected offer: Offer = {};
  protected range?: Range;
  /** The end that the next tap moves. */
  protected turn: End = 'from';

  protected get firstWeekday(): number {
    return this.setWeekStartDay?.toLowerCase() === 'sunday' ? sunday : 0;
  }

  protected get pattern(): string {
    return this.inputDateFormat || 'DD/MM/YYYY';
  }

  protected get error(): string | undefined {
    const { range, rangeSelectionMax: most } = this;
    if (!range || !most || lengthOf(range) <= most) return undefined;
    return `${this.errorMsg || this.texts().Txt_MostDays} ${most}`;
  }

  protected get canBeSet(): boolean {
    return this.range !== undefined && !this.error;
  }

  protected get summary(): Summary {
    const { range, error, canBeSet } = this;
    const date = range ? this.inWords(range.from) : '';
    return {
      error,
      canBeSet,
      picked: this.enableSingleDatePicker ? { title: this.pickedDateLbl, date } : undefined,
      cancelText: this.cancelDateBtn || this.texts().Btn_CancelDate,
      setText: this.setDateBtn || this.texts().Btn_SetDate,
      aria: this.dateRangeAria,
    };
  }

  /** What is chosen before the customer chooses. */
  protected get firstChoice(): Range | undefined {
    const day = this.read(this.preSelectedDate);
    return day ? between(day, day) : undefined;
  }

  ngOnInit(): void {
    // A calendar to which nothing is bound hears of no change.
    if (!this.offer.closedWeekdays) this.lvOnChanges({});
  }

  protected override lvOnChanges(changes: Changes): void {
    this.names = this.nameAll();
    this.offer = {
      first: this.read(this.startDate),
      last: this.read(this.endDate),
      closedWeekdays: closedWeekdays(this.isWeekendDisabled, this.weekEndDayToDisable),
      holidays: this.holidayDates?.map((text) => this.read(text)),
    };
    const startsAnew = changes['preSelectedDate'] ?? changes['enableSingleDatePicker'];
    this.range = this.ifOffered(startsAnew ? this.firstChoice : (this.range ?? this.firstChoice));
  }

  protected read(text: string | undefined): Day | undefined {
    return readDay(text, this.pattern);
  }

  protected ifOffered(range: Range | undefined): Range | undefined {
    return range && isOffered(range.from, this.offer) && isOffered(range.to, this.offer) ? range : undefined;
  }

  /** All that there are to show, the earliest first. */
  protected allMonths(): Day[] {
    const { first = today(), last } = this.offer;
    const runsToEnd = this.dispMonthOnEndDate ?? !this.noOfMonthsToDisp;
    return monthsBetween(
      first,
      runsToEnd && last ? last : addMonths(first, (this.noOfMonthsToDisp ?? 12) - 1),
    );
  }

  protected choose(day: Day): void {
    ({ range: this.range, turn: this.turn } = afterTap(
      this.enableSingleDatePicker ? undefined : this.range,
      this.turn,
      day,
    ));
  }

  protected confirm(): void {
    if (!this.range) return;
    const [dateFrom, dateTo] = [showDay(this.range.from, this.pattern), showDay(this.range.to, this.pattern)];
    this.setOutputDate.emit({
      dateFrom,
      dateTo,
      ...(this.enableSingleDatePicker && { pickedDate: dateFrom }),
    });
  }

  protected inWords(day: Day): string {
    const pattern = this.dateFormat || 'ddd, D MMM YYYY';
    if (!this.enableLocalizeMonth) return showDay(day, pattern);
    const { weekdays, months } = this.names;
    const nameFor = (part: string) =>
      part.startsWith('d') ? weekdays[weekdayOf(day)] : months[monthIndexOf(day)];
    return showDay(
      day,
      pattern.replace(/d{3,4}|M{3,4}/g, (part) => `[${nameFor(part)}]`),
    );
  }

  private nameAll(): Names {
    const { monthNameList, namesOfDays, aria } = this;
    return namesIn(this.locale, {
      months: monthNameList,
      weekdays: namesOfDays,
      spokenMonths: aria?.monthsCorrelation,
    });
  }
}
