/*
 * Pairs chart components with named sets of inputs, so that each look and edge case has an
 * example. An entry holds one set of inputs, or an array of them to show together. The doughnuts
 * and the bar chart at the end share one list of shares, and the bar graphs share one list of
 * months.
 */
import { samplesOf } from '../../samples/sample';
import { BarGraph } from './bar-graph';
import { BarGraphChart } from './bar-graph-chart';
import { DoughnutChart } from './doughnut-chart';
import { LineChartLegend } from './line-chart-legend';

const elementsList = [
  { label: 'Dining', value: 640, displayValue: '640.00' },
  { label: 'Travel', value: 420, displayValue: '420.00' },
  { label: 'Shopping', value: 310, displayValue: '310.00' },
  { label: 'Health', value: 95, displayValue: '95.00' },
];

/**
 * The keys keep the order in which they are written, so the months run from July to December.
 * September has 0, a month without a bar's worth of value, and 1380 becomes "$1,380.00".
 */
const barGraphInput = Object.entries({ Jul: 920, Aug: 1380, Sep: 0, Oct: 760, Nov: 1105, Dec: 1465 }).map(
  ([label, value]) => ({
    label,
    value,
    displayValue: `$${value.toLocaleString('en')}.00`,
    tooltipText: `Spent in ${label}`,
  }),
);

/**
 * "Travel" is at place 1, so its middle, 640 + 210 = 850 of 1465, turns to the top. "Fuel" is not
 * in the list, which dims all segments. The lone "Saved" has no seam, and the set without a list
 * still draws a plain ring.
 */
export const doughnuts = samplesOf(DoughnutChart, {
  Doughnut: {
    elementsList,
    contents: ['Spent', '$1,465.00', '', 'in December'],
    bonusAmtValue: '+ $12.40 back',
  },
  'One brought forward': {
    elementsList,
    selectedElementLabel: 'Travel',
    contents: ['Travel', '$420.00'],
    variation: 'medium',
  },
  Small: [
    { elementsList, variation: 'small', selectedElementLabel: 'Fuel' },
    {
      elementsList: [{ label: 'Saved', value: 1, color: 'positive' }],
      variation: 'small',
      isCompeleteStatus: true,
    },
    { variation: 'small' },
    { variation: 'small', state: 'shimmer' },
  ],
});

export const graphs = samplesOf(BarGraph, {
  Bars: { barGraphInput, preSelectTabIndex: 5, getGridLineNo: 4 },
  Rounded: { barGraphInput, preSelectTabIndex: 1, variation: 'rounded-positive' },
  Loading: { state: 'shimmer' },
});

export const lyingBars = samplesOf(BarGraphChart, {
  'Lying bars': { elementsList, valuesIn: 'Values in USD' },
});

export const legends = samplesOf(LineChartLegend, {
  Legend: { lineChartLegend: [{ label: 'Your portfolio' }, { label: 'Benchmark' }] },
});
