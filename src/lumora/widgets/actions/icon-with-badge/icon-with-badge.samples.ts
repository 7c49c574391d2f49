/*
 * Shows the badged icon with a count of 3, and with a count of 0 beside an open bubble.
 */
import { samplesOf } from '../../../samples/sample';
import { IconWithBadge } from './icon-with-badge';

export const samples = samplesOf(IconWithBadge, {
  'With a count': { iconName: 'c-email', iconTitle: 'Messages', badgeCount: 3 },
  'With a bubble': {
    iconName: 'c-voucher',
    iconTitle: 'Vouchers',
    badgeCount: 0,
    alertMsg: 'Vouchers that you redeem will wait for you here.',
    showAlertBox: true,
  },
});
