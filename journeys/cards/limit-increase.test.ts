/** The limit of a card is raised for good: by the customer's own word and a document, or by what MyInfo tells. */
import { afterEach, expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  fill,
  look,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
} from '../support/journey';

// Whatever lands in complaints fails the test here. A test that provokes a failure on purpose
// empties the array itself, in place, since an imported binding can't be assigned anew.
afterEach(() => expect(complaints).toEqual([]));

/**
 * Asks the bank's books and not the screen. The answer is plain digits, such as '300000', or
 * undefined where no account has this name.
 */
const limitOf = (name: string) =>
  bank
    .customer()
    .books.accounts()
    .find((account) => account.name === name)
    ?.limit.toFixed();

/**
 * Needs start first. The waits keep the last tap on the list of cards, and off a screen that is
 * still there from before.
 */
async function begin(card: RegExp): Promise<void> {
  await open();
  await button('Sign on').waitFor();
  await takeWay('Raise a card limit for good');
  await title('Raise your credit limit').waitFor();
  await tap(row(card));
}

/**
 * The link of consent stands inside an iframe, where a search from the page itself would not find
 * it.
 */
const agree = () => tap(page.frameLocator('iframe').getByRole('link', { name: 'I agree' }));

async function useMyInfo(): Promise<void> {
  await press('Use MyInfo');
  await agree();
}

async function describeWork(): Promise<void> {
  await choose('Nature of business', 'ENERGY', 'Energy and utilities');
  await choose('Occupation', 'engin', 'Engineer');
}

/**
 * A piece of the entry is enough for the search, in whatever case: 'engin' finds 'Engineer', and
 * 'ENERGY' finds 'Energy and utilities'. Without the wait for the dialog to go, the next tap could
 * meet a list that is still closing.
 */
async function choose(list: string, search: string, entry: string): Promise<void> {
  await tap(row(new RegExp(`^${list}`)));
  await fill({ Search: search });
  await look(list);
  await press(entry);
  await dialog().waitFor({ state: 'hidden' });
}

it('raises a limit once the customer has shown what he earns', async () => {
  await start({ signedOn: true });
  await begin(/^Platinum Card/);
  await read('The usual limit of your Platinum Card is RUB 300 000,00');
  expect(await button('Send application').isDisabled()).toBe(true);
  await tap(page.getByRole('radio', { name: 'Yes' }));
  await fill({ 'New limit': '250 000' });
  await page.keyboard.press('Tab');
  await read('Please enter more than your limit of RUB 300 000,00.');
  await fill({ 'New limit': '400.000,00', 'Employer or business': 'Northwind Energy' });
  await describeWork();
  await look('form');

  bank.trouble('pcli/applicationSubmission', 'refusal');
  await press('Send application');
  await read('We could not take your application.');
  // The refusal must not cost him his entries. The dot in the pattern matches whatever sign
  // separates the thousands.
  expect(await page.getByLabel('New limit').inputValue()).toMatch(/^400.000,00$/);

  // The answer gets lost, but the bank has the application.
  bank.trouble('pcli/applicationSubmission', 'lost');
  await press('Send application');
  await title('We have your application').waitFor();
  // One refused and one lost: after the lost answer the program finds the application at the bank,
  // and does not send it a third time.
  expect(sent('pcli/applicationSubmission')).toBe(2);
  complaints.length = 0;
  await read('once you have shown us your documents');
  await look('documents missing');

  // He goes, and finds it again by the same way.
  await press('Do this later');
  expect(limitOf('Platinum Card')).toBe('300000');
  await takeWay('Raise a card limit for good');
  await tap(row(/^Platinum Card/));
  await press('Upload documents');
  expect(await button('Upload').isDisabled()).toBe(true);
  await addDocument('Latest payslip', 'payslip.pdf');
  await addDocument('Tax notice of assessment', 'tax notice.pdf');
  await look('documents');
  // The trouble hits one of the two uploads. The second press sends the missing document alone,
  // which makes 2 + 1 = 3 requests.
  bank.trouble('pcli/documentUpload', 'refusal');
  await press('Upload');
  await read('Not all documents have reached us.');
  await look('one document is missing');
  await press('Upload');
  await title('Your limit has been raised').waitFor();
  expect(sent('pcli/documentUpload')).toBe(3);
  expect(limitOf('Platinum Card')).toBe('400000');
  await look('raised');
  await press('Done');
  await takeWay('Raise a card limit for good');
  await read('Limit RUB 400 000,00');
});

async function addDocument(kind: string, name: string): Promise<void> {
  await tap(row(/^Add a document/));
  await press(kind);
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const file = { name, mimeType: 'application/pdf', buffer: Buffer.from(`%PDF-1.4 ${name}`) };
  await picker.locator('input').setInputFiles(file);
  // The page has an 'Upload' button of its own, so this one is sought inside the picker.
  await tap(picker.getByRole('button', { name: 'Upload' }));
  await read(name);
}

it('asks for little where MyInfo tells the rest, and says no to a limit beyond the income', async () => {
  await start({ signedOn: true, market: 'SG', phone: { viewport: { width: 320, height: 640 } } });
  await begin(/^Platinum Card/);
  await useMyInfo();
  await read('Northwind Energy International');
  await look('from MyInfo');
  await press('View previous months');
  await look('contributions');
  await press('Close');
  await tap(page.getByRole('radio', { name: 'Yes' }));
  await fill({ 'New limit': '90000' });
  await describeWork();
  await press('Send application');
  await title("We can't raise your limit").waitFor();
  await look('rejected');
  await press('Done');

  // From the settings of his card he comes with his consent.
  await takeWay('Card settings');
  await tapRow('A higher limit for good');
  // From the settings of the card there is no 'Use MyInfo' to press; the consent is asked for at
  // once.
  await agree();
  await describeWork();
  await press('Send application');
  await look('under way');
  await title('Your limit has been raised').waitFor();
  await look('raised by MyInfo');
  // The second application went out without a new limit typed in, so 37 500 is no figure that the
  // test has entered.
  expect(limitOf('Platinum Card')).toBe('37500');
});

it('tells whoever gets no answer where to look, and a foreigner to show his documents', async () => {
  await start({ customer: 'demo-services', market: 'SG' });
  await begin(/^Platinum Card/);
  await useMyInfo();
  await fill({ 'Passport number': 'k7301 x', 'Employer or business': 'Northwind Energy' });
  // 'k7301 x' turns into 'K7301': the letter is raised, and the space and what follows it are
  // gone.
  expect(await page.getByLabel('Passport number').inputValue()).toBe('K7301');
  await describeWork();
  await look('a foreigner');
  bank.trouble('pcli/applicationSubmission', 'unheard');
  await press('Send application');
  await read("We don't know whether this went through");
  await look('no answer');
  complaints.length = 0;
  await press('OK');

  // 'OK' leads back to the list of cards, so there is no second begin; the form starts afresh and
  // wants his entries again.
  await tap(row(/^Platinum Card/));
  await useMyInfo();
  await fill({ 'Passport number': 'K7301', 'Employer or business': 'Northwind Energy' });
  await describeWork();
  await press('Send application');
  await title('Show us your documents').waitFor();
});
