import type { ChartPlan } from '../../../primitives/charts/chart-canvas';
import { seriesColour } from '../../../primitives/core/series';

export interface Line {
  readonly label?: string;
  readonly color?: string;
  /** One for each label. A day without one is bridged. */
  readonly values?: readonly (number | null)[];
}

export interface Course {
  /** The days or months, as they are to be shown. */
  readonly labels: readonly string[];
  readonly lines: readonly Line[];
  /** The ends of the scale, where they are not those of the values. */
  readonly scale?: readonly [min: number, max: number];
}

/** The values have no scale: the widget names the lowest and the highest in the market's own notation. */
export const linePlan =
  ({ labels, lines, scale }: Course): ChartPlan =>
  (paint) => ({
    type: 'line',
    data: {
      labels: [...labels],
      datasets: lines.map(({ color, values }, place) => ({
        data: [...(values ?? [])],
        borderColor: paint(seriesColour(color, place)),
        backgroundColor: paint(seriesColour(color, place), 0.1),
        fill: lines.length === 1 && 'start',
        borderWidth: 2,
        pointRadius: values?.length === 1 ? 3 : 0,
        cubicInterpolationMode: 'monotone',
        spanGaps: true,
      })),
    },
    options: {
      maintainAspectRatio: false,
      events: [],
      scales: {
        x: {
          grid: { display: false },
          border: { color: paint('var(--line)') },
          ticks: {
            align: 'inner',
            maxTicksLimit: 4,
            // The first and the last stand half their width nearer to the others, and must not touch them.
            autoSkipPadding: 40,
            maxRotation: 0,
            color: paint('var(--ink-soft)'),
          },
        },
        y: { display: false, grace: '5%', min: scale?.[0], max: scale?.[1] },
      },
    },
  });
