import forge from 'node-forge';
import { expect, it } from 'vitest';
import { keepBankKey } from './bank-key';
import { callEncryptionAPI } from './long-text';
import { rsaEncryptPIN } from './pin-block';

const { publicKey, privateKey } = forge.pki.rsa.generateKeyPair({ bits: 1024 });
const modulus = publicKey.n.toString(16);
const exponent = publicKey.e.toString(16);
const bankKey = { eid: 'key-1', publicKeyMod: modulus, publicKeyExp: exponent };

/** The private key wants as many digits as the modulus has. */
const open = (encrypted: string) =>
  privateKey.decrypt(forge.util.hexToBytes(encrypted.padStart(256, '0')), 'RSAES-PKCS1-V1_5');

it('encrypts a PIN as a block, or says by a code why not', () => {
  expect(() => rsaEncryptPIN('1234')).toThrow('-101');
  keepBankKey(bankKey);
  expect(forge.util.bytesToHex(open(rsaEncryptPIN('1234')))).toBe('1234ffffffffffff');
  expect(() => rsaEncryptPIN('1'.repeat(17))).toThrow('-1');
  expect(() => rsaEncryptPIN('12x4')).toThrow('-202');
});

it('encrypts a long text in chunks', () => {
  const text = 'a'.repeat(112) + 'b'.repeat(113);
  const chunks = callEncryptionAPI(text, null, bankKey).split('^');
  expect(chunks).toHaveLength(3);
  expect(chunks.map(open).join('')).toBe(text);
});
