/*
 * Gives `PerfmGraph` four samples: a full one, two lines on a ground, one without data, and one
 * that is loading.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { PerfmGraph } from './perfm-graph';

const labels = ['Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
/**
 * From 104.2 to 112.8 is a rise of 8.25%, and 103.1 and 112.8 are the lowest and highest; the
 * texts of the `Fund` sample repeat these figures by hand.
 */
const fund = { label: 'Harbour Growth', values: [104.2, 106.9, 103.1, 108.4, 107.6, 111.3, 112.8] };
/**
 * `optionVals` names the entries of `yearOptionFor` by place, so both lists need the same order.
 */
const periods = {
  content: { txt_TRScreenLow: { en: 'Low' }, txt_TRScreenHIgh: { en: 'High' } },
  yearOptionFor: ['1M', '6M', '1Y', '5Y'],
  optionVals: [{ en: '1M' }, { en: '6M' }, { en: '1Y' }, { en: '5Y' }],
  selected: '6M',
};

/**
 * The `null` for September is bridged in the second line. `Nothing to draw` gives texts but no
 * `chartData`, which brings up the message.
 */
export const graphs = samplesOf(PerfmGraph, {
  Fund: {
    ...periods,
    title: 'Harbour Growth',
    icon: 'c-information',
    a11yUIUXAria: { iconAria: { ariaLabel: 'About the price' } },
    value: 'USD 112.80',
    subValue: '+8.25% in six months',
    subValueVariation: 'small-strong-positive',
    low: '103.10',
    high: '112.80',
    showLowValue: true,
    showHighestValue: true,
    chartData: { labels, lines: [fund] },
    titleChip: 'Compare with',
    chipOptions: [
      { name: 'World shares', value: 'WORLD' },
      { name: 'Bonds', value: 'BONDS' },
    ],
  },
  'Two lines on a ground': {
    showGraphBackgroud: true,
    chartData: {
      labels,
      lines: [fund, { label: 'Bonds', values: [104.2, 104.6, 105, null, 105.1, 105.9, 106.2] }],
    },
  },
  'Nothing to draw': { ...periods, selected: '5Y' },
  Loading: { shimmerProps: waitingFor('title', 'value', 'chartData') },
});
