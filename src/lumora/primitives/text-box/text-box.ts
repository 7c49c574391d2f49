import { afterNextRender, Component, EventEmitter, inject, Injector, Input, Output } from '@angular/core';
import { readTyped } from '#base/money';
import type { Kind } from '#core/controls/typing';
import { Button } from '../button/button';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { isBlackListed, type TapLists } from '../core/tap-list';
import type { State } from '../core/uiux-base';
import { colourOf, type Length, textStyle } from '../core/variations';
import type { UiuxActionEvent } from '../directives/action-event';
import { FitText } from '../directives/fit-text';
import { Label } from '../label/label';
import { type BoxTraits, EntryBox, EntryButton } from '../text-entry/parts';
import { amount, type Rule } from '../text-entry/rules';
import { AmountCapableEntry } from '../text-entry/text-entry';

type Part = 'headerText' | 'headerTag' | 'currency' | 'value' | 'valueText' | 'customText' | 'rightBtn';
type TextboxAria = Aria & { readonly [part in Part]?: Aria };

interface ImageButton {
  readonly text?: string;
  readonly btnIcon?: string;
  readonly btnImgSrc?: string;
  readonly buttonAria?: Aria;
}

/** The smaller text size, in parts of the larger. */
const reduced = 0.76;

/** A large value, usually an amount. It is a box all along, so that the tap on it opens the phone's keyboard. */
@Component({
  selector: 'lumora-uiux-v2-textbox',
  imports: [Button, EntryBox, EntryButton, FitText, Label],
  template: `
    @let labelState = waits ? 'shimmer' : 'normal';
    @if (headerText || headerTag) {
      <div class="header">
        <lumora-uiux-v2-label
          [contentValue]="headerText"
          [variation]="(isLocked ? headerReadTxtVariation : headerTextVariation) || 'small-UI-5'"
          [state]="labelState"
          [labelAria]="aria?.headerText"
        />
        @if (headerTag && !waits) {
          <lumora-uiux-v2-label
            [contentValue]="headerTag"
            [variation]="headerTagVariation || 'tiny-strong-tag-info'"
            [labelAria]="aria?.headerTag"
          />
        }
      </div>
    }
    @if (waits) {
      <span class="shimmer"></span>
    } @else {
      <!-- The browser's event would reach the host under the name of the output. -->
      <div class="entry-line" (focusout)="$event.stopPropagation(); leave($event)">
        @if (leftImgBtn) {
          <lumora-uiux-v2-button
            class="lvq-attr-textbox-btn1"
            [class]="leftImgBtnCssClass"
            [text]="leftImgBtn.text"
            [icon]="leftImgBtn.btnIcon"
            [imgSrc]="leftImgBtn.btnImgSrc"
            [width]="imgSize?.width"
            [height]="imgSize?.height"
            [imgState]="imgState"
            [variation]="btnVariation || 'tertiary-small-icon-right'"
            [buttonAria]="leftImgBtn.buttonAria"
            (action)="leftButtonAction.emit($event)"
          />
        }
        @if (currency) {
          <lumora-uiux-v2-label
            class="sign lvq-attr-tbx-lbl-003 lumora-text-box-label"
            [class]="currencyWrapper"
            [id]="id + '-currency'"
            [contentValue]="currency"
            [variation]="prefixVariation || 'base-UI-5'"
            [labelAria]="aria?.currency"
          />
        }
        <span class="value lvq-attr-tbx-lbl-004" [class]="valueCssClass" [style]="valueStyle">
          <input
            #box
            [style.--step]="step"
            [lumoraUiuxFittext]="text + step"
            [entryBox]="traits"
            (input)="take($event)"
            (focus)="enter($event)"
            (keydown.enter)="box.blur()"
          />
        </span>
        @if (customText) {
          <lumora-uiux-v2-label
            class="sign lumora-textbox-input lumora-textbox-input-text"
            variation="base-UI-5"
            [class]="inputCssClass"
            [contentValue]="customText"
            [labelAria]="aria?.customText"
          />
        }
        @if (btnText) {
          <lumora-uiux-v2-button
            [text]="btnText"
            [state]="buttonState"
            [variation]="btnVariation || 'tertiary-small'"
            [buttonAria]="aria?.rightBtn"
            (action)="rightButtonAction.emit($event)"
          />
        } @else if (isEditing && text) {
          <button
            type="button"
            entryButton="c-clear"
            [attr.aria-label]="texts().Btn_Clear"
            (click)="clearInput()"
          ></button>
        }
      </div>
    }
  `,
  styles: `
    .header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-2);
    }

    .value {
      flex: 1;
      min-width: 0;
      font-size: var(--text-xxl);
      font-weight: 600;
    }

    .sign,
    lumora-uiux-v2-button {
      flex: none;
    }
  `,
})
export class TextBox extends AmountCapableEntry {
  /** Names the value; the second look is for a box that cannot be edited. */
  @Input() headerText?: string;
  @Input() headerTextVariation?: string;
  @Input() headerReadTxtVariation?: string;
  /** Beside the header. */
  @Input() headerTag?: string;
  @Input() headerTagVariation?: string;
  /** Before the value. */
  @Input() currency?: string;
  @Input() currencyWrapper?: string;
  @Input() prefixVariation?: string;
  /** The look of the value and of the placeholder. */
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  @Input() placeholderVariation?: string;
  /** After the value, such as its unit. */
  @Input() customText?: string;
  @Input() inputCssClass?: string;
  /** A button before the value, such as one that chooses the currency. */
  @Input() leftImgBtn?: ImageButton;
  @Input() leftImgBtnCssClass?: string;
  @Input() imgSize?: { readonly width?: Length; readonly height?: Length };
  @Input() imgState?: State;
  /** A button after the value; its key is "btn". */
  @Input() btnText?: string;
  @Input() btnState?: State;
  /** The look of both buttons. */
  @Input() btnVariation?: string;
  @Input() uiuxWhitelistedClickEvents?: TapLists;
  /** Another name for `isReadonly`. */
  @Input() set readonly(isReadonly: boolean | undefined) {
    this.isReadonly = isReadonly;
  }
  /** Turning true, it puts the caret into the box. */
  @Input() editMode?: boolean;
  /** A number is left as it is typed, and is not treated as an amount. */
  @Input() bypassKeyup?: boolean;
  /** A box that is left empty stays so; otherwise it takes a placeholder that is a number. */
  @Input() restrictUpdate?: boolean;
  /** A value with more characters than this is drawn smaller. */
  @Input() fontLimiter?: number;
  /** The characters that do not count for that; by default the separators. */
  @Input() spclCharRegx?: RegExp | string;
  /** It shrinks only as far as its room asks, which it does in any case, and not by `fontLimiter`. */
  @Input() adjustFontHeight?: boolean;
  /** The value is still loading, as in the state "shimmer". */
  @Input() showShimmer?: boolean;
  /** Names the box, or each of its parts. */
  @Input('textboxAria') override aria?: TextboxAria;
  /** Whether it is being edited now. */
  @Output() readonly iconClickEvent = new EventEmitter<boolean>();
  @Output() readonly notifyInputClear = new EventEmitter<void>();
  /** Editing has ended with a number, or with nothing. */
  @Output() readonly focusout = new EventEmitter<FocusEvent>();
  @Output() readonly leftButtonAction = new EventEmitter<UiuxActionEvent>();
  @Output() readonly rightButtonAction = new EventEmitter<UiuxActionEvent>();

