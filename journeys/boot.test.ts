/** From the phone's first request to the container's first screen. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { beforeEach, describe, expect, it } from 'vitest';
import {
  address,
  complaints,
  field,
  heading,
  look,
  open,
  page,
  press,
  read,
  requests,
  signOn,
  start,
  unexpected,
} from './support/journey';

// Starts with nobody signed on and opens no page, so each test can set up its routes and scripts
// before the first request.
beforeEach(() => start());

/**
 * The container's first screen. Seeing it means that the whole start has succeeded.
 */
const greeting = () => heading('Good to see you').waitFor();
const scripts = (folder: string, names: readonly string[]) => names.map((name) => `${folder}/${name}.js`);

/**
 * The order counts, here and in the container's list: the test compares both, one after the other,
 * with the order in the page.
 */
const legacyScripts = scripts('/QVRWEB', [
  'QVJ/common/boot',
  'Src/js/kettro.scripts.libs.t58',
  'Src/js/kettro.scripts.e2e',
  'Src/js/kettro.scripts.common.t58',
  'Src/js/kettro.scripts.postsignonloggedin.t58',
]);
const containerScripts = scripts('/r47', [
  'runtime',
  'compat-base',
  'compat',
  'lumora-widgets',
  'lumora-fw',
  'vendor',
  'main',
]);

// Under V1 the flag is expected to be undefined, and toBe would not accept false in its place.
it.each([
  { ruleVer: 'V1', isLumoraBinary: undefined, content: '/r47/contents/v1/en/prelogin.json' },
  { ruleVer: 'V2', isLumoraBinary: true, content: '/r47/contents/v2/en/prelogin.json' },
])('brings up the container with the rules $ruleVer', async ({ ruleVer, isLumoraBinary, content }) => {
  await open(`QVRWEB/ktcoreindex?locale=en&ruleVer=${ruleVer}`);
  await greeting();

  // Paths alone are compared, so host and query don't matter. Scripts without type=module are left
  // out.
  const inTurn = await page.evaluate(() =>
    [...document.querySelectorAll<HTMLScriptElement>('script[type=module]')].map(
      ({ src }) => new URL(src).pathname,
    ),
  );
  expect(inTurn).toEqual([...legacyScripts, ...containerScripts]);
  expect(requests).toContain(content);
  // Given as text, because KT exists in the page and not for TypeScript here.
  expect(await page.evaluate('KT.isLumoraBinary')).toBe(isLumoraBinary);
  expect(await page.evaluate('KT.getContextRoot()')).toBe('RUJQW');
  expect(complaints).toEqual([]);
});

it('needs only what it has announced until a user id can be typed, and gets it packed and once', async () => {
  // For each load of vendor.js, the bytes that came over the network and the bytes after
  // unpacking.
  const sizes = () =>
    page.evaluate(() =>
      (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ name }) => name.includes('/vendor.js'))
        .map(({ transferSize, decodedBodySize }) => [transferSize, decodedBodySize] as const),
    );
  // As phones ask for them, which don't have the bank beside them.
  await page.context().setExtraHTTPHeaders({});
  await open();
  await press('Sign on');
  await field('User ID').waitFor();
  // Announced are the preloaded modules and the plain scripts without a type. Links have an href
  // and scripts a src, so whichever is there is taken.
  const announced = await page.evaluate(() =>
    [...document.querySelectorAll('link[rel=modulepreload], script[src]:not([type])')].map((element) => {
      const address = element.getAttribute('href') ?? element.getAttribute('src') ?? '';
      return new URL(address, location.href).pathname;
    }),
  );
  // Sorted, since the order of arrival may vary. A script fetched twice would make the lists
  // differ in length.
  expect(requests.filter((request) => request.endsWith('.js')).sort()).toEqual(announced.sort());
  // Without an entry both sizes are 0, and the check fails, as 0 is not less than 0.
  const [packed = 0, whole = 0] = (await sizes())[0] ?? [];
  expect(packed).toBeLessThan(0.4 * whole);

  await open();
  await greeting();
  // The second visit has to live off the browser's cache. If the file is 1 000 000 bytes unpacked,
  // the first visit may take less than 400 000 and this one less than 10 000.
  expect((await sizes())[0]?.[0]).toBeLessThan(0.01 * whole);
});

