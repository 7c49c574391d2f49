/** The page engine in the app, on the trial pages of `src/lumora/trial`. */
import { expect, it } from 'vitest';
import {
  button,
  changeContainerRules,
  complaints,
  heading,
  homeSheet,
  look,
  openLegacyHome,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  requests,
  start,
  tap,
} from '../support/journey';

/**
 * Counts what is open and not what is in the document, where a dialog that has been closed may
 * still stand for a moment.
 */
const sheets = () => page.locator('lumora-overlays dialog[open]');
const sheet = (name: string) => page.getByRole('dialog', { name });
/**
 * The same words may stand on a page and on the sheets above it. The last visible one is taken,
 * which is the one on top.
 */
const choose = (row: string) => tap(page.getByText(row, { exact: true }).filter({ visible: true }).last());
/**
 * The name has to match exactly, or "Back" would also find "Back to top" on the terms.
 */
const leave = (name: string, way: 'Back' | 'Close') =>
  tap(sheet(name).getByRole('button', { name: way, exact: true }));
const expectSheets = (count: number) => expect.poll(() => sheets().count()).toBe(count);

/** Opens a link as the legacy pages do, and gives what the phone is told from then on. */
async function follow(link: string, lumora: object = {}): Promise<string[]> {
  // The market's rules are changed before the legacy home opens, so that they are in force when
  // the link is followed. The list given back goes on filling after the return, so tests can read
  // it at any later moment.
  await start({ signedOn: true, losesScripts: true });
  await changeContainerRules({ lumora });
  await openLegacyHome();
  const told: string[] = [];
  // Has to be there before the script below, which calls it for each message.
  await page.exposeFunction('note', (line: string) => told.push(line));
  // Steps between the pages and the phone: a call is noted as its action with its arguments, such
  // as `isSecure[true]`, and then passed on unchanged. The link is opened last, so that its first
  // messages are noted too. It is text because these globals belong to the page and not to the
  // test.
  await page.evaluate(`{
    const phone = nativeShell;
    nativeShell = { exec: (...all) => (note(all[3] + JSON.stringify(all[4])), phone.exec(...all)) };
    KT.presignon.lumoraDeepLinkFromKT('${link}');
  }`);
  return told;
}

async function openWays(): Promise<string[]> {
  const told = await follow('TRIAL');
  await press('More');
  await heading('More').waitFor();
  return told;
}

it('fills lists, a carousel, tabs, a repeater and accordions from all three sources', async () => {
  await follow('TRIAL');
  await page.locator('lv-core-shimmer').first().waitFor();
  await read('Holiday fund');
  for (const text of ['Your statement is ready', 'Personal loan', 'USD 7,150.00', 'Includes interest'])
    await read(text);
  const savings = await page.getByText('USD 18,000.00').boundingBox();
  // The tooltip has to lie below the amount it explains. If either box is missing, the comparison
  // fails instead of passing by chance.
  expect((await page.getByText('Includes interest').boundingBox())?.y).toBeGreaterThan(
    savings?.y ?? Infinity,
  );
  await look('home');
  await press('Close');
  await page.getByText('Includes interest').waitFor({ state: 'detached' });

  // Playwright's own touchscreen can tap but not drag, so the finger is moved through the
  // browser's protocol: down at 90, then by way of 130 to 220, a pull of 130 pixels.
  const touch = await page.context().newCDPSession(page);
  for (const [type, y] of [
    ['touchStart', 90],
    ['touchMove', 130],
    ['touchMove', 220],
  ] as const)
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 200, y }] });
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await page.locator('.lumora-pc-opened').waitFor();

  await page.getByRole('tab', { name: 'Accounts' }).press('ArrowRight');
  await press('How do I lock my card?');
  await read('Open the card and choose Lock.');
  // One block has failed while the rest of the tab is there, and "Try again" loads that block.
  await read("We couldn't load this.");
  await page.setViewportSize({ width: 320, height: 640 });
  await look('help');
  await press('Try again');
  await read('12,400');
});

it('comes back to a page where the customer has left it', async () => {
  await follow('TRIAL');
  await tap(page.getByRole('tab', { name: 'Help' }));
  await read("We couldn't load this.");
  // The browser moves the position along when a block above changes its height.
  await expect.poll(() => page.locator('lv-core-shimmer').count()).toBe(0);
  // In so low a window the page is long enough to be scrolled by 80.
  await page.setViewportSize({ width: 320, height: 320 });
  const body = page.locator('lumora-widget-layout-engine > .body');
  const scrolled = () => body.evaluate(({ scrollTop }) => scrollTop);
  await body.evaluate((element) => element.scrollTo(0, 80));
  await expect.poll(scrolled).toBe(80);
  await press('More');
  await heading('More').waitFor();
  // The new page starts at its top. The position belongs to the page that was left, and returns
  // with its tab.
  expect(await scrolled()).toBe(0);
  await pressPhoneBack();
  await page.getByRole('tab', { name: 'Help', selected: true }).waitFor();
  await expect.poll(scrolled).toBe(80);
});

