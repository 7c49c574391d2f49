import jsbn from 'node-forge/lib/jsbn';
import rsa from 'node-forge/lib/rsa';
import util from 'node-forge/lib/util';

const number = (hexadecimal: string) => new jsbn.BigInteger(hexadecimal, 16);

/**
 * Encrypts a text for the holder of the private key: RSA with PKCS#1 v1.5 padding. Numbers go in and out as
 * hexadecimal texts; the result is as long as the modulus.
 */
export function encryptData(secret: string, modulus: string, exponent: string): string {
  const key = rsa.setPublicKey(number(modulus), number(exponent));
  return util.bytesToHex(key.encrypt(util.encodeUtf8(secret), 'RSAES-PKCS1-V1_5'));
}
