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

it('encrypts a PIN as a block, or says by a code why not', async () => {
  await expect(rsaEncryptPIN('1234')).rejects.toThrow('-101');
  keepBankKey(bankKey);
  expect(forge.util.bytesToHex(open(await rsaEncryptPIN('1234')))).toBe('1234ffffffffffff');
  await expect(rsaEncryptPIN('1'.repeat(17))).rejects.toThrow('-1');
  await expect(rsaEncryptPIN('12x4')).rejects.toThrow('-202');
});

it('encrypts a long text in chunks', async () => {
  const text = 'a'.repeat(112) + 'b'.repeat(113);
  const chunks = (await callEncryptionAPI(text, null, bankKey)).split('^');
  expect(chunks).toHaveLength(3);
  expect(chunks.map(open).join('')).toBe(text);
});
