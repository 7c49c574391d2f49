/** Payments, and transfers between the customer's accounts, from their way in to their result. */
import { expect, it } from 'vitest';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { customer } from '#stand-ins/bank/customer';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  look,
  open,
  openLedger,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

/** From the set-up to the last look. */
async function review(entries: Readonly<Record<string, string>>): Promise<void> {
  await fill(entries);
  await press('Continue');
  // Waiting here means that the next step acts on the check and not on the form. A form that
  // brings up a question never gets this far, so such steps press Continue themselves.
  await title('Check and confirm').waitFor();
}

// The steps share one bank and build on one another. The planned payments take nothing from the
// account yet, so the last look finds the same 75205.75 as after the first transfer.
it('moves money between accounts of two currencies, and pays a bill on the next day', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Everyday Account');
  await press('Quick tasks');
  await press('Pay or transfer');
  await expect.poll(() => page.title()).toMatch(/^Pay or transfer/);
  await tap(page.getByRole('combobox', { name: 'To' }));
  await look('whom to pay');
  await answer(/US Dollar/);
  // One hundredth more than the 84250.75 in the account, which is enough for the notice. It comes
  // as the field is left, so the field has to lose its focus.
  await fill({ Amount: '84250,76' });
  await field('Amount').blur();
  await read('Please enter no more than');
  await choose('Currency', 'USD');
  await look('transfer');
  // The amount is now in dollars, the currency of the payee's account. At 90 to the dollar, 100.50
  // costs 9045.00, and 84250.75 becomes 75205.75; the double click must not take it twice.
  await review({ Amount: '100,50' });
  await look('transfer, review');
  await button('Transfer').dblclick();
  await read('The money has been moved.');
  await look('transfer, done');
  expect([balance('US Dollar Account'), balance('Everyday Account')]).toEqual(['5300.50', '75205.75']);

  // What isn't there today can be there when it is due.
  await press('Make another payment');
  await choose('From', /Everyday/);
  await choose('To', /Savings/);
  await fill({ Amount: '90000' });
  await field('Amount').blur();
  await read('Please enter no more than');
  await tap(field('Date'));
  await press('Next month');
  // The last day that can still be chosen, whatever today is, so no fixed date is needed.
  await tap(dialog().locator('[data-day]:enabled').last());
  await look('transfer, later');
  await press('Continue');
  // With a later date the button plans instead of moving. No password is asked for between the
  // customer's own accounts.
  await press('Plan the payment');
  await title('Your payment is planned').waitFor();
  await look('transfer, planned');

  await press('Make another payment');
  await choose('To', /Electricity/);
  await choose('From', /Everyday/);
  await fill({ Amount: '150' });
  // It stays an amount in the currency in which it was typed.
  await choose('From', /US Dollar/);
  expect(await field('Currency').inputValue()).toBe('RUB');
  await choose('From', /Savings/);
  await choose('To', /Kim/);
  // Another payee empties the amount, whereas another payer keeps it: the 75 is still there after
  // the card, which can't pay a person.
  expect(await field('Amount').inputValue()).toBe('');
  await fill({ Amount: '75' });
  await choose('From', /Platinum/);
  await read(/With a card you can only pay bills/);
  await choose('From', /Savings/);
  expect(await field('Amount').inputValue()).toBe('75,00');
  await choose('To', /Electricity/);
  await fill({ Amount: '2 310,80' });
  await tap(field('Date'));
  // The first day that can be chosen is today. After the notice the same form is sent again, and
  // the payment ends up planned and not paid.
  await tap(dialog().locator('[data-day]:enabled').first());
  await press('Continue');
  await read('Too late for today');
  await answer('OK');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await fill({ 'Your password, to confirm': customer.password });
  await field('Your password, to confirm').press('Enter');
  await title('Your payment is planned').waitFor();
  await look('bill, done');
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    to: 'City Power',
    // It was open until now.
    bill: expect.stringMatching(/^2044/) as string,
  });
  await press('Done');
  await title('Everyday Account').waitFor();
  await read(/75.205,75/);
  expect(complaints).toEqual([]);
});

