/** Borrowing on a card or a credit line: money that is paid out, and a debt that comes from another bank. */
import { afterEach, expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

// The pattern lets through what the provoked refusals and lost answers leave behind. Other errors
// fail the test that caused them.
afterEach(() => expect(unexpected(/REFUSED|bookLoan|no answer/)).toEqual([]));

/**
 * Opens a document by its row and closes it again. The button is looked for in the dialog of the
 * same name, so another open dialog with a Close of its own is not hit. The booking button of the
 * cash loan is disabled until this has been done.
 */
async function readAgreement(name = 'Loan agreement'): Promise<void> {
  await tapRow(name);
  await tap(page.getByRole('dialog', { name }).getByRole('button', { name: 'Close' }));
}

it('lends money on a card, pays it out, and shows the instalments', async () => {
  await start({ market: 'RU', signedOn: true });
  await open();
  await takeWay('Cash loan');
  await read(/^Borrow up to/);
  await lookAtBothSizes('options');
  await tapRow(/^Get the money paid out/);
  await read('Money when you need it');
  await lookAtBothSizes('introduction');
  await press('Get started');
  await title('What do you want to borrow on?').waitFor();
  await lookAtBothSizes('accounts');
  await tapRow(/^Platinum Card/);

  // 9 999,99 is read as an amount just under ten thousand and is too little. Leaving the field
  // brings the message, and Continue stays disabled.
  await fill({ Amount: '9.999,99' });
  await page.keyboard.press('Tab');
  await look('too little');
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ Amount: '50.000,00' });
  await press('What it is for');
  await look('purposes');
  await tapRow('Travel');
  await lookAtBothSizes('amount and purpose');
  await press('Continue');
  await title('How long do you need to pay it back?').waitFor();
  await page.getByRole('radio', { name: /^24 months/ }).check();
  await lookAtBothSizes('plans');
  await tapRow('Repayment schedule');
  await title('Repayment schedule').waitFor();
  await look('schedule');
  await press('Done');
  await press('Continue');
  await title('Where do you want the money?').waitFor();
  await lookAtBothSizes('pay-out');
  await tapRow('An account at another bank');
  // Two codes that lead nowhere: one belongs to no bank, the other to this bank, which cannot be
  // another bank. The customer goes back and picks his own account.
  await fill({ 'Branch code': '999999' });
  await read('No bank has this code.');
  await fill({ 'Branch code': '100200' });
  await read(/^This is our own code/);
  await look('no other bank');
  await press('Back');
  await tapRow(/^Everyday Account/);

  await title('Check your loan').waitFor();
  expect(await button('Get cash now').isDisabled()).toBe(true);
  await lookAtBothSizes('review');
  await readAgreement();

  // The refusal carries its own sentence, and that is what the customer reads. He stays on the
  // review with the agreement read, so he can try again without opening it once more.
  bank.trouble('uvro/bookLoan', new Refusal('OVER_LIMIT', 'This is more than your limit allows.'));
  await press('Get cash now');
  await giveCodeByMessage();
  await read('This is more than your limit allows.');
  await look('refused');
  await press('Close');
  // A double click must lead to one loan: the count of two is the refused booking and this one.
  await button('Get cash now').dblclick();
  await giveCodeByMessage();
  await title('Your loan is paid out').waitFor();
  await lookAtBothSizes('paid out');
  expect(sent('uvro/bookLoan')).toBe(2);
  // The 50 000 has reached the account: without it, 134 250,75 would be 84 250,75. The debt stands
  // on the card as a negative balance.
  expect([balance('Everyday Account'), balance('Platinum Card')]).toEqual(['134250.75', '-78430.20']);
  expect(bank.customer().books.plans.at(-1)).toMatchObject({ months: 24, description: 'Loan on card' });
  await pressPhoneBack();
  await read('Welcome back,');
  // What can still be borrowed goes down with the debt: 221 569,80 and the 78 430,20 owed make 300
  // 000,00. The next loan is offered up to this same figure.
  await read('RUB 221 569,80');
  await look('the card afterwards');

  // A loan of which nobody knows whether it was booked is not offered again, but can be looked up.
  await takeWay('Cash loan');
  await read(/^Borrow up to RUB.221.569,80/);
  // The introduction was passed on the first loan and does not come again: the choice of the card
  // follows at once.
  await tapRow(/^Get the money paid out/);
  await tapRow(/^Platinum Card/);
  await title('How much do you need?').waitFor();
  await press('Back');
  await title('What do you want to borrow on?').waitFor();
  // Back twice leads to the kinds of loan, and another card can be chosen from there. The amount
  // that was typed for the first one is not needed.
  await press('Back');
  await tapRow(/^Get the money paid out/);
  await tapRow(/^Cashback Card/);
  await fill({ Amount: '20000' });
  await press('What it is for');
  await tapRow('Health');
  await press('Continue');
  await page.getByRole('radio', { name: /^12 months/ }).check();
  await press('Continue');
  await tapRow('An account at another bank');
  // The code alone names the bank. The review shows that name with the last four digits, so
  // 12345678 becomes 5678 behind dots.
  await fill({ 'Branch code': '204410', 'Account number': '12345678' });
  await read('Fernhill Bank');
  await press('Continue');
  await read('Fernhill Bank •••• 5678');
  await readAgreement();
  bank.trouble('uvro/bookLoan', 'lost');
  await press('Get cash now');
  await giveCodeByMessage();
  // The last dialog is the one on top. Searching there makes sure that the message is really in
  // front of the customer, and its last button closes it.
  await read('Look at your accounts first', dialog().last());
  await look('nobody knows');
  await tap(dialog().last().getByRole('button').last());
  await title('Cash loan').waitFor();
  expect(bank.customer().books.plans).toHaveLength(3);
});

