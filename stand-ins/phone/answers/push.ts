/** No push service reaches a browser: the phone fetches its messages from the bank whenever somebody asks for them. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members, ShownAlert } from '#bridge/families/push';
import { accept } from '../accept';
import { pushWords, showAlert } from '../alerts';
import { inbox } from '../inbox';

export const push: Answers<typeof globals & typeof members> = {
  ...accept(
    'NotificationPlugin.playServices',
    'NotificationPlugin.popbackSettingPage',
    'NotificationPlugin.processAlertList',
    'NotificationPlugin.quicklinkData',
    'NotificationPlugin.storePushMessageFlags',
  ),
  'NotificationPlugin.setPushContent': pushWords.set,
  'NotificationPlugin.showAlertNotification': (alert: ShownAlert) => void showAlert(alert),
  'NotificationPlugin.registerNotification': () => 'stand-in-registration',
  'NotificationPlugin.getPushMessages': inbox.read,
  'NotificationPlugin.getPushMessagesCount': inbox.countNew,
  'NotificationPlugin.getRecentAlertId': inbox.latestId,
  'NotificationPlugin.updatePushMessages': ({ notificationids }) => inbox.markRead(notificationids),
  'NotificationPlugin.deleteMessage': inbox.delete,
  'NotificationPlugin.deleteAllMsg': inbox.deleteAll,

  'MoEngagePlugin.isMoEEnrollmentEnabled': () => 'false',
  'MoEngagePlugin.getUserRegistrationStatus': () => 'false',
  'MoEngagePlugin.isDeviceTokenUpdated': () => 'false',
};