describe.each(['QVRWEB/ktcoreindex', 'r47/index.r47.html'])('%s', (entry) => {
  it('runs in the oldest web view', async () => {
    // Runs before the page's own scripts and takes away what old web views lack, so the app has to
    // manage without. The last part denies support for modulepreload and leaves other answers as
    // they are.
    await page.addInitScript(`
      delete AbortSignal.timeout; delete AbortSignal.any; delete Element.prototype.checkVisibility;
      delete HTMLElement.prototype.inert; delete Array.prototype.toSorted; delete Array.prototype.toReversed;
      const { supports } = DOMTokenList.prototype;
      DOMTokenList.prototype.supports = function (name) { return name !== 'modulepreload' && supports.call(this, name); };`);
    await open(entry);
    await press('Sign on');
    await signOn();
    await read('Robin Sample');
    expect(complaints).toEqual([]);
  });

  it('asks for an update in an older one', async () => {
    await page.addInitScript('delete window.HTMLDialogElement');
    // Goes on as soon as the page begins to arrive, because the usual first screen doesn't come
    // here. The heading is what the test waits for.
    await page.goto(address + entry, { waitUntil: 'commit' });
    await heading('Your phone needs an update').waitFor();
    await look(`too old for ${entry.split('/')[0]}`);
  });

  it('begins anew by itself, whichever of its scripts is lost', { timeout: 300_000 }, async () => {
    await open(entry);
    await greeting();
    // A complete start tells which scripts there are, so a new one is tried without being listed
    // here.
    const scripts = [...new Set(requests.filter((path) => path.endsWith('.js')))];
    // Each script is lost in a tab of its own, where the route blocks it on every attempt. The
    // visit counts as begun anew once the browser calls it a reload.
    const lose = async (script: string) => {
      const other = await page.context().newPage();
      await other.route(`**${script}*`, (route) => route.abort());
      await other.goto(address + entry, { waitUntil: 'commit' });
      await other.waitForFunction(() => {
        const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
        return visit?.type === 'reload';
      });
      await other.close();
    };
    // Four tabs at a time, until none are left: nine scripts would go as four, four and one.
    while (scripts.length > 0) await Promise.all(scripts.splice(0, 4).map(lose));
  });

  it('says so when a script can not be had, until it can', async () => {
    // Blocked for good and not just once, so beginning anew doesn't help and the page has to say
    // so.
    await page.route('**/plugin.js*', (route) => route.abort());
    await open(entry);
    await heading("We can't reach Quenlo").waitFor();
    await look(`out of reach for ${entry.split('/')[0]}`);
    await page.context().setOffline(true);
    // The wait for the failure has to begin before the tap, or a quick failure would be missed.
    await Promise.all([page.waitForEvent('requestfailed'), press('Try again')]);
    await page.context().setOffline(false);
    await page.unroute('**/plugin.js*');
    // The failed attempt must have left the button in place. Now the phone is online and the
    // script can be had, so this one succeeds.
    await press('Try again');
    await greeting();
  });
});

it('goes on in the legacy pages without the container, until that is wanted', async () => {
  await page.route('**/r47/main.js*', (route) => route.abort());
  await open();
  await signOn();
  await read('Hello, Robin Sample');
  // Wants a page of the container while its main script is still blocked. After the next attempt
  // the customer must land on Help and support, the page asked for, and not on the first screen.
  await page.evaluate("KT.containerSwitch.redirectToContainerPage('/help')");
  await page.unroute('**/r47/main.js*');
  await press('Try again');
  await heading('Help and support').waitFor();
});

