/*
 * Wraps the native select in the field box, with its label and error tied to it by one generated
 * id. Options and the chosen value come in from the host; a change goes through `choose`, which
 * keeps the value and then emits it.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

export interface SelectOption<Value extends string = string> {
  /**
   * Unique within a list, because the rows are tracked by it, and not empty, because an empty
   * value means that nothing is chosen.
   */
  readonly label: string;
  readonly value: Value;
}

/** One choice from a list that the phone shows in its own way. */
@Component({
  selector: 'zorv-custom-select',
  imports: [FieldError],
  template: `
    <div class="field-box">
      <select
        #list
        [id]="id"
        [disabled]="isFixed"
        [attr.aria-invalid]="errorText ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (change)="choose(list.value)"
      >
        <option value="" hidden [selected]="!chosen"></option>
        @for (option of options; track option.value) {
          <option [value]="option.value" [selected]="option.value === chosen">{{ option.label }}</option>
        }
      </select>
      <label [for]="id">{{ desc }}</label>
      <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
    </div>
    <field-error [id]="id + '-error'" [text]="errorText" />
  `,
  styles: ':host { display: block; }',
})
export class CustomSelect<Value extends string = string> {
  readonly id = fieldId();
  @Input() options: readonly SelectOption<Value>[] = [];
  /** The value of the chosen option. */
  @Input() chosen = '';
  /** The label. */
  @Input() desc = '';
  @Input() errorText = '';
  /** There is no choice for now. */
  @Input() isFixed = false;
  @Output() readonly newValue = new EventEmitter<Value>();

  choose(value: string): void {
    // Stored before the event, so the blank option is deselected even where the host doesn't bind
    // the value back.
    this.chosen = value;
    this.newValue.emit(value as Value);
  }
}
