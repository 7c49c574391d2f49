/*
 * Shows one customer the pages of the whole catalogue within a single session, and searches for
 * his traces after the last. Catalogue entries without pages add nothing.
 */
import { it } from 'vitest';
import { readCatalogue } from '#tools/catalogue';
import { begin, comeIn, expectForgotten, see } from './support/traces';

it('forgets a customer who has seen every design-system page', { timeout: 900_000 }, async () => {
  const [customer] = await begin('CO_HYBRID', 'shared');
  await comeIn(customer);
  const pages = Object.values(await readCatalogue()).flatMap(({ pages = [] }) => pages);
  await see(pages.map((id) => `lumora?layoutId=${id}&dynamicLayout=all`));
  await expectForgotten(customer, 'every page');
});
