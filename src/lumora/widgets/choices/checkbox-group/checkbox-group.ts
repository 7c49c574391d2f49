/*
 * Draws a plain list of options as lines or as tiles, each with a title and any number of details.
 * The rows come from the base class, and a tick goes back to its `checkboxChanged` with the row's
 * index; there the list is copied with the new ticks and the change reported. What this class
 * decides itself is the look: `itemDisplayType` chooses between tiles and lines, and
 * `layoutVariation` how much of a detail shows.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LabelIconGroup } from '../../rows/label-icon-group/label-icon-group';
import { ChoiceList, type Option } from '../choice-list';
import { OptionRow } from '../option-row';

interface DetailedOption extends Option {
  /**
   * Without one, an option shows just its icon and details; a placeholder still gets an empty
   * label that shimmers.
   */
  readonly title?: string;
  /** Shows where the options are "iconSelect". */
  readonly icon?: string;
  /**
   * Each entry becomes a row of its own under the title, in the order given. Where
   * `layoutVariation` contains "desc", an entry's `title` and `value` are left out, so one without
   * a `desc` has nothing to show there.
   */
  readonly details?: readonly { readonly title?: string; readonly value?: string; readonly desc?: string }[];
}

/** The first generation's options under a title. The layout "desc" shows only the description of each detail. */
@Component({
  selector: 'lumora-widget-basic-checkbox-group',
  imports: [basics, LabelIconGroup, OptionRow],
  template: `
    <div class="lv-options" [lumoraAria]="a11yAria ?? { role: 'group', ariaLabel: title }">
      @if (showTitle) {
        <lumora-uiux-label
          *shows="field('title', 'lbl1')"
          class="lv-title"
          [contentValue]="title"
          [variation]="titleVariation"
        />
      }
      <div [class]="isSelection ? 'tiles' : 'lv-lines'">
        @for (row of rows; track $index) {
          @let option = row.option;
          <lumora-option-row
            [class]="hook('option', $index)"
            [tick]="row"
            [framed]="isSelection"
            [lumoraAria]="option?.a11yAria"
            (ticked)="checkboxChanged(row.index, $event)"
          >
            <div class="lv-stack lv-fill">
              @if (itemDisplayType === 'iconSelect') {
                <lumora-uiux-image-loader-component color="tap" [src]="option?.icon" [state]="row.state" />
              }
              @if (!option || option.title) {
                <lumora-uiux-label class="lv-title" [contentValue]="option?.title" [state]="row.state" />
              }
              @for (detail of option?.details; track $index) {
                @if (layoutVariation?.includes('desc')) {
                  <lumora-widget-basic-label-icon-group
                    [value]="detail.desc"
                    [valueVariation]="optionValueVariation"
                  />
                } @else {
                  <lumora-widget-basic-label-icon-group
                    [title]="detail.title"
                    [titleVariation]="optionValueVariation"
                    [value]="detail.value"
                    [desc]="detail.desc"
                  />
                }
              }
            </div>
          </lumora-option-row>
        }
      </div>
    </div>
  `,
  styles: `
    .lv-stack > lumora-uiux-image-loader-component {
      align-self: start;
    }

    .tiles {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(8.5rem, 1fr));
      gap: var(--space-2);
    }
  `,
})
export class CheckboxGroup extends ChoiceList<DetailedOption> {
  /** Names the group, and shows above it if it may. */
  @Input() title?: string;
  /**
   * Has an effect just where the title itself shows.
   */
  @Input() titleVariation?: string;
  /**
   * Left out, it counts as false. The hidden title still names the group for screen readers,
   * unless `a11yAria` is given and takes its place.
   */
  @Input() showTitle?: boolean;
  /** With "iconSelect" or "buttonSelect" the options are tiles, side by side. */
  @Input() itemDisplayType?: string;
  /** How the details look. */
  @Input() optionValueVariation?: string;

  /**
   * The template hooks each option by this key and its index.
   */
  protected override readonly hookKey = 'checkbox-group';

  /**
   * Decides two things that belong together, the grid and the frame around each option. The icon
   * is not among them: "buttonSelect" gives framed tiles without icons, as the template draws
   * icons for "iconSelect" alone.
   */
  protected get isSelection(): boolean {
    return this.itemDisplayType === 'iconSelect' || this.itemDisplayType === 'buttonSelect';
  }
}
