/** A signed-on customer between the container and the legacy pages: what one side knows, the other knows, too. */
import { beforeEach, expect, it } from 'vitest';
import {
  button,
  choose,
  complaints,
  field,
  fill,
  heading,
  open,
  page,
  passStepUp,
  press,
  pressPhoneBack,
  read,
  settle,
  signOffInLegacyMenu,
  signOn,
  start,
  takeWay,
  tap,
  title,
} from './support/journey';

beforeEach(() => start());

/**
 * The heading with the name marks the container, the greeting marks the legacy pages. Both wait
 * for their text, so a step that ends on the wrong side fails right there.
 */
const inContainer = () => heading('Robin Sample').waitFor();
const inLegacyPages = () => read('Hello, Robin Sample');

/**
 * Needs a page that offers "Sign on", and returns once the container shows the customer.
 */
async function comeIn(): Promise<void> {
  await press('Sign on');
  await signOn();
  await inContainer();
}

it('lets the customer pass both ways, and a sign-off on either side ends both', async () => {
  await open();
  await comeIn();
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await inLegacyPages();
  await page.goBack();
  await inContainer();
  await page.goForward();
  await inLegacyPages();
  // evaluate waits for a promise that its expression yields. The void discards it, so the test
  // goes on at once and waits for the page to appear instead.
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await inContainer();
  // By now the customer has crossed in both directions, so the history holds pages of either side,
  // and each step must land on the right one.
  await page.goBack();
  await inLegacyPages();
  await page.goForward();
  await inContainer();

  await page.evaluate('void KT.getR47Flow().backFromR47FlowV2()');
  await inLegacyPages();
  await signOffInLegacyMenu();
  await page.locator('#kettro-SignOn').waitFor({ state: 'attached' });
  // The same call led straight into the container before. After the sign-off in the legacy menu it
  // must end at a new sign-on, which shows that the container has noticed.
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await heading('Please sign on again').waitFor();

  await comeIn();
  await press('Sign off');
  await field('User ID').waitFor();
  expect(complaints).toEqual([]);
  // The bank may hear of it a moment later.
  await expect
    .poll(() => page.evaluate('KT.refreshConfig.asRefreshAjax()'))
    .toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
  // The bank's answer and the flag kept in the page are separate, and both must tell that the
  // session is over.
  expect(await page.evaluate('KT.getSessionEnabled()')).toBe(false);
});

it('leads who has nothing but cards from a legacy page to the sign-on of the container', async () => {
  await open();
  await comeIn();
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await inLegacyPages();
  // Stored before the sign-off, so that it is in place when the legacy pages offer the next
  // sign-on. The comeIn below passes only if that sign-on ends in the container.
  await page.evaluate("localStorage.setItem('customerType', 'CO')");
  await signOffInLegacyMenu();
  await comeIn();
  expect(complaints).toEqual([]);
});

it('opens the legacy screen that a page of the container names, and comes back', async () => {
  await open();
  await comeIn();
  // The screen is named in the detail of an event on the document, not in an address.
  await page.evaluate(() =>
    document.dispatchEvent(
      new CustomEvent('kt:navigate', { detail: { isFromLumora: true, screen: 'DUDIVEZO', loadE2E: true } }),
    ),
  );
  await heading('DudiVezo').waitFor();
  await page.evaluate("KT.presignon.lumoraDeepLinkFromKT('TRIAL')");
  await heading('Your money').waitFor();
  await press('Back');
  await inContainer();
  expect(complaints).toEqual([]);
});

it('leads back to the legacy pages from a screen that a link has opened', async () => {
  await open();
  await comeIn();
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await inLegacyPages();
  await page.evaluate("openDeeplink('SETTINGS')");
  await heading('Settings').waitFor();
  await page.goBack();
  await inLegacyPages();
});

it.each([
  ['the customer is not yet known there', 'INVSTMNT_DEPOSIT', '**/accountSummary.jws'],
  ['the bank draws it', 'productandservices', '**/productandservices.action*'],
])('shows what the last link leads to, though a legacy page is late: %s', async (_, key, file) => {
  await open();
  await comeIn();
  // Holds one answer back. The route handler replaces this empty function with one that lets the
  // request continue, so calling answer before the request has arrived would release nothing. That
  // is why asked is awaited first.
  let answer = () => {};
  await page.route(file, (route) => new Promise((held) => (answer = () => held(route.continue()))));
  // Set up before the link is opened, as waitForRequest notices just the requests that come after
  // it.
  const asked = page.waitForRequest(file);
  // Not waited for, since what it leads to is held back until answer is called.
  await page.evaluate(`void openDeeplink('${key}')`);
  await asked;
  await page.evaluate("openDeeplink('SETTINGS')");
  await heading('Settings').waitFor();
  answer();
  // Settings was already visible before the late page arrived. The check below proves something
  // only once that page has had its chance to take over.
  await settle();
  expect(await heading('Settings').isVisible()).toBe(true);
});

it('goes back in one step from a legacy page to the one that the customer has come from', async () => {
  await open();
  await comeIn();
  // Goes to a legacy page and takes a single step back. The callers check where that ends: at
  // Settings the first time, at the legacy home the second.
  const lookAtToken = async () => {
    await takeWay('DudiVezo');
    await heading('DudiVezo').waitFor();
    await page.goBack();
  };
  await page.evaluate("openDeeplink('SETTINGS')");
  await heading('Settings').waitFor();
  await lookAtToken();
  await heading('Settings').waitFor();

  await page.evaluate('KT.globalNav.HomeIconClick()');
  await inLegacyPages();
  await lookAtToken();
  await inLegacyPages();
});

