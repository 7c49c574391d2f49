/*
 * Gives `DoughnutCardV2` one portfolio, whose chart and legend are both built from the same list.
 */
import { samplesOf } from '../../../samples/sample';
import { DoughnutCardV2 } from './doughnut-card-v2';

/**
 * The shares add up to 100 and the amounts to the 84,000 in the middle of the chart; change them
 * together.
 */
const holdings = [
  { label: 'Funds', value: 52, amount: '43,680' },
  { label: 'Bonds', value: 30, amount: '25,200' },
  { label: 'Cash', value: 18, amount: '15,120' },
];

export const cards = samplesOf(DoughnutCardV2, {
  Portfolio: {
    bwTitle: 'What you hold',
    showDoughnut: true,
    chartList: [{ dataList: holdings, name: ['USD', '84,000'], doughnutVariation: 'medium' }],
    showLegend: true,
    legendVariationObj: { share: 'strong' },
    legendItemList: holdings.map(({ label, value, amount }) => ({
      title: label,
      dataList: [{ value: amount }, { value: `${value}%`, variation: 'share' }],
    })),
  },
});
