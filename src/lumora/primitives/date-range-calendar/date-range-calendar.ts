import {
  afterNextRender,
  ChangeDetectorRef,
  Component,
  EventEmitter,
  inject,
  Injector,
  Input,
  Output,
} from '@angular/core';
import { CalendarBase } from '../calendar/calendar-base';
import { type Day, monthOf, monthsBetween, readDay, showDay, today, yearOf } from '#base/days';
import { Footer } from '../calendar/footer';
import { Months } from '../calendar/months';
import { between, type End, isOffered, type Range } from '../calendar/range';
import { type Chip, Chips } from '../chips/chips';
import type { Changes } from '../core/changes';
import { toMiddle } from '../core/to-middle';
import { vocabulary } from '../core/variations';
import { DateRangeInput } from '../date-range-input/date-range-input';
import { LazyLoad } from '../directives/lazy-load';
import { Label } from '../label/label';

const typedPattern = 'DD / MM / YYYY';
const hasBoxes = vocabulary({ 'input-date-range': true });

/** The inputs after whose change the list begins anew. */
const layout = [
  'startDate',
  'endDate',
  'preSelectedDate',
  'preSelectStartDate',
  'noOfMonthsToDisp',
  'dispMonthOnEndDate',
  'enableReverseCalendar',
  'enableYearChips',
  'yearFrom',
  'noOfYearsEnable',
  'state',
];

/** Pixels from the top of the list at which the month before is fetched. */
const nearTop = 50;

