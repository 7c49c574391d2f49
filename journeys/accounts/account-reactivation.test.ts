/** Accounts that have slept for long are used again. */
import { expect, it } from 'vitest';
import {
  answer,
  answerFirst,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  openLegacyHome,
  page,
  pick,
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

/**
 * The one service path used both to count submissions with sent() and to make a submission go
 * wrong with bank.trouble(), so the two must name the same request.
 */
const confirmation = 'account_reactivation/ktro_encrypt_form';
const small = { width: 320, height: 844 };

// One pass through three hurdles: an address the bank can't check, a submission in which it
// refuses everything, and a last one in which it takes two accounts of three. Each stage builds on
// the selection and the answers left by the one before, so steps can't be moved or dropped singly.
it('wakes the accounts that the bank allows, once the customer has said where his money comes from', async () => {
  await start({ customer: 'demo-back' });
  const { books } = bank.customer('demo-back');
  // A function and not a list, because the statuses have to be read from the books after the bank
  // has changed them.
  const states = () => books.accounts().map(({ name, status }) => `${name}: ${status}`);
  await open();
  // Set before the way is taken, since the address is checked on entering and the selection
  // doesn't appear until that has passed.
  bank.trouble('accountReactivation/validateAddress', 'bare');
  await takeWay('Reactivate accounts');
  await read("We can't check your details at present. Please try again a little later.");
  const { contact } = bank.customer('demo-back');
  const { postcode } = contact;
  // The test changes the bank's own record, so the second check gets an answer, but finds the
  // address incomplete. The old postcode is kept to be put back below.
  contact.postcode = '';
  await press('Try again');
  await read('We need your full address first.');
  await look('no address');
  await tap(row('Add your address'));
  await title('Contact details').waitFor();
  // The postcode has to be back before Back is pressed, because the address is looked at again
  // then and the selection follows without another question.
  contact.postcode = postcode;
  await press('Back');

  await title('Select accounts to reactivate').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  // A tap on a row switches it on or off. The later taps on the first two names depend on this
  // state: all three chosen.
  for (const name of [/^Old Household/, /^Travel Fund/, /^US Dollar/]) await tap(row(name));
  await look('accounts');
  await press('Continue');
  await pick('What do you do?', 'Business owner');
  await look('the form');
  await pick('Industry', 'Trade');
  await pick(
    'Where does your money come from?',
    'Profits of a business',
    'Savings',
    'Investments',
    'An inheritance',
  );
  await look('sources');
  await press('Done');
  await fill({ 'Name of the company': 'Wren & Daughters' });
  await say('Do you receive a pension?', 'Yes');
  await fill({ 'Your pension in a year': '1.234,50' });
  // The pension is filled in, but the question about another source is still unanswered, and that
  // alone keeps the form from being sent.
  expect(await button('Submit').isDisabled()).toBe(true);
  await say('Is there another source of your wealth?', 'Yes');
  await pick('What is the other source?', 'My spouse or partner');
  // 31 February doesn't exist. The field accepts the typing, the form then asks to check it, and
  // Submit stays disabled although the partner's other answers are complete.
  await fill({ 'What it brings in a year': '20000', "Your partner's date of birth": '31.02.1980' });
  await pick('What does your partner do?', 'Employee');
  await pick("Your partner's industry", 'Education');
  await fill({ "Your partner's company": 'Hill Lane School' });
  await read('Please check this.');
  expect(await button('Submit').isDisabled()).toBe(true);
  // The calendar replaces the impossible date. 1980 is a leap year, so 29 February can be chosen,
  // and the field then shows it as 29 / 02 / 1980.
  await press('Choose in the calendar');
  await tap(dialog().getByText('1980', { exact: true }));
  await answer('29 February 1980');
  await look('the calendar');
  await answer('Set');
  expect(await field("Your partner's date of birth").inputValue()).toBe('29 / 02 / 1980');
  await lookAtBothSizes('the form with all answers');

  await press('Submit');
  await heading('Enter your one-time code').waitFor();
  // Leaving at the code must cost nothing: the count of 0 shows that the accounts aren't sent
  // before the code has been given.
  await page.keyboard.press('Escape');
  expect(sent(confirmation)).toBe(0);
  await tap(row('Back'));
  // These two taps take both accounts out again, which leaves the dollar account alone. The bank
  // refuses that one, so nothing at all is reactivated.
  await tap(row(/^Old Household/));
  await tap(row(/^Travel Fund/));
  await press('Continue');
  // Going back to the selection must not empty the form, or the customer would have to type it all
  // again.
  expect(await field('Name of the company').inputValue()).toBe('Wren & Daughters');
  await press('Submit');
  await giveCodeByMessage();
  await title('Nothing was reactivated').waitFor();
  await read('Accounts in a foreign currency', dialog());
  await look('refused');
  await answer('Close');

  await tap(row('Back'));
  // The same two taps now put the accounts back, so three go in and the outcome is mixed.
  await tap(row(/^Old Household/));
  await tap(row(/^Travel Fund/));
  await press('Continue');
  // A double click has to count as one submission; the number of requests below would give a
  // second one away.
  await button('Submit').dblclick();
  await giveCodeByMessage();
  await title('Not all accounts are active again').waitFor();
  await look('partly done');
  await page.setViewportSize(small);
  await look('partly done on a small phone');
  // One account went in the first submission and three in the second, and 1 + 3 = 4. A repeated
  // submission from the double click would push the count higher.
  expect(sent(confirmation)).toBe(4);
  expect(states()).toEqual([
    'Everyday Account: active',
    'Old Household Account: active',
    'Travel Fund: active',
    'US Dollar Savings: dormant',
  ]);
  await press('Done');
  // The result has to be gone first, as the name read next could otherwise be found on the page
  // that is being left.
  await title('Not all accounts are active again').waitFor({ state: 'detached' });
  await read('Old Household Account');
  await look('the accounts afterwards');
  // The pattern names the complaints that this test provokes itself; whatever else was noted makes
  // it fail.
  expect(unexpected(/REFUSED|FOREIGN|ERR_|failed/)).toEqual([]);
});

it('asks of his wealth what the market wants to know', async () => {
  await start({ market: 'TW', customer: 'demo-back' });
  await open();
  await takeWay('Reactivate accounts');
  await tap(row(/^Old Household/));
  await press('Continue');
  await pick('What do you live on?', 'My wages', 'What I have saved', 'What I was left');
  await press('Done');
  await pick('Do you work?', 'For somebody else');
  await pick('In which trade?', 'Health');
  await fill({ 'At which company?': 'Wren & Daughters' });
  await say('Do you get a pension or an annuity?', 'No');
  // The dollar sign fixes the end of the row: it closes with these two answers, while what stands
  // before them is left open.
  await row(/My wages, What I have saved$/).waitFor();
  await look("the market's own form");
  // Such a no may be to what the browser has sent twice, so the bank is asked whether the account still sleeps.
  await answerFirst(/ktro_encrypt_form/, (route) => route.fulfill({ json: { status: 'error' } }));
  await press('Submit');
  await giveCodeByMessage();
  await read('Nothing was reactivated', dialog());
  await answer();
  // The form is still filled in after the refusal, so it can be sent again at once. This time the
  // request reaches the bank and the account wakes.
  await press('Submit');
  await giveCodeByMessage();
  await read('Ready to use again');
  expect(unexpected(/REFUSED|has not said/)).toEqual([]);
});

it('begins at the legacy details of an account that sleeps, from which nothing can be paid', async () => {
  await start({ customer: 'demo-back' });
  await openLegacyHome();
  await press('Close the hint');
  await tap(row('Travel Fund'));
  await title('Travel Fund').waitFor();
  await press('Quick tasks');
  await read('Planned payments', dialog());
  // count() doesn't wait, so the dialog must first be known to be drawn, which the reading of its
  // planned payments ensures.
  expect(await dialog().getByText('Pay or transfer').count()).toBe(0);
  await press('Close');
  await look('legacy details');
  await press('Use this account again');
  await title('Select accounts to reactivate').waitFor();
  // Nothing has been tapped in the selection: the account whose details he came from is already
  // chosen.
  expect(await button('Continue').isEnabled()).toBe(true);
  expect(complaints).toEqual([]);
});

it('begins at the dashboard, and tells who has nothing to wake, or has to come to a branch', async () => {
  await start({ customer: 'demo-back' });
  const { books } = bank.customer('demo-back');
  const [everyday, household, travel, dollars] = books.accounts();
  if (!everyday || !household || !travel || !dollars) throw new Error('Accounts are missing');
  // This leaves the household account as the one that sleeps, which is why the titles below speak
  // of an account and not of accounts.
  travel.status = dollars.status = 'active';
  await open('?link=LUMORA_DASHBOARD');
  await button('Use an inactive account again').waitFor();
  await look('the dashboard before');
  await tap(row(/Old Household Account/));
  await title('Old Household Account').waitFor();
  await read('Status');
  await look('an account that sleeps');
  expect(await row('Close this account').count()).toBe(0);
  await tap(row('Use this account again'));
  await title('Select an account to reactivate').waitFor();
  // Back leads to where he came from: first to the details of the account, then from there to the
  // dashboard.
  await press('Back');
  await title('Old Household Account').waitFor();
  await press('Back');
  await press('Use an inactive account again');
  await title('Select an account to reactivate').waitFor();
  await look('a single account');
  // With a single account to wake there is no need to tap it before going on.
  await press('Continue');
  await pick('What do you do?', 'Student');
  await pick('Where does your money come from?', 'Savings');
  await press('Done');
  // The reply gets lost, but the bank has done the work: once the message is answered, the page
  // finds every account active.
  bank.trouble(confirmation, 'lost');
  await press('Submit');
  await giveCodeByMessage();
  await read(/Look at your accounts first/, dialog());
  await look('an unknown outcome');
  await answer();
  await title('All your accounts are active').waitFor();
  await look('nothing to do');
  // A submission with an unknown outcome must not be sent again by itself, so the count stays at
  // 1.
  expect(sent(confirmation)).toBe(1);
  await press('Done');
  await read('Old Household Account');
  // The dashboard was open before the account woke, so the old label has to disappear without a
  // fresh start of the page.
  await page.getByText('Inactive', { exact: true }).waitFor({ state: 'detached' });
  await look('the dashboard afterwards');

  // Now the everyday account sleeps too. With no active account left he gets a different page in
  // place of the selection, and it is opened afresh to see the new statuses.
  for (const account of books.accounts()) account.status = 'dormant';
  await open('?link=LUMORA_ACCOUNTREACTIVATION');
  await title('All accounts inactive').waitFor();
  await look('all inactive');
});
