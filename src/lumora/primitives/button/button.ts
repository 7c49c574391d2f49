import { Component, EventEmitter, Input, Output } from '@angular/core';
import { ShowMarkup } from '#core/controls/markup';
import { Badge } from '../badge/badge';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase, type State } from '../core/uiux-base';
import { type Length, vocabulary } from '../core/variations';
import { actionEvent, type UiuxActionEvent } from '../directives/action-event';
import { SafeHtml } from '../directives/safe-html';
import { Icon } from '../icon/icon';
import { Image } from '../image/image';

type IconPlace = 'left-icon-btn' | 'center-icon-btn' | 'right-icon-btn';

const rankOf = vocabulary({
  primary: 'primary',
  secondary: 'secondary',
  tertiary: 'tertiary',
  'tertiary-white': 'raised',
  link: 'link',
  negative: 'negative',
});
const isWide = vocabulary({ block: true, fullwidth: true });
const isSmall = vocabulary({ small: true, xsmall: true });
const placeOf = vocabulary<IconPlace>({ 'icon-right': 'right-icon-btn', 'icon-center': 'center-icon-btn' });

/** Disabled, loading or as a placeholder it reports nothing, but keeps the focus. */
@Component({
  selector: 'lumora-uiux-v2-button, lumora-uiux-button',
  imports: [AriaAttributes, Badge, Icon, Image, SafeHtml, ShowMarkup],
  host: { '[class.wide]': 'wide' },
  template: `
    @if (shimmers) {
      <span class="button shimmer" [class.small]="small" [class.sign]="isCircleShimmer"></span>
    } @else {
      <button
        type="button"
        class="button"
        [class]="btnAdditionalCss"
        [class.button-quiet]="rank === 'secondary'"
        [class.small]="small"
        [class.sign]="isSign"
        [class.service]="servicelinks"
        [class.live]="state !== 'disabled'"
        [class.pressed]="active"
        [attr.data-rank]="rank"
        [attr.aria-disabled]="refuses || null"
        [attr.aria-busy]="state === 'loading' || null"
        [lumoraAria]="attributes"
        (click)="press($event)"
      >
        @if (imgSrc && !servicelinks) {
          <lumora-uiux-v2-image
            [image]="imgSrc"
            variation="xsmall"
            [width]="width"
            [height]="height"
            [state]="imgState"
          />
        }
        @if (headerIcon) {
          <lumora-uiux-v2-image-loader-component
            [src]="headerIcon"
            [variation]="headerIconRightSize"
            [color]="headerIconRightColor"
          />
        }
        @if (icon && place !== 'right-icon-btn') {
          <lumora-uiux-v2-image-loader-component [src]="icon" [variation]="signSize" [color]="signColour" />
        }
        @if (showCount && count && count > 0 && !servicelinks) {
          <lumora-uiux-badge [badgeValue]="count" [variation]="countVariation" />
        }
        @if (enableHtml && !labelBtn) {
          <span class="caption" [markup]="text | lumoraUiuxSafeHtml"></span>
        } @else if (text && !labelBtn) {
          <span class="caption">{{ text }}</span>
        }
        @if (trailingIcon; as trailing) {
          <lumora-uiux-v2-image-loader-component
            [src]="trailing"
            [variation]="signSize"
            [color]="signColour"
          />
        }
        @if (state === 'loading') {
          <span class="spinner"></span>
        }
      </button>
    }
  `,
  styles: `
    :host {
      display: inline-grid;
      max-width: 100%;
      vertical-align: middle;
    }

    :host(.wide) {
      display: grid;
      width: 100%;
    }

    .button {
      position: relative;
      line-height: var(--leading-tight);
    }

    .shimmer {
      min-width: 7rem;
      border-radius: var(--radius-l);
    }

    .small {
      min-height: 2.25rem;
      padding: var(--space-1) var(--space-4);
      font-size: var(--text-s);
    }

    /* A small button is hit as easily as a large one. */
    .small::after {
      position: absolute;
      inset: -0.25rem 0;
      content: '';
    }

    .sign {
      width: var(--touch);
      min-width: 0;
      min-height: var(--touch);
      padding: 0;
      border-radius: 50%;
    }

    .live[data-rank='negative'] {
      background: var(--bad);
    }

    .live[data-rank='tertiary'] {
      background: var(--brand-soft);
      color: var(--action);
    }

    .live[data-rank='raised'] {
      background: var(--paper);
      color: var(--action);
      box-shadow: var(--shadow-card);
    }

    .live:is(:active, .pressed):not([data-rank='link']) {
      background: var(--action-pressed);
      color: var(--on-action);
    }

    .button:not(.live) {
      box-shadow: none;
    }

    .button[data-rank='link'] {
      padding-inline: 0;
      border-radius: var(--radius-s);
      background: none;
    }

    .live[data-rank='link'] {
      color: var(--action);
    }

    .service {
      gap: var(--space-3);
      text-align: start;
    }

    .service .caption {
      flex: 1;
    }

    /* The content keeps its place, so that nothing moves. */
    [aria-busy]:not(.service) > :not(.spinner) {
      opacity: 0;
    }

    :not(.service) > .spinner {
      position: absolute;
    }
  `,
})
export class Button extends LumoraUiuxBase {
  /** The caption. */
  @Input() text?: string;
  /** The caption is markup. */
  @Input() enableHtml?: boolean;
  /** "link" looks and speaks like a link; "div" has no frame either, but stays a button. */
  @Input() buttonType?: 'button' | 'div' | 'link';
  /** Names an icon. */
  @Input() icon?: string;
  /** Where the icon goes; else the variation says, or it goes first. */
  @Input() iconType?: IconPlace;
  /** The icon's colour, where the button has none of its own behind it. */
  @Input() iconColor?: string;
  /** The icon's size. */
  @Input() iconSize?: string;
  /** Only the icon shows; the caption names the button for screen readers. */
  @Input() labelBtn?: boolean;
  /** A row that leads on: icon, caption, and `rightIcon` at the far end. */
  @Input() servicelinks?: boolean;
  /** Ends such a row. */
  @Input() rightIcon?: string = 'c-chevron-right';
  /** A picture before the caption. */
  @Input() imgSrc?: string;
  /** The picture's width. */
  @Input() width?: Length;
  /** The picture's height. */
  @Input() height?: Length;
  /** The picture can load by itself. */
  @Input() imgState?: State;
  /** Shows `count`, when that is above 0. */
  @Input() showCount?: boolean;
  /** How many of something there are. */
  @Input() count?: number;
  /** The count's colour. */
  @Input() countVariation?: string;
  /** What screen readers are told; without a name in it they read the caption. */
  @Input('buttonAria') override aria?: Aria;
  /** Takes less room. */
  @Input() smallPadding?: boolean;
  /** Looks pressed. */
  @Input() active?: boolean;
  /** The placeholder is round. */
  @Input() isCircleShimmer?: boolean;
  /** The bare icon of a button in a header. */
  @Input() headerIcon?: string;
  /** That icon's size. */
  @Input() headerIconRightSize?: string;
  /** That icon's colour. */
  @Input() headerIconRightColor?: string;
  /** Further classes of the button itself. */
  @Input() btnAdditionalCss?: string;
  @Output() readonly action = new EventEmitter<UiuxActionEvent>();

