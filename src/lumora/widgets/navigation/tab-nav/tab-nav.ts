import { Component, Input } from '@angular/core';
import { TabList } from '../../../primitives/tab-list/tab-list';
import { basics } from '../../core/basics';
import { TabRow } from '../tab-row';

/** A row of tabs. A tap reports the label as `item`, with its `index`. */
@Component({
  selector: 'lumora-widget-basic-tab-nav',
  imports: [basics, TabList],
  template: `
    <lumora-uiux-tab-list [attr.aria-label]="a11yAria?.ariaLabel">
      @for (label of navItemList; track $index) {
        <button
          type="button"
          role="tab"
          [class]="classes(hook('lvq-attr-tab-nav-div1', $index), tabCssClass)"
          [attr.aria-selected]="isCurrent($index)"
          [attr.aria-label]="ariaOf('offerTypeListAria', $index)?.ariaLabel"
          (click)="actionClicked($event, $index, label)"
        >
          <lumora-uiux-v2-label
            [class]="classes(hook('lvq-attr-tab-nav-lbl1', $index), tabLabelCssClass)"
            [contentValue]="label"
            [variation]="isCurrent($index) ? activeVariation : defaultVariation"
          />
        </button>
      }
    </lumora-uiux-tab-list>
  `,
})
export class TabNav extends TabRow {
  /** The labels, the look of the current one, and that of the others. */
  @Input() navItemList?: readonly string[];
  @Input() activeVariation?: string;
  @Input() defaultVariation?: string;
  @Input() tabCssClass?: string;
  @Input() tabLabelCssClass?: string;
}
