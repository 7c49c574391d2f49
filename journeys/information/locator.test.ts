/** Cash machines and branches on a map and in a list, and the bank's house in the UK. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const harbour = { latitude: 1.2839, longitude: 103.8515 };
const row = (name: RegExp) => page.getByRole('button', { name }).last();

it('finds a branch in the list and on the map', async () => {
  await start({
    market: 'SG',
    customer: 'demo',
    phone: { geolocation: harbour, permissions: ['geolocation'] },
  });
  await open();
  await button("Phone's home").waitFor();
  bank.trouble('atmLocator/getLocations', 'fault');
  await takeWay('Cash machines and branches');
  await press('Try again');
  await title('ATM/Branch\u00a0Locations').waitFor();
  await read('University library');
  await read('0.00 KM');
  await look('all');
  await tap(page.getByText('Branches', { exact: true }));
  await page.getByText('University library').waitFor({ state: 'hidden' });
  await look('branches');
  await tap(row(/Old Market branch/));
  await title('Location').waitFor();
  await read('41 Old Market, Mondays to Saturdays, 10 to 18');
  await look('branch');
  await press('Back');

  // The branch and its machine have one place.
  await tap(page.getByRole('button', { name: 'Harbour branch', exact: true }).first());
  await title('Location').waitFor();
  await read('Harbour branch, hall');
  await page.setViewportSize({ width: 320, height: 640 });
  await look('marker');
  expect(complaints.filter((line) => !line.includes('500'))).toEqual([]);
});

it('has the numbers of the house in the UK', async () => {
  await start({ signedOn: true });
  await open();
  await button("Phone's home").waitFor();
  await takeWay('Help in the UK');
  await title('Get In Touch').waitFor();
  await look('uk menu');
  await tap(row(/Zorv Uk/));
  await page.getByRole('link', { name: '0808 157 0142' }).waitFor();
  await title('Zorv UK Phone Numbers').waitFor();
  await look('uk numbers');
  await press('Back');
  await tap(row(/Zorv Sandrevel/));
  await page.getByRole('link', { name: '+0 800 000 000' }).waitFor();
  expect(complaints).toEqual([]);
});
