/** Customers say where their money comes from: by themselves, and before an application goes on. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  say,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const update = 'sourceOfWealth/update';

const aboutCannabis = 'Does any of your money come from a business with cannabis?';

/**
 * Expects the notice to be open or on its way, and ends on the empty or prefilled form.
 */
async function openForm(): Promise<void> {
  await title('Source of wealth').waitFor();
  await press('Continue');
  await read('Please answer for yourself');
}

it('keeps what a customer says, and shows it to him the next time', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(row('Profile and accounts'));
  await tap(row('Source of wealth'));
  await read(/^You last told us on/);
  await look('notice');
  await openForm();
  expect(await button('Submit').isDisabled()).toBe(true);
  await tap(row('What do you do?'));
  await answer('Business owner');
  await say('Do you receive a pension?', 'Yes');
  await fill({ 'Name of the company': 'Sample & Daughters', 'Your pension in a year': '12,345.60' });

  await say(aboutCannabis, 'Yes');
  await title('Does your money come from cannabis?').waitFor();
  await look('cannabis');
  // Taking the answer back clears it, so the form is incomplete again and the question has to be
  // answered anew.
  await answer('No, change my answer');
  expect(await button('Submit').isDisabled()).toBe(true);
  await say(aboutCannabis, 'Yes');
  await answer('Yes, that is right');
  await look('form');
  await page.setViewportSize({ width: 320, height: 700 });
  await look('form, narrow');

  bank.trouble(update, 'refusal');
  await press('Submit');
  await title('We have not got your answers').waitFor();
  await look('refused');
  await answer('Close');
  // Nothing is filled in again after the refusal, so the form must have kept its answers. The
  // double tap may send them only once: 1 refused and 1 accepted make 2.
  await button('Submit').dblclick();
  await title('Thank you, we have your answers').waitFor();
  await look('done');
  expect(sent(update)).toBe(2);
  await press('Done');
  await title('Profile and accounts').waitFor();

  await tap(row('Source of wealth'));
  await openForm();
  // The amount comes back as it was typed, with its comma and both decimals.
  expect(await field('Your pension in a year').inputValue()).toBe('12,345.60');
  await say(aboutCannabis, 'No');
  // The answer gets lost on the way, so the customer is told to look at the date instead of being
  // told of success or failure.
  bank.trouble(update, 'lost');
  await press('Submit');
  await read(/look at the date/, dialog());
  await answer();
  await openForm();
  await page.reload();
  await read(/^You last told us on/);
  // Two from before and the one whose answer was lost. Neither opening the form again nor the
  // reload may send anything.
  expect(sent(update)).toBe(3);
  expect(unexpected(/REFUSED|ERR_|failed/)).toEqual([]);
});

/**
 * Waits for the starting page first, since the second application begins while the first is still
 * being left.
 */
async function apply(): Promise<void> {
  await heading('More').waitFor();
  await tap(row('Apply for an account'));
}

it('lets an application go on once the bank knows', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await openScreen('lumora?layoutId=trial-ways');
  await apply();
  await title('Source of wealth').waitFor();
  // Leaving at the notice ends the application as LEFT. The question mark stands for an answer
  // that was never given.
  await answer('Back');
  await read('Application: LEFT, ?');

  // Spoils the question whether the form is needed at all. The application must wait and offer
  // another try, not go on unasked.
  bank.trouble('sourceOfWealth/inquiry', 'fault');
  await apply();
  await title("We can't ask you this right now").waitFor();
  await press('Try again');
  await openForm();
  await say(aboutCannabis, 'No');
  await press('Submit');
  // The N follows from the "No" about cannabis just above.
  await read('Application: UPDATED, N');
  await heading('More').waitFor();
});

it('holds no application up where the bank need not know', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await openScreen('lumora?layoutId=trial-ways');
  await apply();
  // No form appears for this customer. The application goes on at once, and as nothing was asked,
  // the answer remains a question mark.
  await read('Application: UPDATED, ?');
});
