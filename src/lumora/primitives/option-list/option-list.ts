/*
 * Draws rows to choose from and keeps the whole choice in one number, `selectedIndex`. A row is a
 * label tied by id to its control, an input or, with `rightIcon`, a button, so a tap on the text
 * clicks that control too. The click goes to `checkboxChanged`, which moves the index and then
 * tells the parent; the index in turn decides which input is ticked. New options from the parent
 * pass through `lvOnChanges`, which can set the index afresh.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import type { CheckboxEntry } from '../checkbox/checkbox';
import { Ticked } from '../checkbox/ticked';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { LumoraUiuxBase } from '../core/uiux-base';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';

export interface Option {
  readonly key?: string;
  /** What the row says. */
  readonly value?: string;
  /**
   * `checked` counts only when the options arrive; after that `selectedIndex` alone decides what
   * is ticked. `disabled` is read again at every tap.
   */
  readonly checkboxInputs?: CheckboxEntry;
}

interface OptionTick {
  readonly key?: string;
  readonly value?: string;
  /**
   * False only when a tap takes back a ticked box.
   */
  readonly checked: boolean;
  /**
   * The tapped row, even when the choice was taken back and `selectedIndex` is now -1.
   */
  readonly index: number;
  readonly originalEvent?: Event;
}

/** Rows of which one can be chosen. */
@Component({
  selector: 'lumora-uiux-option-list',
  imports: [Icon, Label, Ticked],
  host: { '[attr.role]': 'isRadio ? "radiogroup" : "group"', '[attr.aria-label]': 'aria?.ariaLabel' },
  template: `
    @for (option of options; track $index) {
      <label [for]="id + '-' + $index">
        @if (imgSrc) {
          <lumora-uiux-image-loader-component
            [class]="'lvq-attr-svg1-' + $index"
            [src]="imgSrc"
            [color]="iconColor"
            [variation]="iconSize"
          />
        }
        <lumora-uiux-label
          class="lumora-radio-button-label"
          [class]="'lvq-attr-lbl2-' + $index"
          [contentValue]="option.value"
        />
        @if (rightIcon) {
          <button
            type="button"
            [id]="id + '-' + $index"
            [class]="'lvq-attr-svg2-' + $index"
            [disabled]="option.checkboxInputs?.disabled"
            [attr.aria-label]="option.value"
            (click)="checkboxChanged({ originalEvent: $event }, $index)"
          >
            <lumora-uiux-image-loader-component
              [src]="rightIcon"
              [color]="rightIconColor"
              [variation]="rightIconSize ?? 'small'"
            />
          </button>
        } @else {
          <input
            [id]="id + '-' + $index"
            [type]="isRadio ? 'radio' : 'checkbox'"
            [class]="'lvq-attr-chk1-' + $index"
            [lumoraTicked]="$index === selectedIndex"
            [disabled]="option.checkboxInputs?.disabled"
            (click)="checkboxChanged({ originalEvent: $event }, $index)"
          />
        }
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
      min-height: calc(var(--touch) + var(--space-2));
      padding-block: var(--space-2);
      cursor: pointer;
    }

    label + label {
      border-top: var(--hairline) solid var(--line);
    }

    label:has(:disabled) {
      color: var(--ink-soft);
      cursor: default;
    }

    lumora-uiux-label {
      flex: 1;
    }

    button {
      display: flex;
      padding: var(--space-1);
      border: 0;
      background: none;
    }
  `,
})
export class OptionList extends LumoraUiuxBase {
  /** New ones start at the row whose box is checked, unless `selectedIndex` comes with them. */
  @Input() options?: readonly Option[];
  /** The chosen row; -1 for none. */
  @Input() selectedIndex?: number = -1;
  /** With "radio" a choice can be changed but not taken back. */
  @Input() checkboxType?: string;
  /** The icon before every row, its colour and its size. */
  @Input() imgSrc?: string;
  @Input() iconColor?: string;
  @Input() iconSize?: string;
  /** The icon that ends every row in place of a box, its colour and its size. */
  @Input() rightIcon?: string;
  @Input() rightIconColor?: string;
  @Input() rightIconSize?: string;
  /** Names the list. */
  @Input('optionListAria') override aria?: Aria;
  @Output() readonly optionSelected = new EventEmitter<OptionTick>();

  /**
   * Prefix that keeps the rows' ids apart; label and control of a row must build the same id from
   * it, or taps on the text are lost.
   */
  protected readonly id = fieldId();

  /**
   * Rows that end in an icon hold buttons, so the list is then a plain group even with "radio".
   */
  protected get isRadio(): boolean {
    return this.checkboxType === 'radio' && !this.rightIcon;
  }

  /** Does what a tap on that row does. */
  checkboxChanged({ originalEvent }: { type?: string; originalEvent?: Event }, index: number): void {
    const option = this.options?.[index];
    // Callers can pass an index themselves, so a row that is missing or disabled is turned away
    // here too, without an event.
    if (!option || option.checkboxInputs?.disabled) return;
    // With boxes and row 1 chosen, a tap on row 1 gives false and index -1, and a tap on row 2
    // gives true and index 2. Radio buttons and icon rows stay chosen when tapped again, and still
    // emit.
    const checked = this.isRadio || Boolean(this.rightIcon) || index !== this.selectedIndex;
    this.selectedIndex = checked ? index : -1;
    this.optionSelected.emit({ key: option.key, value: option.value, checked, index, originalEvent });
  }

  protected override lvOnChanges(changes: Changes): void {
    // Only new options get here, so other inputs can change without losing the choice. A
    // `selectedIndex` in the same change wins, even -1, unless it is undefined. Otherwise the
    // first checked row is taken, or -1 if there is none or `options` is undefined.
    if (changes['options'] && changes['selectedIndex']?.currentValue === undefined)
      this.selectedIndex = this.options?.findIndex(({ checkboxInputs }) => checkboxInputs?.checked) ?? -1;
  }
}
