/*
 * Feeds the rewards banner its four demo states: a leading tile with a row, a row alone, a leading
 * tile alone, and loading.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { RewardsBanner } from './rewards-banner';

/**
 * Used by two samples, so a change shows in both.
 */
const points = { title: 'Points', value: '48,250' };
const subList = [
  { title: 'Miles', value: '12,040', type: 'miles' },
  { title: 'Cash back', value: 'USD 36.20', type: 'cashback' },
  { title: 'Vouchers', value: '3', type: 'voucher' },
];

export const banners = samplesOf(RewardsBanner, {
  'With a leading tile': { firstItem: points, subList },
  'Only a row': { subList },
  'Only one': { firstItem: points },
  Loading: { shimmerCount: 2, shimmerProps: waitingFor('type', 'title', 'value') },
});
