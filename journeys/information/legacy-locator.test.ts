/** Customers find branches and cash machines near them, or near a place that they name. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  complaints,
  fill,
  look,
  lookAtBothSizes,
  open,
  openLegacySignOn,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  turnTo,
} from '../support/journey';

// This check holds for every test here, so a test that provokes a complaint must take it off the
// list before it ends.
afterEach(() => expect(complaints).toEqual([]));

/**
 * Both route and unroute use this pattern. They have to be given the same one, or the block on the
 * map script would stay in place.
 */
const mapScript = '**/maps/script.js?*';
const harbour = { latitude: 55.7522, longitude: 37.6156 };

it('shows what is near on a map and in a list', async () => {
  await start({ customer: 'demo', phone: { geolocation: harbour, permissions: ['geolocation'] } });
  await open();
  await takeWay('Find a branch');
  await title('Location Search').waitFor();
  await lookAtBothSizes('a search for places');
  // The script has to be blocked before the search, because the search opens the page with the
  // map.
  await page.route(mapScript, (route) => route.fulfill({ status: 404 }));
  await press('Search Nearby');
  await title('Near you').waitFor();
  await read(/The map cannot be shown/);
  await look('places without a map');
  await page.unroute(mapScript);
  // splice(0) hands over the complaints and empties the list at once. The failure that the test
  // has caused is checked here and does not reach the check after the test.
  expect(complaints.splice(0).join()).toContain('/maps/script.js');
  // With the block lifted, turning to the map has to load the script anew; one failure must not
  // settle the matter for the rest of the visit.
  await turnTo('Map');
  await page.getByRole('button', { name: 'Station Road' }).first().waitFor();
  await look('places on a map');
  await tap(row('Old Market branch'));
  await read('41 Old Market');
  await read(/^Velgrave.* Branch$/);
  await look('a branch');
  await press('Back');
  await turnTo('List');
  await look('places in a list');
  await press('Back');
  // Angle brackets are markup in HTML, so this tries whether the words travel through the search
  // as plain text.
  await fill({ 'Address, City or other keyword': 'college <lane>' });
  // The name matches any checkbox whose label contains the word, so there may be several. With all
  // of them cleared, Old Market branch has to drop out of the result.
  for (const kind of await page.getByRole('checkbox', { name: 'Branch' }).all()) await kind.uncheck();
  await press('Search');
  await title('Near University library').waitFor();
  await turnTo('List');
  await read('Harbour branch, hall');
  // count does not wait. The row read just before shows that the list has arrived, without which
  // zero would prove nothing.
  expect(await page.getByRole('button', { name: /Old Market branch/ }).count()).toBe(0);
});

it('says so where nobody knows the position', async () => {
  // No position is given to the phone here, so the nearby search can only explain itself, while
  // the search by words still answers.
  await start({ signedOn: true });
  await open();
  await takeWay('Find a branch');
  await press('Search Nearby');
  await read(/Location service is disabled/);
  await fill({ 'Address, City or other keyword': 'nowhere' });
  await press('Search');
  await read(/We do not know this place/);
});

it('is there for visitors, too', async () => {
  await start({ market: 'RU' });
  await openLegacySignOn();
  await press('Offers and branches');
  await answer('ATM/Branch Locations');
  await title('Location Search').waitFor();
  await press('Back');
  // Pressing the same button again shows that Back has led the visitor to the sign-on page.
  await press('Offers and branches');
});
