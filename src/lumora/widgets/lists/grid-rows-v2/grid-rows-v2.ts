/*
 * Draws a grid with a pointer beside a column of titles and values. The inputs of the board go to
 * the grid component as they come, and nothing here ties the pointer's place to the words in
 * `rows`: the caller must keep the two in step. Each value serves twice, as the text shown and, in
 * capitals, as the key to its look.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { Grid, type GridPlace } from '../../../primitives/grid/grid';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

interface GridRow {
  readonly title: string;
  /**
   * Null or undefined shows "-" and takes the look under "valueVariation". A 0 is a real value: it
   * shows as 0 and is looked up under "0".
   */
  readonly value?: string | number | null;
  /**
   * The title and the value are separate labels, so each has its own aria.
   */
  readonly a11yTitle?: Aria;
  readonly a11yValue?: Aria;
}

/** A board with a pointer, and rows that say in words where it stands. */
@Component({
  selector: 'lumora-widget-basic-v2-grid-rows',
  imports: [basics, Grid],
  template: `
    <div class="lv-row" [lumoraAria]="a11yAria">
      <lumora-uiux-v2-grid
        [variation]="gridVariation"
        [indexObject]="indexObject"
        [rowCount]="rowCount"
        [columnCount]="columnCount"
        [showPointer]="showPointer"
        [gridAria]="ariaOf('gridAria')"
      />
      <div class="lv-stack lv-fill">
        @for (row of rows; track $index) {
          <div class="lv-pair">
            <lumora-uiux-v2-label
              class="lv-note"
              [contentValue]="row.title"
              [variation]="titleVariation"
              [labelAria]="row.a11yTitle"
            />
            <lumora-uiux-v2-label
              class="lv-figure"
              [contentValue]="row.value ?? '-'"
              [variation]="labelVariations?.[row.value?.toString()?.toUpperCase() ?? 'valueVariation']"
              [labelAria]="row.a11yValue"
            />
          </div>
        }
      </div>
    </div>
  `,
  styles: `
    .lv-row {
      flex-wrap: wrap;
      justify-content: center;
      gap: var(--space-3) var(--space-5);
    }

    .lv-fill {
      min-width: 9rem;
    }
  `,
})
export class GridRowsV2 extends LumoraWidgetBase<never> {
  /** The board, and the cell that it points at. */
  @Input() gridVariation?: string;
  @Input() rowCount?: number;
  @Input() columnCount?: number;
  @Input() indexObject?: GridPlace;
  @Input() showPointer?: boolean;
  /**
   * Looped over directly, not through `rowsOf`, so an unset list draws no rows and no
   * placeholders.
   */
  @Input() rows?: readonly GridRow[];
  /**
   * One look for all titles, whereas values are styled one by one.
   */
  @Input() titleVariation?: string;
  /** The look of each value, by its text in capitals; "valueVariation" is that of a missing one. */
  @Input() labelVariations?: Readonly<Record<string, string>>;
}