  protected override readonly defaultVariation = 'lumorav2-primary-dynamic';

  protected get rank() {
    const isBare = this.servicelinks || this.headerIcon || (this.buttonType ?? 'button') !== 'button';
    return isBare ? 'link' : (rankOf(this.look) ?? 'primary');
  }

  protected get wide(): boolean {
    return Boolean(this.servicelinks || isWide(this.look));
  }

  /** In "…-icon-left-xsmall" it is the icon that is small. */
  protected get small(): boolean {
    return Boolean(this.smallPadding || isSmall(this.look.split('-icon-')[0]));
  }

  protected get isSign(): boolean {
    return !this.wide && Boolean(this.labelBtn || !this.text);
  }

  protected get place(): IconPlace {
    return this.iconType ?? placeOf(this.look) ?? 'left-icon-btn';
  }

  protected get trailingIcon(): string | undefined {
    if (this.servicelinks) return this.rightIcon;
    return this.place === 'right-icon-btn' ? this.icon : undefined;
  }

  protected get signSize(): string {
    return this.iconSize ?? (this.small || this.look.endsWith('xsmall') ? 'xsmall' : 'small');
  }

  protected get signColour(): string | undefined {
    const isFilled = this.rank === 'primary' || this.rank === 'negative' || this.active;
    return isFilled || this.refuses ? undefined : this.iconColor;
  }

  protected get refuses(): boolean {
    return this.state === 'disabled' || this.state === 'loading';
  }

  protected get attributes(): Aria {
    return {
      role: this.buttonType === 'link' ? 'link' : undefined,
      ...this.aria,
      ariaLabel: this.aria?.ariaLabel || (this.labelBtn ? this.text : undefined),
    };
  }

  protected press(event: MouseEvent): void {
    if (!this.refuses) this.action.emit(actionEvent(event));
  }
}
