/** A customer pays back a part of his loan. */
import { expect, it } from 'vitest';
import { addDays, showDay, today, yearOf } from '#base/days';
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
 * Looks at the bank's side of the matter, apart from what the page shows. Call it anew after each
 * payment, since the list of plans is picked up at the moment of the call.
 */
function books() {
  const { books } = bank.customer();
  const balanceOf = (name: string) => {
    const account = books.accounts().find((one) => one.name === name);
    // An unknown name gives undefined and not an error, so a comparison with an expected amount
    // fails plainly.
    return account && books.balance(account).toFixed(2);
  };
  // Spreading copies own properties only and would miss a getter that belongs to a class, so
  // scheduled is read by its name.
  return { ...books, scheduled: books.scheduled, balanceOf };
}

it('pays from an account in the same currency, once, and plans further payments', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Pay a loan');
  await title('Pay a loan').waitFor();
  await look('loans');
  await tapRow(/Personal Loan/);
  await fill({ Amount: '200000' });
  // The debt is 73,000, so 200,000 is refused on the form itself, and Next stays shut until the
  // amount is mended.
  await read(/more than the HKD\s73,000.00 that you owe/);
  await look('too much');
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ Amount: '1,234.50' });
  await page.setViewportSize({ width: 320, height: 700 });
  await look('amount');
  await press('Next');
  await read('HKD 1,234.50');
  await look('review');
  await page.setViewportSize({ width: 390, height: 844 });
  await button('Pay').dblclick();
  await giveCodeByMessage();
  // 73,000.00 less 1,234.50 leaves 71,765.50. The double click above must not take the amount off
  // twice.
  await read(/You now owe HKD\s71,765.50/);
  await look('paid');
  await page.emulateMedia({ media: 'print' });
  await look('on paper');
  // On paper a button is of no use, so it must vanish in print. The medium is set back to screen
  // afterwards, because the next steps press buttons again.
  expect(await button('Done').isVisible()).toBe(false);
  await page.emulateMedia({ media: 'screen' });
  expect(sent('payments/loanPayment')).toBe(1);
  // Both ends of the payment are checked. The loan rises from -73,000.00 to -71,765.50, and the
  // Everyday Account falls by the same 1,234.50 from 42,125.38.
  expect([books().balanceOf('Personal Loan'), books().balanceOf('Everyday Account')]).toEqual([
    '-71765.50',
    '40890.88',
  ]);

  await press('Make another payment');
  // The list of loans must show the new debt when the next payment begins, not the one loaded at
  // the start.
  await read(/71,765.50/);
  await tapRow(/Personal Loan/);
  await fill({ Amount: '500' });
  await tapRow(/Repeat/);
  await tapRow(/Every month/);
  // Turning the switch asks for a number of payments, so Save is shut until one has been picked.
  await tap(dialog().getByRole('switch'));
  expect(await button('Save').isDisabled()).toBe(true);
  await tapRow(/^6$/);
  await look('repeat');
  await press('Save');
  await read('Every month, 6 times');
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText(/You now owe HKD\s71,265.50/));
  // Six payments were chosen and the first is made at once, which the fall of the debt by 500
  // shows. Five are left to plan.
  expect(books().scheduled.at(-1)).toMatchObject({ repeats: 'monthly', times: 5 });

  await press('Make another payment');
  await tapRow(/Personal Loan/);
  await tapRow(/^From/);
  await tapRow(/Savings Account/);
  // Exactly what is still owed, 71,765.50 less 500. Paying it to the last cent brings a different
  // closing sentence in place of a remaining debt.
  await fill({ Amount: '71265.50' });
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText(/You have paid back all of this loan/));
  await press('Done');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('exchanges money at a rate that holds until the payment is made', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open('?link=LUMORA_PAYLOAN');
  await tapRow(/Personal Loan/);
  // At 7.8 this would cost 100 dollars. The amount is later replaced from the other side, by what
  // he pays.
  await fill({ Amount: '780' });
  await tapRow(/Everyday Account/);
  await look('accounts');
  await tapRow(/US Dollar Account/);
  await read(/1 USD = 7.8 HKD. It holds for/);
  await look('exchange');
  // 200 dollars at 7.8 make 1,560 HKD, the sum the review must show.
  await fill({ 'You pay': '200' });
  await read(/1 USD = 7.8 HKD. It holds for/);
  await press('Next');
  await read('HKD 1,560.00');
  await look('review with a rate');

  // Renamed on the way out, so that it does not hide the helper books, which is used further down
  // in this test.
  const { books: held } = bank.customer();
  const dollars = held.accounts().find(({ name }) => name === 'US Dollar Account')!;
  // A purchase made elsewhere takes 100 dollars after the page has loaded the balance. Together
  // with the refusal it makes the amount shown to the customer out of date.
  held.post({ from: dollars, to: 'A shop', amount: '100', description: 'Purchase' });
  bank.trouble(
    'payments/getLoanPreprocess',
    new Refusal('INSUFFICIENT_FUNDS', 'There is not enough money in this account.'),
  );
  await press('Pay');
  await read('There is not enough money in this account.');
  await look('refused');
  await press('Close');
  await press('Back');
  // After the refusal the form must show 2,500, which is 2,600 less the purchase, and not the
  // balance it had before.
  await read(/Available: USD\s2,500.00/);
  await press('Next');
  await read(/It holds for/);
  await press('Pay');
  // The second attempt goes through though nobody has taken the trouble back, so it strikes a
  // single request. 73,000 less 1,560 leaves 71,440.
  await passStepUp(page.getByText(/You now owe HKD\s71,440.00/));
  await look('paid in dollars');
  expect(books().balanceOf('US Dollar Account')).toBe('2300.00');

  await press('Make another payment');
  await tapRow(/Personal Loan/);
  await fill({ Amount: '100' });
  // Set before the dollar account is chosen, since that choice asks for the rate. Without a rate
  // there is no sum to pay, so Next stays shut until a new try succeeds.
  bank.trouble('payments/fxratePayLoandetails', 'unheard');
  await tapRow(/Everyday Account/);
  await tapRow(/US Dollar Account/);
  await read("We can't get the exchange rate now.");
  await look('no rate');
  expect(await button('Next').isDisabled()).toBe(true);
  await press('Try again');
  await read(/It holds for/);
  await press('Back');
  await press('Back');
  // A payment has been begun, so going back this far asks first and does not drop it silently.
  await read('Leave without paying?');
  await look('leaving');
  await press('Leave');
  await homeSheet().waitFor();
});

