/**
 * Encryption by the phone, which holds the keys. Secrets and forms go to it as Base64. Of the keys the
 * pages see only that of the session in clear. Every answer goes to the callbacks of its question, also in the
 * legacy pages: a fixed receiver could take a late answer for that to another question.
 */
import { textToBase64 } from '#base/crypto/base64';
import { plugin, record } from '../core/plugin';
import { orElse, to } from '../core/receivers';
import { reentered } from '../core/zone';

const rsa = plugin('RSAPlugin');
const rsaOld = plugin('RSAPluginOld');

/** ",a": a PIN or CVV, already padded to 16; ",b": a password; ",c": any other field. */
export type SecretKind = ',a' | ',b' | ',c';

export interface SessionKey {
  readonly ivNumber: string;
  /** The session key, wrapped with the bank's public key. */
  readonly input: string;
  /** The session key itself, for pages that must encrypt without the phone. */
  readonly aeskey: string;
}

export interface EncryptedSecret {
  readonly ivNumber: string;
  readonly encrytedvalue: string;
}

/** Values of the bank's, encrypted under the session key; empty: not wanted. */
export interface DecryptionRequest {
  readonly srv_ran: string;
  readonly screenwise_eli: string;
  readonly isE2EApplicable: string;
  readonly srv_exptime: string;
  readonly whitelist: string;
}

/** Without data the phone could not open it. */
interface Decrypted {
  readonly decryptedData?: string;
}

export interface DecryptedValues {
  readonly decrypt_srv_ran?: string;
  readonly decrypt_screenwise_eli?: string;
  readonly decrypt_isE2EApplicable?: string;
  readonly decrypt_srv_exptime?: string;
  readonly decrypt_whitelist?: string;
}

/** Cipher text, wrapped key and IV, with commas between. */
interface EncryptedText {
  readonly encryptedText: string;
}

const encode = (text: string | null) => (text == null ? null : textToBase64(text));
const secret = (kind: SecretKind, value: string | null): [SecretKind, string | null] => [kind, encode(value)];

const exchangeKeys = rsa('getRSAEncryption', (unrestricted: unknown) => [unrestricted]);
/** Some phones answer with the record, some with its JSON text. */
const decrypt = rsa('decryptAes', record<DecryptionRequest>);
const encryptForm = rsa('encryptFormdata', (form: string | null) => [encode(form)]);
const encryptSecret = rsa('getDoubleEncryption', secret);
const encryptSecretOld = rsaOld('getDoubleEncryption', secret);
const forgetServerRandom = rsa('clearServerRandomNumber');

/** The older plugin answers with the bare value. */
const encryptForCallerOld = encryptSecretOld.r47<EncryptedSecret | string>();
const encryptForCaller = orElse(encryptSecret.r47<EncryptedSecret | string>(), encryptForCallerOld);

export const globals = {
  /** Legacy pages leave secrets to the older plugin unless the phone says that it has the current one. */
  getDoubleEncryption: (...given: Parameters<typeof encryptForCaller>): void =>
    (window.isE2ENative === 'true' ? encryptForCaller : encryptForCallerOld)(...given),
  clearServerRandomValueNative: forgetServerRandom.legacy(to('KT.encrypt.clearServerRandomValue', () => [])),

  getR47RsaEncryption: reentered(exchangeKeys.r47<SessionKey>()),
  decryptR47AesNative: reentered(decrypt.r47<DecryptedValues | string>()),
  encryptR47FormdataNative: reentered(encryptForm.r47<string>()),
  getR47DoubleEncryption: reentered(encryptForCaller),
  clearR47ServerRandomValueNative: reentered(forgetServerRandom.r47(() => 'true')),
  getR47ApiProxyEncryption: reentered(
    rsa('getR47ApiProxyEncryption', (content: string) => [content]).r47<string>(),
  ),
  getR47ApiProxyEncryptionWithThalesPINBlockFormat: reentered(
    rsa('getR47ApiProxyEncryptionWithThalesPINBlockFormat', (pin: string) => [pin]).r47<string>(),
  ),
  getStringWithThalesPINBlockFormat: reentered(
    rsa('getStringWithThalesPINBlockFormat', (pin: string) => [pin]).r47<string>(),
  ),
  /** Under a key made for this text alone. */
  getDynamicAESEncryptionValue: rsa(
    'getDynamicAESEncryptionValue',
    (request: { readonly inputText: string; readonly isAES256: true }) => [request],
  ).r47<EncryptedText>(),
  decryptAESData: rsa('decryptAESData', (encrypted: string) => [encrypted]).r47<Decrypted>(),
  /** A fresh key, wrapped for the bank's service bus. */
  getEsbEncryptedAesKey: rsa('getEsbEncryptedAesKey').r47<string>(),
  /** Opens card data that the service bus encrypted under that key. */
  decryptEsbCvvData: rsa('decryptEsbCvvData', (encrypted: string, iv: string) => [
    encrypted,
    iv,
  ]).r47<string>(),
};

export const members = {
  decryptAESDataZVQ: rsa('decryptAESDataZVQ', (encrypted: string) => [encrypted]).r47<Decrypted>(),
  decryptAESGCMData: rsa('decryptAESGCMData', (encrypted: string, iv: string, aad: string) => [
    encrypted,
    iv,
    aad,
  ]).r47<Decrypted>(),
};
