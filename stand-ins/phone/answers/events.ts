/** Nobody reads the analytics here. Push messages come from this phone itself, which lets them all through. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/events';
import { accept } from '../accept';
import { kept } from '../kept';

const no = () => 'false';
const getPermission = () => 'granted' as const;

const mobileData = kept<unknown>('updates over mobile data');

export const events: Answers<typeof globals & typeof members> = {
  ...accept(
    'NativeFrameworkPlugin.callNativeHybridEvent',
    'NativeFrameworkPlugin.callNativeLog',
    'NativeFrameworkPlugin.doPushNotificationDeEnrollment',
    'NativeFrameworkPlugin.logContainerCustomEvent',
    'NativeFrameworkPlugin.logCustomEventForcefully',
    'NativeFrameworkPlugin.logEndCustomEvent',
    'NativeFrameworkPlugin.logStartCustomEvent',
    'NativeFrameworkPlugin.openNotificationDeeplink',
    'NativeFrameworkPlugin.openPNDeviceSettings',
    'NativeFrameworkPlugin.resetAppUpgradeStatus',
  ),
  'NativeFrameworkPlugin.dataRoutingEventDetails': () => '{}',
  'NativeFrameworkPlugin.dataRoutingEventDetailsLumora': () => '{}',
  'NativeFrameworkPlugin.isDeepLinkAvailable': no,
  'NativeFrameworkPlugin.isLumoraDeeplink': no,
  'NativeFrameworkPlugin.sendAppUpgradedStatus': no,
  'NativeFrameworkPlugin.getOTAFlags': async () =>
    JSON.stringify({ isOTAMobileData: (await mobileData.get()) ?? 'false' }),
  'NativeFrameworkPlugin.setIsOTAMobileData': mobileData.set,
  'NativeFrameworkPlugin.getDeviceModelInfo': () => 'Browser',
  'NativeFrameworkPlugin.getPnData': () => '{}',
  'NativeFrameworkPlugin.pushNotificationPermissionAlert': getPermission,
  'NativeFrameworkPlugin.getPNPermissionDetails': getPermission,
  'MoEngagePlugin.checkNotificationPermissionAndRegister': getPermission,
};
