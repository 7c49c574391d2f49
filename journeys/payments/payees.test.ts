/** Customers keep whom they pay, and their accounts at other banks. */
import { expect, it } from 'vitest';
import { customer } from '#stand-ins/bank/customer';
import {
  answer,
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
  openLegacyHome,
  page,
  passStepUp,
  press,
  pressPhoneBack,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  watchRecord,
  wholeDocument,
} from '../support/journey';

/**
 * Reads the bank's books anew at each call, as strings such as "Ada active", so that a test checks
 * what was stored and not just what the page shows.
 */
const payees = () => bank.customer().books.payees.map(({ nickname, status }) => `${nickname} ${status}`);

/**
 * Searches from within the form and picks the hit. The name also becomes a regular expression for
 * the answer, so its upper and lower case must match the hit, and a character such as "(" would
 * count as pattern.
 */
async function findBank(name: string): Promise<void> {
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  await fill({ 'Name of the bank': name });
  await press('Search');
  await answer(new RegExp(name));
}

// Each part builds on the one before: Ada is added, renamed and at last removed, with Lee
// activated in between. A trouble is set right before the request that it is meant for.
it('adds a payee, changes and removes him, and activates one who waits for that', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await chooseInLegacyMenu('Payees');
  await title('Payees and accounts').waitFor();
  await look('payees or accounts');
  await tap(row(/^Payees/));
  await title('Payees').waitFor();
  await look('payees');
  await tap(row(/^Rent/));
  await read(/^Paid on/);
  await look('payee');
  await tap(row(/^Kim/));
  await button('Pay').waitFor();
  // Rent and Kim have both been opened by now. A single visible Edit shows that the buttons of one
  // payee are in sight, and the filter leaves out any that are hidden.
  expect(await button('Edit').filter({ visible: true }).count()).toBe(1);

  await press('Add a payee');
  await choose('Who is it?', /another bank/);
  await findBank('Tidewater');
  await fill({ Name: 'Ada Brook', 'Account number': '40 8172-20999', 'What you call this payee': 'Ada' });
  await look('new payee');
  await press('Continue');
  await read('Tidewater Savings');
  await look('new payee, review');
  // The refusal has to meet the first Save. The next one goes through with nothing typed again, so
  // the review must outlive a no from the bank.
  bank.trouble('payeeMgmt', 'refusal');
  await press('Save');
  await read('We cannot do this for you at present.');
  // Two quick clicks must add one payee. The check below counts the entries "Ada active" and would
  // find 2 if each click were carried out.
  await button('Save').dblclick();
  await passStepUp(page.getByText('You can pay Ada now.'));
  await look('new payee, done');
  expect(payees().filter((payee) => payee === 'Ada active')).toHaveLength(1);

  await press('Done');
  await tap(row(/^Ada/));
  // Taken before the change, so that there is something to compare with. The record is found by
  // its name, which stays, because the nickname is what changes here.
  const changed = watchRecord(() => bank.customer().books.payees.find(({ name }) => name === 'Ada Brook'));
  await press('Edit');
  await fill({ 'What you call this payee': 'Ada B' });
  await look('changed payee');
  await press('Continue');
  await press('Save');
  // Without this wait the trouble could meet the request of Save. It is meant for the one that
  // follows the password.
  await field('Enter One-Time Password').waitFor();
  bank.trouble('payeeMgmt', 'bare');
  await passStepUp(page.getByText('We have saved what you changed for Ada B.'));
  // The form sends more than the nickname, yet no other field of the stored payee may differ
  // afterwards.
  expect(changed()).toEqual(['nickname']);
  // The bank doesn't say who has been activated.
  await leaveOut(/payees\/flow\.action/, 'isActive');
  await press('Done');

  await tap(row(/^Lee/));
  await look('waits to be activated');
  await press('Activate');
  // The pattern ends with the number, so it matches once nothing follows the number in Lee's row.
  await passStepUp(row(/^Lee.*3098$/));
  expect(payees()).toContain('Lee active');

  await tap(row(/^Ada B/));
  await press('Remove');
  await look('removal');
  // The press before opened the question. This one answers it, and only then is the payee gone.
  await answer('Remove');
  await read('Ada B is no longer among your payees.');
  await press('Ok');
  // count() looks once and doesn't wait, so the message has to be read and closed first. Otherwise
  // the old list might still be counted.
  expect(await row(/^Ada B/).count()).toBe(0);
  await press('Back');
  await title('Payees and accounts').waitFor();
  await press('Back');
  await read('Hello, ');
  expect(complaints).toEqual([]);
});

it('activates all new payees at once', async () => {
  await start({ signedOn: true, market: 'UK' });
  // Kim is made to wait beside Lee, so that "all" means more than one. This comes before open(),
  // so that the page finds him like this from the start.
  const [kim] = bank.customer().books.payees;
  if (kim) kim.status = 'inactive';
  await open();
  await takeWay('Payees');
  await tap(row(/^Payees/));
  await tap(row(/^Lee/));
  await press('Activate');
  await look('activation of all');
  await answer('Yes, all');
  await passStepUp(row(/^Lee.*3098$/));
  // "Lee active" doesn't end with "inactive", so an empty list means that nobody is left waiting,
  // Kim included, though Lee's row was the one opened.
  expect(payees().filter((payee) => payee.endsWith('inactive'))).toEqual([]);
});

