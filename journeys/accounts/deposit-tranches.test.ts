/** Certificates of deposit: new money for a fixed time, with the interest as the customer wants it. */
import { expect, it } from 'vitest';
import { certificatesOf } from '#stand-ins/bank/books/deposits';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Takes a Hong Kong customer through the life of a certificate of deposit in one page, step by
 * step. The first test books 20000, withdraws 12000 and then the other 8000, and after each change
 * compares the screens with the balances in the bank's books, so its steps can't be reordered.
 * Both constants name calls that `bank.trouble` spoils just before the press that sends them. The
 * tests after it cover a list of certificates with gaps in it, and a customer without an account
 * to pay from.
 */
const booking = 'certificateOfDeposit/ktro_common_noForm';
const withdrawal = 'certificateOfDeposit/codEarlyBreakInput';

it('books a certificate, and withdraws a part of it before it is due', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const { books } = bank.customer();
  // Reads the books afresh at each call, so the one helper serves after every step. An empty array
  // means that no certificate is left, and two entries would mean that one was booked twice.
  const balances = () => certificatesOf(books).map((one) => books.balance(one).toFixed(2));
  await open();
  await takeWay('My certificates of deposit');
  await read('You have no certificates of deposit at present');
  await lookAtBothSizes('none');
  await press('Book a certificate of deposit');
  await title('Interest payment options').waitFor();
  await lookAtBothSizes('options');
  await tapRow(/^6 months/);
  // 25000 is more than the HKD 20,000.00 left, so the note appears, and the test goes back to
  // choose another offer.
  await fill({ 'Deposit amount': '25000' });
  await read('There is HKD 20,000.00 left of this offer');
  await press('Back');

  await tapRow(/3\.65%/);
  await tapRow(/^Transfer from/);
  await lookAtBothSizes('payers');
  await tapRow(/^Savings Account/);
  await fill({ 'Deposit amount': '90000' });
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('amount');
  await press('Continue');
  await read('You may transfer in fresh fund from other banks or overseas.');
  await lookAtBothSizes('not fresh');
  await press('Okay');
  await tapRow('Early break, fresh fund and upper limit');
  await read('Upper limit');
  await lookAtBothSizes('terms');
  await pressPhoneBack();
  // The form must still be usable after the phone's back key has closed the terms. 20500 keeps
  // Continue locked, 20000 opens the review.
  await fill({ 'Deposit amount': '20500' });
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Deposit amount': '20000' });
  await press('Continue');
  await title('Review and confirm').waitFor();
  await lookAtBothSizes('review');
  // Set right before Confirm, so that the booking itself is refused. The customer reads the
  // refusal's own text, and the review stays open behind it for a second try.
  bank.trouble(booking, new Refusal('NO_ROOM', 'There is less left of this offer by now.'));
  await press('Confirm');
  await giveCodeByMessage();
  await read('There is less left of this offer by now.');
  await press('Close');
  // Two quick clicks must book only once: a second booking would add another '20000.00' to the
  // balances below.
  await button('Confirm').dblclick();
  await giveCodeByMessage();
  await read('You have booked a certificate of deposit HKD 20,000.00');
  await lookAtBothSizes('booked');
  expect(balances()).toEqual(['20000.00']);

  await press('Done');
  await tapRow(/^Certificate of Deposit/);
  await read('Important notice');
  await lookAtBothSizes('certificate');
  await press('Withdraw');
  await title('Please read before proceeding').waitFor();
  await lookAtBothSizes('notice');
  await press('Proceed');
  // One may take all or up to 15,000.00. 16000 lies between the two and would leave only 4000, so
  // Continue stays locked; 12000 leaves 8000 and passes.
  await fill({ 'Amount to withdraw': '16000' });
  await read('All HKD 20,000.00, or up to HKD 15,000.00');
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Amount to withdraw': '12000' });
  await lookAtBothSizes('withdrawal');
  // The same call already runs at Continue, before anything is confirmed. Lost here, it lets the
  // page say for certain that nothing was withdrawn, and Continue can be pressed again.
  bank.trouble(withdrawal, 'lost');
  await press('Continue');
  await title('Nothing was withdrawn').waitFor();
  await press('Close');
  await press('Continue');
  await lookAtBothSizes('review of the withdrawal');
  await press('Confirm early withdrawal');
  await giveCodeByMessage();
  await read("You've withdrawn a HKD 12,000.00 principal of your certificate of deposit.");
  await lookAtBothSizes('withdrawn');
  expect(balances()).toEqual(['8000.00']);

  await pressPhoneBack();
  await tapRow(/8,000\.00/);
  await press('Withdraw');
  await press('Proceed');
  await fill({ 'Amount to withdraw': '8000' });
  await press('Continue');
  // Waiting for this button matters: Continue uses the withdrawal call too, and trouble set any
  // earlier could strike there instead of at the confirmation.
  await button('Confirm early withdrawal').waitFor();
  bank.trouble(withdrawal, 'lost');
  await press('Confirm early withdrawal');
  await giveCodeByMessage();
  // Now the answer is lost after the confirmation, so the page can't tell how it ended and sends
  // him to his accounts. The withdrawal did go through: the books hold no certificate afterwards.
  await read('Look at your accounts first', dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await read('You have no certificates of deposit at present');
  expect(balances()).toEqual([]);
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(/NO_ROOM|codEarlyBreakInput|no answer/)).toEqual([]);
});

it('takes nothing out of a certificate that the bank could take for another, and books one without a list', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  // What it lists shows, whatever it says beside it.
  const list = (codAccountInfo?: readonly object[]) =>
    page.route(/codListDisplayScreen/, async (route) => {
      // Fetches the real answer and changes only two things in it: the status becomes 'error', and
      // the list of certificates is replaced by the one given.
      const response = await route.fetch();
      const json = { ...((await response.json()) as object), status: 'error', codAccountInfo };
      await route.fulfill({ response, json });
    });
  // Both entries have the same name and differ only in their number, with no further details. That
  // is enough to list them, but the withdrawal has to stop.
  await list(['11', '22'].map((accountNo) => ({ accountName: 'Certificate', accountNo })));
  await takeWay('My certificates of deposit');
  await tapRow(/^Certificate 22/);
  await press('Withdraw');
  await press('Proceed');
  await read(/^We can't tell your certificates apart here/);
  await lookAtBothSizes('not told apart');
  await pressPhoneBack();
  await press('Cancel');
  // Without an argument `codAccountInfo` is undefined and drops out of the JSON, so the answer has
  // no list at all. Playwright asks the route added last first, so this one replaces the earlier
  // one.
  await list();
  await takeWay('Book a certificate of deposit');
  await title('Interest payment options').waitFor();
});

it('tells who has no account to pay from', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await open();
  await takeWay('Book a certificate of deposit');
  await title('You need an account first').waitFor();
  await press('Close');
  await homeSheet().waitFor();
});
