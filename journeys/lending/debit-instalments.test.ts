/** The money for a purchase with a debit card comes back, and is paid month by month. */
import { expect, it } from 'vitest';
import { notConvertible } from '#stand-ins/bank/books/instalments';
import {
  bank,
  button,
  dialog,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// Begins at the entry for credit cards, which this customer cannot use, and goes on through the
// one for debit cards.
it('spreads one purchase, once, and takes the instalments from the account', async () => {
  await start({ market: 'RU', customer: 'demo-accounts' });
  await open();
  await takeWay('Ways to pay later');
  await title('You have no card for this').waitFor();
  await look('no credit card');
  await press('Close');
  await takeWay('Instalments for your debit card');
  await title('What do you want to spread?').waitFor();
  await lookAtBothSizes('purchases');
  await tapRow(/^Corner Grocer/);
  await read('Spread what you have paid');
  await look('introduction');
  await press('See the plans');
  await page.getByRole('radio', { name: /^6 months/ }).check();
  await lookAtBothSizes('plans');
  await press('Continue');
  await title('Review your plan').waitFor();
  await tapRow('Your agreement');
  await dialog().getByRole('button', { name: 'Close' }).click();
  // Opening the agreement and closing it is not enough here: the box has to be ticked before
  // Confirm can be pressed.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox', { name: /^I have read/ }));
  await lookAtBothSizes('review');

  // The refusal comes from the bank's own books, so the test meets the one that they would give.
  bank.trouble('debitepp/bookLoan', notConvertible());
  await press('Confirm');
  await giveCodeByMessage();
  await read(/^This can no longer be paid in instalments/);
  await press('Close');
  const { books } = bank.customer('demo-accounts');
  const [account] = books.accounts('current');
  const balance = () => account && Number(books.balance(account));
  // Taken after the refused try, so the comparison below measures the booking that succeeds.
  const before = balance();
  // The double click may send one booking. With the refused one that makes two.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await title('Your plan is booked').waitFor();
  await lookAtBothSizes('booked');
  expect(sent('debitepp/bookLoan')).toBe(2);
  // The price of the purchase comes back, so the balance must rise. Without an account the bound
  // is Infinity, and the check fails instead of passing on nothing.
  expect(balance()).toBeGreaterThan(before ?? Infinity);
  // One entry in the list also means that the refused try left no plan behind.
  expect(books.plans).toMatchObject([{ months: 6, description: 'Corner Grocer' }]);
  await press('See your instalments');
  await tapRow(/^Corner Grocer/);
  // Nothing has been paid yet: the first of the six instalments is still to come.
  await read('0 of 6');
  await look('among the instalments');
  expect(unexpected(/REFUSED/)).toEqual([]);
});
