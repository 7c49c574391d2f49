/** In the legacy pages a customer lets his finger sign him on, and changes his password. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import { barriers } from '../support/accessibility';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
beforeEach(async () => {
  journey = await startJourney();
  await journey.page.goto(`${journey.address}QVRWEB/ktcoreindex#signon`);
  await enter({ 'User ID': customer.userId });
});
afterEach(() => journey.end());

const press = (name: string) => journey.page.getByRole('button', { name, exact: true }).click();
const read = (text: string) => journey.page.getByText(text).waitFor();
const look = async (name: string) => {
  await picture(journey.page, `legacy, ${name}`);
  expect(await barriers(journey.page)).toEqual([]);
};

async function enter(fields: Readonly<Record<string, string>>): Promise<void> {
  for (const [label, text] of Object.entries(fields))
    await journey.page.getByRole('textbox', { name: label, exact: true }).fill(text);
}

async function signOn(password: string): Promise<void> {
  await enter({ Password: password });
  await press('Sign On');
  await read('Hello, Robin Sample');
}

async function openMenu(row: string): Promise<void> {
  await press('Menu');
  await press(row);
}

const signOff = () => journey.page.evaluate('KT.globalNav.signoffCall()');

it('signs a customer on by his finger', async () => {
  const { page, complaints } = journey;
  const finger = page.getByRole('button', { name: 'Sign on with Touch ID sensor' });
  const isOn = page.getByRole('switch', { name: 'Sign on with your finger' });

  await signOn(customer.password);
  await press('Yes');
  await read('Everybody whose finger this phone knows');
  await look('offer of the finger');
  await press('Continue');
  await page.getByLabel('Enter One-Time Password').pressSequentially('246810');
  await press('Continue');
  await read('Hello, Robin Sample');
  await signOff();
  await finger.click();
  await read('Hello, Robin Sample');
  expect(await page.evaluate('KT.touchID.userLoggedInWithTouchID')).toBe(true);

  await signOff();
  await finger.waitFor();
  await look('finger');
  // The phone calls this when it takes no further finger.
  await page.evaluate('KT.touchID.maxTrialsExceedCallback()');
  await read('Your fingerprint was not recognized.');
  expect(await finger.isDisabled()).toBe(true);
  await look('refused finger');

  await signOn(customer.password);
  await openMenu('Touch ID sensor');
  await isOn.click();
  await look('password');
  await enter({ Password: customer.password });
  await press('Continue');
  await expect.poll(() => page.evaluate('localStorage.removedUserIdListArray')).toBe('["demo"]');
  expect(await isOn.isChecked()).toBe(false);
  expect(complaints).toEqual([]);
});

it('takes the new password from the next sign-on on', async () => {
  const { page, complaints } = journey;
  const save = page.getByRole('button', { name: 'Save' });
  await signOn(customer.password);
  await press('No');
  await openMenu('Change password');
  await enter({ 'Current password': customer.password, 'New password': 'harbour' });
  await read('Use at least 8 characters.');
  await enter({ 'New password': 'harbour-lights-7', 'New password again': 'harbour-light-7' });
  await page.keyboard.press('Tab');
  await read('The two passwords are not the same.');
  expect(await save.isDisabled()).toBe(true);
  await look('new password');
  await enter({ 'New password again': 'harbour-lights-7' });
  // Hurried fingers tap twice; the bank takes this step once.
  await save.dblclick();
  await read('Your new password is saved.');
  await look('password changed');
  await press('Done');

  await signOff();
  await enter({ 'User ID': customer.userId });
  await signOn('harbour-lights-7');
  expect(complaints).toEqual([]);
});

it('lets nobody in whose password has run out before he has chosen another', async () => {
  await enter({ 'User ID': 'demo-renew', Password: customer.password });
  await press('Sign On');
  await read('Your password has run out.');
  await enter({ Password: 'harbour-lights-7', 'Password again': 'harbour-lights-7' });
  await look('password run out');
  await press('Save');
  await read('Your new password is saved.');
  await press('Sign on');
  await signOn('harbour-lights-7');
});
