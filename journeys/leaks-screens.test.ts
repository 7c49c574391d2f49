/*
 * Takes one customer through the catalogue's routes and then through the legacy menu, and searches
 * for his traces at the end.
 */
import { it } from 'vitest';
import { readCatalogue } from '#tools/catalogue';
import { chooseInLegacyMenu, page, press, settle } from './support/journey';
import { begin, comeIn, expectForgotten, see, showLegacyHome } from './support/traces';

it('forgets a customer who has seen every screen and legacy page', { timeout: 600_000 }, async () => {
  const [customer] = await begin('CO_HYBRID', 'shared');
  await comeIn(customer);
  await see(Object.values(await readCatalogue()).flatMap(({ routes = [] }) => routes));
  await showLegacyHome(customer);
  await press('Menu');
  // The texts are collected once, beforehand: the legacy home is shown anew for each row, and the
  // row is then found again by its text.
  const rows = await page.locator('#kettro-navigationMenu [data-url]').allInnerTexts();
  await page.keyboard.press('Escape');
  for (const row of rows) {
    await showLegacyHome(customer);
    await chooseInLegacyMenu(row);
    await settle();
    // The phone asks before it leaves the app for another site.
    await page.keyboard.press('Escape');
  }
  await expectForgotten(customer, 'every screen');
});
