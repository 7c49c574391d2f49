/** A signed-on customer between the container and the legacy pages: what one side knows, the other knows, too. */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import { type Journey, startJourney } from './support/phone';

let journey: Journey;
beforeEach(async () => (journey = await startJourney()));
afterEach(() => journey.end());

const button = (name: string) => journey.page.getByRole('button', { name, exact: true });
const field = (name: string) => journey.page.getByRole('textbox', { name, exact: true });
const inContainer = () => journey.page.getByRole('heading', { name: 'Robin Sample' }).waitFor();
const inLegacyPages = () => journey.page.getByText('Hello, Robin Sample').waitFor();

async function signOn(): Promise<void> {
  await button('Sign on').click();
  await field('User ID').fill(customer.userId);
  await field('Password').fill(customer.password);
  await journey.page.keyboard.press('Enter');
  await inContainer();
}

it('lets the customer pass both ways, and a sign-off on either side ends both', async () => {
  const { page, address, complaints } = journey;
  await page.goto(address);
  await signOn();
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await inLegacyPages();
  await page.goBack();
  await inContainer();
  await page.goForward();
  await inLegacyPages();
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await inContainer();
  await page.goBack();
  await inLegacyPages();
  await page.goForward();
  await inContainer();

  await page.evaluate('void KT.getR47Flow().backFromR47FlowV2()');
  await inLegacyPages();
  await button('Menu').click();
  await button('Sign off').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Sign off' }).click();
  await page.locator('#kettro-SignOn').waitFor({ state: 'attached' });
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await page.getByRole('heading', { name: 'Please sign on again' }).waitFor();

  await signOn();
  await button('Sign off').click();
  await field('User ID').waitFor();
  expect(complaints).toEqual([]);
  expect(await page.evaluate('KT.refreshConfig.asRefreshAjax()')).toMatchObject({
    errorCode: 'SIGN_ON_REQUIRED',
  });
  expect(await page.evaluate('KT.getSessionEnabled()')).toBe(false);
});

it('opens the legacy screen that a page of the container names, and comes back', async () => {
  const { page, address, complaints } = journey;
  await page.goto(address);
  await signOn();
  await page.evaluate(() =>
    document.dispatchEvent(
      new CustomEvent('kt:navigate', { detail: { isFromLumora: true, screen: 'DUDIVEZO', loadE2E: true } }),
    ),
  );
  await page.getByRole('heading', { name: 'DudiVezo' }).waitFor();
  await page.evaluate("KT.presignon.lumoraDeepLinkFromKT('accounts')");
  await button('Back').click();
  await inContainer();
  expect(complaints).toEqual([]);
});

it('follows a deep link once the customer has signed on', async () => {
  const { page, address } = journey;
  await page.goto(`${address}QVRWEB/ktcoreindex#DP-DUDIVEZO`);
  await field('User ID').fill(customer.userId);
  await field('Password').fill(customer.password);
  await button('Sign On').click();
  await page.getByRole('heading', { name: 'DudiVezo' }).waitFor();
});
