/** Applicants who don't bank here yet: their papers, a visit to a branch, and the way back to an application. */
import { expect, it } from 'vitest';
import { handedOver, type Prospect, prospects } from '#stand-ins/bank/books/prospects';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import {
  bank,
  button,
  chooseDocument,
  dialog,
  fill,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  teachPhone,
  title,
  unexpected,
} from '../support/journey';

/**
 * Leads people without a sign-on through their application: pictures of card and face, further
 * papers, an appointment at a branch, and the search for an application already begun. `begin`
 * opens the app signed off and takes one of its ways, `takePicture` and `add` supply the pictures
 * and papers, and `applicant` reads from the bank's books what has arrived. `submit` is part of
 * the name of the call that sends the documents, used both to spoil it and to count it. Each test
 * starts afresh with `begin`.
 */
const submit = 'FCOIncomeUploadSubmit';

/**
 * Looks the applicant up anew at each call. The id must exist: the exclamation mark only quiets
 * the compiler, and an unknown id gives undefined.
 */
const applicant = (applicationId: string): Prospect =>
  prospects(bank).find((one) => one.applicationId === applicationId)!;

async function begin(way: string): Promise<void> {
  await start({ market: 'HK' });
  await open();
  // The button shows that the start page is there and that nobody is signed on; only then is the
  // way taken.
  await button('Sign on').waitFor();
  await takeWay(way);
}

async function takePicture(): Promise<void> {
  await tap(dialog().getByRole('button', { name: 'Take the picture' }));
}

async function add(name: string, kilobytes: number, begins?: string): Promise<void> {
  // The optional third argument is how the file's content begins, which lets a test pass off
  // something other than a proper document.
  await press('Add a document');
  await chooseDocument(name, kilobytes, begins);
}

it('proves who he is, and sends what the bank still lacks', async () => {
  await begin('Prove who you are');
  await title('Prove who you are').waitFor();
  await lookAtBothSizes('which card');
  await press('Take a picture of the card');
  await tap(dialog().getByRole('button', { name: 'Wait too long' }));
  await title('That has taken too long').waitFor();
  await look('too long');
  await press('Retry');
  await press('Take a picture of the card');
  await takePicture();
  await title('Now a picture of you').waitFor();
  await lookAtBothSizes('selfie');
  await press('Next');
  await takePicture();
  await title('Can everything be seen?').waitFor();
  await lookAtBothSizes('both pictures');
  // The first sending gets no hearing. Both pictures must survive that, as Send both is pressed
  // again without taking them anew.
  bank.trouble(`FCOApplicationValidation/${submit}`, 'unheard');
  await press('Send both');
  await title('Something went wrong').waitFor();
  await look('not sent');
  await press('OK');
  await press('Send both');

  await title('Where you live').waitFor();
  await lookAtBothSizes('no address yet');
  // The file is accepted into the list and turned down only at Confirm. It has to be removed by
  // hand before the real pages can go.
  await add('notes.txt', 1, 'Dear bank');
  await press('Confirm');
  await read(/^We can.t read files of this kind/);
  await press('OK');
  await press('Remove notes.txt');
  await add('bill of the waterworks, first page.pdf', 300);
  await add('second page.pdf', 200);
  await lookAtBothSizes('address');
  // Both pages go together, and the double click must not send them twice: the books list two
  // address proofs below, not four.
  await button('Confirm').dblclick();
  await title('Your signature').waitFor();
  await add('signature.pdf', 20);
  await press('Confirm');
  await title('What you own').waitFor();
  await add('pension.pdf', 20);
  // The bank must know what kind of paper it gets, so Confirm stays locked until a row such as the
  // pension statement is chosen.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tapRow(/^Statement of your pension/);
  await lookAtBothSizes('a pension');
  await press('Confirm');
  // A pension statement alone isn't enough here. The page stays and asks for one more paper, which
  // the deed supplies.
  await read(/^We need one more paper/);
  await add('deed.pdf', 20);
  await tapRow(/^Deed of a flat/);
  await press('Confirm');
  await title('Almost done').waitFor();
  await lookAtBothSizes('almost done');
  // The order counts as well. Seven papers arrive in five sendings, since the two pictures and the
  // two pages of the address each go together.
  expect(applicant(handedOver.applicationId).documents.map(({ documentIdType }) => documentIdType)).toEqual([
    'HKID',
    'HKID',
    'ADDRESS_PROOF',
    'ADDRESS_PROOF',
    'SIGNATURE',
    'PENSION_STATEMENT',
    'PROPERTY_DEED',
  ]);
  expect(sent(submit)).toBe(6);
  // After each document that has arrived.
  expect(sent('fraudSignals/submit')).toBe(5);
  expect(unexpected(/REFUSED|ERR_/)).toEqual([]);
});

