import { Component, Input } from '@angular/core';
import { TabList } from '../../../primitives/tab-list/tab-list';
import { basics } from '../../core/basics';
import { TabRow } from '../tab-row';

export interface OfferType {
  readonly title: string;
  /** Its name in every language, for the provider. */
  readonly altTitle?: string;
}

/**
 * The kinds of offers as tabs, and a hint under them, which stays where `showWidget` takes the tabs away. A tap reports
 * the entry as `item`, with its `index`.
 */
@Component({
  selector: 'lumora-widget-basic-v2-offer-type-nav',
  imports: [basics, TabList],
  template: `
    <nav
      class="nav-container"
      [class]="customCss"
      [attr.aria-label]="a11yAria?.ariaLabel"
      [attr.tabindex]="a11yAria?.tabindex"
    >
      @if (showWidget && offerTypeList?.length) {
        <lumora-uiux-tab-list
          [attr.aria-label]="a11yAria?.ariaLabel"
          [attr.aria-orientation]="a11yAria?.ariaOrientation"
        >
          @for (type of offerTypeList; track $index) {
            <button
              type="button"
              role="tab"
              [class]="hook('tab', $index)"
              [attr.aria-selected]="isCurrent($index)"
              [attr.aria-label]="ariaOf('offerTypeListAria', $index)?.ariaLabel"
              (click)="actionClicked($event, $index, type)"
            >
              {{ typeof type === 'string' ? type : type.title }}
            </button>
          }
        </lumora-uiux-tab-list>
      }
      <lumora-uiux-v2-label
        *shows="field('offerTypeListHint', 'lbl1')"
        class="lv-note lumora-mt-2"
        [contentValue]="offerTypeListHint"
      />
    </nav>
  `,
})
export class OfferTypeNavV2 extends TabRow {
  @Input() offerTypeList?: readonly (OfferType | string)[];
  @Input() offerTypeListHint?: string;
  /** Further classes of the bar. */
  @Input() customCss?: string;

  protected override readonly hookKey = 'offer-type-nav';

  protected override get isHidden(): boolean {
    return Boolean(this.disableComponent);
  }
}
