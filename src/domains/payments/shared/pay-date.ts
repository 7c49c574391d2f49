import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { addMonths, type Day, today } from '#base/days';
import { fieldId } from '#core/controls/field-id';
import { loadTexts } from './texts';

/** When a payment is made: today, or on a later day of the next twelve months. */
@Component({
  selector: 'pay-date',
  imports: [AsyncPipe],
  template: `
    <div class="field">
      <label [attr.for]="id">{{ label || (texts$ | async)?.Lbl_Date }}</label>
      <input
        #field
        [id]="id"
        type="date"
        [min]="first"
        [max]="last"
        [value]="day"
        (change)="change(field)"
        (blur)="field.value = day"
      />
    </div>
  `,
})
export class PayDate {
  protected readonly id = fieldId();
  protected readonly texts$ = loadTexts('PaymentFields');
  @Input({ required: true }) day!: Day;
  @Input() label = '';
  @Input() first = today();
  @Input() last = addMonths(today(), 12);
  @Output() readonly dayChange = new EventEmitter<Day>();

  /** A day that can't be is not taken, but stands until he leaves the field: he may still be typing the year. */
  protected change({ value, validity }: HTMLInputElement): void {
    if (value && validity.valid) this.dayChange.emit(value);
  }
}
