/** Everybody can look at what the bank offers, filter it, and compare a few products. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  answerFirst,
  button,
  chooseInLegacyMenu,
  complaints,
  look,
  lookAtBothSizes,
  openLegacyHome,
  openLegacySignOn,
  page,
  press,
  read,
  row,
  start,
  tap,
  title,
  turnTo,
} from '../support/journey';

// Runs after each test, so one that causes trouble on purpose has to empty the list itself.
afterEach(() => expect(complaints).toEqual([]));

/**
 * Places count from 0 among the boxes on show, so the same place can mean another product once a
 * filter is on.
 */
const compared = (place: number) => page.getByRole('checkbox', { name: 'Compare' }).nth(place);

it('leads a visitor from categories to products and their comparison', async () => {
  await start({ market: 'RU' });
  await openLegacySignOn();
  await press('Offers and branches');
  await answer('Products and services');
  await title('Products and services').waitFor();
  await look('categories');
  // The category is asked for three times: with a failing answer, without a connection, and in
  // earnest. Each failure must leave the button fit for another try.
  await answerFirst(/productandservices/, (route) => route.fulfill({ status: 500 }));
  await press('Credit cards');
  await press('OK');
  await page.context().setOffline(true);
  await press('Credit cards');
  // The \s also accepts a no-break space between the words.
  await read(/^No\sinternet connection/);
  await page.context().setOffline(false);
  // Drops the complaints that the two provoked failures may have left. The array is emptied in
  // place, since an import cannot be assigned to.
  complaints.length = 0;
  await press('Credit cards');
  await row(/Travel Card/).waitFor();
  await lookAtBothSizes('a list of products');
  await compared(1).check();
  await press('Filter');
  await page.getByLabel('Costs nothing').check();
  await page.getByLabel('Free abroad').check();
  await look('a filter');
  await press('Show what fits');
  await read('Filtered by Costs nothing, Free abroad');
  // count does not wait, so the line that names the filter has to be read first.
  expect(await row(/Platinum Card/).count()).toBe(0);
  // What he compares may be hidden by the filter.
  await page.getByRole('checkbox', { name: 'Compare' }).check();
  await press('Compare 2 products');
  expect(await button('Previous').isDisabled()).toBe(true);
  await press('Next');
  await read('Free', page.locator('.facts').filter({ visible: true }));
  await turnTo('Platinum Card');
  await read('The price of a dinner');
  await lookAtBothSizes('a comparison');
  await press('Back');
  await press('Show all');
  await tap(row(/Platinum Card/));
  await read('You take a guest along to the lounge.');
  await look('a product');
  await press('Compare 2 products');
  await title('Comparison').waitFor();
  await press('Back');
  await read('You take a guest along to the lounge.');
  await press('Ask us about it');
  await title('Write to us').waitFor();
  await press('Back');
  await read('The price of a dinner');
  await press('Back');
  // In the full list only place 1 was ticked, so the tick at place 2 is the one made under the
  // filter. It has outlasted the comparison and the visit to the product.
  expect(await compared(2).isChecked()).toBe(true);
  await press('Back');
  await press('Accounts');
  // Another category starts without the ticks made among the cards.
  await button('Tick two or more to compare them.').waitFor();
});

it('leads a customer from the menu to investments', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Investment products');
  await title('Investments').waitFor();
  // There is no category to go back to.
  await button('Menu').waitFor();
  await press('Filter');
  await page.getByLabel('Low').check();
  await page.getByLabel('Medium').check();
  // Low was ticked a moment ago, so ticking Medium must have released it: the two exclude each
  // other.
  expect(await page.getByLabel('Low').isChecked()).toBe(false);
  await press('Show what fits');
  await tap(row(/Funds/));
  await read('Within days');
});
