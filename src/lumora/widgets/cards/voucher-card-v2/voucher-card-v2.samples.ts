/*
 * Feeds the voucher card as a coupon, as a pair of list rows and as a row that is still loading.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { VoucherCardV2 } from './voucher-card-v2';

/**
 * The loading record belongs to the picture: with imgSrc alone the card would keep its
 * placeholder.
 */
const voucher = {
  imgSrc: photo,
  shimmerProps: { imgSrc: { shimmerState: 'normal' } },
  title: 'USD 20 at Alder Lodge',
  icon: 'c-clock',
  date: 'Until 31 March',
};

/**
 * Looks go by index, so Travel gets an empty one and falls back to 'tag', while 'Ends soon' gets
 * 'tag-warning'.
 */
export const vouchers = samplesOf(VoucherCardV2, {
  Coupon: {
    ...voucher,
    isCardType: true,
    titleTag: 'New',
    tagArray: ['Travel', 'Ends soon'],
    tagClsArray: [{}, { tagVariation: 'tag-warning' }],
    desc: 'For a stay of two nights or more.',
    actionButton: { text: 'ALDER-20' },
    itemActionButton: { text: 'Use now' },
  },
  Rows: [
    { ...voucher, listView: true, variation: 'divider', rightActionButton: { text: 'Use' } },
    { ...voucher, listView: true, title: 'A free lift pass', actionIconName: 'c-chevron-right' },
  ],
  Loading: { listView: true, shimmerProps: waitingFor('imgSrc', 'tagArray', 'title', 'date') },
});
