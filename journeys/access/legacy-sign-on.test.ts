/** A customer signs on in the legacy pages, is remembered, and comes back. */
import { beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  answer,
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  heading,
  holdUp,
  hostAs,
  look,
  open,
  openLegacySignOn,
  page,
  press,
  read,
  signOffInLegacyMenu,
  signOn,
  start,
  tap,
  title,
  wholeDocument,
} from '../support/journey';

// Nobody is signed on at the start. Tests that change the bank's rules or the host do so before
// they open a page.
beforeEach(() => start());

/** For the user id that stands there already. */
async function givePassword(): Promise<void> {
  // Only the password is filled in, so the user id must have been typed or picked before. Enter
  // then sends the form from the field that still has the focus.
  await fill({ Password: customer.password });
  await page.keyboard.press('Enter');
}

it('signs a customer on by password, and knows him the next time', async () => {
  await openLegacySignOn();
  await page.getByLabel('Remember User ID').check();
  // The wrong password comes first and leaves the user id in its field, so givePassword can follow
  // without typing the id again.
  await signOn(customer.userIdInUse, 'not-mine');
  await page.getByRole('alert').getByText('not recognized').waitFor();
  await look('wrong password');

  await givePassword();
  // This user id already has a session elsewhere, so the right password leads to a question first,
  // and to the home page only after "Continue here".
  await dialog().getByText('Do you want to continue here?').waitFor();
  await look('other session');
  await answer('Continue here');
  await read('Hello, Sam Whitlock');
  // Session storage keeps strings only, hence '3' in quotes beside a real boolean.
  expect(await page.evaluate('[sessionStorage.appMode, KT.getSessionEnabled()]')).toEqual(['3', true]);
  // He would rather not sign on with his finger.
  await answer('No');

  await signOffInLegacyMenu();
  await field('User ID').waitFor();
  // A remembered id is shown with its first and last two characters only: eleven characters become
  // "de", seven dots and "se".
  expect(await field('User ID').inputValue()).toBe('de•••••••se');
  await look('remembered');

  // The tick is not his: he has to want it, too.
  const remember = page.getByLabel('Remember User ID');
  // Typing another user id has to clear the tick that belonged to the remembered one.
  await fill({ 'User ID': customer.userId });
  expect(await remember.isChecked()).toBe(false);
  // Two clicks on the label cancel each other out, so the box must end up as empty as it was.
  await page.getByText('Remember User ID').dblclick();
  expect(await remember.isChecked()).toBe(false);
  await remember.check();
  await signOn();
  await read('Hello, Robin Sample');
  // The page's own sign-off function is called directly here, without the way through the menu.
  await page.evaluate('KT.globalNav.signoffCall()');
  await press('Choose a user ID');
  // Two ids are remembered by now, so there is a list to choose from. The four-character "demo"
  // appears as "d••o", with one letter left at each end.
  await button('d••o').waitFor();
  await look('user ids');
  // Picking a masked entry has to restore the full id behind it, since only the password is given
  // before the greeting.
  await press('de•••••••se');
  await givePassword();
  await read('Hello, Sam Whitlock');
  expect(complaints).toEqual([]);
});

it('has new terms accepted, and then lets the customer in', async () => {
  await openLegacySignOn();
  await page.getByLabel('Remember User ID').check();
  await signOn('demo-terms');
  await heading('Our terms have changed').waitFor();
  await look('new terms');
  // Declining the terms leads back to the sign-on page. Once the dialog is hidden the form can be
  // used again, and the tick is set anew for the second attempt.
  await answer('Not now, sign off');
  await dialog().waitFor({ state: 'hidden' });
  await page.getByLabel('Remember User ID').check();
  await signOn('demo-terms');
  await answer('Accept and go on');
  await read('Hello, Taylor Brook');
  await answer('No');
  await signOffInLegacyMenu();
  await field('User ID').waitFor();
  // The id has to be remembered although the terms came between the password and the home page:
  // "demo-terms" has ten characters, so six dots stand between "de" and "ms".
  expect(await field('User ID').inputValue()).toBe('de••••••ms');
  expect(complaints).toEqual([]);
});

it('leads to the link that came while the bank thought about the sign-on', async () => {
  await openLegacySignOn();
  // The reply is held back from before the sign-on is sent. Waiting for isUnderWay makes sure that
  // the link arrives while the request is pending, neither before it nor after the answer.
  const { isUnderWay, letThrough } = await holdUp('**/authenticate*');
  await signOn();
  await isUnderWay;
  await page.evaluate("openDeeplink('SETTINGS')");
  letThrough();
  await heading('Settings').waitFor();
});

it('takes nobody into the session of a customer whose sign-on has brought no answer', async () => {
  await openLegacySignOn();
  // The trouble is set after the page has opened and just before the sign-on, so that it meets
  // this attempt.
  bank.trouble('authenticate', 'lost');
  await signOn();
  await page.locator('#Signonerrordiv').waitFor();
  // The reload is the critical moment: the page starts afresh and must not pick up a session that
  // the bank may have opened without the customer learning of it.
  await page.reload();
  await page.locator('app :is(h1, h2), #kettro-SignOn h1').filter({ visible: true }).first().waitFor();
  await expect
    .poll(() => page.evaluate('KT.refreshConfig.asRefreshAjax()'))
    .toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
  expect(await page.content()).not.toContain('Robin Sample');
});

