/*
 * Feeds the shortcut grid two example states: four filled items, and a loading one that has no
 * items and sets a shimmer count of 4 instead.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { ActionButton005V2 } from './action-button-005-v2';

/**
 * The second item spells its fields icon and text where the others use iconName and label, so both
 * pairs are drawn.
 */
export const samples = samplesOf(ActionButton005V2, {
  Shortcuts: {
    itemsData: [
      { iconName: 'c-transfer', label: 'Transfer' },
      { icon: 'c-bill', text: 'Pay a bill' },
      { iconName: 'c-qr', label: 'Scan to pay', newBadgecontent: 'New' },
      { iconName: 'c-exchange', label: 'Exchange' },
    ],
  },
  Loading: { shimmerCount: 4, shimmerSize: 'small', shimmerProps: waitingFor('icon', 'label') },
});
