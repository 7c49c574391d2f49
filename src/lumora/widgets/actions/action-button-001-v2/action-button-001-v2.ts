/*
 * Draws a tile by combining a nested row with parts of its own. Title and value go to the row,
 * together with their loading state, aria records and list of allowed taps, and the row's events
 * come back through `relay`, so a parent listens to the tile alone. The line of texts, the link
 * and the picture are drawn here, and the last two report `linkClicked` and `imageClicked`
 * themselves. Inputs that are used but not declared here, such as `layoutVariation`, come from the
 * base class.
 */
import { Component, Input } from '@angular/core';
import type { ImageSize } from '../../../primitives/image/image';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';
import type { RowEvent } from '../../rows/label-icon-group-v2/inputs';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';

/** A tile: a row with title and value, a line of short texts, a link and a picture. */
@Component({
  selector: 'lumora-widget-basic-v2-action-button-template-001, lumora-widget-basic-abt-001',
  imports: [basics, LabelIconGroupV2],
  template: `
    <div class="lv-row" [lumoraAria]="a11yAria">
      <div class="lv-stack lv-fill">
        <lumora-widget-basic-v2-label-icon-group
          [nestedIn]="this"
          [title]="title"
          [titleTag]="titleTag"
          [value]="value"
          [valueTag]="valueTag"
          [variation]="labelIconVariation"
          [layoutVariation]="layoutVariation"
          [shimmerProps]="loadingOf('title', 'titleTag', 'value', 'valueTag')"
          [whitelistedClickEvents]="whitelistedClickEvents"
          [a11yAria]="ariaOf('labelIconAria')"
          [a11yUIUXAria]="ariasOf('labelIconUIUXAria')"
          (events)="relay($event)"
        />
        <div class="lv-cluster lv-note">
          @for (entry of textArray; track $index) {
            <lumora-uiux-v2-label
              [class]="hook('lvq-attr-bw-abt-001-lbl1', $index)"
              [contentValue]="entry"
              [enableHtml]="enableHtml"
              [variation]="textVariationArray?.[$index]"
              [state]="stateOf('text', 'gated')"
              [labelAria]="ariaOf('textArray', $index)"
            />
            @if (enableSeparator && !$last) {
              <lumora-uiux-v2-label
                aria-hidden="true"
                [contentValue]="separatorType"
                [variation]="textVariationArray?.[$index]"
                [state]="stateOf('separatorType', 'gated')"
                shimmerSize="0.5em"
              />
            }
          }
        </div>
        <lumora-uiux-link
          *shows="field('text', '', { aria: 'link' })"
          [taps]="enableLinkClick ? tap('linkClicked', 'link') : undefined"
          >{{ text }}</lumora-uiux-link
        >
      </div>
      <lumora-uiux-v2-image
        *shows="field('imgSrc', 'img')"
        [class]="imgCssClass"
        [image]="imgSrc"
        [width]="imgSize?.[0]"
        [height]="imgSize?.[1]"
        [taps]="tap('imageClicked', 'img')"
      />
    </div>
  `,
})
export class ActionButton001V2 extends LumoraWidgetBase<RowEvent | 'linkClicked'> {
  /** What the row shows. */
  @Input() title?: string;
  @Input() titleTag?: string;
  @Input() value?: string;
  @Input() valueTag?: string;
  /**
   * Reaches the row as its `variation`, whereas `layoutVariation` keeps its name on the way.
   */
  @Input() labelIconVariation?: string;
  /** The line of texts, and the look of each. */
  @Input() textArray?: readonly string[];
  /**
   * Matched to the texts by index. A separator takes the look of the text before it, and a text
   * without an entry gets undefined.
   */
  @Input() textVariationArray?: readonly string[];
  /** They are markup. */
  @Input() enableHtml?: boolean;
  /** What stands between two of them. */
  @Input() separatorType?: string = '·';
  /**
   * Must be set for separators to appear at all; the default '·' alone shows nothing. They are
   * hidden from screen readers and left out after the last text.
   */
  @Input() enableSeparator?: boolean;
  /** The picture. */
  @Input() imgSrc?: string;
  /**
   * Width first, then height: [80, 50] is 80 wide and 50 high.
   */
  @Input() imgSize?: ImageSize;
  @Input() imgCssClass?: string;
  /** The link, which takes taps only when it is enabled. */
  @Input() text?: string;
  /**
   * Without it the link is still shown but has no tap handler. With it, 'link' must also be among
   * the allowed taps.
   */
  @Input() enableLinkClick?: boolean;

  protected override readonly hookKey = 'action-button-template-001';
}
