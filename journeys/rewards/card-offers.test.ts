/** Customers put the offers of shops on their cards, and say whether the app may look for those near them. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  choose,
  complaints,
  dialog,
  leaveOut,
  look,
  lookAtBothSizes,
  open,
  overhearForms,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * Serves as the phone's position. The nearest offer has to come out at 0,2 km from it.
 */
const harbour = { latitude: 55.7522, longitude: 37.6156 };

it('puts an offer near the customer on his card, with its code and its pass', async () => {
  // The browser is given both the position and the permission to tell it, so whether it is used
  // depends on the customer's consent in the app alone.
  await start({ signedOn: true, phone: { geolocation: harbour, permissions: ['geolocation'] } });
  await open();
  await takeWay('Offers for you');
  await title('Offers near you').waitFor();
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('consent');
  // The consent can't be saved at first. The alert has to leave the customer where he is, so that
  // pressing Continue again is enough.
  bank.trouble('offerSettings', 'refusal');
  await press('Continue');
  await page.getByRole('alert').filter({ visible: true }).first().waitFor();
  await press('Continue');
  await read('0,2 km');
  await lookAtBothSizes('list');

  await turnTo('Map');
  await look('map');
  await press('Trattoria Sole');
  await read('7 Old Market');
  await lookAtBothSizes('offer');
  await press('Show on map');
  await look('place');
  await press('Back');
  // The bank's yes has the code, and not that the offer is on the card.
  await leaveOut(/offers\/flow/, 'isTaken');
  // Earlier steps may have called the same address, so the count is compared with the one from
  // before and has to rise by exactly one for the double click.
  const before = sent('offers/flow');
  await button('Add to card').dblclick();
  await page.getByRole('img', { name: 'QR code of this offer' }).waitFor();
  expect(sent('offers/flow')).toBe(before + 1);
  await lookAtBothSizes('code');

  // Starts waiting before the press and is awaited after it; otherwise a quick download could be
  // over before anybody listens.
  const pass = page.waitForEvent('download');
  await press('Add to Apple Wallet');
  expect((await pass).suggestedFilename()).toBe('SOLE20.pkpass');
  // From here on the pass is answered with a server error, so this has to come after the download
  // that succeeds.
  await page.route('**/applePassDisplay.jws?*', (route) => route.fulfill({ status: 500 }));
  await press('Add to Apple Wallet');
  await read("The pass can't be had at the moment. Please try again later.");

  await press('Done');
  await read('On your card');
  await look('on the card');
  await press('Call the merchant');
  await read('+1 (555) 0142-77', dialog());
  await look('call');
  await press('Call');
  await press('Back');
  await press('Trattoria Sole');
  await read('On your card');
  await press('Back');
  await turnTo('List');
  await tap(row(/Trattoria Sole.*On your card/));
  bank.trouble('inappoffers', 'bare');
  await press('Remove from card');
  // The bank may give the code with the list only.
  bank.trouble('inappoffers', 'bare');
  await press('Add to card');
  await read('On your card');
  await press('Back');
  // Leaves the offer and opens it again from the list, because that is where the code may come
  // from.
  await tap(row(/Trattoria Sole.*On your card/));
  await button('Show QR code').waitFor();
  expect(unexpected(/applePassDisplay/)).toEqual([]);
});

it('neither asks nor tells where a customer is who has not allowed it', async () => {
  await start({ signedOn: true });
  await open();
  // Replaces the browser's own function before the offers are opened. A question for the position
  // is answered with a refusal and leaves a line on the console, which turns up among the
  // complaints. The replacement lasts until the page is loaded anew.
  await page.evaluate(() => {
    navigator.geolocation.getCurrentPosition = (_, refuse) => {
      console.error('Asked for the position');
      refuse?.({ message: 'He has said no' } as GeolocationPositionError);
    };
  });
  // Begins to listen before the first request for offers, so that none escapes the check for a
  // latitude below.
  const forms = await overhearForms();
  await takeWay('Offers for you');
  await title('Offers near you').waitFor();
  await press('Continue');
  await choose('Offers on', /Cashback Card/);
  await page.getByText('Hotel Miramar').waitFor({ state: 'detached' });
  await tap(row(/Summit Sports/));
  bank.trouble('inappoffers', 'lost');
  await press('Enrol');
  await read("We don't know whether this went through");
  await press('Ok');
  await read(/Hello/);

  // The phone has not forgotten his answer, and reminds him on another day.
  await page.evaluate(() => {
    const details = localStorage.getItem('offerUserDetail') ?? '';
    // The lookbehind leaves the key as it is and replaces just the digits and hyphens behind it,
    // so the answer looks as if given on an earlier day.
    localStorage.setItem('offerUserDetail', details.replace(/(?<=Location":")[\d-]+/, '2026-01-31'));
  });
  await takeWay('Offers for you');
  await choose('Offers on', /Cashback Card/);
  await row(/Summit Sports.*You are enrolled/).waitFor();
  await read(/Offers near you are switched off/);
  await look('list without location');
  // Proves that forms were overheard at all. Without it, the check for a latitude would also pass
  // on an empty list.
  expect(forms.some((form) => 'uuid' in form)).toBe(true);
  expect(forms.some((form) => 'latitude' in form)).toBe(false);

  await press('Location settings');
  expect(await button('Save').isDisabled()).toBe(true);
  await look('settings');
  // Has to stand before the box is ticked: up to here nobody may have asked for the position, and
  // from then on the question is expected.
  expect(unexpected(/OFR\/offers/)).toEqual([]);

  await tap(page.getByRole('checkbox'));
  await read(/Your phone doesn't tell us where you are/);
  expect(complaints.join()).toContain('Asked for the position');
  await press('Save');
  await title('Offers For You').waitFor();
});
