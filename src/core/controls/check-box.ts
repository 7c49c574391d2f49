import { Component, EventEmitter, Input, Output } from '@angular/core';

export interface CheckBoxInput {
  /** Changes with the customer's taps. */
  checked?: boolean;
  readonly value?: string;
  readonly labelText?: string;
  /** False: the label stands elsewhere on the screen, and only screen readers hear it here. */
  readonly isLabelRequired?: boolean;
}

export interface CheckBoxResult {
  readonly value: string;
  readonly checked: boolean;
}

/** One check box or a list of them. */
@Component({
  selector: 'zorv-checkbox',
  template: `
    @for (box of boxes; track $index) {
      <label>
        <input
          type="checkbox"
          class="tick-box"
          [checked]="box.checked"
          (change)="change(box, $event.target)"
        />
        <span [class.visually-hidden]="box.isLabelRequired === false">{{ box.labelText ?? itemName }}</span>
      </label>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    label {
      position: relative;
      min-width: var(--touch);
      padding-block: var(--space-2);
    }
  `,
})
export class CheckBox {
  @Input() checkBoxInputs: CheckBoxInput | readonly CheckBoxInput[] = [];
  /** Label and value of boxes that have none of their own. */
  @Input() itemName = '';
  @Input() itemValue = '';
  @Output() readonly checkboxResult = new EventEmitter<CheckBoxResult>();

  get boxes(): readonly CheckBoxInput[] {
    return [this.checkBoxInputs].flat();
  }

  change(box: CheckBoxInput, { checked }: HTMLInputElement): void {
    box.checked = checked;
    this.checkboxResult.emit({ value: box.value ?? this.itemValue, checked });
  }
}
