/** Customers and visitors look through the offers of the bank's partners, by list, category and map. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  look,
  lookAtBothSizes,
  open,
  openLegacySignOn,
  page,
  press,
  read,
  row,
  start,
  tab,
  takeWay,
  tap,
  title,
  turnTo,
} from '../support/journey';

// This runs after both journeys, and the list must be empty by then. A journey that provokes an
// entry on purpose has to clear it itself, as the first one does after blocking the map's script.
afterEach(() => expect(complaints).toEqual([]));

/**
 * The position the first journey's phone reports, together with the permission to read it. The
 * second journey passes neither, which is what brings up its notice of denied access.
 */
const harbour = { latitude: 55.7522, longitude: 37.6156 };

it('finds an offer by list, by map and by category', async () => {
  await start({ signedOn: true, phone: { geolocation: harbour, permissions: ['geolocation'] } });
  await open();
  await takeWay('Special offers');
  await title('Special offers').waitFor();
  await lookAtBothSizes('offers');
  await press('Show more offers: In-store');
  await row(/Night Owl/).waitFor();
  // Pressing the button for more rows must leave the focus on this row, so that whoever uses a
  // keyboard or a screen reader reads on from there.
  expect(await row(/Corner Bakery/).evaluate((one) => one === document.activeElement)).toBe(true);
  await tap(row(/Green Bowl/));
  await read('BOWL2');
  await lookAtBothSizes('an offer');
  await press('Back');

  await turnTo('Shopping');
  // Without its script the map can't be drawn, so a message has to stand in its place. The block
  // is taken off before the second try, which then finds the map.
  await page.route('**/maps/script.js*', (route) => route.abort());
  await press('Map');
  await read("The map can't be shown at the moment.");
  await look('no map');
  await page.unroute('**/maps/script.js*');
  // The blocked request may have left its complaint. The array is emptied in place because an
  // imported name can't be assigned anew, and the check after the test reads this same array.
  complaints.length = 0;
  await press('Map');
  await press('Summit Sports');
  await read('18 Harbour Road');
  await press('Back');
  await lookAtBothSizes('a map');
  await turnTo('Travel');
  await read('All Travel offers are online. The list has them.');

  // One refusal is set for the search: the first press ends in an alert, and the same press again
  // must reach the categories.
  bank.trouble('splOffers-search', 'refusal');
  await press('Browse by category');
  await page.getByRole('alert').filter({ visible: true }).first().waitFor();
  await press('Browse by category');
  await title('Browse by category').waitFor();
  await lookAtBothSizes('categories');
  await press('Books');
  await title('Books').waitFor();
  await press('Map');
  await button('Page One Books').waitFor();
  expect(await tab('Travel').isVisible()).toBe(false);
  await press('List');
  await look('a category');
  await press('Back');
  await press('Cinemas');
  await read('Currently there are no Cinemas In-Store and Online Offers available');
  await press('Map');
  await look('a map without offers');
  // Each title is awaited before the next press, in the reverse order of the way in, so a step too
  // many or too few shows up.
  for (const shown of ['Cinemas', 'Browse by category', 'Special offers']) {
    await press('Back');
    await title(shown).waitFor();
  }
  // The map from which he went to the categories has its tabs again, and the list the same one.
  await read('All Travel offers are online. The list has them.');
  await press('List');
  await row(/Hotel Miramar/).waitFor();
  await press('Back');
  await read(/^Hello, /);
});

it('shows visitors the list where nobody knows the position, or has the map', async () => {
  await start();
  await openLegacySignOn();
  await press('Offers and branches');
  await answer('Special offers');
  await press('Map');
  await read('Location Access is Denied', dialog());
  await look('no position');
  await press('Ok');
  await press('Back');
  await button('Offers and branches').waitFor();
});
