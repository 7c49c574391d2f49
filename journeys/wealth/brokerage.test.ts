/** Customers see what their securities accounts are worth, and what shares cost on each market. */
import { afterEach, expect, it } from 'vitest';
import {
  choose,
  complaints,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  title,
} from '../support/journey';

afterEach(() => expect(complaints).toEqual([]));

it('keeps the chosen account and market from one page to the next', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Securities accounts');
  await title('Account Information').waitFor();
  await read('Shares, Hong Kong');
  await lookAtBothSizes('a securities account');
  await choose('Securities account', /Joint/);
  await read('Shares, United States');
  await page.getByText('Shares, Hong Kong').waitFor({ state: 'detached' });

  await press('Account Information');
  await page.getByRole('dialog').getByRole('button', { name: 'Watchlist' }).click();
  await title('Watchlist').waitFor();
  // One market: there is nothing to choose.
  expect(await page.getByRole('combobox', { name: 'Market' }).isDisabled()).toBe(true);
  await choose('Securities account', /^Investment/);
  await choose('Market', 'Hong Kong');
  await read('Harbour Ferries');
  // It is traded there, but stands on none of his lists.
  expect(await page.getByText('Lantern Bay Toys').count()).toBe(0);
  await look('a watch list');
  await choose('Watchlist', 'Power');
  await page.getByText('Harbour Ferries').waitFor({ state: 'detached' });
  await choose('Watchlist', 'Harbour');
  await read('Harbour Ferries');
});
