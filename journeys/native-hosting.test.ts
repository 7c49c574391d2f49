/** Between the phone and the web view: links that open the app, and markets whose home is the phone's own. */
import { expect, it } from 'vitest';
import { settings } from '#base/settings';
import { antiForgeryHeader } from '#base/wire';
import { demoPassword } from '#stand-ins/bank/books/people';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import type { Account } from '#stand-ins/bank/books/records';
import {
  address,
  bank,
  button,
  chooseInLegacyMenu,
  complaints,
  field,
  homeSheet,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  signOn,
  start,
  takeWay,
  title,
} from './support/journey';

/**
 * Looks inside the sheet only, so the same name on a page behind it doesn't count.
 */
const atHome = (name = 'Robin Sample') => read(name, homeSheet());

async function startAtHome(): Promise<void> {
  await start({ market: 'HK', signedOn: true });
  await open('?link=DASHBOARD');
  await atHome();
}

// The home column says where Back leads after the linked page. It isn't the same everywhere: in
// RU, Change password goes back to the accounts, while Settings goes back to the customer's home.
it.each([
  { market: 'RU', link: 'SETTINGS', shows: 'Settings', home: 'Robin Sample' },
  { market: 'RU', link: 'CHANGEPASSWORD', shows: 'Change password', home: 'Your accounts' },
  { market: 'SG', link: 'SECURITYFEATURES', shows: 'Make the most of your phone', home: 'Robin Sample' },
  { market: 'SG', link: 'CHANGEPASSWORD', shows: 'Change password', home: 'Robin Sample' },
] as const)('follows $link through the sign-on in $market', async ({ market, link, shows, home }) => {
  await start({ market });
  await open(`?link=${link}`);
  await signOn();
  await title(shows).waitFor();
  await press('Back');
  await title(home).waitFor();
  // The link must be used up. Were it still in the address, a reload would follow it again.
  expect(page.url()).not.toContain('link=');
  expect(complaints).toEqual([]);
});

it.each(['RU', 'HK'] as const)('has a word for an unknown key in %s, and a way on', async (market) => {
  await start({ market });
  await open('?link=NOSUCHKEY');
  await signOn();
  await button('Ok').waitFor();
  await look(`an unknown key in ${market}`);
  await press('Ok');
  await title('Robin Sample').waitFor();
});

it.each(['RU', 'SG'] as const)('signs off on the sheet in %s, for the next customer', async (market) => {
  await start({ market });
  await open();
  await press("Phone's home");
  await read('Register', homeSheet());
  await look(`a visitor in ${market}`);
  // A visitor may pick a way that needs a sign-on. The sign-on comes in between, and he must then
  // land on the page he picked and not at home.
  await takeWay('Change password');
  await signOn();
  await title('Change password').waitFor();
  await takeWay('Sign off');
  await field('User ID').waitFor();
  // Searches all of the page's HTML, hidden parts included, once the sign-on field shows that the
  // sign-off is done.
  expect(await page.content()).not.toContain('Robin');

  await signOn('demo-cards');
  await title('Casey Marlow').waitFor();
  await look(`signed on in ${market}`);
  expect(complaints).toEqual([]);
});

it('keeps the sheet until a page has come from which the customer can go on', async () => {
  await startAtHome();
  await takeWay('Send us documents');
  expect(page.url()).toContain('lvq-pg-docupload-topics');
});

it("forgets a customer whose place another has taken in the phone's own screens", async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=CHANGEPASSWORD');
  await press('Back');
  await atHome();
  // Ends the sessions at the bank while the page still holds what it knows of the first customer,
  // so it has no sign that anything changed.
  bank.endSessions();
  // A second page of the same browser context shares its cookies, so signing on there puts another
  // customer into the session that the first page goes on with.
  const ownScreens = await page.context().newPage();
  await ownScreens.goto(`${address}r47/index.r47.html#/main`);
  await ownScreens.getByLabel('User ID', { exact: true }).fill('demo-cards');
  await ownScreens.getByLabel('Password', { exact: true }).fill(demoPassword);
  await ownScreens.keyboard.press('Enter');
  // Waits for the new name before the page is closed; closing it earlier could cut the sign-on
  // short.
  await read('Casey Marlow', ownScreens);
  await ownScreens.close();

  await takeWay('Settings');
  await title('Settings').waitFor();
  // sessionStorage belongs to one tab, so signing on in the other page can't have cleared it. It
  // is searched together with the HTML, as either could still hold the old name.
  expect(
    (await page.content()) + (await page.evaluate<string>('JSON.stringify(sessionStorage)')),
  ).not.toContain('Robin');
});

