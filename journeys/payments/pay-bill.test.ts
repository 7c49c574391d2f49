import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  balance,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  holdUp,
  homeSheet,
  look,
  open,
  openScreen,
  page,
  pick,
  pickDay,
  press,
  pressPhoneBack,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const tapRow = (name: RegExp) => tap(row(name));

/**
 * Returns once the code is given, not once the payment is decided, so the caller has to wait for
 * the result or the refusal himself. Needs an enabled Confirm.
 */
async function confirm(): Promise<void> {
  await press('Confirm');
  await giveCodeByMessage();
}

it("pays a payee's bill once, signed from a certain amount on", async () => {
  await start({ signedOn: true, signingRule: 'Y' });
  await open();
  await takeWay('Pay a bill');
  await title('Whose bill do you want to pay?').waitFor();
  await look('payees');
  await tapRow(/Electricity/);
  await title('Check and pay').waitFor();
  await look('review');
  await fill({ Amount: '99 999,00' });
  await read('This is more than you have available.');
  expect(await button('Confirm').isDisabled()).toBe(true);
  // Another day doesn't lift the limit: 99 999,00 can't be confirmed for tomorrow either. The date
  // goes back to today so that the bill is paid at once and not planned.
  await pickDay('Date', addDays(today(), 1));
  expect(await button('Confirm').isDisabled()).toBe(true);
  await pickDay('Date', today());
  // The page lets this amount pass. The refusal comes only after the code has been given, and the
  // review stays open for another amount.
  await fill({ Amount: '5,00' });
  await confirm();
  await read('This is too little', dialog());
  await look('refused');
  await press('OK');
  await fill({ Amount: '12 000,50', Note: 'Flat #3 (December)' });
  // An account that can't pay any more is not replaced behind his back.
  await pick(/^From/, /^Savings/);
  // Locked in the bank's books after the page has offered the account, so the page learns of it
  // only from the refusal. Confirm then stays disabled until he picks another account himself.
  Object.assign(bank.customer().books.accounts('savings')[0]!, { status: 'locked' });
  await confirm();
  await read("This account can't pay", dialog());
  await press('OK');
  expect(await button('Confirm').isDisabled()).toBe(true);
  await pick(/^From/, /^Everyday/);
  // The signature comes after the code. What he signs shows the amount as 12000.50, though he
  // typed 12 000,50. It is used twice: for the try that is refused and for the one that pays.
  const sign = async () => {
    await confirm();
    await read('Transaction amount: 12000.50');
    await press('Sign');
  };
  // While the bank thinks, no way back leads past its answer.
  bank.trouble('payments/billPayment', new Refusal('insufficientFund', ''));
  // The hold has to be in place before the payment is sent. Waiting for isUnderWay makes sure that
  // both ways back are tried while the request is open; letThrough then releases the answer, which
  // must still find its page.
  const { isUnderWay, letThrough } = await holdUp(/billPayment\b/);
  await sign();
  await isUnderWay;
  await pressPhoneBack();
  await page.goBack();
  letThrough();
  await read('There is not enough money', dialog());
  await press('OK');
  await sign();
  await heading('Your bill has been paid').waitFor();
  await look('paid');
  // The amount has gone off once. A second payment would have left 60249.75.
  expect(balance('Everyday Account')).toBe('72250.25');
  // These are the try without enough money and the one that paid. The refusals of 5,00 and of the
  // locked account came before any billPayment was sent.
  expect(sent('/billPayment')).toBe(2);
  // Back from the result skips the review, which could otherwise be confirmed again.
  await page.goBack();
  await title('Whose bill do you want to pay?').waitFor();
  expect(unexpected(/transactionAmountBelowLimit|insufficientFund|invalidSourceAccount/)).toEqual([]);
});

it('plans a bill under other references, and says where to look when no answer comes', async () => {
  await start({ market: 'SG', signedOn: true });
  await openScreen('pnt/paybill_200');
  await read(/2040 \| Riverside Water/);
  await look('two references');
  await tapRow(/Water/);
  await tapRow(/^Reference/);
  await title('Your references').waitFor();
  await look('references');
  await fill({ Reference: '' });
  await read("We can't pay without it.");
  // Both references are replaced, and the review shows the end of the first: 310558821 becomes
  // •••• 8821.
  await fill({ Reference: '310558821', 'Second reference': '20270101' });
  await button('Done').dblclick();
  await read('•••• 8821');
  await fill({ Amount: '80.50' });
  // Nine days in milliseconds are added, and the first ten characters of the ISO text are kept:
  // year, month and day in UTC. The same text is compared with the date in the books below.
  const later = new Date(Date.now() + 9 * 86_400_000).toISOString().slice(0, 10);
  await pickDay('Date', later);
  bank.trouble('payments/billPayment', 'lost');
  await confirm();
  await read(/Look at your planned payments first/);
  await look('a lost answer');
  await press('OK');
  // The review must go once the outcome is unknown, or he could confirm the same bill again.
  await title('Check and pay').waitFor({ state: 'hidden' });
  // No answer arrived, but the plan is in the books, with both new references in its description.
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({
    date: later,
    to: 'Riverside Water',
    description: 'Bill 310558821, 20270101',
  });
  expect(sent('/billPayment')).toBe(1);
});

