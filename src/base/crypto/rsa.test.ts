/*
 * Encrypts with a fresh key pair's public half, and decrypts with the whole library.
 */
import forge from 'node-forge';
import { expect, it } from 'vitest';
import { encryptData } from './rsa';

/**
 * 1024 bits make 256 hexadecimal digits, the length expected of each result.
 */
const { publicKey, privateKey } = forge.pki.rsa.generateKeyPair({ bits: 1024 });
const modulus = publicKey.n.toString(16);
const exponent = publicKey.e.toString(16);

it.each(['secret', 'pässwörd €'])('encrypts %s so that only the private key reads it', (secret) => {
  const encrypted = encryptData(secret, modulus, exponent);
  expect(encrypted).toMatch(/^[0-9a-f]{256}$/);
  // Decryption gives the UTF-8 bytes, which have to be decoded before `€` can match.
  expect(
    forge.util.decodeUtf8(privateKey.decrypt(forge.util.hexToBytes(encrypted), 'RSAES-PKCS1-V1_5')),
  ).toBe(secret);
});

it('refuses to encrypt without a key', () => {
  expect(() => encryptData('secret', '', '')).toThrow();
});
