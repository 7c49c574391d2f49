/** How the price of a share has gone, in periods from which the customer chooses. */
import type { Chart } from 'chart.js';
import type { StepReply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { elementWithId } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { road } from '../frame/frame';
import { decimalsOf, showPrice, writePrice } from '../frame/prices';
import renderPrices from './prices.hbs';
import { texts } from './texts';

type Prices = StepReply<'ebrkretrivechart/ktro_ebrk_quickquoteresult', 'getQuoteChart'>;

/** A point that lacks its day or its price has no place in it. */
const pointsIn = ({ chartPoints = [] }: Prices) =>
  chartPoints.flatMap(({ day, price: told }) => {
    const price = readDecimal(told);
    return day && price ? [{ day, price }] : [];
  });

/** Names what is used, so that the rest of the library stays out of the download. */
const withLibrary = onDemand(async () => {
  const { Chart, CategoryScale, LinearScale, LineController, LineElement, PointElement } =
    await import('chart.js');
  Chart.register(CategoryScale, LinearScale, LineController, LineElement, PointElement);
  return Chart;
});

/** The library holds on to each of its charts. */
const shown = road.keep((scope): { chart?: Chart } => {
  const state: { chart?: Chart } = {};
  scope.onEnd(() => state.chart?.destroy());
  return state;
});

export function drawChart(placeId: string, prices: Prices, currency: string): void {
  const points = pointsIn(prices);
  const [first, last] = [points[0], points.at(-1)];
  const label =
    first &&
    last &&
    fillIn(texts.chartOf, {
      first: showPrice(first.price, currency),
      day: dayLabel(first.day),
      last: showPrice(last.price, currency),
    });
  draw(placeId, renderPrices({ label, told: prices.chartPoints }));
  const canvas = elementWithId('qqCanvas', HTMLCanvasElement);
  if (!canvas) return;
  const decimals = Math.max(...points.map(({ price }) => decimalsOf(price)));
  withLibrary((Library) => {
    if (!canvas.isConnected) return;
    shown().chart?.destroy();
    shown().chart = new Library(canvas, {
      type: 'line',
      data: {
        labels: points.map(({ day }) => dayLabel(day)),
        datasets: [
          {
            data: points.map(({ price }) => Number(price)),
            borderColor: getComputedStyle(canvas).color,
            pointRadius: 0,
          },
        ],
      },
      options: {
        animation: false,
        maintainAspectRatio: false,
        scales: {
          x: { ticks: { maxTicksLimit: 3 } },
          y: { ticks: { callback: (price) => writePrice(String(price), decimals) } },
        },
      },
    });
  });
}
