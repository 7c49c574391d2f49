/** The bank's RSA keys. They are made when the bank starts, so that none stands in the sources. */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import forge from 'node-forge';

/** Answer of `/stand-in/public-key`; both parts are hexadecimal. */
export interface PublicKey {
  readonly modulus: string;
  readonly exponent: string;
}

interface BankKeys {
  readonly publicKey: PublicKey;
  /** Opens what the phone encrypted with the public key: RSA-OAEP with SHA-256, in Base64. */
  unwrap(wrapped: string): Buffer;
  /** Opens what a page encrypted where no phone does: PKCS#1 v1.5, hexadecimal. */
  unwrapFromPage(wrapped: string): Buffer;
}

export function makeBankKeys(): BankKeys {
  const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  const { n = '', e = '' } = publicKey.export({ format: 'jwk' });
  const toHex = (part: string) => Buffer.from(part, 'base64url').toString('hex');
  // Node itself no longer opens the older padding.
  const pageKey = forge.pki.privateKeyFromPem(privateKey.export({ format: 'pem', type: 'pkcs1' }).toString());
  return {
    publicKey: { modulus: toHex(n), exponent: toHex(e) },
    unwrap: (wrapped) =>
      privateDecrypt(
        { key: privateKey, padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' },
        Buffer.from(wrapped, 'base64'),
      ),
    unwrapFromPage: (wrapped) =>
      Buffer.from(pageKey.decrypt(forge.util.hexToBytes(wrapped), 'RSAES-PKCS1-V1_5'), 'binary'),
  };
}
