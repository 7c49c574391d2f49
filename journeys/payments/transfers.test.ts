/** Customers find all ways to pay, and move money between their accounts and to others. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { targetOf } from '#stand-ins/bank/books/payees';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  passStepUp,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

/**
 * Looks the customer's books up at each call, so a balance is the one at that moment and not one
 * remembered from before a payment. Balances come as text with two decimals, and an unknown
 * account name gives undefined, which fails a comparison with the expected text.
 */
function books() {
  const { books } = bank.customer();
  const balanceOf = (name: string) => {
    const account = books.accounts().find((one) => one.name === name);
    return account && books.balance(account).toFixed(2);
  };
  return { scheduled: books.scheduled, balanceOf };
}

it('leads to all ways to pay that the market has, and to what the bank has to say', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('All payments');
  await read('Pay a loan');
  await look('landing');
  await tapRow(/We never ask you/);
  await read(/hang up/);
  await look('notice');
  await press('Back');
  // Of either generation.
  for (const feature of ['Transfer money', 'Pay a loan', 'Direct debits', 'Planned payments']) {
    // Each name serves both as the row to tap and as the title to wait for, so a feature added to
    // this list must be called the same in both places. Back has to return to the landing screen
    // before the next turn.
    await tapRow(feature);
    await title(feature).waitFor();
    await press('Back');
  }
  await title('All payments').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it("moves money between the customer's accounts, once", async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=LUMORA_PAYMENTS');
  await tapRow(/Transfer money/);
  await read('Between your accounts');
  await look('payees');
  await tapRow(/Savings Account/);
  await fill({ Amount: '1,234.50', Message: 'For <the> roof' });
  await read(/only plain ones/);
  await look('bad message');
  // The amount is valid, so it is the angle brackets in the message alone that keep Next disabled.
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ Message: 'For the roof' });
  await page.setViewportSize({ width: 320, height: 700 });
  await look('amount');
  await press('Next');
  await read('HKD 1,234.50');
  await look('review');
  await page.setViewportSize({ width: 390, height: 844 });
  // A double click on Pay must move the money once. The count of transfers and both balances below
  // would show a second one.
  await button('Pay').dblclick();
  await giveCodeByMessage();
  await read('Your money is on its way.');
  await press('Show details');
  await read('For the roof');
  await look('paid');
  await press('Hide details');
  // Waits until the message has left the page, since hiding the details may take a moment.
  await page.getByText('For the roof').waitFor({ state: 'detached' });
  expect(sent('payments/fundTransfer')).toBe(1);
  // 1,234.50 has moved: 42,125.38 less that is 40,890.88, and 156,200.00 plus that is 157,434.50.
  expect([books().balanceOf('Everyday Account'), books().balanceOf('Savings Account')]).toEqual([
    '40890.88',
    '157434.50',
  ]);

  await press('Make another payment');
  await tapRow(/US Dollar Account/);
  // The customer names what is to arrive, and the app works out what leaves: 100 USD at 7.8 makes
  // HKD 780.00 on the review.
  await fill({ 'Amount that arrives': '100' });
  await read(/1 USD = 7.8 HKD. It holds for/);
  await press('Next');
  await read('HKD 780.00');
  await press('Pay');
  await passStepUp(page.getByText('Your money is on its way.'));
  expect(books().balanceOf('US Dollar Account')).toBe('2700.00');
  await press('Done');
  await title('All payments').waitFor();
  expect(complaints).toEqual([]);
});

