import jsbn from 'node-forge/lib/jsbn';
import rsa from 'node-forge/lib/rsa';
import util from 'node-forge/lib/util';

const number = (hexadecimal: string) => new jsbn.BigInteger(hexadecimal, 16);

/** Numbers are hexadecimal texts. */
export const publicKey = (modulus: string, exponent: string) =>
  rsa.setPublicKey(number(modulus), number(exponent));

/** Encrypts bytes, given as hexadecimal digits like the result, with PKCS#1 v1.5 padding. */
export const encryptBytes = (bytes: string, key: ReturnType<typeof publicKey>): string =>
  util.bytesToHex(key.encrypt(util.hexToBytes(bytes), 'RSAES-PKCS1-V1_5'));

/** Encrypts a text for the holder of the private key. The result is as long as the modulus. */
export const encryptData = (secret: string, modulus: string, exponent: string): string =>
  encryptBytes(util.bytesToHex(util.encodeUtf8(secret)), publicKey(modulus, exponent));
