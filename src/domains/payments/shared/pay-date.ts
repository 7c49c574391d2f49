import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { addMonths, type Day, today } from '#base/days';
import { controls } from '#core/controls/controls';
import { loadTexts } from './texts';

/** When a payment is made: today, or on a later day of the next twelve months. */
@Component({
  selector: 'pay-date',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <date-field
        [label]="label || texts.Lbl_Date"
        [first]="first"
        [last]="last"
        [day]="day"
        [errorText]="error"
        (dayChange)="change($event)"
      />
    }
  `,
})
export class PayDate {
  protected readonly texts$ = loadTexts('PaymentFields');
  @Input({ required: true }) day!: Day;
  @Input() label = '';
  @Input() first = today();
  @Input() last = addMonths(today(), 12);
  @Input() error = '';
  @Output() readonly dayChange = new EventEmitter<Day>();

  /** There always is one. */
  protected change(day: Day): void {
    if (day) this.dayChange.emit(day);
  }
}
