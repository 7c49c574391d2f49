/*
 * Shows the days of whole months as a scrolling row of buttons, under a head with a date and an
 * icon for the calendar. Each change of inputs builds the layout first, then the days from it, and
 * once these are rendered scrolls to the one that matters. The strip doesn't keep a choice of its
 * own: a tap only emits the day, and it appears as chosen when the host passes it back in
 * options.dateSelected.
 */
import { AsyncPipe } from '@angular/common';
import {
  afterNextRender,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Injector,
  Input,
  type OnChanges,
  Output,
} from '@angular/core';
import { type Day, dayNumberOf, monthOf, showDay, today, weekdayOf } from '#base/days';
import { LineIcon } from '#core/controls/line-icon';
import { CommonService } from '#core/market/common-service';
import { isOffered } from '#lumora/primitives/calendar/range';
import { toMiddle } from '#lumora/primitives/core/to-middle';
import { type CalendarOptions, daysFrom, lastOf, layOut } from './calendar-options';
import { loadCalendarTexts } from './calendar-texts';

/** The days from this month's first on, in one row. A tap on a day chooses it; the icon asks for a whole calendar. */
@Component({
  selector: 'date-picker-horizontal',
  imports: [AsyncPipe, LineIcon],
  template: `
    <div class="head">
      <span>{{ showDay(options.dateSelected ?? today) }}</span>
      @if (texts$ | async; as texts) {
        <button
          type="button"
          class="icon-button"
          aria-haspopup="dialog"
          [attr.aria-label]="texts.Txt_Aria_Calendar"
          (click)="calendarClick.emit('')"
        >
          <line-icon name="calendar" />
        </button>
      }
    </div>
    <div class="days">
      @for (day of days; track day) {
        <button
          type="button"
          [attr.data-day]="day"
          [attr.aria-label]="nameOf(day)"
          [attr.aria-pressed]="day === options.dateSelected"
          [disabled]="!isOffered(day, layout.offer)"
          (click)="selectedDate.emit(day)"
        >
          <small>{{ layout.names.weekdays[weekdayOf(day)] }}</small>
          {{ dayNumberOf(day) }}
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .head {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }

    .days {
      position: relative;
      display: flex;
      gap: var(--space-1);
      overflow-x: auto;
      overscroll-behavior: contain;
    }

    .days > button {
      display: grid;
      flex: none;
      place-items: center;
      width: max(var(--touch), 2.25em);
      padding: var(--space-2) 0;
      border: 0;
      border-radius: var(--radius-m);
      background: none;
      font-variant-numeric: tabular-nums;
      cursor: pointer;
    }

    small {
      color: inherit;
    }

    :disabled {
      opacity: 0.35;
      cursor: default;
    }

    .days > [aria-pressed='true'] {
      background: var(--action);
      color: var(--on-action);
      font-weight: 600;
    }
  `,
})
export class DateStrip implements OnChanges {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * ngOnChanges runs outside an injection context, where afterNextRender works only if it is
   * handed an injector.
   */
  private readonly injector = inject(Injector);
  private readonly common = inject(CommonService);
  protected readonly texts$ = loadCalendarTexts('datePicker');
  /**
   * Read once, when the strip is created; both the head and the first month of the row go by it.
   */
  protected readonly today = today();
  /**
   * A template reaches only members of its class, so the imported functions it calls are held
   * here.
   */
  protected readonly dayNumberOf = dayNumberOf;
  protected readonly isOffered = isOffered;
  protected readonly showDay = showDay;
  protected readonly weekdayOf = weekdayOf;

  @Input() options: CalendarOptions = {};
  @Output() readonly selectedDate = new EventEmitter<Day>();
  /**
   * Tells only that the icon was tapped; opening a calendar is left to the host.
   */
  @Output() readonly calendarClick = new EventEmitter<''>();

  protected layout = layOut(this.options, this.common);
  /**
   * Empty until the first ngOnChanges fills it.
   */
  protected days: readonly Day[] = [];

  ngOnChanges(): void {
    this.layout = layOut(this.options, this.common);
    // Runs to the end of the last month on offer. With today on 10 May and an offer up to 10 July,
    // the row goes from 1 May to 31 July, and days outside the offer are shown but disabled.
    this.days = daysFrom(monthOf(this.today), lastOf(monthOf(this.layout.offer.last)));
    // The buttons for these days exist only after the next render, so a search for them now would
    // find the old row or none.
    afterNextRender(() => this.reveal(), { injector: this.injector });
  }

  /** It begins with what the eye reads. */
  protected nameOf(day: Day): string {
    // The fallback keeps the word "undefined" out of the label if a weekday has no name.
    return `${this.layout.names.weekdays[weekdayOf(day)] ?? ''} ${showDay(day, 'D MMMM YYYY')}`;
  }

  /** The day that is chosen, or else the first that can be. */
  private reveal(): void {
    const find = (selector: string) => this.host.querySelector<HTMLElement>(selector);
    // The chosen day is taken even if it is disabled. The second selector looks inside the row
    // only, or else it could find the calendar button in the head.
    const day = find('[aria-pressed=true]') ?? find('.days > :enabled');
    const row = find('.days');
    // Without a chosen or an enabled day the row stays where it is.
    if (day && row) toMiddle(day, row);
  }
}
