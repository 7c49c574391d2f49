/** The chart of a share: over which span it goes, at which interval, and what is drawn. */
import { getDateString } from '#base/dates';
import type { Course } from '#lumora/widgets/charts/perfm-graph/line-plan';
import type { ChartInterval, ChartSpan, StockChart } from '../shared/stock-records';
import type { StockPageRules } from '../shared/stock-rules';

export interface ChartChoice {
  readonly span: ChartSpan;
  readonly interval: ChartInterval;
}

type Rules = Pick<StockPageRules, 'eBrkChartTimeIntervalSpan'> | undefined;

/** With each, the names of the days or hours below the chart. */
const spans: Readonly<Record<ChartSpan, string>> = {
  ONE_DAY: 'HH:mm',
  ONE_MONTH: 'D MMM',
  ONE_YEAR: 'MMM',
  FIVE_YEARS: 'YYYY',
};

export const allSpans = Object.keys(spans) as readonly ChartSpan[];

export const allIntervals: readonly ChartInterval[] = [
  ...(['MINUTE_5', 'MINUTE_15', 'MINUTE_60'] as const),
  ...(['DAY_1', 'WEEK_1', 'MONTH_1'] as const),
];

/** Of each share that is opened. */
export const firstChart: ChartChoice = { span: 'ONE_DAY', interval: 'MINUTE_5' };

/** The interval follows the span, where the market says how. */
export function withSpan(chosen: ChartChoice, span: ChartSpan, rules: Rules): ChartChoice {
  const rule = rules?.eBrkChartTimeIntervalSpan?.find(({ contentLable }) => contentLable === span);
  return { span, interval: rule?.durationApiValue[0] ?? chosen.interval };
}

/** And the span follows the interval. */
export function withInterval(chosen: ChartChoice, interval: ChartInterval, rules: Rules): ChartChoice {
  const rule = rules?.eBrkChartTimeIntervalSpan?.find(({ durationApiValue }) =>
    durationApiValue.includes(interval),
  );
  return { span: rule?.contentLable ?? chosen.span, interval };
}

export const courseOf = ({ prices }: StockChart, span: ChartSpan): Course => ({
  labels: prices.map(({ time }) => getDateString(time, spans[span])),
  lines: [{ values: prices.map(({ price }) => Number(price)) }],
});

/** The lowest and the highest price. */
export function rangeOf({ prices }: StockChart) {
  const sorted = prices.map(({ price }) => price).toSorted((one, other) => Number(one) - Number(other));
  return { low: sorted[0], high: sorted.at(-1) };
}
