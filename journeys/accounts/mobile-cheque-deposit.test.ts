/** A cheque goes into an account by the design system's pages. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  field,
  fill,
  homeSheet,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// One journey with three visits that build on each other: a first cheque with its refusal, a
// second from the account's own page, and a look at the history. What an earlier visit leaves
// behind, such as the accepted terms, is needed by the later ones.
it('deposits a cheque: the terms, how to take pictures, the account, the amount and the pictures', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await button("Phone's home").waitFor();
  await takeWay('Deposit a cheque');
  await title('Mobile Check Deposit').waitFor();
  expect(await button('Get started').isDisabled()).toBe(true);
  await tapRow('Questions and answers');
  await tapRow('When can I spend the money?');
  await read('Once the cheque has cleared');
  await look('questions');
  await answer('Close');
  await tapRow('Terms and conditions');
  await read('These terms hold');
  await look('conditions');
  await press('I agree');
  await expect.poll(() => button('Get started').isEnabled()).toBe(true);
  await look('terms');
  await press('Get started');
  await title('Before you take the pictures').waitFor();
  await look('reminder');
  await press('Continue');
  await read('Choose the account');
  await look('accounts');
  await tapRow(/Everyday Account/);

  // One cent above the 20,000.00 that the message names, so the limit itself is still allowed.
  await fill({ 'Amount on the cheque': '20,000.01' });
  await page.getByRole('alert').getByText('You can still deposit SGD 20,000.00 by phone').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('too much');
  await fill({ 'Amount on the cheque': '1,234.5' });
  // Keys still reach the field while the bank is told of the cheque.
  await page.route('**/InitiateMobileBankingCheckDeposit', async (route) => {
    // The field is overwritten before the request goes on. The deposit must still be of 1,234.50,
    // so the amount has to be the one taken when Continue was pressed, not whatever the field
    // holds later.
    await field('Amount on the cheque').fill('7');
    await route.continue();
  });
  await press('Continue');
  await title('Photograph the cheque').waitFor();
  await tapRow('Take both pictures');
  // Leaving the camera counts as no picture at all, and Deposit stays shut until both have been
  // taken.
  await answer('Cancel');
  await read('We have no pictures of your cheque yet.');
  expect(await button('Deposit').isDisabled()).toBe(true);
  await tapRow('Take both pictures');
  await answer('Take the picture');
  await answer('Take the picture');
  await expect.poll(() => button('Deposit').isEnabled()).toBe(true);
  await look('pictures');

  bank.trouble('checkDeposit/submitCheckDeposit', 'refusal');
  await press('Deposit');
  await title('Your cheque was not deposited').waitFor();
  await look('refused');
  await press('Close');
  const { books } = bank.customer();
  const account = books.accounts('current')[0]!;
  // Taken after the refusal, so the difference below comes from the second attempt alone.
  const before = books.balance(account);
  await button('Deposit').dblclick();
  await title('Cheque deposited').waitFor();
  await read('SGD 1,234.50 is on its way into your account.');
  await look('deposited');
  expect(books.balance(account).minus(before).toFixed(2)).toBe('1234.50');
  // One request was refused and one went through. The double click must not add a third, which
  // would also put the cheque into the account twice.
  expect(sent('submitCheckDeposit')).toBe(2);
  await pressPhoneBack();
  await homeSheet().waitFor();

  // The terms are accepted on this phone; how to take pictures is said again after each way home.
  await takeWay('An account');
  await tapRow('Deposit a cheque');
  await press('Continue');
  // Coming from an account, he finds it chosen already. On the ways from home he has to choose it
  // himself.
  await read('Everyday Account •••• 4021');
  await fill({ 'Amount on the cheque': '20' });
  await look('from the account');
  await press('Continue');
  await tapRow('Take both pictures');
  await answer('Take the picture');
  await answer('Take the picture');
  await press('Deposit');
  await press('Done');
  await title('Everyday Account').waitFor();
  await press('Back');
  await homeSheet().waitFor();

  await takeWay('Deposit a cheque');
  await press('Continue');
  await read('Choose the account');
  await tapRow('Cheques that you have deposited');
  await read('SGD 1,234.50');
  await page.setViewportSize({ width: 320, height: 640 });
  await look('history');
  // Both cheques went into the Everyday Account, so a search for savings finds none.
  await fill({ 'Search your cheques': 'savings' });
  await read('No cheque matches.');
  // A single step leads from the history to the choice of account, even with a search still filled
  // in.
  await press('Back');
  await read('Choose the account');
  expect(unexpected()).toEqual([]);
});

it('says what a customer lacks who can deposit no cheques', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  await open();
  await button("Phone's home").waitFor();
  await takeWay('Deposit a cheque');
  await title('Unable to proceed').waitFor();
  await look('not eligible');
  await press('Complete your profile with us');
  await title('Get in touch').waitFor();
  expect(complaints).toEqual([]);
});
