/*
 * Sample inputs for a list of three products and for its loading state with two placeholders.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroupListV2 } from './label-icon-group-list-v2';

/**
 * What `uiField` holds, the icon colour and the "next" action, applies to all three products
 * without being repeated in their records.
 */
export const lists = samplesOf(LabelIconGroupListV2, {
  Products: {
    variation: 'card',
    whitelistedClickEvents: [],
    uiField: { imageColor: 'tap', actionIconVariation: 'next' },
    itemsData: [
      { imageIcon: 'c-savings', title: 'Savings', desc: '3.1% a year' },
      { imageIcon: 'c-card', title: 'Travel card', desc: 'No fee abroad' },
      { imageIcon: 'c-loan', title: 'Personal loan', desc: 'From 4.9% a year' },
    ],
  },
  Loading: { shimmerCount: 2, shimmerProps: waitingFor('imageIcon', 'title', 'desc') },
});
