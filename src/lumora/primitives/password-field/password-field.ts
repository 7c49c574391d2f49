import { Component, Input } from '@angular/core';
import type { Kind } from '#core/controls/typing';
import type { Aria } from '../core/aria';
import { ClickElseWhere } from '../directives/click-elsewhere';
import { type BoxTraits, EntryBox, EntryButton, EntryMessage } from '../text-entry/parts';
import { limited, type Rule } from '../text-entry/rules';
import { TextEntry } from '../text-entry/text-entry';

/** A masked text, which its eye shows and hides. */
@Component({
  selector: 'lumora-uiux-password-field',
  imports: [ClickElseWhere, EntryBox, EntryButton, EntryMessage],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <div class="field-box" [class.untitled]="!titleText" (focusout)="leave($event)">
        <!-- A spelling service must not get the text while it shows. -->
        <input
          #box
          spellcheck="false"
          autocorrect="off"
          autocapitalize="off"
          [entryBox]="traits"
          (input)="take($event)"
          (focus)="enter($event)"
        />
        @if (titleText) {
          <label [for]="id">{{ titleText }}</label>
        }
        <button
          type="button"
          [entryButton]="passwordIcon || (isPlain ? 'c-eye-off' : 'c-eye')"
          [size]="passwordIconVariation"
          [color]="iconColor"
          [disabled]="traits.disabled"
          [attr.aria-label]="texts().Btn_ShowPassword"
          [attr.aria-pressed]="isPlain"
          [enableClick]="enableGlobalClick"
          (click)="isPlain = !isPlain"
          (lumoraUiuxClickElseWhere)="isPlain = false"
        ></button>
      </div>
      <entry-message status="error" [id]="id + '-message'" [text]="errorMsg" />
    }
  `,
})
export class PasswordField extends TextEntry {
  /** Names the field. */
  @Input() titleText?: string;
  /** What is wrong, while something is. */
  @Input() errorMsg?: string;
  /** At most this many characters. */
  @Input() maxLimit?: number;
  /** In place of the eye, and its size and colour. */
  @Input() passwordIcon?: string;
  @Input() passwordIconVariation?: string;
  @Input() iconColor?: string;
  /** A tap anywhere but on the eye masks the text again. */
  @Input() enableGlobalClick?: boolean = true;
  /** Names the field, in place of its title. */
  @Input('inputAria') override aria?: Aria;

  protected isPlain = false;

  protected override get kind(): Kind {
    return this.isPlain ? 'text' : 'password';
  }

  protected override get rules(): readonly Rule[] {
    return [...super.rules, limited(this.maxLimit)];
  }

  protected override get traits(): BoxTraits {
    return { ...super.traits, invalid: Boolean(this.errorMsg), describedBy: `${this.id}-message` };
  }
}
