/** A signed-on customer in the legacy pages: from his accounts through the menu to the sign-off. */
import { beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  address,
  answer,
  bank,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  heading,
  look,
  openLegacyHome,
  option,
  page,
  press,
  pressPhoneBack,
  read,
  requests,
  signOffInLegacyMenu,
  start,
} from '../support/journey';

// Each test starts signed on with the home page open. A test that replaces the clock has to open
// the page again itself, because this load has already happened by then.
beforeEach(async () => {
  await start({ signedOn: true });
  await openLegacyHome();
});

it('shows the accounts, and signs the customer off at the bank', async () => {
  const { books } = bank.customer();
  expect(await page.locator('#accdiv').getByRole('listitem').count()).toBe(books.accounts().length);
  await look('home');

  await press('Menu');
  await look('menu');
  await press('Sign off');
  await answer('Sign off');
  // "Attached" asks only that the sign-on element is in the document, whether or not it can be
  // seen yet.
  await page.locator('#kettro-SignOn').waitFor({ state: 'attached' });

  expect(complaints).toEqual([]);
  // Three places have to agree after the sign-off: the bank refuses the session, the page's
  // profile variable is gone, and the name stands nowhere in the text.
  const reply = await page.evaluate('KT.refreshConfig.asRefreshAjax()');
  expect(reply).toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
  expect(await page.evaluate('KT.angCustProfile')).toBeUndefined();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});

it('ends the session here, too, when the bank no longer knows it', async () => {
  // The home page asks for news by itself.
  await expect.poll(() => requests.join()).toContain('customerMessage');
  // The cookies go only after the page's own first request has been seen. The menu choice below is
  // then what meets a bank without a session.
  await page.context().clearCookies();
  await chooseInLegacyMenu('Change password');
  await dialog().getByText('You are signed off').waitFor();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});

it('takes no session up again whose sign-off the bank has yet to hear', async () => {
  // The bank stays out of reach for the sign-off alone. Other requests pass, so the reload below
  // could still find the old session alive.
  await page.route('**/signoff.action*', (route) =>
    route.fulfill({ status: 503, json: { status: 'error', errorCode: '9999' } }),
  );
  await signOffInLegacyMenu();
  await read('You are signed off here');
  await page.reload();
  // Either the app or the sign-on page may come up after the reload. Waiting for a visible heading
  // of one of them keeps the next check from passing on a page that is still empty.
  await page.locator('app :is(h1, h2), #kettro-SignOn h1').filter({ visible: true }).first().waitFor();
  // The whole markup is searched here, so a name in a hidden element would count too.
  expect(await page.content()).not.toContain('Robin Sample');

  // The block has to be lifted before the event is sent, or the sign-off would meet the 503 again.
  // The poll then allows for the time until the bank has heard it.
  await page.unrouteAll();
  await page.evaluate("dispatchEvent(new Event('online'))");
  await expect
    .poll(() => page.evaluate('KT.refreshConfig.asRefreshAjax()'))
    .toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
});

it("lets the back button do what the page's own does, and never leave the app unasked", async () => {
  await chooseInLegacyMenu('Change password');
  await fill({ 'Current password': customer.password });
  // Going back with a half-filled form must lead home and also take the password field out of the
  // document, with what was typed in it.
  await page.goBack();
  await read('Hello, Robin Sample');
  await page.locator('#currentPwd').waitFor({ state: 'detached' });

  await chooseInLegacyMenu('Change password');
  await heading('Change password').waitFor();
  await press('Back');
  await press('Menu');
  // The first press of the phone's button only closes the open dialog. The second finds none, and
  // has to bring up the choice to sign off instead of leaving the app.
  await pressPhoneBack();
  await dialog().waitFor({ state: 'detached' });
  await pressPhoneBack();
  await option('Sign off').waitFor();
});

/**
 * The callback runs between filling the form and saving it, so it can change the bank or the
 * session at the last moment. The outcome is not awaited here: each caller reads the message that
 * it expects.
 */
async function savePassword(meanwhile: () => unknown): Promise<void> {
  await chooseInLegacyMenu('Change password');
  const chosen = 'harbour-lights-7';
  await fill({ 'Current password': customer.password, 'New password': chosen, 'New password again': chosen });
  await meanwhile();
  await press('Save');
}

it('shows nothing more of a customer whom the sign-on page in another tab has signed off', async () => {
  // A page of the same browser context shares the cookies, so this tab acts on the very session
  // that the first one shows.
  const other = await page.context().newPage();
  await other.goto(`${address}QVRWEB/ktcoreindex#signon`);
  await read('Your last session has ended.');
  expect(await page.getByText('Robin Sample').count()).toBe(0);
  await other.locator('#kettro-SignOn').waitFor();
});

it('saves a password although another tab has agreed on a key of its own', async () => {
  await savePassword(async () => {
    const other = await page.context().newPage();
    // The wait for the response starts together with the navigation. Begun afterwards, it could
    // miss a quick reply and hang.
    await Promise.all([other.waitForResponse('**/init.jws'), other.goto(address)]);
    await other.close();
  });
  await read('Your new password is saved.');
});

it('says that it does not know what came of a password whose reply was lost', async () => {
  await savePassword(() => bank.trouble('changePassword', 'lost'));
  await read('try the new one first', dialog());
  await look('outcome unknown');
  await answer();
  await read('Hello, Robin Sample');
  // The form must be gone after the answer, so that the same new password is not simply sent once
  // more.
  expect(await field('New password').count()).toBe(0);
});

it('asks an idle customer over the dialog that is open, and takes that away with his session', async () => {
  // The clock has to be replaced before the page is opened again, so that the page sets its idle
  // timers on the clock that the test moves.
  await page.clock.install();
  await openLegacyHome();
  await chooseInLegacyMenu('Sign off');
  // Four minutes pass while the sign-off dialog is open. The question comes on top of it, which is
  // why "Stay signed on" is followed by a "Cancel" for the dialog beneath.
  await page.clock.runFor(240_000);
  await look('still there');
  await press('Stay signed on');
  await press('Cancel');

  await press('Menu');
  // Five minutes without an answer end the session, and the open menu has to go with it.
  await page.clock.runFor(300_000);
  await read('You are signed off');
  expect(await page.content()).not.toContain('Robin Sample');
});

it('signs an idle customer off although the clock is set back', async () => {
  await page.clock.install();
  await openLegacyHome();
  // Two hours back (7,200,000 ms). An idle time reckoned as now minus the last action would be
  // negative for the next two hours, and the sign-off would not come.
  await page.clock.setSystemTime(Date.now() - 7_200_000);
  // The page may still be about to take up the session.
  const waitLong = async () => {
    // Each try lets another five minutes pass in the page. The poll's own limit of ten seconds
    // runs in real time, outside the replaced clock.
    await page.clock.runFor(300_000);
    return page.getByText('You are signed off').isVisible();
  };
  await expect.poll(waitLong, { timeout: 10_000 }).toBe(true);
});
