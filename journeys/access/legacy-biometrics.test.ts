/** In the legacy pages a customer lets his finger sign him on, and changes his password. */
import { beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  bank,
  chooseInLegacyMenu,
  complaints,
  fill,
  look,
  openLegacySignOn,
  overhearForms,
  page,
  press,
  read,
  signOn,
  start,
  type,
  wholeDocument,
} from '../support/journey';

beforeEach(async () => {
  await start();
  await openLegacySignOn();
});

/**
 * The greeting is the proof that he is in; what follows may rely on the page after sign-on. A
 * password is handed over only once he has changed his.
 */
async function comeIn(password?: string): Promise<void> {
  await signOn(customer.userId, password);
  await read('Hello, Robin Sample');
}

/**
 * Calls the page's own function. It is written as a string because `KT` exists in the page and not
 * in the test.
 */
const signOff = () => page.evaluate('KT.globalNav.signoffCall()');
const finger = () => page.getByRole('button', { name: 'Sign on with Touch ID sensor' });

/** From the page that offers it. */
async function turnFingerOn(): Promise<void> {
  // Whoever calls this has already said yes to the offer, and so stands on the page with the
  // terms. It ends at the greeting, as `comeIn` does.
  await press('Continue');
  await type({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await read('Hello, Robin Sample');
}

it('signs a customer on by his finger', async () => {
  const isOn = page.getByRole('switch', { name: 'Sign on with your finger' });

  await comeIn();
  await press('Yes');
  await read('Everybody whose finger this phone knows');
  await look('offer of the finger');
  await press('Continue');
  await press('Cancel');
  // The wait begins before the tap and is awaited after it. Begun later, it could miss a request
  // that has already left.
  const cancel = page.waitForRequest(/touchid\/enroll\.action/);
  await press('Yes');
  expect((await cancel).url()).toContain('screenName=ktro_ada_accDetail');
  // Somebody else has agreed in the container that his finger stands in for codes.
  const agreed = 'enhancedBiometricsEnrolled';
  await page.evaluate((key) => localStorage.setItem(key, '"inUse"'), agreed);
  await turnFingerOn();
  // Turning the finger on must drop that agreement; otherwise what one person agreed to would hold
  // for another's finger.
  expect(await page.evaluate((key) => localStorage.getItem(key), agreed)).toBeNull();
  await signOff();

  // Listening has to begin before the finger is used, as the token is looked for in the forms sent
  // from here on.
  const forms = await overhearForms();
  bank.trouble('authenticate', 'refusal');
  await finger().click();
  await page.locator('#Signonerrordiv').waitFor();
  const token = forms.find((form) => form['touchIDToken'])?.['touchIDToken'] ?? '';
  // The refusal brings a page back, and the token that was sent must not stand anywhere in it.
  expect(await wholeDocument()).not.toContain(token);
  // The same finger works at the next try: a refusal by the bank doesn't make the phone forget it.
  await finger().click();
  await read('Hello, Robin Sample');
  expect(await page.evaluate('KT.touchID.userLoggedInWithTouchID')).toBe(true);

  await signOff();
  await finger().waitFor();
  await look('finger');
  // The phone calls this when it takes no further finger.
  await page.evaluate('KT.touchID.maxTrialsExceedCallback()');
  await read('Your fingerprint was not recognized.');
  // After too many trials the button stays but can't be pressed, and the password, used next,
  // still lets him in.
  expect(await finger().isDisabled()).toBe(true);
  await look('refused finger');

  await comeIn();
  await chooseInLegacyMenu('Touch ID sensor');
  await isOn.click();
  await look('password');
  // Sent with the field still empty, to see that the page asks for the password before it goes on.
  await press('Continue');
  await read('Please enter your Password');
  await fill({ Password: 'not-mine' });
  await press('Continue');
  await read('This is not your password.');
  await press('Cancel');
  // The dialog must be gone before the switch is read. Since nothing was turned off, the switch
  // has to return to on, which may take a moment and is polled.
  await page.locator('#hrtPassword').waitFor({ state: 'detached' });
  await expect.poll(() => isOn.isChecked()).toBe(true);
  await isOn.click();
  await fill({ Password: customer.password });
  await press('Continue');
  // Local storage holds text only, so the list is compared in its JSON form. The switch is read
  // after this entry has appeared.
  await expect.poll(() => page.evaluate('localStorage.removedUserIdListArray')).toBe('["demo"]');
  expect(await isOn.isChecked()).toBe(false);
  expect(complaints).toEqual([]);
});

// Each pair is the end of the test's title and the way he leaves. Both start signed off with the
// finger on offer, and have to end in the same state.
it.each<[string, () => Promise<void>]>([
  [
    'takes the tick away',
    async () => {
      // Taking the tick away shows its effect only through a sign-on, so this way goes in once
      // more and out again.
      await page.getByLabel('Remember User ID').uncheck();
      await fill({ Password: customer.password });
      await press('Sign On');
      await read('Hello, Robin Sample');
      await signOff();
    },
  ],
  [
    'removes himself from the list',
    async () => {
      await press('Choose a user ID');
      // The list shows user IDs masked: `demo` reads `d••o`. The button is worked by the keyboard
      // here, not by a tap.
      await page.getByRole('button', { name: 'Remove d••o' }).press('Enter');
      await read(/will turn off both/);
      await look('removal of a user with a finger');
      await press('Yes');
    },
  ],
])('forgets a user, and his finger, when he %s', async (_, leave) => {
  await comeIn();
  await press('Yes');
  await turnFingerOn();
  await signOff();
  await finger().waitFor();
  // As if the phone showed his balances, too.
  await page.evaluate("localStorage.tindrelUserId = 'demo'");
  // Must stand before he leaves: `runFor` below can move only timers that were set after the clock
  // was installed.
  await page.clock.install();
  await leave();

  await expect.poll(() => page.locator('#username:visible').inputValue()).toBe('');
  // Searches the whole storage as one text, so that a trace of him is found under whatever key it
  // was left.
  await expect.poll(() => page.evaluate('JSON.stringify(localStorage)')).not.toMatch(/demo|Robin/);
  // The finger would be offered by now.
  await page.clock.runFor(600);
  // Neither is the finger offered nor has it signed him on by itself.
  expect([await finger().count(), await page.getByText('Hello, Robin').count()]).toEqual([0, 0]);

  // The bank still knows the token that this phone has thrown away.
  await comeIn();
  await press('Yes');
  await turnFingerOn();
});

it('takes the new password from the next sign-on on', async () => {
  const save = page.getByRole('button', { name: 'Save' });
  await comeIn();
  await press('No');
  await chooseInLegacyMenu('Change password');
  // `harbour` has seven characters, one too few.
  await fill({ 'Current password': customer.password, 'New password': 'harbour' });
  await read('Use at least 8 characters.');
  await fill({ 'New password': 'harbour-lights-7', 'New password again': 'harbour-light-7' });
  // Leaving the field brings up the comparison; the two entries differ by one letter, the `s` in
  // `lights`.
  await page.keyboard.press('Tab');
  await read('The two passwords are not the same.');
  expect(await save.isDisabled()).toBe(true);
  await look('new password');
  await fill({ 'New password again': 'harbour-lights-7' });
  // Hurried fingers tap twice; the bank takes this step once.
  await save.dblclick();
  await read('Your new password is saved.');
  await look('password changed');
  await press('Done');

  await signOff();
  await comeIn('harbour-lights-7');
  // A second request from the double tap would have been refused and would show up among the
  // complaints.
  expect(complaints).toEqual([]);
});

it('lets nobody in whose password has run out before he has chosen another', async () => {
  await signOn('demo-renew');
  await read('Your password has expired.');
  await fill({ Password: 'harbour-lights-7', 'Password again': 'harbour-lights-7' });
  await look('password run out');
  await press('Save');
  await read('Your new password is saved.');
  await press('Sign on');
  // Choosing a password doesn't sign him on; he has to come in with the new one.
  await signOn('demo-renew', 'harbour-lights-7');
  await read('Hello, Jamie Fenwick');
});
