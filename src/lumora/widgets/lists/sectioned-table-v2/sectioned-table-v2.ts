/*
 * Draws each section as a grid with its cells side by side, and the labels of a cell one under the
 * other. Before the template reads them, `classesOf` settles the classes of a section and `lineOf`
 * brings each entry to one shape. Looks and classes set on the whole table fill in for, or add to,
 * those of the single parts.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * An empty `variation` counts as a missing one, and the table's `valueVariation` applies.
 */
interface CellLabel {
  readonly label?: string | number;
  readonly variation?: string;
  readonly labelAria?: Aria;
}

interface SectionCell {
  /**
   * Lets Angular keep a cell's element when the list changes, so ids must differ within a section.
   * A cell without one is tracked by its place.
   */
  readonly id?: string;
  /** One under the other. */
  readonly labels: readonly (CellLabel | string | number)[];
}

/**
 * A list that carries properties of its own. Both are optional, so a plain array fits; a copy made
 * by spreading or `map` loses them.
 */
export type Section = readonly SectionCell[] & {
  readonly sectionCssClass?: string;
  /**
   * Only its `ariaLabel` is read, as the name of the section's group.
   */
  readonly a11yAria?: Aria;
};

/** Facts in sections, whose cells stand side by side. */
@Component({
  selector: 'lumora-widget-basic-v2-sectioned-table',
  imports: [basics],
  template: `
    <div [lumoraAria]="a11yAria">
      @for (section of sections; track $index) {
        <div
          class="section"
          role="group"
          [class]="classesOf(section, $index)"
          [attr.aria-label]="section.a11yAria?.ariaLabel"
        >
          @for (cell of section; track cell.id ?? $index) {
            <div class="lv-stack">
              @for (entry of cell.labels; track $index) {
                @let line = lineOf(entry);
                <lumora-uiux-v2-label
                  [class]="classes(hook('lvq-attr-cell-label', $index), itemCssClass)"
                  [contentValue]="line.label"
                  [variation]="line.variation || valueVariation"
                  [labelAria]="line.labelAria"
                />
              }
            </div>
          }
        </div>
      }
    </div>
  `,
  styles: `
    .section {
      display: grid;
      grid-auto-columns: 1fr;
      grid-auto-flow: column;
      gap: var(--space-3);
      padding-block: var(--space-3);
    }

    .section + .section {
      border-top: var(--hairline) solid var(--line);
    }

    .responsive-table-section {
      grid-auto-flow: row;
      grid-template-columns: repeat(auto-fit, minmax(7rem, 1fr));
    }
  `,
})
export class SectionedTableV2 extends LumoraWidgetBase<never> {
  @Input() sections?: readonly Section[];
  /**
   * Goes on each section, also when `responsiveSection` is set.
   */
  @Input() sectionCssClass?: string;
  /** Cells that don't fit go on in the next line, and the sections' own classes don't count. */
  @Input() responsiveSection?: boolean;
  /** The look of the labels that have none, and further classes of all. */
  @Input() valueVariation?: string;
  @Input() itemCssClass?: string;

  /**
   * With `responsiveSection`, a section whose own class is 'wide' gets 'responsive-table-section'
   * in its place; the hook and the table's class stay either way.
   */
  protected classesOf(section: Section, index: number): string {
    const own = this.responsiveSection ? 'responsive-table-section' : section.sectionCssClass;
    return this.classes(this.hook('lvq-attr-table-section', index), this.sectionCssClass, own);
  }

  /**
   * Wraps a bare text or number, so 'Renews' becomes { label: 'Renews' }, has no look and takes
   * `valueVariation`. Objects pass through as they are.
   */
  protected lineOf(entry: CellLabel | string | number): CellLabel {
    return typeof entry === 'object' ? entry : { label: entry };
  }
}
