/*
 * Shows the date picker behind a button, with two sets of inputs to try. The host plays the part
 * of a page: it keeps the open state, and passes a chosen day back to the picker through
 * `options`.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Day } from '#base/days';
import { samplesOf } from '#lumora/samples/sample';
import type { CalendarOptions } from './calendar-options';
import { RetailDatePickerComponent } from './retail-date-picker';

@Component({
  selector: 'sample-date',
  imports: [RetailDatePickerComponent],
  template: `
    <button type="button" class="button button-quiet" (click)="isOpen = true">Choose a day</button>
    <retail-date-picker
      [title]="title"
      [options]="options"
      [visible]="isOpen"
      (close)="isOpen = false"
      (selectedDate)="choose($event)"
    />
  `,
})
class DateSample {
  @Input() title = '';
  @Input() options!: CalendarOptions;
  @Output() readonly selectedDate = new EventEmitter<Day>();
  protected isOpen = false;

  protected choose(dateSelected: Day): void {
    // A new object, not a change in place: Angular calls the picker's `ngOnChanges` only when an
    // input is bound to another value.
    this.options = { ...this.options, dateSelected };
    this.isOpen = false;
    this.selectedDate.emit(dateSelected);
  }
}

/**
 * The first range runs over several years, so the picker shows tabs. The second stays within 2027
 * and shows none.
 */
export const dates = samplesOf(DateSample, {
  'Over years': {
    title: 'Invest each month until',
    options: { rangeMinDate: '2027-02-15', rangeMaxDate: '2047-02-15', dateSelected: '2028-11-30' },
  },
  'Some days only': {
    title: 'Keep the order until',
    options: {
      rangeMinDate: '2027-03-24',
      rangeMaxDate: '2027-04-09',
      disableDates: ['2027-03-26', '2027-03-27', '2027-03-28', '2027-03-29'],
    },
  },
});
