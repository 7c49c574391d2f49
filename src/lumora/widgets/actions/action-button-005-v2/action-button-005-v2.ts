/*
 * Draws a list of records as a grid of tappable cells, each with an icon, a caption and, where the
 * record has a badge word, a badge above them. The template walks rowsOf(itemsData) and reads the
 * records with optional chaining, so a row without a record still draws its cell. A tap hands on
 * the payload, or the whole record where the payload is null or undefined; a payload of 0 or an
 * empty string is still handed on. Icon and caption looks are set once for the whole list, while
 * the badge's variation comes from the record.
 */
import { Component, Input } from '@angular/core';
import type { Length } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

export interface Shortcut {
  /** Of either pair the first holds. */
  readonly iconName?: string;
  /**
   * Read with ||, so an empty iconName falls through to it as well: { iconName: '', icon: 'c-bill'
   * } draws c-bill.
   */
  readonly icon?: string;
  readonly label?: string;
  /**
   * Used when label is missing or empty.
   */
  readonly text?: string;
  /** A word that marks it as new. */
  readonly newBadgecontent?: string;
  /**
   * Null or undefined gives 'tag-positive'; an empty string is passed on as it is.
   */
  readonly newbadgeVariation?: string;
  /** Without one, it is its own. */
  readonly payload?: unknown;
}

/** Shortcuts, as many in a line as fit. */
@Component({
  selector: 'lumora-widget-basic-v2-abt-005',
  imports: [basics],
  template: `
    <div class="shortcuts" [lumoraAria]="a11yAria">
      @for (item of rowsOf(itemsData); track $index) {
        <div class="lv-shortcut" [taps]="tap('actionClicked', undefined, item?.payload ?? item)">
          @if (item?.newBadgecontent; as news) {
            <div class="news" [class]="newtagBadgePos">
              <lumora-uiux-v2-label
                [class]="hook('lbl1', $index)"
                [contentValue]="news"
                [variation]="item?.newbadgeVariation ?? 'tag-positive'"
                [labelAria]="ariaOf('title')"
              />
            </div>
          }
          <lumora-uiux-v2-image-loader-component
            class="lumora-nav-icon"
            backgroundColor="soft"
            [class]="hook('ldr1', $index)"
            [src]="item?.iconName || item?.icon"
            [variation]="iconVariation"
            [color]="iconColorVariation ?? 'tap'"
            [state]="stateOf('icon')"
          />
          <lumora-uiux-v2-label
            [class]="hook('lbl2', $index)"
            [class.text-ellipsis]="textEllipsis"
            [contentValue]="item?.label || item?.text"
            [variation]="labelVariation"
            [shimmerSize]="shimmerSize"
            [state]="stateOf('label')"
            [labelAria]="ariaOf('label')"
          />
        </div>
      }
    </div>
  `,
  styles: `
    /* Where there are none, their margins would be a gap in the page. */
    :host(:not(:has(.lv-shortcut))) {
      display: none;
    }

    .shortcuts {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(4.25rem, 1fr));
      gap: var(--space-5) var(--space-1);
    }

    .news {
      position: absolute;
      z-index: 1;
      top: calc(-1 * var(--space-3));
      left: 50%;
      white-space: nowrap;
    }
  `,
})
export class ActionButton005V2 extends LumoraWidgetBase<'actionClicked'> {
  /**
   * Rows are tracked by index, so a reordered list keeps its elements and rebinds their contents.
   */
  @Input() itemsData?: readonly Shortcut[];
  /** The look of all icons and labels. */
  @Input() iconVariation?: string;
  /**
   * Null or undefined gives 'tap'.
   */
  @Input() iconColorVariation?: string;
  @Input() labelVariation?: string;
  /**
   * Reaches the captions only; the icons are given a state but no size.
   */
  @Input() shimmerSize?: Length;
  /**
   * Cuts captions, not badges.
   */
  @Input() textEllipsis?: boolean;
  /** A class that places the badges. */
  @Input() newtagBadgePos?: string;

  protected override readonly hookKey = 'abt-005';
}
