/** Signing with a personal certificate, and the secure keyboard that comes with it. */
import { member, r47First, told } from '../operation';

export const certificate = {
  CFCAEnrollmentScrn: member('nativePlugin.CFCAEnrollmentScrn'),
  /** Asks for the certificate's PIN. */
  CFCAUpdateCall: told('nativePlugin.CFCAUpdateCall'),
  CFCADisableFlag: told('nativePlugin.CFCADisableFlag'),
  /** The key names one of the certificate's own native pages. */
  CFCALumoraLinkout: told('nativePlugin.CFCALumoraLinkout'),
  CFCANativeErrorMsg: told('nativePlugin.CFCANativeErrorMsg'),
  /** The loader over the QR scan of an iPhone. */
  removeCFCAQRloader: told('nativePlugin.removeCFCAQRloader'),

  createCFCAKeyboard: r47First('createCFCAKeyboard'),
  /** What was typed, encrypted. */
  getCFCAEncryptedValue: r47First('getCFCAEncryptedValue'),
  removeCFCAKeyboard: r47First('removeCFCAKeyboard'),
};
