/*
 * Draws a table from headers and rows, with one template and one set of styles for two classes.
 * The template reads `orderedRows`, not `rows`, so `lvDataChange` must fill it: `TableV2` passes
 * the rows through, `Table` puts a sorted copy there. In `Table`, a tap on a heading runs through
 * `sorts` to `sortTable`, which sets `sorted`, reorders and then reports. A tap on a header's icon
 * goes through `asksToSort`, which reports a wish and leaves the rows alone. The template takes
 * the arrow and `aria-sort` from `sorted`.
 */
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { basics } from '../../core/basics';
import type { TapHandler } from '../../core/taps';
import { LumoraWidgetBase } from '../../core/widget-base';
import { compareKeys, keyOf, type SortKey } from './sorting';

/**
 * Belongs to the cells at the same place in each row's `item`, so headers and cells must keep the
 * same order.
 */
interface TableHeader {
  readonly content?: string;
  readonly variation?: string;
  readonly cssClass?: string;
  /** An icon of its own, in place of the table's. */
  readonly icon?: string;
  /**
   * Size and colour count only along with the header's own `icon`. A header without one gets the
   * table's `iconSize` and `iconColor`, even if it sets these.
   */
  readonly iconSize?: string;
  readonly iconColor?: string;
  readonly svgAria?: Aria;
  /** Names the table's icon in this column. */
  readonly iconAria?: Aria;
}

interface TableCell {
  readonly content?: string | number;
  /**
   * An empty text counts as none and gives way to the row's `dataVariation`.
   */
  readonly variation?: string;
  readonly dataCssClass?: string;
  readonly labelAria?: Aria;
}

/** Shown text is a poor guide to the order of days, so a cell can say what it stands for. */
interface SortableCell extends TableCell {
  /**
   * Where it is null or undefined, `keyOf` reads the content instead; 0 and an empty text count as
   * keys. A cell that shows 'Rp 1.200' with the key '1200' sorts as 1200.
   */
  readonly sortKey?: SortKey;
}

/**
 * The type parameter lets `Table` ask for cells with a sort key while `TableV2` makes do with
 * plain ones.
 */
interface TableRow<Cell = TableCell> {
  readonly item: readonly Cell[];
  /** The look of the cells that have none. */
  readonly dataVariation?: string;
}

/**
 * Shared by both classes, so it can use only what `TableV2` declares; `Table` changes it through
 * overrides. A missing row is drawn as a placeholder, with `emptyCells` and shimmering labels. In
 * the sorted column the arrow takes the place of the icon, and with it of the icon's tap. Either
 * the cell or its label gets the handler, not both, so that one tap isn't reported twice. `place`
 * keeps the row's index, which `$index` of the inner loop hides.
 */
const template = `
  <table [lumoraAria]="a11yAria">
    <thead>
      <tr>
        @for (header of headers; track $index) {
          <th scope="col" [attr.aria-sort]="sorted?.index === $index ? sorted?.order : null">
            <span class="heading" [taps]="sorts($index)">
              <lumora-uiux-v2-label
                [class]="classes(hook('lbl1', $index), header.cssClass)"
                [contentValue]="header.content"
                [variation]="header.variation"
              />
              @if (sorted?.index === $index) {
                <lumora-uiux-v2-image-loader-component
                  variation="xsmall"
                  [src]="sorted?.order === 'ascending' ? 'c-arrow-up' : 'c-arrow-down'"
                />
              } @else if (header.icon || icon) {
                <lumora-uiux-v2-image-loader-component
                  [class]="hook('img-ldr1', $index)"
                  [src]="header.icon || icon"
                  [variation]="(header.icon ? header.iconSize : iconSize) ?? 'xsmall'"
                  [color]="header.icon ? header.iconColor : iconColor"
                  [svgAria]="header.icon ? header.svgAria : header.iconAria"
                  [isTouchTargetSupport]="customSort"
                  [taps]="asksToSort(header, $index)"
                />
              }
            </span>
          </th>
        }
      </tr>
    </thead>
    <tbody>
      @for (row of rowsOf(orderedRows); track $index; let place = $index) {
        <tr role="row" [class]="trCls" [taps]="tap('rowClicked', 'row', row)">
          @for (cell of row ? row.item : emptyCells; track $index) {
            @let itemClicked = tap('itemClicked', 'cell', cell);
            <td role="cell" [class]="tdCls" [taps]="cellsTakeTaps ? itemClicked : undefined">
              <lumora-uiux-v2-label
                shimmerSize="small"
                [class]="classes(cell.dataCssClass, hook('lbl2', place))"
                [contentValue]="cell.content"
                [variation]="cell.variation || row?.dataVariation"
                [state]="row ? 'normal' : 'shimmer'"
                [labelAria]="cell.labelAria"
                [displayInline]="true"
                [taps]="cellsTakeTaps ? undefined : itemClicked"
              />
            </td>
          }
        </tr>
      }
    </tbody>
  </table>
`;

/**
 * Digits have equal widths, so figures set to the end of a column line up. A heading is a flex
 * box, which `text-align` doesn't move, so the first column needs a `justify-content` of its own.
 */
