/*
 * Draws native radio inputs from a list and keeps the chosen value in a field, with no event to
 * tell the parent.
 */
import { Component, Input } from '@angular/core';
import { fieldId } from './field-id';

interface RadioOption {
  readonly labelText: string;
  /**
   * Must differ within a list: it tracks the rows and decides which one is checked.
   */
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
          class="tick-box"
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
      padding-block: var(--space-2);
    }
  `,
})
export class RadioButton {
  /**
   * Shared by the inputs, so the browser treats them as one group.
   */
  readonly name = fieldId();
  /** The value of an option. */
  selectedOption?: string;
  /**
   * A new list leaves `selectedOption` as it was, even if no option has that value.
   */
  @Input() radioGrpList: readonly RadioOption[] = [];
}
