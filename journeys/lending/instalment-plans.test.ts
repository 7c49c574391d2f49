/** Card purchases that are paid in instalments, in the legacy pages. */
import { expect, it } from 'vitest';
import {
  answer,
  answerFirst,
  bank,
  button,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  look,
  openLedger,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

/**
 * A function, so the field is looked up when a test asks for it, after start has run, and not
 * while the module loads.
 */
const accept = () => field('I have read the terms and accept them');

/**
 * Leaves the terms opened and closed again, which is what enables the box that accept finds. So
 * each test calls this before accept().check().
 */
async function readTerms(): Promise<void> {
  await press('Read the terms');
  await answer('Open');
  await press('Close');
}

it('books a plan for a part of a purchase, once its terms are read', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Instalment plans');
  await read('2 of 6 paid');
  await look('plans');
  await press('Pay in instalments');
  await tapRow(/^Platinum Card/);
  await page.getByRole('radio', { name: 'Summit Sports' }).first().check();
  expect(await button('Continue').isEnabled()).toBe(true);
  // What closes with its group is no longer chosen.
  await tap(page.getByText('Anywhere else'));
  // Joining the button with :disabled gives waitFor something to retry on until the button closes.
  // A single isEnabled() could still read the state from before the tap.
  await button('Continue').and(page.locator(':disabled')).waitFor();
  await page.getByRole('radio', { name: 'Trattoria Sole' }).first().check();
  await tap(field('Amount in instalments'));
  await fill({ 'Amount in instalments': '1.234,50' });
  await look('purchases');
  await press('Continue');

  await title('Confirm your plan').waitFor();
  expect(await accept().isDisabled()).toBe(true);
  // Cuts off the first request for the document, so that opening it fails and the box has to stay
  // disabled. Set before the terms are asked for; readTerms below then gets the document.
  await answerFirst('**/epp.pdf', (route) => route.abort());
  await press('Read the terms');
  await answer('Open');
  await press('OK');
  expect(await accept().isDisabled()).toBe(true);
  await readTerms();
  await accept().check();
  // Only the entered part is spread, and the plan costs something: 12 × 111,07 is 1.332,84, which
  // is 98,34 more than the 1.234,50 entered above.
  await tap(page.getByText('12 instalments of RUB 111,07'));
  // A wrong password must leave the page as it is: the second try fills in the password alone,
  // without choosing the plan or accepting the terms again.
  await fill({ 'Your password, to confirm': 'not this one' });
  await press('Confirm');
  await read('This is not your password.');
  await look('wrong password');
  await fill({ 'Your password, to confirm': bank.customer().password });
  await press('Confirm');
  await read('You now pay this purchase in instalments.');
  await look('booked');
  expect(bank.customer().books.plans.at(-1)).toMatchObject({ description: 'Trattoria Sole', months: 12 });
  // What is booked can't be gone back to.
  await press('Back');
  await read('Hello, Robin Sample');
  // The whole list is compared, so exactly one complaint may be there: the document request that
  // was aborted above. Any other noise in the console fails the test.
  expect(complaints).toEqual([expect.stringContaining('net::ERR_FAILED')]);
});

it('asks for a code where the market wants no password again', async () => {
  await start({ market: 'SG', signedOn: true });
  await page.goto(bank.address);
  await takeWay('Pay purchases in instalments');
  await read('With which card did you pay?');
  await tapRow(/^Platinum Card/);
  await page.getByRole('radio', { name: 'Summit Sports' }).first().check();
  await press('Continue');
  await readTerms();
  await accept().check();
  // count() doesn't wait, but the terms have just been accepted on this page, so it is there and a
  // zero means that it has no such field.
  expect(await field('Your password, to confirm').count()).toBe(0);
  await tap(button('Confirm'));
  await passStepUp(title('Instalment plans'));
  await read('You now pay this purchase in instalments.');
});

it("converts a purchase from the card's details, and never twice when the answer is lost", async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Platinum Card');
  await tap(page.locator('.transaction-row').filter({ hasText: 'Summit Sports' }).first());
  await press('Pay in instalments');
  await readTerms();
  await accept().check();
  await fill({ 'Your password, to confirm': bank.customer().password });
  // Set right before Confirm, so that the booking meets it and not an earlier call to the same
  // service.
  bank.trouble('eppService', 'lost');
  await press('Confirm');
  await read('if the purchase is among them, your plan is booked');
  await answer();
  await title('Transaction').waitFor();
  // The page can't know whether the plan was booked, so it has to take the button away. Were it
  // still there, the same purchase could be converted twice.
  await button('Pay in instalments').waitFor({ state: 'detached' });
});

it('books nothing while the bank answers with other plans', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Instalment plans');
  await read('2 of 6 paid');
  // That there is nothing to choose from has to be known.
  bank.trouble('eppService', 'bare');
  // The first press meets the bare answer and ends in a message. The trouble is used up by then,
  // so the second press gets the cards to choose from.
  await press('Pay in instalments');
  await answer();
  await press('Pay in instalments');
  await tapRow(/^Platinum Card/);
  await page.getByRole('radio', { name: 'Summit Sports' }).first().check();
  await press('Continue');
  await readTerms();
  await accept().check();
  await fill({ 'Your password, to confirm': bank.customer().password });
  const offers = [{ months: 9, rate: '12', instalment: '500', total: '4500' }];
  // The reply calls itself a success and its numbers agree (9 × 500 = 4500), but it offers plans
  // where a booking was asked for. The page must show the new offer and not report a booked plan.
  await answerFirst(/eppService\.action/, (route) =>
    route.fulfill({ json: { status: 'success', errorCode: '0000', offers } }),
  );
  await press('Confirm');
  await read(/^9 instalments of/);
});
