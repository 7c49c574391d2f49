/*
 * Draws a picture, a title, a description and a line of tags as one body that reports itemClicked
 * wherever it is tapped. Picture and texts appear through field, while the tags come straight from
 * their list, so without a list that line stays empty.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A voucher, and the tags that say how it can be used. */
@Component({
  selector: 'lumora-widget-basic-voucher-card',
  imports: [basics],
  template: `
    <div class="lv-row lv-body" [lumoraAria]="a11yAria" [taps]="tap('itemClicked')">
      <lumora-uiux-v2-image *shows="field('imgSrc', 'img1')" variation="large" [image]="imgSrc" />
      <div class="lv-stack lv-fill">
        <lumora-uiux-v2-label *shows="field('title', 'lbl1')" class="lv-title" [contentValue]="title" />
        <lumora-uiux-v2-label *shows="field('desc', 'lbl2')" class="lv-note" [contentValue]="desc" />
        <div class="lv-cluster">
          @for (tag of tags; track $index) {
            <lumora-uiux-v2-label
              [class]="classes(hook('lbl3', $index), tagClsArray?.[$index]?.tagCssClass)"
              [contentValue]="tag"
              [variation]="tagClsArray?.[$index]?.tagVariation"
            />
          }
        </div>
      </div>
    </div>
  `,
})
export class VoucherCard extends LumoraWidgetBase<'itemClicked'> {
  /**
   * The picture has the fixed variation 'large'; there is no input for its size.
   */
  @Input() imgSrc?: string;
  @Input() title?: string;
  @Input() desc?: string;
  /** The tags, and the look of each. */
  @Input() tags?: readonly string[];
  /**
   * Matched to the tags by index, so the first look goes to the first tag. A tag without a look is
   * still drawn, with an undefined variation, as there is no fallback here.
   */
  @Input() tagClsArray?: readonly { readonly tagCssClass?: string; readonly tagVariation?: string }[];

  protected override readonly hookKey = 'voucher-card';
}
