/*
 * Holds sample inputs for the search box: empty, filled with a link beside it, disabled and
 * loading.
 */
import { samplesOf } from '../../samples/sample';
import { SearchBox } from './search-box';

const placeholder = 'Search by name or code';

export const searchBoxes = samplesOf(SearchBox, {
  Empty: { placeholder },
  'With a way out': { placeholder, value: 'Harbour', customText: 'Cancel' },
  States: [{ placeholder, isDisabled: true }, { state: 'shimmer' }],
});
