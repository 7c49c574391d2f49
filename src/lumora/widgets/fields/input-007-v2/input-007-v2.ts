import { Component, inject, Input } from '@angular/core';
import { currencyDecimals, decimalsOf, readTyped, showAmount, type Signs } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import type { State } from '../../../primitives/core/uiux-base';
import { TextBox } from '../../../primitives/text-box/text-box';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** The payload of "valueChanged". Both texts are the same amount, in the market's notation. */
interface AmountChange {
  /** As it was typed, without the signs that group it. */
  readonly inputValue: string;
  /** As it shows now. */
  readonly formatedValue: string;
  /** The customer has only just come to the box. */
  readonly isFromFocusIn: boolean;
  /** Of a widget that has an `id`: that, and the typed text again. */
  readonly id?: string;
  readonly value?: string;
}

/** A large amount to type, between messages. With a `defaultDesc` it opens only when that is tapped. Disabled, it still shows. */
@Component({
  selector: 'lumora-widget-basic-v2-input-temp-007',
  imports: [basics, TextBox],
  template: `
    @if (has('defaultDesc') && !isOpened && !formatedValue) {
      <div
        class="entry-line"
        [lumoraUiuxActionClickDisable]="disableComponent || mutes('default-container')"
        (lumoraUiuxActionClick)="showMainLayout()"
      >
        <lumora-uiux-v2-label
          *shows="field('defaultDesc', 'lbl-default')"
          [contentValue]="defaultDesc"
          [variation]="defaultDescVariantion || 'secondary-neutral'"
        />
      </div>
    } @else {
      <div class="lv-stack" [lumoraAria]="a11yAria">
        <lumora-uiux-v2-label
          *shows="field('titleText', 'lbl1')"
          class="lv-title"
          [contentValue]="titleText"
          [variation]="titleTextVariation"
        />
        @for (message of rowsOf(preMessages); track $index) {
          <lumora-uiux-v2-label
            class="lv-note"
            [class]="hook('lbl2', $index)"
            [contentValue]="message"
            [variation]="preMsgVariation?.[$index]"
            [state]="stateOf('preMessages')"
            [labelAria]="ariaOf('preMsg', $index)"
          />
        }
        <div class="lv-row">
          <lumora-uiux-v2-textbox
            class="lv-fill"
            [class]="hook('txt1')"
            [currency]="currency"
            [placeholder]="placeholder"
            [fixedPoint]="decimals"
            [thousandSeparator]="thousandSeparator"
            [decimalSeparator]="decimalSeparator"
            [restrictUpdate]="true"
            [isReadonly]="disableComponent"
            [editMode]="isOpened"
            [state]="stateOf('formatedValue')"
            [textboxAria]="ariaOf('formatedValue') ?? { ariaLabel: titleText || defaultDesc }"
            [(value)]="formatedValue"
            (focusIn)="textboxFocusin($event)"
            (focusOut)="textboxFocusout($event)"
            (notifyInputClear)="report('notifyInputClear')"
          />
          <lumora-uiux-v2-image-loader-component
            *shows="field('dropdownIcon', 'img-ldr2', { state: dropdownIconState })"
            [src]="dropdownIcon"
            [color]="dropdownIconColor"
            [variation]="dropdownIconVariaton"
            [specificImageFolder]="dropdownIconImageFolder"
            [adjustColor]="adjustColor"
            [isTouchTargetSupport]="true"
            [taps]="disableComponent ? undefined : tap('dropdownClicked', 'img-ldr2')"
          />
        </div>
        <div class="lv-cluster lv-note">
          <lumora-uiux-v2-label
            *shows="field('textValuePreText', 'lbl3')"
            [contentValue]="textValuePreText"
            [variation]="textValuePreTextVariation"
          />
          @if (has('textValueLeft') || has('textValueImage') || has('textValueRight')) {
            <div class="lv-cluster" [lumoraAria]="a11yAria?.completeText">
              <lumora-uiux-v2-label
                *shows="field('textValueLeft', 'lbl4')"
                [contentValue]="textValueLeft"
                [variation]="textValueLeftVariation"
              />
              <lumora-uiux-v2-image-loader-component
                *shows="field('textValueImage', 'img-ldr1')"
                [src]="textValueImage"
                [variation]="textValueImageVariation || 'xsmall'"
                [color]="textValueIconColor"
              />
              <lumora-uiux-v2-label
                *shows="field('textValueRight', 'lbl5')"
                [contentValue]="textValueRight"
                [variation]="textValueRightVariation"
              />
            </div>
          }
        </div>
        <div class="lv-note" aria-live="polite">
          @for (message of rowsOf(messages); track $index) {
            <lumora-uiux-v2-label
              [class]="hook('lbl-msg', $index)"
              [contentValue]="message"
              [variation]="msgVariation?.[$index]"
              [state]="stateOf('messages')"
              [labelAria]="ariaOf('msg', $index)"
            />
          }
        </div>
      </div>
    }
  `,
})
export class Input007V2 extends LumoraWidgetBase<'dropdownClicked' | 'notifyInputClear' | 'valueChanged'> {
  /** What it says until it is opened. */
  @Input() defaultDesc?: string;
  @Input() defaultDescVariantion?: string;
  @Input() titleText?: string;
  @Input() titleTextVariation?: string;
  /** Above the amount, and the look of each. */
  @Input() preMessages?: readonly string[];
  @Input() preMsgVariation?: readonly string[];
  /** Under the amount, and the look of each. */
  @Input() messages?: readonly string[];
  @Input() msgVariation?: readonly string[];
  /** The amount as it stands in the box. */
  @Input() formatedValue?: string;
  @Input() placeholder?: string;
  @Input() currency?: string;
  /** In place of the currency's decimals and the market's signs. */
  @Input() fixedPoint?: number | string;
  @Input() thousandSeparator?: string;
  @Input() decimalSeparator?: string;
  /** The decimals stay as they were typed, and are not filled up. */
  @Input() keptInputValue?: boolean;
  /** A box that was empty all along is reported, too. */
  @Input() bypassDefaultValue?: boolean;
  /** Tells several amounts of a page apart. */
  @Input() id?: string;
  /** A line under the amount, such as a rate: a lead, and two texts around an icon. */
  @Input() textValuePreText?: string;
  @Input() textValuePreTextVariation?: string;
  @Input() textValueLeft?: string;
  @Input() textValueLeftVariation?: string;
  @Input() textValueImage?: string;
  @Input() textValueImageVariation?: string;
  @Input() textValueIconColor?: string;
  @Input() textValueRight?: string;
  @Input() textValueRightVariation?: string;
  /** With `completeText`, screen readers get those two texts as one. */
  @Input() override a11yAria?: Aria & { readonly completeText?: Aria } = undefined;
  /** An icon beside the amount. */
  @Input() dropdownIcon?: string;
  @Input() dropdownIconColor?: string;
  @Input() dropdownIconVariaton?: string;
  @Input() dropdownIconState?: State;
  @Input() dropdownIconImageFolder?: string;
  @Input() adjustColor?: boolean;

