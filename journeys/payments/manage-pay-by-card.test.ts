/*
 * Cancels card payments that are still to come, and looks at those that are paid or cancelled.
 * Both tests begin on the list, open a row and follow the cancellation to its end: cancelled, not
 * cancelled, or not known. They change the bank's own records on the way, so the order of the
 * steps matters: what has been cancelled must leave the active list and turn up under another tab.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  giveCodeByMessage,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  refuseRepeat,
  start,
  tab,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Looks only in the main part of the page, and takes the first match, since one merchant can have
 * several rows.
 */
const row = (name: RegExp) => page.getByRole('main').getByRole('button', { name }).first();

it('cancels what is still to be paid by card, once', async () => {
  await start({ market: 'PH', signedOn: true });
  await openScreen('tollway-manage/tollway-manage-100');
  await title('Paid by card').waitFor();
  await read(/^Rent/);
  await look('list');

  // The bank can't hold back what is paid tomorrow.
  await tap(row(/Fairwater Insurance/));
  await press('Cancel this payment');
  await answer('Yes');
  await giveCodeByMessage();
  await heading("We couldn't cancel your payment").waitFor();
  await look('not cancelled');
  await press('Done');

  await tap(row(/Willow Lane School/));
  await read('Payment schedule');
  await look('details');
  await press('Cancel this payment');
  await look('question');
  await answer('Yes');
  await giveCodeByMessage();
  await heading('Your payment is cancelled').waitFor();
  await look('cancelled');
  await press('Done');
  await read(/^Rent/);
  // The list has been waited for just above, which matters because count() doesn't wait.
  expect(await row(/Willow Lane School/).count()).toBe(0);
  await tap(tab('Cancelled'));
  await row(/Willow Lane School/).waitFor();

  // The browser has sent it twice, and the bank refuses the repetition.
  await tap(tab('Active'));
  await tap(row(/Kim Harper/));
  await press('Cancel this payment');
  // Has to stand before the answer that sends the cancellation. A refused repetition doesn't show
  // whether the first one worked, so the notice speaks of doubt and not of failure.
  refuseRepeat('payments/creditCardPaymentEnrollmentCancellation', 'NOT_ACTIVE');
  await answer('Yes');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await title('Paid by card').waitFor();
  expect(unexpected(/REFUSED|NOT_ACTIVE|doubt\(\)/)).toEqual([]);
});

it('shows all that is over, and what merchants know of it', async () => {
  await start({ market: 'SG', signedOn: true });
  await openScreen('tollway-manage/tollway-manage-100');
  await tap(row(/Revenue Office/));
  await read('Details');
  await look('merchant');
  await press('Cancel this payment');
  // The bank can't even ask for a proof, and has no words for it.
  bank.trouble('interdiction/start', 'fault');
  await answer('Yes');
  await heading("We couldn't cancel your payment").waitFor();
  await press('Done');
  bank.trouble('payments/creditCardPaymentEnrollmentList', 'unheard');
  await tap(tab('Paid'));
  await press('Try again');
  await row(/Fairwater Insurance/).waitFor();
  await press('Show more');
  // The count is polled because the further rows come some time after the press.
  await expect.poll(() => page.getByRole('button', { name: /Fairwater Insurance/ }).count()).toBe(11);
  await look('paid');

  await tap(tab('Cancelled'));
  await tap(row(/Elm Court Lettings/));
  await press('Set up again');
  await answer('Yes');
  await title('Who gets the money?').waitFor();
  await read(/Elm Court Lettings/);
  await look('again');

  // With all cards locked, a new payment has nothing to be paid with.
  for (const card of bank.customer().books.accounts('card')) card.status = 'locked';
  await press('Back');
  await press('Back');
  await press('New payment');
  await read('You need a credit card that is in use.');
});
