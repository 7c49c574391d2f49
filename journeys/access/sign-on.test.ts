/** Into the app and out of it. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { antiForgeryHeader } from '#base/wire';
import { customer } from '#stand-ins/bank/customer';
import { barriers } from '../support/accessibility';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;

beforeEach(async () => {
  journey = await startJourney();
});
afterEach(() => journey.end());

const button = (name: string) => journey.page.getByRole('button', { name, exact: true });
const field = (name: string) => journey.page.getByRole('textbox', { name, exact: true });
const heading = (name: string) => journey.page.getByRole('heading', { name });
const greeting = () => heading('Robin Sample').waitFor();

async function openSignOn(entry = ''): Promise<void> {
  await journey.page.goto(journey.address + entry);
  await button('Sign on').click();
  await field('User ID').waitFor();
}

async function signOn(userId: string, password: string = customer.password): Promise<void> {
  await field('User ID').fill(userId);
  await field('Password').fill(password);
  await journey.page.keyboard.press('Enter');
}

/** Looks at the page as it stands: a picture for people, and nobody may be kept out. */
async function look(name: string): Promise<void> {
  await picture(journey.page, `sign-on, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
}

it.each(['', 'r47/index.r47.html'])('lets the customer in and out by "%s"', async (entry) => {
  const { page, complaints } = journey;
  await openSignOn(entry);
  await look('the page');
  await button('Sign on').click();
  await page.getByText('Enter your user ID.').waitFor();

  await signOn(customer.userId, 'wrong');
  await page.getByText('not recognized').waitFor();
  expect(await field('Password').evaluate((box) => box === document.activeElement)).toBe(true);
  await look('a wrong password');

  await page.getByText('Remember my user ID').click();
  await signOn(customer.userId);
  await greeting();
  await page.getByText('84 250,75').waitFor();
  await look('the landing');
  await page.reload();
  await greeting();

  const landing = page.url();
  await button('Sign off').click();
  expect(await field('User ID').inputValue()).toBe(customer.userId);
  await page.goto(landing);
  await page.reload();
  await heading('Please sign on again').waitFor();
  await look('an ended session');
  expect(complaints).toEqual([]);
});

it('ends the session at another device, however long the customer thinks about it', async () => {
  const { page, address } = journey;
  await openSignOn();
  await signOn(customer.userIdInUse);
  await heading('You are signed on elsewhere').waitFor();
  await look('another device');
  // The bank forgets the flows of a visitor who signs off.
  const headers = { [antiForgeryHeader]: await page.evaluate<string>('WJQ_CSRF_TOKEN') };
  await page.request.post(`${address}RUJQW/REST/kettro/signon/signOff.jws`, { headers });
  const hasExpired = page.waitForResponse((response) => response.status() === 410);
  await button('Continue here').click();
  await hasExpired;
  await greeting();
});

it('wants new terms accepted first', async () => {
  await openSignOn();
  await signOn('demo-terms');
  await heading('Our terms have changed').waitFor();
  await look('new terms');
  await button('Not now, sign off').click();
  await signOn('demo-terms');
  await button('Accept and go on').click();
  await greeting();
});

it('says when the bank is closed, and when it will be', async () => {
  const { page } = journey;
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
  await page.reload();
  await page.getByText('We are back at four.').waitFor();
  expect(await button('Temporarily unavailable').isDisabled()).toBe(true);
  await look('maintenance');
});

it('gives a customer who has forgotten everything a new password', async () => {
  const { page } = journey;
  await openSignOn();
  await button('Forgot user ID or password?').click();
  // As it stands on the card.
  await field('Card number').fill('4000 0000 0000 0093');
  await field('Security code (CVV)').fill('12');
  await page.getByLabel('Date of birth').fill('1985-04-12');
  await page.getByText('The security code has 3 digits.').waitFor();
  await look('card details');
  await field('Security code (CVV)').fill('123');
  await button('Confirm').click();
  await field('New password').fill('short');
  await button('Confirm').click();
  await page.getByText('Use 8 to 20 characters').waitFor();
  await field('New password').fill('Brand-new-1');
  await look('a new password');
  await button('Confirm').click();
  await heading('Your new password is set').waitFor();
  await signOn(customer.userId, 'Brand-new-1');
  await greeting();
});

it('finds the next screen once the network is back', async () => {
  const { page } = journey;
  await openSignOn('r47/index.r47.html');
  await page.context().setOffline(true);
  await button('Forgot user ID or password?').click();
  await heading("You're offline").waitFor();
  await button('OK').click();
  await page.context().setOffline(false);
  await button('Forgot user ID or password?').click();
  await field('Card number').waitFor();
});

it('keeps the customer company while the cards cannot be loaded', async () => {
  const { page } = journey;
  await openSignOn();
  await page.route('**/signon/authenticate.jws', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), accountClusters: undefined } });
  });
  await signOn(customer.userId);
  await heading("We can't show your cards right now").waitFor();
  await look('no cards');
  await button('Try again').click();
  await greeting();
});

it('lets the customer in by the finger', async () => {
  const { page } = journey;
  await openSignOn('r47/index.r47.html');
  await signOn(customer.userId);
  await button('Settings').click();
  await button('Touch ID Off').click();
  await page.getByRole('switch', { name: 'Sign on with Touch ID' }).click();
  // It turns at once, and then waits for the bank.
  await page.locator('[role=switch][aria-busy]').waitFor({ state: 'detached' });
  await page.getByRole('switch', { name: 'Sign on with Touch ID', checked: true }).waitFor();
  await page.goBack();
  await page.goBack();
  await button('Sign off').click();
  await button('Use your fingerprint').waitFor();
  await look('the finger');
  await button('Use your fingerprint').click();
  await greeting();
});

it('makes a one-time code for another device without signing on', async () => {
  const { page, address } = journey;
  const unlock = () => page.getByLabel('Your unlock code').pressSequentially('135790');
  await openSignOn('r47/index.r47.html');
  await signOn(customer.userId);
  await greeting();
  await page.goto(`${address}r47/index.r47.html#/auth/SetupDigipass`);
  await button('Create unlock code').click();
  for (const title of ['Create your unlock code', 'Enter it once more']) {
    await page.getByText(title).waitFor();
    await page.getByLabel('Unlock code', { exact: true }).pressSequentially('135790');
  }
  await page.getByText('Your soft token is ready').waitFor();

  await page.goto(`${address}r47/index.r47.html#/postlogin/dashboard/dashboard_101`);
  await button('Sign off').click();
  await button('Soft token').click();
  await look('the unlock code');
  await unlock();
  await page.getByText(/^\d{6}$/).waitFor();
  await look('a one-time code');
});
