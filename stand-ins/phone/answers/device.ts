/*
 * Answers what pages ask about the app and the device, and opens other apps for them. Details come
 * partly from the browser and partly from fixed values, and several answers share one set of them.
 * Shops open in a sheet, while mail and text messages go through addresses of their own schemes.
 * Many requests that would change the phone are merely accepted.
 */
import { settings } from '#base/settings';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/device';
import { accept } from '../accept';
import { device as phone } from '../device';
import { dial } from '../dial';
import { showPage } from '../sheet';
import { digipass } from './soft-token';

/**
 * Shared by the answers that tell the version, so that they agree.
 */
const version = '1.0.0';

/**
 * A function, so language and time zone are read anew at each call.
 */
const details = () => ({
  deviceId: phone.id,
  manufacturer: 'Demo',
  deviceModel: 'Browser',
  osVersion: navigator.userAgent,
  language: navigator.language,
  timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
});

/**
 * For mailto and sms addresses, which the browser hands to another app. Subjects and texts must be
 * encoded before, or an & in them would end the parameter.
 */
const open = (address: string) => location.assign(address);

export const device: Answers<typeof globals & typeof members> = {
  ...accept(
    'AppUtilsPlugin.addwhitelist',
    'AppUtilsPlugin.appSettings',
    'AppUtilsPlugin.childSession',
    'AppUtilsPlugin.disableScreenShot',
    'AppUtilsPlugin.exitApp',
    'AppUtilsPlugin.locationsettings',
    'AppUtilsPlugin.openScreenshot',
    'AppUtilsPlugin.openSettings',
    'AppUtilsPlugin.sendUserDataforMigration',
    'AppUtilsPlugin.setNativePopupContent',
    'AppUtilsPlugin.siteCatalystAction',
    'AppUtilsPlugin.siteCatalystState',
    'AppUtilsPlugin.switchToQJV',
    'AppUtilsPlugin.takeScreenshot',
  ),
  'AppUtilsPlugin.getAppVersion': () => version,
  'AppUtilsPlugin.getAppIdentifierID': () => 'quenlo',
  'AppUtilsPlugin.getAppDetails': () => ({ name: 'Quenlo', version }),
  'AppUtilsPlugin.getDeviceDetailsNative': details,
  'AppUtilsPlugin.getR47CommonAttributes': () => ({ ...details(), appVersion: version }),
  'AppUtilsPlugin.getDeviceAttributes': () => ({
    blacboxId: '',
    hardwareId: phone.id,
    PondrakeParams: '',
    timeZone: details().timeZone,
    simId: '',
    mobileCallerId: '',
    deviceIpAddress: '',
  }),
  'AppUtilsPlugin.getPondrakeParameters': details,
  'AppUtilsPlugin.getPondrakeParameterCat2': () => ({ ssID: '' }),
  'AppUtilsPlugin.getOrbesta': () => ({
    orbesta: settings.links.benefitsAppAndroid,
    orbestaIos: settings.links.benefitsAppIos,
  }),

  'AppUtilsPlugin.fingerprintCompat': () => 'true',
  'AppUtilsPlugin.getLaunchFlag': () => 'false',
  'AppUtilsPlugin.isDigipassEnabled': async () => String(Boolean((await digipass.get())?.uniqueId)),
  'AppUtilsPlugin.permFlag': () => 'true',
  'AppUtilsPlugin.getDPMigrationDetails': () => ({ serialNumber: '', flag: 'false' }),

  'AppUtilsPlugin.openStore': (url) => showPage('App store', url),
  'AppUtilsPlugin.email': (address, subject, text) =>
    open(`mailto:${address}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`),
  'AppUtilsPlugin.call': dial,
  'AppUtilsPlugin.openNativeSms': (number, text) => open(`sms:${number}?body=${encodeURIComponent(text)}`),
  'AppUtilsPlugin.hideKeyboard': () => {
    // Taking the focus from the field closes an on-screen keyboard. The check is needed because
    // the active element can be null or no HTML element.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  },
  'AppUtilsPlugin.changeLanguage': (language) => {
    // The other parameters stay and only the locale is set: from ?a=1&locale=en, zh gives
    // a=1&locale=zh, without the question mark. Nothing is loaded here; the caller gets the text.
    const parameters = new URLSearchParams(location.search);
    parameters.set('locale', language);
    return parameters.toString();
  },
};
