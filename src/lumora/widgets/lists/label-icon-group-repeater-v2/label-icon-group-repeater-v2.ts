/*
 * Draws each entry as a row with an optional offer, in one of two forms chosen for the whole list
 * by `enableSeeMore`. The full form puts the entry above its offer; the compact form uses another
 * row component and puts it below. Both forms fill the entry from the same sources, the tap lists
 * and then the record or placeholder props. Events of an offer are relayed with the offer as their
 * item but with the index of its entry, so the item is what tells the two apart.
 */
import { Component, Input } from '@angular/core';
import { AriaAttributes } from '../../../primitives/core/aria';
import type { InputsOf } from '../../core/contract';
import { Fills } from '../../core/fills';
import type { CardRowEvent } from '../../rows/label-icon-group-001-v2/inputs';
import { LabelIconGroup001V2 } from '../../rows/label-icon-group-001-v2/label-icon-group-001-v2';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { RowList, type RowRecord } from '../row-list';

/** It speaks to both kinds of row, and each takes what it knows. */
interface RepeatedRow extends RowRecord, Omit<InputsOf<LabelIconGroup001V2>, keyof RowRecord> {
  /** A further row, and whether it shows. */
  readonly offer?: RowRecord;
  /**
   * This flag alone decides: an `offer` without it stays hidden. An offer is filled from the tap
   * lists and the "grey" variation first, so its own record may choose another variation.
   */
  readonly offerApplicable?: boolean;
}

/** Rows that may each come with an offer. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-repeater',
  imports: [AriaAttributes, Fills, LabelIconGroup001V2, LabelIconGroupV2],
  template: `
    <div class="lv-rows" [lumoraAria]="a11yAria">
      @for (item of rowsOf(itemsData); track $index) {
        <div class="lv-options" [class]="hook('row', $index)">
          @if (!enableSeeMore) {
            <lumora-widget-basic-v2-label-icon-group
              #row
              [nestedIn]="this"
              [fills]="row"
              [fillsFrom]="[
                { whitelistedClickEvents },
                item ?? { shimmerProps: shimmerProps ?? placeholder },
              ]"
              (events)="relayOf(item, $index, $event)"
            />
          }
          @if (item?.offerApplicable) {
            <lumora-widget-basic-v2-label-icon-group
              #offer
              [nestedIn]="this"
              [fills]="offer"
              [fillsFrom]="[{ whitelistedClickEvents, variation: 'grey' }, item?.offer]"
              (events)="relayOf(item?.offer, $index, $event)"
            />
          }
          @if (enableSeeMore) {
            <lumora-widget-basic-v2-label-icon-group-001
              #compact
              [nestedIn]="this"
              [fills]="compact"
              [fillsFrom]="[
                { whitelistedClickEvents },
                item ?? { shimmerProps: shimmerProps ?? placeholder },
              ]"
              (events)="relayOf(item, $index, $event)"
            />
          }
        </div>
      }
    </div>
  `,
})
export class LabelIconGroupRepeaterV2 extends RowList<CardRowEvent> {
  /**
   * An entry that is still undefined has no `offerApplicable`, so a placeholder is never drawn
   * with an offer.
   */
  @Input() itemsData?: readonly RepeatedRow[];
  /** The entries are drawn in the compact form, which can fold its description. */
  @Input() enableSeeMore?: boolean;

  protected override readonly hookKey = 'label-icon-group-repeater';
}
