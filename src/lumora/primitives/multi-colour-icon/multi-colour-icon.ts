import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, iconSizeOf } from '../core/variations';
import { Drawing } from '../icon/icon';

/** The colours of an icon's parts, by name. */
export interface ColorMaps {
  readonly line?: string;
  readonly fill?: string;
}

/** An icon in two colours: its lines over its own shape. The variation names the size. */
@Component({
  selector: 'lumora-uiux-v2-svg-mc',
  imports: [AriaAttributes, Drawing],
  host: { '[style.width]': 'size', '[style.height]': 'size' },
  template: `
    <span class="layers" [class.shimmer]="shimmers" [lumoraAria]="shimmers ? undefined : attributes">
      @if (src && !shimmers) {
        <span
          class="fill"
          [style.color]="colourOf(colorMaps?.fill)"
          [lumoraDrawing]="src"
          [cropped]="adjustViewBox"
        ></span>
        <span
          class="line"
          [style.color]="colourOf(colorMaps?.line)"
          [lumoraDrawing]="src"
          [cropped]="adjustViewBox"
        ></span>
      }
    </span>
  `,
  styles: `
    :host {
      display: inline-grid;
      flex: none;
      vertical-align: middle;
    }

    .layers {
      position: relative;
    }

    .layers > * {
      position: absolute;
      inset: 0;
    }

    .line {
      color: var(--brand);
    }

    .fill {
      color: var(--action);
      opacity: 0.3;
    }

    .fill ::ng-deep svg {
      fill: currentcolor;
    }
  `,
})
export class MultiColourIcon extends LumoraUiuxBase {
  /** The icon's name. */
  @Input() src?: string;
  /** In place of the brand's colours. */
  @Input() colorMaps?: ColorMaps;
  /** The drawing fills its box to the edges. */
  @Input() adjustViewBox?: boolean;
  /** Without a name it is decoration. */
  @Input('svgMcAria') override aria?: Aria;

  protected readonly colourOf = colourOf;

  protected get size(): string {
    return iconSizeOf(this.look) ?? iconSizeOf(this.src) ?? 'var(--icon-l)';
  }

  protected get attributes(): Aria | undefined {
    return this.aria?.ariaLabel ? { role: 'img', ...this.aria } : this.aria;
  }
}
