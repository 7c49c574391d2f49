/** The bank's RSA keys. They are made when the bank starts, so that none stands in the sources. */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';

/** Answer of `/stand-in/public-key`; both parts are hexadecimal. */
export interface PublicKey {
  readonly modulus: string;
  readonly exponent: string;
}

export interface BankKeys {
  readonly publicKey: PublicKey;
  /** Opens what the phone encrypted with the public key (RSA-OAEP with SHA-256, in Base64). */
  unwrap(wrapped: string): Buffer;
}

export function makeBankKeys(): BankKeys {
  const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  const { n = '', e = '' } = publicKey.export({ format: 'jwk' });
  const toHex = (part: string) => Buffer.from(part, 'base64url').toString('hex');
  return {
    publicKey: { modulus: toHex(n), exponent: toHex(e) },
    unwrap: (wrapped) =>
      privateDecrypt(
        { key: privateKey, padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' },
        Buffer.from(wrapped, 'base64'),
      ),
  };
}
