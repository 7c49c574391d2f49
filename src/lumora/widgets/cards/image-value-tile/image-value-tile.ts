/*
 * Draws a row of picture, texts and, when locked, a lock. The whole row takes the tap and reports
 * itemClicked; the parts inside bind no taps of their own. isLocked works by a class, which greys
 * the tile and its picture, and by the added icon.
 */
import { Component, inject, Input } from '@angular/core';
import { EngineTexts } from '../../../texts';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** Something that can be had, with its picture and its price. */
@Component({
  selector: 'lumora-widget-basic-image-value-tile',
  imports: [basics],
  template: `
    <div class="lv-card lv-row" [class.locked]="isLocked" [lumoraAria]="a11yAria" [taps]="tap('itemClicked')">
      <lumora-uiux-image
        *shows="field('imageSrc', 'img')"
        variation="card"
        width="64"
        height="64"
        [image]="imageSrc"
      />
      <div class="lv-stack lv-fill" [class]="flexClass">
        <lumora-uiux-label
          *shows="field('title', 'lbl1')"
          class="lv-title"
          [contentValue]="title"
          [variation]="titleVariation"
        />
        <lumora-uiux-label
          *shows="field('value', 'lbl2')"
          class="lv-note"
          [contentValue]="value"
          [variation]="valueVariation"
        />
        <lumora-uiux-label
          *shows="field('link', 'lbl3')"
          [contentValue]="link"
          [variation]="linkVariation ?? 'small-strong-tap'"
        />
      </div>
      @if (isLocked) {
        <lumora-uiux-image-loader-component src="c-20-lock" [svgAria]="{ ariaLabel: texts().Lbl_Locked }" />
      }
    </div>
  `,
  styles: `
    .locked {
      background: var(--neutral-soft);
      box-shadow: none;
      color: var(--ink-soft);
    }

    .locked lumora-uiux-image {
      filter: grayscale(1);
    }
  `,
})
export class ImageValueTile extends LumoraWidgetBase<'itemClicked'> {
  /** The picture. */
  @Input() imageSrc?: string;
  /** The three texts, and the classes of their block. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() value?: string;
  @Input() valueVariation?: string;
  /**
   * Looks like a link but is a plain label: a tap on it is a tap on the tile.
   */
  @Input() link?: string;
  /**
   * Falls back to 'small-strong-tap', where the other two texts get no fallback.
   */
  @Input() linkVariation?: string;
  @Input() flexClass?: string;
  /** It cannot be had yet. A tap is still reported, so that the page can say why. */
  @Input() isLocked?: boolean;

  protected override readonly hookKey = 'image-value-tile';
  /**
   * Called in the template for the lock's spoken name, since the icon alone would tell a screen
   * reader nothing.
   */
  protected readonly texts = inject(EngineTexts).current;
}
