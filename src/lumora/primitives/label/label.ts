import { Component, EventEmitter, Input, Output } from '@angular/core';
import { ShowMarkup } from '#core/controls/markup';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { type Length, lengthOf, textStyle, toneOf, vocabulary } from '../core/variations';
import { ActionClick } from '../directives/action-click';
import type { UiuxActionEvent } from '../directives/action-event';
import { SafeHtml } from '../directives/safe-html';
import { Icon } from '../icon/icon';

const formOf = vocabulary({
  tag: 'tag',
  message: 'message',
  bggray: 'message',
  strike: 'struck',
  video: 'video',
});
const barOf = vocabulary({ xsmall: '2.5em', small: '4em', medium: '8em', large: '12em', full: '100vw' });

/** Every text of a page. */
@Component({
  selector: 'lumora-uiux-v2-label, lumora-uiux-label',
  imports: [ActionClick, AriaAttributes, Icon, SafeHtml, ShowMarkup],
  host: { '[style]': 'style', '[class.inline]': 'displayInline' },
  template: `
    @if (shimmers) {
      <span class="shimmer" [style.width]="barWidth"></span>
    } @else if (form === 'video' && contentValue) {
      <video
        controls
        playsinline
        preload="metadata"
        [src]="contentValue"
        [attr.aria-label]="aria?.ariaLabel"
      ></video>
    } @else {
      <span
        class="lumora-content-inline lvq-attr-lbl"
        [class]="look"
        [class.icon-container]="iconVariation"
        [attr.data-form]="form"
        [style.background]="ground"
        [lumoraAria]="attributes"
      >
        @if (enableHtml) {
          <span
            class="markup"
            [attr.aria-hidden]="replacesMarkup || null"
            [markup]="contentValue | lumoraUiuxSafeHtml"
          ></span>
          @if (replacesMarkup) {
            <span class="visually-hidden" [textContent]="aria?.ariaLabel"></span>
          }
        } @else if (aria?.ariaLabel) {
          <span aria-hidden="true" [textContent]="contentValue ?? ''"></span>
          <span class="visually-hidden" [textContent]="aria?.ariaLabel"></span>
        } @else {
          <span [textContent]="contentValue ?? ''"></span>
        }
        <ng-content />
      </span>
      @if (iconVariation && !hasMarkupAlone) {
        <lumora-uiux-v2-image-loader-component
          [class]="isShowIcon ? 'lumora-ml-3' : 'lumora-ml-0'"
          [src]="iconVariation"
          [variation]="imageLoaderVariation ?? 'small'"
          [color]="iconColorVariation"
          [svgAria]="svgAria"
          [isTouchTargetSupport]="iconTakesTaps"
          [lumoraUiuxActionClickDisable]="!iconTakesTaps"
          (lumoraUiuxActionClick)="iconClicked.emit($event)"
        />
      }
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      min-width: 0;
    }

    :host(.inline) {
      display: inline;
    }

    .lumora-content-inline {
      font-size: calc(1em * var(--fit, 1));
    }

    /* Large text needs less room between its lines. */
    :host(:not(.inline)) {
      line-height: calc(1em + 0.4rem);
    }

    [data-form='tag'] {
      display: inline-block;
      padding: 0.125rem var(--space-2);
      border-radius: var(--radius-l);
    }

    [data-form='message'] {
      display: block;
      padding: var(--space-3) var(--space-4);
      border-radius: var(--radius-m);
    }

    [data-form='struck'] {
      text-decoration: line-through;
    }

    .markup ::ng-deep :is(ul, ol) {
      padding-inline-start: var(--space-5);
      list-style: revert;
    }

    .markup ::ng-deep :is(p, ul, ol, h2, h3) + * {
      margin-top: var(--space-2);
    }

    .shimmer {
      display: inline-block;
      max-width: 100%;
      height: 0.9em;
      vertical-align: middle;
    }

    video {
      display: block;
      width: 100%;
      aspect-ratio: 16 / 9;
      background: var(--ink);
      border-radius: var(--radius-m);
    }

    lumora-uiux-v2-image-loader-component {
      padding-inline-start: var(--space-1);
      vertical-align: -0.25em;
    }
  `,
})
export class Label extends LumoraUiuxBase {
  /** The text; of a "video" variation, the film's address. */
  @Input() contentValue?: string | number;
  /** The text is markup. */
  @Input() enableHtml?: boolean;
  /** Its `ariaLabel` is read out in place of the text. */
  @Input('labelAria') override aria?: Aria;
  /** The placeholder's width: "xsmall" to "large", "full", or a length. */
  @Input() shimmerSize?: Length;
  /** Flows with the text around it. */
  @Input() displayInline?: boolean;
  /** Names an icon that follows the text. */
  @Input() iconVariation?: string;
  /** That icon's colour. */
  @Input() iconColorVariation?: string;
  /** That icon's size. */
  @Input() imageLoaderVariation?: string;
  /** What screen readers are told about that icon. */
  @Input() svgAria?: Aria;
  /** The icon is only to be seen, although the host would hear of a tap. */
  @Input() iconRests?: boolean;
  /** The icon keeps its distance from the text. */
  @Input() isShowIcon?: boolean;
  @Output() readonly iconClicked = new EventEmitter<UiuxActionEvent>();

  protected get form() {
    return formOf(this.look);
  }

  protected get style() {
    const style = textStyle(this.look);
    if (this.form !== 'tag') return style;
    return { ...style, 'font-size': style['font-size'] ?? 'var(--text-xs)', 'font-weight': 600 };
  }

  protected get ground(): string | undefined {
    const hasGround = this.form === 'tag' || this.form === 'message';
    return hasGround ? (toneOf(this.look)?.ground ?? 'var(--neutral-soft)') : undefined;
  }

  /** Screen readers pass over the name of an element that has no role, so there the hidden text speaks alone. */
  protected get attributes(): Aria | undefined {
    return this.aria?.role ? this.aria : { ...this.aria, ariaLabel: undefined };
  }

  /** A link in it has to stay in reach. */
  protected get replacesMarkup(): boolean {
    return Boolean(this.aria?.ariaLabel) && !/<a\s/i.test(String(this.contentValue));
  }

  protected get barWidth(): string {
    return barOf(String(this.shimmerSize)) ?? lengthOf(this.shimmerSize) ?? '8em';
  }

  /** The first generation draws no icon behind markup. */
  protected get hasMarkupAlone(): boolean {
    return Boolean(this.enableHtml) && this.host.localName === 'lumora-uiux-label';
  }

  protected get iconTakesTaps(): boolean {
    return this.iconClicked.observed && !this.iconRests;
  }
}
