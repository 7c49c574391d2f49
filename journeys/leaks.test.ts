/**
 * However a session ends and whatever hosts the app, nothing of the customer stays. Nothing here names a feature:
 * his traces come from the bank's books, the screens from the catalogue, and the search goes through the whole page.
 */
import { expect, it } from 'vitest';
import { settings } from '#base/settings';
import type { AppSource } from '#core/market/common-service';
import type { Customer } from '#stand-ins/bank/books/customers';
import { readCatalogue } from '#tools/catalogue';
import {
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  dialog,
  field,
  fill,
  heading,
  homeSheet,
  hostAs,
  open,
  openLegacySignOn,
  openScreen,
  page,
  press,
  read,
  requests,
  signOffInLegacyMenu,
  signOn,
  start,
  takeWay,
  tap,
  type,
} from './support/journey';
import { findInMemory } from './support/memory';

/** Whatever tells of this customer and of no other. Every id of his begins with his number. */
function tracesOf({ name, userId, password, number, contact, books }: Customer): RegExp {
  const accounts = books.accounts();
  const balances = accounts.map((account) => books.balance(account).abs().toFixed(2));
  const words = [name, userId, password, number, contact.email, ...accounts.map(({ number }) => number)];
  // Between the digits of an amount may stand any market's separators.
  const amounts = balances
    .filter((balance) => balance.length > 6 && !balance.endsWith('.00'))
    .map((balance) => [...balance.replace('.', '')].join('\\D?'));
  return new RegExp([...words, ...amounts].join('|'));
}

/** The document with its hidden parts and fields, the address, and what outlives a reload. */
const whatThePageHolds = () =>
  page.evaluate(() => ({
    document: document.documentElement.outerHTML,
    fields: JSON.stringify(
      [...document.querySelectorAll('input, textarea')].map((box) => (box as HTMLInputElement).value),
    ),
    address: location.href + JSON.stringify(history.state),
    localStorage: JSON.stringify(localStorage),
    sessionStorage: JSON.stringify(sessionStorage),
    cookies: document.cookie,
  }));

async function findInPage(traces: RegExp): Promise<string[]> {
  const places = Object.entries(await whatThePageHolds());
  return places.flatMap(([place, text]) => traces.exec(text)?.map((trace) => `${place}: ${trace}`) ?? []);
}

const findLeaks = async (traces: RegExp) => [...(await findInPage(traces)), ...(await findInMemory(traces))];

const hasLegacyPages = () => page.evaluate<boolean>('"KT" in window');

/** Until the page has asked for nothing for a moment. */
async function settle(): Promise<void> {
  for (let known = -1; known < requests.length; await page.waitForTimeout(300)) known = requests.length;
}

async function goTo(route: string): Promise<void> {
  const inLegacyPage = `KT.containerSwitch.redirectToContainerPage('/${route}')`;
  await page.evaluate((await hasLegacyPages()) ? inLegacyPage : `location.hash = '/${route}'`);
}

async function showLanding({ name }: Customer): Promise<void> {
  await goTo('postlogin/dashboard/dashboard_101');
  await page.locator('app').getByRole('heading', { name }).waitFor();
}

async function showLegacyHome({ name }: Customer): Promise<void> {
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await read(`Hello, ${name}`);
}

/** He signs on where he is asked to, and lets both sides know him. */
async function comeIn(customer: Customer): Promise<void> {
  if (await homeSheet().isVisible()) await takeWay('Sign on');
  // The legacy pages say why the last session is over.
  if (await dialog().isVisible()) await tap(dialog().getByRole('button'));
  await settle();
  if (!(await field('User ID').isVisible())) await goTo('main');
  await signOn(customer.userId, customer.password);
  await read(customer.name);
  if (await hasLegacyPages()) await showLegacyHome(customer);
  await showLanding(customer);
  // Two screens of his for the back button to find.
  await press('Settings');
  await heading('Settings').waitFor();
  await showLanding(customer);
}

/** The end finds a challenge pending, with a digit typed. */
async function beginStepUp(): Promise<void> {
  await goTo('auth/PNSettings_050');
  await tap(page.locator('app .page-actions button').first());
  await button('2').tap();
}

/** Each begins on the landing. */
const endings: Readonly<Record<string, (customer: Customer) => Promise<unknown>>> = {
  'a sign-off': () => press('Sign off'),
  async 'a sign-off in the legacy pages'(customer) {
    await showLegacyHome(customer);
    await signOffInLegacyMenu();
  },
  async 'the time-out'() {
    await page.clock.fastForward(settings.services.sessionTimeout);
  },
  async "the bank's 401"() {
    bank.endSessions();
    await goTo('auth/PNSettings_050');
  },
  async 'a sign-off without network'() {
    await page.context().setOffline(true);
    await press('Sign off');
  },
};

async function expectNothingLeft(customer: Customer, ending: string, search = findLeaks): Promise<void> {
  const traces = tracesOf(customer);
  await expect.poll(() => findInPage(traces), { message: ending, timeout: 10_000 }).toEqual([]);
  await settle();
  expect(await search(traces), ending).toEqual([]);
  await page.context().setOffline(false);
  for (let steps = 0; steps < 2; steps++) {
    await page.goBack();
    await settle();
    expect(await findInPage(traces), `back from ${ending}`).toEqual([]);
  }
}

