/** Somebody who doesn't bank here yet opens an account by answering questions, and signs on to it. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { papersShown, prospects } from '#stand-ins/bank/books/prospects';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  look,
  lookAtBothSizes,
  open,
  page,
  pickAnswer,
  press,
  pressPhoneBack,
  read,
  sent,
  signOn,
  start,
  takeWay,
  tap,
  tapAnswer,
  tapRow,
  title,
  type,
  unexpected,
  writeAnswer,
} from '../support/journey';

const nextPage = () => press('Continue');

async function tellAboutYourself(): Promise<void> {
  await writeAnswer('Where can we write to you?', 'E-mail address', 'ada.fong@example.com');
  await writeAnswer('On which number can we call you?', 'Mobile number', '61234567');
  await writeAnswer('What is your given name?', 'Given name', 'Ada');
  await writeAnswer('And your surname?', 'Surname', 'Fong');
  await writeAnswer('What is the number of your identity card?', 'Identity card number', 'A123456(3)');
  await writeAnswer('When were you born?', 'Date of birth', '01022020');
  await read('You have to be 18 to open an account here.');
  await lookAtBothSizes('too young');
  await field('Date of birth').fill('');
  await writeAnswer('When were you born?', 'Date of birth', '01021992');
  await pickAnswer('In which country?', 'Country of birth', 'United States');
  await title('Born in the United States').waitFor();
  await lookAtBothSizes('a sheet before the answer');
  await press('Change my answer');
  await dialog().waitFor({ state: 'hidden' });
  await pickAnswer('In which country?', 'Country of birth', 'Hong Kong');
  await type({ 'Flat and floor': '7A', 'Building and street': '12 Pier Road' });
  await press('I live here');
  await read('Please fill this in.');
  await lookAtBothSizes('address');
  await type({ District: 'Sai Wan' });
  await press('I live here');
}

/** He shows that the application is his. */
async function comeBack(mobile: string, email: string): Promise<void> {
  await fill({ 'Mobile number': mobile, 'Email address': email });
  await press('Continue');
  await fill({ 'Code from the message': codeByMessage });
  await press('Continue');
  await press('Next');
}

