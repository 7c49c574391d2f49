/*
 * Lists the shares of a fund, each with its percentage as text and a bar. The text shows the
 * percentage as given, while the bar's width is measured against the sum of all shares.
 */
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import type { FundShare } from '#domains/wealth/shared/fund-records';

/** Where a fund has its money, each place with a bar for its part of the whole. */
@Component({
  selector: 'share-bars',
  template: `
    <ul>
      @for (share of shares; track share.name) {
        <li>
          {{ share.name }}
          <strong>{{ utils.amountFormatter(share.percentage) }}%</strong>
          <span [style.width.%]="(100 * share.percentage) / sum"></span>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      display: grid;
      gap: var(--space-3);
    }

    li {
      display: grid;
      grid-template-columns: 1fr auto;
      gap: var(--space-1) var(--space-3);
    }

    span {
      grid-column: 1 / -1;
      height: 0.5rem;
      border-radius: var(--radius-s);
      background: var(--series-1);
    }
  `,
})
export class ShareBars {
  protected readonly utils = inject(AppUtils);
  @Input({ required: true }) shares!: readonly FundShare[];

  /**
   * Shares of 30 and 20 sum to 50 and get bars of 60% and 40%. An empty list or a sum of 0 gives
   * 1, which keeps the division in the template finite.
   */
  protected get sum(): number {
    return this.shares.reduce((all, { percentage }) => all + percentage, 0) || 1;
  }
}
