/** A signed-on customer in the legacy pages: from his accounts through the menu to the sign-off. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { barriers } from '../support/accessibility';
import { openLegacyHome } from '../support/legacy-home';
import { type Journey, picture, startJourney } from '../support/phone';

let journey: Journey;
beforeEach(async () => {
  journey = await startJourney({ signedOn: true });
  await openLegacyHome(journey);
});
afterEach(() => journey.end());

it('shows the accounts, and signs the customer off at the bank', async () => {
  const { page, complaints } = journey;
  expect(await page.getByRole('listitem').count()).toBe(4);
  expect(await barriers(page)).toEqual([]);
  await picture(page, 'legacy home');

  await page.getByRole('button', { name: 'Menu' }).click();
  await picture(page, 'legacy menu');
  await page.getByRole('button', { name: 'Sign off' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Sign off' }).click();
  await page.locator('#kettro-SignOn').waitFor({ state: 'attached' });

  expect(complaints).toEqual([]);
  const reply = await page.evaluate('KT.refreshConfig.asRefreshAjax()');
  expect(reply).toMatchObject({ errorCode: 'SIGN_ON_REQUIRED' });
  expect(await page.evaluate('KT.angCustProfile')).toBeUndefined();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});

it('ends the session here, too, when the bank no longer knows it', async () => {
  const { page } = journey;
  await page.context().clearCookies();
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Change password' }).click();
  await page.getByRole('dialog').getByText('You are signed off').waitFor();
  expect(await page.getByText('Robin Sample').count()).toBe(0);
});
