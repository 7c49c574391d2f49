/*
 * Draws an optional leading reward tile beside a sideways scrolling row of others, both through
 * one inner tile template that also passes on the looks inherited from TileLooks. An entry without
 * data gets the banner's shimmerProps instead, and in the row it takes no taps. A tap on the
 * leading tile reports actionClickedWithOneData with that reward, and one in the row reports
 * actionClicked with the item and its index. Scrolling the row first updates two flags that style
 * the leading tile, and then reports onScroll.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, Input } from '@angular/core';
import { AriaAttributes } from '../../../primitives/core/aria';
import { Taps } from '../../core/taps';
import { RewardsTile, TileLooks } from '../rewards-tile/rewards-tile';

/**
 * Picked from the tile's own inputs, so renaming one of them there changes what callers pass here.
 * All three are optional, so a reward with only a title is valid.
 */
export type Reward = Readonly<Pick<RewardsTile, 'title' | 'value' | 'type'>>;

/** Rewards tiles in a row that scrolls sideways, in both generations. The leading one stays where it is. */
@Component({
  selector: 'lumora-widget-basic-v2-rewards-banner, lumora-widget-basic-rewards-banner',
  imports: [AriaAttributes, NgTemplateOutlet, RewardsTile, Taps],
  template: `
    <div class="banner" [lumoraAria]="a11yAria">
      @if (firstItem) {
        <div
          class="leading"
          [class]="hook('first')"
          [class.scrolled]="isScrolled"
          [class.fixed]="isOversize"
          [class.one-item]="onlyOneItem"
          [taps]="tap('actionClickedWithOneData', undefined, firstItem)"
        >
          <ng-container *ngTemplateOutlet="tile; context: { item: firstItem }" />
        </div>
      }
      <div
        #row
        class="lv-strip sub-list lumorav2-sub-list"
        [class]="subListClass"
        [attr.tabindex]="hears('actionClicked') ? null : 0"
        (scroll)="onScroll(row, $event)"
        (keyup.tab)="report('onTabPress', $event)"
        (keyup.shift.tab)="report('onTabPress', $event)"
      >
        @for (item of rowsOf(subList); track $index) {
          <div
            class="rewards-bar-cell"
            [class]="hook('tile', $index)"
            [taps]="item && tap('actionClicked', undefined, { item, index: $index })"
          >
            <ng-container *ngTemplateOutlet="tile; context: { item }" />
          </div>
        }
      </div>
    </div>

    <ng-template #tile let-item="item">
      <lumora-widget-basic-v2-rewards-tile
        [title]="item?.title"
        [value]="item?.value"
        [type]="item?.type"
        [titleTextVariation]="titleTextVariation"
        [valueTextVariation]="valueTextVariation"
        [iconVariation]="iconVariation"
        [iconColorVariation]="iconColorVariation"
        [shimmerProps]="item ? undefined : shimmerProps"
      />
    </ng-template>
  `,
  styles: `
    .banner {
      display: flex;
    }

    .leading,
    .rewards-bar-cell {
      display: grid;
      flex: none;
      min-width: 7rem;
    }

    .one-item {
      flex-grow: 1;
    }

    /* The row passes behind it. */
    .fixed {
      z-index: 1;
      border-radius: var(--radius-m);
    }

    .scrolled {
      box-shadow: var(--shadow-sheet);
    }

    .lv-strip {
      flex: 1;
      margin-block: calc(-1 * var(--space-3));
    }

    .leading + .lv-strip {
      margin-inline-start: 0;
      padding-inline-start: var(--space-3);
      scroll-padding-inline-start: var(--space-3);
    }
  `,
})
export class RewardsBanner extends TileLooks<
  'actionClicked' | 'actionClickedWithOneData' | 'onScroll' | 'onTabPress'
> {
  /** The leading tile. */
  @Input() firstItem?: Reward;
  /** The row of the others. */
  @Input() subList?: readonly Reward[];
  /**
   * Goes on the row itself, beside its fixed classes, and not on the single cells.
   */
  @Input() subListClass?: string;

  protected override readonly hookKey = 'rewards-banner';
  /**
   * Puts the shadow on the leading tile while the row is away from its start.
   */
  protected isScrolled = false;
  /**
   * Written only by onScroll, so it holds the result of the last scroll event and is false before
   * the first.
   */
  protected isOversize = false;

  protected get onlyOneItem(): boolean {
    // Asks rowsOf, as the template's loop does, so the leading tile grows to fill the width
    // exactly when the row draws no cell.
    return this.rowsOf(this.subList).length === 0;
  }

  protected onScroll(row: HTMLElement, event: Event): void {
    // Compared with zero and not tested as greater, because scrollLeft goes negative in a
    // right-to-left row.
    this.isScrolled = row.scrollLeft !== 0;
    // Content 500 wide in a row 320 wide gives true, and the leading tile then lies above the
    // cells that pass behind it.
    this.isOversize = row.scrollWidth > row.clientWidth;
    this.report('onScroll', event);
  }
}
