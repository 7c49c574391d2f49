/*
 * Checks that `local` gives the same through its methods and as a plain object, whether the store
 * works, is gone or is full. The stubs swap the global `localStorage`, which `local` looks up anew
 * on each use. Tests share that one object, so each is followed by a clean-up.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { local } from './storage';

const plain = local as unknown as Record<string, unknown>;

afterEach(() => {
  // The real store has to be back first, or `clear` could miss it.
  vi.unstubAllGlobals();
  local.clear();
});

/** What was there before is still there. */
function fillStore(): void {
  // Written before the stub goes in, which refuses every `setItem`.
  localStorage.setItem('USER_LOCALE', 'en');
  const refuse = () => {
    throw new DOMException('There is no room', 'QuotaExceededError');
  };
  // Storage methods throw when called on a proxy, hence the binding to the real store.
  const get = (store: Storage, name: 'getItem' | 'setItem' | 'removeItem' | 'clear') =>
    name === 'setItem' ? refuse : store[name].bind(store);
  vi.stubGlobal('localStorage', new Proxy(localStorage, { get }));
}

it('writes to the store of the browser', () => {
  local.setItem('USER_LOCALE', 'en');
  plain['marketID'] = 7;
  expect({ ...localStorage }).toEqual({ USER_LOCALE: 'en', marketID: '7' });
  delete plain['marketID'];
  expect([plain['USER_LOCALE'], plain['marketID'], { ...local }]).toEqual([
    'en',
    undefined,
    { USER_LOCALE: 'en' },
  ]);
});

it.each([
  ['refuses', () => vi.stubGlobal('localStorage', undefined), {}],
  ['is full', fillStore, { USER_LOCALE: 'en' }],
])('keeps for as long as the page lives what a store does not take that %s', (_, spoil, before) => {
  spoil();
  local.setItem('appMode', 3 as unknown as string);
  plain['marketID'] = 7;
  expect([local.getItem('appMode'), plain['appMode'], local.getItem('marketID')]).toEqual(['3', '3', '7']);
  expect(JSON.parse(JSON.stringify(local))).toEqual({ ...before, appMode: '3', marketID: '7' });

  local.setItem('empty', '');
  local.removeItem('appMode');
  expect([local.getItem('empty'), local.getItem('appMode'), plain['appMode']]).toEqual([
    null,
    null,
    undefined,
  ]);

  // Keys named like methods don't replace them: the proxy looks among the methods first.
  local.setItem('getItem', 'own');
  local.removeItem('clear');
  local.clear();
  expect([{ ...local }, local.getItem('getItem')]).toEqual([{}, null]);
});