it('lets the keyboard leave a tooltip behind', async () => {
  await follow('TRIAL');
  await button('Close').press('Tab');
  await page.getByText('Includes interest').waitFor({ state: 'detached' });
  // The focus must move on to something: if it fell back to the body, the keyboard would have lost
  // its place.
  expect(await page.evaluate('document.activeElement === document.body')).toBe(false);
});

it('lets the keyboard slide the blocks over a celebration and back, and sort a table', async () => {
  await follow('TRIAL_REWARD');
  await read('USD 980.00');
  const body = page.locator('.celebrates');
  const scrolled = () => body.evaluate(({ scrollTop }) => scrollTop);
  await body.press('Tab');
  // The focus alone moves the blocks, 160 pixels up over the celebration and back down again.
  await expect.poll(scrolled).toBe(160);
  await page.keyboard.press('Shift+Tab');
  await expect.poll(scrolled).toBe(0);
  await button('Saved').press('Enter');
  await expect.poll(() => page.getByRole('cell').first().innerText()).toBe('November');
  await look('celebration');
});

it('stacks sheets, goes back and closes them, and keeps pictures off a secret', async () => {
  const told = await follow('TRIAL');
  // Earlier messages stay in the list, so the latest one tells whether pictures are barred now.
  const secure = () => told.findLast((line) => line.startsWith('isSecure'));
  await choose('Everyday account');
  await sheet('Everyday account').waitFor();
  await choose('Debit card');
  await expect.poll(secure).toBe('isSecure[true]');
  await look('two sheets');
  await pressPhoneBack();
  await expectSheets(1);
  await expect.poll(secure).toBe('isSecure[false]');

  await choose('Debit card');
  await choose('Lock this card');
  await sheet('Everyday account').waitFor({ state: 'hidden' });
  await press('Lock');
  await read('Locking your card');
  // The phone's back button does not end the splash: "Done" is still there to be pressed.
  await pressPhoneBack();
  await look('splash');
  await press('Done');
  // The toast is looked for inside the sheet that has stayed open, and not on the page beneath it.
  await read('Your card is locked.', sheet('Everyday account'));
  await expectSheets(1);
  await look('toast');

  await choose('All services');
  await heading('More').waitFor();
  // Opening a page takes the sheets away, and going back from it leads to the first page without
  // them.
  await expectSheets(0);
  await pressPhoneBack();
  await heading('Your money').waitFor();
  expect(complaints).toEqual([]);
});

it('shows sheets one after another in a dialog where the market has the layout of the desktop site', async () => {
  await follow('TRIAL_CARD', { isKESLRefresh: true });
  await sheet('Debit card').waitFor();
  // The link leads to a card above its account, but this layout shows one sheet at a time. "Back"
  // uncovers the account, and "Close" ends it all.
  await expectSheets(1);
  await look('dialog');
  await leave('Debit card', 'Back');
  await leave('Savings', 'Close');
  await expectSheets(0);
});

it("opens a link's chain, and stops it where the customer does not prove himself", async () => {
  await openWays();
  await choose('Savings card');
  await leave('Debit card', 'Back');
  await leave('Savings', 'Close');
  // The chain brings its own page along, so closing it ends on "Your money" and not on "More",
  // where it was chosen.
  await heading('Your money').waitFor();

  await page.evaluate("KT.presignon.lumoraDeepLinkFromKT('TRIAL_GUARDED')");
  await page.locator('app-step-up-sheets dialog[open]').waitFor();
  // Leaving the proof unanswered stops the chain after its page: the sheet that was to follow does
  // not open.
  await pressPhoneBack();
  await heading('Your money').waitFor();
  await expectSheets(0);
});

it('leaves no empty screen behind the first page of a link, or its only sheet', async () => {
  await follow('TRIAL');
  await press('Back');
  // With nothing before it in the app, the page gives way to the legacy home instead of an empty
  // container. A link to a single sheet has to do the same.
  await page.locator('#kettro-quenlo').waitFor({ state: 'hidden' });

  await page.evaluate("KT.presignon.lumoraDeepLinkFromKT('TRIAL_SHEET')");
  await leave('Debit card', 'Close');
  await page.locator('#kettro-quenlo').waitFor({ state: 'hidden' });
  await look('home again');
});

