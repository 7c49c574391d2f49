/*
 * Checks how the navigation modules work together through the record, as old pages call them:
 * moves between views, the way back, what waits for a sign-on, and the hash of the address. Each
 * test starts from a freshly loaded record, but the document, the address and loaded bundles last
 * from one test to the next. So the tests set up the markup and mode that they depend on, and wait
 * wherever the answer comes later.
 */
import { screenOwner } from '#base/screen-owner';
import { beforeEach, expect, it, vi } from 'vitest';
import { extendRecord, KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { pages } from '../../toolkit/pages';
import { unblockUI } from '../page/loader';
import { appMode, appModes, setAppMode } from '../session/mode';
import { record } from './navigation';
import { navigate } from './transitions';
import { addBundle } from '../page/bundles';
import { cancelPopup } from '../page/popup';
import { withFamily } from './page-families';

// Loading comes first: what `record` adds goes onto the fresh record. A callback kept by an
// earlier test would otherwise break the check that `tindrelCallback` is undefined.
beforeEach(() => {
  loadRecord();
  extendRecord(record);
});

/**
 * Looks only at each element's own `hidden`, so a child of a hidden parent would still count as
 * shown.
 */
const shown = () =>
  [...document.querySelectorAll<HTMLElement>('[id]')].filter(({ hidden }) => !hidden).map(({ id }) => id);

// A slide leaves the old view in the document, hidden, while a flip removes it. With an empty
// `inpage` the old view goes and nothing takes its place.
it.each([
  { navigation: 'slide', outpage: 'list', inpage: 'details', left: ['details'] },
  { navigation: 'slide', outpage: 'list', inpage: '', left: [] },
  { navigation: 'flip', outpage: 'list', inpage: 'details', left: ['details'] },
] as const)('moves from "$outpage" to "$inpage" ($navigation)', async ({ left, ...move }) => {
  document.body.innerHTML = '<div id="list"></div><div id="details" hidden></div>';
  // Resolves only when `navigate` calls back, so a move that never ends shows up as a timeout.
  await new Promise<void>((callBack) => navigate({ ...move, direction: 'forward', callBack }));
  expect(shown()).toEqual(left);
  expect(document.getElementById('list') === null).toBe(move.navigation === 'flip');
});

it('keeps the two views of the branch locator when they are flipped', async () => {
  document.body.innerHTML =
    '<div id="locationMapViewInner"></div><div id="locationListContainerWrapper" hidden></div>';
  const [outpage, inpage] = ['locationMapViewInner', 'locationListContainerWrapper'];
  await new Promise<void>((callBack) =>
    navigate({ outpage, inpage, direction: 'forward', navigation: 'flip', callBack }),
  );
  // `hidden` must be true and not undefined: a removed element would also be missing from the
  // shown ids.
  expect([shown(), document.getElementById(outpage)?.hidden]).toEqual([[inpage], true]);
});

// The id "kettro-payeeMgmt" gives "payeemgmt". Both "payeeMgmtDashboard" and "PAYEEMGMT" begin
// with it when lowercased, and the later one wins.
it('goes back to the last flow page that is named like the page', () => {
  document.body.innerHTML = '<div id="kettro-payeeMgmt" data-role="page" class="ui-page-active"></div>';
  const names = ['payeeMgmtDashboard', 'PAYEEMGMT', 'contactus'];
  KT.stateMapJSON = {
    default_viewmode: 'page',
    csflow_pages: names.map((page_name) => ({ page_name, action: '', transitions: [] })),
  };
  KT.backNavigation?.storePrevPageName();
  expect(KT.backNavigation?.navigateToBack()).toBe('PAYEEMGMT');

  // Without an active page there is no name to look for, so the target stored before stays.
  pages.activePage = null;
  KT.backNavigation?.storePrevPageName();
  expect(KT.backNavigation?.navigateToBack()).toBe('PAYEEMGMT');
});

// A signed-on customer gets any key opened at once. In the balance view the eligible map decides:
// "OFFERS" opens, while "accledger" is put into the `deepDrop` field and its opener is kept for
// later.
it.each([
  { mode: appModes.signedOn, key: 'accledger', isOpened: true },
  { mode: appModes.balanceView, key: 'OFFERS', isOpened: true },
  { mode: appModes.balanceView, key: 'accledger', isOpened: false },
])('opens $key in mode $mode: $isOpened', ({ mode, key, isOpened }) => {
  document.body.innerHTML = '<input id="deepDrop" />';
  setAppMode(mode);
  const open = vi.fn();
  KT.util?.tindrelNavigation?.(open, undefined, { page: 'accDetails' }, key);
  expect(open.mock.calls).toEqual(isOpened ? [[{ page: 'accDetails' }]] : []);
  expect(document.querySelector('input')?.value).toBe(isOpened ? '' : key);
  expect(KT.util?.tindrelCallback).toBe(isOpened ? undefined : open);
});

// The bundle is added only after the navigation was asked for. That works because the stored
// callback looks up `pnt` when it runs, not when it is stored.
it('opens the payments, which load meanwhile, after the sign-on', async () => {
  setAppMode(appModes.balanceView);
  KT.util?.tindrelInitPntNavigation?.();
  const callPnt = vi.fn();
  addBundle('postSignon', () => Promise.resolve().then(() => extendRecord({ pnt: { callPnt } })));
  KT.util?.tindrelCallback?.(KT.util.tindrelCallbackParam);
  await vi.waitFor(() => expect(callPnt.mock.calls).toEqual([[{ page: 'accDetails' }]]));
});

it('says so when a family that is called is not there', async () => {
  const use = vi.fn();
  withFamily('contactus', use);
  await vi.waitFor(() =>
    expect(document.querySelector('dialog[open] .requestError, dialog[open].requestError')).not.toBeNull(),
  );
  expect(use).not.toHaveBeenCalled();
  cancelPopup();
});

// A channel object doesn't hear its own messages, but others of the same name do, even in one
// window. So a second object can play the other tab.
it('leaves the session to the tab in which the customer signs on next', async () => {
  setAppMode(appModes.signedOn);
  for (const key of ['sessionMultiTabKey', 'cProfile']) sessionStorage.setItem(key, '{}');
  document.cookie = 'loggedIn=true; path=/';
  new BroadcastChannel('legacy-session').postMessage('signed on');
  await vi.waitFor(() => expect(appMode()).toBe(appModes.beforeSignOn));
  expect(sessionStorage.getItem('cProfile')).toBeNull();
  // The cookie is shared by all tabs and now belongs to the new session, so only this tab's own
  // data goes.
  expect(document.cookie).toContain('loggedIn=true');
});

// From "payees" the way leads home in both modes, and from "accsummary" it ends the session. The
// last row has lost the cookie, yet `signOnFlow` still signs off because the mode says signed on.
it.each([
  { isThin: 'false', from: 'payees', to: 'kettro-account-summary', mode: appModes.signedOn },
  { isThin: 'true', from: 'payees', to: 'kettro-account-summary', mode: appModes.signedOn },
  { isThin: 'true', from: 'accsummary', to: undefined, mode: appModes.beforeSignOn },
  { isThin: 'true', from: 'accsummary', to: undefined, mode: appModes.beforeSignOn, cookie: 'false' },
])("obeys the browser's back button on $from (browser mode: $isThin)", ({ cookie = 'true', ...step }) => {
  const { isThin, from, to, mode } = step;
  loadRecord({ isThin });
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  document.body.innerHTML = `
    <div id="kettro-account-summary" data-role="page"></div>
    <div id="kettro-payees" data-role="page" class="ui-page-active"></div>`;
  document.cookie = `loggedIn=${cookie}; path=/`;
  // A blocked page would make `goBack` return at once and leave the customer on the payees.
  unblockUI();
  screenOwner.giveTo('legacy');
  setAppMode(appModes.signedOn);
  Object.assign(KT.browserFunc ?? {}, { isButtonClickedHash: true });
  KT.browserFunc?.setHashValue(from);
  // `replaceState` changes the hash without firing `hashchange`, so the event is sent by hand. Its
  // listeners run before `dispatchEvent` returns, and the result can be checked right away.
  history.replaceState(null, '', '#signon');
  window.dispatchEvent(new Event('hashchange'));
  expect([pages.activePage?.id, appMode()]).toEqual([to, mode]);
});