it('finds a company among many, remembers it, and knows it the next time', async () => {
  await start({ market: 'HK', signedOn: true });
  // These are the books that the bank itself works with: payees pushed here show up on the screen,
  // and the payee that the app remembers is found here at the end.
  const { books } = bank.customer();
  // The bank lists ten payees a page: the new one is on the second.
  for (let flat = 1; flat <= 9; flat++)
    books.payees.push({
      id: books.newId(),
      kind: 'biller',
      name: 'City Power',
      nickname: `Flat ${flat}`,
      number: `88021500${flat}`,
      status: 'active',
    });
  await openScreen('pnt/paybill_200');
  const lookFor = async (text: string) => {
    await tap(page.getByRole('radio', { name: 'All companies' }));
    await fill({ Search: text });
    await field('Search').press('Enter');
  };
  // Runs twice with the same company, reference and nickname, so that the second run meets the
  // payee that the first has saved.
  const enterDetails = async () => {
    await lookFor('Alderbrook Wa');
    await read('Found: 2');
    await tapRow(/Alderbrook Water/);
    await title('How do they know you?').waitFor();
    await fill({ 'Your reference there': '7700 1234' });
    await tap(page.getByText('Remember this company'));
    await fill({ 'What you call it': 'Cottage' });
  };
  await lookFor('public');
  await read(/^More than 200/);
  await look('too many');
  await enterDetails();
  await look('details');
  await press('Next');
  await title('Check and pay').waitFor();
  await tapRow(/^From/);
  await look('sources');
  await answer(/Cashback/);
  await fill({ Amount: '250' });
  await confirm();
  await read('Cottage is one of your payees now.');
  await look('remembered');

  await page.goBack();
  // The payee saved a moment ago is in the list, with 7700 1234 shortened to its last four digits.
  await read(/••••\s1234 \| Alderbrook Water/);
  await enterDetails();
  await press('Next');
  await fill({ Amount: '30' });
  await confirm();
  await read(/among your payees already/);
  // The second payment went through, but added no second Cottage.
  expect(books.payees.filter(({ nickname }) => nickname === 'Cottage')).toHaveLength(1);
  // The phone's own home comes next, with the accounts as they are now.
  await press('Done');
  await read('Robin Sample', homeSheet());
  expect(complaints).toEqual([]);
});

it('pays what the company wants, once the fee is known', async () => {
  await start({ market: 'PH', signedOn: true });
  // Bills are in pesos also for those who usually pay in dollars.
  await openScreen('pnt/paybill_200?businessPrimaryCurrency=USD');
  await tapRow(/Electricity/);
  await read('How much do you want to pay?', dialog());
  await look('open bills');
  // Electricity has open bills, so the amount is chosen from them and not typed.
  await answer(/992\.68/);
  await title('Check and pay').waitFor();
  await press('Continue');
  await read('PHP 15.00');
  await look('fee');
  // Another account after the fee is known means another Continue before Confirm can be pressed.
  await tapRow(/^From/);
  await answer(/Savings/);
  await press('Continue');
  await confirm();
  await heading('Your bill has been paid').waitFor();
  await look('paid with a fee');
  expect(balance('Savings Account')).toBe('155192.32');

  await page.goBack();
  await tapRow(/Water/);
  // This company's bill can't wait for 30 days. That is said after Continue, and the review stays
  // open for an earlier date.
  await pickDay('Date', addDays(today(), 30));
  await press('Continue');
  await read('It is too late for this bill', dialog());
  await press('OK');
  await pickDay('Date', addDays(today(), 1));
  await press('Continue');
  await confirm();
  await heading('Your payment is planned').waitFor();
  await page.goBack();
  // The planned payment already counts against the bill, although no money has moved yet.
  await tapRow(/Water/);
  await read('There is nothing to pay', dialog());
  await press('OK');
  // Whoever deletes what he has planned can pay the bill again.
  bank.customer().books.scheduled.pop();
  await tapRow(/Water/);
  await title('Check and pay').waitFor();
});

it('says so when nothing can pay a company', async () => {
  await start({ customer: 'demo-accounts' });
  await openScreen('pnt/paybill_200');
  await tap(page.getByRole('radio', { name: 'All companies' }));
  await tapRow(/Bluebell Internet/);
  await read(/the telephone number for which you are billed/);
  await press('Where do I find it?');
  await tap(page.getByText('Schools and sports'));
  await look('where the reference is');
  await press('Back');
  await fill({ 'Your reference there': '5550163' });
  await press('Next');
  // Companies can be looked up and references entered without any means to pay; the customer
  // learns of it only at this step.
  await read('You have no account or card that can pay this at present.');
  await look('no source');
  await press('Done');
});
