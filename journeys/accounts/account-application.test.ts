/** A customer opens a savings account: the offer, three forms, the review and what has become of it. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  lastRow,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  sent,
  signOn,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const choose = async (label: string | RegExp, option: string | RegExp) => {
  await tap(lastRow(label));
  await tap(dialog().getByRole('button', { name: option, exact: true }));
  await dialog().waitFor({ state: 'hidden' });
};

async function beginApplication(): Promise<void> {
  await start({ market: 'PH', customer: 'demo', signingRule: 'Y' });
  await open();
  await takeWay('Open a savings account');
  await read('Robin, put something aside');
  await press('No');
  await press('Continue');
  await title('Your application').waitFor();
}

it('opens an account, once, after a refusal on the way', async () => {
  await beginApplication();
  await look('summary');
  await press('Edit personal details');
  await fill({ 'Place of birth': 'Cebu', 'Tax number (TIN)': '12' });
  await field('Place of birth').focus();
  await page.getByRole('alert').getByText('9 or 12 digits').waitFor();
  await look('personal');
  await press('Back');
  await title('Leave without saving?').waitFor();
  await look('unsaved');
  await press('Stay here');
  await fill({ 'Tax number (TIN)': '123456789' });
  await choose('Country of birth', /Philippines/);
  await press('Save');
  await read('Cebu, Philippines');

  await press('Edit phone and address');
  await fill({ 'Mobile number': '9175550199', 'Postal code': '1630' });
  await choose('City', 'Taguig');
  await press('Office');
  await read('Country of the office');
  await look('contact');
  await press('Home');
  await press('Save');
  await read('1630');
  await read('Province: Metro Manila');
  await look('signing');
  await press('Refuse');
  await read('A new address needs your signature.');
  await press('Close');
  await press('Save');
  await press('Sign');
  await read('+63 917 5550199');

  await press('Edit work and income');
  await choose('What do you do?', 'Employed');
  await choose('Position', 'Manager');
  await choose('Occupation', 'Teacher');
  await choose('Industry', 'Education');
  await press('Yes');
  await page.getByRole('slider').press('End');
  await look('employment');
  await press('Save');
  await title('Your application').waitFor();
  expect(await button('Open account').isDisabled()).toBe(true);
  await page.getByRole('checkbox').last().check();
  await look('complete');

  const { books } = bank.customer();
  const before = books.accounts('savings').length;
  bank.trouble('acqph/LiabilitiesProductsApplicationFinalSubmit', 'refusal');
  await press('Open account');
  await giveCodeByMessage();
  await title('Your account was not opened').waitFor();
  await look('refused');
  await press('Close');
  await button('Open account').dblclick();
  await giveCodeByMessage();
  await title('Your account is open').waitFor();
  await read('Online Savings');
  await look('opened');
  bank.trouble('checkDeposit/getCustomerConsentDetails', 'refusal');
  await press('Deposit a cheque');
  await read("We can't take cheques from you by phone at present.");
  await press('OK');
  await title('Your account is open').waitFor();
  await pressPhoneBack();
  await title('Your money').waitFor();
  await read('Online Savings');
  expect(books.accounts('savings')).toHaveLength(before + 1);
  expect(bank.customer().contact).toMatchObject({ phone: '9175550199', postcode: '1630' });
  expect(sent('FinalSubmit')).toBe(2);
  expect(unexpected(/REFUSED|NOT_SIGNED/)).toEqual([]);
});

it('goes on with an application after a sign-off, tells who waits for what, and loses no answer', async () => {
  await beginApplication();
  await press('Edit personal details');
  await fill({ 'Place of birth': 'Hamburg', 'Tax number (TIN)': '123456789012' });
  await choose('Country of birth', 'Germany');
  bank.trouble('acqph/LiabilitiesProductsApplicationUpdate', 'lost');
  await press('Save');
  await read('Please look into your application');
  await look('unknown');
  await press('OK');
  // The way back to the start leads to what the bank has saved.
  await read('Hamburg, Germany');
  await press('Back');
  await title('Robin Sample').waitFor();
  await press('Sign off');
  await signOn();
  await title('Robin Sample').waitFor();
  await takeWay('Your money');
  await page.setViewportSize({ width: 320, height: 640 });
  await press('Open a savings account');
  await read('Hamburg, Germany');
  await look('resumed');

  await press('Edit work and income');
  await choose('What do you do?', 'Retired');
  await choose('Where does most of your money come from?', 'Support by my spouse, partner or parents');
  await choose('Who supports you?', 'Spouse');
  await fill({
    'First name of your spouse': 'Ana',
    'Last name of your spouse': 'Sample',
    'Date of birth of your spouse': '04301988',
  });
  await choose('Country in which your spouse lives', 'Philippines');
  await choose('Where does that money come from?', 'Investments');
  await press('No');
  await look('supported');
  await press('Save');
  await read('30 Apr 1988');
  await look('supported summary');
  await page.getByRole('checkbox').last().check();
  refuseRepeat('acqph/LiabilitiesProductsApplicationFinalSubmit');
  await press('Open account');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await press('Open a savings account');
  await read('we have to see your passport');
  await look('pending');
  await press('See my accounts');
  await title('Your money').waitFor();
  expect(unexpected(/ERR_|no answer|doubt/)).toEqual([]);
});
