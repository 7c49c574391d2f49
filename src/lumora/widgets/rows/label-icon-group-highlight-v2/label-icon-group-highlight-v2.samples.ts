/*
 * Feeds the highlight widget two states: a complete voucher, and a loading one that waits for
 * icon, title and value with a shimmer height of 40.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroupHighlightV2 } from './label-icon-group-highlight-v2';

export const highlights = samplesOf(LabelIconGroupHighlightV2, {
  Voucher: {
    variation: 'grey',
    mainTitle: 'Your voucher',
    imageIcon: 'c-gift',
    imageColor: 'tap',
    title: 'To spend at Harbour Grill',
    value: 'USD 50.00',
    alphaNumeric: 'HG7K-42QD',
  },
  Loading: { shimmerProps: waitingFor('imageIcon', 'title', 'value'), dynamicShimmerHeight: 40 },
});
