/** Push messages: registering for them, showing them as they come, and the inbox in which the phone keeps them. */
import { setGlobals } from '#base/page-globals';
import { settings } from '#base/settings';
import { callPage } from '../core/page';
import { plugin, record } from '../core/plugin';
import { asGiven } from '../core/read';
import { to } from '../core/receivers';
import { type BalanceStore, type NetworkDetails, readBalanceStore, readNetwork } from './balance-view';

const notifications = plugin('NotificationPlugin');
const engagement = plugin('MoEngagePlugin');

/** Offers to install the phone's push services. */
interface PushOffer {
  readonly title: string;
  readonly message: string;
  readonly yesButton: string;
  readonly noButton: string;
}

/** What the phone calls `onNotificationGCM` with. */
interface PushEvent {
  readonly event: string;
  readonly payload?: PushPayload | null;
}

/** An alert, as the phone shows it. */
export interface ShownAlert {
  readonly mess?: string;
  readonly notificationid?: string;
  readonly title?: string;
  readonly actID?: string | number | null;
  readonly type?: string;
  readonly url?: string | null;
  readonly A?: string;
}

/** What the phone shows with alerts. */
export interface PushWords {
  readonly pushGoLbl: string;
  readonly pushMakePaymentLbl: string;
  readonly pushMakeTransferLbl: string;
  readonly pushAccessAccLbl: string;
  readonly pushDismissLbl: string;
  readonly pushCloseLbl: string;
  /** Titles, by the alert's type. */
  readonly alertTypeMap: Readonly<Record<string, string>>;
}

interface PushPayload {
  readonly message?: string;
  readonly alertid?: string;
  readonly alerttitle?: string;
  readonly type?: string;
  readonly A?: string;
  actID?: string | number | null;
  url?: string | null;
}

/** The inbox travels as JSON text. */
export interface PushInbox {
  readonly notificationList: readonly PushMessage[];
}

export interface PushMessage {
  /** The larger, the newer. */
  readonly id: number;
  readonly category: string;
  readonly alertCode?: string | null;
  readonly title: string;
  readonly date?: string;
  readonly message: string;
  /** Newer phones say so. */
  readonly isRead?: boolean;
}

/** Page globals: what the latest push message told of the pre-login balances and the network. */
export const latestPush = { tdToken: '', networkidentifier: '', deviceid: '', devicestarttime: '' };

type LatestPush = typeof latestPush;

declare global {
  interface Window extends Partial<LatestPush> {}
}

const keepToken = readBalanceStore.legacy(({ td }: BalanceStore) => setGlobals({ tdToken: td }));
const keepNetwork = readNetwork.legacy(({ networkId, deviceId, deviceStartTime }: NetworkDetails) =>
  setGlobals({ networkidentifier: networkId, deviceid: deviceId, devicestarttime: deviceStartTime }),
);

const showAlert = notifications('showAlertNotification', (payload: PushPayload): [ShownAlert] => [
  {
    mess: payload.message,
    notificationid: payload.alertid,
    title: payload.alerttitle,
    actID: payload.actID,
    type: payload.type,
    url: payload.url,
    A: payload.A,
  },
]).tell();

const defaultOffer: PushOffer = {
  title: 'Push Notification',
  message: 'Install Google Play services to get Notification from Zorv. Do you want to install?',
  yesButton: 'Yes',
  noButton: 'No',
};
const offerServices = notifications('playServices', (offer?: PushOffer | null) => [
  offer ?? defaultOffer,
]).tell();
const register = notifications('registerNotification', () => [
  { senderID: settings.pushSenderId, ecb: 'onNotificationGCM' },
]);
const registerForLegacy = register.legacy(
  to<string>('setDeviceDetails'),
  to('setDeviceDetails', () => []),
);

const readInbox = notifications('getPushMessages');
const getPushMessages = readInbox.legacy(to<string>('setPushMessages'), to('setPushErrorMessage'));
const readLatestId = notifications('getRecentAlertId');
const receive = notifications('processAlertList', record<unknown>);

export const globals = {
  registerPush(offer?: PushOffer | null): void {
    offerServices(offer);
    registerForLegacy();
  },
  r47registerPush: register.r47<string>(),
  /** The phone knows this function by its name. */
  onNotificationGCM({ event, payload }: PushEvent): void {
    if (event !== 'message') return;
    keepToken();
    keepNetwork();
    if (!payload) return;
    payload.actID ??= '0';
    payload.url ??= '';
    showAlert(payload);
  },

  getPushMessages,
  r47getPushMessages: readInbox.r47<string>(),
  getPushMessagesUnreadCount: notifications('getPushMessagesCount').legacy(to('setPushMessagesUnReadCount')),
  updatePushMessages: notifications('updatePushMessages', (notificationids: readonly number[]) => [
    { notificationids },
  ]).tell(),
  deletePushMessages: notifications('deleteMessage', (id: number) => [id]).legacy((status) => {
    getPushMessages();
    callPage('setPushMessagesDeleteStatus', status);
  }),
  deleteAllPushMessages: notifications('deleteAllMsg').tell(),
  getPushReadDeleteAllChanges: (): void => callPage('setPushReadDeleteAllChanges', 'true'),
  processReceivedPushNotifications: receive.legacy(() => getPushMessages()),
  r47processReceivedPushNotifications: receive.r47(),
  getAlertjsonData: notifications('quicklinkData', record<unknown>).legacy(() => getPushMessages()),
  getPushNotificationInboxParams: readLatestId.legacy(to('getDeviceDetails')),
  r47getPushNotificationInboxParams: readLatestId.r47(),

  storePushMessageConfigFlags: notifications('storePushMessageFlags', record<unknown>).tell(),
  passPushDeepDropParam: notifications('setPushContent', record<PushWords>).tell(),
  popbackSettingPage: notifications('popbackSettingPage').tell(),
};

export const members = {
  isMoEEnrollmentEnabled: engagement('isMoEEnrollmentEnabled').member(asGiven, 'success only'),
  getUserRegistrationStatus: engagement('getUserRegistrationStatus').member(asGiven, 'success only'),
  isDeviceTokenUpdated: engagement('isDeviceTokenUpdated').member(asGiven, 'success only'),
};
