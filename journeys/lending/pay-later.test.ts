/** The pay-later card: setting it up, looking after it, and paying back what was bought. */
import { expect, it } from 'vitest';
import type { UserId } from '#stand-ins/bank/books/people';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  sent,
  signOn,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  type,
  unexpected,
  wholeDocument,
} from '../support/journey';

/** What the console says of the trouble on the way. */
const known = /no answer|failed: 200|ERR_INVALID_HTTP_RESPONSE|REFUSED/;

const booksOf = (userId: UserId) => bank.customer(userId).books;
/**
 * Looks the card up anew at each call, so a test that has the card replaced sees the new number
 * afterwards. The customer must have a pay-later card, as the first one is taken unchecked.
 */
const cardOf = (userId: UserId = 'demo-later') => booksOf(userId).accounts('payLater')[0]!;

/**
 * Starts on the page of a purchase and stops at the question whether to pay. Callers press Pay
 * themselves, so they can check what was sent before that.
 */
async function payOverdue(): Promise<void> {
  await tapRow('Pay now');
  await tap(page.getByText('What is overdue'));
  await press('Continue');
}

it('sets up a new card: the card, an account with another bank, and the code that comes with a penny', async () => {
  await start({ market: 'SG', customer: 'demo-later-new' });
  await open('?link=LUMORA_BNPL');
  await read('3 monthly instalments');
  await look('new card');
  await press('Activate the card');
  await press('Connect an account');

  await type({ 'Branch code': '204410', 'Account number': '40817745' });
  await read('Fernhill Bank');
  // Replaces a code whose bank was already found. The name of the old bank must not keep Continue
  // open: with no bank for 999999 the button has to close again.
  await fill({ 'Branch code': '999999' });
  await read("We can't find a bank for this code.");
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('no such bank');
  await fill({ 'Branch code': '318005' });
  await read('Harbour Savings Bank');
  await look('account');
  await press('Continue');
  await read('Is this your account?');
  await look('confirm account');
  // Its yes alone doesn't say that a code is on its way.
  bank.trouble('bnplServicing/pennyTransfer', 'bare');
  // Two quick clicks must not ask for two pennies; the count of sent requests below has to be 1.
  // The title is awaited first, so that the request has gone out by then.
  await button('Yes, connect it').dblclick();

  await title('Confirm your account').waitFor();
  expect(sent('pennyTransfer')).toBe(1);
  await look('code');
  await press('Later');
  await title('Confirm it later?').waitFor();
  await look('later');
  await answer('Later');
  await button('Enter the code').waitFor();
  await look('half set up');
  await press('Enter the code');
  await type({ Code: '222222' });
  // Cut off only after the code is typed, so that the check itself fails. The page must say that
  // it couldn't check, which is another message than the one for a wrong code, and let him try
  // again.
  await page.context().setOffline(true);
  await press('Confirm');
  await read("We can't check the code now");
  await page.context().setOffline(false);
  await press('Close');
  await fill({ Code: '111111' });
  await press('Confirm');
  await read('This is not the code');
  await look('wrong code');
  await press('Close');
  await fill({ Code: codeByMessage });
  await press('Confirm');
  await title('Your account is connected').waitFor();
  await look('connected');
  // What the books hold is the last branch code entered, 318005, with the account number typed
  // once at the start. The page shows that number by its end, 7745.
  expect(cardOf('demo-later-new').payLater?.debit).toMatchObject({ branch: '318005', number: '40817745' });
  await pressPhoneBack();
  await read('Harbour Savings Bank •••• 7745');
  await look('card in use');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(known)).toEqual([]);
});

it('hears that the bank has his new account, and calls it connected only once the bank names it', async () => {
  await start({ market: 'SG', customer: 'demo-later' });
  await open();
  await takeWay('Pay Later');
  await tapRow('Repay from another account');
  await type({ 'Branch code': '318005', 'Account number': '40817745' });
  await read('Harbour Savings Bank');
  await press('Continue');
  // Both answers come without their details: the transfer doesn't say that a code is on its way,
  // and the account details don't name the account. So the page may say that the bank has the
  // account, but not that it is connected.
  bank.trouble('bnplServicing/pennyTransfer', 'bare');
  bank.trouble('bnplServicing/accountDetails', 'bare');
  await press('Yes, connect it');
  await read('The bank has your account');
  await look('accepted');
  await press('Done');
  await read('To be confirmed');
  expect(unexpected(known)).toEqual([]);

  await tapRow('Confirm your new account');
  await type({ Code: codeByMessage });
  // Here the page can't tell whether the code counted, so it neither claims success nor asks for
  // the code again. Once the message is answered, the account is named, so it did count.
  refuseRepeat('bnplServicing/verifyTransactionToken');
  await press('Confirm');
  await read('Open Pay Later again to see whether it was done.');
  await answer();
  await read('Harbour Savings Bank •••• 7745');
});