it('shows himself at a branch where his phone has no camera, and finds his application again', async () => {
  await begin('Prove who you are');
  // The phone's answer is the text 'false', not a boolean, and must be in place before the camera
  // is asked for.
  await teachPhone({ isTLLivenessAvailable: 'false' });
  await press('Take a picture of the card');
  await read(/^This phone can.t check your identity card. Please come/);
  await lookAtBothSizes('no camera, and no appointment');
  await press('OK');
  // The same lack of a camera ends differently on this way: the first one only tells him to come
  // to a branch, this one lets him book the visit.
  await takeWay('Apply from the mainland');
  await press('Take a picture of the card');
  await title('Thank you for applying').waitFor();
  await lookAtBothSizes('no camera');
  await press('Book appointment');
  await title('Book an appointment').waitFor();
  await lookAtBothSizes('nothing chosen');
  await tapRow(/^Preferred Branch/);
  await look('branches');
  await tap(dialog().getByRole('button', { name: /^Old Market branch/ }));
  await tapRow(/^Preferred date/);
  // Takes the first day that can be chosen, whichever it is, so the test holds on any date. The
  // summary is therefore matched below with an open date but a fixed time and branch.
  await tap(dialog().locator('[data-day]:not([aria-disabled])').first());
  await lookAtBothSizes('days');
  await press('Set');
  await tapRow(/^Preferred time/);
  await look('times');
  await tap(dialog().getByRole('button', { name: /^12:30/ }));
  await press('Select');
  await read(/^you have chosen a timeslot during peak hours/);
  await lookAtBothSizes('chosen');
  await press('Next');
  await title('Your appointment').waitFor();
  await lookAtBothSizes('summary');
  bank.trouble('tradelinkBookAppointment/bookAppointmentApplicationSubmission', 'refusal');
  await press('Submit');
  await title("We couldn't book this appointment").waitFor();
  await press('Close');
  await button('Submit').dblclick();
  await title('We look forward to seeing you').waitFor();
  await lookAtBothSizes('booked');
  // The refused attempt and one more: the double click on Submit counts once.
  expect(sent('bookAppointmentApplicationSubmission')).toBe(2);
  const kit = applicant(handedOver.applicationId);
  expect(kit).toMatchObject({ status: 'AT_BRANCH', appointment: { branchName: 'Old Market branch' } });
  await press('Done');

  const findAgain = async () => {
    await takeWay('Continue an application');
    await title('Continue your application').waitFor();
    // Typed in small letters on purpose: the reference number must be found however it is written.
    await fill({ 'Reference number': kit.applicationId.toLowerCase() });
    await press('Continue');
    await fill({ 'Code from the message': codeByMessage });
    await press('Continue');
    await read(/Appointment on .*, 12:30, at Old Market branch/);
  };
  await findAgain();
  await lookAtBothSizes('an appointment');
  await press('Next');
  await press('Send without a user ID');
  await press('Send');
  await title('We have your application').waitFor();
  await press('Done');
  // Sending the application doesn't end the way back to it: the same number and code still show
  // the appointment.
  await findAgain();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('leaves no way back into his application for the next one at this phone', async () => {
  await begin('Show your papers at a branch');
  await title('Book an appointment').waitFor();
  await press('Back');
  await press('Confirm and exit');
  await title('Sign on').waitFor();
  // The browser's own Back would be the way into the application he has just left. It must end at
  // the empty search instead.
  await page.goBack();
  await title('Continue your application').waitFor();
  expect(unexpected()).toEqual([]);
});

it('tells a stranger nothing, and the applicant what he has begun', async () => {
  await begin('Continue an application');
  // Starts from the search form and stops after sending the code, without waiting for a result,
  // because each caller expects a different one.
  const ask = async (details: Readonly<Record<string, string>>, code: string) => {
    await fill(details);
    await press('Continue');
    await title('Show that it is yours').waitFor();
    await fill({ 'Code from the message': code });
    await press('Continue');
  };
  const ming = { 'Mobile number': '51550171', 'Email address': 'ming.lau@example.com' };
  // The later email address overrides the one in `ming`, so the details fit nobody. Even the right
  // code is then called wrong, and the page doesn't give away that no application matches.
  await ask({ ...ming, 'Email address': 'ming@example.com' }, codeByMessage);
  await read('This is not the code that we have sent.');
  await lookAtBothSizes('a wrong code');
  await press('I have got no code');
  await title('No application found').waitFor();
  await lookAtBothSizes('no code');
  await press('Check my details');
  await ask(ming, codeByMessage);
  await title('Your pending applications').waitFor();
  expect(await button('Next').isDisabled()).toBe(true);
  await tap(lastRow(/^Bank account with a credit card/));
  await lookAtBothSizes('pending applications');
  await press('Back');

  await ask({ 'Reference number': 'QN257702' }, codeByMessage);
  await title('No application found').waitFor();
  await lookAtBothSizes('none found');
  await press('Check my details');
  // Three wrong codes, 111111, 222222 and 333333, use up the tries. After that the right code is
  // turned down with the same words, so the lock holds whatever is typed.
  await ask({ 'Reference number': 'QN258447' }, '111111');
  await fill({ 'Code from the message': '222222' });
  await press('Continue');
  await fill({ 'Code from the message': '333333' });
  await press('Continue');
  await read('You have tried too often. Please call us.');
  await look('too often');
  await press('Close');
  await fill({ 'Code from the message': codeByMessage });
  await press('Continue');
  await read('You have tried too often. Please call us.');
  expect(unexpected(/REFUSED|WRONG_CODE/)).toEqual([]);
});
