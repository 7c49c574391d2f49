/** A new PIN for paying online. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  field,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  press,
  read,
  sent,
  start,
  title,
  type,
  unexpected,
} from '../support/journey';

it('sets a PIN that is not easy to guess', async () => {
  await start({ customer: 'demo' });
  await open('?link=LUMORA_ONLINEPIN');
  await title('PIN for online payments').waitFor();
  await type({ 'New PIN': '123456', 'New PIN again': '123457' });
  // Leaves the second field, after which the difference in the last digit, 6 against 7, is told.
  await field('New PIN').focus();
  await read('The two PINs differ.');
  await look('two PINs');
  await fill({ 'New PIN again': '123456' });
  await press('Confirm');
  await giveCodeByMessage();
  // The two now agree, and the PIN is turned down after the code: it has gone to the bank, and is
  // the first of the 2 requests counted below.
  await read('This PIN is easy to guess. Please choose another one.');
  await look('refused');
  await press('Close');
  await fill({ 'New PIN': '482652' });
  // The new PIN stands against the old repetition, 482652 against 123456, so the button stays shut
  // until both agree.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await fill({ 'New PIN again': '482652' });
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your new PIN is set').waitFor();
  await look('done');
  expect(sent('3DsPinSet')).toBe(2);
  await press('Done');
  // Either of the two may be there, and first() is needed because Playwright refuses to wait on a
  // locator that matches both.
  await homeSheet()
    .or(page.getByRole('heading', { name: 'Robin Sample' }))
    .first()
    .waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it("doesn't say that the old PIN holds where the bank may have set the new one", async () => {
  await start({ customer: 'demo' });
  await open('?link=LUMORA_ONLINEPIN');
  await fill({ 'New PIN': '482652', 'New PIN again': '482652' });
  // The outcome stays open for the program, so its message must not promise that the old PIN still
  // works.
  bank.trouble('eCommercePinSetUp/CreateIssuedDeviceAllocation3DsPinSet', 'cut');
  await press('Confirm');
  await giveCodeByMessage();
  await read('Please try the new PIN with your next payment.');
});

it('offers no PIN to whoever has no debit card', async () => {
  await start({ customer: 'demo-cards' });
  await open('?link=LUMORA_ONLINEPIN');
  await title('You have no debit card').waitFor();
  await look('no debit card');
});

it('offers no PIN while no debit card can pay online', async () => {
  await start({ customer: 'demo-accounts' });
  // Done before the program opens, so it finds cards that exist but are locked; that is told in
  // other words than having none.
  for (const card of bank.customer('demo-accounts').books.debitCards) card.status = 'locked';
  await open('?link=LUMORA_ONLINEPIN');
  await title('No debit card of yours can pay online now').waitFor();
  await look('no card in use');
});
