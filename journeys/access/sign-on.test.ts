/** Into the app and out of it. */
import type { Route } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { antiForgeryHeader } from '#base/wire';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import {
  address,
  answerFirst,
  bank,
  button,
  complaints,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  signOn,
  start,
  takeWay,
  title,
} from '../support/journey';

// No customer is signed on here, so each test makes its own way in.
beforeEach(() => start());

/**
 * The name in the heading stands for a finished sign-on, so tests wait for it before they go on or
 * leave.
 */
const greeting = () => heading('Robin Sample').waitFor();

/**
 * Goes by the first page to the form and waits for it, so the caller can fill it in at once. The
 * entry is the address to open, and left out it is the app's root.
 */
async function openSignOn(entry = ''): Promise<void> {
  await open(entry);
  await press('Sign on');
  await field('User ID').waitFor();
}

it.each(['', 'r47/index.r47.html'])('lets the customer in and out by "%s"', async (entry) => {
  await openSignOn(entry);
  await look('the page');
  // An empty form has to name what is missing instead of sending anything in vain.
  await press('Sign on');
  await read('Enter your user ID.');

  await signOn(customer.userId, 'wrong');
  await read('not recognized');
  // After a refusal the focus belongs in the password field, so that the customer can type again
  // straight away.
  expect(await field('Password').evaluate((box) => box === document.activeElement)).toBe(true);
  await look('a wrong password');

  // Ticked before the try that succeeds. It pays off after the sign-off, when the user ID still
  // stands in the field.
  await page.getByText('Remember my user ID').click();
  await signOn();
  await greeting();
  await press('All your accounts');
  await read('84 250,75');
  await look('the accounts');
  await press('Back');
  await page.reload();
  await greeting();

  // Kept while the session lives, to be opened again once it has ended.
  const landing = page.url();
  await press('Sign off');
  expect(await field('User ID').inputValue()).toBe(customer.userId);
  // Else the page that stands there may have led him on, and said why, before it is loaded anew.
  await page.goto('about:blank');
  await page.goto(landing);
  await heading('Please sign on again').waitFor();
  await look('an ended session');
  expect(complaints).toEqual([]);
});

it('ends the session at another device, however long the customer thinks about it', async () => {
  await openSignOn();
  await signOn(customer.userIdInUse);
  await heading('You are signed on elsewhere').waitFor();
  await look('another device');
  // The bank forgets the flows of a visitor who signs off.
  const headers = { [antiForgeryHeader]: await page.evaluate<string>('WJQ_CSRF_TOKEN') };
  // A request made this way shares the page's cookies, so it ends the page's own session at the
  // bank while the page knows nothing of it. The header carries the token read from the page.
  await page.request.post(`${address}RUJQW/REST/kettro/signon/signOff.jws`, { headers });
  // Waits from before the press for the bank to answer that the flow is gone. The customer still
  // has to get in, so the app must begin the sign-on anew by itself.
  const hasExpired = page.waitForResponse((response) => response.status() === 410);
  await press('Continue here');
  await hasExpired;
  await heading('Sam Whitlock').waitFor();
});

it('wants new terms accepted first', async () => {
  await openSignOn();
  await signOn('demo-terms');
  await heading('Our terms have changed').waitFor();
  await look('new terms');
  // Refusing leads back to the form, where the same customer signs on again and finds the terms
  // still waiting.
  await press('Not now, sign off');
  await signOn('demo-terms');
  await press('Accept and go on');
  await heading('Taylor Brook').waitFor();
});

it('asks for a one-time code where the bank wants one at once', async () => {
  // Puts another field ahead of the user name: "username=demo" becomes
  // "deviceprint=known&username=demo". Without a body nothing is replaced, and the request goes on
  // as it was.
  await page.route('**/signon/authenticate.jws', (route, request) =>
    route.continue({ postData: request.postData()?.replace('username=', 'deviceprint=known&username=') }),
  );
  await openSignOn();
  await signOn();
  await title('Sign on').waitFor();
  await read('One-time Password (OTP)');
  // Leaves the code unanswered. The changed request stays in force, so the next customer meets
  // both: first the terms, then the code.
  await pressPhoneBack();
  await signOn('demo-terms');
  await press('Accept and go on');
  await fill({ 'One-time Password (OTP)': codeByMessage });
  await look('a code');
  await press('Continue');
  await heading('Taylor Brook').waitFor();
});

