/*
 * Shows a short coloured line before the name of each entry. The colour is asked for with the
 * entry's own `color` and its place in the list, so the entries must stand in the order of the
 * chart's lines for the two to match.
 */
import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import { seriesColour, type Share } from '../core/series';
import { LumoraUiuxBase } from '../core/uiux-base';

/** Says which line is which. */
@Component({
  selector: 'lumora-uiux-v2-line-chart-legend',
  imports: [AriaAttributes],
  template: `
    <div class="lv-note" [lumoraAria]="attributes">
      @for (entry of lineChartLegend; track $index) {
        <span [style.--line-colour]="seriesColour(entry.color, $index)">{{ entry.label }}</span>
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-1) var(--space-4);
    }

    span::before {
      content: '';
      display: inline-block;
      width: var(--space-4);
      margin-inline-end: var(--space-2);
      border: 1.5px solid var(--line-colour);
      border-radius: 2px;
      vertical-align: middle;
    }
  `,
})
export class LineChartLegend extends LumoraUiuxBase {
  /** The lines, in the chart's order. */
  @Input() lineChartLegend?: readonly Pick<Share, 'label' | 'color'>[];
  /** The legend's record is under `legendAriaLabel`. */
  @Input('lineChartAria') override aria?: Aria & { readonly legendAriaLabel?: Aria };

  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly seriesColour = seriesColour;

  protected get attributes(): Aria {
    // Only the nested record is read, not the other fields of `aria`. It is spread last, so a role
    // of its own would replace "group"; without a record the spread adds nothing.
    return { role: 'group', ...this.aria?.legendAriaLabel };
  }
}
