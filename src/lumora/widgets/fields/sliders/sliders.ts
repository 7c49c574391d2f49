import { Component, Input } from '@angular/core';
import { OptionSlider, type SliderOption } from '../../../primitives/slider/option-slider';
import { Slider } from '../../../primitives/slider/slider';
import { LumoraWidgetBase } from '../../core/widget-base';

/** An amount between two others: points to redeem, or money. */
@Component({
  selector: 'lumora-widget-basic-redeem-slider, lumora-widget-basic-amount-slider',
  imports: [Slider],
  template: `
    <lumora-uiux-slider
      [class]="hook('slider1')"
      [currentPrefix]="currency"
      [spaces]="isCode ? 1 : 0"
      [redeemMinValue]="minValue"
      [redeemMaxValue]="maxValue"
      [availableValue]="maxValue"
      [stepValue]="stepValue"
      [adjustedValue]="value"
      [slideOnTouch]="slideOnTouch"
      [formatMinValue]="formatMinValue"
      [formatMaxValue]="formatMaxValue"
      [state]="stateOf('value')"
      [sliderAria]="a11yAria"
      (valueChangedEmitter)="report('sliderValueChanged', undefined, (value = $event))"
      (rangeSlideEndEmitter)="report('rangeSlideEnd', undefined, $event)"
    />
  `,
})
export class RedeemSlider extends LumoraWidgetBase<'rangeSlideEnd' | 'sliderValueChanged'> {
  /** Follows the handle. */
  @Input() value?: number | string;
  /** Stands before the amounts. */
  @Input() currency?: string;
  @Input() minValue?: number | string;
  @Input() maxValue?: number | string;
  @Input() stepValue?: number | string;
  /** The texts under the two ends. */
  @Input() formatMinValue?: string;
  @Input() formatMaxValue?: string;
  /** False: a press beside the handle does not fetch it. */
  @Input() slideOnTouch?: boolean;

  protected override readonly hookKey = 'redeem-slider';

  /** A blank follows "HKD", and none "$". */
  protected get isCode(): boolean {
    return /[A-Z]$/.test(this.currency ?? '');
  }
}

/** A share, in percent. */
@Component({
  selector: 'lumora-widget-basic-selection-slider',
  imports: [Slider],
  template: `
    <lumora-uiux-slider
      [class]="classes(hook('slider1'), selectionSliderClass)"
      [redeemMaxValue]="100"
      [availableValue]="availableValue"
      [adjustedValue]="adjustedValue"
      [spaces]="spaces"
      [customCSS]="customCSS"
      [state]="stateOf('adjustedValue')"
      [sliderAria]="a11yAria"
      (valueChangedEmitter)="report('sliderValueChanged', undefined, (adjustedValue = $event))"
      (rangeSlideEndEmitter)="report('rangeSlideEnd', undefined, $event)"
    />
  `,
})
export class SelectionSlider extends LumoraWidgetBase<'rangeSlideEnd' | 'sliderValueChanged'> {
  /** Follows the handle. */
  @Input() adjustedValue?: number | string;
  /** The handle goes no further. */
  @Input() availableValue?: number | string;
  /** The slider's look. */
  @Input() spaces?: number | string;
  @Input() customCSS?: Slider['customCSS'];
  @Input() selectionSliderClass?: string;

  protected override readonly hookKey = 'selection-slider';
}

/** One of a few options that have an order. */
@Component({
  selector: 'lumora-widget-basic-option-slider',
  imports: [OptionSlider],
  template: `
    <lumora-uiux-optionslider
      [class]="classes(hook('slider1'), sliderCssClass)"
      [options]="optionSliderOptions"
      [value]="sliderValue"
      [isValueLblHidden]="isValueLblHidden"
      [isLabelEveryStep]="isLabelEveryStep"
      [showTrackLabel]="showTrackLabel"
      [markFirstValueInvalid]="markFirstValueInvalid"
      [variationtitle]="variationtitle"
      [variationrangestitle]="variationrangestitle"
      [sliderAria]="a11yAria"
      (selectedRange)="selectedRangeValue($event)"
    />
  `,
})
export class OptionSliderWidget extends LumoraWidgetBase<'selectedRangeValue'> {
  @Input() optionSliderOptions?: readonly SliderOption[];
  /** That of the chosen option. */
  @Input() sliderValue?: string | number;
  /** Which names show, and their looks: the control says what each means. */
  @Input() isValueLblHidden?: boolean;
  @Input() isLabelEveryStep?: boolean;
  @Input() showTrackLabel?: boolean;
  @Input() markFirstValueInvalid?: boolean;
  @Input() variationtitle?: string;
  @Input() variationrangestitle?: string;
  @Input() sliderCssClass?: string;

  protected override readonly hookKey = 'option-slider';

  protected selectedRangeValue(option: SliderOption): void {
    this.sliderValue = option.value;
    this.report('selectedRangeValue', undefined, option);
  }
}
