import { afterNextRender, Component, ElementRef, inject, Injector, Input, ViewChild } from '@angular/core';
import { DeviceService } from '#core/device/device-service';
import { AppUtils } from '#core/market/app-utils';
import type { Changes } from '../../../primitives/core/changes';
import { behaviourOf } from '../../../primitives/input/behaviours';
import { InputField } from '../../../primitives/input/input';
import { patternIn } from '../../../primitives/text-entry/pattern';
import { AlertingWidget } from '../../content/tooltip-001/alerting';
import { Tooltip001 } from '../../content/tooltip-001/tooltip-001';
import { basics } from '../../core/basics';

/** What is typed, and what stands around it. The control says what each means. */
type InputConfiguration = Readonly<
  Pick<
    InputField,
    | 'fixedPoint'
    | 'hintMsg'
    | 'innerIconName'
    | 'inputMode'
    | 'isFromCalendar'
    | 'isReadonly'
    | 'prefix'
    | 'restrictType'
    | 'specialCharacter'
    | 'valueType'
  >
>;

type FieldEvent =
  'focusOut' | 'iconClicked' | 'invalidValue' | 'labelClicked' | 'onEnterPress' | 'valueChanged';

/**
 * A field to type in, of both generations; the variation says what is typed, as the control's does. Under it or
 * in its place stands one that shows what was chosen elsewhere: a tap on that reports "labelClicked".
 */
@Component({
  selector: 'lumora-widget-basic-v2-input, lumora-widget-basic-input',
  imports: [basics, InputField, Tooltip001],
  template: `
    <div class="lv-options" [class.focused]="isFocused" [class.failed]="showErrorMsg" [lumoraAria]="a11yAria">
      <div class="lv-stack" [class.lumorav2-disabled-input]="disabled">
        @if (showDefaultDesc) {
          <lumora-uiux-v2-label
            *shows="field('defaultDesc', 'lbl4')"
            class="field-box"
            variation="neutral"
            [contentValue]="defaultDesc"
            [lumoraUiuxActionClickDisable]="disabled || mutes('lbl4')"
            (lumoraUiuxActionClick)="beginTyping()"
          />
          @if (showErrorMsg) {
            <p class="entry-message" data-status="error" role="alert">{{ errorMsg }}</p>
          }
        } @else {
          <lumora-uiux-v2-input
            *shows="field('inputList', 'input1')"
            [variation]="variation"
            [titleText]="titleText || placeholder"
            [placeholder]="placeholder"
            [value]="value"
            [maxLimit]="maxLimit"
            [isDisabled]="disabled"
            [isError]="showErrorMsg || isShowErrorMsg || isRefused"
            [errorMsg]="errorMsg"
            [valueType]="inputList?.valueType"
            [inputMode]="inputList?.inputMode"
            [restrictType]="inputList?.restrictType"
            [fixedPoint]="inputList?.fixedPoint"
            [isReadonly]="inputList?.isReadonly"
            [prefix]="inputList?.prefix"
            [specialCharacter]="inputList?.specialCharacter"
            [hintMsg]="inputList?.hintMsg"
            [innerIconName]="inputList?.innerIconName"
            [isFromCalendar]="inputList?.isFromCalendar"
            (valueChange)="valueChanged($event)"
            (focusOut)="focusOut($event)"
            (keydown.enter)="onEnterPress($event)"
            (iconClicked)="report('iconClicked')"
          />
        }
      </div>
      @if (has('dropdownTitle') || has('dropdownValue')) {
        <div
          class="field-box"
          [class.failed]="errorHint"
          [taps]="disabled ? undefined : tap('labelClicked', 'dropdown')"
        >
          <div class="lv-fill">
            <lumora-uiux-v2-label
              *shows="field('dropdownTitle', 'lbl1')"
              [contentValue]="dropdownTitle"
              [variation]="dropdownTitleVariation || (has('dropdownValue') ? 'small-neutral' : 'neutral')"
            />
            <lumora-uiux-v2-label
              *shows="field('dropdownValue', 'lbl2')"
              [contentValue]="dropdownValue"
              [variation]="dropdownValueVariation"
            />
          </div>
          <lumora-uiux-v2-image-loader-component
            *shows="field('dropdownIcon', 'img-ldr1')"
            [src]="dropdownIcon"
            [variation]="dropdownIconSize || 'small'"
            [color]="dropdownIconColor"
          />
        </div>
      }
    </div>
    @if (has('errorHint')) {
      <div class="entry-message" data-status="error" role="alert">
        <lumora-uiux-v2-image-loader-component
          *shows="field('errorHintImg', 'img-ldr2')"
          [src]="errorHintImg"
          [variation]="errorHintImgVariation || 'xsmall'"
          [color]="errorHintImgColor || 'negative'"
        />
        <lumora-uiux-v2-label
          *shows="field('errorHint', 'lbl3')"
          [contentValue]="errorHint"
          [variation]="errorHintVariation"
        />
      </div>
    }
    @if (alertMsg) {
      <lumora-widget-basic-tooltip-template-001
        [content]="alertMsg"
        [enableHtml]="enableHtml"
        [showAlertBox]="showAlertBox"
        [boxCssClass]="boxCssClass"
        [arrowCssClass]="arrowCssClass"
        [crossCssClass]="crossCssClass"
        [layoutCssClass]="tooltipLayoutCssClass"
        [a11yUIUXAria]="ariasOf('tooltipA11yUIUXAria')"
        (events)="hearBubble($event)"
      />
    }
  `,
  styles: `
    .field-box {
      display: flex;
      align-items: center;
      padding-top: var(--space-2);
    }

    .focused .field-box {
      border-color: var(--action);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    .field-box.failed,
    .failed .field-box {
      border-color: var(--bad);
      box-shadow: inset 0 0 0 1px var(--bad);
    }
  `,
})
export class InputWidget extends AlertingWidget<FieldEvent> {
  /** The field is there while this is, if only as an empty record. */
  @Input() inputList?: InputConfiguration;
  /** Names the field; without it the placeholder does. */
  @Input() titleText?: string;
  @Input() placeholder?: string;
  /** Follows what the customer types. */
  @Input() value?: string;
  @Input() maxLength?: number | string;
  @Input() disabled?: boolean;
  /** A text that does not match is reported as "invalidValue" to a page that hears of those. */
  @Input() regExp?: string;
  /** What is wrong with the text. It also shows once a text that does not match is left. */
  @Input() errorMsg?: string;
  /** The page has found the text wrong; either generation has its name for that. */
  @Input() isShowErrorMsg?: boolean;
  @Input() showErrorMsg?: boolean;
  /** Marks the field as the one that the customer is at. */
  @Input() isFocused?: boolean;
  /** Stands in the field's place until it is tapped. */
  @Input() defaultDesc?: string;
  @Input() showDefaultDesc?: boolean;
  /** The value that the page gives is an amount, and is grouped. */
  @Input() dynCurFormating?: boolean;
  /** Turning true, it empties the field. */
  @Input() clearValue?: boolean;
  /** Turning true, it moves the field clear of where the keyboard will be. */
  @Input() dynamicInput?: boolean;
  /** On an iPhone that waits until the keyboard comes. */
  @Input() moveKeyboardByListener?: boolean;
  /** What is to be chosen, and what was. */
  @Input() dropdownTitle?: string;
  @Input() dropdownTitleVariation?: string;
  @Input() dropdownValue?: string;
  @Input() dropdownValueVariation?: string;
  @Input() dropdownIcon?: string;
  @Input() dropdownIconSize?: string;
  @Input() dropdownIconColor?: string;
  /** What is wrong with the choice, and its icon. */
  @Input() errorHint?: string;
  @Input() errorHintVariation?: string;
  @Input() errorHintImg?: string;
  @Input() errorHintImgVariation?: string;
  @Input() errorHintImgColor?: string;
  /** The bubble's message is markup. */
  @Input() enableHtml?: boolean;
  /** Further classes of the bubble. */
  @Input() crossCssClass?: string;
  @Input() tooltipLayoutCssClass?: string;

