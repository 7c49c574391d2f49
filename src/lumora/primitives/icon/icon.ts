import { Component, Directive, ElementRef, inject, Input, type OnChanges } from '@angular/core';
import { createElement } from 'lucide';
import { Badge } from '../badge/badge';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, iconSizeOf, type Length, lengthOf, toneOf } from '../core/variations';
import { pictureAddress } from '../image/address';
import { drawingOf } from './drawings';

/** Fills its element with the drawing of that name. */
@Directive({ selector: '[lumoraDrawing]' })
export class Drawing implements OnChanges {
  @Input({ required: true }) lumoraDrawing!: string;
  /** Without the margin that drawings have around them. */
  @Input() cropped?: boolean;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngOnChanges(): void {
    this.host.replaceChildren(
      createElement(drawingOf(this.lumoraDrawing), {
        width: '100%',
        height: '100%',
        viewBox: this.cropped ? '1 1 22 22' : '0 0 24 24',
        fill: this.lumoraDrawing.endsWith('-filled') ? 'currentcolor' : 'none',
        'stroke-width': 1.75,
        'aria-hidden': 'true',
      }),
    );
  }
}

/** A small drawing, by its name. Without a name for screen readers it is decoration. */
@Component({
  selector: 'lumora-uiux-v2-image-loader-component, lumora-uiux-image-loader-component',
  imports: [AriaAttributes, Badge, Drawing],
  host: { '[class.touch-target]': 'isTouchTargetSupport', '[style.width]': 'length(adjustWidth, "%")' },
  template: `
    <span
      class="box"
      [class]="hasBackground ? 'lumorav2-bg-svg' : 'lumorav2-non-bg-svg'"
      [class.shimmer]="shimmers"
      [style.--size]="size"
      [style.width]="length(backgroundWidth, 'rem')"
      [style.height]="length(backgroundHeight, 'rem')"
      [style.border-radius]="length(borderRadiusValue, '%')"
      [style.background]="shimmers ? null : background"
      [style.color]="colour"
    >
      <span class="drawing" [class.wide]="adjustWidth" [lumoraAria]="shimmers ? undefined : attributes">
        @if (src && !shimmers) {
          @if (!specificImageFolder) {
            <span [lumoraDrawing]="src" [cropped]="adjustViewBox"></span>
          } @else if (adjustColor) {
            <span class="stencil" [style.--file]="'url(' + file + ')'"></span>
          } @else {
            <img alt="" [src]="file" />
          }
        }
      </span>
      @if (!shimmers && notificationCount && notificationCount > 0) {
        <lumora-uiux-badge [badgeValue]="notificationCount" />
      }
    </span>
  `,
  styles: `
    :host {
      position: relative;
      display: inline-flex;
      flex: none;
      vertical-align: middle;
    }

    :host(.touch-target)::after {
      position: absolute;
      inset: min(0px, 50% - var(--touch) / 2);
      content: '';
    }

    .box {
      position: relative;
      display: grid;
      flex: auto;
      place-items: center;
    }

    .lumorav2-bg-svg {
      width: calc(var(--size) * 1.8);
      height: calc(var(--size) * 1.8);
      border-radius: 50%;
    }

    .drawing {
      display: grid;
      grid-template: 100% / 100%;
      width: var(--size);
      aspect-ratio: 1;
    }

    .wide,
    img {
      width: 100%;
    }

    .stencil {
      background: currentcolor;
      -webkit-mask: var(--file) center / contain no-repeat;
      mask: var(--file) center / contain no-repeat;
    }

    lumora-uiux-badge {
      position: absolute;
      top: -0.4rem;
      left: calc(100% - 0.7rem);
    }
  `,
})
export class Icon extends LumoraUiuxBase {
  /** The icon's name. A size in it, as in "c-16-edit", holds where the variation names none. */
  @Input() src?: string;
  /** Names the colour; without one it is that of the text. */
  @Input() color?: string;
  /** What screen readers are told. */
  @Input('svgAria') override aria?: Aria;
  /** The drawing fills its box to the edges. */
  @Input() adjustViewBox?: boolean;
  /** The width, in percent of the room there is. */
  @Input() adjustWidth?: Length;
  /** A finger hits it however small it is. */
  @Input() isTouchTargetSupport?: boolean;
  /** The icon is a file in this folder of pictures. */
  @Input() specificImageFolder?: string;
  /** Such a file takes `color` in place of its own colours. */
  @Input() adjustColor?: boolean;
  /** The height of a ground behind the drawing, in rem. */
  @Input() backgroundHeight?: Length;
  /** The ground's width, in rem. */
  @Input() backgroundWidth?: Length;
  /** The ground's colour; "soft" is the pale one that goes with `color`. */
  @Input() backgroundColor?: string;
  /** How round the ground is, in percent. */
  @Input() borderRadiusValue?: Length;
  /** Shows in a badge when it is above 0. */
  @Input() notificationCount?: number;

  protected readonly length = lengthOf;

  protected get size(): string {
    return iconSizeOf(this.look) ?? iconSizeOf(this.src) ?? 'var(--icon-m)';
  }

  protected get colour(): string | undefined {
    return colourOf(this.color);
  }

  protected get hasBackground(): boolean {
    return Boolean(this.backgroundHeight || this.backgroundWidth || this.backgroundColor);
  }

  protected get background(): string | undefined {
    if (this.backgroundColor !== 'soft') return colourOf(this.backgroundColor);
    return toneOf(this.color)?.ground ?? 'var(--brand-soft)';
  }

  protected get file(): string {
    return pictureAddress(this.src?.includes('.') ? this.src : `${this.src}.svg`, this.specificImageFolder);
  }

  protected get attributes(): Aria | undefined {
    return this.aria?.ariaLabel ? { ...this.aria, role: this.aria.role || 'img' } : this.aria;
  }
}
