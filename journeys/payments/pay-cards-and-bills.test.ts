/** A customer pays a card and a bill from accounts in any currency. */
import { expect, it } from 'vitest';
import { addDays, showDay, today, yearOf } from '#base/days';
import {
  balance,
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

it('pays a card, in dollars too, and plans further payments', async () => {
  await start({ market: 'HK', customer: 'demo' });
  await open();
  await takeWay('Pay a card from any account');
  await title('Pay a card').waitFor();
  await look('cards');
  await tapRow(/Platinum/);
  await read('Due on');
  await look('card');
  await tapRow(/^Pay your statement in instalments/);
  await title('Pay your statement in instalments').waitFor();
  // When he comes back, what he owes by then is on offer.
  const { books } = bank.customer();
  // The non-null assertion rests on the demo customer having an account called Platinum Card. Were
  // it renamed, the post below would be the first step to fail.
  const card = books.accounts('card').find(({ name }) => name === 'Platinum Card')!;
  // This is posted straight into the bank's books while the instalments page is open, so the card
  // page must fetch the debt afresh when he goes back. A figure kept from the first visit would be
  // 10 too high.
  books.post({ from: 'Another bank', to: card, amount: '10', description: 'Card payment' });
  // Read after the post, so the 10 is already counted. A debt is a negative balance here, which is
  // why the sign is turned for the text sought below and why a payment is added to it.
  const owed = Number(balance('Platinum Card'));
  await press('Back');
  await read('Due on');
  await read(new RegExp(`All: HKD\\s${(-owed).toLocaleString('en', { minimumFractionDigits: 2 })}`));
  await tapRow(/^Minimum/);
  // The narrow width is for this one look. The ordinary size comes back before the form is filled.
  await page.setViewportSize({ width: 320, height: 700 });
  await look('minimum');
  await page.setViewportSize({ width: 390, height: 844 });
  await fill({ Amount: '100' });
  await press('Next');
  // A double click stands for an impatient customer. The count of one cardPayment below proves
  // that the second click sent nothing more.
  await button('Pay').dblclick();
  await giveCodeByMessage();
  await read(/You now owe/);
  await look('card paid');
  expect(sent('payments/cardPayment')).toBe(1);
  // The balance passes through floating point, so closeness is asked for and not equality. If he
  // owed 5,000, the balance goes from -5000 to -4900.
  expect(Number(balance('Platinum Card'))).toBeCloseTo(owed + 100);

  await press('Make another payment');
  await tapRow(/Platinum/);
  await tapRow(/^From/);
  await tapRow(/US Dollar Account/);
  await fill({ 'You pay': '10' });
  await read(/1 USD = 7.8 HKD. It holds for/);
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText(/You now owe/));
  await look('card paid in dollars');
  // Ten dollars at 7.8 pay off 78 HKD, which with the earlier 100 makes 178.
  expect(Number(balance('Platinum Card'))).toBeCloseTo(owed + 178);
  expect(balance('US Dollar Account')).toBe('2590.00');

  await press('Make another payment');
  await tapRow(/Cashback/);
  await fill({ Amount: '50' });
  await tapRow(/^When/);
  const later = addDays(today(), 1);
  // The year has to be chosen only when tomorrow falls in another one, as on 31 December. On other
  // days this step is left out.
  if (yearOf(later) !== yearOf(today())) await press(String(yearOf(later)));
  await press(showDay(later, 'D MMMM YYYY'));
  await press('Set');
  await tapRow(/Repeat/);
  await tapRow(/Every month/);
  await press('Save');
  // Another bank pays on that day, too.
  await tapRow(/^From/);
  await tapRow(/^Salary/);
  await press('Next');
  await press('Pay');
  await passStepUp(page.getByText(/Your payment is planned/));
  // The plan just made is expected last in the list. Its source is matched as text beginning with
  // Salary, since that money comes from another bank and not from an account in these books.
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    from: expect.stringMatching(/^Salary/),
    date: later,
    repeats: 'monthly',
  });
  await press('Done');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('pays a bill, says why one is refused, and where to look when no answer comes', async () => {
  // With this signing rule the larger bill below asks for a signature after the code, showing the
  // amount to be signed.
  await start({ market: 'HK', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Pay a bill from any account');
  await title('Pay a bill').waitFor();
  await look('payees');
  await tapRow(/Electricity/);
  await fill({ Amount: '1' });
  await press('Next');
  await look('bill');
  // Shared by the three payments of this test. It ends with the code and waits for no result,
  // because each caller expects a different one.
  const confirm = async () => {
    await press('Pay');
    await giveCodeByMessage();
  };
  await confirm();
  await read('This is too little. The company takes no payments as small as this.', dialog());
  await look('bill refused');
  await press('Close');
  // Close leaves only the refusal. This step returns to the form, where the same bill can be paid
  // from another account.
  await press('Back');

  await tapRow(/^From/);
  await read('US Dollar Account');
  await look('sources of a bill');
  await tapRow(/US Dollar Account/);
  await fill({ 'You pay': '1500' });
  await read(/1 USD = 7.8 HKD. It holds for/);
  await press('Next');
  await confirm();
  await read('Transaction amount: 1500.00');
  await press('Sign');
  await read('Your bill has been paid.');
  await look('bill paid');
  // The account held 2,600 dollars, so 1,500 leave 1,100.
  expect(balance('US Dollar Account')).toBe('1100.00');

  await press('Make another payment');
  await tapRow(/Water/);
  await fill({ Amount: '200' });
  await press('Next');
  // Set before the payment is confirmed, so that the answer to this very request goes missing. The
  // customer can then be told neither success nor failure, and is sent to his accounts.
  bank.trouble('payments/billPayment', 'lost');
  await confirm();
  await read('Look at your accounts first');
  await tap(dialog().last().getByRole('button').last());
  await title('Pay a bill').waitFor();
  // Three payments were confirmed, for 1, 1,500 and 200, but only two billPayment requests are
  // counted. The lost one is among them, so a third would mean that something was sent again.
  expect(sent('payments/billPayment')).toBe(2);
});