it('sends cheques to a payee, by post or to a branch', async () => {
  await start({ signedOn: true, market: 'TH' });
  await open();
  await takeWay('Payees');
  await tap(row(/^Payees/));
  await press('Add a payee');
  await choose('Who is it?', /cheque/);
  await fill({ Name: 'Ivy Moss', 'Street and town': '4 Mill Lane, Avon', 'ZIP code': '1234567' });
  // Moving to another field makes the form check the ZIP code. Seven digits are refused here, and
  // the five of "12345" pass later.
  await field('Name').focus();
  await read('Please enter a  valid Zip Code');
  await look('payee of cheques, wrong ZIP code');
  await page.getByText('At a branch').click();
  await choose('Branch', 'Harbour Road');
  await look('payee of cheques, at a branch');
  await page.getByText('By post').click();
  // The address is typed again after the turn to a branch and back, so the test doesn't depend on
  // whether the form kept it.
  await fill({ 'Street and town': '4 Mill Lane, Avon', 'ZIP code': '12345' });
  // Enter on the radio button stands in for Continue: the review follows without another press.
  await page.getByRole('radio', { name: 'By post' }).press('Enter');
  await read('4 Mill Lane, Avon');
  await look('payee of cheques, review');
  await press('Save');
  await field('Enter One-Time Password').waitFor();
  // Whom he can add is known without the bank's saying it again.
  bank.trouble('payeeMgmt', 'bare');
  await passStepUp(page.getByText('You can pay Ivy Moss now.'));

  // Another of her name.
  await press('Add another payee');
  await choose('Who is it?', /cheque/);
  await fill({ Name: 'Ivy Moss', 'Street and town': '9 Hill Road, Avon', 'ZIP code': '12345' });
  await press('Continue');
  await read('9 Hill Road, Avon');
  // The second Ivy Moss gets no further than the review. Two steps back leave her unsaved, so the
  // row opened next is that of the first.
  await press('Back');
  await press('Back');
  await tap(row(/^Ivy Moss.*cheque by post/));
  await read('By post');
  await look('payee of cheques');
  await press('Edit');
  expect(await field('ZIP code').inputValue()).toBe('12345');
  expect(complaints).toEqual([]);
});

// The number is typed whole once, while the payee is added. From then on the pages may show its
// last four digits, and the bank's books must still hold all sixteen.
it('pays a credit card of another bank, whose number is never shown whole', async () => {
  await start({ signedOn: true, market: 'TH' });
  await open();
  await takeWay('Payees');
  await tap(row(/^Payees/));
  await press('Add a payee');
  await choose('Who is it?', /card of another bank/);
  await findBank('Tidewater');
  await fill({ Name: 'Ada Brook', 'Card number': '5106 0011 2233 4455' });
  await press('Continue');
  await press('Save');
  await passStepUp(page.getByText('You can pay Ada Brook now.'));
  await press('Done');
  await tap(row(/^Ada Brook/));
  await button('Pay').waitFor();
  await look('payee with a card');
  await press('Edit');
  await look('payee with a card, changed');
  // Twelve stars and the last four digits: this is what the form holds while the nickname is
  // changed and saved.
  expect(await field('Card number').inputValue()).toBe('************4455');
  await fill({ 'What you call this payee': 'Ada' });
  await press('Continue');
  await press('Save');
  await passStepUp(page.getByText('We have saved what you changed for Ada.'));
  // The masked number went through the form, but it must not replace the real one. The books still
  // have the digits as typed, without the spaces, and the newest payee is the last in the list.
  expect(bank.customer().books.payees.at(-1)?.number).toBe('5106001122334455');

  // The payment may not say by itself whom he can pay.
  await page.route(/PNT\/payments\/flow/, async (route) => {
    const response = await route.fetch();
    const text = await response.text();
    await route.fulfill({ response, body: text.replace('"payees"', '"people"') });
  });
  await press('Pay now');
  await choose('From', /Everyday/);
  await fill({ Amount: '12.50' });
  await press('Continue');
  await read('Ada Brook, •••• 4455, Tidewater Savings');
  await look('payment to a card, review');
  await fill({ 'Your password, to confirm': customer.password });
  await press('Pay now');
  await read('Your payment is on its way.');
  // Looks through the whole document and not just the visible text, so a number kept in a hidden
  // place would be found too.
  expect(await wholeDocument()).not.toContain('5106001122334455');
  expect(complaints).toEqual([]);
});

