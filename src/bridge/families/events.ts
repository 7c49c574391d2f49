/** Analytics, logs, deep links and what the phone app is doing. */
import { callPage } from '../core/page';
import { plugin, record } from '../core/plugin';
import { asGiven, json } from '../core/read';

/**
 * Shared by the operations below, except checkNotificationPermissionAndRegister, which goes to a
 * plugin of its own.
 */
const native = plugin('NativeFrameworkPlugin');

/**
 * Both fields are required, because the detail is replaced as a whole: one that has a single field
 * would be sent without the other, not completed from noDetail.
 */
interface RoutingDetail {
  readonly latestOfferStatus: string;
  readonly navigateEvent: string;
}

/** Without detail the phone wants these texts, not null. */
const noDetail: RoutingDetail = { latestOfferStatus: 'null', navigateEvent: 'null' };

/**
 * Four texts in the order in which the phone takes them. logContainerCustomEvent puts the time
 * behind them as a fifth, so a text added here would move it.
 */
type Ended = [module: string, page: string, error: string, status: string];
/**
 * Returns its arguments as the list to send, so logEndCustomEvent and logCustomEventForcefully
 * keep the same order.
 */
const ended = (...event: Ended) => event;

/**
 * Answers at once and without asking the phone, so pages can use the result directly in a
 * condition.
 */
const supported = () => true;

export const globals = {
  // Pages ask these to learn what the installed app can do: older ones lack some.
  eCDBinaryAllowed: supported,
  qrSupportedBinary: supported,
  isPntReskinSupportedBinary: supported,
  isCodNewFlowBinary: supported,
  isSIANewFeatureSupportedInBinary: supported,
  isCoDEarlyBreakSupportedInBinary: supported,
  // Unlike the checks above, this one gives its answer to a receiver that the page provides under
  // this path. The phone is not asked here either.
  isSnPSupportedBinary: () => callPage('KT.isSnPSupportedBinaryCallBack', true),
  // The receiver's name does not follow from that of the function, so a search for one does not
  // find the other.
  isPaymentRefreshSupportedBinary: () => callPage('KT.nativePaymentsSupportedCallBack', true),
};

/**
 * The names that pages use are not all names of the phone: getPushNotificationData asks for
 * getPnData. Rename either side alone and the two no longer meet.
 */
export const members = {
  logStartCustomEvent: native('logStartCustomEvent', (module: string) => [module]).tell(),
  logEndCustomEvent: native('logEndCustomEvent', ended).tell(),
  /** Logged even when the phone would leave it out. */
  logCustomEventForcefully: native('logCustomEventForcefully', ended).tell(),
  logContainerCustomEvent: native(
    'logContainerCustomEvent',
    (...event: [...Ended, time: string]) => event,
  ).tell(),
  callNativeLog: native('callNativeLog', (line: string) => [line]).tell(),
  callNativeHybridEvent: native('callNativeHybridEvent', (module: string, type: string, message?: string) => [
    module,
    type,
    message,
  ]).tell(),
  dataRoutingEventDetails: native('dataRoutingEventDetails', (event: string) => [event]).member(json),
  dataRoutingEventDetailsLumora: native(
    'dataRoutingEventDetailsLumora',
    (event: string, detail?: RoutingDetail | null) => [event, detail ?? noDetail],
  ).member(json),

  isDeepLinkAvailable: native('isDeepLinkAvailable').member(),
  isLumoraDeeplink: native('isLumoraDeeplink', (id: string) => [id]).member(asGiven, 'one-argument error'),
  openNotificationDeeplink: native('openNotificationDeeplink', record<unknown>).tell(),

  sendAppUpgradedStatus: native('sendAppUpgradedStatus').member(asGiven, 'one-argument error'),
  resetAppUpgradeStatus: native('resetAppUpgradeStatus').member(asGiven, 'one-argument error'),
  /** Updates that come without the app store. */
  getOTAFlags: native('getOTAFlags').member(json),
  setIsOTAMobileData: native('setIsOTAMobileData', (status: unknown) => [status]).tell(),
  getDeviceModelInfo: native('getDeviceModelInfo').member(asGiven, 'success only'),

  getPushNotificationData: native('getPnData').member(json),
  pushNotificationPermissionAlert: native('pushNotificationPermissionAlert').member(),
  getPNPermissionDetails: native('getPNPermissionDetails').member<NotificationPermission>(
    asGiven,
    'one-argument error',
  ),
  openPNDeviceSettings: native('openPNDeviceSettings').member(asGiven, 'one-argument error'),
  doPushNotificationDeEnrollment: native('doPushNotificationDeEnrollment').member(
    asGiven,
    'one-argument error',
  ),
  checkNotificationPermissionAndRegister: plugin('MoEngagePlugin')(
    'checkNotificationPermissionAndRegister',
  ).member(asGiven, 'success only'),
};