it('says when the bank is closed, and when it will be', async () => {
  // Can be called again within a test. The route added last is asked first, so the newer
  // announcement takes over from the older one.
  const announce = (json: object) =>
    page.route('**/maintenance/maintenancePopup/*', (route) => route.fulfill({ json }));
  await announce({
    scheduledMaintenance: true,
    Hdr_Maintainance_Schd_Desc1_en: 'Closed on Sunday',
    Txt_Maintainance_Schd_Desc2_en: 'From 2 to 4 in the <b>morning</b>.',
  });
  await openSignOn();
  await heading('Closed on Sunday').waitFor();
  await look('planned maintenance');

  await announce({ maintenance: true, downtimeMessage_en: 'We are back at <b>four</b>.' });
  // The page asks about maintenance as it loads, so the new announcement shows only after a
  // reload.
  await page.reload();
  await read('We are back at four.');
  expect(await button('Temporarily unavailable').isDisabled()).toBe(true);
  await look('maintenance');
});

/** The bank lets the customer in, but its answer waits until it is let through. */
function holdUpAnswer() {
  // Replaced on the next line: a promise runs its function at once, so the object returned below
  // already holds the real one.
  let letThrough = () => {};
  const isFree = new Promise<void>((done) => (letThrough = done));
  // Settles when the bank has answered but the page has not yet heard it. From then on a session
  // may exist that the page knows nothing of.
  const isHeard = new Promise<void>((done) => {
    // Meant for one answer only, so that a second sign-on made in the meantime is not held up as
    // well.
    void answerFirst('**/signon/authenticate.jws', async (route) => {
      const response = await route.fetch();
      done();
      await isFree;
      await route.fulfill({ response });
    });
  });
  return { isHeard, letThrough };
}

it('lets whoever signs on after a slow try stay in, though that is answered at last', async () => {
  await openSignOn();
  const { isHeard, letThrough } = holdUpAnswer();
  // Another customer than the one who signs on below, so a mix-up of the two would show in the
  // accounts.
  await signOn('demo-cards');
  await isHeard;
  await press('Back');
  await press('Sign on');
  await signOn();
  await greeting();
  // Going back from the unanswered try has to end what it may have begun at the bank, once. This
  // is counted before the late answer is let through.
  expect(sent('signOff')).toBe(1);
  letThrough();
  // By now the old answer is free to arrive, and the accounts must still be those of the second
  // customer.
  await press('All your accounts');
  await read('84 250,75');
});

it('follows a link that comes during the sign-on once the customer is in', async () => {
  await openSignOn();
  await fill({ 'User ID': customer.userId });
  // A link that comes while the form is being filled in must not clear it, which the user ID still
  // in its field shows.
  await page.evaluate("openDeeplink('HELP')");
  expect(await field('User ID').inputValue()).toBe(customer.userId);
  const { isHeard, letThrough } = holdUpAnswer();
  await signOn();
  await isHeard;
  // Comes while the answer is held up. Of the two links the later one counts, so the settings open
  // and not the help.
  await page.evaluate("openDeeplink('SETTINGS')");
  letThrough();
  await title('Settings').waitFor();
  await press('Back');
  await greeting();

  // Whoever goes back has changed his mind, and the next one to sign on may be somebody else.
  await press('Sign off');
  await field('User ID').waitFor();
  // The link waits for a sign-on, but Back gives it up. The next sign-on therefore has to end at
  // the greeting.
  await page.evaluate("openDeeplink('SETTINGS')");
  await press('Back');
  await press('Sign on');
  await signOn();
  await greeting();
});

it('closes the door when a slow bank says at last that it is closed', async () => {
  // The promise's own resolver serves as the handler, so the request is handed to the test and
  // stays open until the test fulfils it.
  const asked = new Promise<Route>((take) => void page.route('**/maintenance/maintenancePopup/*', take));
  await openScreen('main');
  // The form is already usable when the news comes, so the button has to change under the
  // customer's eyes.
  await field('Password').waitFor();
  await (await asked).fulfill({ json: { maintenance: true, downtimeMessage_en: 'Back at four.' } });
  await read('Back at four.');
  expect(await button('Temporarily unavailable').isDisabled()).toBe(true);
});

it("asks again for the market's rules when they have not come at the start", async () => {
  // The rules fail to load at the start, and this customer's terms depend on them, so they have to
  // be asked for again by the time he signs on.
  await answerFirst('**/common.json', (route) => route.abort());
  await openScreen('main');
  await signOn('demo-terms');
  await read('Our terms have changed');
});

it('says where to look when the answer to a new password is lost', async () => {
  await openScreen('auth/ForgetUidPwd_100');
  await fill({ 'Card number': '4000 0000 0000 0093', 'Security code (CVV)': '123' });
  await page.getByLabel('Date of birth').fill('1985-04-12');
  await press('Confirm');
  await fill({ 'New password': 'Brand-new-1' });
  // Set after the card has been accepted, so that it meets the new password alone.
  bank.trouble('recovery/setPassword', 'lost');
  await press('Confirm');
  await read('Please try to sign on with your new password.');
  await look('a lost answer');
  await press('OK');
  // The bank has set the password although its answer was lost, so the new one has to work.
  await signOn(customer.userId, 'Brand-new-1');
  await greeting();
});

