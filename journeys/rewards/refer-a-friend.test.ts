/** Friends get an address by the phone's own sheet, from customers who may refer them. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  dialog,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('shares an address for what the customer himself has', async () => {
  await start({ signedOn: true });
  await open();
  // Laid before the way is taken, because the page asks for the offers as it opens.
  bank.trouble('eMgm/getOffers', 'fault');
  await takeWay('Refer a friend');
  await read("We can't show what your friends get right now.");
  await press('Try again');
  await title('A loan for your friend').waitFor();
  await lookAtBothSizes('offers');
  await press('Refer a friend: A credit card for your friend');
  await read(/^I bank with Quenlo/, dialog());
  // The address has to carry eight characters that tell who refers, and the offer he pressed.
  await read(/join\?by=\w{8}&offer=EMGM_CC/, dialog());
  await lookAtBothSizes('shared');
  await answer('Close');

  // This time the offers are there, but the address for the friend doesn't come. The customer must
  // get a message, not a sheet with nothing to share.
  bank.trouble('eMgm/generateOfferUrl', 'unheard');
  await press('Refer your family: Somebody of your family');
  await title('This did not work').waitFor();
  await lookAtBothSizes('no address');
  await answer('Close');
  // This offer leads to a page in the phone's browser and not to the sheet for sharing.
  await press('See the programme: A friend with a company');
  await page.getByRole('dialog', { name: 'Browser' }).waitFor();
  expect(unexpected(/500|eMgm|getOffers/)).toEqual([]);
});

// The child can see the offers. It is the press on one of them that brings the refusal.
it('tells a child that this is for later', async () => {
  await start({ signedOn: true, customer: 'demo-child', market: 'SG' });
  await open();
  await takeWay('Profile and settings');
  await tapRow('Rewards');
  await tapRow('Refer a friend');
  await press('Refer a friend: An account for your friend');
  await title('This is not for you yet').waitFor();
  await lookAtBothSizes('not yet');
  await answer('Close');
  // Back leads to the page from which he came, not to the phone's home.
  await press('Back');
  await title('Rewards').waitFor();
  expect(unexpected()).toEqual([]);
});
