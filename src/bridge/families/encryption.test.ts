/*
 * Checks which of the two encryption plugins gets a legacy page's secret, and how the secret is
 * written on the way. The phone is replaced by a recorder or a bare exec, so each test answers the
 * questions itself.
 */
import { expect, it, vi } from 'vitest';
import { recordPhone } from '../testing/phone';
import { globals } from './encryption';

it('leaves the secrets of legacy pages to the older plugin unless the phone says that it has the current one', () => {
  const asked = recordPhone();
  const success = vi.fn();
  // Capitals do not count: the choice compares with exactly 'true', so this goes to the older
  // plugin.
  window.isE2ENative = 'TRUE';
  // In UTF-8 'pä' is the bytes 70 C3 A4, which Base64 writes as cMOk. The null further down stays
  // null and is not encoded.
  globals.getDoubleEncryption(',b', 'pä', success);
  asked[0]?.success?.('secret');
  window.isE2ENative = 'true';
  globals.getDoubleEncryption(',a', null, success);
  asked[1]?.success?.({ ivNumber: 'iv', encrytedvalue: 'secret' });
  expect(asked).toMatchObject([
    { name: 'RSAPluginOld.getDoubleEncryption', args: [',b', 'cMOk'] },
    { name: 'RSAPlugin.getDoubleEncryption', args: [',a', null] },
  ]);
  expect(success.mock.calls).toEqual([['secret'], [{ ivNumber: 'iv', encrytedvalue: 'secret' }]]);
});

it('falls back when the current plugin cannot be called, but never with a broken text', () => {
  window.isE2ENative = 'true';
  const exec = vi.fn().mockImplementationOnce(() => {
    throw new Error('no such plugin');
  });
  Object.assign(globalThis, { nativeShell: { exec } });
  globals.getDoubleEncryption(',b', 'x', vi.fn());
  expect(exec.mock.calls.map(([, , service]) => service)).toEqual(['RSAPlugin', 'RSAPluginOld']);
  // Half of a surrogate pair has no UTF-8 form, so encoding throws before exec is reached and the
  // count stays at two.
  expect(() => globals.getDoubleEncryption(',b', '\ud83d', vi.fn())).toThrow(URIError);
  expect(exec).toHaveBeenCalledTimes(2);
});
