import { showPercent } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import type { FundShare } from './fund-records';

/** Of what something is made up: the view model of a doughnut with its legend. `unknown` stands where nobody tells. */
export function shareChart(
  bwTitle: string | undefined,
  shares: readonly FundShare[],
  { format }: Pick<AppUtils, 'format'>,
  unknown: string,
) {
  const parts = shares.map(({ name: label, percentage: value }) => ({
    label,
    value,
    displayValue: showPercent(value, format),
  }));
  return {
    bwTitle,
    showDoughnut: true,
    chartList: [
      { dataList: parts, name: parts.length > 0 ? undefined : [unknown], doughnutVariation: 'medium' },
    ],
    showLegend: true,
    legendItemList: parts.map(({ label, displayValue }) => ({
      title: label,
      dataList: [{ value: displayValue }],
    })),
  };
}
