/*
 * Supplies the button list with three states: side by side, stacked with one disabled button, and
 * loading with a shimmer count of 2 and no records.
 */
import { samplesOf } from '../../../samples/sample';
import { ActionButtonList } from './action-button-list';

/**
 * 'Top up' has no variation and takes the list's 'tertiary', while 'Pay' keeps its own 'primary'.
 */
export const samples = samplesOf(ActionButtonList, {
  'Side by side': {
    variation: 'tertiary',
    buttons: [
      { text: 'Pay', icon: 'c-send', variation: 'primary' },
      { text: 'Top up', icon: 'c-add' },
    ],
  },
  Stacked: {
    layoutVariation: 'stacked',
    buttons: [
      { text: 'Confirm the transfer' },
      { text: 'Save for later', variation: 'secondary', state: 'disabled' },
    ],
  },
  Loading: { shimmerCount: 2 },
});
