import { beforeEach, expect, it, vi } from 'vitest';
import { recordPhone } from '../testing/phone';
import { globals } from './encryption';

const setRsaEncryption = vi.fn();
beforeEach(() => {
  setRsaEncryption.mockClear();
  Object.assign(globalThis, { KT: { encrypt: { setRsaEncryption } } });
});

it('leaves the secrets of legacy pages to the older plugin unless the phone says that it has the current one', () => {
  const asked = recordPhone();
  window.isE2ENative = 'TRUE';
  globals.getDoubleEncryption(',b', 'pä');
  asked[0]?.success?.('secret');
  window.isE2ENative = 'true';
  globals.getDoubleEncryption(',a', null);
  asked[1]?.success?.({ ivNumber: 'iv', encrytedvalue: 'secret' });
  expect(asked).toMatchObject([
    { name: 'RSAPluginOld.getDoubleEncryption', args: [',b', 'cMOk'] },
    { name: 'RSAPlugin.getDoubleEncryption', args: [',a', null] },
  ]);
  expect(setRsaEncryption.mock.calls).toEqual([['secret'], ['iv', 'secret']]);
});

it('falls back when the current plugin cannot be called, but never with a broken text', () => {
  window.isE2ENative = 'true';
  const exec = vi.fn().mockImplementationOnce(() => {
    throw new Error('no such plugin');
  });
  Object.assign(globalThis, { nativeShell: { exec } });
  globals.getDoubleEncryption(',b', 'x');
  expect(exec.mock.calls.map(([, , service]) => service)).toEqual(['RSAPlugin', 'RSAPluginOld']);
  expect(() => globals.getDoubleEncryption(',b', '\ud83d')).toThrow(URIError);
  expect(exec).toHaveBeenCalledTimes(2);
});