const styles = `
  :host {
    overflow-x: auto;
  }

  table {
    width: 100%;
    border-collapse: collapse;
    font-size: var(--text-s);
    font-variant-numeric: tabular-nums;
  }

  th,
  td {
    padding: var(--space-3) 0 var(--space-3) var(--space-3);
    border-bottom: var(--hairline) solid var(--line);
    text-align: end;
  }

  :is(th, td):first-child {
    padding-inline-start: 0;
    text-align: start;
  }

  th {
    padding-block: 0;
    color: var(--ink-soft);
    font-weight: 600;
  }

  /* As wide as its column, so that a finger finds it. */
  .heading {
    display: flex;
    align-items: center;
    justify-content: flex-end;
    gap: var(--space-1);
    min-height: var(--touch);
  }

  th:first-child > .heading {
    justify-content: flex-start;
  }
`;

/** A table. It keeps the order of its rows: with `customSort`, the icons in its header ask the provider for another. */
@Component({ selector: 'lumora-widget-basic-v2-table', imports: [basics], template, styles })
export class TableV2 extends LumoraWidgetBase<
  'customHeaderClicked' | 'itemClicked' | 'rowClicked' | 'sortTable'
> {
  /**
   * Also sets how many cells a placeholder row has; without headers it has none.
   */
  @Input() headers?: readonly TableHeader[];
  /**
   * Not changed in place, as the list belongs to whoever passed it.
   */
  @Input() rows?: readonly TableRow[];
  /** The icon of the columns that have none. */
  @Input() icon?: string;
  @Input() iconSize?: string;
  @Input() iconColor?: string;
  /**
   * Without it the icons still show but have no handler of their own.
   */
  @Input() customSort?: boolean;
  /** Further classes of each row, and of each cell. */
  @Input() trCls?: string;
  @Input() tdCls?: string;

  protected override readonly hookKey = 'table';
  /** Else only their texts do, and a tap beside one is the row's. */
  protected readonly cellsTakeTaps: boolean = true;
  /**
   * Nothing in `TableV2` sets it, so that table shows no arrow and no `aria-sort`. `Table`
   * replaces the whole object at each tap on a heading.
   */
  protected sorted?: { readonly index: number; readonly order: 'ascending' | 'descending' };
  /**
   * What is drawn: the very list in `rows`, or a sorted copy. It must be renewed whenever `rows`
   * changes, or the old rows would stay on show.
   */
  protected orderedRows?: readonly TableRow[];

  /**
   * One empty cell for each header, so that three headers give a placeholder row of three
   * shimmering labels.
   */
  protected get emptyCells(): readonly TableCell[] {
    return this.headers?.map(() => ({})) ?? [];
  }

  override lvDataChange(_changes: Changes): void {
    this.orderedRows = this.rows;
  }

  /**
   * Gives headings no handler here; `Table` overrides it to sort.
   */
  protected sorts(_index: number): TapHandler | undefined {
    return undefined;
  }

  /**
   * The handler reports the header's text and place, such as { item: 'Amount', index: 0 }. Only
   * the table's icon passes a key to `tap`; a header with its own icon passes none.
   */
  protected asksToSort({ content, icon }: TableHeader, index: number): TapHandler | undefined {
    const key = icon ? undefined : 'img-ldr1';
    return this.customSort ? this.tap('customHeaderClicked', key, { item: content, index }) : undefined;
  }
}

/** The first generation's sorts itself: a tap on a heading by that column, a second the other way round. */
@Component({ selector: 'lumora-widget-basic-table', imports: [basics], template, styles })
export class Table extends TableV2 {
  /**
   * `declare` narrows the type without making a field. A real field here could be set to undefined
   * after the parent's constructor and wipe what the parent holds.
   */
  declare rows?: readonly TableRow<SortableCell>[];

  protected override readonly cellsTakeTaps = false;
  /**
   * Its `format` tells `keyOf` how figures are written; it is taken anew at each sort, not kept.
   */
  private readonly utils = inject(AppUtils);

  /** New rows come in the order that the customer chose. */
  override lvDataChange(): void {
    this.putInOrder();
  }

  /**
   * Each heading gets a handler, whether or not `customSort` is set, and the closure remembers its
   * column.
   */
  protected override sorts(index: number): TapHandler {
    return (tap) => this.sortTable(tap, index);
  }

  /**
   * Only a tap on the column that is already ascending turns to descending. Three taps on column 0
   * give ascending, descending, ascending, and one on column 1 then starts at ascending. `sorted`
   * has to be set before `putInOrder`, which reads it, and the report comes last, when the rows
   * are already in the new order.
   */
  private sortTable(tap: UiuxActionEvent, index: number): void {
    const turns = this.sorted?.index === index && this.sorted.order === 'ascending';
    this.sorted = { index, order: turns ? 'descending' : 'ascending' };
    this.putInOrder();
    this.report('sortTable', tap, this.sorted);
  }

  /**
   * Starts from `rows` each time and not from the last order, so rows with equal keys keep their
   * given order in both directions. Before the first tap, or without rows, the list stays as it
   * came.
   */
  private putInOrder(): void {
    this.orderedRows = this.rows;
    if (!this.rows || !this.sorted) return;
    const { index, order } = this.sorted;
    // Turns the whole comparison round: amounts stand before texts when ascending, and after them
    // when descending.
    const way = order === 'ascending' ? 1 : -1;
    const { format } = this.utils;
    // A row too short for the column has no cell there, and the optional chaining then hands
    // `keyOf` an undefined content.
    const sortKey = ({ item }: TableRow<SortableCell>) =>
      item[index]?.sortKey ?? keyOf(item[index]?.content, format);
    // `sort` works in place, so it gets a copy; otherwise the provider's list would change and the
    // given order be lost.
    this.orderedRows = [...this.rows].sort((one, other) => way * compareKeys(sortKey(one), sortKey(other)));
  }
}
