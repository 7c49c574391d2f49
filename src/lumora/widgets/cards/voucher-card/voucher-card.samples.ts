/*
 * Feeds the voucher card one filled example, with a look for each of its two tags.
 */
import { samplesOf } from '../../../samples/sample';
import { VoucherCard } from './voucher-card';

export const samples = samplesOf(VoucherCard, {
  Voucher: {
    variation: 'card',
    imgSrc: 'c-dining',
    title: 'USD 20.00 at Olmo Kitchen',
    desc: 'Valid until 31 March',
    tags: ['New', 'In store'],
    tagClsArray: [{ tagVariation: 'tag-positive' }, { tagVariation: 'tag' }],
  },
});
