/*
 * Tries scan and pay from its own screen, for a customer who is signed on already: one test with
 * signatures, a tip and the way back to switched off, the other without signatures, ending in an
 * answer that is lost. Both switch the service on through switchOn before they can scan. The
 * screens show what the customer is told, and postings shows what the bank booked, so a payment is
 * counted in the books and not by its message.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  heading,
  holdUp,
  look,
  openScreen,
  page,
  pick,
  press,
  read,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Taps the button at once and returns the promise, so it has to be awaited and can't be used to
 * look at the button's state.
 */
const pay = () => tapRow(/^Pay RUB/);

/**
 * Goes through all accounts and writes one line for each posting, with counterpart and signed
 * amount side by side. A filter on "Corner Cafe -1300" can so count one payment, whichever account
 * it came from.
 */
const postings = () => {
  const { books } = bank.customer();
  return books
    .accounts()
    .flatMap((account) =>
      books
        .postings(account)
        .map(({ counterpart, amount }) => `${account.name}: ${counterpart} ${amount.toFixed(2)}`),
    );
};

/**
 * Ends once the code is given. With the signing rule set, the test that calls it still has to see
 * what follows.
 */
async function switchOn(): Promise<void> {
  await title('Pay by QR code').waitFor();
  await read('With scan and pay you pay shops, bills and people from this phone.');
  await press('Agree and switch on');
  await giveCodeByMessage();
}

it('switches scan and pay on, pays a shop with a tip, once, and switches it off', async () => {
  await start({ signedOn: true, signingRule: 'Y' });
  await openScreen('pnt/scanandpay_100');
  await read('Terms and conditions');
  await look('terms');
  // Switching on goes through the same bank call that the other test uses for a payment, so
  // trouble set here strikes whichever of them comes next. It is used up by the first attempt, and
  // switchOn succeeds below.
  bank.trouble('scanPay/kettro_qrPay_transfer', 'refusal');
  await press('Agree and switch on');
  await heading('Scan and pay is still off').waitFor();
  await look('still off');
  await press('Close');
  await switchOn();

  await read('Hold your camera on the image code.');
  await look('scanner');
  await answer('A poster');
  await read('Nobody can be paid by this code.');
  await look('unreadable');
  await press('Scan a code');
  await answer('The café');
  await read(/Corner Cafe/);
  expect(await page.getByRole('button', { name: /^Pay RUB/ }).isDisabled()).toBe(true);
  // A space groups the thousands and a comma starts the decimals. The tip is added to the amount:
  // 1 234,50 + 65,50 = 1 300,00, which is booked as one sum.
  await fill({ Amount: '1 234,50', Tip: '65,50' });
  await tapRow(/^From/);
  await look('sources');
  await answer(/^Cashback/);
  await pick(/^What is it for/, /^Food/);
  await look('payment');
  await pay();
  await giveCodeByMessage();
  // Without a signature nothing is paid, and the form stays filled for the next attempt, which
  // needs a new one-time code.
  await press('Refuse');
  await read("You haven't signed the payment, so nothing has been paid.");
  await pay();
  await giveCodeByMessage();
  await press('Sign');
  await heading('You have paid RUB 1 300,00').waitFor();
  await look('paid');
  expect(postings().filter((line) => line.includes('Corner Cafe -1300'))).toHaveLength(1);

  // Back from the result, another code can be scanned: nothing of the last one is left.
  await page.goBack();
  await press('Scan a code');
  await answer("A restaurant's bill");
  await read(/Lantern/);
  // The last payment came from Cashback and was for food. Platinum as the source and an open
  // choice show that neither was carried over.
  await read(/^From Platinum/);
  await read('Please choose');
  await press('Back');

  await press('Scan and pay settings');
  await press('Switch off');
  await button('Agree and switch on').waitFor();
  expect(unexpected(/REFUSED|NOT_SIGNED/)).toEqual([]);
});

it('pays a friend from an account, and a bill whose details were checked, without a word from the bank', async () => {
  await start({ signedOn: true });
  await openScreen('pnt/scanandpay_100');
  await switchOn();
  const { books } = bank.customer();
  const [from, to] = [books.accounts('savings')[0]!, books.accounts('current')[0]!];
  // Moves money straight in the books before the code is scanned. The 100001 tried next is then
  // stopped by the daily limit, and 500 goes through on the same form.
  books.post({ from, to, amount: '100000', description: '' });
  await answer("A friend's phone");
  await fill({ Amount: '100001' });
  await pay();
  await read(/more than your daily limit allows/);
  await look('over the daily limit');
  await fill({ Amount: '500' });
  await look('friend');
  await pay();
  await giveCodeByMessage();
  await heading('Alex Morgan gets RUB 500,00').waitFor();
  await look('sent');

  // The phone knows whose it is before the bank has said who is signed on.
  await page.goBack();
  await title('Scan and pay').waitFor();
  // The hold must be set before the reload that causes the request. Waiting for both together
  // means the page has loaded while the sign-on is still unanswered; only then is it let through.
  const { isUnderWay, letThrough } = await holdUp('**/signon/begin.jws');
  await Promise.all([isUnderWay, page.reload()]);
  letThrough();
  await answer('An electricity bill');
  await pick(/^What is it for/, /^Bills/);
  await look('bill');
  await press('Continue');
  await title('Check the details').waitFor();
  await look('details');
  await pay();
  await heading('Enter your one-time code').waitFor();
  // Set while the code is being asked for, so that the loss hits the payment that the code
  // releases.
  bank.trouble('scanPay/kettro_qrPay_transfer', 'lost');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await look('unknown');
  await press('OK');
  await openScreen('pnt/scanandpay_100');
  await press('Scan a code');
  await answer('An electricity bill');
  // The customer finds out by scanning the bill again: it counts as paid, although the answer was
  // lost, and the books hold the payment once.
  await read('You have paid this bill, or planned to pay it.');
  expect(postings().filter((line) => line.includes('City Power -1840.50'))).toHaveLength(1);
});
