/** A signed-on customer in the legacy pages: from his accounts through the menu to the sign-off. */
import { beforeEach, expect, it } from 'vitest';
import {
  chooseInLegacyMenu,
  complaints,
  dialog,
  look,
  openLegacyHome,
  page,
  press,
  start,
} from '../support/journey';

beforeEach(async () => {
  await start({ signedOn: true });
  await openLegacyHome();
});

it('shows the accounts, and signs the customer off at the bank', async () => {
  expect(await page.getByRole('listitem').count()).toBe(7);
  await look('home');

  await press('Menu');
  await look('menu');
  await press('Sign off');
  await dialog().getByRole('button', { name: 'Sign off' }).click();
  await page.locator('#kettro-SignOn').waitFor({ state: 'attached' });

  expect(complaints).toEqual([]);
  const reply = await page.evaluate('KT.refreshConfig.asRefreshAjax()');
  expect(reply).toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
  expect(await page.evaluate('KT.angCustProfile')).toBeUndefined();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});

it('ends the session here, too, when the bank no longer knows it', async () => {
  await page.context().clearCookies();
  await chooseInLegacyMenu('Change password');
  await dialog().getByText('You are signed off').waitFor();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});
