import { Component, Input } from '@angular/core';
import { fieldId } from './field-id';

export interface RadioOption {
  readonly labelText: string;
  readonly value: string;
}

/** One choice of several. The screen reads it from `selectedOption`. */
@Component({
  selector: 'zorv-radioButton',
  host: { role: 'radiogroup' },
  template: `
    @for (option of radioGrpList; track option.value) {
      <label>
        <input
          type="radio"
          [name]="name"
          [checked]="option.value === selectedOption"
          (change)="selectedOption = option.value"
        />
        <span>{{ option.labelText }}</span>
      </label>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    label {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
    }

    input {
      flex: none;
      width: 1.5rem;
      height: 1.5rem;
      margin: 0;
      border: 1.5px solid var(--ink-soft);
      border-radius: 50%;
      background: var(--paper);
      appearance: none;
      transition: border var(--quick) var(--ease);
    }

    input:checked {
      border: 0.45rem solid var(--action);
    }
  `,
})
export class RadioButton {
  readonly name = fieldId();
  /** The value of an option. */
  selectedOption?: string;
  @Input() radioGrpList: readonly RadioOption[] = [];
  @Input() set preSelectedOption(value: string | undefined) {
    this.selectedOption = value;
  }
}
