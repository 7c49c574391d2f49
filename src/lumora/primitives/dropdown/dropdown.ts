/*
 * Wraps a native `select` and keeps its choice in `selectedValue`. Options of either form pass
 * through `choices`, which the template draws and `hasChoice` searches. A change is stored in the
 * input before it is emitted.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import type { SelectOption } from '#core/controls/custom-select';
import { LumoraUiuxBase } from '../core/uiux-base';

/** One choice from a list that the phone shows in its own way. */
@Component({
  selector: 'lumora-uiux-dropdown',
  template: `
    <div class="field-box" [class]="variant" [class.shimmer]="shimmers">
      @if (!shimmers) {
        <select
          #list
          [id]="id"
          [disabled]="state === 'disabled'"
          (change)="selectedValueChange.emit((selectedValue = list.value))"
        >
          <option value="" hidden [selected]="!hasChoice"></option>
          @for (option of choices; track option.value) {
            <option [value]="option.value" [selected]="option.value === selectedValue">
              {{ option.label }}
            </option>
          }
        </select>
        <label [for]="id">{{ placeholder }}</label>
        <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .shimmer {
      border-color: transparent;
      border-radius: var(--radius-m);
    }
  `,
})
export class Dropdown extends LumoraUiuxBase {
  /** The label. */
  @Input() placeholder?: string;
  /** A text is its own value. */
  @Input() options?: readonly (SelectOption | string)[];
  /** The value of the chosen option. */
  @Input() selectedValue?: string;
  /** Further classes of the box. */
  @Input() variant?: string;
  /**
   * The name is the input's plus "Change", which is what lets a host write `[(selectedValue)]`.
   */
  @Output() readonly selectedValueChange = new EventEmitter<string>();

  /**
   * Ties the label to the list.
   */
  protected readonly id = fieldId();

  /**
   * Built anew at each read. The template tracks rows by value, so they are kept all the same, but
   * two options must not share a value.
   */
  protected get choices(): readonly SelectOption[] {
    return this.options?.map((one) => (typeof one === 'string' ? { label: one, value: one } : one)) ?? [];
  }

  /**
   * False too when the value is not among the options, such as '24' where only '12' is offered.
   * The hidden empty option is then selected, so the browser does not show the first real one as
   * chosen.
   */
  protected get hasChoice(): boolean {
    return this.choices.some(({ value }) => value === this.selectedValue);
  }
}
