/** Bills by their bar code and online, and payments that are planned. */
import { expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  answer,
  answerFirst,
  balance,
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  field,
  fill,
  leaveOut,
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
  tapRow,
  title,
  watchRecord,
  turnTo,
} from '../support/journey';

/** Waits until this is who gets the money. */
const to = (name: string) =>
  expect.poll(() => page.getByRole('combobox', { name: 'To' }).inputValue()).toBe(name);

/**
 * Takes a filled-in form through its check, so payer, payee and amount have to stand before it is
 * called. It waits for the title first, because the password belongs to that step, and confirms
 * with Enter where other tests press the button. Callers read the result themselves.
 */
async function pay(): Promise<void> {
  await press('Continue');
  await title('Check and confirm').waitFor();
  await fill({ 'Your password, to confirm': customer.password });
  await field('Your password, to confirm').press('Enter');
}

// One bank is used throughout, so each balance builds on the payments before it. The bill that is
// paid first comes back twice: once where another biller has been chosen, and once with no biller
// chosen, to be refused as paid.
it('pays a bill by its bar code, scanned and typed, and each once', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Pay a bill by its bar code');
  await title('Pay a bill by its bar code').waitFor();
  await look('bar code');
  await fill({ 'Number below the bar code': '2099 0000 0001 2500 0400 7001 1223 3445 5667 7889 9001' });
  await look('bar code typed');
  await press('Continue');
  await read('We know no bill with this number');
  await press('Please Scan Barcode');
  await title('Pay a bill').waitFor();
  await choose('From', /Platinum/);
  // The white space between the thousands may be a no-break space, which \s matches and a typed
  // space would not.
  expect(await field('Amount').inputValue()).toMatch(/^1\s250,00$/);
  await look('bill found');
  await pay();
  await read('Your payment is on its way.');
  await look('bill paid');
  // The card stands 1250.00 lower than -28430.20: the amount that came from the bar code, taken
  // once.
  expect(balance('Platinum Card')).toBe('-29680.20');

  await press('Make another payment');
  await choose('From', /Everyday/);
  // The biller is chosen before the bar code here, so a bill from somebody else is turned down at
  // once, and the page stays open for another number.
  await choose('To', /Electricity/);
  await press('Pay a bill by its bar code');
  await press('Please Scan Barcode');
  await read('This bill is from Northside Heating, not from City Power.');
  await look('other biller');
  // The digits 231080 in this number are the amount: the balance below is 2310.80 under 84250.75.
  // The last nine digits show up again in To.
  await fill({ 'Number below the bar code': '204400000002310800880214467' });
  await press('Continue');
  await to('City Power: 880214467');
  await pay();
  await read('Your payment is on its way.');
  expect(balance('Everyday Account')).toBe('81939.95');

  await press('Make another payment');
  // No biller is chosen this time. The paid bill therefore opens the form as before, and the
  // refusal comes only with Continue.
  await choose('From', /Everyday/);
  await press('Pay a bill by its bar code');
  await press('Please Scan Barcode');
  await title('Pay a bill').waitFor();
  await press('Continue');
  await read('You have paid this bill, or planned to pay it.');
  await look('paid already');
  await press('OK');
  expect(balance('Everyday Account')).toBe('81939.95');
  expect(complaints).toEqual([]);
});

