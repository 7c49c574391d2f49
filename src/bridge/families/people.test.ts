import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, members } from './people';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});
afterEach(() => vi.unstubAllGlobals());

it('has one error for whatever keeps the phone from listing contacts', () => {
  const callback = vi.fn();
  globals.getContacts(callback, 'BLIK');
  expect(asked[0]?.args).toEqual(['BLIK']);
  asked[0]?.success?.([]);
  asked[0]?.error?.('no permission');
  expect(callback.mock.calls).toEqual([[null, []], [new Error('Contact fetch error')]]);
});

it('always answers the legacy pages that wait for the position', () => {
  const setGeoLocationService = vi.fn();
  vi.stubGlobal('setGeoLocationService', setGeoLocationService);
  globals.getGeoLocationService();
  asked[0]?.success?.({ latitude: '59.9', longitude: '10.7' });
  asked[0]?.error?.('no signal');
  expect(setGeoLocationService.mock.calls).toEqual([
    ['59.9', '10.7'],
    ['', ''],
  ]);
});

describe('the network check', () => {
  const checks: [string, (heard: (isOnline: boolean) => void) => void][] = [
    ['CheckOnline', (resolve) => globals.CheckOnline({ resolve })],
    ['r47CheckOnline', (heard) => globals.r47CheckOnline(heard)],
  ];

  it.each(checks)("of %s falls back to the page's own test", (_, check) => {
    const heard = vi.fn();
    check(heard);
    asked[0]?.success?.({ state: true });
    vi.stubGlobal('KT', { common: { isNetworkAvailable: () => false } });
    asked[0]?.error?.('lost');
    vi.stubGlobal('KT', undefined);
    asked[0]?.error?.('lost');
    expect(heard.mock.calls).toEqual([[true], [false], [navigator.onLine]]);
  });

  it('throws without a phone for the pages that expect it, and answers the container', () => {
    vi.stubGlobal('nativeShell', undefined);
    expect(() => globals.CheckOnline({ resolve: vi.fn() })).toThrow('nativeShell');
    const heard = vi.fn();
    globals.r47CheckOnline(heard);
    expect(heard.mock.calls).toEqual([[navigator.onLine]]);
  });
});

it('hands the callback of a messaging rule whatever comes, even without a phone', () => {
  const callback = vi.fn();
  members.getWhatsAppLocalRule(callback);
  asked[0]?.error?.('lost');
  vi.stubGlobal('nativeShell', undefined);
  members.getWhatsAppLocalRule(callback);
  expect(callback.mock.calls).toEqual([['lost'], [expect.any(TypeError)]]);
});

it('has no date when the customer chose none', () => {
  const callback = vi.fn();
  globals.datePicker.show({ date: '2026-03-01', mode: 'date' }, callback);
  asked[0]?.success?.('2026-03-02');
  asked[0]?.error?.('cancelled');
  expect(callback.mock.calls).toEqual([['2026-03-02'], []]);
});
