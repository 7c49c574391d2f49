/*
 * Draws a horizontal bar filled to a percentage, with optional texts under its ends. `look`, from
 * the base class, picks the thickness and the fallback fill colour, while getters turn the loosely
 * typed inputs into values for the template. While it shimmers, a placeholder of the same
 * thickness replaces the bar, and the end labels receive the same `state`.
 */
import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Aria } from '../core/aria';
import { type Percent, percentOf } from '../core/percent';
import { LumoraUiuxBase } from '../core/uiux-base';
import { fillOf, type Length, lengthOf, vocabulary } from '../core/variations';
import { Label } from '../label/label';

/**
 * Shared with the ratio bar, so a change here alters both. Where it yields undefined, no inline
 * height is set and the 0.5rem of the stylesheet applies.
 */
export const thicknessOf = vocabulary({
  thin: '0.25rem',
  small: '0.25rem',
  thick: '0.75rem',
  large: '0.75rem',
});

/** How far something has got. The variation names the colour, and `thin` or `thick`. */
@Component({
  selector: 'lumora-uiux-v2-progress-bar, lumora-uiux-progress-bar',
  imports: [Label],
  template: `
    @if (shimmers) {
      <div class="track shimmer" [style.height]="thickness"></div>
    } @else {
      <div
        class="track"
        role="progressbar"
        [style.height]="thickness"
        [style.background]="fillOf(barBGVariation)"
        [attr.aria-label]="aria?.ariaLabel || words().Lbl_Progress"
        [attr.aria-hidden]="aria?.ariaHidden"
        [attr.aria-valuenow]="percent"
      >
        <div
          class="filled"
          [class.growing]="showAnimation"
          [style.width.%]="percent"
          [style.background]="fillOf(barFilledVariation) ?? fillOf(look)"
          [style.animation-duration]="duration"
        ></div>
      </div>
    }
    @if ((minValue ?? maxValue ?? null) !== null) {
      <div class="ends">
        <lumora-uiux-v2-label shimmerSize="small" [contentValue]="minValue" [state]="state" />
        <lumora-uiux-v2-label shimmerSize="small" [contentValue]="maxValue" [state]="state" />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .track {
      height: 0.5rem;
      overflow: hidden;
      border-radius: var(--radius-s);
      background: var(--line);
    }

    .filled {
      height: 100%;
      border-radius: inherit;
      background: var(--action);
      transition: width var(--calm) var(--ease);
    }

    @media (prefers-reduced-motion: no-preference) {
      .growing {
        animation: grow 1s var(--ease);
      }
    }

    .ends {
      display: flex;
      justify-content: space-between;
      gap: var(--space-4);
      margin-top: var(--space-1);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .ends > :last-child {
      text-align: end;
    }

    @keyframes grow {
      from {
        width: 0;
      }
    }
  `,
})
export class ProgressBar extends LumoraUiuxBase {
  /** The filled share. */
  @Input() progessPercent?: Percent;
  /** The texts under its two ends. */
  @Input() minValue?: string | number;
  /**
   * Either end alone brings up the row with both labels. Only null and undefined count as missing,
   * so 0 or an empty text still shows it, which lets a loading bar ask for its placeholders.
   */
  @Input() maxValue?: string | number;
  /** It grows from nothing when it first shows. */
  @Input() showAnimation?: boolean;
  /** For so many seconds, or a time with its unit. */
  @Input() animationTiming?: Length;
  /** The colour of the empty part. */
  @Input() barBGVariation?: string;
  /** The colour of the filled part, in place of the variation's. */
  @Input() barFilledVariation?: string;
  /** Names it. */
  @Input('progressBarAria') override aria?: Aria;

  /**
   * A template reaches only members of its class, so the imported function is kept on it.
   */
  protected readonly fillOf = fillOf;
  protected readonly words = controlWords();

  /**
   * Feeds both the width and `aria-valuenow`, so the drawn share and the announced one agree.
   */
  protected get percent(): number {
    return percentOf(this.progessPercent);
  }

  protected get thickness(): string | undefined {
    return thicknessOf(this.look);
  }

  /**
   * Undefined leaves the stylesheet's 1s in force. The keyframes name only the start, so the bar
   * grows from 0 to its bound width, such as 62%.
   */
  protected get duration(): string | undefined {
    return lengthOf(this.animationTiming, 's');
  }
}
