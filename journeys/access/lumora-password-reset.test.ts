/** A visitor of the design-system pages who has forgotten his password. */
import { expect, it } from 'vitest';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import {
  answer,
  bank,
  button,
  field,
  fill,
  heading,
  look,
  open,
  press,
  read,
  start,
  takeWay,
  title,
  type,
  unexpected,
  wholeDocument,
} from '../support/journey';

/**
 * Typed in both password fields, then compared with the bank's books and searched for in the page,
 * so the value has to be the same throughout.
 */
const newPassword = 'Harbour2026';

/**
 * Leads from the first page to the card form and sends it. It does not call start, so the test
 * must have done that, and it returns straight after the press, so the caller waits for the
 * outcome.
 */
async function giveCard(cvv: string): Promise<void> {
  const customer = bank.customer('demo-terms');
  const [card] = customer.books.accounts('card');
  // The form takes the month first: a birth date of 1985-04-12 would be typed as 04121985.
  const [year = '', month = '', day = ''] = customer.bornOn.split('-');
  await open();
  await button('Sign on').waitFor();
  await takeWay('Reset a password');
  await title('Reset Password').waitFor();
  await look('the card');
  await type({
    'Card number': card?.number ?? '',
    'Security code (CVV)': cvv,
    'Date of birth': month + day + year,
  });
  await press('Continue');
}

it('has a visitor begin again when the way on from his code is lost', async () => {
  await start();
  // Has to be set before giveCard, which presses Continue itself and leaves no gap for it
  // afterwards.
  bank.trouble('mfaSmsHst/disSmsOtp', 'unheard');
  await giveCard(cardPrint.cvv);
  await press('OK');
  // Waits until the form has emptied the field, as digits filled in earlier could be wiped. The
  // other card details are not typed again.
  await expect.poll(() => field('Security code (CVV)').inputValue()).toBe('');
  await fill({ 'Security code (CVV)': cardPrint.cvv });
  await press('Continue');
  await fill({ 'One-time Password (OTP)': codeByMessage });
  bank.trouble('mfaSignOn/submit', 'lost');
  await press('Continue');
  await press('OK');
  // The code is not simply sent again after a lost answer: this second press has to end in the
  // request to begin again.
  await press('Continue');
  await read('Please begin again');
  await press('Forgotten your password?');
  await title('Reset Password').waitFor();
});

it('has a visitor give his card anew when the answer to it is lost', async () => {
  await start();
  bank.trouble('resetpwd/processcinpin', 'lost');
  await giveCard(cardPrint.cvv);
  await answer('Close');
  await press('Continue');
  await read('This took too long. Please start again.');
  await look('a lost answer');
  await press('Start again');
  await expect.poll(() => field('Card number').inputValue()).toBe('');
});

it('sets a new password, and lets the customer in with it', async () => {
  await start();
  const customer = bank.customer('demo-terms');
  // A wrong security code as long as it differs from cardPrint.cvv, which puts it right below.
  await giveCard('999');
  await read("These details don't match our records.");
  await look('a wrong card');
  await answer('Close');
  await fill({ 'Security code (CVV)': cardPrint.cvv });
  await press('Continue');

  await fill({ 'One-time Password (OTP)': codeByMessage });
  await press('Continue');
  await type({ 'New password': newPassword, 'New password again': 'Harbour2025' });
  // Takes the focus out of the repeated password before the message about the difference is looked
  // for.
  await field('New password').focus();
  await read('The two passwords differ.');
  expect(await button('Next').isDisabled()).toBe(true);
  await look('two passwords');
  await fill({ 'New password again': newPassword });
  // Covers one request: the second press on Next goes through with both passwords as they stood.
  bank.trouble('resetpwd/changepwdcinpinacctfromfuidpwd', 'refusal');
  await press('Next');
  await answer('Close');
  await press('Next');
  await title('Your new password is set').waitFor();
  await look('done');
  // The customer was fetched before the reset, so this holds only if the bank changes that same
  // object.
  expect(customer.password).toBe(newPassword);
  expect(await wholeDocument()).not.toContain(newPassword);
  await press('Login Now');
  await press('Accept and go on');
  await heading('Taylor Brook').waitFor();
  expect(unexpected()).toEqual([]);
});
