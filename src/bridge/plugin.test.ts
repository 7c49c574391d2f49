import { expect, it, vi } from 'vitest';
import { bridge } from './bridge';
import './plugin';

const nativePlugin = vi.hoisted(() => {
  const brought = { setStoreValue: () => {} };
  Object.assign(globalThis, { nativePlugin: brought });
  return brought;
});

it('puts the operations on the page and leaves what the phone brought to nativePlugin', () => {
  expect(bridge.nativePlugin).toBe(nativePlugin);
  expect(Object.keys(nativePlugin)).toEqual(expect.arrayContaining(['setStoreValue', 'showWebView']));
  expect(bridge.b64EncodeUnicode?.('ä')).toBe('w6Q=');
});

it('keeps operations that look like event handlers from being replaced', () => {
  const handler = { get: () => null, configurable: true };
  expect(Reflect.defineProperty(globalThis, 'onNotificationGCM', handler)).toBe(false);
});