it('pays somebody at another bank, at the speed that he has paid for', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const lee = bank.customer().books.payees.find(({ nickname }) => nickname === 'Lee');
  // Changes the bank's books directly, before the screen is opened, so that the list of payees is
  // loaded with Lee in use.
  if (lee) lee.status = 'active';
  await open('?link=LUMORA_TRANSFER');
  await read('Lee Navarro');
  expect(await page.getByText('To accounts here').count()).toBe(1);
  await look('payees');
  await tapRow(/Elm Court Lettings/);
  await fill({ Amount: '500' });
  // The amount is there but the purpose is not, and Next has to wait for both.
  expect(await button('Next').isDisabled()).toBe(true);
  await tapRow(/^Purpose/);
  await tapRow(/Rent/);
  await tapRow(/^How fast/);
  await look('speeds');
  await tapRow(/^On the same day/);
  await look('to another bank');
  await press('Next');
  await read('HKD 15.00');
  await look('review with a fee');
  await press('Pay');
  // The \s also matches a no-break space, which a plain blank in the pattern would miss.
  await read(/We take HKD\s15.00/);
  await look('alert');
  await press('Transfer anyway');
  await passStepUp(page.getByText('Your money is on its way.'));
  // 500.00 for the payee and 15.00 for the speed are gone: 42,125.38 less 515.00 is 41,610.38.
  expect(books().balanceOf('Everyday Account')).toBe('41610.38');

  await press('Make another payment');
  await tapRow(/Pay an account or a card at another bank/);
  await tapRow(/^Account or card/);
  await tapRow(/A credit card/);
  await tapRow(/^Bank/);
  await tapRow(/Tidewater Savings/);
  await fill({ Name: 'Kim Harper', 'Card number': '4111' });
  // The field for the card number has to lose the focus before its four digits are called too few.
  await page.getByRole('textbox', { name: 'Name' }).focus();
  await read('A card number has 16 digits.');
  await look('somebody new');
  await fill({ 'Card number': '4111 1111 1111 1111' });
  await press('Next');
  await look('warning');
  await press('I know whom I pay');
  // Too much for the speed chosen at first, which the bank says after the step-up and not the form
  // before it. The next slower choice takes the same amount.
  await fill({ Amount: '21000' });
  await tapRow(/^Purpose/);
  await tapRow(/Something else/);
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText("So much can't be sent at once. Please choose another speed."));
  await look('refused');
  await press('Close');
  // Back leads to the form with everything still in it, so the speed is all that has to be chosen
  // anew.
  await press('Back');
  await tapRow(/^How fast/);
  await tapRow(/^On the next/);
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText(/somebody here looks at it/));
  await look('pending');
  // Unchanged since the payment before: one that waits to be looked at, and is due tomorrow, has
  // taken nothing from the account yet.
  expect(books().balanceOf('Everyday Account')).toBe('41610.38');
  // The newest planned payment stands at the end of the list.
  const planned = books().scheduled.at(-1);
  expect(planned).toMatchObject({ to: 'Kim Harper', date: addDays(today(), 1) });
  // The payee of this name has another account.
  expect(planned && targetOf(bank.customer().books, planned)).toBeUndefined();
  await press('Done');
  await homeSheet().waitFor();
});

it('says why somebody without an account can transfer nothing', async () => {
  await start({ market: 'HK', customer: 'demo-credit' });
  await open('?link=LUMORA_TRANSFER');
  await read('You need an active account here to transfer money from.');
});

it('sends money abroad, in the currency of the country or by wire', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await press('Payments');
  // Here it is a screen.
  await read('Pay a bill');
  await tapRow(/Transfer money/);
  await tapRow(/Mira Lindqvist/);
  await read(/Payee's reference/);
  await fill({ 'Amount that arrives': '123,45' });
  await tapRow(/^Purpose/);
  await tapRow(/Study/);
  await look('abroad');
  await press('Next');
  const address = "Address of the payee's bank";
  await fill({ 'National ID': '850101-1234', [address]: 'Storgatan 1, Lund', 'Bank code': 'NORDSE22' });
  await look('about the payee');
  // The tax ID is still missing, and Next stays disabled until it is given. It is then typed with
  // a blank at its end, which must do no harm.
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'Tax ID': '8501011234 ' });
  await press('Next');
  await read('EUR 123,45');
  await look('review abroad');
  // The refusal carries its own text, and the customer has to read exactly that. It strikes before
  // the transfer itself, so it adds nothing to the transfers counted at the end.
  bank.trouble('payments/transferPreprocess', new Refusal('EXCEEDED_LIMITS', 'Over your limit.'));
  await press('Pay');
  await read('Over your limit.');
  await press('Close');
  await read(/It holds for/);
  // Paid from the same review: a refusal must leave the review open and its rate in force.
  await press('Pay');
  await passStepUp(page.getByText('Your money is on its way.'));

  await press('Make another payment');
  await tapRow(/Mira Lindqvist/);
  await tapRow(/^Arrives in/);
  await look('currencies');
  // With the customer's own currency chosen, the field is called Amount and no longer "Amount that
  // arrives". This time, Next leads to the review without asking about the payee.
  await tapRow(/^RUB/);
  await fill({ Amount: '1000' });
  await tapRow(/^Purpose/);
  await tapRow(/Travel/);
  await press('Next');
  await read('Within three working days');
  // The request goes out but its answer is lost, so the app can't know whether the money has left.
  // It has to send the customer to his accounts and not simply send again.
  bank.trouble('payments/fundTransfer', 'lost');
  await press('Pay');
  await passStepUp(page.getByText('Look at your accounts first'));
  await tap(dialog().last().getByRole('button').last());
  await title('Transfer money').waitFor();
  // One transfer that was paid and one whose answer was lost. A third would mean that the app had
  // repeated the lost one by itself.
  expect(sent('payments/fundTransfer')).toBe(2);
});