it('says nothing of a debt of which the bank has said nothing', async () => {
  await start({ market: 'HK', customer: 'demo' });
  // The route must stand before the page is opened, or the first answer would slip past it. The
  // real answer is fetched and only the name of the field is changed, so the page finds no
  // outstanding balance while the rest stays as it was.
  await page.route('**/getLoanAccounts*', async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll('"outstandingBalance"', '"another"');
    await route.fulfill({ response, body });
  });
  await open('?link=LUMORA_PAYLOAN');
  await tapRow(/Personal Loan/);
  await fill({ Amount: '100' });
  await press('Next');
  await press('Pay');
  // An exact match takes the whole text of the element, so a sentence with a debt added to it
  // would not pass.
  await passStepUp(page.getByText('Your payment has been made.', { exact: true }));
});

it('plans a payment, and tells who can not be told whether he has paid where to look', async () => {
  await start({ signedOn: true });
  await open('?link=LUMORA_DASHBOARD');
  await press('Pay a loan');
  await title('Pay a loan').waitFor();
  await tapRow(/Personal Loan/);
  // Typed with a point for thousands and a comma for decimals. The review must read this as 1
  // 234,50 and not as 1.23.
  await fill({ Amount: '1.234,50' });
  await tapRow(/^When/);
  await button('Set').waitFor();
  await look('days');
  const later = addDays(today(), 1);
  if (yearOf(later) !== yearOf(today())) await press(String(yearOf(later)));
  await press(showDay(later, 'D MMMM YYYY'));
  await press('Set');
  await press('Next');
  await read('RUB 1 234,50');
  await press('Pay');
  await passStepUp(page.getByText(/Your payment is planned/));
  await look('planned');
  expect(books().scheduled.at(-1)).toMatchObject({ date: later });
  // A planned payment takes nothing off the debt yet, so the loan still stands at the full
  // 146,000.
  expect(books().balanceOf('Personal Loan')).toBe('-146000.00');

  await press('Make another payment');
  await tapRow(/Personal Loan/);
  await fill({ Amount: '6000' });
  await press('Next');
  bank.trouble('payments/loanPayment', 'lost');
  await press('Pay');
  await passStepUp(page.getByText('Look at your accounts first'));
  await look('nobody knows');
  await tap(dialog().last().getByRole('button').last());
  // 146,000 less 6,000: the bank did book the payment whose answer was lost. That is why the
  // customer is told to look before he pays again.
  await read('RUB 140 000,00');
  await page.reload();
  await title('Pay a loan').waitFor();
  // One request for the plan and one for the lost payment. Checked after the reload, so that
  // loading the page again is shown to send no third.
  expect(sent('payments/loanPayment')).toBe(2);
});
