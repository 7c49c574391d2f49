/** Signing with a personal certificate, and the secure keyboard that comes with it. */
import { member, promptly, r47First, attempt } from '../operation';

export const certificate = {
  /** Whether the phone can sign, and with which certificate. */
  isCFCAenabled: promptly(member('nativePlugin.isCFCAenabled')),
  CFCAEnrollmentScrn: member('nativePlugin.CFCAEnrollmentScrn'),
  /** Lets the customer change the certificate's PIN. */
  CFCAUpdateCall: attempt('nativePlugin.CFCAUpdateCall'),
  /** Asks for the PIN before the certificate is disabled. */
  CFCADisableCall: member('nativePlugin.CFCADisableCall'),
  CFCAQRScan: member('nativePlugin.CFCAQRScan'),
  CFCATxnSigningNative: member('nativePlugin.CFCATxnSigningNative'),
  /** The phone forgets its certificate. */
  CFCADisableFlag: attempt('nativePlugin.CFCADisableFlag'),
  /** The key names one of the certificate's own native pages. */
  CFCALumoraLinkout: attempt('nativePlugin.CFCALumoraLinkout'),
  CFCANativeErrorMsg: attempt('nativePlugin.CFCANativeErrorMsg'),
  /** The loader over the QR scan of an iPhone. */
  removeCFCAQRloader: attempt('nativePlugin.removeCFCAQRloader'),

  createCFCAKeyboard: r47First('createCFCAKeyboard'),
  /** What was typed, encrypted. */
  getCFCAEncryptedValue: promptly(r47First('getCFCAEncryptedValue')),
  removeCFCAKeyboard: r47First('removeCFCAKeyboard'),
};