  protected override readonly hookKey = 'input-temp-007';
  protected override readonly whitelistKey = 'input007V2WhitelistedClickEvents';
  override readonly staysWhenDisabled = true;
  protected isOpened = false;

  private readonly utils = inject(AppUtils);
  /** While the customer is in the box: what stood there when he came, which is all that the page knows. */
  private heldAmount?: string;

  protected get decimals(): number {
    return Number(this.fixedPoint ?? currencyDecimals(this.currency || this.utils.format.currency));
  }

  /** A provider repeats the old amount with each new rate or message, which must not undo the typing. */
  override lvDataChange({ formatedValue }: Changes): void {
    if (formatedValue && (this.formatedValue ?? '') === this.heldAmount)
      this.formatedValue = formatedValue.previousValue as string | undefined;
  }

  protected showMainLayout(): void {
    this.isOpened = true;
  }

  protected textboxFocusin(event: Event): void {
    this.showMainLayout();
    this.heldAmount = this.formatedValue ?? '';
    if (this.heldAmount || this.bypassDefaultValue) this.tell(event, this.heldAmount, true);
  }

  protected textboxFocusout(event: Event): void {
    const typed = this.formatedValue ?? '';
    const { heldAmount } = this;
    this.heldAmount = undefined;
    this.formatedValue = this.formatValue(typed);
    // A page that did not hear of the emptied box would go on with the amount that was in it.
    if (typed || heldAmount || this.bypassDefaultValue) this.tell(event, typed, false);
  }

  private get signs(): Signs {
    const { thousands, decimal } = this.utils.format;
    return {
      thousands: this.thousandSeparator ?? thousands,
      decimal: this.decimalSeparator || decimal,
    };
  }

  private formatValue(typed: string): string {
    const { signs } = this;
    const amount = readTyped(typed, signs);
    if (!amount) return typed;
    return showAmount(amount, signs, this.keptInputValue ? decimalsOf(amount) : this.decimals);
  }

  private tell(event: Event, text: string, isFromFocusIn: boolean): void {
    const { id, formatedValue = '' } = this;
    const inputValue = text.replaceAll(this.signs.thousands, '');
    const change: AmountChange = { inputValue, formatedValue, isFromFocusIn };
    this.payload = id ? { ...change, id, value: inputValue } : change;
    this.report('valueChanged', event);
  }
}
