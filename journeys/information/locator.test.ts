/** Cash machines and branches on a map and in a list. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  lastRow,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * The phone reports this position, and the list is expected to show a distance of 0.00 KM, so one
 * of the bank's places has to lie on it.
 */
const harbour = { latitude: 1.2839, longitude: 103.8515 };

it('finds a branch in the list and on the map', async () => {
  await start({
    market: 'SG',
    customer: 'demo',
    phone: { geolocation: harbour, permissions: ['geolocation'] },
  });
  await open();
  await button("Phone's home").waitFor();
  // The list is asked for as the page opens, so the fault must be in place before the customer
  // goes there.
  bank.trouble('atmLocator/getLocations', 'fault');
  await takeWay('Cash machines and branches');
  await press('Try again');
  await title('ATM/Branch\u00a0Locations').waitFor();
  await read('University library');
  await read('0.00 KM');
  await look('all');
  // The University library leaves the list under Branches and returns under All. The test waits
  // for it to go, as the filter may take a moment.
  await tap(page.getByText('Branches', { exact: true }));
  await page.getByText('University library').waitFor({ state: 'hidden' });
  await look('branches');
  await press('All');
  await read('University library');
  await press('Branches');
  await page.getByText('University library').waitFor({ state: 'hidden' });
  await tap(lastRow(/Old Market branch/));
  await title('Location').waitFor();
  await read('41 Old Market, Mondays to Saturdays, 9 to 18');
  await look('branch');
  await press('Back');
  // The row has to be back before the count, which does not wait. That the library is still
  // missing shows that the filter outlives a look at one branch.
  await lastRow(/Old Market branch/).waitFor();
  expect(await page.getByText('University library').count()).toBe(0);

  // The branch and its machine have one place.
  await tap(page.getByRole('button', { name: 'Harbour branch', exact: true }).first());
  await title('Location').waitFor();
  await read('Harbour branch, hall');
  // The page is made narrow only now, so that the picture shows the marker on a small phone
  // without changing the steps before.
  await page.setViewportSize({ width: 320, height: 640 });
  await look('marker');
  // The pattern covers the failure that the test has caused itself; whatever else was complained
  // of still fails it.
  expect(unexpected(/500/)).toEqual([]);
});
