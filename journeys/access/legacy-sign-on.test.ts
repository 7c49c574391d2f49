/** A customer signs on in the legacy pages, is remembered, and comes back. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import { barriers } from '../support/accessibility';
import { changeRules } from '../support/market';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
beforeEach(async () => (journey = await startJourney()));
afterEach(() => journey.end());

it('signs a customer on by password, and knows him the next time', async () => {
  const { page, address, complaints } = journey;
  const userId = page.getByRole('textbox', { name: 'User ID' });
  const password = page.getByRole('textbox', { name: 'Password' });
  const dialog = page.getByRole('dialog');
  const signOn = async (secret: string) => {
    await password.fill(secret);
    await page.keyboard.press('Enter');
  };
  const look = async (name: string) => {
    await picture(page, `legacy sign-on, ${name}`);
    expect(await barriers(page)).toEqual([]);
  };

  await page.goto(`${address}QVRWEB/ktcoreindex#signon`);
  await userId.fill(customer.userIdInUse);
  await page.getByLabel('Remember User ID').check();
  await signOn('not-mine');
  await page.getByRole('alert').getByText('not recognized').waitFor();
  await look('wrong password');

  await signOn(customer.password);
  await dialog.getByText('Do you want to continue here?').waitFor();
  await look('other session');
  await dialog.getByRole('button', { name: 'Continue here' }).click();
  await page.getByText('Hello, Robin Sample').waitFor();
  expect(await page.evaluate('[sessionStorage.appMode, KT.getSessionEnabled()]')).toEqual(['3', true]);
  // He would rather not sign on with his finger.
  await dialog.getByRole('button', { name: 'No' }).click();

  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Sign off' }).click();
  await dialog.getByRole('button', { name: 'Sign off' }).click();
  await userId.waitFor();
  expect(await userId.inputValue()).toBe('de•••••••se');
  await look('remembered');

  await userId.fill(customer.userId);
  await signOn(customer.password);
  await page.getByText('Hello, Robin Sample').waitFor();
  await page.evaluate('KT.globalNav.signoffCall()');
  await page.getByRole('button', { name: 'Choose a user ID' }).click();
  await page.getByRole('button', { name: 'd••o', exact: true }).waitFor();
  await look('user ids');
  await page.getByRole('button', { name: 'de•••••••se', exact: true }).click();
  await signOn(customer.password);
  await page.getByText('Hello, Robin Sample').waitFor();
  expect(complaints).toEqual([]);
});

it('asks for the access key once the bank knows the customer number, where the market wants it so', async () => {
  const { page, address, complaints } = journey;
  await changeRules(page, { halvaroSplitSignon: 'true' });
  await page.goto(`${address}QVRWEB/ktcoreindex#signon`);
  const number = page.getByRole('textbox', { name: 'Customer Number' });
  await number.fill('1');
  await page.keyboard.press('Enter');
  await page.getByRole('alert').getByText("We don't know this customer number.").waitFor();
  await number.fill('1002026');
  await page.keyboard.press('Enter');
  await page.getByText('R•••• S•••••').waitFor();
  await page.getByRole('textbox', { name: 'Access Key' }).fill(customer.password);
  await picture(page, 'legacy sign-on, access key');
  expect(await barriers(page)).toEqual([]);
  await page.keyboard.press('Enter');
  await page.getByText('Hello, Robin Sample').waitFor();
  expect(complaints).toEqual([]);
});