it('goes back within a payment, and home from one that a reload or a sign-off has ended', async () => {
  await open();
  await comeIn();
  // Each step of this page is drawn into a place of its own.
  await takeWay('Time deposits');
  await press('Open a time deposit');
  await title('Open a time deposit').waitFor();
  await page.goBack();
  await title('Time deposits').waitFor();
  await page.goBack();
  await inContainer();
  const pay = async () => {
    await takeWay('Pay or transfer');
    await title('Pay or transfer').waitFor();
  };
  await pay();
  await choose('From', /Everyday/);
  await choose('To', /Savings/);
  await fill({ Amount: '100' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await page.goBack();
  await title('Pay or transfer').waitFor();
  // The amount was entered as 100 and comes back in its formatted shape, so going back keeps the
  // entry.
  expect(await field('Amount').inputValue()).toBe('100,00');
  // The reload ends the payment: the customer is at home afterwards and has to start again with
  // pay.
  await page.reload();
  await inContainer();
  await pay();
  // Signs off with a payment still open and signs on as somebody else. Going back must then lead
  // to the home of Jordan Ashby, not into the payment that Robin Sample left behind.
  await takeWay('Sign off');
  await signOn('demo-wealth');
  await heading('Jordan Ashby').waitFor();
  await pressPhoneBack();
  await page.goBack();
  await page.waitForURL(/dashboard2_100/);
  await heading('Jordan Ashby').waitFor();
});

it('shows no accounts behind the back button after a sign-off in the container', async () => {
  await open('QVRWEB/ktcoreindex#signon');
  await signOn();
  await press('No');
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await inContainer();
  await press('Sign off');
  await field('User ID').waitFor();
  await page.goBack();
  // content gives a snapshot and does not retry, so the sign-on page has to be there before it is
  // searched for the name.
  await page.locator('#kettro-SignOn').waitFor();
  expect(await page.content()).not.toContain('Robin Sample');
  // Session storage holds strings, hence '1' and not the number.
  expect(await page.evaluate("[sessionStorage.appMode, document.cookie.includes('loggedIn')]")).toEqual([
    '1',
    false,
  ]);
});

it('follows a deep link after a sign-on in the container, and asks a customer who is there', async () => {
  await open();
  await button('Sign on').waitFor();
  // Given while nobody is signed on, the link has to be remembered through the sign-on, and is
  // then followed without a question. With a customer present, the second link below waits for a
  // "Yes".
  await page.evaluate("deepLinkInitiation('DP-DUDIVEZO')");
  await press('Sign on');
  await signOn();
  await heading('DudiVezo').waitFor();

  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await inContainer();
  await page.evaluate("deepLinkInitiation('DP-CHANGEPASSWORD')");
  await press('Yes');
  await heading('Change password').waitFor();
  expect(complaints).toEqual([]);
});

/** By module, what the customer finds there. */
const deepLinks = {
  ADA: 'Everyday Account',
  AddPayee: 'Add a payee',
  COD: 'Certificates of deposit',
  EPP: 'Pay in instalments',
  EPPINQ: 'Instalment plans',
  ESTATEMENT: 'E-statements',
  FHW: 'Before you proceed',
  INVESTMENTDOCS: 'Statement highlights',
  OTD: 'Time deposits',
  PaymentAndTransfer: 'Pay or transfer',
  PromptPayManage: 'All payments',
  PromptPayTxn: 'Transfer money',
  PSN: 'Name this phone',
  RiskProfile: 'Your risk profile',
  TALVANE: 'Before we chat',
  UVRO: 'Loan on card',
};

it('leads from every deep link to a page that works, in whichever generation', async () => {
  await open();
  await comeIn();
  // All links are opened in one session, each from the page that the one before has led to. A link
  // that leaves the page in a bad state therefore fails at the next.
  for (const [module, shows] of Object.entries(deepLinks)) {
    await page.evaluate(`deepLinkInitiation('DP-${module}')`);
    await press('Yes');
    await passStepUp(title(shows));
  }
  expect(complaints).toEqual([]);
});

it('shows a page of the legacy side to whoever the container sends back', async () => {
  await open();
  await comeIn();
  await page.evaluate("document.dispatchEvent(new Event('r47:backToKT'))");
  await inLegacyPages();
});

it('follows a deep link once the customer has signed on', async () => {
  // Here the link is part of the address from the start, so it must outlast the sign-on without
  // any call from the page.
  await open('QVRWEB/ktcoreindex#DP-DUDIVEZO');
  await signOn();
  await heading('DudiVezo').waitFor();
});

it('lends the container the legacy header and menu, whose rows lead each customer on', async () => {
  await open();
  await comeIn();
  // The braces make a block, which keeps both constants out of the page's global scope. The
  // elements are put into the app before initMenu receives them.
  await page.evaluate(`{
    const [header, nav] = ['header', 'nav'].map((name) => document.createElement(name));
    document.querySelector('app').prepend(header, nav);
    KT.containerSwitch.initMenu({ header, nav });
  }`);
  // The menu has one of its own.
  await tap(button('Sign off').last());
  await field('User ID').waitFor();
  await signOn();
  await inContainer();
  await press('Time deposits');
  await title('Time deposits').waitFor();
});
