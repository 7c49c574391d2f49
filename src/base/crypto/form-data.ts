/**
 * What passes between device and bank under the session key: form data one way, the bank's values the
 * other. Keys, IVs and client randoms are hexadecimal texts throughout, so that they can travel as they are.
 */
import { cbc } from '@noble/ciphers/aes.js';
import { bytesToHex, equalBytes, hexToBytes } from '@noble/ciphers/utils.js';
import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { base64ToBytes, bytesToBase64 } from './base64';

const ivDigits = 32;
const macDigits = 64;
const clientRandomDigits = 32;

interface FormSecrets {
  /** The session key: it serves the cipher and the authentication code. */
  readonly key: string;
  /** 16 random bytes, fresh for every form. */
  readonly iv: string;
  /** 16 random bytes of the device's own. */
  readonly clientRandom: string;
  /** The bank's random, good for one form. */
  readonly serverRandom: string;
}

/** Encrypted form data: the IV, the HMAC-SHA256 of the clear text, then the clear text under AES-CBC in Base64. */
export function sealForm(form: string, { key, iv, clientRandom, serverRandom }: FormSecrets): string {
  const clear = clientRandom + serverRandom + form;
  return iv + authenticationCode(clear, key) + sealText(clear, key, iv);
}

/** The bank's end of `sealForm`. Throws when the data was changed or belongs to another server random. */
export function openForm(
  sealed: string,
  { key, serverRandom }: Pick<FormSecrets, 'key' | 'serverRandom'>,
): { readonly form: string; readonly iv: string } {
  const iv = sealed.slice(0, ivDigits);
  const code = sealed.slice(ivDigits, ivDigits + macDigits);
  const clear = openText(sealed.slice(ivDigits + macDigits), key, iv);
  if (!equalBytes(hexToBytes(code), hexToBytes(authenticationCode(clear, key))))
    throw new Error('The form data is not authentic');
  const rest = clear.slice(clientRandomDigits);
  if (!serverRandom || !rest.startsWith(serverRandom))
    throw new Error('The form data has another server random');
  return { form: rest.slice(serverRandom.length), iv };
}

/**
 * One value of the bank's, such as a server random. Its IV is the one that the device sent last: that of the
 * key exchange, later that of the latest form.
 */
export const sealText = (text: string, key: string, iv: string): string =>
  bytesToBase64(cbc(hexToBytes(key), hexToBytes(iv)).encrypt(new TextEncoder().encode(text)));

export const openText = (sealed: string, key: string, iv: string): string =>
  new TextDecoder('utf-8', { fatal: true }).decode(
    cbc(hexToBytes(key), hexToBytes(iv)).decrypt(base64ToBytes(sealed)),
  );

const authenticationCode = (clear: string, key: string): string =>
  bytesToHex(hmac(sha256, hexToBytes(key), new TextEncoder().encode(clear)));
