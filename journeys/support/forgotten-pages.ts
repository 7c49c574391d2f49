import { it } from 'vitest';
import { readCatalogue } from '#tools/catalogue';
import { begin, comeIn, expectForgotten, see } from './traces';

/** Those of the features of some areas, or of what stands outside of all: one customer sees them all. */
export function forgetAfterPagesOf(isHere: (area: string) => boolean): void {
  it('forgets a customer who has seen every design-system page', { timeout: 900_000 }, async () => {
    const [customer] = await begin('CO_HYBRID', 'shared');
    await comeIn(customer);
    const pages = Object.entries(await readCatalogue()).flatMap(([file, { pages: ids = [] }]) =>
      isHere(file.split('/').at(-3) ?? '') ? ids : [],
    );
    await see(pages.map((id) => `lumora?layoutId=${id}&dynamicLayout=all`));
    await expectForgotten(customer, 'every page');
  });
}
