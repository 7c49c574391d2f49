/*
 * Opens the gift by its link, compares a card still on the way to it with one that has earned it,
 * and reads the terms, without complaints.
 */
import { expect, it } from 'vitest';
import {
  complaints,
  dialog,
  look,
  lookAtBothSizes,
  open,
  press,
  read,
  start,
  tapRow,
} from '../support/journey';

it('shows how far the customer is from his gift, and its terms', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_WELCOMEGIFT');
  await read('A suitcase for the cabin');
  await lookAtBothSizes('under way');
  // The first tap opens the choice of cards, the second picks another.
  await tapRow('Platinum Card');
  await tapRow('Cashback Card');
  await read('It is yours. It comes by post in two weeks.');
  await lookAtBothSizes('earned');
  await press('Terms and Conditions');
  await read('Cash, fees and instalments do not count.', dialog());
  await look('terms');
  expect(complaints).toEqual([]);
});
