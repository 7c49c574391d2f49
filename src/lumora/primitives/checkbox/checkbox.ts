import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { Ticked } from './ticked';

/** One box. Further fields of the caller's come back with it. */
export interface CheckboxEntry {
  readonly checked?: boolean;
  readonly disabled?: boolean;
  readonly labelText?: string;
  readonly value?: string;
}

/** A check box, a radio button or a list of check boxes. The entries that it is given stay as they are. */
@Component({
  selector: 'lumora-uiux-v2-checkbox, lumora-uiux-checkbox',
  imports: [Ticked],
  host: {
    '[attr.role]': 'isList ? "group" : null',
    '[attr.aria-label]': 'isList ? aria?.ariaLabel : null',
    '(pointerdown)': 'noteFinger($event.pointerType === "touch")',
    '(keydown)': 'noteFinger(false)',
  },
  template: `
    <div class="lumora-zorvng-Checkbox_layout lumora-zorvng-alignTxtLeft" [class]="customClass">
      @for (entry of shown; track $index) {
        <div class="entry">
          @if (shimmers) {
            <span class="shimmer"></span>
          } @else {
            <input
              [type]="checkboxType === 'radio' ? 'radio' : 'checkbox'"
              [id]="idOf($index)"
              [lumoraTicked]="entry.checked"
              [disabled]="entry.disabled || state === 'disabled'"
              [attr.aria-label]="isList ? null : aria?.ariaLabel || null"
              [attr.tabindex]="aria?.tabindex"
              (click)="tick(entry)"
            />
            @if (entry.labelText) {
              <label [for]="idOf($index)" [class]="'lvq-attr-chk-mul-txt2-' + $index">{{
                entry.labelText
              }}</label>
            }
          }
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .entry {
      display: flex;
      align-items: center;
    }

    label {
      flex: 1;
      padding-block: calc((var(--touch) - var(--leading) * 1em) / 2);
      padding-inline-start: var(--space-3);
      cursor: pointer;
    }

    :disabled + label {
      color: var(--ink-soft);
      cursor: default;
    }

    .shimmer {
      width: 1.5rem;
      height: 1.5rem;
    }
  `,
})
export class Checkbox extends LumoraUiuxBase {
  /** "single" (so without one) and "radio" show the first entry, "multiple" all of them. */
  @Input() checkboxType?: string;
  /** A second tap takes the choice of a radio button back. */
  @Input() clears?: boolean;
  /** A new list takes the place of what the customer has ticked. */
  @Input() set checkBoxInputs(entries: readonly (CheckboxEntry | undefined)[] | undefined) {
    this.entries = entries?.filter((entry) => entry != null) ?? [];
  }
  /** Further classes of the block around the boxes. */
  @Input() customClass?: string;
  /** Names the box, or the list. */
  @Input('checkboxAria') override aria?: Aria;
  /** The box's id, for a label that stands elsewhere. */
  @Input() a11yCheckboxId?: string;
  /** A finger's tick is reported on `checkboxResultTouch` instead. */
  @Input() uiuxClickNeeded?: boolean;
  /** The entries after the change. */
  @Output() readonly checkboxResult = new EventEmitter<readonly CheckboxEntry[]>();
  @Output() readonly checkboxResultTouch = new EventEmitter<readonly CheckboxEntry[]>();

  private entries: readonly CheckboxEntry[] = [];
  private byFinger = false;
  private readonly ownId = fieldId();

  protected get isList(): boolean {
    return this.checkboxType === 'multiple';
  }

  protected get shown(): readonly CheckboxEntry[] {
    if (this.shimmers && this.entries.length === 0) return [{}];
    if (this.isList) return this.entries;
    return ['single', 'radio'].includes(this.checkboxType || 'single') ? this.entries.slice(0, 1) : [];
  }

  protected idOf(index: number): string {
    const id = this.a11yCheckboxId || this.ownId;
    return this.isList ? `${id}-${index}` : id;
  }

  protected noteFinger(byFinger: boolean): void {
    this.byFinger = byFinger;
  }

  protected tick(entry: CheckboxEntry): void {
    if (this.checkboxType === 'radio' && entry.checked && !this.clears) return;
    this.entries = this.entries.map((one) => (one === entry ? { ...one, checked: !one.checked } : one));
    (this.uiuxClickNeeded && this.byFinger ? this.checkboxResultTouch : this.checkboxResult).emit(
      this.entries,
    );
  }
}
