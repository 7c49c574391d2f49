/** What the phone says of itself and of the app, and small services of its system. */
import { plugin, record } from '../core/plugin';
import { orElse, to } from '../core/receivers';
import { reentered } from '../core/zone';

const utils = plugin('AppUtilsPlugin');

interface DeviceAttributes {
  readonly blacboxId?: string;
  readonly hardwareId?: string;
  readonly PondrakeParams?: string;
  readonly timeZone?: string;
  readonly simId?: string;
  readonly mobileCallerId?: string;
  readonly deviceIpAddress?: string;
}

interface DeviceDetails {
  readonly deviceId: string;
  readonly manufacturer?: string;
  readonly deviceModel?: string;
  readonly [detail: string]: unknown;
}

/** The soft token of an earlier version of the app. */
interface TokenMigration {
  readonly serialNumber: string;
  readonly flag: string;
}

const getVersion = utils('getAppVersion');
const getDeviceDetails = utils('getDeviceDetailsNative');
const getAppDetails = utils('getAppDetails');
const getPhonePermission = utils('permFlag');

/** The phone asks whether the session goes on, over its own screens and browsers too. */
const warnOfTimeout = utils(
  'childSession',
  (
    popupTitle: string,
    popupMessage: string,
    popupCancelMessage: string,
    popupOkMessage: string,
    popupTimeout: number,
  ) => [{ popupTimeout, popupTitle, popupMessage, popupOkMessage, popupCancelMessage }],
).tell();

/** Analytics: "name=value" pairs with "||" between. */
const tagPage = utils('siteCatalystState', (context: string) => [context]).tell();
const tagAction = utils('siteCatalystAction', (action: string, context: string) => [action, context]).tell();

export const globals = {
  getAppVersion: getVersion.legacy(to<string>('setAppVersion')),
  getR47AppVersion: reentered(getVersion.r47<string>()),
  getAppIdentifierID: utils('getAppIdentifierID').legacy(to<string>('setAppIdentifierID')),
  /** The receiver only hears that the phone has answered. */
  getAppDetails: getAppDetails.legacy(to('setAppDetails', () => [])),
  getDeviceDetailsNative: getDeviceDetails.legacy(to<DeviceDetails>('getDeviceDetailsNativeCallback')),
  getDeviceAttributes: utils('getDeviceAttributes').legacy(
    to('setDeviceAttributes', (attributes: DeviceAttributes) => [
      attributes.blacboxId,
      attributes.hardwareId,
      attributes.PondrakeParams,
      attributes.timeZone,
      attributes.simId,
      attributes.mobileCallerId,
      attributes.deviceIpAddress,
    ]),
  ),
  getR47CommonAttributes: reentered(utils('getR47CommonAttributes').r47<Readonly<Record<string, unknown>>>()),
  getPondrakeParameters: utils('getPondrakeParameters').legacy(to<object>('setPondrakeParameters')),
  getPondrake2Parameters: utils('getPondrakeParameterCat2').legacy(to<object>('setPondrake2Parameters')),
  /** Where the stores have the benefits app. */
  getOrbesta: utils('getOrbesta').legacy(to<object>('setOrbesta')),

  isDeviceSupportTouchID: utils('fingerprintCompat').legacy(to('KT.touchID.isDeviceSupportTouchIDCallback')),
  /** Whether the app runs for the first time since it was installed. */
  getFirstLaunchFlag: utils('getLaunchFlag').legacy(to('KT.digipass.getFirstLaunchFlagCallback')),
  isDigipassEnabled: utils('isDigipassEnabled').r47(),
  getPhonePermissionFlag: getPhonePermission.legacy(to<boolean | string>('getPhonePermissionFlagCallback')),
  r47GetPhonePermissionFlag: getPhonePermission.r47<boolean | string>(),
  getDPMigrationDetails: utils('getDPMigrationDetails').legacy(
    to('getDPMigrationCallback', ({ serialNumber, flag }: TokenMigration) => ['true', serialNumber, flag]),
  ),
  sendUserDataforMigration: utils('sendUserDataforMigration', record<unknown>).tell(),

  openStore: utils('openStore', (url: string) => [url]).tell(),
  openAppSettings: utils('appSettings').tell(),
  openKTSettings: utils('openSettings').tell(),
  openLocationSettings: utils('locationsettings').tell(),
  kettroExitApp: utils('exitApp').tell(),
  sendEmail: utils('email', (address: string, subject: string, text: string) => [
    address,
    subject,
    text,
  ]).tell(),
  callPhone: utils('call', (number: string) => [number]).tell(),
  sendMessage: utils('openNativeSms', (number: string, text: string) => [number, text]).tell(),
  hideKeypadNativeCall: utils('hideKeyboard').tell(),
  /** Lets the phone load pages from there. */
  addWhiteListURL: utils('addwhitelist', (url?: string | null) => [url || '']).tell(),
  switchToQJV: utils('switchToQJV', (isQJV: unknown) => [isQJV]).tell(),
  /** The phone answers with the launch parameters for the new language. */
  saveLangInThick: utils('changeLanguage', (language: string) => [language]).legacy(
    orElse(to<string>('KT.presignon.changeLangLaunchUrl'), to<string>('KT.signon.changeLangLaunchUrl')),
  ),

  nativeSessionTimeout: warnOfTimeout,
  r47NativeSessionTimeout: warnOfTimeout,
  setNativePopupContent: utils('setNativePopupContent', (text: string, button: string) => [
    text,
    button,
  ]).tell(),

  siteCatalystCallState: tagPage,
  siteCatalystCallAction: tagAction,
  r47SiteCatalystCallState: tagPage,
  r47SiteCatalystCallAction: tagAction,

  screenShotDisable: utils('disableScreenShot', (isDisabled: unknown) => [isDisabled]).tell(),
  takeScreenshot: utils('takeScreenshot').legacy(to<string>('screenshotCallback')),
  openScreenshotImage: utils('openScreenshot', (path: string) => [path]).legacy(to('openImageCallback')),
};

export const members = {
  getDeviceDetailsNative: getDeviceDetails.member<DeviceDetails>(),
  getAppDetails: getAppDetails.member(),
};