it('asks about a second payment of a kind, a new rate and the limit, which signs off', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Pay or transfer');
  // Ends with the press and leaves the outcome to the caller: the first call is refused for its
  // password, the second is questioned because an equal payment has just been made.
  const payKim = async (password: string) => {
    await choose('From', /Savings/);
    await choose('To', /Kim/);
    await review({ Amount: '1500' });
    await fill({ 'Your password, to confirm': password });
    await press('Pay now');
  };
  await payKim('harbour1');
  await read('This is not your password');
  await look('wrong password');
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await read('Your payment is on its way.');
  await press('Make another payment');
  await payKim(customer.password);
  await read('Is this a second payment?');
  await look('similar payment');
  await press('Pay again');
  await read('Your payment is on its way.');
  // This is 312400.00 less two payments of 1500. The attempt with the wrong password has taken
  // nothing.
  expect(balance('Savings Account')).toBe('309400.00');

  await press('Make another payment');
  await choose('From', /Savings/);
  await choose('To', /Mira/);
  await choose('Charges', /I pay/);
  await choose('How it is sent', /Telegraphic/);
  await look('abroad');
  await review({ Amount: '500', 'Tell the payee by e-mail': 'mira@example.com' });
  await read('mira@example.com');
  await look('abroad, review');
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await fill({ PIN: cardPrint.pin });
  await look('PIN');
  // Two buttons have this name once the PIN is asked for; the last one belongs to the PIN.
  await button('Pay now').last().dblclick();
  await read('The exchange rate has changed');
  await look('new rate');
  await press('Take this rate');
  await read(/98,0218/);
  // Nothing may be paid before the customer has agreed to the new rate. Taking it only leads back
  // to the check, so he has to press the button again.
  expect(balance('Savings Account')).toBe('309400.00');
  await press('Pay now');
  await tap(button('Pay now').last());
  // This time a step-up follows the PIN. At 98.0218 the 500 make 49010.90, and 450.00 come on top
  // as the fee, so 309400.00 falls to 259939.10.
  await passStepUp(page.getByText('Your payment is on its way.'));
  await look('abroad, done');
  expect(bank.customer().letters.at(-1)?.to).toBe('mira@example.com');
  // The fee is there, too.
  expect(balance('Savings Account')).toBe('259939.10');

  await press('Make another payment');
  await choose('From', /Savings/);
  await choose('To', /Rent/);
  await review({ Amount: '98 000' });
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await fill({ PIN: cardPrint.pin });
  await tap(button('Pay now').last());
  await read(/You can change your limits/);
  expect(balance('Savings Account')).toBe('259939.10');
  // The second try is refused with this transID, and here it ends the session: the notice leads to
  // where the user ID is asked for. The refusal has to be set before the payment is sent.
  const details = { transID: 'exceededLimits' };
  bank.trouble('PNT_Flow', new Refusal('EXCEEDED_LIMITS', 'For your safety we sign you off.', { details }));
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await fill({ PIN: cardPrint.pin });
  await tap(button('Pay now').last());
  await read('For your safety we sign you off.');
  await press('OK');
  await field('User ID').waitFor();
  expect(complaints).toEqual([]);
});

it('pays somebody new at a bank that he searches for, and signs on the phone', async () => {
  await start({ signedOn: true, market: 'UK', signingRule: 'Y' });
  await open();
  await takeWay('Pay or transfer');
  await choose('From', /Savings/);
  await choose('To', /Someone new/);
  await answer(/another bank/);
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  await fill({ 'Name of the bank': 'x' });
  await press('Search');
  await read('We have found no such bank');
  await fill({ 'Name of the bank': 'tide' });
  await press('Search');
  await read('Tidewater Savings');
  await look('bank search');
  await answer(/Tidewater/);
  await fill({ Name: 'Ada Brook', 'Account number': '40 8172-20451' });
  await look('somebody new');
  await review({ Amount: '250' });
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await fill({ PIN: cardPrint.pin });
  await tap(button('Pay now').last());
  await read('Payee name: Ada Brook');
  await look('signature');
  // Refusing the signature pays nothing, and one more press brings it up again without a new
  // password. The balance stays at 6248.00 until it is signed, then falls by 250.
  await press('Refuse');
  await read("We couldn't confirm your payment");
  await press('OK');
  expect(balance('Savings Account')).toBe('6248.00');
  await tap(button('Pay now').last());
  await press('Sign');
  await passStepUp(page.getByText('Your payment is on its way.'));
  expect(balance('Savings Account')).toBe('5998.00');

  await press('Make another payment');
  await choose('From', /Savings/);
  await choose('To', /Someone new/);
  await answer(/sends you bills/);
  await look('kinds of company');
  await answer(/Telephone/);
  await choose('Company', 'Bluebell Internet');
  await fill({ 'Telephone number': '5550144', Amount: '30' });
  await look('a new company');
  await press('Continue');
  await read('Bluebell Internet, 5550144');
  await fill({ 'Your password, to confirm': customer.password });
  // A payment to this company is planned, not made at once, although no later date was chosen.
  await press('Plan the payment');
  await title('Your payment is planned').waitFor();
  expect(complaints).toEqual([]);
});

