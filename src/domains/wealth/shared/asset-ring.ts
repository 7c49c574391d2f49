/*
 * Shows the shares of a fund twice from one input: as segments of a ring and as a list with
 * colour, name and percentage. The setter fills both arrays in one go and in the order given, so
 * the index of a line is also that of its segment, and the colour is picked by that index. The
 * ring is marked as hidden for screen readers, and the list gives the same figures as text.
 */
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import type { FundShare } from './fund-records';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import { seriesColour } from '#lumora/primitives/core/series';

/** What a fund is made of, as a ring with a line for each part. */
@Component({
  selector: 'asset-ring',
  imports: [DoughnutChart],
  template: `
    <lumora-uiux-v2-doughnut-chart
      variation="medium"
      [elementsList]="segments"
      [doughnutChartAria]="{ ariaHidden: true }"
    />
    <ul>
      @for (share of shares; track share.name) {
        <li>
          <span class="sign" [style.background]="seriesColour(undefined, $index)"></span>
          {{ share.name }}
          <strong>{{ utils.formatAmount(share.percentage, 2) }}{{ percent }}</strong>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    li {
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      gap: var(--space-2);
      padding: var(--space-1) 0;
    }

    .sign {
      width: 0.75rem;
      height: 0.75rem;
      border-radius: 50%;
    }

    strong {
      margin-inline-start: auto;
      white-space: nowrap;
    }
  `,
})
export class AssetRing {
  protected readonly utils = inject(AppUtils);
  protected readonly seriesColour = seriesColour;
  protected segments: readonly { readonly label: string; readonly value: number }[] = [];
  protected shares: readonly FundShare[] = [];
  /** The sign behind each figure. */
  @Input() percent = '';
  /**
   * Runs when a new array is bound, not when the old one is changed in place. Names have to
   * differ, because the list tracks its lines by them.
   */
  @Input({ required: true }) set assetClassList(shares: readonly FundShare[]) {
    this.shares = shares;
    this.segments = shares.map(({ name, percentage }) => ({ label: name, value: percentage }));
  }
}
