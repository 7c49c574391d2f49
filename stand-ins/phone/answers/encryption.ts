/** The phone's encryption. What it encrypts, the stand-in bank can open. */
import { gcm } from '@noble/ciphers/aes.js';
import { bytesToHex, hexToBytes, randomBytes } from '@noble/ciphers/utils.js';
import { base64ToBytes, base64ToText, bytesToBase64 } from '#base/crypto/base64';
import { openText, sealForm, sealText } from '#base/crypto/form-data';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/encryption';
import type { PublicKey } from '../../keys';

/** What the last key exchange left behind. */
let session: { key: string; iv: string; serverRandom: string } | undefined;
/**
 * Apart from the session: getEsbEncryptedAesKey must have made it before decryptEsbCvvData can
 * open anything.
 */
let serviceBusKey = '';

/**
 * In hex, so 32 bytes become 64 digits.
 */
const random = (bytes: number) => bytesToHex(randomBytes(bytes));

/**
 * Hands out the shared session object itself, so callers that set a field on it change the
 * session.
 */
function exchanged() {
  if (!session) throw new Error('No key was exchanged yet');
  return session;
}

/**
 * Uses the session's present IV, which encryptFormdata renews: what is opened after a form must
 * have been sealed under that form's IV.
 */
function decrypt(encrypted: string): string {
  const { key, iv } = exchanged();
  return openText(encrypted, key, iv);
}

/** RSA-OAEP with the bank's public key, which changes whenever the stand-in bank starts. */
async function wrap(clear: Uint8Array<ArrayBuffer>): Promise<string> {
  const { modulus, exponent } = (await (await fetch('/stand-in/public-key')).json()) as PublicKey;
  // A JWK wants base64url without padding, so '+/8=' becomes '-_8'.
  const encode = (hex: string) =>
    bytesToBase64(hexToBytes(hex)).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
  const algorithm = { name: 'RSA-OAEP', hash: 'SHA-256' };
  const jwk = { kty: 'RSA', n: encode(modulus), e: encode(exponent) };
  const key = await crypto.subtle.importKey('jwk', jwk, algorithm, false, ['encrypt']);
  return bytesToBase64(new Uint8Array(await crypto.subtle.encrypt(algorithm, key, clear)));
}

/** Texts of any length, under a key of their own: cipher text, wrapped key and IV, with commas between. */
async function envelop(text: string): Promise<string> {
  const key = random(32);
  const iv = random(16);
  // Neither base64 nor hex contains a comma, so the receiver can split the parts again.
  return [sealText(text, key, iv), await wrap(hexToBytes(key)), iv].join();
}

/**
 * The kind makes no difference, and a missing secret is wrapped as no bytes.
 */
const wrapSecret = (_kind: string, secret: string | null) => wrap(base64ToBytes(secret ?? ''));

/** Filled up to 16 digits with F, which is Thales format 03. */
const pinBlock = (pin: string) => pin.padEnd(16, 'F');

/**
 * Forms need an order of calls: getRSAEncryption starts the session, decryptAes brings the bank's
 * random, and then encryptFormdata can seal. Clearing the random makes forms fail until decryptAes
 * brings another. The enveloping answers need no session.
 */
export const encryption: Answers<typeof globals & typeof members> = {
  'RSAPlugin.getRSAEncryption': async () => {
    const key = random(32);
    const iv = random(16);
    const input = await wrap(hexToBytes(key));
    // Set after wrapping has succeeded, so a failed exchange leaves the earlier session usable.
    // The new session starts without a bank's random.
    session = { key, iv, serverRandom: '' };
    return { ivNumber: iv, input, aeskey: key };
  },
  'RSAPlugin.decryptAes': (request) => {
    // Fields the bank left empty stay undefined and are not decrypted.
    const open = (value: string) => (value ? decrypt(value) : undefined);
    const serverRandom = open(request.srv_ran);
    // An answer without a random keeps the one already held.
    if (serverRandom) exchanged().serverRandom = serverRandom;
    return {
      decrypt_srv_ran: serverRandom,
      decrypt_srv_exptime: open(request.srv_exptime),
      decrypt_screenwise_eli: open(request.screenwise_eli),
      decrypt_isE2EApplicable: open(request.isE2EApplicable),
      decrypt_whitelist: open(request.whitelist),
    };
  },
  'RSAPlugin.encryptFormdata': (form) => {
    const { serverRandom } = exchanged();
    if (!serverRandom) throw new Error('The bank has sent no random for this form');
    // Renewed before the session is spread into sealForm's parameters, so the form is sealed under
    // the new IV.
    exchanged().iv = random(16);
    return sealForm(base64ToText(form ?? ''), { ...exchanged(), clientRandom: random(16) });
  },
  'RSAPlugin.clearServerRandomNumber': () => {
    if (session) session.serverRandom = '';
  },
  'RSAPlugin.getDoubleEncryption': async (kind, secret) => ({
    // RSA has none.
    ivNumber: '',
    encrytedvalue: await wrapSecret(kind, secret),
  }),
  'RSAPluginOld.getDoubleEncryption': wrapSecret,
  'RSAPlugin.getR47ApiProxyEncryption': envelop,
  'RSAPlugin.getR47ApiProxyEncryptionWithThalesPINBlockFormat': (pin) => envelop(pinBlock(pin)),
  'RSAPlugin.getStringWithThalesPINBlockFormat': pinBlock,
  'RSAPlugin.getDynamicAESEncryptionValue': async ({ inputText }) => ({
    encryptedText: await envelop(inputText),
  }),
  'RSAPlugin.decryptAESData': (encrypted) => ({ decryptedData: decrypt(encrypted) }),
  'RSAPlugin.decryptAESDataZVQ': (encrypted) => ({ decryptedData: decrypt(encrypted) }),
  'RSAPlugin.decryptAESGCMData': (encrypted, iv, aad) => {
    // Takes the session's key but the caller's IV. GCM also checks the tag and the additional
    // data, and decrypt throws if either doesn't match.
    const cipher = gcm(hexToBytes(exchanged().key), hexToBytes(iv), new TextEncoder().encode(aad));
    return { decryptedData: new TextDecoder().decode(cipher.decrypt(base64ToBytes(encrypted))) };
  },
  'RSAPlugin.getEsbEncryptedAesKey': () => {
    // Each call replaces the key, so data under an earlier one can no longer be opened.
    serviceBusKey = random(32);
    return wrap(hexToBytes(serviceBusKey));
  },
  'RSAPlugin.decryptEsbCvvData': (encrypted, iv) => openText(encrypted, serviceBusKey, iv),
};
