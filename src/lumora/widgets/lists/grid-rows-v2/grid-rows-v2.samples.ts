/*
 * Sample inputs for a three by three board with its pointer shown. "Growth" finds its look under
 * GROWTH, and the null rating is drawn as "-".
 */
import { samplesOf } from '../../../samples/sample';
import { GridRowsV2 } from './grid-rows-v2';

export const samples = samplesOf(GridRowsV2, {
  'A fund’s style': {
    rowCount: 3,
    columnCount: 3,
    indexObject: { rowIndex: 1, columnIndex: 3 },
    showPointer: true,
    a11yUIUXAria: { gridAria: { ariaLabel: 'Large companies, growth' } },
    rows: [
      { title: 'Size', value: 'Large' },
      { title: 'Style', value: 'Growth' },
      { title: 'Rating', value: null },
    ],
    labelVariations: { GROWTH: 'positive' },
  },
});