// The payment is left twice for the payee's form, once to turn back and once to finish. What was
// chosen before, the Savings account, has to be there after both.
it('adds a payee in the middle of a payment, and pays him', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Pay or transfer');
  await choose('From', /Savings/);
  await choose('To', /A new payee/);
  await title('Add a payee').waitFor();
  await press('Back');
  await title('Pay or transfer').waitFor();
  await choose('To', /A new payee/);
  await choose('Who is it?', /sends you bills/);
  await fill({ Name: 'Northside Heating', 'Your customer number': '4007001122' });
  await press('Continue');
  await press('Save');
  await passStepUp(button('Go on with the payment'));
  // The button for going on is in sight, but the phone's own way back is used. It must lead to the
  // payment as well, with the new payee filled in.
  await pressPhoneBack();
  // The point parts the thousands and the comma the cents, so this is 1234.50.
  await fill({ Amount: '1.234,50' });
  await look('payment to the new payee');
  expect(await field('From').inputValue()).toContain('Savings');
  expect(await field('To').inputValue()).toBe('Northside Heating');

  // The way back into the payment goes with it.
  await press('Payees');
  await title('Payees').waitFor();
  await press('Add a payee');
  // Back from the form must now end at the payees. If the way back into the payment were still
  // kept, it would end there.
  await press('Back');
  await title('Payees').waitFor();
  expect(complaints).toEqual([]);
});

it('pays bills from the payees, without adding the company', async () => {
  await start({ signedOn: true });
  await open();
  // Both halves of the test begin with this walk, so each has to end where takeWay can start
  // again. The two steps back after the first bill see to that.
  const openBills = async () => {
    await takeWay('Payees');
    await tap(row(/^Payees/));
    await press('Add a payee');
    await press('Pay a bill without adding the company');
  };
  await openBills();
  await look('bills without a payee');
  await tap(row(/^City Power/));
  await title('Pay a bill').waitFor();
  await fill({ 'Your customer number': '4007001122', Amount: '150' });
  expect(await field('To').inputValue()).toBe('City Power');
  await look('bill of a chosen company');
  await press('Continue');
  await read('City Power, 4007001122');
  await press('Back');
  await press('Back');

  await openBills();
  await press('Scan a bill');
  // The scan fills the field in its own time, and inputValue() reads once, so the value is asked
  // for again until it is there.
  await expect.poll(() => field('To').inputValue()).toMatch(/^Northside Heating/);
  await look('bill that was scanned among the payees');
  expect(await field('Amount').inputValue()).toMatch(/250/);
  expect(complaints).toEqual([]);
});

it('keeps accounts at other banks, and brings money from there', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Accounts at other banks');
  await tap(row(/^Accounts elsewhere/));
  await look('accounts elsewhere');
  await press('Add an account');
  await tap(page.getByRole('combobox', { name: 'Bank' }));
  // Where the bank doesn't list what it has found, the customer knows the code.
  await fill({ 'Name of the bank': 'Market' });
  bank.trouble('draweeAccDetails', 'bare');
  await press('Search');
  await read(/Please enter the code/);
  await fill({ 'Bank code (BIC)': 'MRKTXX08' });
  // A trouble is used up by one search, so the second search needs its own. With no hits listed
  // again, the answer to choose is the code itself.
  bank.trouble('draweeAccDetails', 'bare');
  await press('Search');
  await answer('MRKTXX08');
  await fill({ 'Account number': '40817220999', 'What you call this account': 'Holidays' });
  await press('Continue');
  await look('new account elsewhere');
  // With its no the bank forgets what was reviewed.
  bank.trouble('draweeAccDetails', 'refusal');
  await leaveOut(/drawees\/flow/, 'fek');
  await press('Save');
  await title('Add an account').waitFor();
  // The refused Save leads back to the form, so the account has to be reviewed once more before it
  // can be saved.
  await press('Continue');
  await press('Save');
  await passStepUp(row(/^Holidays/));

  await tap(row(/^Holidays/));
  await look('account elsewhere');
  await press('Edit or remove');
  // The tick makes this the preferred account, which the row then says behind the name.
  await page.getByRole('checkbox').check();
  await look('changed account elsewhere');
  await press('Save');
  await read('Holidays (preferred)');

  await tap(row(/^Holidays/));
  await press('Bring money here');
  await choose('Into which account?', /Savings/);
  await fill({ Amount: '1.234,50' });
  await look('money from elsewhere');
  await press('Continue');
  await fill({ 'Your password, to confirm': customer.password });
  await look('money from elsewhere, review');
  // A double click must move the money once. The books are searched for postings of 1234.5 below,
  // and two of them would fail the test.
  await button('Bring money here').dblclick();
  await read('The money is on its way.');
  await look('money from elsewhere, done');
  const { books } = bank.customer();
  const [savings] = books.accounts('savings');
  // eq() compares the amounts as numbers, so 1234.50 in the books equals "1234.5". Without a
  // savings account the result is undefined, and the check fails.
  const arrived = savings && books.postings(savings).filter(({ amount }) => amount.eq('1234.5'));
  expect(arrived).toHaveLength(1);

  await press('Done');
  await takeWay('Accounts at other banks');
  await tap(row(/^Accounts elsewhere/));
  await tap(row(/^Holidays/));
  await press('Edit or remove');
  await press('Remove this account');
  await look('account elsewhere, removal');
  await press('Remove');
  // The list has to be back before the rows are counted, because count() doesn't wait for them.
  await title('Accounts elsewhere').waitFor();
  expect(await row(/^Holidays/).count()).toBe(0);
  expect(complaints).toEqual([]);
});
