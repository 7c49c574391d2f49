/*
 * A board with a pointer and a loading one.
 */
import { samplesOf } from '../../samples/sample';
import { Grid } from './grid';

/**
 * Row 1, column 3 is the last cell of the first row.
 */
export const grids = samplesOf(Grid, {
  "A fund's style": {
    rowCount: 3,
    columnCount: 3,
    showPointer: true,
    indexObject: { rowIndex: 1, columnIndex: 3 },
    gridAria: { ariaLabel: 'Large companies, growth' },
  },
  Loading: { rowCount: 3, columnCount: 4, variation: 'small', state: 'shimmer' },
});
