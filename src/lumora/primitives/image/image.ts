import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import type { Changes } from '../core/changes';
import { IsBlackListed, type TapLists } from '../core/tap-list';
import { LumoraUiuxBase } from '../core/uiux-base';
import { type Length, lengthOf, vocabulary } from '../core/variations';
import { actionEvent, type UiuxActionEvent } from '../directives/action-event';
import { Drawing, Icon } from '../icon/icon';
import { pictureAddress } from './address';

/** Width and height. */
export type ImageSize = readonly Length[];

const sizeOf = vocabulary<ImageSize>({
  xsmall: ['1.5rem', '1.5rem'],
  small: ['2rem', '2rem'],
  medium: ['2.75rem', '2.75rem'],
  large: ['calc(2 * var(--icon-l))', 'calc(2 * var(--icon-l))'],
  xlarge: ['7rem', '7rem'],
  card: ['var(--space-8)', 'calc(var(--space-8) * 0.625)'],
  banner: ['100%', '10rem'],
  full: ['100%'],
});

const shapeOf = vocabulary({ round: 'round', circle: 'round', card: 'cut', banner: 'cut' });

/** A picture. An icon's name ("c-…"), or a file that does not load, gives a drawing on a pale ground. */
@Component({
  selector: 'lumora-uiux-v2-image, lumora-uiux-image',
  imports: [AriaAttributes, Drawing, Icon, IsBlackListed],
  host: { '[style.width]': 'size[0]', '[style.height]': 'size[1]', '[attr.data-shape]': 'shape' },
  template: `
    @if (shimmers) {
      <span class="shimmer"></span>
    } @else if (image && isDrawn) {
      <span class="drawn" [attr.role]="name ? 'img' : null" [attr.aria-label]="name || null">
        <span [lumoraDrawing]="image"></span>
      </span>
    } @else if (image) {
      <img [src]="address(image)" [alt]="name" [lumoraAria]="aria" (error)="failed = true" />
      @if (imgFullScreen && !(whitelistedClickEvents | lumoraUiuxIsBlackListed: 'ldr1')) {
        <button type="button" class="icon-button" [lumoraAria]="iconAria" (click)="expand($event)">
          <lumora-uiux-v2-image-loader-component src="c-20-expand" backgroundColor="white" />
        </button>
      }
    }
  `,
  styles: `
    :host {
      position: relative;
      display: inline-grid;
      flex: none;
      grid-template: 100% / 100%;
      max-width: 100%;
      vertical-align: middle;
    }

    :host([data-shape='round']) {
      border-radius: 50%;
    }

    :host([data-shape='cut']) {
      border-radius: var(--radius-s);
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: contain;
    }

    :host([data-shape]) > :not(button) {
      border-radius: inherit;
      object-fit: cover;
    }

    .drawn {
      position: relative;
      border-radius: var(--radius-m);
      background: var(--brand-soft);
      color: var(--action);
    }

    .drawn > span {
      position: absolute;
      inset: 24%;
    }

    button {
      position: absolute;
      right: 0;
      bottom: 0;
    }
  `,
})
export class Image extends LumoraUiuxBase {
  /** An address, a file's name, an icon's name, or the picture itself in Base64. */
  @Input() image?: string;
  /** In pixels, or with its unit; else the variation says. */
  @Input() width?: Length;
  /** Like `width`. */
  @Input() height?: Length;
  /** "base64" says that `image` is the picture itself. */
  @Input() type?: string;
  /** The format of such a picture, as "png" or "image/png". */
  @Input() imageType?: string;
  /** The folder that the file lies in. */
  @Input() specificImageFolder?: string;
  /** A folder within that one. */
  @Input() subImageFolder?: string;
  /** Without `alt` or `ariaLabel` the picture is decoration. */
  @Input('imgAria') override aria?: Aria;
  /** Offers to show the picture large. */
  @Input() imgFullScreen?: boolean;
  /** Names that offer. */
  @Input() iconAria?: Aria;
  /** The offer's key is "ldr1". */
  @Input() whitelistedClickEvents?: TapLists;
  @Output() readonly imgIconClick = new EventEmitter<UiuxActionEvent>();

  protected failed = false;

  protected get isDrawn(): boolean {
    return this.failed || Boolean(this.image?.startsWith('c-') && !this.specificImageFolder);
  }

  protected get size(): (string | undefined)[] {
    const given = this.width || this.height ? [this.width, this.height] : sizeOf(this.look);
    const [width, height] = (given ?? []).map((length) => lengthOf(length));
    if (!this.shimmers && !this.isDrawn) return [width, height];
    // Only a real picture brings proportions of its own.
    const side = height ?? (width?.endsWith('%') ? '10rem' : width) ?? 'var(--touch)';
    return [width ?? side, side];
  }

  protected get shape() {
    return shapeOf(this.look);
  }

  protected get name(): string {
    return this.aria?.alt || this.aria?.ariaLabel || '';
  }

  protected address(image: string): string {
    if (!/b(ase)?64/i.test(this.type ?? '') || image.startsWith('data:'))
      return pictureAddress(image, this.specificImageFolder, this.subImageFolder);
    const format = (this.imageType || 'png').replace('image/', '').replace(/^svg$/, 'svg+xml');
    return `data:image/${format};base64,${image}`;
  }

  protected expand(event: MouseEvent): void {
    // It is no tap on the picture.
    event.stopPropagation();
    this.imgIconClick.emit(actionEvent(event));
  }

  protected override lvOnChanges(changes: Changes): void {
    if (changes['image']) this.failed = false;
  }
}
