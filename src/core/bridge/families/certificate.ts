/** Signing with a personal certificate, and the secure keyboard that comes with it. */
import type { CertificateError, SecureKeyboard } from '#bridge/families/certificate';
import { member, r47First, told } from '../operation';

export const certificate = {
  CFCAEnrollmentScrn: member<unknown, [screens: object]>('nativePlugin.CFCAEnrollmentScrn'),
  /** Asks for the certificate's PIN. */
  CFCAUpdateCall: told<[screens: object]>('nativePlugin.CFCAUpdateCall'),
  CFCADisableFlag: told('nativePlugin.CFCADisableFlag'),
  /** The key names one of the certificate's own native pages. */
  CFCALumoraLinkout: told<[key: string]>('nativePlugin.CFCALumoraLinkout'),
  CFCANativeErrorMsg: told<[message: CertificateError]>('nativePlugin.CFCANativeErrorMsg'),
  /** The loader over the QR scan of an iPhone. */
  removeCFCAQRloader: told('nativePlugin.removeCFCAQRloader'),

  createCFCAKeyboard: r47First<unknown, [keyboard: SecureKeyboard]>('createCFCAKeyboard'),
  /** What was typed, encrypted. */
  getCFCAEncryptedValue: r47First<string>('getCFCAEncryptedValue'),
  removeCFCAKeyboard: r47First('removeCFCAKeyboard'),
};
