/** What the phone answers about itself and the app. None of these receivers belongs to a page. */
import { local } from '#base/storage';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { goToSignonPage } from '../navigation/sign-off';
import { Sandbox } from '../page/hub';
import { isSignedOn } from '../session/mode';

declare module '../../record/added-later' {
  interface AddedLater {
    isSnPSupportedBinaryCallBack: Receiver;
    nativePaymentsSupportedCallBack: Receiver;
  }
  interface CommonMethods {
    isCFCAenabledCallback?: Receiver;
    CFCASdkDetailsCallback?: Receiver;
  }
}

type Receiver = (...answer: unknown[]) => void;

/** Receivers that pass the answer on: whoever asked hears it on the page hub, under the same name. */
const passOn = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(
    names.map((name): [Name, Receiver] => [name, (...answer) => void new Sandbox().publish(name, answer)]),
  ) as Record<Name, Receiver>;

/** The customer's certificate. */
export const certificateReceivers = passOn(['isCFCAenabledCallback', 'CFCASdkDetailsCallback']);

/** Pictures of bills. */
export const billReceivers = passOn(['getFerrandiVal']);

/** Whether the phone can scan and pay, and has the newer payments. */
export const paymentReceivers = passOn(['isSnPSupportedBinaryCallBack', 'nativePaymentsSupportedCallBack']);

const others = passOn([
  'setAppIdentifierID',
  'setAppDetails',
  'getDeviceDetailsNativeCallback',
  'getPhonePermissionFlagCallback',
  'setPushDeviceParams',
  'setTmxProfileResult',
  'setMasterSessionUUID',
  'callBackTMX',
  'screenshotCallback',
  'openImageCallback',
  'setContactList',
  'setContactDetail',
  'setTalvaneSupport',
  'generateBarcodeCallback',
  'generateQRImageCallback',
  'getQRscanpaydetails',
  'saveScanPayInfoCallback',
  'getScanPayInfoCallback',
  'deleteScanPayInfoCallback',
  'soCashGenerateQRCallback',
  'saveConfirmScreenCallback',
  'setQrpayTouchIdToken',
  'setPushMessagesUnReadCount',
  'getDeviceDetails',
]);

declare global {
  interface Window {
    appVersion?: string;
    localappVersion?: string | null;
  }
}

/** Fields of the record's device attributes, in the order in which the phone brings their values. */
const deviceAttributes = [
  'blackboxId',
  'hardwareId',
  'mbDevice',
  'timeZone',
  'simID',
  'mobileCallerID',
  'deviceIPAddress',
];

/** Loads the page anew, with other start parameters. The visit goes on: it keeps its id. */
export function reloadWith(query: string): void {
  local.setItem('sidRefreshFlag', 'true');
  location.search = query;
}

export const receivers = {
  ...others,

  setAppVersion(version: string): void {
    window.localappVersion = version;
    window.appVersion = version;
  },

  /** The key exchange at the start waits for them: the bank wants to know the device. */
  setDeviceAttributes(...values: (string | undefined)[]): void {
    const attributes = deviceAttributes.map((name, place) => [name, values[place] ?? '']);
    Object.assign(KT.getDeviceAttributes() ?? {}, Object.fromEntries(attributes));
    window.deferObjForDeviceDetailsE2E?.resolve();
  },

  setPondrakeParameters(parameters: object): void {
    Object.assign(KT.getPondrakeParameters() ?? {}, parameters);
  },

  /** Of all that the phone tells of the network, the bank gets its name alone. */
  setPondrake2Parameters({ ssID }: { readonly ssID?: string }): void {
    if (!isThick()) return;
    Object.assign(KT.getPondrake2Parameters() ?? {}, {
      language: '0',
      wifiMacAddress: '0',
      stationName: '0',
      bbsID: '0',
      signalStrength: 0,
      channel: '0',
      ssID,
      cellTowerId: '0',
      locationAreaCode: '0',
      wapClientID: '0',
      vendorClientID: '0',
    });
  },

  /** Where the stores have the benefits app. */
  setOrbesta({ orbesta, orbestaIos }: { readonly orbesta?: string; readonly orbestaIos?: string }): void {
    const texts = KT.getglobalNavigationContent();
    Object.assign(texts, { orbesta: orbesta ?? texts.orbesta, orbestaIos: orbestaIos ?? texts.orbestaIos });
  },

  /** The phone has newer pages, and says how to load them. */
  reloadCacheUpdate: reloadWith,

  /** Whoever signs off from the wallet's site means the bank. */
  zorvWalletLogoutCall(): void {
    if (!isSignedOn()) return;
    KT.signOffdata = 'User_signedoff_from_wallet||zorvWalletLogoutCall';
    void goToSignonPage();
  },
};
