/** The phone tells customers of offers near them, for as long as they want to hear of them. */
import { afterEach, expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  openLegacyHome,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

// The check runs after each test here. A test that causes a complaint on purpose has to take it
// out of the list itself before it ends.
afterEach(() => expect(complaints).toEqual([]));

/**
 * Hidden buttons are left out, so a page that stays in the document behind another one can't
 * satisfy a search or raise a count.
 */
const offer = (name: RegExp) => page.getByRole('button', { name }).filter({ visible: true });
const toggle = () => page.getByRole('switch', { name: 'Tell me of offers near me' });

it('shows what the phone finds, until the customer has had enough', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await takeWay('Nearby offers');
  await title('Nearby offers').waitFor();
  // The start of the app has enrolled him.
  expect(await toggle().isChecked()).toBe(true);
  // This must come before the walk: without shopping among the wishes, Summit Sports has to stay
  // out of the list, while Juniper Coffee still appears.
  await page.getByRole('checkbox', { name: 'Shopping' }).uncheck();
  await lookAtBothSizes('settings');

  await takeWay('Walk past some shops');
  await title('Latest offers near you').waitFor();
  // A count doesn't wait. The title above has to be there first, or 0 would prove nothing.
  expect(await offer(/Summit Sports/).count()).toBe(0);
  await lookAtBothSizes('offers');
  await tap(offer(/Juniper Coffee/));
  await read('The second cup for half the price', dialog());
  await press('Close');
  await press('Back');
  await read(/^Hello, /);

  await takeWay('Nearby offers');
  await press('Latest offers near you');
  await offer(/Juniper Coffee/).waitFor();
  await press('Back');
  expect(await page.getByRole('checkbox', { name: 'Shopping' }).isChecked()).toBe(false);
  await page.evaluate(() => {
    const { native_disableLBO: disable } = window;
    window.native_disableLBO = () => {
      window.native_disableLBO = disable;
      window.lboDisabledCallBack?.({ isLBODeRegistered: 'false' });
    };
  });
  await tap(toggle());
  await read('Your phone still looks for offers near you. Please try again.');
  // The switch must show what the phone really does, not what the customer asked for.
  expect(await toggle().isChecked()).toBe(true);
  await tap(toggle());
  await title('Offers that I want to hear of').waitFor({ state: 'hidden' });
  await look('switched off');

  // The page gets the phone's answer directly, with no question before it. If the callback weren't
  // there, the call would do nothing and the next read would fail.
  await page.evaluate(() => window.validationCheckCallBack?.({ isLocationTurnedOn: 'false' }));
  await read(/Please turn on its location services/, dialog());
  await press('OK');

  // Nor does the next start enrol him again.
  await openLegacyHome();
  await takeWay('Nearby offers');
  await title('Nearby offers').waitFor();
  expect(await toggle().isChecked()).toBe(false);
  await press("Phone's home");
  await homeSheet().getByRole('button', { name: 'Nearby offers' }).waitFor();
  // Once he has switched the offers off, the phone has no walk to propose. The sheet is awaited
  // first, because this count doesn't wait either.
  expect(await button('Walk past some shops').count()).toBe(0);
});

// Summit Sports does appear here, since a visitor in this journey has ruled out no kind of shop.
it('shows visitors what the phone finds, too', async () => {
  await start();
  await open();
  await button('Sign on').waitFor();
  await takeWay('Walk past some shops');
  await offer(/Summit Sports/).waitFor();
  await press('Back');
  await button('Offers and branches').waitFor();
  // The legacy pages have asked the bank who is there.
  complaints.splice(0, 1);
});

// Going back, and closing the message after a refused offer page, must both end at the phone's own
// home.
it('leaves nobody on an empty page where the phone has a home of its own', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  await takeWay('Nearby offers');
  await title('Nearby offers').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  bank.trouble('offerpage', 'refusal');
  await takeWay('Walk past some shops');
  await press('OK');
  await homeSheet().waitFor();
});