it('shows a posting on the sheet', async () => {
  await startAtHome();
  await read('HKD 42,125.38');
  await look('home');
  await takeWay('Settings');
  const { books } = bank.customer();
  const [from] = books.accounts('current') as [Account];
  // Posted straight into the books, so the page isn't told. Coming back must fetch the balance
  // anew: 42,125.38 less 100 is 42,025.38.
  books.post({ from, to: 'City Power', amount: '100', description: 'Bill' });
  await press('Back');
  await read('HKD 42,025.38');
});

it('knows after a visit to the phone that a code has been given, but not for the next customer', async () => {
  await startAtHome();
  // Keeps the details of the latest kt:navigate event on the window. They would be lost if the
  // document loaded again, so this comes after startAtHome, and the steps below have to do without
  // a reload.
  await page.evaluate(
    "document.addEventListener('kt:navigate', ({ detail }) => (window.handedOver = detail))",
  );
  // Goes to a page and back so that a fresh event is fired, and then reads the flag from it.
  // Reading without the visit would give the value of an earlier one.
  async function hasGivenCode() {
    await takeWay('Change password');
    await title('Change password').waitFor();
    await press('Back');
    await homeSheet().waitFor();
    return page.evaluate('handedOver.sessionInterdictionDone');
  }
  // Sends the request from inside the page, with its session and its token, and unwraps rs.rsData.
  // The body is set between single quotes in the script, so it must not contain a single quote or
  // a backslash.
  const askBank = (service: string, body: object) =>
    page.evaluate<{ challenge: { id: string } }>(`fetch('/r47/api/${service}', {
      method: 'POST', headers: { '${antiForgeryHeader}': WJQ_CSRF_TOKEN }, body: '${JSON.stringify(body)}'
    }).then(async (reply) => (await reply.json()).rs.rsData)`);
  expect(await hasGivenCode()).toBe(false);
  const { challenge } = await askBank('interdiction/start', { group: 'any', screen: 'any' });
  await askBank('interdiction/answer', { id: challenge.id, code: codeByMessage });
  // The code was given by a direct request, and none of the page's own screens took part. That the
  // flag is true now means that the page learned of it otherwise.
  expect(await hasGivenCode()).toBe(true);
  await takeWay('Sign off');
  await signOn('demo-wealth');
  await atHome('Jordan Ashby');
  // The flag belongs to the customer and not to the page, so signing off has to reset it although
  // the document has stayed the same.
  expect(await hasGivenCode()).toBe(false);
});

it('leads home whichever way a page is left', async () => {
  await startAtHome();
  for (const way of ['Help and support', 'Change password']) {
    // Two pages and two ways to leave them make four rounds: the phone's Back key and the
    // browser's own history. They take different paths and must both end at home.
    for (const leave of [pressPhoneBack, () => page.goBack()]) {
      await takeWay(way);
      await title(way).waitFor();
      await leave();
      await atHome();
    }
  }
  await takeWay('Change password');
  await title('Change password').waitFor();
  // A reload on a page leads home and not to that page again, and a second one, at home, has to
  // stay there.
  await page.reload();
  await atHome();
  await page.reload();
  await atHome();

  // Nothing lies behind it.
  await page.keyboard.press('Escape');
  await homeSheet().waitFor();
  await takeWay('Settings');
  // Opens the sheet over a page that isn't finished. Close returns to that page, so Back is still
  // there to lead home.
  await press("Phone's home");
  await press('Close');
  await press('Back');
  await atHome();
  expect(complaints).toEqual([]);
});

