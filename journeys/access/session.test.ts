/** The session and the screen have one owner each, whatever becomes of the network, the address or the back button. */
import { expect, it } from 'vitest';
import {
  answerFirst,
  changeContainerRules,
  dialog,
  field,
  heading,
  look,
  open,
  openLegacyHome,
  openLegacySignOn,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  signOn,
  start,
  takeWay,
} from '../support/journey';

const landing = 'postlogin/dashboard/dashboard_101';
/**
 * The customer's name stands on the first screen after sign-on, so finding it shows that he is in
 * and his data has come.
 */
const onLanding = () => heading('Robin Sample').waitFor();

it('never takes up a session whose sign-off the bank has not heard', async () => {
  await start({ signedOn: true });
  await openScreen(landing);
  await onLanding();
  // The sign-off never reaches the bank, so the session there lives on. Reload and landing address
  // must still lead to the sign-on form.
  await page.route('**/signOff.jws', (route) => route.abort());
  await press('Sign off');
  await field('User ID').waitFor();
  await page.reload();
  await openScreen(landing);
  await field('User ID').waitFor();

  // From here on a sign-off can get through, and the app has to send the one it still owes.
  await page.unroute('**/signOff.jws');
  // A browser may say that it is back before its line carries anything.
  const unheard = async () => {
    await page.context().setOffline(true);
    await page.context().setOffline(false);
    await page.waitForTimeout(200);
    return page.evaluate(() => localStorage.getItem('signOffUnheard'));
  };
  // getItem gives null once the note is gone, so the poll ends when the sign-off has been heard.
  await expect.poll(unheard, { timeout: 10_000 }).toBeNull();
  await openScreen(landing);
  await heading('Please sign on again').waitFor();
});

it('says that the bank can not be reached, not that the session has ended', async () => {
  await start({ signedOn: true });
  // Two requests fail: the one made on opening the screen and the one made by the first "Try
  // again". The second "Try again" is the third request, and it gets through.
  await answerFirst('**/begin.jws', (route) => route.abort(), 2);
  await openScreen(landing);
  await heading("We can't reach the bank").waitFor();
  await look('the bank is out of reach');
  await press('Try again');
  await press('Try again');
  await onLanding();
});

it('lets nobody in whose sign-on is half made', async () => {
  await start();
  await openScreen('main');
  // This customer gets no further than the expired password, and the next sign-on is made from
  // that same page.
  await signOn('demo-renew');
  await read('Your password has expired');
  await look('a password that has run out');
  await signOn('demo-terms');
  await heading('Our terms have changed').waitFor();
  // The terms are still open, so the address of the landing screen must lead to the sign-on form
  // and not past them.
  await openScreen(landing);
  await field('User ID').waitFor();
  // The terms page opened by its address, with no sign-on behind it, has to give way to the main
  // page.
  await openScreen('auth/SignonTNC_100');
  await page.waitForURL('**/main');
});

// Addresses whose last part names no screen, in two kinds of page. Each has to end at a working
// sign-on, not at an empty page.
it.each([
  'r47/index.r47.html#/nonsense',
  'r47/index.r47.html#/none',
  'QVRWEB/ktcoreindex?ruleVer=V2#/nonsense',
])('leads from %s to the first screen', async (address) => {
  await start();
  await open(address);
  await press('Sign on');
  await field('User ID').waitFor();
});

it('closes its sheets when the legacy pages take the screen', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  // With void in front, evaluate gets no result from the call and does not wait for what it
  // returns.
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await onLanding();
  // What the screen still asks for would fail before the tap does.
  await read('Juniper Coffee');
  await read('Cash from your Platinum Card');
  // The settings are to fail while offline, so that their error sheet is open when the browser
  // goes back to the legacy page.
  await page.context().setOffline(true);
  await press('Settings');
  await read("We can't reach the bank", dialog());
  await page.context().setOffline(false);
  await page.goBack();
  // Can only be pressed if the error sheet has closed, and the menu's own sheet has to open after
  // it.
  await press('Menu');
  await read('Your accounts', dialog());
});

it('asks for the new version over a legacy page, too', async () => {
  await start();
  // Changed before the legacy page is opened, so that the page meets the rule on its way in.
  await changeContainerRules({ featureRules: { forceUpgrade: true } });
  await openLegacySignOn();
  await heading("It's time for the new version").waitFor();
  await look('the new version');
  await press('Update now');
});

it("closes the top sheet by the phone's back button, and else leads one screen back", async () => {
  await start({ signedOn: true });
  await openScreen(landing);
  await press('Help and support');
  await press('Chat with us');
  await press('Accept and chat');
  await heading('Enter your one-time code').waitFor();
  // The first step back closes the sheet with the code and leaves the screen. The next leads from
  // the chat to the help, and the third from there to the landing screen.
  await pressPhoneBack();
  await dialog().waitFor({ state: 'hidden' });
  await pressPhoneBack();
  await heading('Help and support').waitFor();
  await pressPhoneBack();
  await onLanding();
});

it('shows neither an empty page nor the welcome to a customer who moves through the history', async () => {
  await start();
  await open();
  await press('Sign on');
  await signOn();
  await onLanding();
  // The step before the landing screen was the sign-on. The customer must not see it again, which
  // the press on Settings shows.
  await page.goBack();
  await press('Settings');
  await takeWay('Change password');
  await heading('Change password').waitFor();
  await page.goBack();
  await heading('Settings').waitFor();
  // Forward from the settings leads to the first screen, not to the password form that was left.
  await page.goForward();
  await onLanding();
});

it('tells a customer who comes back to the app when the bank will close, once', async () => {
  await start({ market: 'HK', signedOn: true });
  await open('?link=HELP');
  await heading('Help and support').waitFor();
  // Set after the first screen has loaded, so the announcement can reach the customer only on his
  // return to the app.
  await page.route('**/maintenance/maintenancePopup/*', (route) =>
    route.fulfill({
      json: {
        scheduledMaintenance: true,
        Hdr_Maintainance_Schd_Desc1_en: 'Closed on Sunday',
        Txt_Maintainance_Schd_Desc2_en: 'From 2 to 4 in the <b>morning</b>.',
      },
    }),
  );
  // Begins waiting for the answer before the event is sent, since a wait begun afterwards could
  // miss it.
  const comeBack = () =>
    Promise.all([
      page.waitForResponse('**/maintenance/maintenancePopup/*'),
      page.evaluate("document.dispatchEvent(new Event('visibilitychange'))"),
    ]);
  await comeBack();
  await heading('Closed on Sunday').waitFor();
  await look('told in a session');
  await press('OK');
  // The same announcement comes a second time, and Back must be free to press because nothing is
  // shown over the page.
  await comeBack();
  await press('Back');
});
