/*
 * Shows the days on which a meeting can be, one month at a time, and emits the day that is tapped.
 * The component itself changes only the month in view. The chosen day belongs to the parent, and a
 * tap is marked once the parent hands the day back through `day`.
 */
import { Component, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { type Day, firstWeekdayIn, monthOf } from '#base/days';
import { MonthTurns } from '#core/controls/month-turns';
import { CommonService } from '#core/market/common-service';
import { Months } from '#lumora/primitives/calendar/months';
import type { Offer } from '#lumora/primitives/calendar/range';
import { offeredDays, type Office } from '../appointment';
import type { Texts } from '../texts';

/** A calendar of one month at a time. */
@Component({
  selector: 'app-rm-date-picker',
  imports: [Months, MonthTurns],
  template: `
    <month-turns
      [month]="month"
      [earliest]="earliest"
      [latest]="latest"
      [previous]="texts.Lbl_PreviousMonth"
      [next]="texts.Lbl_NextMonth"
      (turned)="month = $event"
    />
    <calendar-months
      hook="lvq-attr-rm"
      [months]="[month]"
      [names]="{
        weekdays: texts.dayNames,
        months: texts.monthNames,
        spokenMonths: texts.monthNames,
      }"
      [offer]="offer"
      [firstWeekday]="firstWeekday"
      [range]="{ from: day, to: day }"
      (dayTapped)="selectedDate.emit($event)"
    />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
  `,
})
export class DatePicker implements OnInit {
  protected readonly firstWeekday = firstWeekdayIn(inject(CommonService).countryCode);
  protected earliest: Day = '';
  protected latest: Day = '';
  /** The one that shows. */
  protected month: Day = '';
  protected offer: Offer = {};
  @Input({ required: true }) office!: Office;
  @Input({ required: true }) day!: Day;
  @Input({ required: true }) texts!: Texts;
  @Output() readonly selectedDate = new EventEmitter<Day>();

  /**
   * Inputs are not yet set in the constructor, so everything that follows from the office is
   * worked out here. It happens once: an office bound later would leave the offer and both ends as
   * they are.
   */
  ngOnInit(): void {
    this.offer = offeredDays(this.office);
    this.earliest = monthOf(this.office.rangeMinDate);
    this.latest = monthOf(this.office.rangeMaxDate);
    const month = monthOf(this.day);
    // Days are text with the year first, so they compare in order of time. With an office open
    // from January to December 2027, a day in March opens March, and one in February 2028 falls
    // back to January 2027.
    this.month = month < this.earliest || month > this.latest ? this.earliest : month;
  }
}
