/*
 * Draws points as bullets, numbers or numbers with tags, and cuts a long list until the customer
 * asks for the rest. The lists all get their points from `pointsOf`, which picks the source, cuts
 * it if `isCut` says so and brings the points into one shape. `isUnfolded`, inherited from
 * `UnfoldingWidget`, is the state they share: it ends the cut, hides the button and switches the
 * source to `allOptions`. A new `allOptions` resets it in `lvDataChange`.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import { SeeMore, UnfoldingWidget } from '../../content/see-more';
import { basics } from '../../core/basics';

interface TaggedPoint {
  readonly listItem: string | number;
  /**
   * Without it just the text is drawn. With it the tag's look is `titleTagVariation`, or
   * "tag-info" if that is unset.
   */
  readonly tag?: string;
}

/**
 * The forms a caller may pass. The templates do not meet the bare ones, because `pointsOf` wraps
 * them first.
 */
type Point = TaggedPoint | string | number;

/** Points with bullets, with numbers, or with numbers and tags, between a header and a footer. */
@Component({
  selector: 'lumora-widget-basic-v2-list-item',
  imports: [basics, NgTemplateOutlet, SeeMore],
  template: `
    <div
      #content
      class="lv-stack points"
      tabindex="-1"
      [class]="listCssClass"
      [attr.role]="a11yAria?.role"
      [attr.aria-label]="a11yAria?.ariaLabel"
    >
      <lumora-uiux-v2-label
        *shows="field('headerText', 'lbl1')"
        class="lv-title"
        [contentValue]="headerText"
      />
      @if (unOrderedList) {
        <ul>
          <ng-container *ngTemplateOutlet="plain; context: { $implicit: 'lbl-ul' }" />
        </ul>
      }
      @if (orderedList) {
        <ol>
          <ng-container *ngTemplateOutlet="plain; context: { $implicit: 'lbl-ol' }" />
        </ol>
      }
      @if (descTagList) {
        <ol>
          @for (point of pointsOf(listItemsWithtag); track $index) {
            <li>
              <div class="lv-cluster">
                <lumora-uiux-v2-label
                  [class]="hook('lbl-ol', $index)"
                  [contentValue]="point?.listItem"
                  [variation]="listVariation"
                  [state]="stateOf('listItemsWithtag')"
                  [labelAria]="taggedAria($index)?.desc"
                />
                @if (point?.tag; as tag) {
                  <lumora-uiux-v2-label
                    [class]="classes(titleTagCssClass, hook('lbl-li', $index))"
                    [contentValue]="tag"
                    [variation]="titleTagVariation ?? 'tag-info'"
                    [state]="stateOf('listItemsWithtag')"
                    [labelAria]="taggedAria($index)?.tag"
                  />
                }
              </div>
            </li>
          }
        </ol>
      }
      @if (isCut) {
        <button type="button" [seeMore]="this" (click)="onSeeMoreClick($event, content)"></button>
      }
      <lumora-uiux-v2-label
        *shows="field('footerText', 'lbl2')"
        class="lv-note"
        [contentValue]="footerText"
      />
    </div>

    <ng-template #plain let-code>
      @for (point of pointsOf(listItems); track $index) {
        <li>
          <lumora-uiux-v2-label
            [class]="hook(code, $index)"
            [contentValue]="point?.listItem"
            [variation]="listVariation"
            [state]="stateOf('listItems')"
          />
        </li>
      }
    </ng-template>
  `,
  styles: `
    .points {
      gap: var(--space-2);
      outline: none;
    }

    ul,
    ol {
      padding-inline-start: var(--space-5);
      list-style: revert;
    }

    li + li {
      margin-top: var(--space-2);
    }

    li::marker {
      color: var(--ink-soft);
    }
  `,
})
export class ListItemV2 extends UnfoldingWidget {
  @Input() headerText?: string;
  @Input() footerText?: string;
  @Input() listCssClass?: string;
  /** Which lists are drawn: the first two of `listItems`, the third of `listItemsWithtag`. */
  @Input() unOrderedList?: boolean;
  /**
   * The three flags are independent: with this one and `unOrderedList` both set, the same points
   * are drawn twice, under different hook codes.
   */
  @Input() orderedList?: boolean;
  @Input() descTagList?: boolean;
  /**
   * While the list is folded these win over `allOptions`, so a caller may pass a short list of its
   * own here and the full one there.
   */
  @Input() listItems?: readonly (string | number)[];
  /**
   * When unset, the tagged list falls back to `allOptions`, where a bare string or number is drawn
   * without a tag.
   */
  @Input() listItemsWithtag?: readonly TaggedPoint[];
  @Input() listVariation?: string;
  @Input() titleTagVariation?: string;
  @Input() titleTagCssClass?: string;
  /** The points of a long list, and how many of them show until the customer asks for all. */
  @Input() allOptions?: readonly Point[];
  /**
   * Unset or 0 means no limit.
   */
  @Input() optionCount?: number;

  protected override readonly hookKey = 'list-item';

  /**
   * Used both for the button and for the slice in `pointsOf`, so the button shows exactly while
   * the limit is in force.
   */
  protected get isCut(): boolean {
    const { allOptions, optionCount } = this;
    // Four options with a count of 2 are cut; three with a count of 3 are not, as the length must
    // exceed the count. The length is that of `allOptions`, so `listItems` alone is not cut
    // whatever the count.
    return !this.isUnfolded && Boolean(optionCount) && (allOptions?.length ?? 0) > (optionCount ?? 0);
  }

  override lvDataChange(changes: Changes): void {
    // Only new options fold the list again; a change of header or count leaves it as the customer
    // set it.
    if (changes['allOptions']) this.isUnfolded = false;
  }

  protected pointsOf(own?: readonly Point[]): readonly (TaggedPoint | undefined)[] {
    // Once unfolded, `allOptions` replaces even a list passed as `own`, since that may hold just
    // the first few points.
    const points = this.isUnfolded ? this.allOptions : (own ?? this.allOptions);
    // The cut comes before `rowsOf`, and `slice` leaves the caller's array as it was. With a count
    // of 2, ['A', 'B', 'C'] becomes { listItem: 'A' } and { listItem: 'B' }. Undefined entries
    // pass through unwrapped, which is why the template reads `point?.listItem`.
    return this.rowsOf(this.isCut ? points?.slice(0, this.optionCount) : points).map((point) =>
      typeof point === 'string' || typeof point === 'number' ? { listItem: point } : point
    );
  }

  protected taggedAria(index: number) {
    // The aria of a tagged point comes in two parts, one for its text and one for its tag. The
    // cast only tells the compiler so; nothing is checked at run time.
    return this.ariaOf('descTagList', index) as { readonly desc?: Aria; readonly tag?: Aria } | undefined;
  }
}
