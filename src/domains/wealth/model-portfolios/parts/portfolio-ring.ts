import { Component, Input } from '@angular/core';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import type { Share } from '#lumora/primitives/core/series';
import type { PortfolioFund } from '../records';

/** The shares of the funds, as a ring around a few words. */
@Component({
  selector: 'mfp-doughnut-chart',
  imports: [DoughnutChart],
  template: `
    <lumora-uiux-v2-doughnut-chart
      variation="medium"
      [elementsList]="segments"
      [contents]="innerCircle"
      [doughnutChartAria]="{ ariaHidden: true }"
    />
  `,
})
export class PortfolioRing {
  /** As long as nobody knows the funds, one whole. */
  protected segments: readonly Share[] = [{ label: '', value: 1 }];
  @Input() set funds(funds: readonly PortfolioFund[]) {
    this.segments = funds.map(({ fundName, productAllocationPercentage }) => ({
      label: fundName,
      value: productAllocationPercentage,
    }));
  }
  /** A caption, a figure and, as the fourth entry, a remark. */
  @Input() innerCircle: readonly string[] = [];
}