it('leads from an offer straight to the loan that it names', async () => {
  await start({ market: 'RU', signedOn: true });
  await open();
  // The offer knows its card, so the question what to borrow on is skipped. It knows the duration
  // as well: 24 months is ticked without a tap.
  await takeWay('An offer of a cash loan');
  await press('Get started');
  await title('How much do you need?').waitFor();
  await look('an offer');
  await press('What it is for');
  await tapRow('Travel');
  await press('Continue');
  await title('How long do you need to pay it back?').waitFor();
  expect(await page.getByRole('radio', { name: /^24 months/ }).isChecked()).toBe(true);

  await open('?link=LUMORA_GENERIC_TANDRILL');
  await title('What do you want to borrow on?').waitFor();

  // A link without a card has to ask for one. The Platinum Card is chosen here so that the next
  // link finds a screen for another card already open.
  await open('?link=LUMORA_GENERIC_BALANCETRANSFER_200');
  await title('What do you want to borrow on?').waitFor();
  await tapRow(/^Platinum Card/);
  await title('How much do you need?').waitFor();

  // The next link is about another card.
  const other = bank
    .customer()
    .books.accounts()
    .find(({ name }) => name === 'Cashback Card');
  // The text runs inside the page, where the variables of the test do not exist, so the id is
  // written into it. The page is not loaded anew: the open screen has to change from the Platinum
  // Card to the Cashback Card by itself.
  await page.evaluate(`openDeeplink('LUMORA_GENERIC_BALANCETRANSFER_200', { cardId: '${other?.id}' })`);
  await read(/^Cashback Card/);
  // A debt from another bank needs no purpose, so the amount is enough to go on.
  await fill({ Amount: '20000' });
  await press('Continue');
  await page.getByRole('radio', { name: /^12 months/ }).check();
  await press('Continue');
  await fill({ 'Branch code': '204410', 'Number of your card or loan there': '5500123412341234' });
  await press('Continue');
  await readAgreement();
  await press('Transfer the balance');
  await giveCodeByMessage();
  await title('Your balance is transferred').waitFor();

  // Whoever comes again wants another transfer.
  await page.evaluate(`openDeeplink('LUMORA_GENERIC_BALANCETRANSFER_200', { cardId: '${other?.id}' })`);
  // A transfer that is done must not lend its entries to the next one, so the amount is empty and
  // not 20 000.
  await title('How much do you need?').waitFor();
  expect(await field('Amount').inputValue()).toBe('');
});