it('shows the card details behind a step-up only, forgets them, and replaces the card', async () => {
  await start({ market: 'SG', customer: 'demo-later' });
  await open();
  await takeWay('Pay Later');
  // Puts a space after four digits when another digit follows, so none is left at the end:
  // 1234567890123456 becomes 1234 5678 9012 3456. Taken before the card is replaced, as cardOf
  // would give the new number later.
  const number = cardOf().number.replace(/\d{4}(?=\d)/g, '$& ');
  await read('You can spend');
  await look('card');
  await press('Show card details');
  await giveCodeByMessage();
  await read(number);
  await look('card details');
  await press('Hide card details');
  // The button that hid the details gives way to this one. Focus has to move along, or somebody
  // who uses the keyboard would lose his place on the page.
  expect(await button('Show card details').evaluate((one) => one.matches(':focus'))).toBe(true);
  // Showing the details again takes another code, so hiding them has thrown them away and not just
  // covered them.
  await press('Show card details');
  await giveCodeByMessage();
  await read(number);
  await tapRow('Repay from another account');
  await title('Your repayment account').waitFor();
  // Searches the whole document and not just what can be seen, after the next page has come. The
  // number is looked for again after Back, since returning must not bring it up either.
  expect(await wholeDocument()).not.toContain(number);
  await press('Back');
  await button('Show card details').waitFor();
  expect(await wholeDocument()).not.toContain(number);

  await tapRow("Add to the phone's wallet");
  await giveCodeByMessage();
  await press('Add');
  await read('Your card is in the wallet now.');
  await button("Add to the phone's wallet").waitFor({ state: 'detached' });

  await tapRow('Block and replace the card');
  await title('Block this card?').waitFor();
  await look('replace');
  // A plain refusal is a sure answer: the page may say that the card is not blocked. The next try
  // is different, since its outcome stays unknown and the page must not claim either.
  bank.trouble('manageCard/reportLostReplace', 'refusal');
  await press('Block and replace');
  await title('Your card is not blocked').waitFor();
  await press('Close');
  await tapRow('Block and replace the card');
  refuseRepeat('manageCard/reportLostReplace');
  await press('Block and replace');
  await read('Open Pay Later again to see whether it was done.');
  await look('unknown');
  await answer();
  await tapRow('Block and replace the card');
  await press('Block and replace');
  await title('Your new card is ready').waitFor();
  // cardOf reads the books again here, so these are the last four digits of the new card.
  await read(`•••• ${cardOf().number.slice(-4)}`);
  await look('replaced');
  await press('Done');
  await press('Back');
  await homeSheet().waitFor();
  expect(unexpected(known)).toEqual([]);
});

it('keeps the purchases in reach when no account repays them any more', async () => {
  await start({ market: 'SG', customer: 'demo-later' });
  // Taken from the books before the page opens, so the customer arrives with a card in use but no
  // account that repays it. The purchases must be reachable all the same, and the bank's refusal
  // is what stops the payment.
  delete cardOf().payLater?.debit;
  await open('?link=LUMORA_BNPL');
  await button('Connect an account').waitFor();
  await look('without an account');
  await tapRow('Purchases and instalments');
  await tapRow(/^Summit Sports/);
  await payOverdue();
  await press('Pay');
  await read('Please connect an account first');
  await press('Close');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('pays what is overdue, spreads a purchase over more months, and plans the next ones', async () => {
  await start({ market: 'PH', customer: 'demo-later' });
  const books = booksOf('demo-later');
  await open();
  await press('Sign on');
  await signOn('demo-later');
  await tapRow(/^Pay Later/);
  await tapRow('Purchases and instalments');
  await read(/is overdue/);
  await look('purchases');
  await tapRow(/^Summit Sports/);
  await read('Overdue');
  await look('purchase');
  await tapRow('Pay now');
  await read('All that is left');
  await look('how much to pay');
  await press('Back');
  await payOverdue();
  await title('Pay now?').waitFor();
  // The bank's first yes may pay already.
  expect(sent('payment_preprocess')).toBe(0);
  await look('confirm payment');
  // Kept from before the tries below. Debt counts as a negative balance, so a payment that goes
  // through makes the balance greater than this.
  const owed = books.balance(cardOf());
  bank.trouble('BNPL/payment_confirmation', 'refusal');
  await press('Pay');
  await read('Nothing was paid');
  await press('Close');
  // Refuses the step before the confirmation this time. The text of the refusal is what the
  // customer reads, and the payment must end there without a confirmation being sent.
  bank.trouble(
    'BNPL/payment_preprocess',
    new Refusal('INSUFFICIENT_FUNDS', 'There is not enough money in this account.'),
  );
  await press('Continue');
  await press('Pay');
  await read('There is not enough money in this account.');
  await press('Close');
  await press('Continue');
  await button('Pay').dblclick();
  await title('Thank you, it is paid').waitFor();
  await look('paid');
  // One confirmation was refused and one paid. The try that failed in the step before sent none,
  // and the second click on Pay added none.
  expect(sent('payment_confirmation')).toBe(2);
  expect(books.balance(cardOf()).gt(owed)).toBe(true);
  await pressPhoneBack();

  await tapRow(/^Summit Sports/);
  await read('Spread over 6 instalments');
  expect(await page.getByText('Overdue', { exact: true }).count()).toBe(0);
  await tapRow('Spread over 6 instalments');
  await title('Change the plan?').waitFor();
  await look('confirm plan');
  await press('Confirm');
  await title('Your plan has changed').waitFor();
  await look('plan changed');
  await press('Done');
  await tapRow(/^Summit Sports/);
  // Counts texts that end in four digits. count() reads just once, so it is polled until the
  // longer plan has been drawn.
  await expect.poll(() => page.getByText(/\d{4}$/).count()).toBeGreaterThan(6);
  await look('longer plan');
  expect(books.plans.find(({ description }) => description === 'Summit Sports')?.months).toBe(6);

  await press('Back');
  await tapRow('Plan for new purchases');
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(page.getByText('12 instalments'));
  await look('account plan');
  await press('Continue');
  await press('Confirm');
  await press('Done');
  await title('Purchases and instalments').waitFor();
  // This is the card's own plan, for purchases to come. The plan of the purchase was checked on
  // its own above and stands at 6.
  expect(cardOf().payLater?.months).toBe(12);
  await press('Back');
  await read('You can spend');
  expect(await page.getByText('Overdue', { exact: true }).count()).toBe(0);
  expect(unexpected(known)).toEqual([]);
});
