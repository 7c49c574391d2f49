import { expect, it } from 'vitest';
import { bridge } from './bridge';

it('puts the operations on the page and leaves what the phone brought to nativePlugin', async () => {
  const nativePlugin = { setStoreValue: () => {} };
  Object.assign(globalThis, { nativePlugin });
  await import('./plugin');
  expect(bridge.nativePlugin).toBe(nativePlugin);
  expect(Object.keys(nativePlugin)).toEqual(expect.arrayContaining(['setStoreValue', 'showWebView']));
  expect(bridge.b64EncodeUnicode?.('ä')).toBe('w6Q=');
});