async function addPaper(): Promise<void> {
  await press('Add a document');
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const file = { name: 'paper.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  await picker.locator('input').setInputFiles(file);
  await tap(picker.getByRole('button', { name: 'Upload' }));
  await press('Confirm');
}

async function showPapers(): Promise<void> {
  await press('Take a picture of the card');
  await answer('Take the picture');
  await press('Next');
  await answer('Take the picture');
  await press('Send both');
  await title('Where you live').waitFor();
  await addPaper();
  await title('Your signature').waitFor();
  await addPaper();
  await title('Almost done').waitFor();
  await press('Continue');
  await title('Choose how to sign on').waitFor();
}

it('answers the questions, shows his papers, and chooses how to sign on', async () => {
  await start({ market: 'HK' });
  await open();
  await press('Sign on');
  await press('Become a customer');
  await title('Become a customer').waitFor();
  await lookAtBothSizes('start');
  await press('Open an account');
  await tapAnswer('Which account would you like?', 'Premium Account');
  await tapAnswer('Would you like a credit card with it?', 'Only the account');
  await nextPage();
  await tellAboutYourself();
  await lookAtBothSizes('about you');
  await nextPage();
  await tap(page.getByRole('checkbox', { name: 'None of them' }));
  await press('That is all');
  await nextPage();

  await tapAnswer('What do you do?', 'Employed');
  await writeAnswer('What is the company called?', 'Company', 'Lantern Books');
  await pickAnswer('What does the company do?', 'Nature of business', 'Trade');
  await tapAnswer('Does the company earn money with cannabis?', 'Yes');
  await title('We can’t take this money').waitFor();
  await look('cannabis');
  await press('Change my answer');
  await dialog().waitFor({ state: 'hidden' });
  expect(await page.getByRole('button', { pressed: true }).count()).toBe(0);
  await tapAnswer('Does the company earn money with cannabis?', 'No');
  await tapAnswer('What do you earn in a month?', 'HKD 10,000 – 30,000');
  await tapAnswer('Where does most of your money come from?', 'Salary');
  await tapAnswer('Does some of it come from elsewhere?', 'No');
  await lookAtBothSizes('work');
  await nextPage();

  await read('What will you use the account for?');
  await press('That is all');
  await read('Please choose at least one.');
  await look('nothing chosen');
  await tap(page.getByRole('checkbox', { name: 'Salary' }));
  await press('That is all');
  await tapAnswer('Which services would you like?', 'Deposits and payments only');
  await press('Yes opt out');
  await tapAnswer('Do you or does somebody close to you hold a high public office?', 'No');
  await pickAnswer('In which country do you pay taxes?', 'Country', 'Hong Kong');
  await tapAnswer('Do you have a tax number there?', 'No');
  await tapAnswer('Why not?', 'I can’t get one');
  await writeAnswer('What keeps you from getting one?', 'Reason', 'I have just moved here');
  await tapAnswer('Do you pay taxes in another country, too?', 'No');
  await lookAtBothSizes('taxes');
  await nextPage();
  await tapAnswer('Are you a citizen of the United States, or do you live there?', 'No');
  await tapAnswer('Have you named all countries in which you pay taxes?', 'Yes, all of them');
  await look('declared');
  await nextPage();

  // He is asked nothing more of investments.
  await title('Almost there').waitFor();
  await lookAtBothSizes('terms');
  await tap(page.getByRole('checkbox'));
  await press('Agree and continue');
  await title('Prove who you are').waitFor();
  await page.reload();
  await comeBack('61234567', 'ada.fong@example.com');
  await showPapers();
  await lookAtBothSizes('user ID');
  await press('Back');
  await title('Leave your application?').waitFor();
  await press('Stay');
  await type({ 'User ID': 'adafong92' });
  await press('Check whether it is free');
  await type({ Password: 'Harbour7Light', 'Password again': 'Harbour7Light' });
  await press('Register and send');
  await title('Your account is open').waitFor();
  await pressPhoneBack();
  await press('Sign on');
  await signOn('adafong92', 'Harbour7Light');
  await read('Ada Fong');
  await takeWay('Pay by FPS or send a red packet');
  await read('You have no payees yet.');
  expect(sent('finalsubmit')).toBe(1);
  expect(unexpected()).toEqual([]);
});

async function chooseUserName(): Promise<void> {
  await start({ market: 'HK' });
  await open();
  await takeWay('Choose a user ID, with all papers shown');
  await title('Choose how to sign on').waitFor();
  await type({ 'User ID': 'winglam27' });
  await press('Check whether it is free');
  await read('This user ID is free.');
}

it('sends the application once, and lets the new customer sign on to his account', async () => {
  await chooseUserName();
  await type({ Password: 'winglam27' });
  await field('Password again').focus();
  await lookAtBothSizes('a password out of the user ID');
  await field('Password').fill('');
  await type({ Password: 'Harbour7Light', 'Password again': 'Harbour7Light' });
  await look('password');
  bank.trouble('bundleAccountOpening/casa_applicationfinalsubmit', 'refusal');
  await press('Register and send');
  await title('Your application was not sent').waitFor();
  await look('not sent');
  await press('Close');
  await button('Register and send').dblclick();
  await title('Your account is open').waitFor();
  await lookAtBothSizes('open');
  expect(sent('finalsubmit')).toBe(2);
  // After each registration, and after the application that has arrived.
  expect(sent('fraudSignals/submit')).toBe(3);
  await press('Done');
  await press('Sign on');
  await signOn('winglam27', 'Harbour7Light');
  await read('Everyday Account');
  await look('signed on');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('looks again where no word has come from the bank, which still wants to see his papers', async () => {
  await chooseUserName();
  for (const { documents } of prospects(bank)) documents.length = 0;
  bank.trouble('bundleAccountOpening/casa_applicationfinalsubmit', 'cut');
  await press('Send without a user ID');
  await press('Send');
  await look('no word');
  await press('OK');
  await title('We have not heard back').waitFor();
  await look('doubt');
  await press('Look again');
  await title('We have your application').waitFor();
  await read('at one of our branches');
  await lookAtBothSizes('sent');
  expect(sent('finalsubmit')).toBe(1);
});

it('calls no account open before the bank has said yes', async () => {
  await start({ market: 'HK' });
  await open();
  await page.route('**/casa_applicationinquiry*', async (route) => {
    const response = await route.fetch();
    const told = (await response.text()).replace('"APPROVED"', '"NEEDS_OFFICER_APPROVAL"');
    await route.fulfill({ response, body: told.replace('"appret":true', '"appret":false') });
  });
  // Nor does it say that no document is missing, though it has them all.
  await takeWay('Choose a user ID, with all papers shown');
  await title('Almost done').waitFor();
  await press('Continue');
  await press('Send without a user ID');
  await press('Send');
  await title('We have your application').waitFor();
  await read(/as soon as your account is open/);
});

it('tells him that his account is open where his papers have reached the bank before he agrees', async () => {
  await start({ market: 'HK' });
  const applicant = prospects(bank).find((one) => one.applicationId === papersShown.applicationId)!;
  const papers = applicant.documents.splice(0);
  applicant.answers = { ...applicant.answers, Terms: {} };
  await open();
  await takeWay('Choose a user ID, with all papers shown');
  await title('Almost there').waitFor();
  applicant.documents.push(...papers);
  await tap(page.getByRole('checkbox'));
  await press('Agree and continue');
  await press('Send without a user ID');
  await press('Send');
  await title('Your account is open').waitFor();
});

it('keeps the user ID for him whose application never arrived', async () => {
  await chooseUserName();
  await type({ Password: 'Harbour7Light', 'Password again': 'Harbour7Light' });
  bank.trouble('bundleAccountOpening/casa_applicationfinalsubmit', 'unheard');
  await press('Register and send');
  await press('OK');
  await press('Look again');
  await title('Choose how to sign on').waitFor();
  await press('Check whether it is free');
  await read('This user ID is free.');
});

it('asks him for his papers who has missed his appointment at a branch', async () => {
  await start({ market: 'HK' });
  const [applicant] = prospects(bank);
  applicant!.appointment = { branchName: 'Old Market branch', day: addDays(today(), -1), time: '12:30' };
  await open();
  await takeWay('Continue an application');
  await comeBack('51550164', 'kit.wong@example.com');
  await title('Prove who you are').waitFor();
  await lookAtBothSizes('papers after a missed appointment');
  expect(unexpected()).toEqual([]);
});

it('finds his answers again after a reload, once he has shown that they are his', async () => {
  await start({ market: 'HK' });
  await open();
  await takeWay('Open your first account');
  await press('Open an account');
  await tapAnswer('Which account would you like?', 'Premium Account');
  await tapAnswer('Would you like a credit card with it?', 'With a card');
  await tapAnswer('Which card?', 'Travel Card');
  await nextPage();
  await writeAnswer('Where can we write to you?', 'E-mail address', 'bo.ng@example.com');
  await writeAnswer('On which number can we call you?', 'Mobile number', '61234567');
  await writeAnswer('What is your given name?', 'Given name', 'Bonita');
  await read('And your surname?');
  await page.reload();
  await title('Become a customer').waitFor();
  await tapRow(/^Continue an application/);
  await comeBack('61234567', 'bo.ng@example.com');
  await read('Bonita');
  await read('And your surname?');
  expect(unexpected()).toEqual([]);
});
