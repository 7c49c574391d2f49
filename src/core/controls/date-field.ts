import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Day } from '#base/days';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

/**
 * One day, from the phone's own calendar. A day that can't be is not taken, but stands until the customer leaves the
 * field: he may still be typing the year.
 */
@Component({
  selector: 'date-field',
  imports: [FieldError],
  template: `
    <div class="field-box">
      <input
        #field
        [id]="id"
        type="date"
        [attr.autocomplete]="autocomplete"
        [min]="first"
        [max]="last"
        [value]="day"
        [attr.aria-invalid]="errorText ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (change)="change(field)"
        (blur)="field.value = day"
      />
      <label [for]="id">{{ label }}</label>
    </div>
    <field-error [id]="id + '-error'" [text]="errorText" />
  `,
  styles: ':host { display: block; }',
})
export class DateField {
  protected readonly id = fieldId();
  @Input({ required: true }) label!: string;
  /** Empty until there is one. */
  @Input({ required: true }) day!: Day;
  @Input() first: Day = '';
  @Input() last: Day = '';
  @Input() errorText = '';
  @Input() autocomplete?: string;
  @Output() readonly dayChange = new EventEmitter<Day>();

  protected change({ value, validity }: HTMLInputElement): void {
    if (validity.valid) this.dayChange.emit(value);
  }
}
