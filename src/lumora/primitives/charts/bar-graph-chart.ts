/*
 * Draws a list in which each row holds a label, a figure and a bar scaled against the largest
 * share. The template asks `widthOf` and `seriesColour` for each row, while one `thickness`, taken
 * from the look, serves them all. While it shimmers, the bars run the full width without a colour
 * of their own, so a placeholder tells nothing of the figures.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../core/aria';
import { seriesColour, type Share, sizeOf } from '../core/series';
import { LumoraUiuxBase } from '../core/uiux-base';
import { Label } from '../label/label';
import { thicknessOf } from '../progress-bar/progress-bar';

/** Figures to compare, each with its name and a lying bar. Variations: `thin`, `thick`. */
@Component({
  selector: 'lumora-uiux-v2-bar-graph-chart',
  imports: [Label],
  template: `
    @if (valuesIn) {
      <lumora-uiux-v2-label class="unit" variation="tiny-neutral" [contentValue]="valuesIn" [state]="state" />
    }
    <ul [attr.aria-label]="aria?.ariaLabel">
      @for (share of elementsList; track $index) {
        <li>
          <lumora-uiux-v2-label [contentValue]="share.label" [state]="state" />
          <lumora-uiux-v2-label
            class="lv-figure"
            shimmerSize="small"
            [contentValue]="share.displayValue ?? share.value"
            [state]="state"
          />
          <span
            [class.shimmer]="shimmers"
            [style.width.%]="shimmers ? 100 : widthOf(share)"
            [style.height]="thickness"
            [style.background]="shimmers ? null : seriesColour(share.color, $index)"
          ></span>
        </li>
      }
    </ul>
  `,
  styles: `
    :host,
    ul {
      display: grid;
      gap: var(--space-3);
    }

    .unit {
      text-align: end;
    }

    li {
      display: grid;
      grid-template-columns: 1fr auto;
      gap: var(--space-1) var(--space-3);
      font-size: var(--text-s);
    }

    span {
      grid-column: 1 / -1;
      min-width: 2px;
      height: 0.5rem;
      border-radius: var(--radius-s);
    }
  `,
})
export class BarGraphChart extends LumoraUiuxBase {
  /** The figures; the largest fills the width. */
  @Input() elementsList?: readonly Share[];
  /** Says what they are counted in. */
  @Input() valuesIn?: string;
  /** Names the chart. */
  @Input('barChartAria') override aria?: Aria;

  /**
   * A template reaches only members of its class, so the imported function is held here.
   */
  protected readonly seriesColour = seriesColour;

  /**
   * Undefined sets no inline height, and the 0.5rem of the style sheet holds.
   */
  protected get thickness(): string | undefined {
    return thicknessOf(this.look);
  }

  /**
   * In percent of the largest: sizes of 50 and 200 give 25 and 100. Where all are zero, the
   * divisor becomes 1 instead of 0, so the width is 0 rather than NaN and the style sheet's 2px
   * still shows.
   */
  protected widthOf(share: Share): number {
    return (100 * sizeOf(share)) / (Math.max(...(this.elementsList ?? []).map(sizeOf)) || 1);
  }
}
