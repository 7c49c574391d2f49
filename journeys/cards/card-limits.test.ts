/** What cards can pay, and in which ways: the customer sets it, and finds it again. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

// One session changes both daily limits of the same card, so the steps must stay in this order:
// the list is expected to show 1,250 for withdrawals after the first half and 800 for spending
// after the second.
it('sets what a debit card can spend and withdraw in a day', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Daily limits of a debit card');
  await tap(row(/^Debit Card/));
  await title('Manage debit card').waitFor();
  await tap(row('Daily limits'));
  await title('Daily limits').waitFor();
  await lookAtBothSizes('daily limits');
  await press('Frequently asked questions');
  await tap(row('When does a new limit apply?'));
  await read('At once.');
  await look('questions about daily limits');
  await press('Back');

  await tap(row(/^Daily ATM withdrawal limit/));
  await title('Daily ATM withdrawal limit').waitFor();
  // Nothing has been entered yet, so there is nothing to update and the button stays off.
  expect(await button('Update').isDisabled()).toBe(true);
  // The step counts on from the limit in force: 2,100 in the field after one press of + 100 means
  // that it stood at 2,000.
  await press('+ 100');
  expect(await field('New limit').inputValue()).toBe('2,100');
  // 1,255 keeps Update disabled and 1,250 below does not. The two are only 5 apart, so it is the
  // odd five that blocks the update, not the size of the amount.
  await fill({ 'New limit': '1,255' });
  expect(await button('Update').isDisabled()).toBe(true);
  await look('a limit that no machine can pay');
  await fill({ 'New limit': '1,250' });
  await lookAtBothSizes('a new daily limit');
  await press('Update');
  await read('SGD 1,250');
  await lookAtBothSizes('review of a daily limit');

  await press('Confirm');
  await heading('Enter your one-time code').waitFor();
  // Escape leaves the code prompt without a code. The review must survive this, because Confirm is
  // pressed again below without the amount being entered anew.
  await page.keyboard.press('Escape');
  bank.trouble('debitCards/updateDailyLimit', 'refusal');
  await press('Confirm');
  await giveCodeByMessage();
  await title('Update failed').waitFor();
  await look('a limit refused');
  await answer('Okay');

  // After the refusal the same review is confirmed again, this time with a double click, to see
  // that the second click begins no update of its own.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('The limit is updated').waitFor();
  await lookAtBothSizes('a daily limit updated');
  // Confirm has been used three times by now, once with a double click. A count of 2 fits the
  // refused update and the one that went through; the prompt left with Escape and the second click
  // add nothing.
  expect(sent('debitCards/updateDailyLimit')).toBe(2);
  await press('Done');
  await title('Daily limits').waitFor();
  await read('SGD 1,250');

  await tap(row(/^Daily spend limit/));
  await fill({ 'New limit': '800' });
  await press('Update');
  // This check stands before the lost answer is arranged, so it covers the steps up to here and is
  // not disturbed by what the broken request leaves in the browser.
  expect(unexpected()).toEqual([]);
  bank.trouble('debitCards/updateDailyLimit', 'lost');
  await press('Confirm');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await look('nobody knows');
  await answer();
  await title('Daily limits').waitFor();
  // The answer was lost on its way back, not the request: the list shows 800, so the bank has
  // taken the limit over although the page could not say so.
  await read('SGD 800');

  await tap(row(/^Daily spend limit/));
  await title('Daily spend limit').waitFor();
  // A reload in the middle of changing a limit does not come back to that page. The customer lands
  // on Cards and accounts and has to choose the card again.
  await page.reload();
  await title('Cards and accounts').waitFor();
});

it('limits what can be paid without showing a credit card', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Card settings');
  await tap(row(/^Payments without showing the card/));
  await title('Card-not-present payments').waitFor();
  await lookAtBothSizes('without a limit');
  await press('About these payments');
  await read(/nobody sees your card/);
  await look('what these payments are');
  await press('Close');
  await press('About the daily limit');
  await read(/up to your available credit limit/);
  await look('what the limit means');
  await press('Close');
  // Playwright locators look their element up at each use, so these two still work after the page
  // has been left and opened again further down.
  const limit = page.getByRole('switch', { name: 'Daily limit' });
  const terms = page.getByRole('checkbox', { name: 'I accept the terms and conditions.' });
  // While nothing has been changed there is nothing to accept, so the box for the terms is
  // disabled as well.
  expect(await terms.isDisabled()).toBe(true);
  await tap(limit);
  await read('Choose an amount, then confirm.');
  expect(await button('Confirm').isDisabled()).toBe(true);
  // An amount above the credit limit is answered with a message at the field, before anything is
  // sent.
  await fill({ 'Highest amount a day': '9,999,999' });
  await read(/This is more than your credit limit/);
  await look('more than the credit limit');
  await fill({ 'Highest amount a day': '2,500' });
  // A good amount alone is not enough: with 2,500 in the field, Confirm stays disabled until the
  // terms are accepted.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await terms.check();
  await lookAtBothSizes('a limit for one day');

  await press('Confirm');
  await giveCodeByMessage();
  await title('Your card is updated').waitFor();
  await lookAtBothSizes('payments limited');
  await press('Done');
  await title('Card settings').waitFor();

  await tap(row(/^Payments without showing the card/));
  await field('Highest amount a day').waitFor();
  expect(await field('Highest amount a day').inputValue()).toBe('2,500');
  await press('Terms and conditions');
  await look('terms of the limit');
  await press('Back');
  // The limit is on with 2,500, so this tap turns it off. Lifting a limit is a change like setting
  // one and needs the terms accepted again.
  await tap(limit);
  await terms.check();
  bank.trouble('cardnotpresent/update', 'refusal');
  await press('Confirm');
  await giveCodeByMessage();
  await title('Something went wrong').waitFor();
  await answer('Close');
  // Confirm is pressed again with neither the switch nor the box touched, so the form has to keep
  // both through a refusal.
  await press('Confirm');
  await giveCodeByMessage();
  await read('No limit of its own');
  await press('Done');

  // A bank that keeps it to itself lifts a limit, too.
  bank.trouble('cardnotpresent/cardnotpresent', 'bare');
  await tap(row(/^Payments without showing the card/));
  await read("We can't see right now whether it is on.");
  expect(await button('Confirm').isDisabled()).toBe(true);
  await look('nobody knows of a limit');
  // The page does not know the present state, and Confirm is disabled until the customer decides.
  // Two taps bring the switch back to where it began, yet they count as a decision: the outcome is
  // a card without a limit of its own.
  await tap(limit);
  await tap(limit);
  await terms.check();
  await press('Confirm');
  await giveCodeByMessage();
  await read('No limit of its own');
  expect(unexpected()).toEqual([]);
});

it('sets all limits and functions of a debit card', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  await open();
  await takeWay('Limits and functions of a debit card');
  await tap(row(/^Debit Card/));
  await tap(row('Limits and functions'));
  await title('Limits and functions').waitFor();
  await lookAtBothSizes('limits and functions');
  await tap(row(/More about/));
  await read(/whether or not it is shown/);
  await look('what the spending limit means');
  await press('Close');
  await press('Terms and conditions');
  await press('Back');
  await title('Limits and functions').waitFor();
  // The explanation was closed before the terms were opened. Coming back from them must not open
  // it again.
  expect(await page.getByText(/whether or not it is shown/).count()).toBe(0);

  await press('About contactless payments');
  await read(/Tap the card at the till/);
  await look('what contactless means');
  await press('Close');
  // Lowering the spending limit to 20,000 puts it below the card-not-present limit, which may not
  // exceed it. Confirm is blocked until that one comes down too, here to 5,000.
  await fill({ 'Daily spending limit': '20,000' });
  await read("This can't be more than the daily spending limit.");
  expect(await button('Confirm').isDisabled()).toBe(true);
  await fill({ 'Daily card-not-present limit': '5,000' });
  // Turning monthly limits on brings two more amounts to fill in, and Confirm waits for them.
  await tap(page.getByRole('switch', { name: 'Monthly limits' }));
  expect(await button('Confirm').isDisabled()).toBe(true);
  await fill({ 'Monthly spending limit': '100,000', 'Monthly card-not-present limit': '20,000' });
  await tap(page.getByRole('switch', { name: 'Contactless payments' }));
  await lookAtBothSizes('new limits and functions');
  bank.trouble('cardnotpresent/updateFunctions', 'refusal');
  await press('Confirm');
  await giveCodeByMessage();
  await title('Your card has not changed').waitFor();
  await answer('Close');
  // The refusal left the card as it was but kept the entries, so a second Confirm sends the same
  // values without filling them in again.
  await press('Confirm');
  await giveCodeByMessage();
  await title('The card is updated').waitFor();
  await lookAtBothSizes('limits and functions updated');
  await press('Done');

  await title('Manage debit card').waitFor();
  await tap(row('Limits and functions'));
  // The page is opened afresh from the card, so these values come from what was saved and not from
  // the form that was left.
  expect(await field('Monthly spending limit').inputValue()).toBe('100,000');
  expect(await page.getByRole('switch', { name: 'Contactless payments' }).isChecked()).toBe(false);

  await takeWay('Cards and accounts');
  await tap(row(/^ATM Card/));
  await tap(row('Limits and functions'));
  await field('Daily ATM withdrawal limit').waitFor();
  // No switch at all means that this card is offered neither monthly limits nor contactless
  // payments. The wait for the field above matters, since count() does not wait and would also
  // find 0 on a page still loading.
  expect(await page.getByRole('switch').count()).toBe(0);
  await look('a card that only pays out cash');

  await takeWay('Cards and accounts');
  await tap(row(/^Companion Card/));
  await read(/^This card is inactive/);
  await look('a card that sleeps');
  // An inactive card offers neither a lock nor the limit on payments without the card. Both counts
  // rely on the message above having been read first, because they look just once.
  expect(await button('Lock').count()).toBe(0);
  expect(await row(/^Payments without showing the card/).count()).toBe(0);
  expect(unexpected()).toEqual([]);
});
