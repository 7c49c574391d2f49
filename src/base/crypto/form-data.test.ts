/*
 * Holds the output of `sealForm` against Node's own cipher and HMAC, then opens it with `openForm`
 * under right and wrong secrets.
 */
import { createDecipheriv, createHmac } from 'node:crypto';
import { expect, it } from 'vitest';
import { openForm, sealForm } from './form-data';

const secrets = {
  key: '1f'.repeat(32),
  iv: '2e'.repeat(16),
  clientRandom: '3d'.repeat(16),
  serverRandom: '4c5b',
};
const form = 'username=Zoë&password=p%26w';

it('is an IV, the code of the clear text and its cipher text', () => {
  const sealed = sealForm(form, secrets);
  const key = Buffer.from(secrets.key, 'hex');
  // The first 32 digits are the IV, the next 64 the code; from 96 on, it is Base64.
  const decipher = createDecipheriv('aes-256-cbc', key, Buffer.from(sealed.slice(0, 32), 'hex'));
  const clear = decipher.update(sealed.slice(96), 'base64', 'utf8') + decipher.final('utf8');
  expect(clear).toBe(secrets.clientRandom + secrets.serverRandom + form);
  expect(sealed.slice(32, 96)).toBe(createHmac('sha256', key).update(clear).digest('hex'));
});

it('opens with its own key and server random only, and unchanged', () => {
  const sealed = sealForm(form, secrets);
  expect(openForm(sealed, secrets)).toEqual({ form, iv: secrets.iv });
  // The code is checked before the server random, so this message shows that decryption and code
  // have passed.
  expect(() => openForm(sealed, { ...secrets, serverRandom: '4c5c' })).toThrow('server random');
  // Any text starts with the empty one, so `openForm` has to refuse it separately.
  expect(() => openForm(sealed, { ...secrets, serverRandom: '' })).toThrow('server random');
  expect(() => openForm(sealed, { ...secrets, key: '1e'.repeat(32) })).toThrow();
  // The first block changes with the IV alone: only the code can tell.
  expect(() => openForm(`2f${sealed.slice(2)}`, secrets)).toThrow('not authentic');
});