  protected override readonly hookKey = 'input';

  @ViewChild(InputField) private readonly box?: InputField;
  private wasLeft = false;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly utils = inject(AppUtils);
  private readonly isIphone = inject(DeviceService).getDeviceInfo().deviceType === 'iOS';

  get isValid(): boolean {
    // Patterns are written for the bank's notation, whatever the market's is.
    const amount = behaviourOf(this.variation)?.isAmount && this.utils.readTyped(this.value);
    return patternIn(this.regExp).test(amount ?? this.value ?? '');
  }

  protected get maxLimit(): number | undefined {
    return Number(this.maxLength) || undefined;
  }

  protected get isRefused(): boolean {
    return this.wasLeft && Boolean(this.value) && !this.isValid;
  }

  override lvDataChange({ value, clearValue, dynamicInput }: Changes): void {
    if (value && this.value && this.dynCurFormating)
      this.value = this.utils.amountDecorator(this.value, false);
    if (clearValue?.currentValue) this.value = '';
    if (dynamicInput?.currentValue && !(this.isIphone && this.moveKeyboardByListener))
      this.onceDrawn(() => this.host.scrollIntoView({ block: 'center' }));
  }

  override lvOnDestroy(): void {
    if (this.inputList?.valueType === 'password') this.value = '';
  }

  protected beginTyping(): void {
    this.showDefaultDesc = false;
    this.onceDrawn(() => this.box?.focusInputElement());
  }

  protected valueChanged(value: string): void {
    this.value = value;
    this.wasLeft = false;
    // A page that heard of neither would go on with a text that is no longer there.
    this.report(
      !this.isValid && this.hears('invalidValue') ? 'invalidValue' : 'valueChanged',
      undefined,
      value
    );
  }

  protected focusOut(event: Event): void {
    this.wasLeft = true;
    this.report('focusOut', event, this.value ?? '');
  }

  /** Enter on one of the field's buttons presses that. */
  protected onEnterPress(event: Event): void {
    if (event.target instanceof HTMLInputElement) this.report('onEnterPress', event, this.value ?? '');
  }

  private onceDrawn(action: () => void): void {
    afterNextRender(action, { injector: this.injector });
  }
}
