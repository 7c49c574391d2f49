import { Component, inject, Input } from '@angular/core';
import { type Day, firstWeekdayIn, sunday, today } from '#base/days';
import { CommonService } from '#core/market/common-service';
import { DateRangeCalendar } from '../../../primitives/date-range-calendar/date-range-calendar';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A calendar in which one day is chosen. Its years have chips, so that a birth is as near as tomorrow. */
@Component({
  selector: 'lumora-widget-basic-v2-calendar',
  imports: [DateRangeCalendar],
  template: `
    <lumora-uiux-v2-date-range-calendar
      inputDateFormat="YYYY-MM-DD"
      [setWeekStartDay]="firstWeekday === sunday ? 'sunday' : ''"
      [enableSingleDatePicker]="true"
      [enableYearChips]="true"
      [reverseYearchipOnly]="!isAhead"
      [autoScrollToPreselectedDate]="true"
      [startDate]="firstDay"
      [endDate]="lastDay"
      [holidayDates]="closedDays"
      [preSelectedDate]="value"
      [preSelectStartDate]="opensAt"
      [pickedDateLbl]="title"
      [setDateBtn]="setText"
      [calendarAria]="{ ariaLabel: title }"
      (setOutputDate)="report('valueChanged', undefined, $event.dateFrom)"
    />
  `,
})
export class CalendarV2 extends LumoraWidgetBase<'valueChanged'> {
  /** Says what the day is. */
  @Input() title?: string;
  /** In place of "Set". */
  @Input() setText?: string;
  /** The day that is chosen from the start. */
  @Input() value?: Day;
  /** Without one, the calendar opens here. */
  @Input() opensAt?: Day;
  /** These are offered, and what lies between them. */
  @Input() firstDay?: Day;
  @Input() lastDay?: Day;
  /** But these. */
  @Input() closedDays?: readonly Day[];

  protected override readonly hookKey = 'calendar';
  protected readonly sunday = sunday;
  protected readonly firstWeekday = firstWeekdayIn(inject(CommonService).countryCode);

  /** The years that are nearest to today come first. */
  protected get isAhead(): boolean {
    return this.firstDay !== undefined && this.firstDay >= today();
  }
}