/** A calendar for long spans: its months come as it is scrolled. "input-date-range" adds boxes to type the dates in. */
@Component({
  selector: 'lumora-uiux-v2-date-range-calendar',
  imports: [Chips, DateRangeInput, Footer, Label, LazyLoad, Months],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      @if (showsBoxes) {
        <lumora-uiux-v2-input-date-range
          [valueStart]="boxes.from"
          [valueEnd]="boxes.to"
          [isShowError]="!!error"
          (valueStartChange)="type('from', $event.val)"
          (valueEndChange)="type('to', $event.val)"
          (focusIn)="turn = 'from'"
          (focusInSecond)="turn = 'to'"
          (focusOut)="leave($event)"
        />
      } @else if (showInputDate) {
        <lumora-uiux-v2-label
          [contentValue]="displayDate"
          [variation]="range ? 'base-strong' : 'base-normal-UI-5'"
        />
      }
      @if (enableYearChips) {
        <lumora-uiux-v2-chips
          variation="scroll"
          [isChoiceChip]="true"
          [options]="yearsChips"
          [chipsAria]="{ ariaLabel: aria?.calendarChipAria?.ariaLabel || texts().Lbl_Years }"
          (selectionUpdated)="openYear(+($event.clickedItem ?? ''))"
        />
      }
      <div
        #list
        class="calendar-list"
        [lazyLoad]="end < months.length"
        (loadMoreEvents)="loadLater()"
        (scroll)="loadEarlier(list)"
      >
        <calendar-months
          hook="lvq-attr-cal"
          [months]="loaded"
          [names]="names"
          [offer]="offer"
          [firstWeekday]="firstWeekday"
          [range]="range"
          (dayTapped)="choose($event)"
        />
      </div>
      <calendar-footer
        [summary]="summary"
        (cancelled)="resetDates(); cancelDateRange.emit()"
        (confirmed)="confirm()"
      />
    }
  `,
})
export class DateRangeCalendar extends CalendarBase {
  /** The latest month comes first. */
  @Input() enableReverseCalendar?: boolean;
  /** How many months come at a time. */
  @Input() monthSteps?: number;
  /** One year shows at a time, chosen by chips: `yearFrom` and `noOfYearsEnable` more. */
  @Input() enableYearChips?: boolean;
  @Input() yearFrom?: number;
  @Input() noOfYearsEnable?: number;
  /** The chips run downward, though the months do not. */
  @Input() reverseYearchipOnly?: boolean;
  /** The list opens at the day that is chosen; either name says so. */
  @Input() autoScrollToPreselectedDate?: boolean;
  @Input() autoScrollToSelectedDate?: boolean;
  /** Otherwise it opens at this day. */
  @Input() preSelectStartDate?: string;
  /** A line above the months says what is chosen. */
  @Input() showInputDate?: boolean;
  /** The boxes show whatever the variation is. */
  @Input() showDateRange?: boolean;
  /** The range that is chosen from the start. */
  @Input() valueStart?: string;
  @Input() valueEnd?: string;
  /** The date in the line above the months was taken back. */
  @Output() readonly clearInputDate = new EventEmitter<void>();
  /** Whether what is chosen or typed is wrong, each time that changes. */
  @Output() readonly errorChange = new EventEmitter<boolean>();

  protected months: readonly Day[] = [];
  protected loaded: readonly Day[] = [];
  protected yearsChips: readonly Chip[] = [];
  protected boxes: Record<End, string> = { from: '', to: '' };
  /** Which of `months` are loaded. */
  private start = 0;
  protected end = 0;
  private wasWrong = false;
  private readonly injector = inject(Injector);
  private readonly view = inject(ChangeDetectorRef);

  protected get showsBoxes(): boolean {
    return !this.enableSingleDatePicker && Boolean(this.showDateRange || hasBoxes(this.look));
  }

  protected get displayDate(): string {
    const { from = today(), to = from } = this.range ?? {};
    return [...new Set([from, to])].map((day) => this.inWords(day)).join(' – ');
  }

  protected override get error(): string | undefined {
    const isWrong = (text: string) => text.length === typedPattern.length && !this.offeredDay(text);
    return Object.values(this.boxes).some(isWrong) ? this.texts().Txt_DateNotOffered : super.error;
  }

  protected override get canBeSet(): boolean {
    return super.canBeSet && Object.values(this.boxes).every((text) => this.offeredDay(text));
  }

  protected override get firstChoice(): Range | undefined {
    const [from, to] = [this.valueStart, this.valueEnd].map(
      (text) => this.read(text) ?? readDay(text, typedPattern),
    );
    return from ? between(from, to ?? from) : super.firstChoice;
  }

  resetDates(): void {
    this.range = undefined;
    this.turn = 'from';
    this.fillBoxes();
    this.tellOfError();
    if (this.showInputDate) this.clearInputDate.emit();
  }

  protected override lvOnChanges(changes: Changes): void {
    if (changes['valueStart'] ?? changes['valueEnd']) this.range = undefined;
    super.lvOnChanges(changes);
    this.fillBoxes();
    if (this.months.length > 0 && !layout.some((name) => name in changes)) return;
    const scrolls = this.autoScrollToPreselectedDate || this.autoScrollToSelectedDate;
    const { first = today(), last = today() } = this.offer;
    const chosen = scrolls ? this.range?.from : undefined;
    this.openAt(chosen ?? this.read(this.preSelectStartDate) ?? (this.enableReverseCalendar ? last : first));
  }

  protected override choose(day: Day): void {
    super.choose(day);
    this.fillBoxes();
    this.tellOfError();
  }

  /** The boxes stay as they are typed until they are left: only then are their dates put in order. */
  protected type(end: End, text: string): void {
    this.boxes = { ...this.boxes, [end]: text };
    const [from, to] = [this.offeredDay(this.boxes.from), this.offeredDay(this.boxes.to)];
    const one = from ?? to;
    this.range = one ? between(one, to ?? one) : undefined;
    const typed = end === 'from' ? from : to;
    if (typed) this.openAt(typed);
    this.tellOfError();
  }

  /** From the one box the customer may go on to the other. */
  protected leave({ target, relatedTarget }: FocusEvent): void {
    const boxes = (target as Element).closest('[role=group]');
    const goesOn = relatedTarget instanceof Node && boxes?.contains(relatedTarget);
    if (this.range && this.canBeSet && !goesOn) this.fillBoxes();
  }

  protected fillBoxes(): void {
    const textOf = (day?: Day) => (day ? showDay(day, typedPattern) : '');
    this.boxes = { from: textOf(this.range?.from), to: textOf(this.range?.to) };
  }

  protected openYear(year: number): void {
    const chosen = this.range?.from;
    this.openAt(
      chosen && yearOf(chosen) === year ? chosen : `${year}-${this.enableReverseCalendar ? '12' : '01'}-01`,
    );
  }

  protected loadLater(): void {
    this.load(this.start, this.end + (this.enableYearChips ? 12 : this.monthSteps || 3));
  }

  /** What the customer looks at stays where it is. */
  protected loadEarlier(list: HTMLElement): void {
    if (this.start === 0 || list.scrollTop > nearTop) return;
    const below = list.scrollHeight - list.scrollTop;
    this.load(this.start - 1, this.end);
    this.view.detectChanges();
    list.scrollTop = list.scrollHeight - below;
  }

  /** Loads from the month before the day's to the end of its three. */
  private openAt(day: Day): void {
    const months = this.enableYearChips ? this.monthsOfYear(yearOf(day)) : this.allMonths();
    this.months = this.enableReverseCalendar ? months.reverse() : months;
    if (this.enableYearChips) this.yearsChips = this.chipsWith(yearOf(day));
    const index = Math.max(0, this.months.indexOf(monthOf(day)));
    this.load(Math.max(0, index - 1), 3 * Math.ceil((index + 2) / 3));
    afterNextRender(() => this.scrollOnceSeen(this.months[index]), { injector: this.injector });
  }

  private load(start: number, end: number): void {
    [this.start, this.end] = [start, end];
    this.loaded = this.months.slice(start, end);
  }

  /** In a sheet it is drawn before that rises. */
  private scrollOnceSeen(month: Day | undefined): void {
    const sizes = new ResizeObserver(() => {
      sizes.disconnect();
      this.scrollTo(month);
    });
    sizes.observe(this.host);
  }

  private scrollTo(month: Day | undefined): void {
    const find = (selector: string) => this.host.querySelector<HTMLElement>(selector);
    find('.calendar-list')?.scrollTo({ top: find(`[data-month="${month}"]`)?.offsetTop });
    const chip = find(`.year-${month?.slice(0, 4)}`);
    if (chip?.parentElement) toMiddle(chip, chip.parentElement);
  }

  /** Without the months that lie wholly outside the offer, if any are left then. */
  private monthsOfYear(year: number): Day[] {
    const months = monthsBetween(`${year}-01-01`, `${year}-12-31`);
    const { first, last } = this.offer;
    const offered = months.filter((month) => isOffered(month, { first: first && monthOf(first), last }));
    return offered.length > 0 ? offered : months;
  }

  private chipsWith(shownYear: number): Chip[] {
    const [first, last] = [yearOf(this.offer.first ?? today()), yearOf(this.offer.last ?? today())];
    const step = this.enableReverseCalendar || this.reverseYearchipOnly ? -1 : 1;
    const from = Number(this.yearFrom ?? (step < 0 ? last : first));
    return Array.from({ length: Number(this.noOfYearsEnable ?? last - first) + 1 }, (_, index) => {
      const year = String(from + index * step);
      return { name: year, value: year, checked: year === String(shownYear), chipCssClass: `year-${year}` };
    });
  }

  private offeredDay(text: string): Day | undefined {
    const day = text.length === typedPattern.length ? readDay(text, typedPattern) : undefined;
    return day && isOffered(day, this.offer) ? day : undefined;
  }

  private tellOfError(): void {
    const isWrong = Boolean(this.error);
    if (isWrong !== this.wasWrong) this.errorChange.emit(isWrong);
    this.wasWrong = isWrong;
  }
}
