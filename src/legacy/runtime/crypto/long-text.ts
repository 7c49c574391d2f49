import type { BankKey } from './bank-key';

/** The phone encrypts as a rule, so the library comes only when the page has to. */
export const encryptData = async (secret: string, modulus: string, exponent: string): Promise<string> =>
  (await import('#base/crypto/rsa')).encryptData(secret, modulus, exponent);

export const encryptFormFields = (chunk: string, key: BankKey): Promise<string> =>
  encryptData(chunk, key.publicKeyMod, key.publicKeyExp);

/** Encrypts a text of any length, in chunks that fit into one RSA block each. */
export async function callEncryptionAPI(text: string, _: unknown, key: BankKey): Promise<string> {
  const chunks = text.match(/[^]{1,112}/g) ?? [];
  return (await Promise.all(chunks.map((chunk) => encryptFormFields(chunk, key)))).join('^');
}
