/*
 * Gives one sample of the offer tabs: two kinds with titles, a spoken name for the row and a hint
 * below.
 */
import { samplesOf } from '../../../samples/sample';
import { OfferTypeNavV2 } from './offer-type-nav-v2';

export const samples = samplesOf(OfferTypeNavV2, {
  'With a hint': {
    a11yAria: { ariaLabel: 'Kinds of instalments' },
    offerTypeList: [
      { title: 'Purchases', altTitle: 'purchases' },
      { title: 'Statement', altTitle: 'statement' },
    ],
    offerTypeListHint: 'Purchases of USD 100.00 or more can be split.',
  },
});
