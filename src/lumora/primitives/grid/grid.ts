/*
 * Draws a board of cells from two counts and puts a pointer in at most one of them. The counts
 * become lists of numbers from 1, and the template asks `pointsAt` about each pair. The look
 * inherited from the base decides the size and the pointer's colour, unless `height` sets the
 * size.
 */
import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, vocabulary } from '../core/variations';

/** Both count from 1. */
export interface GridPlace {
  readonly rowIndex?: number | string;
  readonly columnIndex?: number | string;
}

const heightOf = vocabulary({ small: 4.5, large: 12 });
/**
 * '3' gives [1, 2, 3]. A count that is absent or not a number gives an empty list, so nothing is
 * drawn.
 */
const upTo = (count?: number | string) => Array.from({ length: Number(count) || 0 }, (_, place) => place + 1);

/** A board that points at one of its cells. The variation names the pointer's colour, and `small` or `large`. */
@Component({
  selector: 'lumora-uiux-v2-grid',
  imports: [AriaAttributes],
  template: `
    <div class="board" [class.shimmer]="shimmers" [lumoraAria]="attributes">
      @for (row of rows; track row) {
        <div class="row">
          @for (column of columns; track column) {
            <div
              class="cell"
              [id]="'lvq-uiux-v2-grid-row-' + row + '-gridcell-' + column"
              [style.height.rem]="size / columns.length"
              [style.width.rem]="size / rows.length"
            >
              @if (pointsAt(row, column)) {
                <span class="pointer" [style.background]="colour"></span>
              }
            </div>
          }
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: inline-block;
      max-width: 100%;
    }

    .board {
      display: grid;
      gap: 2px;
      overflow: hidden;
      border-radius: var(--radius-s);
    }

    .row {
      display: flex;
      gap: 2px;
      min-width: 0;
    }

    .cell {
      display: grid;
      place-items: center;
      background: var(--neutral-soft);
    }

    .cell:has(.pointer) {
      background: var(--line);
    }

    .pointer {
      height: 50%;
      border-radius: 50%;
      background: var(--action);
      aspect-ratio: 1;
    }
  `,
})
export class Grid extends LumoraUiuxBase {
  /** How many rows and columns it has. */
  @Input() rowCount?: number | string;
  @Input() columnCount?: number | string;
  /** The cell to point at, and whether to. */
  @Input() indexObject?: GridPlace;
  @Input() showPointer?: boolean;
  /** In rem, in place of the variation's. */
  @Input() height?: number;
  /** Its name says what the pointer means; without one it is decoration. */
  @Input('gridAria') override aria?: Aria;

  /**
   * A new list at each read, but the rows are tracked by number, so they stay in place.
   */
  protected get rows(): number[] {
    return upTo(this.rowCount);
  }

  protected get columns(): number[] {
    return upTo(this.columnCount);
  }

  /**
   * `height` comes first, then the variation, then 7.5. A board of 3 by 3 at 7.5 has cells of
   * 2.5rem, with the gaps on top.
   */
  protected get size(): number {
    return this.height ?? heightOf(this.look) ?? 7.5;
  }

  /**
   * When undefined, no inline style is set and the pointer keeps the `--action` colour of the
   * style sheet.
   */
  protected get colour(): string | undefined {
    return colourOf(this.look);
  }

  /**
   * With a label, the board is announced as one image. The host's own attributes are spread last,
   * so a role given there wins.
   */
  protected get attributes(): Aria | undefined {
    return this.aria?.ariaLabel ? { role: 'img', ...this.aria } : this.aria;
  }

  /**
   * Places may come as text, so '2' has to match 2. A missing index becomes NaN, which equals
   * nothing, and an index beyond the board meets no cell: either way there is no pointer.
   */
  protected pointsAt(row: number, column: number): boolean {
    const { rowIndex, columnIndex } = this.indexObject ?? {};
    return (
      Boolean(this.showPointer) &&
      !this.shimmers &&
      row === Number(rowIndex) &&
      column === Number(columnIndex)
    );
  }
}
