/*
 * Shows up to six pieces centred one under the other: picture, main title, icon, title, value and
 * code. Each piece is wrapped in `*shows` with a `field(...)` lookup by input name, so the strings
 * in the template have to match the inputs below. The base class supplies `field`, `heightOf` and
 * `a11yAria`; this class adds only the inputs, its hook key and a helper for the template. The
 * template binds no outputs of its own.
 */
import { Component, Input } from '@angular/core';
import { listsFor } from '../../../primitives/core/tap-list';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** One thing in the middle of the page, such as a code to pass on. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-highlight',
  imports: [basics],
  template: `
    <div class="lv-stack align-items-center text-center" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-image
        *shows="field('imgSrc', 'lvq-attr-bw-label-icon-group-highlight-img')"
        class="lumora-mb-2"
        [class]="imgCssClass"
        [image]="imgSrc"
        [width]="imgSize?.[0]"
        [height]="imgSize?.[1]"
        [whitelistedClickEvents]="listsFor(whitelistedClickEvents, 'imageV2ComponentWhitelistedClickEvents')"
      />
      <lumora-uiux-v2-label
        *shows="field('mainTitle')"
        class="lv-title lumora-mb-2"
        [contentValue]="mainTitle"
        [variation]="mainTitleVariation ?? 'secondary'"
      />
      <lumora-uiux-v2-image-loader-component
        *shows="field('imageIcon', 'img-ldr1', { aria: 'imgIconAria' })"
        class="lumora-mb-2"
        [class]="imageIconCss"
        [src]="imageIcon"
        [variation]="imageVariation ?? 'xlarge'"
        [color]="imageColor"
        [adjustViewBox]="adjustViewBox"
        [adjustColor]="adjustColor"
      />
      <lumora-uiux-v2-label
        *shows="field('title', 'lbl1')"
        class="lv-note"
        [class]="titleCssClass"
        [contentValue]="title"
        [variation]="titleVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('value', 'lbl2')"
        class="lv-figure"
        [class]="valueCssClass"
        [contentValue]="value"
        [style.height]="heightOf('value')"
        [variation]="valueVariation ?? 'primary'"
      />
      <lumora-uiux-v2-label
        *shows="field('alphaNumeric', 'lbl3')"
        class="lv-figure letter-spacing-8 lvq-word-break"
        [class]="alphaNumericCssClass"
        [contentValue]="alphaNumeric"
        [style.height]="heightOf('alphaNumeric')"
        [variation]="alphaNumericVariation ?? 'secondary'"
      />
    </div>
  `,
})
export class LabelIconGroupHighlightV2 extends LumoraWidgetBase<never> {
  /** A picture. */
  @Input() imgSrc?: string;
  /**
   * Read by position, the first entry as width and the second as height; without a size both
   * bindings are undefined.
   */
  @Input() imgSize?: ImageSize;
  @Input() imgCssClass?: string;
  @Input() mainTitle?: string;
  /**
   * Only null or undefined falls back to 'secondary'; an empty string is passed on as given.
   */
  @Input() mainTitleVariation?: string;
  /** An icon. */
  @Input() imageIcon?: string;
  @Input() imageVariation?: string;
  @Input() imageColor?: string;
  @Input() imageIconCss?: string;
  @Input() adjustViewBox?: boolean;
  @Input() adjustColor?: boolean;
  /** What the value is. */
  @Input() title?: string;
  /**
   * Has no fallback, unlike the variations of the main title, the value and the code.
   */
  @Input() titleVariation?: string;
  @Input() titleCssClass?: string;
  /**
   * Its label and the code's take an inline height from `heightOf`; the other pieces do not.
   */
  @Input() value?: string;
  @Input() valueVariation?: string;
  @Input() valueCssClass?: string;
  /** A code. */
  @Input() alphaNumeric?: string;
  @Input() alphaNumericVariation?: string;
  @Input() alphaNumericCssClass?: string;

  /**
   * Spelled differently from the selector, so neither can be derived from the other.
   */
  protected override readonly hookKey = 'label-icon-group-highlgt';
  /**
   * A template reaches only members of its class, so the imported function is kept as a field for
   * the picture's click list.
   */
  protected readonly listsFor = listsFor;
}