it('plans a transfer that repeats, changes it and deletes it', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Everyday Account');
  await press('Quick tasks');
  // His accounts are known without the bank's list.
  bank.trouble('PNT_Flow', 'bare');
  await press('Pay or transfer');
  await choose('To', /Savings/);
  expect(await page.getByRole('combobox', { name: 'It ends' }).count()).toBe(0);
  await choose('Repeat', 'Every month');
  await choose('It ends', 'After 6 payments');
  await fill({ Amount: '1 500,50' });
  await look('repeating');
  await press('Continue');
  await read('Every month, 6 times');
  // A double click must not move the money twice.
  await button('Transfer').dblclick();
  await read('The money has been moved.');
  const { scheduled } = bank.customer().books;
  // Six were asked for and the first is made at once, which leaves five to come.
  expect(scheduled.at(-1)).toMatchObject({ repeats: 'monthly', times: 5 });
  await press('Done');

  // The details of the account open what was planned.
  await turnTo('Scheduled');
  await look('scheduled');
  await press('Change or delete');
  await title('Transfer').waitFor();
  await look('planned payment');
  await press('Change');
  await title('Change a payment').waitFor();
  // The title can be there before the values are. An empty or missing field gives a falsy value,
  // so this goes on waiting until the amount has come.
  await page.waitForFunction(() => document.querySelector<HTMLInputElement>('#AMOUNT')?.value);
  await look('change');
  await press('Back');
  await tapRow(/Transfer/);
  // The bank doesn't say from where and to whom it goes.
  await leaveOut(/payments\/flow\.action/, 'planned');
  await press('Change');
  await choose('From', /Everyday/);
  await choose('To', /Savings/);
  await look('change, filled in anew');
  await choose('Repeat', 'Only once');
  await fill({ Amount: '700' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Save the change');
  await read(/We send it on/);
  expect(scheduled.at(-1)).toMatchObject({ repeats: undefined });
  expect(scheduled).toHaveLength(5);

  // The bank doesn't say how often they are.
  await leaveOut(/scheduled\/flow\.action/, 'recurrence');
  await press('Done');
  await title('Planned payments').waitFor();
  await look('planned payments');
  await tapRow(/Rent/);
  await press('Delete this payment');
  await read(/If it repeats, it will not be paid afterwards/);
  await look('delete');
  await answer('Delete');
  await read('Rent has been deleted.');
  await look('deleted');
  expect(scheduled).toHaveLength(4);

  // The watch has to begin before the change. The record is looked up by its description, because
  // its id is among the things that change.
  const changed = watchRecord(() => scheduled.find(({ description }) => description === 'Monthly saving'));
  await tapRow(/Monthly saving/);
  await press('Change');
  // Typing before the old amount has come could lose the 4000 when the form is filled.
  await page.waitForFunction(() => document.querySelector<HTMLInputElement>('#AMOUNT')?.value);
  await fill({ Amount: '4000' });
  // It stays the same payment, also where the flow has to begin anew.
  bank.trouble('PNT_Flow', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Save the change');
  await read(/We send it on/);
  // The form that he had filled in elsewhere asked for less.
  expect(changed()).toEqual(['id', 'amount', 'limit', 'fields', 'fee']);
  // The lost answer leaves one network error from the browser, and it has to be the only
  // complaint.
  expect(complaints).toEqual([expect.stringContaining('net::ERR')]);
});

it('shows what is planned also where the bank names only some of it', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  // The list is fetched as its page opens, so the answer has to be taken over before the menu is
  // used.
  await answerFirst(/scheduled\/flow\.action/, async (route) => {
    const response = await route.fetch();
    const { transactions, ...reply } = (await response.json()) as { transactions: { tranDesc: string }[] };
    // An undefined refNo is left out when the answer is written as JSON, so the page gets a rent
    // without the field at all. The others pass through as they are.
    const unnamed = transactions.map((one) => (one.tranDesc === 'Rent' ? { ...one, refNo: undefined } : one));
    await route.fulfill({ response, json: { ...reply, transactions: unnamed } });
  });
  await chooseInLegacyMenu('Planned payments');
  await tapRow(/Rent/);
  await read(/Please call us/);
  await look('a planned payment that the bank does not name');
  // Without its refNo a payment can't be named to the bank, so deleting isn't offered. The next
  // steps show that the other payments can still be deleted.
  expect(await button('Delete this payment').count()).toBe(0);
  await press('Back');
  await tapRow(/Monthly saving/);
  await press('Delete this payment');
  await answer('Delete');
  await read('Monthly saving has been deleted.');
  expect(complaints).toEqual([]);
});

it('scans a bill that has several bar codes', async () => {
  await start({ signedOn: true, market: 'HK' });
  await open();
  await takeWay('Pay a bill by its bar code');
  await press('Please Scan Barcode');
  await title('Pay a bill').waitFor();
  await to('Northside Heating: 4007001122');
  expect(await field('Amount').inputValue()).toBe('1,250.00');
  await choose('From', /US Dollar/);
  await look('bill in another currency');
  await press('Continue');
  // The dollar account pays, but the bill keeps its own currency. The dots stand for one character
  // each, whatever separates the code and the thousands.
  await read(/HKD.1.250.00/);
  expect(complaints).toEqual([]);
});

it('pays bills online, those of a new company too', async () => {
  await start({ signedOn: true, phone: { viewport: { width: 320, height: 640 } } });
  await openLegacyHome();
  // Whose bills he pays is known without the bank's list, too.
  await leaveOut(/obp\/flow/, 'payees');
  await chooseInLegacyMenu('Pay bills online');
  await choose('From', /Everyday/);
  await tap(page.getByRole('combobox', { name: 'To' }));
  await look('whose bill');
  await answer(/Water/);
  await read(/Your bill is due on/);
  expect(await field('Amount').inputValue()).toBe('890,15');
  await fill({ 'Number of the bill': 'A-12/7' });
  // The hyphen and the slash are dropped as the number is entered: A-12/7 becomes A127.
  expect(await field('Number of the bill').inputValue()).toBe('A127');
  await look('online bill');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await look('online bill, review');
  await fill({ 'Your password, to confirm': customer.password });
  await button('Pay now').dblclick();
  await read('Your bill is paid.');
  await look('online bill, paid');
  // This is 890.15 less than 84250.75. Had the double click paid twice, it would be 82470.45.
  expect(balance('Everyday Account')).toBe('83360.60');

  await press('Pay another bill');
  await choose('To', /Water/);
  await read('There is no open bill.');
  // The bank doesn't say whether there is one.
  bank.trouble('obp', 'bare');
  await choose('To', /Water/);
  // The count below doesn't wait, so the choice has to have settled first; otherwise the missing
  // notice would prove nothing.
  await expect.poll(() => page.getByRole('combobox', { name: 'To' }).inputValue()).toMatch(/Water/);
  expect(await page.getByText('There is no open bill.').count()).toBe(0);
  await choose('To', /Scan the bill/);
  await title('Add a company').waitFor();
  await look('add a company');
  await press('Continue');
  // A new company needs a step-up, and the title that is passed here is what shows once it is
  // done.
  await passStepUp(title('Pay bills online'));
  await to('Northside Heating');
  await choose('From', /Platinum/);
  await look('new company');
  await pay();
  await read('Your bill is paid.');
  expect(balance('Platinum Card')).toBe('-29680.20');

  // The bar code is that of the bill that he has just paid.
  await press('Pay another bill');
  await choose('To', /Scan the bill/);
  await read('You have paid this bill, or planned to pay it.');

  await press('Pay bills online');
  await look('title menu');
  await answer('Planned payments');
  await title('Planned payments').waitFor();

  await press('Back');
  await chooseInLegacyMenu('Pay bills online');
  await choose('To', /Another company/);
  await press('It is not on the list');
  await title('Add a payee').waitFor();
  expect(complaints).toEqual([]);
});
