/** Signing with a personal certificate, and the secure keyboard that comes with it. */
import { asStream, member, r47First, tell } from '../operation';

export interface SecureKeyboard {
  readonly needConfirm: 'true' | 'false';
  readonly minLength: string;
  readonly maxLength: string;
  readonly keyboardType: string;
}

export interface CertificateError {
  readonly errorMsg: string;
  readonly btnText: string;
  readonly errorCode: string;
}

export const certificate = {
  CFCAEnrollmentScrn: member<unknown, [screens: object]>('nativePlugin.CFCAEnrollmentScrn'),
  /** Asks for the certificate's PIN. */
  CFCAUpdateCall: asStream(tell<[screens: object]>('nativePlugin.CFCAUpdateCall')),
  CFCADisableFlag: asStream(tell('nativePlugin.CFCADisableFlag')),
  /** The key names one of the certificate's own native pages. */
  CFCALumoraLinkout: asStream(tell<[key: string]>('nativePlugin.CFCALumoraLinkout')),
  CFCANativeErrorMsg: asStream(tell<[message: CertificateError]>('nativePlugin.CFCANativeErrorMsg')),
  /** The loader over the QR scan of an iPhone. */
  removeCFCAQRloader: asStream(tell('nativePlugin.removeCFCAQRloader')),

  createCFCAKeyboard: r47First<unknown, [keyboard: SecureKeyboard]>('createCFCAKeyboard'),
  /** What was typed, encrypted. */
  getCFCAEncryptedValue: r47First<string>('getCFCAEncryptedValue'),
  removeCFCAKeyboard: r47First('removeCFCAKeyboard'),
};
