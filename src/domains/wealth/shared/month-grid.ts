import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { addMonths, type Day } from '#base/days';
import { LineIcon } from '#core/controls/line-icon';
import { Months } from '#lumora/primitives/calendar/months';
import type { Range } from '#lumora/primitives/calendar/range';
import type { CalendarLayout } from './calendar-options';
import { loadCalendarTexts } from './calendar-texts';

/** One month of a calendar, and the ways to those beside it. */
@Component({
  selector: 'month-grid',
  imports: [AsyncPipe, LineIcon, Months],
  template: `
    @if (texts$ | async; as texts) {
      <div class="turns">
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="texts.Txt_Aria_PreviousMonth"
          [disabled]="month === earliest"
          (click)="turned.emit(addMonths(month, -1))"
        >
          <line-icon name="back" />
        </button>
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="texts.Txt_Aria_NextMonth"
          [disabled]="month === latest"
          (click)="turned.emit(addMonths(month, 1))"
        >
          <line-icon name="onward" />
        </button>
      </div>
    }
    <calendar-months
      hook="date-picker"
      [months]="[month]"
      [names]="layout.names"
      [offer]="layout.offer"
      [firstWeekday]="layout.firstWeekday"
      [range]="range"
      (dayTapped)="dayTapped.emit($event)"
    />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    /* Beside the month's name. */
    .turns {
      position: absolute;
      top: 0;
      right: 0;
      display: flex;
    }

    :disabled {
      opacity: 0.35;
    }
  `,
})
export class MonthGrid {
  protected readonly texts$ = loadCalendarTexts('datePicker');
  protected readonly addMonths = addMonths;

  @Input({ required: true }) month!: Day;
  @Input({ required: true }) layout!: CalendarLayout;
  @Input() range?: Range;
  /** There is no way beyond these months. */
  @Input() earliest?: Day;
  @Input() latest?: Day;
  /** To this month. */
  @Output() readonly turned = new EventEmitter<Day>();
  @Output() readonly dayTapped = new EventEmitter<Day>();
}
