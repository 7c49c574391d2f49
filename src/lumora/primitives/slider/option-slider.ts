import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { textStyle } from '../core/variations';
import type { Scale } from './scale';
import { SliderTrack } from './track';

export interface SliderOption {
  readonly value: string | number;
  /** What it is called; else its value. */
  readonly label?: string;
}

/** Of the track behind the handle, from its start to its end, and of the rest. */
interface TrackColours {
  readonly start: string;
  readonly end: string;
  readonly background: string;
}

/** One of a few options that have an order, such as the terms of a loan. */
@Component({
  selector: 'lumora-uiux-optionslider',
  imports: [SliderTrack],
  template: `
    @let isInvalid = markFirstValueInvalid && place === 0;
    @if (!isValueLblHidden) {
      <p
        class="lv-figure value"
        aria-hidden="true"
        [class.invalid]="isInvalid"
        [style]="textStyle(variationtitle)"
      >
        {{ labels[place] }}
      </p>
    }
    <lumora-slider-track
      [class.invalid]="isInvalid"
      [style.--track-done]="gradient"
      [style.--track-rest]="trackGradientColors?.background"
      [scale]="scale"
      [value]="place"
      [rounds]="true"
      [name]="aria?.ariaLabel || [minLabel || labels[0], maxLabel || labels.at(-1)].join(' – ')"
      [valueText]="labels[place]"
      [disabled]="state === 'disabled'"
      (slid)="slide($event)"
      (settled)="settle($event)"
    />
    @if (showTrackLabel || isLabelEveryStep) {
      <div class="marks" aria-hidden="true" [class.round]="isLabelEveryStep">
        @for (label of labels; track $index) {
          <span [class.passed]="$index <= place"></span>
        }
      </div>
      <div class="lv-note labels" aria-hidden="true" [style]="textStyle(variationrangestitle)">
        @for (label of endLabels; track $index) {
          @if (isLabelEveryStep || $first || $last) {
            <span>{{ label }}</span>
          }
        }
      </div>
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

    lumora-slider-track {
      color: var(--action);
    }

    .invalid {
      color: var(--ink-soft);
    }

    .marks,
    .labels {
      display: flex;
      justify-content: space-between;
    }

    .marks > span::before {
      width: 2px;
      height: 0.375rem;
      background: var(--line);
      content: '';
    }

    .marks > .passed::before {
      background: var(--action);
    }

    .marks.round > span::before {
      width: 0.375rem;
      border-radius: 50%;
    }

    /* As wide as the handle, so that each has its middle under a stop; what is longer spills over. */
    span {
      display: flex;
      justify-content: center;
      width: 1.75rem;
      white-space: nowrap;
    }

    .labels > span:is(:first-child, :last-child) {
      justify-content: flex-start;
    }

    .labels > span:last-child {
      flex-direction: row-reverse;
    }
  `,
})
export class OptionSlider extends LumoraUiuxBase {
  /** From the left to the right. */
  @Input() options?: readonly SliderOption[];
  /** That of the chosen option. */
  @Input() value?: string | number;
  /** The chosen option is not named above the track. */
  @Input() isValueLblHidden?: boolean;
  /** The two ends are named under it. */
  @Input() showTrackLabel?: boolean;
  /** All options are. */
  @Input() isLabelEveryStep?: boolean;
  /** In place of the names of the two ends: with one of these, the other end has none of its own. */
  @Input() minLabel?: string;
  @Input() maxLabel?: string;
  @Input() trackGradientColors?: TrackColours;
  /** The first option stands for no choice, and is grey. */
  @Input() markFirstValueInvalid?: boolean;
  /** The look of the name above the track, and of those under it. */
  @Input() variationtitle?: string;
  @Input() variationrangestitle?: string;
  /** Names it; else its two ends do. */
  @Input('sliderAria') override aria?: Aria;
  /** The option at which the customer let go. */
  @Output() readonly selectedRange = new EventEmitter<SliderOption>();
  /** Its value; none where the option stands for no choice. */
  @Output() readonly valueChange = new EventEmitter<SliderOption['value'] | undefined>();

  protected readonly textStyle = textStyle;

  protected get labels(): string[] {
    return this.options?.map(({ label, value }) => label ?? String(value)) ?? [];
  }

  protected get gradient(): string | undefined {
    const { trackGradientColors: colours } = this;
    return colours && `linear-gradient(to right, ${colours.start}, ${colours.end})`;
  }

  protected get endLabels(): string[] {
    const { labels, minLabel, maxLabel } = this;
    if (!minLabel && !maxLabel) return labels;
    return [minLabel ?? '', ...labels.slice(1, -1), maxLabel ?? ''];
  }

  protected get place(): number {
    return Math.max(this.options?.findIndex(({ value }) => String(value) === String(this.value)) ?? 0, 0);
  }

  protected get scale(): Scale {
    const max = Math.max(this.labels.length - 1, 0);
    return { min: 0, max, available: max, step: 1 };
  }

  protected slide(place: number): void {
    this.value = this.options?.[place]?.value;
  }

  /** A track whose options have not come can be touched, too. */
  protected settle(place: number): void {
    const option = this.options?.[place];
    if (!option) return;
    this.selectedRange.emit(option);
    this.valueChange.emit(this.markFirstValueInvalid && place === 0 ? undefined : option.value);
  }
}
