/**
 * However a session ends and whatever hosts the app, nothing of the customer stays. Nothing here names a feature:
 * his traces come from the bank's books, and the search goes through the whole page.
 */
import { expect, it } from 'vitest';
import { settings } from '#base/settings';
import type { AppSource } from '#core/market/common-service';
import type { Customer } from '#stand-ins/bank/books/customers';
import {
  bank,
  changeRules,
  chooseInLegacyMenu,
  field,
  fill,
  heading,
  hostAs,
  open,
  openLegacySignOn,
  page,
  press,
  read,
  settle,
  signOffInLegacyMenu,
  signOn,
  start,
  type,
} from './support/journey';
import { findInMemory } from './support/memory';
import {
  begin,
  comeIn,
  expectNothingLeft,
  findInPage,
  findLeaks,
  goTo,
  showLegacyHome,
  tracesOf,
} from './support/traces';

/** Each begins on the landing. */
const endings: Readonly<Record<string, (customer: Customer) => Promise<unknown>>> = {
  'a sign-off': () => press('Sign off'),
  async 'a sign-off in the legacy pages'(customer) {
    await showLegacyHome(customer);
    await signOffInLegacyMenu();
  },
  async 'the time-out'() {
    // Moves the page's clock past the session's time instead of waiting for it.
    await page.clock.fastForward(settings.services.sessionTimeout);
  },
  async "the bank's 401"() {
    // Ending the sessions at the bank does not tell the page. It learns of it from the 401 to its
    // next request, which opening a screen brings about.
    bank.endSessions();
    await goTo('auth/PNSettings_050');
  },
  async 'a sign-off without network'() {
    // The network has to be gone before the press, so that the app must forget the customer
    // without the bank's help.
    await page.context().setOffline(true);
    await press('Sign off');
  },
};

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

it.each(hostings)(
  'forgets each customer in %s, in the %s web view',
  { timeout: 180_000 },
  async (mode, webView) => {
    // Two customers take turns, so that each ending is followed by somebody else signing on in the
    // same page.
    let [customer, next] = await begin(mode, webView);
    let sent = '';
    page.on('request', (request) => (sent += request.url() + (request.postData() ?? '')));
    await comeIn(customer);
    for (const [ending, end] of Object.entries(endings)) {
      // A web view of its own has no legacy pages to sign off in. The skip comes before the
      // exchange below, so whoever is signed on stays so for the next ending.
      if (ending.includes('legacy') && webView === 'own') continue;
      await end(customer);
      // The search of the memory takes seconds: after every ending in one mode, after the last in the others.
      const isThorough = mode === 'CO_HYBRID' || end === Object.values(endings).at(-1);
      await expectNothingLeft(customer, ending, isThorough ? findLeaks : findInPage);
      // Emptied after the ending, so that what is searched below are the requests sent since,
      // while the next customer comes in.
      sent = '';
      await comeIn(next);
      // The name takes the place of the password here, which leaves the password out of the traces
      // looked for.
      const traces = tracesOf({ ...customer, password: customer.name });
      expect(await findInPage(traces), `the next one after ${ending}`).toEqual([]);
      expect(sent).not.toMatch(traces);
      // The one who has just come in is the next to leave. With A and B, the first ending is A's,
      // the second B's, the third A's again.
      [customer, next] = [next, customer];
    }
  },
);

it.each<[string, () => Promise<unknown>]>([
  ['a sign-off', signOffInLegacyMenu],
  ['the time-out', () => page.clock.fastForward(settings.services.sessionTimeout)],
])('forgets after %s where a browser shows the legacy pages alone', async (ending, end) => {
  await start();
  await hostAs('QJV_BROWSER');
  await changeRules({ isThin: 'true' });
  // The time-out below moves this clock, so it has to be in place before the page starts timers of
  // its own.
  await page.clock.install();
  const customer = bank.customer('demo-wealth');
  await openLegacySignOn();
  await signOn(customer.userId, customer.password);
  await read(customer.name);
  await chooseInLegacyMenu('Change password');
  // The password is typed and left unsent, so the page that is left behind has had it in a field.
  await fill({ 'Current password': customer.password });
  await showLegacyHome(customer);
  await end();
  await expectNothingLeft(customer, ending);
});

it('forgets a PIN that has been typed on a page and not sent', async () => {
  await start({ customer: 'demo' });
  await open('?link=LUMORA_ONLINEPIN');
  // The two entries differ by their last digit, and the pattern below finds both: 482652 and 48265
  // begin alike.
  await type({ 'New PIN': '482652', 'New PIN again': '48265' });
  await press('Back');
  await heading(bank.customer('demo').name).waitFor();
  await settle();
  expect(await findInMemory(/^48265/)).toEqual([]);
});

it('forgets a customer over whom the next one signs on after a reload', async () => {
  const [customer, next] = await begin('CO_HYBRID', 'shared');
  await comeIn(customer);
  // Loads the app anew without a sign-off, so none of the endings has cleared up after the first
  // customer.
  await open();
  await press('Sign on');
  await signOn(next.userId, next.password);
  await read(next.name);
  expect(await findInPage(tracesOf({ ...customer, password: customer.name }))).toEqual([]);
});

// Tests the search itself: if it found nothing here, the empty results of the other journeys would
// prove nothing.
it('finds a leak, even one that only a listener knows', async () => {
  const [customer] = await begin('CO_BROWSER', 'own');
  await comeIn(customer);
  await page.evaluate(() => {
    const greeted = document.querySelector('h1')?.textContent;
    // The listener keeps the name in its closure. No element or global variable leads there, so it
    // takes the search of the memory to find it.
    addEventListener('resize', () => console.info(greeted));
    sessionStorage.setItem('greeted', greeted ?? '');
  });
  await press('Sign off');
  await field('User ID').waitFor();
  // Exactly the two planted leaks, in this order: the storage first, then the variable in the
  // memory.
  expect(await findLeaks(tracesOf(customer))).toEqual([
    `sessionStorage: ${customer.name}`,
    expect.stringContaining(`.greeted: ${customer.name}`),
  ]);
});
