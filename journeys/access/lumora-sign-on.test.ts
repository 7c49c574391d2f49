/** Signing on in design-system pages, which leads to the same first page as in the container. */
import { expect, it } from 'vitest';
import { tokenSerial } from '#stand-ins/bank/activation';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { customer } from '#stand-ins/bank/customer';
import { makeCode } from '#stand-ins/soft-token';
import {
  answerFirst,
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  field,
  fill,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  type,
  unexpected,
} from '../support/journey';

/**
 * The label of the code field, used as a computed key wherever the code is filled in.
 */
const code = 'One-time Password (OTP)';

/**
 * Loads the app from its first page and ends when the sign-on page shows its title. It can be
 * called again within a test, as is done after a sign-off, but start has to come first.
 */
async function openSignOn(): Promise<void> {
  await open();
  await button('Sign on').waitFor();
  await takeWay('Sign on with a code');
  await title('Sign on').waitFor();
}

/**
 * Fills in and sends the form without waiting for the outcome, which may be an error, a code,
 * terms or a session elsewhere. The default password also serves the other user IDs in these
 * tests.
 */
async function enter(userId: string, password: string = customer.password): Promise<void> {
  await fill({ 'User ID': userId });
  await type({ Password: password });
  await press('Sign on');
}

it('signs a customer on with his password and a code', async () => {
  await start();
  await openSignOn();
  await look('the page');
  await fill({ 'User ID': customer.userId });
  await type({ Password: customer.password });
  // A detour to another page and back has to leave no password behind, and without one the button
  // stays disabled.
  await tapRow('Register');
  await title('Register').waitFor();
  await press('Back');
  await expect.poll(() => field('Password').inputValue()).toBe('');
  expect(await button('Sign on').isDisabled()).toBe(true);
  await enter(customer.userId, 'wrong-one');
  await read('not recognized');
  await look('a wrong password');
  await enter(customer.userId);
  await read('••••0142');
  await look('the code');

  await type({ [code]: '111111' });
  await press('Continue');
  await read('The OTP you have entered is invalid');
  await look('a wrong code');
  // Set after the wrong code has been answered, so it meets the right code on its first try.
  bank.trouble('mfaSignOn/submit', 'unheard');
  await fill({ [code]: codeByMessage });
  await press('Continue');
  await dialog().waitFor();
  await look('no connection');
  await page.keyboard.press('Escape');
  // A double click must send the code once only, which the count below shows.
  await button('Continue').dblclick();
  await heading('Robin Sample').waitFor();
  // One request for the wrong code, one for the right code that met trouble, and one for the
  // double click make three. A fourth would mean that the second click got through.
  expect(sent('mfaSignOn/submit')).toBe(3);
  // The session has to outlive a reload, without a new sign-on.
  await page.reload();
  await heading('Robin Sample').waitFor();
  expect(unexpected(/mfaSignOn\/submit/)).toEqual([]);
});

it('ends the session elsewhere, and has new terms accepted before the code of the soft token', async () => {
  await start();
  await openSignOn();
  await enter(customer.userIdInUse);
  await heading('You are signed on elsewhere').waitFor();
  await look('elsewhere');
  await press('Cancel');
  // Whoever has the phone next could look at it.
  await expect.poll(() => field('Password').inputValue()).toBe('');
  // The form was emptied by Cancel, so user ID and password are both given anew.
  await enter(customer.userIdInUse);
  await press('Continue here');
  await read('We have sent a one-time code');
  // Whoever goes without the code is signed off.
  const isSignedOff = page.waitForResponse((response) => response.url().endsWith('signOff.jws'));
  // The wait for the sign-off is already running here and is awaited only after both presses.
  // Begun later, it could miss a quick answer.
  await press('Back');
  await press('Back');
  await isSignedOff;

  await openSignOn();
  await enter('demo-terms');
  await read('Faster payments');
  await look('terms');
  // Declining is tried twice, because two ways lead back to the terms: the Escape key and "Read
  // them again".
  await press("I don't accept");
  await title('You need the terms to go on').waitFor();
  await look('declined');
  await page.keyboard.press('Escape');
  // The notice must be gone before the next press, which is meant for the terms beneath it.
  await title('You need the terms to go on').waitFor({ state: 'detached' });
  await press("I don't accept");
  await press('Read them again');
  await press('Accept and go on');
  await press('Soft token');
  // The code is computed for the token's serial at this moment, not taken from a message as in the
  // other tests.
  await fill({ [code]: makeCode(tokenSerial) });
  await press('Continue');
  await heading('Taylor Brook').waitFor();
});

