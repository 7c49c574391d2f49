/** The shapes of pages, on a whole feature among the trial pages. Those in `src/domains` have journeys of their own. */
import { expect, it } from 'vitest';
import {
  complaints,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  press,
  read,
  start,
  tap,
  title,
} from '../support/journey';

/**
 * A name given as a string matches any part of a button's name, so a few words find a whole row.
 * Of several matches, the last is tapped.
 */
const choose = (row: string) => tap(page.getByRole('button', { name: row }).last());

it('changes a transfer limit behind a step-up, and shows the new one', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_LIMITMANAGE');
  await read('Payees abroad');
  await look('limits');
  await choose('Other local banks');
  await fill({ 'New daily limit': '4000' });
  // 4000 is turned down while the customer is still typing, before Save. The next fill replaces it
  // in the same field.
  await read("This can't be less than your FAST limit.");
  await fill({ 'New daily limit': '75000' });
  await look('edit');
  await press('Save');
  await press('Yes, confirm');
  await giveCodeByMessage();
  await read('Other local banks: up to SGD 75,000 a day.');
  await look('changed');
  await press('Done');
  await title('Manage transfer limits').waitFor();
  // Read from the list of limits, so the new value has to show there and not just in the message
  // of success.
  await read('SGD 75,000');
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});
