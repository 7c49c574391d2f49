/*
 * Draws a heading over a two-column grid of rows, each of which may carry a tick cell beneath it.
 * For each row the template stacks sources in `fillsFrom`: the tap lists, the look of a detail,
 * the stilling of clicks and last the record itself, so a record has the final say over the
 * defaults before it. An entry that is still undefined gets placeholder props in place of a
 * record. Events of the row and of its cell both leave through `relayOf` with the same item and
 * index.
 */
import { Component, Input } from '@angular/core';
import { givenList, listsFor, type TapLists } from '../../../primitives/core/tap-list';
import { Cell002 } from '../../cells/cell-002/cell-002';
import { basics } from '../../core/basics';
import type { EventsOf, InputsOf } from '../../core/contract';
import { Fills } from '../../core/fills';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { RowList, type RowRecord } from '../row-list';

export interface AccountRow extends RowRecord {
  /** Each puts the value under the title; two half rows share a line. */
  readonly fullRow?: boolean;
  /**
   * The grid looks only at this flag: a row without it spans both columns, and one with both flags
   * set still takes half a line.
   */
  readonly halfRow?: boolean;
  /** What there is to tick under the row. */
  readonly cell?: InputsOf<Cell002>;
}

/** Accounts, or the details of an order, under a heading. */
@Component({
  selector: 'lumora-widget-basic-v2-account-list',
  imports: [basics, Cell002, Fills, LabelIconGroupV2],
  template: `
    <lumora-uiux-v2-label
      *shows="field('label', 'lbl1')"
      class="lv-title lumora-mb-3"
      [contentValue]="label"
      [variation]="labelVariation ?? 'secondary'"
    />
    <div class="lv-rows" [lumoraAria]="a11yAria">
      @for (item of rowsOf(accountList); track $index) {
        <div [class]="hook('row', $index)" [class.half]="item?.halfRow">
          <lumora-widget-basic-v2-label-icon-group
            #row
            [nestedIn]="this"
            [fills]="row"
            [fillsFrom]="[
              { whitelistedClickEvents: rowTaps },
              item?.fullRow || item?.halfRow ? detail : undefined,
              isStill(rowTaps) ? still : undefined,
              item ?? { shimmerProps: shimmerProps ?? placeholder },
            ]"
            (events)="relayOf(item, $index, $event)"
          />
          @if (item?.cell) {
            <fieldset [disabled]="isStill(cellTaps)">
              <lumora-widget-basic-v2-basic-cell-template-002
                #cell
                [fills]="cell"
                [fillsFrom]="[item?.cell]"
                (events)="relayOf(item, $index, $event)"
              />
            </fieldset>
          }
        </div>
      }
    </div>
  `,
  styles: `
    .lv-rows {
      grid-template-columns: repeat(2, minmax(0, 1fr));
    }

    fieldset {
      margin-top: var(--space-3);
    }

    .lv-rows > :not(.half) {
      grid-column: 1 / -1;
    }
  `,
})
export class AccountListV2 extends RowList<EventsOf<Cell002>> {
  /** The heading. */
  @Input() label?: string;
  @Input() labelVariation?: string;
  @Input() accountList?: readonly AccountRow[];

  protected override readonly hookKey = 'account-list';
  /**
   * Given to full and half rows alone. It comes before the record in `fillsFrom`, so a record with
   * its own `layoutVariation` or `titleVariation` keeps it.
   */
  protected readonly detail: RowRecord = {
    layoutVariation: 'stacked',
    titleVariation: 'small-normal-neutral',
  };
  /**
   * Added when the list of row taps is empty.
   */
  protected readonly still: RowRecord = { allowClick: false };

  /**
   * Rows and cells have their taps listed under separate keys, so one kind can be stilled while
   * the other stays live.
   */
  protected get rowTaps() {
    return listsFor(this.whitelistedClickEvents, 'labelIconGroupWhitelistedClickEvents');
  }

  /**
   * An empty list here disables the fieldset around the cell, and with it the native inputs
   * inside.
   */
  protected get cellTaps() {
    return listsFor(this.whitelistedClickEvents, 'basicCellListTemplate002WhitelistedClickEvents');
  }

  /** An empty list is for what is only to be read, so it stills the whole row or cell, not only its elements. */
  protected isStill(lists: TapLists | undefined): boolean {
    // A list kept under the component's own key is preferred to the outer one. Where no list
    // results, the length is undefined, which is not 0, so the row stays live; a list of no
    // entries gives 0 and stills it.
    return givenList(listsFor(lists, 'labelIconGroupV2Component') ?? lists)?.length === 0;
  }
}
