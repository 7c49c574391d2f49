/** Encryption by the phone, which holds the keys. */
import { map } from 'rxjs';
import type { Decrypted, EncryptedSecret, EncryptedText, SecretKind } from '#bridge/families/encryption';
import { r47, via } from '../operation';

export const encryption = {
  /** Opens what the bank encrypted for this device. Without `decryptedData` the phone could not. */
  decryptAESDataFlash: r47<Partial<Decrypted> | null, [encrypted: string]>('decryptAESData'),
  /** A PIN must be in its block already. */
  getR47DoubleEncryptionObservable: via(
    r47<EncryptedSecret | string, [kind: SecretKind, secret: string]>('getR47DoubleEncryption'),
    map((answer) => (typeof answer === 'string' ? answer : answer.encrytedvalue)),
  ),
  encryptR47FormdataNativeObservable: r47<string, [form: string]>('encryptR47FormdataNative'),
  /** Under a key made for this text alone. */
  getDynamicAESEncryptionValue: r47<
    EncryptedText,
    [request: { readonly inputText: string; readonly isAES256: true }]
  >('getDynamicAESEncryptionValue'),
};
