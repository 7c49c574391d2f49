import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { type Day, monthOf, today } from '#base/days';
import { CommonService } from '#core/market/common-service';
import { between, isOffered, type Range } from '#lumora/primitives/calendar/range';
import { type CalendarOptions, layOut, openMonth } from './calendar-options';
import { MonthGrid } from './month-grid';

/** One day from today on is chosen, a month at a time. A tap on a day chooses it. */
@Component({
  selector: 'date-picker',
  imports: [MonthGrid],
  template: `
    <month-grid
      [month]="month"
      [layout]="layout"
      [range]="chosen"
      [earliest]="earliest"
      [latest]="monthOf(layout.offer.last)"
      (turned)="turnTo($event)"
      (dayTapped)="selectedDate.emit($event)"
    />
  `,
  styles: ':host { display: block; }',
})
export class DatePicker implements OnChanges {
  private readonly common = inject(CommonService);
  protected readonly monthOf = monthOf;

  @Input() options: CalendarOptions = {};
  @Output() readonly selectedDate = new EventEmitter<Day>();

  protected layout = this.layOut();
  protected month = monthOf(today());
  /** The first month in which there is a choice. */
  protected earliest = this.month;
  protected chosen?: Range;

  ngOnChanges(): void {
    const { dateSelected: day } = this.options;
    this.layout = this.layOut();
    this.chosen = day && isOffered(day, this.layout.offer) ? between(day, day) : undefined;
    this.turnTo(monthOf(today()));
    this.earliest = this.month;
  }

  protected turnTo(month: Day): void {
    this.month = openMonth(month, this.layout);
  }

  /** What is past can't be chosen, whatever the options say. */
  private layOut() {
    const layout = layOut(this.options, this.common);
    const first = layout.offer.first > today() ? layout.offer.first : today();
    return { ...layout, offer: { ...layout.offer, first } };
  }
}
