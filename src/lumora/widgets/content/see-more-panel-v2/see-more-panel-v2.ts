/*
 * Shows a title, a text and a remark, and holds the text to three lines while `offersMore` is
 * true. A click on the offer runs the inherited `onSeeMoreClick`, which sets `isUnfolded`; if
 * there is a text, `offersMore` then turns false, and the clamp and the button go.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import { basics } from '../../core/basics';
import { SeeMore, UnfoldingWidget } from '../see-more';

/** The first lines of a text, the offer of more, and a remark. Without a text, the offer is the page's to serve. */
@Component({
  selector: 'lumora-widget-basic-v2-see-more-panel',
  imports: [basics, SeeMore],
  template: `
    <div
      #content
      class="lv-stack"
      tabindex="-1"
      [attr.role]="a11yAria?.role"
      [attr.aria-label]="a11yAria?.ariaLabel"
    >
      <lumora-uiux-v2-label
        *shows="field('title', 'lbl1')"
        class="lv-title"
        [contentValue]="title"
        [variation]="titleVariation"
      />
      <lumora-uiux-v2-label
        *shows="field('desc', 'lbl2')"
        [class.folded]="offersMore"
        [contentValue]="desc"
        [variation]="descVariation"
      />
    </div>
    @if (offersMore) {
      <button
        type="button"
        [seeMore]="this"
        (click)="onSeeMoreClick($event, desc ? content : undefined)"
      ></button>
    }
    <div class="lv-note" [class.lumora-align-right]="alignRight">
      <lumora-uiux-v2-label
        *shows="field('bottomText', 'lbl3')"
        class="lumora-mt-1"
        [contentValue]="bottomText"
        [variation]="bottomTextVariation"
        [iconVariation]="iconVariation"
      />
    </div>
  `,
  styles: `
    .lv-stack {
      outline: none;
    }

    .lv-stack > .folded {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }
  `,
})
export class SeeMorePanelV2 extends UnfoldingWidget {
  @Input() title?: string;
  @Input() titleVariation?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  /** The remark, and an icon after it. */
  @Input() bottomText?: string;
  @Input() bottomTextVariation?: string;
  @Input() iconVariation?: string;
  @Input() alignRight?: boolean;

  /** The remark's record stands in the widget's own. */
  declare a11yAria?: Aria & { readonly bottomText?: Aria };

  protected override readonly hookKey = 'see-more-panel';

  /**
   * Without `desc`, `isUnfolded` does not count: the offer stays, and a click on it reports but
   * moves no focus. Without `showMoreText` there is no offer, and the text is shown in full.
   */
  protected get offersMore(): boolean {
    return Boolean(this.showMoreText) && !(this.isUnfolded && this.desc);
  }

  /**
   * Folds again for a new text only; a change of `title` leaves an open text open.
   */
  override lvDataChange(changes: Changes): void {
    if (changes['desc']) this.isUnfolded = false;
  }

  /**
   * Other keys go on to the base class. The `SeeMore` button has its own lookup and does not pass
   * through here.
   */
  protected override ariaOf(key: string): Aria | undefined {
    return key === 'bottomText' ? this.a11yAria?.bottomText : super.ariaOf(key);
  }
}
