import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { appModes, setAppMode } from '../session/mode';
import { launch, launchPageCallback } from './launch-page';

beforeEach(() => {
  vi.stubGlobal('KTCoreApp', { getCurrentLocale: () => 'en' });
  localStorage.clear();
  document.body.innerHTML = '<div id="kettro-SignOn" data-role="page"></div>';
  document.body.className = 'bundle';
  setAppMode(appModes.beforeSignOn);
});
afterEach(() => {
  vi.unstubAllGlobals();
  KT.isLumoraBinary = false;
});

const shown = () => document.querySelector('.ui-page-active')?.id;

it.each([
  ['#signon', {}, 'kettro-SignOn'],
  ['#DP-ADA', {}, 'kettro-SignOn'],
  ['#accsummary', {}, 'kettro-SignOn'],
  ['', { isThin: 'true' }, 'kettro-SignOn'],
  ['', {}, undefined],
  ['#/auth', {}, undefined],
  ['#signon', { isLumoraBinary: true }, undefined],
  ['#signon', { isCoreApp: true }, undefined],
  ['#signon', { customerType: 'CO' }, undefined],
])(
  'begins at %j in a %j app with the page %s',
  (hash, { isThin = 'false', ...app }: Record<string, unknown>, page) => {
    loadRecord({ isThin });
    KT.isLumoraBinary = Boolean(app['isLumoraBinary']);
    vi.stubGlobal('nativeValues', app);
    localStorage.setItem('customerType', String(app['customerType']));
    location.hash = hash;
    launchPageCallback();
    expect(shown()).toBe(page);
  },
);

it('gives each visit an id, which a load for newer pages keeps', () => {
  loadRecord({ isThin: 'false' });
  const id = () => localStorage.getItem('uniqueSid');
  launch();
  const first = id();
  localStorage.setItem('sidRefreshFlag', 'true');
  launch();
  expect([id(), localStorage.getItem('sidRefreshFlag')]).toEqual([first, null]);
  launch();
  expect(id()).not.toBe(first);
});

it.each([
  ['Android 2.3.4', {}, 'appcache'],
  ['Android x', {}, 'bundle'],
  ['Android 14', { cacheFlag: '1' }, 'appcache'],
  ['Android 14', { cacheFlag: '1', isbundleImageLoad: 'true' }, 'bundle'],
  ['Windows', { isThin: 'true' }, 'appcache'],
])(
  'chooses the pictures for %s with %j',
  (agent, { cacheFlag = '', ...rules }: Record<string, string>, pictures) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
    localStorage.setItem('cacheFlag', cacheFlag);
    loadRecord({ isThin: 'false', ...rules });
    launch();
    expect(document.body.className).toBe(pictures);
  },
);
