/*
 * Shows two bells in one sample, one with a count of 12, the other with a dot on a pale ground.
 */
import { samplesOf } from '../../../samples/sample';
import { NotificationIcon } from './notification-icon';

export const samples = samplesOf(NotificationIcon, {
  Bells: [
    { notificationCount: 12, iconTitle: 'Alerts' },
    { showBadgeOnly: true, iconBackground: true, iconColor: 'tap', iconTitle: 'News' },
  ],
});
