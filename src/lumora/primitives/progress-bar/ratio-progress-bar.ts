/*
 * Draws a bar split into coloured parts, each as wide as its share of the sum, with an optional
 * icon after it. The sizes are added up in `total`, and the template divides each one by that sum.
 * The bar is exposed as a single image, so its accessible name has to carry what the colours show.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import { inWords, seriesColour, type Share, sizeOf } from '../core/series';
import { LumoraUiuxBase } from '../core/uiux-base';
import { ActionClick } from '../directives/action-click';
import type { UiuxActionEvent } from '../directives/action-event';
import { Icon } from '../icon/icon';
import { thicknessOf } from './progress-bar';

export interface RatioValues {
  readonly shares?: readonly Share[];
  /** Stands after the bar. */
  readonly iconSrc?: string;
}

/** How a whole is divided. The variation names the icon's colour and size, and `thin` or `thick`. */
@Component({
  selector: 'lumora-uiux-v2-ratio-progress-bar',
  imports: [ActionClick, Icon],
  template: `
    @if (shimmers) {
      <div class="bar shimmer" [style.height]="thickness"></div>
    } @else {
      <div class="bar" role="img" [style.height]="thickness" [attr.aria-label]="name">
        @for (share of ratioPrgBarValues?.shares; track $index) {
          @if (sizeOf(share); as size) {
            <span
              [style.flex-basis.%]="(100 * size) / total"
              [style.background]="seriesColour(share.color, $index)"
            ></span>
          }
        }
      </div>
    }
    @if (ratioPrgBarValues?.iconSrc; as src) {
      <lumora-uiux-v2-image-loader-component
        [src]="src"
        [color]="look"
        [variation]="look"
        [state]="state"
        [svgAria]="aria?.iconSrc"
        [isTouchTargetSupport]="true"
        [lumoraUiuxActionClickDisable]="!iconClicked.observed"
        (lumoraUiuxActionClick)="iconClicked.emit($event)"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-3);
    }

    .bar {
      display: flex;
      flex: 1;
      gap: 2px;
      height: 0.5rem;
      overflow: hidden;
      border-radius: var(--radius-s);
    }

    .bar:empty {
      background: var(--line);
    }
  `,
})
export class RatioProgressBar extends LumoraUiuxBase {
  /** The parts, and the icon. */
  @Input() ratioPrgBarValues?: RatioValues;
  /** Names the bar, and under `iconSrc` the icon. */
  @Input('ratioPrgBarAria') override aria?: Aria & { readonly iconSrc?: Aria };
  /**
   * The template checks whether anyone listens: without a subscriber the icon's click action is
   * disabled.
   */
  @Output() readonly iconClicked = new EventEmitter<UiuxActionEvent>();

  protected override readonly defaultVariation = 'tap-20';
  /**
   * It gets the position among all shares, including those too small to draw. With sizes 5, 0 and
   * 5, the third part is still coloured by index 2.
   */
  protected readonly seriesColour = seriesColour;
  protected readonly sizeOf = sizeOf;

  /**
   * Shares need not add up to 100: sizes 2 and 6 give 8, and so widths of 25% and 75%. If every
   * size is 0, no part is drawn and the division by this sum is never reached.
   */
  protected get total(): number {
    return this.ratioPrgBarValues?.shares?.reduce((sum, share) => sum + sizeOf(share), 0) ?? 0;
  }

  /**
   * An empty label counts as missing too, and the shares are then put into words.
   */
  protected get name(): string {
    return this.aria?.ariaLabel || inWords(this.ratioPrgBarValues?.shares);
  }

  protected get thickness(): string | undefined {
    return thicknessOf(this.look);
  }
}