it('gives a customer who has forgotten everything a new password', async () => {
  await openSignOn();
  await press('Forgot user ID or password?');
  // As it stands on the card.
  await fill({ 'Card number': '4000 0000 0000 0093', 'Security code (CVV)': '12' });
  await page.getByLabel('Date of birth').fill('1985-04-12');
  // Two digits were given, one too few, and the form says so before Confirm is pressed.
  await read('The security code has 3 digits.');
  await look('card details');
  await fill({ 'Security code (CVV)': '123' });
  await press('Confirm');
  // Five characters are below the least of eight. The password given next has eleven and passes.
  await fill({ 'New password': 'short' });
  await press('Confirm');
  await read('Use 8 to 20 characters');
  await fill({ 'New password': 'Brand-new-1' });
  await look('a new password');
  await press('Confirm');
  await heading('Your new password is set').waitFor();
  // The user ID was among the things forgotten, so the form has to hand it back.
  expect(await field('User ID').inputValue()).toBe(customer.userId);
  await signOn(customer.userId, 'Brand-new-1');
  await greeting();
});

it('finds the next screen once the network is back', async () => {
  await openSignOn('r47/index.r47.html');
  // Cut off before the press, so the next screen cannot be fetched. The error has to leave the app
  // able to try the same press again.
  await page.context().setOffline(true);
  await press('Forgot user ID or password?');
  await heading("We can't reach the bank").waitFor();
  await press('OK');
  await page.context().setOffline(false);
  await press('Forgot user ID or password?');
  await field('Card number').waitFor();
});

it('keeps the customer company while the cards cannot be loaded', async () => {
  await openSignOn();
  // The customer is let in, but the part with his accounts is missing: a key set to undefined is
  // dropped when the answer is written as JSON.
  await page.route('**/signon/authenticate.jws', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), accountClusters: undefined } });
  });
  await signOn();
  await heading("We can't show your cards right now").waitFor();
  await look('no cards');
  // Only the answer to the sign-on is altered, so the cards can still come by the request made
  // now.
  await press('Try again');
  await greeting();
});

it('lets the customer in by the finger', async () => {
  await openSignOn('r47/index.r47.html');
  await signOn();
  await press('Settings');
  await press('Touch ID Off');
  // Gives this phone a way to sign on without a password, which the rest of the test uses after
  // signing off.
  await page.getByRole('switch', { name: 'Sign on with Touch ID' }).click();
  // It turns at once, and then waits for the bank.
  await page.locator('[role=switch][aria-busy]').waitFor({ state: 'detached' });
  await page.getByRole('switch', { name: 'Sign on with Touch ID', checked: true }).waitFor();
  // Two steps back, from the switches to the settings and from there to the screen with Sign off.
  await page.goBack();
  await page.goBack();
  await press('Sign off');
  await button('Use your fingerprint').waitFor();
  await look('the finger');
  // It would lead somebody else who knows this phone to the accounts of its owner.
  await fill({ 'User ID': 'demo-accounts' });
  await button('Use your fingerprint').waitFor({ state: 'detached' });
  // With the owner's user ID in the field again, the button for the finger has to return.
  await fill({ 'User ID': customer.userId });
  await press('Use your fingerprint');
  await greeting();
  await press('Sign off');
  // The other sign-on page has to offer the finger too, and lead to the same greeting.
  await takeWay('Sign on with a code');
  await read('Keep your sign-on safe');
  await press('Use your fingerprint');
  await greeting();
});

it('makes a one-time code for another device without signing on', async () => {
  // Types digit by digit, as on a keypad. The field is looked up anew at the time of the call.
  const unlock = () => page.getByLabel('Your unlock code').pressSequentially('135790');
  await openSignOn('r47/index.r47.html');
  await signOn();
  await greeting();
  await openScreen('auth/SetupDigipass');
  await press('Create unlock code');
  await giveCodeByMessage();
  // The unlock code is asked for twice, and waiting for each heading keeps the repeat from being
  // typed into the first step.
  for (const title of ['Create your unlock code', 'Enter it once more']) {
    await read(title);
    // The exact match matters, as a loose one ignores case and would also take a label such as
    // "Your unlock code".
    await page.getByLabel('Unlock code', { exact: true }).pressSequentially('135790');
  }
  await read('Your soft token is ready');

  await openScreen('postlogin/dashboard/dashboard_101');
  await press('Sign off');
  // Pressed after the sign-off and with no sign-on in between: the unlock code alone has to be
  // enough for the one-time code.
  await press('Soft token');
  await look('the unlock code');
  await unlock();
  // Matches a text of six digits and nothing else. The value is new each time, so only its form
  // can be checked.
  await read(/^\d{6}$/);
  await look('a one-time code');
});
