import type { Journey } from './phone';

/** Takes a signed-on customer to the first of the legacy pages. */
export async function openLegacyHome({ page, address }: Journey): Promise<void> {
  await page.goto(address);
  await page.locator('app :is(h1, h2)').filter({ visible: true }).first().waitFor();
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await page.getByText('Hello, Robin Sample').waitFor();
}
