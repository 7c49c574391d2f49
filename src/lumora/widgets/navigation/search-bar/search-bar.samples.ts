/*
 * Samples for both forms of the search bar: a placeholder brings the box, and without one the icon
 * stands alone. The last shows icon and button waiting.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { SearchBar } from './search-bar';

export const samples = samplesOf(SearchBar, {
  'With a box': { placeholder: 'Search funds', btnText: 'Filter', btnIcon: 'c-filter' },
  'The icon alone': {
    icon: 'c-search',
    iconColor: 'tap',
    btnText: 'Filter',
    btnIcon: 'c-filter',
    a11yUIUXAria: { enableIcon: { ariaLabel: 'Search' } },
  },
  Loading: { shimmerProps: waitingFor('icon', 'btnText') },
});