it('leads to a container screen, a legacy page and a screen of the phone', async () => {
  const told = await openWays();
  await look('ways');
  await press('Got it');
  await choose('Contact');
  await press('Your card');
  await leave('Debit card', 'Close');
  // The picture that the phone lays over the change has to be gone: the last message about it must
  // hide it.
  expect(told.findLast((line) => line.includes('ScreenshotWithLoader'))).toMatch(/^hide/);
  await press('Return');
  await heading('More').waitFor();
  await press('Back');
  await press('More');

  await choose('Soft token');
  await heading('DudiVezo').waitFor();
  // The legacy page has taken the place of the trial pages, so the link is followed again to reach
  // the ways once more.
  await page.evaluate("KT.presignon.lumoraDeepLinkFromKT('TRIAL')");
  await press('More');
  await choose('Pay a friend');
  // The phone gets the name of its screen and the data from the page, as two arguments.
  await expect.poll(() => told).toContain('openNativeScreen["Payment",{"from":"trial"}]');
  expect(complaints).toEqual([]);
});

it('lays screens over a page, includes a page, and hears the answer of one', async () => {
  await openWays();
  await choose('Nearest branch');
  await read('Harbour Street');
  await choose('Questions');
  await read('Common questions');
  await pressPhoneBack();
  await expectSheets(0);

  await choose('Give consent');
  await leave('Terms of use', 'Back');
  // Going back counts as an answer too, and the page that asked shows it.
  await read('Perhaps later.');
  await choose('Give consent');
  await button('Read on').waitFor();
  expect(await button('I agree').count()).toBe(0);
  await page.getByText('Clause 14').evaluate((last) => last.closest('.body')?.scrollTo(0, 9999));
  await button('Back to top').waitFor();
  await button('I agree').waitFor();
  await look('terms');
  await press('I agree');
  await read('Thank you.');
  await read('Harbour Street');
});

it('says so when a provider fails or a page does not come, and lets the customer try again', async () => {
  await openWays();
  await choose('Something broken');
  await tap(page.locator('app-error-popup').getByRole('button'));

  // The branches come in a script of their own, which is cut off before it is first asked for.
  await page.route('**/far-*.js', (request) => request.abort());
  await choose('Branches');
  await tap(page.locator('app-error-popup').getByRole('button'));
  await heading('More').waitFor();

  // Before, there was a page to stay on, and a popup was enough. Opened by its address there is
  // none, so the failure fills the screen.
  await openScreen('lumora?layoutId=trial-far');
  await heading("We can't show you this page").waitFor();
  await look('no page');
  // The script is let through before the press, so the second try can load it without a new start
  // of the app.
  await page.unroute('**/far-*.js');
  await press('Try again');
  await read('Harbour Street');
});

it('moves, takes sheets away with the session, and has them again after a screen of the phone', async () => {
  // Motion is switched on for this journey, so that sheets also have to leave properly when they
  // are animated.
  await start({ signedOn: true, phone: { reducedMotion: 'no-preference' } });
  await openScreen('lumora?layoutId=trial-home');
  await choose('Savings');
  await choose('Debit card');
  await sheet('Debit card').waitFor();
  await page.keyboard.press('Escape');
  // Counts closed dialogs as well, so it waits until the sheet that slid away is out of the
  // document.
  await expect.poll(() => page.locator('lumora-overlays dialog').count()).toBe(1);

  await choose('Pay from this account');
  await expectSheets(0);
  await homeSheet().waitFor();
  // Plays the return from the phone's screen: the web view is shown again and the page is told of
  // it. The account's sheet has to come back by itself.
  await page.evaluate("nativePlugin.showWebView(); document.dispatchEvent(new Event('visibilitychange'))");
  await sheet('Savings').waitFor();

  await page.evaluate("document.dispatchEvent(new Event('r47:KTSessionExpired'))");
  // The end of the session removes the whole engine, so nothing of the customer's pages stays in
  // the document.
  await expect.poll(() => page.locator('lumora-widget-layout-engine').count()).toBe(0);
});

it('leads a visitor from the address of a page to the sign-on, with nothing of the engine', async () => {
  await start();
  await openScreen('lumora?layoutId=trial-home');
  await button('Sign on').waitFor();
  // Checked once the sign-on is there, so what the visitor's start loads has been asked for by
  // then. None of it may belong to the engine.
  expect(requests.filter((path) => /design-system|lumora-page|chunks\/shell/.test(path))).toEqual([]);
});
