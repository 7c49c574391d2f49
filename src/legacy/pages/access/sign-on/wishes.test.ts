import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { appModes, setAppMode } from '#legacy/runtime/session/mode';
import { loadRecord } from '#legacy/testing/record';
import { addDeepDropFields, beginSignOn, fulfilWish, keepWishes, leaveSignOn } from './wishes';

const done = vi.fn();
const deepDrop = () => document.querySelector<HTMLInputElement>('form[name=authenticateForm] #deepDrop');

beforeEach(() => {
  done.mockClear();
  loadRecord();
  document.body.innerHTML = '';
  addDeepDropFields();
  deepDrop()?.setAttribute('value', 'accledger');
  setAppMode(appModes.balanceView);
  window.preLoginDudivezo = false;
  KT.DeepLinkParams = {};
  KT.util = {
    ...KT.util,
    callDeeplink: () => done('deep link'),
    clearDeepParms: () => (KT.DeepLinkParams = {}),
  };
  Object.assign(KT, { aboutZVP: { callPreloginZVP: () => done('soft token') } });
});

const wish = {
  softToken: () => (window.preLoginDudivezo = true),
  balanceView: () =>
    Object.assign(KT.util ?? {}, { tindrelCallback: done, tindrelCallbackParam: 'payments' }),
  deepLink: () => (KT.DeepLinkParams = { DeepModule: 'ADA' }),
};

it.each([
  { wishes: ['deepLink', 'balanceView'], first: 'payments' },
  { wishes: ['deepLink', 'softToken'], first: 'soft token' },
  { wishes: ['deepLink'], first: 'deep link' },
] as const)('after the sign-on, of $wishes fulfils only the latest', ({ wishes, first }) => {
  for (const name of wishes) wish[name]();
  beginSignOn();
  keepWishes();
  leaveSignOn();
  expect(deepDrop()?.value).toBe('accledger');
  fulfilWish();
  window.preLoginDudivezo = false;
  if (first === 'deep link') KT.DeepLinkParams = {};
  fulfilWish();
  expect(done.mock.calls).toEqual([[first]]);
});

it('forgets all but a deep link when the customer leaves without signing on', () => {
  Object.values(wish).forEach((make) => make());
  leaveSignOn();
  expect([window.preLoginDudivezo, KT.util?.tindrelCallback, deepDrop()?.value]).toEqual([
    false,
    undefined,
    '',
  ]);
  fulfilWish();
  expect(done.mock.calls).toEqual([['deep link']]);
});

it('leaves the next customer nothing that a signed-on one had open', () => {
  wish.balanceView();
  setAppMode(appModes.beforeSignOn);
  beginSignOn();
  fulfilWish();
  expect(done).not.toHaveBeenCalled();
});