it('starts in English where the locale has no texts', async () => {
  await open('QVRWEB/ktcoreindex?locale=xx');
  await greeting();
  // The whole start is repeated, not just the texts: the environment is asked for again before the
  // English content.
  expect(requests.filter((request) => request.includes('/retail/kt/'))).toEqual([
    '/r47/rules/retail/kt/globalData_Env.json',
    '/r47/contents/retail/kt/globalData_Content_xx.json',
    '/r47/rules/retail/kt/globalData_Env.json',
    '/r47/contents/retail/kt/globalData_Content_en.json',
  ]);
});

it('lets the legacy pages have the screen and the address, and takes the customer back', async () => {
  await open();
  await greeting();
  // The container clears its screen first, then the legacy side sets the address. The container
  // has to leave that hash alone.
  await page.evaluate("KT.getR47Flow().renderBlankView(); KT.browserFunc.setHashValue('accsummary')");
  await heading('Good to see you').waitFor({ state: 'hidden' });
  expect(new URL(page.url()).hash).toBe('#accsummary');
  await page.evaluate("KT.containerSwitch.redirectToContainerPage('/')");
  await greeting();
});

it('hears what the phone answers to questions that no page of ours asks', async () => {
  await open();
  await greeting();
  // The promise is fulfilled by the answer to the last call. If one of the functions were missing
  // from the page, the error would reject it and fail the test.
  const answer = await page.evaluate(`new Promise((hear) => {
    new KT.Sandbox().startListening({ onEnd() {} }, { saveConfirmScreenCallback: hear });
    isSnPSupportedBinary();
    isPaymentRefreshSupportedBinary();
    getPushMessagesUnreadCount();
    retrieveTouchIDItemT58();
    getPushNotificationInboxParams();
    saveConfirmScreen();
  })`);
  expect(answer).toEqual(['OK']);
  // The bank may say in time that a visitor has no messages.
  expect(unexpected(/status of 401 .*pushMessages/)).toEqual([]);
});

it.each(['QVRWEB/ktcoreindex', 'r47/index.r47.html'])('breaks %s out of a foreign frame', async (entry) => {
  const harmless = `${address}jqw/footer/privacy.htm`;
  // A server on a free port of its own, which makes its page a foreign origin that frames one of
  // the bank's.
  const thief = createServer((_, reply) =>
    reply.setHeader('content-type', 'text/html').end(`<iframe src="${harmless}"></iframe>`),
  ).listen();
  try {
    await page.goto(`http://localhost:${(thief.address() as AddressInfo).port}`);
    // A browser lets a frame take over the window only after the visitor has touched it.
    await page.frameLocator('iframe').locator('body').click();
    // The entry page is loaded inside the frame. It has to move the whole window to itself, which
    // is what the next line waits for.
    await page.frame({ url: harmless })?.evaluate(`location.href = '${address}${entry}'`);
    await page.waitForURL(address + entry);
    await greeting();
  } finally {
    // Also after a failure, or the server would go on listening.
    thief.close();
  }
});

it('gives large letters the room', async () => {
  // Adds larger letters to the end of the real style sheet, standing in for the phone's setting.
  // The route has to be there before the page opens.
  await page.route('**/r47/styles.css', async (route) => {
    const response = await route.fetch();
    const body = `${await response.text()}html { font-size: 24px !important; }`;
    await route.fulfill({ response, body });
  });
  await open('r47/index.r47.html');
  await greeting();
  // A style sheet is not visible, so the test waits for it to be in the page. A picture taken
  // earlier could miss the scaling.
  await page.locator('#custom-scale-sheet').waitFor({ state: 'attached' });
  await look('large letters');
});

it.each([
  { device: 'small phone', width: 320, height: 568 },
  { device: 'large phone', width: 430, height: 932 },
  { device: 'desktop', width: 1280, height: 800 },
])('keeps nobody out on a $device', async ({ device, ...size }) => {
  // Set before the page opens, so that it is laid out for this size from the beginning.
  await page.setViewportSize(size);
  await open();
  await greeting();
  await look(`welcome on a ${device}`);
});
