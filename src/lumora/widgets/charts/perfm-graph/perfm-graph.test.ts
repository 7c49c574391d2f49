/*
 * Checks how `PerfmGraph` names and reports its periods, and which one thing stands in the place
 * of the chart for each mix of inputs.
 */
import { expect, it } from 'vitest';
import { waitingFor } from '../../../samples/sample';
import { hooked, place } from '../../testing/place';
import { PerfmGraph } from './perfm-graph';

const chartData = { labels: ['Jun'], lines: [{ values: [1] }] };

it('names its periods in the language, and reports the value of the one that is chosen', () => {
  const { widget, tap, find, reported } = place(PerfmGraph, {
    lang: 'pl',
    content: {},
    yearOptionFor: ['1M', '1Y'],
    optionVals: [{ en: 'Month' }, { en: 'Year', pl: 'Rok' }],
    selected: '1M',
  });
  tap(hooked('option-1'));
  // The label comes from `pl`, but `selected` and the event hold the entry of `yearOptionFor`.
  expect([find('.selected')?.textContent, widget.selected]).toEqual(['Rok', '1Y']);
  expect(reported).toEqual([['itemClicked', '1Y']]);
});

// With neither `content` nor `chartData` the periods wait, and the chart's empty place is the only
// child left.
it('shows no periods of nothing', () => {
  const { find } = place(PerfmGraph, { yearOptionFor: ['1M'] });
  expect(find('.chart')?.parentElement?.children).toHaveLength(1);
});

// A line with an empty list counts as nothing to draw, `showErrorMsg` wins over a chart that could
// be drawn, and loading holds the message back.
it.each([
  [{}, '.failure'],
  [{ content: undefined, chartData: { labels: [], lines: [{ values: [] }] } }, '.failure'],
  [{ chartData }, 'canvas.lumora-chart-canvas'],
  [{ chartData, isKESLVariation: true }, 'canvas:not(.lumora-chart-canvas)'],
  [{ chartData, showErrorMsg: true }, '.failure'],
  [{ shimmerProps: waitingFor('chartData') }, '.shimmer:empty'],
])('given %o later, has in the place of the chart %s', (fields, selector) => {
  const { element, give } = place(PerfmGraph, { content: {} });
  // The fields come after the first drawing, so the cases also cover the change from the message
  // to a chart.
  give(fields);
  // Matches either the one child of the chart's place or the place itself while it shimmers, so
  // two states at once would fail.
  expect(element.querySelectorAll(`.chart > *, .chart.shimmer`)).toHaveLength(1);
  expect(element.querySelector(selector)).not.toBeNull();
});
