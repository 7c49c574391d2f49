/*
 * Draws rows in two nested levels of titled groups, with an optional logo under them and an icon
 * at the side. The template and the inputs are shared, and the two concrete components differ in
 * their hook key, their row defaults and a little spacing. Each row is filled from the tap lists,
 * then `usualRow`, then its own record, and its events leave through `relayOf`. The logo reports
 * `logoClicked` by itself, apart from the rows.
 */
import { Component, Directive, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { basics } from '../../core/basics';
import { Fills } from '../../core/fills';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { RowList, type RowRecord } from '../row-list';

/**
 * One shape serves both levels: a group is a `Titled` whose items are `Titled` entries, and the
 * items of those are rows.
 */
export interface Titled<Item> {
  /**
   * The label is drawn as soon as this object is there, even without a `value`. A group's title
   * falls back to the variation "secondary"; an entry's title has no such fallback.
   */
  readonly title?: { readonly value?: string; readonly variation?: string; readonly valueAria?: Aria };
  /**
   * When it is missing nothing is drawn under the title, and the title itself stays.
   */
  readonly list?: readonly Item[];
}

/**
 * Angular resolves the tags in it for each component apart, so both must import whatever it uses.
 * Each `$index` belongs to the nearest loop: the codes of entry titles start again at `sub-lb0` in
 * every group, and `relayOf` is told a row's place within its entry, not within the whole list.
 */
const template = `
  <div class="lv-row" [lumoraAria]="a11yAria">
    <div class="lv-stack lv-fill">
      @for (group of groupList; track $index) {
        <div class="lv-stack" [class.lumora-mt-4]="!$first">
          @if (group.title; as title) {
            <lumora-uiux-v2-label
              class="lv-title"
              [class]="classes(titleClass, hook('lb' + $index))"
              [contentValue]="title.value"
              [variation]="title.variation ?? 'secondary'"
              [labelAria]="title.valueAria"
            />
          }
          @for (entry of group.list; track $index) {
            <div [class.lumora-mt-4]="!$first" [class]="listGroupClass">
              @if (entry.title; as title) {
                <lumora-uiux-v2-label
                  class="lv-note lumora-mb-2"
                  [class]="classes(subTitleClass, hook('sub-lb' + $index))"
                  [contentValue]="title.value"
                  [variation]="title.variation"
                  [labelAria]="title.valueAria"
                />
              }
              <div class="lv-rows" [class]="lableListClass">
                @for (item of entry.list; track $index) {
                  <lumora-widget-basic-v2-label-icon-group
                    #row
                    [nestedIn]="this"
                    [fills]="row"
                    [fillsFrom]="[{ whitelistedClickEvents }, usualRow, item]"
                    (events)="relayOf(item, $index, $event)"
                  />
                }
              </div>
            </div>
          }
        </div>
      }
      <lumora-uiux-v2-image
        *shows="field('logoSrc', 'img1')"
        class="lumora-align-self lumora-mt-4"
        [image]="logoSrc"
        variation="card"
        [taps]="tap('logoClicked', 'img1')"
      />
    </div>
    <lumora-uiux-v2-image-loader-component
      *shows="field('rightIcon')"
      [src]="rightIcon"
      [variation]="rightIconSize"
      [color]="rightIconColor"
      [adjustViewBox]="adjustViewBox"
    />
  </div>
`;

/** Rows under titles of two levels. The twins draw the one template. */
@Directive()
abstract class GroupedList extends RowList<'logoClicked'> {
  /** Groups of entries, each with its rows. */
  @Input() groupList?: readonly Titled<Titled<RowRecord>>[];
  /** Further classes of a group's title, and of an entry, its title and its rows. */
  @Input() titleClass?: string;
  /**
   * Goes on the wrapper of each entry, which holds the entry's title as well as its rows.
   */
  @Input() listGroupClass?: string;
  @Input() subTitleClass?: string;
  /**
   * Goes on the `lv-rows` element inside each entry, the same one whose gap the light list sets.
   */
  @Input() lableListClass?: string;
  /** A picture under the groups. */
  @Input() logoSrc?: string;
  /** An icon beside them. */
  @Input() rightIcon?: string;
  /**
   * Passed on as the icon's `variation`. Like the two inputs after it, it matters only while
   * `rightIcon` is shown.
   */
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;
  @Input() adjustViewBox?: boolean;

  /** What holds for a row unless its record says otherwise. */
  protected readonly usualRow?: RowRecord;
}

/** Its rows are light, and only to be read. */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-list-001',
  imports: [basics, Fills, LabelIconGroupV2],
  template,
  styles: '.lv-rows { gap: var(--space-2); }',
})
export class LabelIconGroupList001V2 extends GroupedList {
  protected override readonly hookKey = 'label-icon-group-list-001';
  /**
   * Filled in before the record, so a single row can still be made to take clicks by setting
   * `allowClick: true` itself.
   */
  protected override readonly usualRow = { titleVariation: 'normal', allowClick: false };
}

/**
 * Sets no `usualRow`, so that step of the filling stays empty and a row takes its look and its
 * clicks from its record and the tap lists.
 */
@Component({
  selector: 'lumora-widget-basic-v2-label-icon-group-list-002',
  imports: [basics, Fills, LabelIconGroupV2],
  template,
})
export class LabelIconGroupList002V2 extends GroupedList {
  protected override readonly hookKey = 'label-icon-group-list-002';
}
