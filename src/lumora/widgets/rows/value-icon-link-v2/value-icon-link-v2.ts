/*
 * Lays out a value, an icon and a link, and reports taps on the latter two. The taps belong to the
 * wrappers and not to the labels or images in them, so the link's text and its icon report the
 * same "textLinkClicked". Only the icon's wrapper sets `takesEarlyTaps`, and its taps are reported
 * while the icon still loads. Without an icon that wrapper is empty and hidden, so that it leaves
 * no gap in the row.
 */
import { Component, Input } from '@angular/core';
import type { Length } from '../../../primitives/core/variations';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A value with an icon that can be tapped, and a link at the row's end. */
@Component({
  selector: 'lumora-widget-basic-v2-value-icon-link',
  imports: [basics],
  template: `
    <div class="lv-cluster" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-label
        *shows="field('value', '', { aria: 'labelAria' })"
        class="lv-figure"
        [contentValue]="value"
        [variation]="valueVariation"
        [shimmerSize]="valueShimmerSize"
      />
      <div class="sign" [takesEarlyTaps]="true" [taps]="tap('clickIcon', 'default-container')">
        <lumora-uiux-v2-image-loader-component
          *shows="field('icon', '', { aria: 'imageAria' })"
          [src]="icon"
          [variation]="iconSize ?? 'small'"
          [color]="iconColor"
          [isTouchTargetSupport]="true"
        />
      </div>
      <div class="lv-row onward" [taps]="tap('textLinkClicked', 'link')">
        <lumora-uiux-v2-label
          *shows="field('textLink', '', { aria: 'linkLabelAria' })"
          [contentValue]="textLink"
          [variation]="textLinkValueVariation"
          [shimmerSize]="tlShimmerSize"
        />
        <lumora-uiux-v2-image-loader-component
          *shows="field('linkIcon', '', { aria: 'linkImageAria' })"
          [src]="linkIcon"
          [variation]="linkIconSize ?? 'xsmall'"
          [color]="linkIconColor"
        />
      </div>
    </div>
  `,
  styles: `
    .sign:not(:empty) {
      display: flex;
    }

    .sign:empty {
      display: none;
    }

    .onward {
      gap: var(--space-1);
      min-height: var(--touch);
      margin-inline-start: auto;
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class ValueIconLinkV2 extends LumoraWidgetBase<'clickIcon' | 'textLinkClicked'> {
  /**
   * Its aria record goes by "labelAria", not by the field's name; those of the icon, the link's
   * text and the link's icon are "imageAria", "linkLabelAria" and "linkImageAria".
   */
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueShimmerSize?: Length;
  @Input() icon?: string;
  /**
   * "small" if null or undefined; an empty string is passed on as it is.
   */
  @Input() iconSize?: string;
  @Input() iconColor?: string;
  /** The link, and the icon after it. */
  @Input() textLink?: string;
  @Input() textLinkValueVariation?: string;
  /**
   * For the link's text alone; the icon after it gets no such length.
   */
  @Input() tlShimmerSize?: Length;
  @Input() linkIcon?: string;
  /**
   * "xsmall" if null or undefined, one default smaller than that of `iconSize`.
   */
  @Input() linkIconSize?: string;
  @Input() linkIconColor?: string;
}
