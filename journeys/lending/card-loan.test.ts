/** A loan against the limit of a card, in the legacy pages. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  chooseInLegacyMenu,
  field,
  fill,
  look,
  openLedger,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  row,
  start,
  tap,
  title,
  unexpected,
} from '../support/journey';

// Runs after each test of the file, so a stray error fails the test in which it happened. The
// pattern lets through the broken reply that a lost answer leaves in the browser.
afterEach(() => expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]));

/**
 * Balances by account name, as text with two decimals, so that a test can compare the few accounts
 * it cares about. Of two accounts with the same name the later one would win.
 */
const balances = () => {
  const { books } = bank.customer();
  return Object.fromEntries(books.accounts().map((one) => [one.name, books.balance(one).toFixed(2)]));
};

it('pays a loan out to an account, and the card owes it', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Loan on card');
  await read('On which card do you want to borrow?');
  await tap(row(/^Platinum Card/));

  await fill({ Amount: '50.000,00' });
  await tap(field('Duration'));
  await title('Duration').waitFor();
  await look('durations');
  // This opens the table of repayments and chooses nothing. The duration is taken afterwards, by
  // tapping its row.
  await press('Repayments 24 months');
  await title('Repayments over 24 months').waitFor();
  await look('repayments');
  await press('Close');
  await tap(row(/^24 months/));

  await tap(field('Paid out to'));
  await press('Continue');
  await tap(field('Purpose'));
  await press('Travel');
  await tap(field('Insurance'));
  await page.getByRole('checkbox', { name: 'Life cover' }).check();
  // Life cover alone is not enough: the button stays disabled until the terms are accepted. They
  // are opened and left first, and the form is still there afterwards.
  expect(await button('Continue').isDisabled()).toBe(true);
  await press('Read the terms and conditions');
  await press('Back');
  await field('I accept the terms and conditions').check();
  await look('insurance');
  await press('Continue');

  // Another amount has another price, and nobody goes on before he knows it.
  await read('RUB 2 467,31 a month');
  // The price follows the amount: 2 467,31 for 50 000 times 1.2 gives 2 960,77 for 60 000. While
  // the new amount is being typed, the old price must not be usable, so Continue is disabled and
  // the repayments are gone.
  await tap(field('Amount'));
  await fill({ Amount: '60000' });
  expect(await button('Continue').isDisabled()).toBe(true);
  expect(await button('Repayments').count()).toBe(0);
  // Leaving the field is what asks for the new price. Without the Tab the page would stay without
  // one.
  await page.keyboard.press('Tab');
  await read('RUB 2 960,77 a month');
  await look('set-up');

  // One refusal, met by the first Continue. The second press gets through with the same entries,
  // so a refused step does not cost the customer his form.
  bank.trouble('uvro', 'refusal');
  await press('Continue');
  await read('We cannot do this for you at present.');
  await press('Continue');
  await title('Check your loan').waitFor();
  await look('review');
  await press('Take out the loan');
  await passStepUp(title('Loan paid out'));
  await look('paid out');
  // The money arrives on the account, and the card's balance is below zero by what is owed on it.
  expect(balances()).toMatchObject({ 'Everyday Account': '144250.75', 'Platinum Card': '-88910.20' });
  await press('Done');
  await read('144 250,75');

  // From the details of a card he needn't choose it.
  await openLedger('Cashback Card');
  await press('Quick tasks');
  await press('Loan on card');
  await read(/pay it back with your Cashback Card/);
  await press('Back');
  await title('Cashback Card').waitFor();
});

it('asks for everything anew when the bank has no price for another amount', async () => {
  await start({ customer: 'demo-cards' });
  await openLegacyHome();
  await chooseInLegacyMenu('Loan on card');
  // There is one card to borrow on, and no account to pay to.
  await fill({ Amount: '20000' });
  await tap(field('Duration'));
  await tap(row(/^12 months/));
  await tap(field('Paid out to'));
  // The account number is typed in small letters and shown in capitals, behind the name of the
  // bank. The field keeps both in one line, which the checks below compare.
  await fill({ 'Name of the bank': 'Harbour Bank', 'Account number': 'hb12 3456 7890' });
  await look('payout');
  await press('Continue');
  expect(await field('Paid out to').inputValue()).toBe('Harbour Bank, HB12 3456 7890');

  // A broken line says nothing of the price.
  bank.trouble('uvro', 'lost');
  await tap(field('Amount'));
  await fill({ Amount: '25000' });
  await page.keyboard.press('Tab');
  await read('We got no answer.');
  await answer('OK');
  // After a lost answer the entries stay, because nothing was said about the loan. A refusal
  // further down empties both the duration and the account.
  expect(await field('Paid out to').inputValue()).toBe('Harbour Bank, HB12 3456 7890');

  bank.trouble('uvro', 'refusal');
  await tap(field('Amount'));
  await fill({ Amount: '30000' });
  await page.keyboard.press('Tab');
  await read('We cannot do this for you at present.');
  expect(await field('Duration').inputValue()).toBe('');
  expect(await field('Paid out to').inputValue()).toBe('');
  await look('all anew');
  await press('Back');
  await read('Hello, Casey Marlow');
});

it("offers the card's durations where the bank has no price for each, and the review has it", async () => {
  await start({ customer: 'demo-cards' });
  await openLegacyHome();
  // Not a constant, because the route below reads it at each request. Setting it to an empty list
  // later changes the next replies without a second route.
  let values: readonly object[] = [{ value: '12', label: '12 months' }];
  // The real reply is fetched first and then altered, so the page keeps working with the bank's
  // own data apart from the durations.
  await page.route('**/uvro/loan.action*', async (route) => {
    const response = await route.fetch();
    // The priced durations are picked out so that the rest goes on without them. That leaves the
    // page with the values of the card's own field.
    const { durations, fieldList, ...reply } = (await response.json()) as Record<string, unknown>;
    // The list of durations is put in front of the bank's fields. It goes back into the reply
    // where there was a field list to begin with, so other replies keep their shape.
    const withValues = [{ fieldKey: 'LOANDURATION', values }, ...((fieldList ?? []) as object[])];
    await route.fulfill({ response, json: { ...reply, ...(fieldList ? { fieldList: withValues } : {}) } });
  });
  await chooseInLegacyMenu('Loan on card');
  await fill({ Amount: '20000' });
  await tap(field('Duration'));
  await look('durations without prices');
  await tap(row(/^12 months/));
  await tap(field('Paid out to'));
  await fill({ 'Name of the bank': 'Harbour Bank', 'Account number': 'hb12 3456 7890' });
  await press('Continue');
  await tap(field('Purpose'));
  await press('Travel');
  await look('set-up without a price');
  await press('Continue');
  await title('Check your loan').waitFor();
  await read('You pay back');

  // Changed before leaving, so that opening the loan again fetches a reply with the field but no
  // durations in it. The page then asks for a call instead of showing an empty menu.
  values = [];
  await press('Back');
  await title('Loan on card').waitFor();
  await press('Back');
  await read('Hello, Casey Marlow');
  await chooseInLegacyMenu('Loan on card');
  await fill({ Amount: '20000' });
  await tap(field('Duration'));
  await read(/Please call us/);
});
