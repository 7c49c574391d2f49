/*
 * Pays credit cards from the screens reached by openScreen and checks the outcome in the bank's
 * own books. The first test pays from a statement, is refused, changes the source and pays again.
 * The second plans payments in a market where a purpose must be given, from a credit line and from
 * another bank, and then meets a refusal it can't mend. Troubles are set just before the press
 * that should meet them, and the books are read after the result has appeared.
 */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
  look,
  openScreen,
  page,
  pick,
  pickDay,
  press,
  read,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Gives the debt on the first card as a positive amount with two decimals, turning the sign of the
 * balance. Without a card it gives undefined, which no expected amount equals.
 */
const owed = () => {
  const { books } = bank.customer();
  const [card] = books.accounts('card');
  return card && books.balance(card).neg().toFixed(2);
};

it("pays a card from its statement, once, and the card's debt falls", async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await press('Pay now');
  await title('How much do you want to pay?').waitFor();
  await look('amount');
  // A space for thousands and a comma for decimals: one thousand and a half.
  await fill({ Amount: '1 000,50' });
  await press('Continue');
  await title('Check and pay').waitFor();
  await fill({ Note: 'Holiday' });
  await look('review');
  bank.trouble('payments/cardPayment', new Refusal('INSUFFICIENT_FUNDS', ''));
  await press('Pay now');
  await giveCodeByMessage();
  await read('There is not enough money in this account.');
  // The source is changed on the review itself, and the payment goes out again without starting
  // over. The note typed before the refusal must still be there at the end.
  await tapRow(/^From/);
  await look('sources');
  await tapRow(/^Savings Account/);
  await press('Pay now');
  await giveCodeByMessage();
  await heading('Your card has been paid').waitFor();
  await read('Holiday');
  await look('paid');
  const [card] = bank.customer().books.accounts('card');
  // The newest posting comes first. The customer's note is joined to the bank's own words with a
  // comma.
  expect(card && bank.customer().books.postings(card)[0]?.description).toBe('Card payment, Holiday');
  // The debt was 28,430.20, and 1,000.50 has come off once. Had the refused attempt been booked
  // too, it would be lower by as much again.
  expect(owed()).toBe('27429.70');
  await press('Payment report');
  await giveCodeByMessage();
  // Several texts may begin this way, and Playwright refuses to wait on a locator that matches
  // more than one element, hence the first.
  await dialog()
    .getByText(/^payment-/)
    .first()
    .waitFor();
  // This test provoked that refusal itself, so its pattern is handed over, and nothing else may be
  // left.
  expect(unexpected(/INSUFFICIENT_FUNDS/)).toEqual([]);
});

it('asks what a payment is for, and plans one', async () => {
  await start({ market: 'PH', signedOn: true });
  const limit = new Big(50_000);
  // Opened before the screen is loaded, so that it is among the sources offered. The account
  // returned is compared with the source of the plan later.
  const from = bank
    .customer()
    .books.openAccount({ kind: 'creditLine', name: 'Credit Line', currency: 'PHP', limit });
  await openScreen('pnt/paytocard_100');
  await read(/Cashback/);
  await look('cards');
  await tapRow(/Cashback/);
  await tapRow(/^Current balance/);
  await tapRow(/^From/);
  await look('sources with a credit line');
  await tapRow(/^Credit Line.*50,000\.00/);
  // Everything but the purpose is settled by now, and that alone keeps the button shut.
  expect(await page.getByRole('button', { name: 'Pay now' }).isDisabled()).toBe(true);
  await read('Please choose');
  await pick('What is it for?', 'For my family');
  // The second choice depends on the first, and this answer in turn asks for a few words, so the
  // three steps can't change places.
  await pick('More exactly', 'Something else');
  await fill({ 'Tell us in a few words': 'A gift' });
  // Nine days ahead, cut to the date in UTC: from 1 March it gives 10 March. The distance keeps it
  // in the future even where the local date differs by a day.
  const later = new Date(Date.now() + 9 * 86_400_000).toISOString().slice(0, 10);
  await pickDay('Date', later);
  await look('purpose');
  // With a later date the button offers to plan, where it read Pay now before.
  await press('Plan the payment');
  await giveCodeByMessage();
  await heading('Your payment is planned').waitFor();
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    from,
    date: later,
    description: 'Card payment',
  });

  // Back from the result, he can pay another card, and from another bank.
  const payPlatinum = async () => {
    await page.goBack();
    await tapRow(/Platinum/);
    await tapRow(/^Minimum payment/);
    await title('Check and pay').waitFor();
  };
  await payPlatinum();
  await read('Please choose');
  await tapRow(/^From/);
  await tapRow(/^Salary/);
  await pick('What is it for?', 'My own spending');
  await pickDay('Date', later);
  await press('Plan the payment');
  await giveCodeByMessage();
  await heading('Your payment is planned').waitFor();
  await look('planned from another bank');
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    from: expect.stringMatching(/^Salary/),
    date: later,
  });
  // Checked here and not at the end, since the refusal provoked below may leave a complaint of its
  // own.
  expect(complaints).toEqual([]);

  // What he can't mend there leads away.
  await payPlatinum();
  await pick('What is it for?', 'My own spending');
  bank.trouble('payments/cardPaymentPreprocess', 'refusal');
  await press('Pay now');
  await giveCodeByMessage();
  await read("The bank couldn't make this payment.");

  // Whoever has chosen a card can still leave at once.
  await openScreen('pnt/paytocard_100');
  await tapRow(/Platinum/);
  await press('Close');
  await title('Robin Sample').waitFor();
});
