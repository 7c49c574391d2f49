/*
 * Sample inputs for a cut list with bullets, a numbered list, a list with tags and a loading
 * state.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { ListItemV2 } from './list-item-v2';

/**
 * The first sample has four options and a count of 2, so two of them show along with the button
 * for the rest.
 */
export const samples = samplesOf(ListItemV2, {
  'Bullets, cut': {
    headerText: 'What you need',
    unOrderedList: true,
    allOptions: [
      'A passport or ID card',
      'A bill of the last three months that shows your address',
      'Your tax number',
      'Two payslips',
    ],
    optionCount: 2,
    showMoreText: 'See all',
    rightIcon: 'c-chevron-down',
    footerText: 'Photographs of them will do.',
  },
  Numbers: { orderedList: true, listItems: ['Choose a term', 'Confirm the rate'] },
  Tags: {
    descTagList: true,
    listItemsWithtag: [{ listItem: 'Spend USD 500.00', tag: 'Done' }, { listItem: 'Pay a bill in the app' }],
  },
  Loading: { unOrderedList: true, shimmerCount: 2, shimmerProps: waitingFor('listItems') },
});