it('asks what the customer earns, and warns him, where the bank has to', async () => {
  await start({ market: 'SG', signedOn: true });
  await open('?link=LUMORA_CASHLOAN');
  await tapRow(/^Get the money paid out/);
  await press('Get started');
  await tapRow(/^Platinum Card/);
  // 50 a month is turned down before an amount is asked for. With 1 000 the same step lets the
  // customer pass.
  await fill({ 'Monthly income after tax': '50' });
  await press('Continue');
  await read(/take too much of what you earn/);
  await press('Close');
  await fill({ 'Monthly income after tax': '1000' });
  await look('income');
  await press('Continue');
  await fill({ Amount: '10000' });
  await press('What it is for');
  await tapRow('Education');
  await press('Continue');
  await title('How long do you need to pay it back?').waitFor();
  await look('fewer plans');
  // With an income of 1 000, two durations are offered for a loan of 10 000, and 48 months is one
  // of them.
  expect(await page.getByRole('radio').count()).toBe(2);
  await page.getByRole('radio', { name: /^48 months/ }).check();
  await press('Continue');
  await tapRow('A mobile number');
  // That this number cannot be paid to turns out on Continue, not while typing. A number from the
  // contacts then takes its place and is shown with the name.
  await fill({ 'Mobile number': '+852 6955 0190' });
  await press('Continue');
  await read(/^We can't pay the money there\. Please/);
  await look('not there');
  await press('Close');
  await press('Choose from your contacts');
  await answer('Alma Berg');
  await press('Continue');
  await read('Alma Berg, +08005550101');
  await readAgreement();
  // The button does not book yet: the warning comes between, and the code is asked for after the
  // customer has agreed to it.
  await press('Get cash now');
  await look('warning');
  await press('I understand, get cash now');
  await giveCodeByMessage();
  await title('Your loan is paid out').waitFor();
});

it('pays off a debt at another bank on the credit line', async () => {
  await start({ market: 'HK', customer: 'demo-credit' });
  await open('?link=LUMORA_CASHLOAN');
  await tapRow(/^Bring over a debt from another bank/);
  await read(/^All that you owe in one place/);
  await lookAtBothSizes('balance transfer');
  await press('Get started');
  // Here the comma groups thousands and the dot starts the decimals, the other way round than in
  // the Russian market. There is one credit line to borrow on, so no choice of an account comes
  // before the amount.
  await fill({ Amount: '20,000.50' });
  await press('Continue');
  await page.getByRole('radio', { name: /^12 months/ }).check();
  await press('Continue');
  await fill({ 'Branch code': '402170', 'Number of your card or loan there': '5500123412341234' });
  await read('Tidewater Savings');
  await look('the debt');
  await press('Continue');
  await readAgreement();
  await look('review of the transfer');
  await press('Transfer the balance');
  await giveCodeByMessage();
  await title('Your balance is transferred').waitFor();
  await look('transferred');
  await press('Done');

  // What is left can be paid out, to the number that the bank knows, once he has seen the key facts.
  await read(/^Borrow up to HKD.63,199.50/);
  // The transfer has used up part of the line: 20,000.50 and the 63,199.50 that are left make
  // 83,200.00.
  await look('kinds of loan');
  await tapRow(/^A flexible loan/);
  await press('Get started');
  await fill({ Amount: '5000' });
  await press('What it is for');
  await tapRow('Something else');
  await press('Continue');
  await page.getByRole('radio', { name: /^12 months/ }).check();
  await press('Continue');
  await lookAtBothSizes('no account here');
  await tapRow(/^To my mobile number, by FPS/);
  await read('Your mobile number');
  // Paying to the phone number needs a tick first, and until then there is no going on.
  expect(await button('Next').isDisabled()).toBe(true);
  await page.getByRole('checkbox').check();
  await lookAtBothSizes('by his number');
  await press('Next');
  await read('A flexible loan');
  await tapRow('Questions and answers');
  await press('When do I get the money?');
  await look('questions before the loan');
  // The answers lie over the review and have to be closed before the agreement can be opened.
  await page.keyboard.press('Escape');
  await readAgreement();
  // Two steps again: the key facts come first, and agreeing to them sends the loan.
  await press('Get cash now');
  await read('Key facts statement');
  await lookAtBothSizes('key facts');
  await press('Agree and submit');
  await giveCodeByMessage();
  await title('Your loan is paid out').waitFor();
  await press('Summary');
  await read('A flexible loan');
  await look('summary');
  // Compared in full and in order, so the two loans of this test are the customer's whole list,
  // the transfer first.
  expect(bank.customer('demo-credit').books.plans.map(({ description }) => description)).toEqual([
    'Balance transfer',
    'Loan on credit line',
  ]);
  await press('See your instalments');
  await tapRow(/^Loan on credit line/);
  // The agreement can still be read from the finished plan, under another name than before the
  // booking.
  await readAgreement('Your agreement');
  await look('among the instalments');
});