it('says on the sign-on page that the time has run out', async () => {
  await start({ market: 'SG', signedOn: true });
  // Installed before the page opens, so that the page's timers run on this clock. Timers that were
  // started earlier wouldn't follow the jump below.
  await page.clock.install();
  await open('?link=SETTINGS');
  await title('Settings').waitFor();
  // Takes the length from the settings, so the test keeps in step when the time-out is changed.
  await page.clock.fastForward(settings.services.sessionTimeout);
  await title('Please sign on again').waitFor();
});

it.each(['RU', 'HK'] as const)('leaves no balances on the sheet past the time-out in %s', async (market) => {
  await start({ market, signedOn: true });
  await page.clock.install();
  await open('?link=DASHBOARD');
  await title('Robin Sample').waitFor();
  // isVisible() doesn't wait, so the title is awaited before it. Where the sheet hasn't come by
  // itself, it is opened by hand, so that there are balances to be cleared.
  if (!(await homeSheet().isVisible())) await press("Phone's home");
  await atHome();
  await page.clock.fastForward(settings.services.sessionTimeout);
  // Detached and not just hidden: the balances must be gone from the document.
  await homeSheet().waitFor({ state: 'detached' });
  await field('User ID').waitFor();
});

it("offers no legacy page in the container's own web view", async () => {
  await start({ signedOn: true });
  await open('r47/index.r47.html');
  await press("Phone's home");
  await read('Soft token', homeSheet());
  expect(await homeSheet().getByRole('button', { name: 'Change password' }).count()).toBe(0);
  await takeWay('Your money');
  await read('Platinum Card');
  // The count below doesn't wait and would be zero on a page that is still empty. Waiting for this
  // button makes sure that the content has come.
  await button('Your vouchers').waitFor();
  const leadsOn = page.getByRole('button', { name: /Platinum Card|Personal Loan|Travel notice/ });
  // Buttons that speak of points may stay, so they are left out of the count.
  expect(await leadsOn.filter({ hasNotText: 'points' }).count()).toBe(0);
});

it('keeps the sheet when a way fails', async () => {
  await startAtHome();
  bank.trouble('signon/begin', 'unheard');
  // Pressed and not taken with takeWay, since this try isn't meant to arrive. The trouble hits the
  // start of the sign-on, and the same way works the second time.
  await press('Settings');
  await read("That didn't work", homeSheet());
  await look('a way fails');
  await takeWay('Settings');
  await title('Settings').waitFor();
});

it('comes home from a legacy page that the bank does not open', async () => {
  await startAtHome();
  bank.trouble('changePassword', 'fault');
  await takeWay('Change password');
  await press('OK');
  await atHome();
});

it('leads from a design-system page to a legacy page and back, and on to the phone', async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=TRIAL');
  await press('More');
  await press('Soft token');
  await chooseInLegacyMenu('Your accounts');
  await press('Pay a friend');
  await atHome();
  // No finger is faster than the page that clears itself behind the sheet.
  await page.waitForURL(/#\/none$/);
  // The page is opened while the sheet still covers it, and the web view is shown once
  // openDeeplink has finished. Started before the address had come to #/none, it could be cleared
  // away again.
  await page.evaluate("openDeeplink('TRIAL').then(() => nativePlugin.showWebView())");
  await title('Your money').waitFor();
  await homeSheet().waitFor({ state: 'hidden' });
  await pressPhoneBack();
  await atHome();
  expect(complaints).toEqual([]);
});

it("shows the sheet for the phone's own screens, and signs off when a page asks", async () => {
  await startAtHome();
  await page.evaluate("nativePlugin.openNativeScreenWithId('Branches', null)");
  await read('its own screen "Branches"');
  await page.evaluate('nativePlugin.logoffUser()');
  // The page signs off in its own time, so the sign-on field is awaited before the sheet is
  // opened. The sheet then has to greet a visitor.
  await field('User ID').waitFor();
  await press("Phone's home");
  await atHome('Welcome to Quenlo');
});
