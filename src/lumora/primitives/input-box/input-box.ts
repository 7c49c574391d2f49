import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { Label } from '../label/label';
import { type BoxTraits, EntryBox, EntryButton } from '../text-entry/parts';
import { limited, type Rule } from '../text-entry/rules';
import { TextEntry } from '../text-entry/text-entry';

/** A short message, with a cross that clears it and a count of its characters. */
@Component({
  selector: 'lumora-uiux-v2-input-box',
  imports: [EntryBox, EntryButton, Label],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <div class="field-box" [class.untitled]="!titleText" (focusout)="leave($event)">
        <input #box [entryBox]="traits" (input)="take($event)" (focus)="enter($event)" />
        @if (titleText) {
          <label [for]="id">{{ titleText }}</label>
        }
        @if (text && !isLocked) {
          <button
            type="button"
            [entryButton]="clearIcon || 'c-clear'"
            [attr.aria-label]="aria?.clearIconAria?.ariaLabel || texts().Btn_Clear"
            (click)="clearInput(); cleared.emit($event)"
          ></button>
        }
      </div>
      @if (maxlength) {
        <div class="entry-message" [class.lumora-textbox-active]="isEditing" [id]="id + '-count'">
          <lumora-uiux-v2-label
            [contentValue]="text.length + '/' + maxlength"
            [variation]="labelVariationCount"
            [labelAria]="aria?.valueAria"
          />
        </div>
      }
    }
  `,
  styles: `
    .entry-message {
      justify-content: flex-end;
    }

    .lumora-textbox-active {
      color: var(--action);
    }
  `,
})
export class InputBox extends TextEntry {
  /** Names the box. */
  @Input() titleText?: string;
  /** At most this many characters; without it they are not counted. */
  @Input() maxlength?: number;
  /** The look of the count. */
  @Input() labelVariationCount?: string;
  /** In place of the cross. */
  @Input() clearIcon?: string;
  /** Names the box, its cross and its count. */
  @Input('inputBoxAria') override aria?: Aria & { readonly clearIconAria?: Aria; readonly valueAria?: Aria };
  /** The cross was tapped. `valueChange` has told of the empty text before. */
  @Output() readonly cleared = new EventEmitter<MouseEvent>();

  protected override get rules(): readonly Rule[] {
    return [...super.rules, limited(this.maxlength)];
  }

  protected override get boxAria(): Aria {
    return { ...this.aria, ariaLabel: this.aria?.ariaLabel || (this.titleText ? '' : this.placeholder) };
  }

  protected override get traits(): BoxTraits {
    return { ...super.traits, describedBy: this.maxlength ? `${this.id}-count` : undefined };
  }
}