it('leaves for the page on which the bank ends the sign-on of whoever declines its terms', async () => {
  await start();
  await openSignOn();
  await enter('demo-terms');
  // Stands in for the bank's answer to declined terms. The page has to follow signoffLink, so the
  // same path is awaited at the end.
  const body = { flow: { screenId: 'SignOff' }, signoffLink: 'public/terms' };
  await page.route('**/signon/submitDisagreeTC', (route) =>
    route.fulfill({ json: { statusCodeValue: 200, body } }),
  );
  await press("I don't accept");
  await page.waitForURL('**/public/terms');
});

it('begins anew where the way from the terms to the code is lost', async () => {
  await start();
  await openSignOn();
  await enter('demo-terms');
  // Hits the request for a code that follows the accepted terms. Accepting them a second time then
  // has to lead to a new beginning.
  bank.trouble('mfaSignOn/disSmsOtp', 'lost');
  await press('Accept and go on');
  await press('OK');
  await press('Accept and go on');
  await read('Please begin again');
});

it('takes the code that the phone has read in the message', async () => {
  await start({ phone: { userAgent: 'Chrome/120 (Linux; Android 14)' } });
  await openSignOn();
  await enter(customer.userId);
  // Nothing is typed into the field here: the code must arrive by itself, and the poll gives it
  // time to do so.
  await expect.poll(() => field(code).inputValue()).toBe(codeByMessage);
  await press('Continue');
  await heading('Robin Sample').waitFor();
  expect(complaints).toEqual([]);
});

it('lets nobody guess the code', async () => {
  await start();
  await openSignOn();
  await enter(customer.userId);
  // Three wrong codes use up the attempts. After the third the title has to change, and Done leads
  // back to the start of the sign-on.
  for (const guess of ['111111', '222222', '333333']) {
    await fill({ [code]: guess });
    await press('Continue');
  }
  await title('Too many attempts').waitFor();
  await look('blocked');
  await press('Done');
  await title('Sign on').waitFor();
});

it('takes the place of the container in a market that wants it so', async () => {
  await start();
  // The rule has to stand before the screen is opened, as it decides which sign-on page the
  // visitor gets.
  await changeContainerRules({ featureRules: { isLumoraSignOnEnabled: true } });
  // A screen for signed-on customers is opened without a session, so the sign-on page has to say
  // that the last one has ended.
  await openScreen('postlogin/dashboard/dashboard_101');
  await read('Your last session has ended');
  await look('an ended session');
  await tapRow('Talk to us by video');
  await enter(customer.userId);
  await fill({ [code]: codeByMessage });
  await press('Continue');
  await heading('Robin Sample').waitFor();
  // The pattern allows for the refusal that opening the dashboard without a session brings.
  expect(unexpected(/401/)).toEqual([]);
});

it('says that the bank is closed, which then has no key to give', async () => {
  await start();
  await changeContainerRules({ featureRules: { isLumoraSignOnEnabled: true } });
  const closed = { maintenance: true, downtimeMessage_en: 'We are back at <b>four</b>.' };
  // The first two questions about maintenance get this answer. The markup in the message has to be
  // gone from what is read below.
  await answerFirst('**/maintenance/maintenancePopup/*', (route) => route.fulfill({ json: closed }), 2);
  await answerFirst('**/signon/begin.jws', (route) => route.abort());
  await openScreen('main');
  await read('We are back at four.');
  await fill({ 'User ID': customer.userId, Password: customer.password });
  // User ID and password are both filled in, so it is the closed bank that keeps the button
  // disabled.
  expect(await button('Sign on').isDisabled()).toBe(true);
  await look('closed');
  await press('Keep your sign-on safe');
});

it('leads a customer who has signed on to his cards, where the way back ends', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Contact details');
  await title('Contact details').waitFor();
  await page.evaluate("openDeeplink('LUMORA_SIGNON')");
  await read('Available credit');
  // Having come by the link, the customer stays on his cards when he goes back, and does not
  // return to the contact details.
  await pressPhoneBack();
  await read('Available credit');
  expect(complaints).toEqual([]);
});
