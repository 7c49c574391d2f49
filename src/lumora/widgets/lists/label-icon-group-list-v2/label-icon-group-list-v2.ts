import { Component, Input } from '@angular/core';
import { AriaAttributes } from '../../../primitives/core/aria';
import { LazyLoad, type LazyLoading } from '../../../primitives/directives/lazy-load';
import { Fills } from '../../core/fills';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { RowList, type RowRecord } from '../row-list';

/** General rows, which may come page by page. Nested, it takes `uiField` for what all its rows have in common. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-list',
  imports: [AriaAttributes, Fills, LabelIconGroupV2, LazyLoad],
  template: `
    <div
      [class]="itemsContainerCssClass"
      [lumoraAria]="a11yAria"
      [lazyLoad]="lazyLoad"
      (loadMoreEvents)="report('loadMoreEvents')"
    >
      <div class="lv-rows">
        @for (item of rowsOf(itemsData); track $index) {
          <lumora-widget-basic-v2-label-icon-group
            #row
            [class]="hook('row', $index)"
            [nestedIn]="this"
            [fills]="row"
            [fillsFrom]="[
              { whitelistedClickEvents },
              __id__ ? undefined : uiField,
              item ?? { shimmerProps: shimmerProps ?? placeholder },
            ]"
            (events)="relayOf(item, $index, $event)"
          />
        }
      </div>
    </div>
  `,
})
export class LabelIconGroupListV2 extends RowList<'loadMoreEvents'> {
  /** The rows so far. */
  @Input() itemsData?: readonly RowRecord[];
  @Input() itemsContainerCssClass?: string;
  /** There are more of them to ask for. */
  @Input() lazyLoad?: LazyLoading;

  protected override readonly hookKey = 'label-icon-group-list';
}
