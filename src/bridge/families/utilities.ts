/** What the page does without asking the phone, under names that its scripts and the phone call. */
import { textToBase64 } from '#base/crypto/base64';
import { local } from '#base/storage';

/** Whatever the legacy pages remember of users and their enrolments. */
const remembered = [
  'userIdListArray',
  'tidMaxAuthAttempt',
  'tdTokenRemoved',
  'tindrelUserId',
  'tindrelEnrolled',
  'tindrelEligible',
  'brisquelEnrollStepThree',
  'signedOn',
  'registerZVP',
  'regOTPInitialScreen',
  'regEnterOTP',
  'orlavineLanding',
  'offerUserDetail',
  'loggedUsers',
  'deviceInfo',
  'UIDstatusArray',
];

const ignore = (_told?: unknown): void => {};

export const globals = {
  b64EncodeUnicode: textToBase64,
  removeStorageValue: (): void => remembered.forEach((key) => local.removeItem(key)),

  /** Tells pages that this app can make the bank the default for fast payments. */
  fpsDefaultBankSupported: () => true,

  /** Takes diagnostic lines and drops them: they may hold secrets. */
  conLog: ignore,
  // Scripts and older phones call these and expect nothing.
  getStorageValue: ignore,
  onDeviceReady: ignore,
  sendLockStatusCall: ignore,
  QRValidationResult: ignore,
};