it('keeps a signed-on customer in the app, however often he goes back', async () => {
  // Without the offer to sign on by finger, no other dialog can be mistaken for the one that going
  // back opens.
  await changeRules({ isTouchIDEligible: 'false' });
  await openLegacySignOn();
  await signOn();
  await read('Hello, Robin Sample');
  await page.clock.install();
  // Each step back turns the dialog over: the first opens it, the second closes it, and so on. The
  // address must still end in #accsummary after all four.
  for (const state of ['visible', 'hidden', 'visible', 'hidden'] as const) {
    await page.goBack();
    await dialog().waitFor({ state });
    // The container's router follows the address a moment later.
    await page.clock.runFor(200);
    // The check comes after the 200 ms, because an address read at once could still be right by
    // chance.
    expect(page.url()).toMatch(/#accsummary$/);
  }
});

it('asks for the access key once the bank knows the customer number, where the market wants it so', async () => {
  // The rule is changed before the page opens, so the page starts with the form that asks for the
  // number alone.
  await changeRules({ halvaroSplitSignon: 'true' });
  await openLegacySignOn();
  const number = field('Customer Number');
  await number.fill('1');
  await page.keyboard.press('Enter');
  await page.getByRole('alert').getByText("We don't know this customer number.").waitFor();
  // Emptying the field sets up a tap without a number. Both taps of the double click below must
  // leave the customer on this step, with the request for his number.
  await number.fill('');
  // The message goes, and with it the button moves: its neighbour is under the second tap.
  await button('Continue to Password').dblclick();
  await read('Enter your customer number');
  await number.fill(bank.customer('demo-renew').number);
  await page.keyboard.press('Enter');
  await read('Your access key runs out today.');
  await press("This isn't me");
  await number.fill('1002026');
  await page.keyboard.press('Enter');
  // The bank's hint shows initials only: "Robin Sample" becomes R with four dots and S with five.
  await read('R•••• S•••••');
  await fill({ 'Access Key': customer.password });
  // Leaving the step must also wipe the access key that was typed. The customer number stays, so
  // "Continue to Password" works at once without a new entry.
  await press("This isn't me");
  expect(await wholeDocument()).not.toContain(customer.password);
  await press('Continue to Password');
  await fill({ 'Access Key': customer.password });
  await look('access key');
  await page.keyboard.press('Enter');
  await read('Hello, Robin Sample');
  expect(complaints).toEqual([]);
});

it('signs a customer on in a browser, where no phone makes the key', async () => {
  // The host has to be set before the page loads, so that the page finds itself in a browser from
  // the start.
  await hostAs('QJV_BROWSER');
  await changeRules({ isThin: 'true' });
  await open('QVRWEB/ktcoreindex');
  await signOn();
  await read('Hello, Robin Sample');
  // Back leads from a list to its page, and home from a page that stands for itself.
  await chooseInLegacyMenu('Trade Now');
  // The open list counts as a step of its own: the first step back closes it and stays on the
  // trade page, and only the second leads home.
  await tap(page.getByRole('combobox', { name: 'Market' }));
  await dialog().waitFor();
  await page.goBack();
  await dialog().waitFor({ state: 'hidden' });
  await page.waitForURL(/#ebrk-trade-landing$/);
  await title('Trade Now').waitFor();
  await page.goBack();
  await read('Hello, Robin Sample');
  await chooseInLegacyMenu('Time deposits');
  await title('Time deposits').waitFor();
  await page.goBack();
  await read('Hello, Robin Sample');
  // A second sign-on in the same document shows that the sign-off leaves the form usable without a
  // reload.
  await signOffInLegacyMenu();
  await signOn();
  await read('Hello, Robin Sample');
  expect(complaints).toEqual([]);
});

it('has the bank write to a customer in the language that he has changed to', async () => {
  await open('QVRWEB/ktcoreindex?locale=en#signon');
  await field('User ID').waitFor();
  // The usual market has two, of which it offers the other one at once.
  await page.evaluate(
    `KT.getListfromLanguagePrefList = () => ({ en: 'English', ru: 'Русский', zh: '中文' })`,
  );
  // The list is opened, left and opened again, which shows that leaving it changes nothing and
  // that it can be built twice.
  await press('Language');
  await press('Back');
  await press('Language');
  await button('中文').waitFor();
  await look('languages');
  await press('Русский');
  await look('another language');
  // The button is found by its id, so the step does not depend on the language of its label.
  await page.locator('#popRightBtn').click();
  await page.waitForURL(/locale=ru/);
  // Before the sign-on the choice concerns the page alone: the bank still has "en". Afterwards it
  // is polled, since the greeting may appear before the bank has taken "ru".
  expect(bank.customer().language).toBe('en');
  await signOn();
  await read('Hello, Robin Sample');
  await expect.poll(() => bank.customer().language).toBe('ru');
});
