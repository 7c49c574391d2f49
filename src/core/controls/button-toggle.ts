/*
 * Shows the given buttons as radio inputs under one shared name, so the browser unchecks the old
 * choice when another is tapped. The tapped button's own object goes out to the parent; nothing
 * here writes the choice back into the list.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from './field-id';

export interface ToggleButton {
  readonly label: string;
  /**
   * Tracks the row across renders, so it must be unique within the list.
   */
  readonly id: string;
  /** Chosen from the start. */
  readonly selected?: boolean;
}

/** A few choices side by side, of which one holds. */
@Component({
  selector: 'zorv-button-toggle',
  host: { class: 'segments', role: 'radiogroup' },
  template: `
    @for (button of buttonList; track button.id) {
      <label>
        <input
          type="radio"
          [name]="name"
          [checked]="button.selected"
          (change)="selectedOptionBtn.emit(button)"
        />
        {{ button.label }}
      </label>
    }
  `,
  styles: `
    input {
      position: absolute;
      inset: 0;
      margin: 0;
      border-radius: inherit;
      appearance: none;
      cursor: pointer;
    }
  `,
})
export class ButtonToggle<Button extends ToggleButton = ToggleButton> {
  /**
   * Made per instance: with a common name, two groups on one screen would uncheck each other.
   */
  readonly name = fieldId();
  @Input() buttonList: readonly Button[] = [];
  @Output() readonly selectedOptionBtn = new EventEmitter<Button>();
}
