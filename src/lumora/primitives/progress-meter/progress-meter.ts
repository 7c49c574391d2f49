import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Aria } from '../core/aria';
import { type Percent, percentOf } from '../core/percent';
import { LumoraUiuxBase } from '../core/uiux-base';
import { fillOf, vocabulary } from '../core/variations';
import { type TimedItem, TimedList } from './timed-list';

const radiusOf = vocabulary({ small: 24, medium: 36, large: 64 });

/** A ring that fills. The variation names its colour and `small`, `medium` or `large`. */
@Component({
  selector: 'lumora-uiux-v2-progress-meter, lumora-uiux-progress-meter',
  imports: [TimedList],
  template: `
    <div
      class="ring lvq-attr-prg-mtr-enclosure"
      role="progressbar"
      [class]="meterEnclosureCssClass ?? customClass"
      [class.shimmer]="shimmers"
      [style.--size.px]="2 * radius"
      [style.--hole.px]="2 * (radius - stroke)"
      [attr.aria-label]="aria?.ariaLabel || (enableSpinner ? words().Lbl_Busy : words().Lbl_Progress)"
      [attr.aria-hidden]="shimmers || aria?.ariaHidden"
      [attr.aria-valuenow]="enableSpinner ? null : percent"
      [attr.aria-valuetext]="timerText || null"
    >
      @if (enableSpinner) {
        <span class="spinner" [style.color]="colour" [style.border-width.px]="stroke"></span>
      } @else if (!shimmers) {
        <svg fill="none" [attr.stroke-width]="stroke">
          <circle class="track" cx="50%" cy="50%" [attr.r]="radius - stroke / 2" />
          @if (percent) {
            <circle
              class="filled"
              cx="50%"
              cy="50%"
              pathLength="100"
              [attr.r]="radius - stroke / 2"
              [style.stroke]="colour"
              [style.stroke-dashoffset]="100 - percent"
            />
          }
        </svg>
        <span
          class="lumora-percent lvq-attr-prg-metr-txt-style"
          [class]="[textColorCss, textSizeCss].join(' ')"
        >
          @if (timerText) {
            {{ timerText }}
          } @else if (!hidePercentage) {
            {{ figure }}<span [class.raised]="!showPercentText">%</span>
          }
          @if (progressStatusSubText) {
            <small class="lumora-excess lvq-attr-prg-metr-txt-color">{{ progressStatusSubText }}</small>
          }
        </span>
      }
    </div>
    @if (enableSpinner || !showCirclePrgMeter) {
      @if (progressMeterFooterText) {
        <p>{{ progressMeterFooterText }}</p>
      }
      @if (timerData) {
        <lumora-timed-list
          [items]="timerData"
          [icon]="icon"
          [iconVariation]="iconVariation"
          [iconCssClass]="iconCssClass"
          [successColor]="iconSuccessColor"
          [successName]="aria?.successIcon?.ariaLabel"
          [progressColor]="iconProgressColor"
          [textCssClass]="progressTxtClass"
          [textVariation]="progressTextValVariation"
        />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      justify-items: center;
      gap: var(--space-3);
    }

    .ring {
      position: relative;
      display: grid;
      place-items: center;
      width: var(--size);
      height: var(--size);
      border-radius: 50%;
      font-size: max(var(--text-xs), var(--hole) / 4);
    }

    svg,
    .spinner {
      position: absolute;
      width: 100%;
      height: 100%;
      color: var(--action);
    }

    svg {
      transform: rotate(-90deg);
    }

    .track {
      stroke: var(--line);
    }

    .filled {
      stroke: currentcolor;
      stroke-dasharray: 100;
      stroke-linecap: round;
      transition: stroke-dashoffset var(--calm) var(--ease);
    }

    .lumora-percent {
      max-width: 75%;
      font-weight: 600;
      line-height: var(--leading-tight);
      text-align: center;
    }

    .raised {
      font-size: 0.6em;
      vertical-align: 0.45em;
    }

    small {
      display: block;
      color: var(--ink-soft);
      font-size: var(--text-xs);
      font-weight: 400;
    }

    p {
      font-weight: 600;
      text-align: center;
    }
  `,
})
export class ProgressMeter extends LumoraUiuxBase {
  /** The filled share, by the names of both generations. */
  @Input() circleMeterPercent?: Percent;
  @Input() meterPercent?: Percent;
  /** The ring's outer radius and its thickness, in pixels. */
  @Input() progressRadius?: number | string;
  @Input() strokeWidth?: number | string;
  /** Names the ring's colour, in place of the variation's. */
  @Input() gradientType?: string;
  /** Further classes of the ring, by the names of both generations. */
  @Input() meterEnclosureCssClass?: string;
  @Input() customClass?: string;
  /** The ring is empty inside. */
  @Input() hidePercentage?: boolean;
  /** Shows in place of the share's figure, and may be over 100. */
  @Input() percentageSubTextVal?: Percent;
  /** The per-cent sign stands on the line. */
  @Input() showPercentText?: boolean;
  /** Shows in place of the figure and its sign. */
  @Input() timerText?: string;
  /** A word under the figure. */
  @Input() progressStatusSubText?: string;
  /** Further classes of the figure. */
  @Input() textColorCss?: string;
  @Input() textSizeCss?: string;
  /** Nobody knows how far it has got: it turns. */
  @Input() enableSpinner?: boolean;
  /** Only the ring, without what stands under it. */
  @Input() showCirclePrgMeter?: boolean;
  /** Stands under the ring. */
  @Input() progressMeterFooterText?: string;
  /** Steps under the ring, which are ticked off as their times pass. */
  @Input() timerData?: readonly TimedItem[];
  /** Their icon, and its colours before and after that time. */
  @Input() icon?: string;
  @Input() iconVariation?: string;
  @Input() iconCssClass?: string;
  @Input() iconProgressColor?: string;
  @Input() iconSuccessColor?: string;
  /** The look of their texts. */
  @Input() progressTextValVariation?: string;
  @Input() progressTxtClass?: string;
  /** Names the ring, and under `successIcon` the icon of a step that is done. */
  @Input('progressMeterAria') override aria?: Aria & { readonly successIcon?: Aria };

  protected readonly words = controlWords();

  protected get percent(): number {
    return percentOf(this.circleMeterPercent ?? this.meterPercent);
  }

  /** Rounded down: 100 is for what is complete. */
  protected get figure(): Percent {
    return this.percentageSubTextVal ?? Math.floor(this.percent);
  }

  protected get radius(): number {
    return Number(this.progressRadius) || (radiusOf(this.look) ?? 36);
  }

  protected get stroke(): number {
    return Number(this.strokeWidth) || Math.round(this.radius / 6);
  }

  protected get colour(): string | undefined {
    return fillOf(this.gradientType) ?? fillOf(this.look);
  }
}
