import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from './field-id';

export interface ToggleButton {
  readonly label: string;
  readonly id: string;
  /** Chosen from the start. */
  readonly selected?: boolean;
}

/** A few choices side by side, of which one holds. */
@Component({
  selector: 'zorv-button-toggle',
  host: { role: 'radiogroup' },
  template: `
    @for (button of buttonList; track button.id) {
      <label>
        <input
          type="radio"
          [name]="name"
          [checked]="button.selected"
          (change)="selectedOptionBtn.emit(button)"
        />
        <span>{{ button.label }}</span>
      </label>
    }
  `,
  styles: `
    :host {
      display: flex;
      padding: 3px;
      border-radius: var(--radius-m);
      background: var(--line);
    }

    label {
      position: relative;
      flex: 1;
      min-width: 0;
    }

    input {
      position: absolute;
      inset: 0;
      margin: 0;
      border-radius: calc(var(--radius-m) - 3px);
      appearance: none;
      transition: background var(--quick) var(--ease);
    }

    input:checked {
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }

    span {
      position: relative;
      display: grid;
      place-items: center;
      min-height: var(--touch);
      padding: var(--space-1) var(--space-2);
      text-align: center;
      line-height: var(--leading-tight);
      pointer-events: none;
    }

    input:checked + span {
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class ButtonToggle<Button extends ToggleButton = ToggleButton> {
  readonly name = fieldId();
  @Input() buttonList: readonly Button[] = [];
  @Output() readonly selectedOptionBtn = new EventEmitter<Button>();
}
