import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showAmount } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, vocabulary } from '../core/variations';
import type { Scale } from './scale';
import { type HandleStyles, SliderTrack } from './track';

/** Providers write numbers as texts, too. */
type Figure = number | string;

const isBare = vocabulary({ bare: true });

/** An amount between two others. The variation names the colour; `bare` leaves showing the values to the host. */
@Component({
  selector: 'lumora-uiux-v2-slider, lumora-uiux-slider',
  imports: [SliderTrack],
  template: `
    @if (shimmers) {
      <div class="shimmer"></div>
    } @else {
      @if (showsValue) {
        <p class="lv-figure value" aria-hidden="true">{{ displayValue }}</p>
      }
      <lumora-slider-track
        [style.color]="colour"
        [scale]="scale"
        [value]="value"
        [name]="aria?.ariaLabel || ends.join(' – ')"
        [valueText]="displayValue"
        [disabled]="state === 'disabled'"
        [onlyByHandle]="slideOnTouch === false"
        [dot]="customCSS?.internalHandleStyles"
        (slid)="valueChangedEmitter.emit((adjustedValue = $event))"
        (settled)="rangeSlideEndEmitter.emit($event)"
      />
      @if (showsValue || formatMinValue || formatMaxValue) {
        <div class="lv-note ends" aria-hidden="true">
          <span>{{ ends[0] }}</span>
          <span>{{ ends[1] }}</span>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .value {
      font-size: var(--text-l);
      text-align: center;
    }

    .ends {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      column-gap: var(--space-4);
    }

    .ends > :last-child {
      margin-inline-start: auto;
    }

    .shimmer {
      height: 0.375rem;
      margin-block: calc(var(--touch) / 2);
    }
  `,
})
export class Slider extends LumoraUiuxBase {
  /** The value. A host writes the new one back into what it binds. */
  @Input() adjustedValue?: Figure;
  /** The values at the two ends; without them 0 and 100. */
  @Input() redeemMinValue?: Figure;
  @Input() redeemMaxValue?: Figure;
  /** The handle goes no further. */
  @Input() availableValue?: Figure;
  /** Values are lowered to whole steps from the minimum. */
  @Input() stepValue?: Figure;
  /** Stands before the value. */
  @Input() currentPrefix?: string;
  /** So many spaces stand between the two. */
  @Input() spaces?: Figure;
  /** The texts under the two ends, in place of their values. */
  @Input() formatMinValue?: string;
  @Input() formatMaxValue?: string;
  /** False: a press beside the handle does not fetch it. */
  @Input() slideOnTouch?: boolean;
  /** A dot in the handle, in place of its lines. */
  @Input() customCSS?: { readonly internalHandleStyles?: HandleStyles };
  /** Names it; else its two ends do. */
  @Input('sliderAria') override aria?: Aria;
  /** Every new value, the last one too. */
  @Output() readonly valueChangedEmitter = new EventEmitter<number>();
  /** The value at which the customer let go. */
  @Output() readonly rangeSlideEndEmitter = new EventEmitter<number>();

  private readonly market = inject(AppUtils);

  protected get scale(): Scale {
    const max = Number(this.redeemMaxValue ?? 100) || 0;
    return {
      min: Number(this.redeemMinValue) || 0,
      max,
      available: Math.min(Number(this.availableValue ?? max) || 0, max),
      step: Number(this.stepValue) || 0,
    };
  }

  protected get value(): number {
    return Number(this.adjustedValue ?? this.scale.min) || 0;
  }

  protected get showsValue(): boolean {
    return !isBare(this.look);
  }

  protected get displayValue(): string {
    return this.written(this.value);
  }

  protected get ends(): readonly string[] {
    const { min, max } = this.scale;
    return [this.formatMinValue || this.written(min), this.formatMaxValue || this.written(max)];
  }

  protected get colour(): string {
    return colourOf(this.look) ?? 'var(--action)';
  }

  private written(value: number): string {
    const prefix = (this.currentPrefix ?? '') + '\u00a0'.repeat(Number(this.spaces) || 0);
    return prefix + showAmount(value, this.market.format, Number.isInteger(value) ? 0 : 2);
  }
}
