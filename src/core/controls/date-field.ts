import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Day, showDay } from '#base/days';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

/**
 * One day, from the phone's own calendar. A day that can't be is not taken, but stands until the customer leaves the
 * field: he may still be typing the year. Where he is told what is wrong, the day before it doesn't hold any more.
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
        [class.empty]="!day"
        [attr.autocomplete]="autocomplete"
        [min]="first"
        [max]="last"
        [value]="day"
        [attr.aria-invalid]="error ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (change)="change(field)"
        (blur)="leave(field)"
      />
      <span aria-hidden="true">{{ day && showDay(day) }}</span>
      <label [for]="id">{{ label }}</label>
      <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
    </div>
    <field-error [id]="id + '-error'" [text]="error" />
  `,
  styles: `
    :host {
      display: block;
    }

    /* The browser's own sign lies over the whole field, so that a tap anywhere opens the calendar. */
    input::-webkit-calendar-picker-indicator {
      position: absolute;
      inset: 0;
      width: auto;
      height: auto;
      opacity: 0;
      cursor: pointer;
    }

    /* Each phone writes dates in its own way. Until they are typed, they look as everywhere else in the app. */
    input:not(:focus)::-webkit-datetime-edit,
    input:not(:focus)::-webkit-date-and-time-value {
      opacity: 0;
    }

    input:focus + span {
      visibility: hidden;
    }

    span {
      position: absolute;
      bottom: var(--space-2);
      left: var(--space-4);
      pointer-events: none;
    }
  `,
})
export class DateField {
  protected readonly id = fieldId();
  protected readonly showDay = showDay;
  @Input({ required: true }) label!: string;
  /** Empty until there is one. */
  @Input({ required: true }) day!: Day;
  @Input() first: Day = '';
  @Input() last: Day = '';
  @Input() errorText = '';
  /** Said once the customer has left a day that can't be. */
  @Input() impossibleText = '';
  @Input() autocomplete?: string;
  @Output() readonly dayChange = new EventEmitter<Day>();

  private isImpossible = false;

  protected get error(): string {
    return this.errorText || (this.isImpossible ? this.impossibleText : '');
  }

  protected change({ value, validity }: HTMLInputElement): void {
    if (!validity.valid) return;
    this.isImpossible = false;
    this.dayChange.emit(value);
  }

  protected leave(field: HTMLInputElement): void {
    if (!field.validity.valid) {
      this.isImpossible = true;
      if (this.impossibleText && this.day) this.dayChange.emit('');
    }
    field.value = this.day;
  }
}
