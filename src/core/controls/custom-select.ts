import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from './field-id';

export interface SelectOption {
  readonly label: string;
  readonly value: string;
}

/** One choice from a list that the phone shows in its own way. */
@Component({
  selector: 'zorv-custom-select',
  template: `
    <div class="field-box">
      <select #list [id]="id" (change)="choose(list.value)">
        <option value="" hidden [selected]="!chosen"></option>
        @for (option of options; track option.value) {
          <option [value]="option.value" [selected]="option.value === chosen">{{ option.label }}</option>
        }
      </select>
      <label [for]="id">{{ desc }}</label>
      <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
    </div>
  `,
  styles: ':host { display: block; }',
})
export class CustomSelect {
  readonly id = fieldId();
  chosen = '';
  @Input() options: readonly SelectOption[] = [];
  /** The label. */
  @Input() desc = '';
  /** Turned on, it takes the choice back. */
  @Input() set resetOption(isReset: boolean) {
    if (isReset) this.chosen = '';
  }
  @Output() readonly newValue = new EventEmitter<string>();

  choose(value: string): void {
    this.chosen = value;
    this.newValue.emit(value);
  }
}