/** The container lies in the legacy entry page, or has a web view of its own. */
const hostings: readonly (readonly [AppSource, 'shared' | 'own'])[] = [
  ['CO_HYBRID', 'shared'],
  ['QJV_HYBRID', 'shared'],
  ['QJV_HYBRID', 'own'],
  ['CO_NATIVE', 'shared'],
  ['QJV_NATIVE', 'own'],
  ['CO_BROWSER', 'own'],
  ['QJV_BROWSER', 'own'],
];

async function begin(mode: AppSource, webView: 'shared' | 'own'): Promise<[Customer, Customer]> {
  await start();
  await hostAs(mode);
  await page.clock.install();
  await (webView === 'own' ? openScreen('') : open());
  await page.locator('app > router-outlet + *').waitFor({ state: 'attached' });
  return [bank.customer('demo-wealth'), bank.customer('demo-cards')];
}

it.each(hostings)(
  'forgets each customer in %s, in the %s web view',
  { timeout: 180_000 },
  async (mode, webView) => {
    let [customer, next] = await begin(mode, webView);
    let sent = '';
    page.on('request', (request) => (sent += request.url() + (request.postData() ?? '')));
    await comeIn(customer);
    for (const [ending, end] of Object.entries(endings)) {
      if (ending.includes('legacy') && webView === 'own') continue;
      await end(customer);
      // The search of the memory takes seconds: after every ending in one mode, after the last in the others.
      const isThorough = mode === 'CO_HYBRID' || end === Object.values(endings).at(-1);
      await expectNothingLeft(customer, ending, isThorough ? findLeaks : findInPage);
      sent = '';
      await comeIn(next);
      const traces = tracesOf({ ...customer, password: customer.name });
      expect(await findInPage(traces), `the next one after ${ending}`).toEqual([]);
      expect(sent).not.toMatch(traces);
      [customer, next] = [next, customer];
    }
  },
);

it('forgets a customer who has seen every screen and page', { timeout: 900_000 }, async () => {
  const [customer] = await begin('CO_HYBRID', 'shared');
  await comeIn(customer);
  const domains = Object.values(await readCatalogue());
  const screens = domains.flatMap(({ routes = [], pages = [] }) => [
    ...routes,
    ...pages.map((id) => `lumora?layoutId=${id}&dynamicLayout=all`),
  ]);
  for (const screen of screens) {
    await goTo(screen);
    await settle();
  }
  await showLegacyHome(customer);
  await press('Menu');
  const rows = await page.locator('#kettro-navigationMenu [data-url]').allInnerTexts();
  await page.keyboard.press('Escape');
  for (const row of rows) {
    await showLegacyHome(customer);
    await chooseInLegacyMenu(row);
    await settle();
  }
  await showLanding(customer);
  await beginStepUp();
  await page.clock.fastForward(settings.services.sessionTimeout);
  await heading('Please sign on again').waitFor();
  expect(await page.locator('app-sheets key-pad').count()).toBe(0);
  await expectNothingLeft(customer, 'every screen');
});

it.each<[string, () => Promise<unknown>]>([
  ['a sign-off', signOffInLegacyMenu],
  ['the time-out', () => page.clock.fastForward(settings.services.sessionTimeout)],
])('forgets after %s where a browser shows the legacy pages alone', async (ending, end) => {
  await start();
  await hostAs('QJV_BROWSER');
  await changeRules({ isThin: 'true' });
  await page.clock.install();
  const customer = bank.customer('demo-wealth');
  await openLegacySignOn();
  await signOn(customer.userId, customer.password);
  await read(customer.name);
  await chooseInLegacyMenu('Change password');
  await fill({ 'Current password': customer.password });
  await showLegacyHome(customer);
  await end();
  await expectNothingLeft(customer, ending);
});

it('forgets a PIN that has been typed on a page and not sent', async () => {
  await start({ customer: 'demo' });
  await open('?link=LUMORA_ONLINEPIN');
  await type({ 'New PIN': '482652', 'New PIN again': '48265' });
  await press('Back');
  await heading(bank.customer('demo').name).waitFor();
  await settle();
  expect(await findInMemory(/^48265/)).toEqual([]);
});

it('forgets a customer over whom the next one signs on after a reload', async () => {
  const [customer, next] = await begin('CO_HYBRID', 'shared');
  await comeIn(customer);
  await open();
  await press('Sign on');
  await signOn(next.userId, next.password);
  await read(next.name);
  expect(await findInPage(tracesOf({ ...customer, password: customer.name }))).toEqual([]);
});

it('finds a leak, even one that only a listener knows', async () => {
  const [customer] = await begin('CO_BROWSER', 'own');
  await comeIn(customer);
  await page.evaluate(() => {
    const greeted = document.querySelector('h1')?.textContent;
    addEventListener('resize', () => console.info(greeted));
    sessionStorage.setItem('greeted', greeted ?? '');
  });
  await press('Sign off');
  await field('User ID').waitFor();
  expect(await findLeaks(tracesOf(customer))).toEqual([
    `sessionStorage: ${customer.name}`,
    expect.stringContaining(`.greeted: ${customer.name}`),
  ]);
});
