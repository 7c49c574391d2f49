import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Kind } from '#core/controls/typing';
import type { Aria } from '../core/aria';
import { colourOf, textStyle } from '../core/variations';
import { ActionClick } from '../directives/action-click';
import { FitText } from '../directives/fit-text';
import { Icon } from '../icon/icon';
import { Image } from '../image/image';
import { Label } from '../label/label';
import { EntryBox } from '../text-entry/parts';
import { amount, type Rule } from '../text-entry/rules';
import { AmountCapableEntry } from '../text-entry/text-entry';

/**
 * The first generation's amount: a text fitted to its room until it is tapped. The box lies over it unseen, since
 * a phone opens its keyboard only for the very element that was tapped.
 */
@Component({
  selector: 'lumora-uiux-amount-field',
  imports: [ActionClick, EntryBox, FitText, Icon, Image, Label],
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else {
      <div class="entry-line">
        @if (currency) {
          <span
            class="currency"
            [class.changeable]="currencyChangable"
            [style.background]="ground"
            [lumoraUiuxActionClickDisable]="isLocked || !(currencyChangable || showDownIcon)"
            (lumoraUiuxActionClick)="currencyClicked.emit(currency)"
          >
            @if (imgSrc) {
              <lumora-uiux-image variation="xsmall-round" [image]="imgSrc" />
            }
            <lumora-uiux-label [contentValue]="currency" [variation]="currencyLblVariantion" />
            @if (showDownIcon) {
              <lumora-uiux-image-loader-component src="c-chevron-down" variation="xsmall" />
            }
          </span>
        }
        <span class="amount" [class.shown]="text && !isEditing" [style]="style">
          <lumora-uiux-label
            aria-hidden="true"
            [contentValue]="text"
            [lumoraUiuxFittext]="text"
            [extraCondition]="!icon"
          />
          <input
            #box
            [entryBox]="traits"
            [lumoraUiuxFittext]="text"
            [extraCondition]="!icon"
            (input)="take($event)"
            (focus)="enter($event)"
            (blur)="leave($event)"
          />
        </span>
        @if (icon) {
          <lumora-uiux-image-loader-component color="tap" variation="small" [src]="icon" />
        }
      </div>
    }
  `,
  styles: `
    .currency {
      display: flex;
      flex: none;
      align-items: center;
      gap: var(--space-2);
      min-height: var(--touch);
      border-radius: var(--touch);
    }

    .changeable {
      padding-inline: var(--space-3);
    }

    .amount {
      position: relative;
      flex: 1;
      min-width: 0;
      font-size: var(--text-xxl);
      font-weight: 600;
    }

    .amount:not(.shown) > lumora-uiux-label {
      display: none;
    }

    .shown > input {
      position: absolute;
      inset: 0;
      opacity: 0;
    }
  `,
})
export class AmountField extends AmountCapableEntry {
  /** The look of the amount. */
  @Input() valueVariantion?: string;
  /** The currency's code, before the amount. */
  @Input() currency?: string;
  @Input() currencyLblVariantion?: string;
  /** The currency takes taps, and stands on a ground of the colour `imgBtnBgcolor`. */
  @Input() currencyChangable?: boolean;
  @Input() imgBtnBgcolor?: string;
  /** A picture before the currency. */
  @Input() imgSrc?: string;
  /** An arrow after it. */
  @Input() showDownIcon?: boolean;
  /** After the amount, which then keeps its size. */
  @Input() icon?: string;
  /** At most this many digits before the decimal sign. */
  @Input() maxLimit?: number;
  /** Names the amount. */
  @Input('inputAria') override aria?: Aria;
  /** The currency that showed when it was tapped. */
  @Output() readonly currencyClicked = new EventEmitter<string>();

  protected get style() {
    return textStyle(this.valueVariantion);
  }

  protected get ground(): string {
    return this.currencyChangable ? (colourOf(this.imgBtnBgcolor) ?? 'var(--neutral-soft)') : 'transparent';
  }

  protected override get kind(): Kind {
    return 'amount';
  }

  protected override get rules(): readonly Rule[] {
    return [amount(this.notationOf(this.currency), this.maxLimit)];
  }

  protected override get boxAria(): Aria {
    return { ...this.aria, ariaLabel: this.aria?.ariaLabel || this.currency };
  }
}
