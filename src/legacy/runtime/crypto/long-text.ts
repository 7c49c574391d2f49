import { encryptData } from '#base/crypto/rsa';
import type { BankKey } from './bank-key';

export const encryptFormFields = (chunk: string, key: BankKey): string =>
  encryptData(chunk, key.publicKeyMod, key.publicKeyExp);

/** Encrypts a text of any length, in chunks that fit into one RSA block each. */
export const callEncryptionAPI = (text: string, _: unknown, key: BankKey): string =>
  (text.match(/[^]{1,112}/g) ?? []).map((chunk) => encryptFormFields(chunk, key)).join('^');
