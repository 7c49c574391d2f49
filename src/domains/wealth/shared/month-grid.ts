/*
 * Draws a single month with controls for turning to its neighbours, and leaves all state to the
 * parent. A turn or a tapped day is only passed upwards, so the view moves on once the parent
 * hands back a new month or range.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Day } from '#base/days';
import { MonthTurns } from '#core/controls/month-turns';
import { Months } from '#lumora/primitives/calendar/months';
import type { Range } from '#lumora/primitives/calendar/range';
import type { CalendarLayout } from './calendar-options';
import { loadCalendarTexts } from './calendar-texts';

/** One month of a calendar, and the ways to those beside it. */
@Component({
  selector: 'month-grid',
  imports: [AsyncPipe, Months, MonthTurns],
  template: `
    @if (texts$ | async; as texts) {
      <month-turns
        [month]="month"
        [earliest]="earliest"
        [latest]="latest"
        [previous]="texts.Txt_Aria_PreviousMonth"
        [next]="texts.Txt_Aria_NextMonth"
        (turned)="turned.emit($event)"
      />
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
  `,
})
export class MonthGrid {
  /**
   * Until these texts arrive the turning controls are missing, but the days are drawn already.
   */
  protected readonly texts$ = loadCalendarTexts('datePicker');

  @Input({ required: true }) month!: Day;
  @Input({ required: true }) layout!: CalendarLayout;
  @Input() range?: Range;
  /** There is no way beyond these months. */
  @Input() earliest?: Day;
  /**
   * Both limits go to the turning controls alone; the days are drawn without regard to them.
   */
  @Input() latest?: Day;
  /** To this month. */
  @Output() readonly turned = new EventEmitter<Day>();
  /**
   * Marks nothing by itself: the range shown stays as the parent gave it.
   */
  @Output() readonly dayTapped = new EventEmitter<Day>();
}
