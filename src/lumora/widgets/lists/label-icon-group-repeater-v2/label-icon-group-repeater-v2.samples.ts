/*
 * Sample inputs that draw the same two purchases in the full and in the compact form.
 */
import { samplesOf } from '../../../samples/sample';
import { LabelIconGroupRepeaterV2 } from './label-icon-group-repeater-v2';

/**
 * Only the first purchase has an offer together with the flag that shows it, so the second is
 * drawn as a plain row.
 */
const itemsData = [
  {
    title: 'Harbour Furniture',
    value: 'USD 840.00',
    desc: '18 December',
    offerApplicable: true,
    offer: {
      imageIcon: 'c-offer',
      imageColor: 'tap',
      title: 'Split it into 6 payments',
      actionIconVariation: 'next',
    },
  },
  { title: 'Olmo Kitchen', value: 'USD 46.50', desc: '17 December' },
];

export const samples = samplesOf(LabelIconGroupRepeaterV2, {
  Full: { itemsData },
  Compact: { itemsData, enableSeeMore: true },
});
