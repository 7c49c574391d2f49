/** A card's holder who has no user id yet, in the design-system pages. */
import { expect, it } from 'vitest';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { onPaper } from '#stand-ins/bank/books/paper';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import {
  bank,
  button,
  field,
  fill,
  heading,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
  type,
  unexpected,
} from '../support/journey';

it('registers a new customer, who comes in with his own user ID', async () => {
  await start();
  const newcomer = bank.customer('demo-new');
  const [card] = newcomer.books.accounts('card');
  // Another bank's word for the page that comes next.
  await page.route(/mfaSignOn\/submit/, async (route) => {
    // The bank's own answer is fetched and only its text altered. A string pattern replaces the
    // first match alone, and status and headers stay as they came.
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace('NewPin', 'CardPin') });
  });
  await open();
  await button('Sign on').waitFor();
  await takeWay('Register with a card');
  await title('Register').waitFor();
  const [year = '', month = '', day = ''] = newcomer.bornOn.split('-');
  await type({
    'Card number': card?.number ?? '',
    'Security code (CVV)': cardPrint.cvv,
    'Date of birth': month + day + year,
  });
  // All three card details are in by now, so only the unticked terms can hold the button back.
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox', { name: 'I accept the terms' }));
  await look('the card');
  await press('Continue');
  await fill({ 'One-time Password (OTP)': codeByMessage });
  await press('Continue');

  await type({ 'New PIN': '482652', 'New PIN again': '482653' });
  // The PINs differ in their last digit, and leaving the second field comes before the message
  // about it.
  await field('New PIN').focus();
  await read('The two PINs differ.');
  await look('two PINs');
  // Only the repeated PIN is put right, and the first one has to have kept its value.
  await fill({ 'New PIN again': '482652' });
  await press('Continue');

  await type({ 'User ID': 'demo' });
  await field('New password').focus();
  await read('This user ID is taken. Please choose another one.');
  await look('a taken user ID');
  await fill({ 'User ID': 'riley2026' });
  await type({ 'New password': 'Harbour2026', 'New password again': 'Harbour2026' });
  // Waiting for this word on the new user ID keeps Register from being pressed while the earlier
  // "taken" may still stand.
  await read('This user ID is free.');
  await look('how to sign on');
  await press('Register');
  await read('Welcome, Riley');
  await look('done');
  // Both newcomer and card were fetched before the registration, so the bank must have changed
  // these very objects.
  expect(newcomer).toMatchObject({ chosenId: 'riley2026', isRegistered: true });
  expect(card).toMatchObject({ pin: '482652', status: 'active' });
  await read('You get e-statements');
  // Spread into an array so that it can be compared with an empty list: nothing of this customer's
  // is left on paper.
  expect([...onPaper(newcomer)]).toEqual([]);
  // Set once the registration is done, so only the sign-on after it is hit, and a second press on
  // Login Now has to mend that.
  bank.trouble('registration/submitLoginviaregistration', 'lost');
  await press('Login Now');
  await press('Close');
  await press('Login Now');
  await heading('Riley Thorne').waitFor();
  expect(unexpected(/submitLoginviaregistration/)).toEqual([]);
});
