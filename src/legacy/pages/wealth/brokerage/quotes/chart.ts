/** How the price of a share has gone, in periods from which the customer chooses. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { elementWithId } from '#legacy/toolkit/elements';
import { showPrice } from '../frame/prices';
import { texts } from './texts';

export interface Prices extends FlowReply {
  readonly chartPoints?: readonly { readonly day: string; readonly price: string }[];
}

/** Names what is used, so that the rest of the library stays out of the download. */
async function loadLibrary() {
  const { Chart, CategoryScale, LinearScale, LineController, LineElement, PointElement } =
    await import('chart.js');
  Chart.register(CategoryScale, LinearScale, LineController, LineElement, PointElement);
  return Chart;
}

export async function drawChart({ chartPoints = [] }: Prices, currency: string): Promise<void> {
  const Library = await loadLibrary();
  const canvas = elementWithId('qqCanvas', HTMLCanvasElement);
  const [first, last] = [chartPoints[0], chartPoints.at(-1)];
  if (!canvas || !first || !last) return;
  canvas.ariaLabel = fillIn(texts.chartOf, {
    first: showPrice(first.price, currency),
    day: dayLabel(first.day),
    last: showPrice(last.price, currency),
  });
  Library.getChart(canvas)?.destroy();
  new Library(canvas, {
    type: 'line',
    data: {
      labels: chartPoints.map(({ day }) => dayLabel(day)),
      datasets: [
        {
          data: chartPoints.map(({ price }) => Number(price)),
          borderColor: getComputedStyle(canvas).color,
          pointRadius: 0,
        },
      ],
    },
    options: { animation: false, maintainAspectRatio: false, scales: { x: { ticks: { maxTicksLimit: 3 } } } },
  });
}