  private readonly injector = inject(Injector);

  protected get waits(): boolean {
    return this.shimmers || Boolean(this.showShimmer);
  }

  protected get buttonState(): State {
    return isBlackListed(this.uiuxWhitelistedClickEvents, 'btn') ? 'disabled' : this.btnState || 'active';
  }

  protected get valueStyle() {
    return { ...textStyle(this.valueVariation), '--placeholder': colourOf(this.placeholderVariation) };
  }

  protected get step(): number {
    const { length } = this.text.replace(new RegExp(this.spclCharRegx ?? /[\s.,]/, 'g'), '');
    return !this.adjustFontHeight && length > (this.fontLimiter ?? Infinity) ? reduced : 1;
  }

  protected override get kind(): Kind {
    return !this.valueType || super.kind === 'number' || super.kind === 'tel' ? 'amount' : super.kind;
  }

  protected override get rules(): readonly Rule[] {
    return this.kind === 'amount' && !this.bypassKeyup
      ? [amount(this.notationOf(this.currency))]
      : super.rules;
  }

  protected override get boxAria(): Aria {
    const given = this.aria?.value ?? this.aria?.valueText ?? this.aria;
    return { ...given, ariaLabel: given?.ariaLabel || this.headerText || this.currency };
  }

  protected override get traits(): BoxTraits {
    return { ...super.traits, describedBy: this.currency && `${this.id}-currency` };
  }

  override clearInput(): void {
    super.clearInput();
    if (!this.isLocked) this.notifyInputClear.emit();
  }

  protected override lvOnChanges({ editMode }: Changes): void {
    if (editMode?.currentValue && !this.isEditing)
      afterNextRender(() => this.focusInputElement(), { injector: this.injector });
  }

  protected override enter(event: FocusEvent): void {
    const { isEditing: was } = this;
    super.enter(event);
    if (this.isEditing !== was) this.iconClickEvent.emit(true);
  }

  protected override finish(event: FocusEvent): void {
    const isNumber = (text?: string) => readTyped(text, this.notationOf(this.currency)) !== undefined;
    this.iconClickEvent.emit(false);
    if (!this.text && !this.restrictUpdate && isNumber(this.placeholder)) this.change(this.placeholder ?? '');
    if (!this.text || isNumber(this.text)) this.focusout.emit(event);
  }
}
