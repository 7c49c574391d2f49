/*
 * Runs the boot loader from address to container against a faked bank and a faked script loader.
 * Each test says which files the bank has, opens an address, and then reads what was left behind:
 * the requests, the script names, the launch page's events, storage and cookie. These lists are
 * shared by all tests, so they are emptied or replaced before each one.
 */
import { screenOwner } from '#base/screen-owner';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { installContainerSwitch } from '../host/container-switch';
import { assignGlobalData } from '../record/assign-global-data';
import { createRecord } from '../record/create-record';
import { getCookie } from '../record/page-helpers';
import { KT } from '../record/record';
import '../toolkit/toolkit';
import { init } from './kt-core-app';

/**
 * vi.mock is lifted above the imports, so its factory can only use variables that are lifted along
 * with it.
 */
const { scripts, broken } = vi.hoisted(() => ({ scripts: [] as string[], broken: new Set<string>() }));

vi.mock('../toolkit/scripts', () => ({
  async loadScript(url: string) {
    // Keeps the bare name: "/QVRWEB/Src/js/kettro.scripts.e2e.js" becomes "kettro.scripts.e2e". It
    // is noted before the failure below, so a broken script is listed too.
    scripts.push(url.replace(/.*\/|\.js$/g, ''));
    if (broken.has(url)) throw new Error(url);
    // The container gets no further than its first script.
    if (url.startsWith('/r47/')) await new Promise(() => {});
  },
}));

const rules = '/r47/rules/retail/kt/globalData_Env.json';
const content = (locale: string) => `/r47/contents/retail/kt/globalData_Content_${locale}.json`;
const launch: string[] = [];
let requests: string[];

/** The bank's files by address; whatever isn't there comes as a page with status 200. */
function bankHas(files: Record<string, object>) {
  requests = [];
  // Each request gets a new Response, since a body can be read only once. The page that stands for
  // a missing file is no JSON, which is what makes the download fail.
  vi.stubGlobal('fetch', (url: string) => {
    requests.push(url);
    return Promise.resolve(new Response(url in files ? JSON.stringify(files[url]) : '<html></html>'));
  });
}

function open(query: string) {
  // The address has to be in place first: init takes the locale from its query and looks for a
  // legacy page in its hash.
  history.replaceState(null, '', `/QVRWEB/ktcoreindex${query}`);
  createRecord(window);
  return init();
}

// Brings back localStorage too, without which the clearing before a next test would throw.
afterEach(() => vi.unstubAllGlobals());

beforeEach(() => {
  // Emptied in place, because the faked loader and the listeners hold on to these very arrays.
  scripts.length = launch.length = 0;
  broken.clear();
  localStorage.clear();
  Object.assign(window, { assignGlobalData, containerSwitchDeclatedFunction: installContainerSwitch });
  vi.spyOn(console, 'warn').mockReturnValue();
  document.body.innerHTML = `
    <div id="kettro-noCookieError" hidden></div>
    <div id="kettro-quenlo" data-role="page"></div>
    <div id="kettro-launchPage" data-role="page"></div>`;
  for (const event of ['pageinit', 'pagebeforeshow', 'pageshow']) {
    document.getElementById('kettro-launchPage')?.addEventListener(event, () => launch.push(event));
  }
});

// The container's script never finishes loading here, yet open returns: the loader starts the
// container without waiting for it.
it('loads documents, then the legacy scripts one by one, then the container', async () => {
  bankHas({ [rules]: { isThin: 'false', texts: { a: 1 } }, [content('ru')]: { contextRoot: 'X' } });
  await open('?locale=RU');
  expect(requests).toEqual([rules, content('ru')]);
  expect(scripts).toEqual([
    'kettro.scripts.libs.t58',
    'kettro.scripts.e2e',
    'kettro.scripts.common.t58',
    'kettro.scripts.postsignonloggedin.t58',
    'runtime',
  ]);
  expect([KT.getIsThin(), KT.getContextRoot()]).toEqual(['false', 'X']);
  expect(launch).toEqual(['pageinit', 'pagebeforeshow', 'pageshow']);
  expect(document.querySelector('.ui-page-active')?.id).toBe('kettro-quenlo');
  expect({ ...localStorage }).toMatchObject({ USER_LOCALE: 'ru', NATIVE_LOCALE: 'RU' });
  // The start first writes "ru" into this cookie; MarketUtilites then overwrites it with "en".
  expect(getCookie('defaultLocale')).toBe('en');
});

it('lets a legacy page that the address names show before the container loads', async () => {
  bankHas({ [rules]: { isThin: 'false' }, [content('en')]: {} });
  // Not awaited, since init now holds back the container until the screen changes hands or five
  // seconds have passed.
  const started = open('#signon');
  await vi.waitFor(() => expect(launch).toHaveLength(3));
  expect(scripts).not.toContain('runtime');
  screenOwner.giveTo('legacy');
  await started;
  expect(scripts).toContain('runtime');
});

it('falls back to the English texts once', async () => {
  bankHas({ [rules]: {}, [content('en')]: {} });
  await open('?locale=ru');
  // Rules and texts are fetched as a pair, so the second attempt asks for the rules again although
  // they had arrived.
  expect(requests).toEqual([rules, content('ru'), rules, content('en')]);
  expect(launch).toHaveLength(3);
});

it('leaves the page as it was when the documents cannot be had', async () => {
  bankHas({ [content('en')]: {} });
  await open('');
  // Two attempts of two files each: the second is made even though the first was already for "en".
  expect(requests).toHaveLength(4);
  expect(scripts).toEqual([]);
  expect(console.warn).toHaveBeenCalled();
});

// The scripts load in a chain, so the failure of the second also keeps prepare from running, and
// the launch page gets no events.
it('goes no further than a script that fails', async () => {
  bankHas({ [rules]: {}, [content('en')]: {} });
  broken.add('/QVRWEB/Src/js/kettro.scripts.e2e.js');
  await open('');
  expect(scripts).toEqual(['kettro.scripts.libs.t58', 'kettro.scripts.e2e']);
  expect(launch).toEqual([]);
});

// Each is empty or has a character other than letters, digits, underscore and hyphen. Just two
// requests show that "en" was chosen at once, not after a failed attempt.
it.each(['../../secrets', 'en?x', 'en;domain=evil.example', 'en%23', ''])(
  'takes %j for "en"',
  async (locale) => {
    bankHas({ [rules]: {}, [content('en')]: {} });
    await open(`?locale=${locale}`);
    expect(requests).toEqual([rules, content('en')]);
  },
);

// Cookies read back empty and there is no localStorage, so the notice that starts out hidden must
// appear.
it('tells a customer whose browser keeps nothing', async () => {
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('');
  vi.stubGlobal('localStorage', undefined);
  await open('');
  expect(document.getElementById('kettro-noCookieError')?.hidden).toBe(false);
});