it('never pays twice after a lost answer, activates a payee on the way, and tries again', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Pay or transfer');
  await choose('From', /Everyday/);
  await choose('To', /Lee/);
  // This payee isn't active yet. Choosing him leads through a step-up, and the amount can be
  // entered only after it.
  await passStepUp(field('Amount'));
  // It doesn't say what it wants to know before it pays.
  bank.trouble('PNT_Flow', 'bare');
  await review({ Amount: '700' });
  await fill({ 'Your password, to confirm': customer.password });
  // Not set earlier, because Continue uses the same flow and would have met it. The payment itself
  // goes through and only its answer is missing: 84250.75 less 700 is the balance below, so it was
  // paid once.
  bank.trouble('PNT_Flow', 'cut');
  await press('Pay now');
  await read("We don't know whether this went through");
  await look('lost');
  await press('Ok');
  await read(/83.550,75/);
  expect(balance('Everyday Account')).toBe('83550.75');

  // Nothing of it is left.
  await chooseInLegacyMenu('Pay or transfer');
  await title('Pay or transfer').waitFor();
  await choose('To', /Lee/);
  expect(await field('Amount').count()).toBe(0);

  await choose('From', /Platinum/);
  await read(/With a card you can only pay bills/);
  // Offline, the choice of a payer fails because the form has to ask the bank about him. Here the
  // notice offers to try again; the second time, further down, it is closed with OK instead, so
  // Continue has to catch up.
  await page.context().setOffline(true);
  await choose('From', /Everyday/);
  await read(/check your connection/i);
  await page.context().setOffline(false);
  await press('Try again');
  await field('Amount').waitFor();
  // What another payer has to say is asked anew, also once the notice has gone.
  await page.context().setOffline(true);
  await choose('From', /US Dollar/);
  await answer('OK');
  await page.context().setOffline(false);
  await press('Continue');
  await field('Currency').waitFor();
});

it('confirms what stands in the form now, at the rate that holds now, and keeps what was planned', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Pay or transfer');
  await choose('From', /Everyday/);
  await choose('To', /US Dollar/);
  await fill({ Amount: '1500' });
  // Nothing has to be entered again after a lost answer.
  bank.trouble('PNT_Flow', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Back');
  // Makes the bank answer with a question instead of a result; transID says which one, and more
  // adds to its details. It has to be called before the press that sends.
  const ask = (transID: string, more = {}) =>
    bank.trouble('PNT_Flow', new Refusal('ASKS', 'Is this right?', { details: { transID, ...more } }));
  ask('similarPayment');
  await fill({ Amount: '9000' });
  await press('Continue');
  await press('Pay again');
  // This is 9000 at 90 to the dollar. The 1500 that the form sent first would give 16.67, so the
  // check has to use the new amount.
  await read('USD 100,00');
  ask('newRate', { fieldType: [{ fieldKey: 'EXCHANGERATE', fieldValue: '1 USD = 120,0000 RUB' }] });
  await press('Transfer');
  await press('Take this rate');
  await read('1 USD = 120,0000 RUB');
  await look('at a new rate');
  // At 120 the same 9000 give 75.00, so the old figure must not be left anywhere on the page.
  expect(await page.getByText('USD 100,00').count()).toBe(0);
  await press('Back');

  await choose('To', /Mira/);
  await choose('Currency', 'EUR');
  await choose('Charges', /I pay/);
  await choose('How it is sent', /Express/);
  ask('pastCutOff');
  await fill({ Amount: '100', Message: 'Rent' });
  await press('Continue');
  // Both troubles concern the same flow, so their order counts: Continue has to get the question,
  // and only Send it later the bare answer.
  bank.trouble('PNT_Flow', 'bare');
  await press('Send it later');
  await title('Check and confirm').waitFor();
  // With a bare answer the check has to be made from what stands in the form.
  for (const entered of ['EUR 100,00', 'I pay all charges', 'Express, same day', 'Rent']) await read(entered);
  await look('as it was entered');
  await press('Back');
  await tap(field('Date'));
  await press('Next month');
  await tap(dialog().locator('[data-day]:enabled').last());
  await press('Continue');
  await fill({ 'Your password, to confirm': customer.password });
  await press('Plan the payment');
  await title('Your payment is planned').waitFor();

  await press('Done');
  await chooseInLegacyMenu('Planned payments');
  await tap(page.locator('[data-transaction]', { hasText: 'Mira' }));
  await press('Change');
  await field('Amount').waitFor();
  // The three reads start together, and Promise.all gives their values in the order of the labels.
  const kept = ['Amount', 'Currency', 'How it is sent'].map((label) => field(label).inputValue());
  expect(await Promise.all(kept)).toEqual(['100,00', 'EUR', 'Express, same day']);
});
