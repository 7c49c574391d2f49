/** Where customers are tax residents. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  homeSheet,
  lastRow,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const certify = 'taxCertification/certify';
/**
 * Used in the second test, which goes through the whole form on a small phone.
 */
const small = { width: 320, height: 700 };
/**
 * Eighteen letters and digits without blanks or signs, which is all that the form accepts in a
 * number.
 */
const tin = 'A1B2C3D4E5F6G7H8I9';

/**
 * Taps the entries in turn within the list, by their exact names, so that 1 can't match a longer
 * number. An entry that is already chosen is given up by the tap. The list must be gone before the
 * next step, or that would land on it.
 */
async function pick(list: string | RegExp, ...entries: readonly string[]): Promise<void> {
  await tap(lastRow(list));
  for (const name of entries) await tap(dialog().getByRole('button', { name, exact: true }));
  await press('Confirm');
  await dialog().waitFor({ state: 'detached' });
}

/** Past the button that clears it. */
async function leaveField(): Promise<void> {
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
}

it('certifies where the customer pays tax', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Profile and settings');
  await tap(lastRow('Profile and accounts'));
  await tap(lastRow('Tax residence'));
  await read('Why do you fill in this form?');
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(lastRow('I am opening an account'));
  await look('purpose');
  // The second tap takes the purpose back, and without one the form doesn't go on.
  await tap(lastRow('I am opening an account'));
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(lastRow('My tax information has changed'));
  await press('Continue');

  await read(/12 Orchid Lane/);
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(lastRow('Country of birth'));
  await page.getByRole('searchbox').fill('atlantis');
  await read('No country has this name.');
  // "Cancel" ends the search here, not the list: all countries are back, and the next search needs
  // no new opening.
  await press('Cancel');
  await read('Austria');
  await page.getByRole('searchbox').fill('germ');
  const germany = dialog().getByRole('button', { name: 'Germany' });
  // Finding a single country isn't choosing it. It has to be tapped before it can be confirmed.
  expect(await button('Confirm').isDisabled()).toBe(true);
  await tap(germany);
  await look('country of birth');
  await press('Confirm');
  await read('Germany');
  // The row now carries the chosen country in its name. Picking Germany again takes it back, which
  // leaves the form incomplete until it is picked once more.
  await pick('Country of birth Germany', 'Germany');
  expect(await button('Continue').isDisabled()).toBe(true);
  await pick('Country of birth', 'Germany');
  await look('details');
  await tap(button('Update this address').last());
  await look('update address');
  await press('Open contact details');
  await title('Contact details').waitFor();
  // The visit to the contact details must not cost any answers. The same holds for going back to
  // the first step and forward again.
  await press('Back');
  await read('Germany');
  await press('Back');
  await read('Why do you fill in this form?');
  await press('Continue');
  await read('Germany');
  await press('Continue');

  await tap(page.getByText('Yes', { exact: true }));
  await pick('Your status in the United States Please choose', 'Citizen');
  await tap(page.getByText(/I agree that the bank reports/));
  await look('tax declaration');
  await press('Continue');

  // Only one number can hold: the 2 replaces the 3, and two residences are to be filled in below.
  await pick('Countries of tax residence', '3', '2');
  const hasTin = () => tap(page.getByText('Yes', { exact: true }));
  await pick(/^Country of tax residence/, 'Canada');
  await hasTin();
  await fill({ 'Taxpayer number (TIN)': tin });
  // Another country has numbers of its own.
  await pick(/^Country of tax residence/, 'United States');
  await field('Taxpayer number (TIN)').waitFor({ state: 'detached' });
  await hasTin();
  // The number typed for Canada must not turn up under the United States.
  expect(await field('Taxpayer number (TIN)').inputValue()).toBe('');
  // The hyphen breaks the rule, but the message waits until the field is left.
  await fill({ 'Taxpayer number (TIN)': '1234-5678' });
  await leaveField();
  await read('A taxpayer number has letters and digits only, without blanks.');
  await fill({ 'Taxpayer number (TIN)': tin });
  await tap(row(/^Country of tax residence/));
  // A country that is already named as one residence is not offered for the other.
  expect(await dialog().getByRole('button', { name: 'United States' }).count()).toBe(0);
  await answer('Singapore');
  await press('Confirm');
  // Each residence has its own question about a number, so the first "No" is meant explicitly.
  await tap(page.getByText('No', { exact: true }).first());
  await tap(lastRow(/gives its residents no such numbers/));
  // Chosen and given up again, the reason is missing, and the form says so.
  await tap(lastRow(/gives its residents no such numbers/));
  await read('Please choose a reason.');
  await tap(lastRow("I can't get a number"));
  // The brackets are what the form objects to: the same words without them are accepted below.
  await fill({ "Why can't you get one?": 'I have asked for it (twice)' });
  await leaveField();
  await read(/Please write this without/);
  await look('residences with faults');
  await fill({ "Why can't you get one?": 'I have asked for it twice' });
  // Everything is filled in, but the customer hasn't yet declared that the list is complete.
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(page.getByText('These are all my countries of tax residence.'));
  await lookAtBothSizes('residences');
  await press('Continue');

  // Germany is the country of birth but not among the residences, so the form asks for an
  // explanation.
  await pick('Country where you are not a tax resident', 'Germany');
  await tap(lastRow('I study there'));
  await tap(lastRow('Another reason'));
  await fill({ 'What is the reason?': 'My family lives there' });
  await look('explanation');
  await press('Skip');
  await look('skip');
  // With an explanation given, "Skip" asks first. "Cancel" keeps what was written, and "Continue"
  // takes it along.
  await press('Cancel');
  await press('Continue');
  await tap(page.getByText('I have read these declarations and agree to them.'));
  await look('declarations');
  await press('Continue');
  await look('confirmation');
  await press('Help');
  await title('Self-certification').waitFor({ state: 'detached' });
  // Comes back from the help to the confirmation, with everything still there to be confirmed.
  await press('Back');

  // The refusal brings a sentence of its own, which the customer must get to read word for word.
  bank.trouble(certify, new Refusal('CONTRADICTION', 'Some of your answers contradict each other.'));
  await press('Confirm');
  await read('Some of your answers contradict each other.');
  await look('refused');
  await press('Close');
  await button('Confirm').dblclick();
  await title('Thank you').waitFor();
  await look('done');
  // One refused and one accepted. The double tap must not certify a second time.
  expect(sent(certify)).toBe(2);
  await press('Done');
  await title('Profile and accounts').waitFor();
  await press("Phone's home");
  await homeSheet().waitFor();
  await takeWay('Tax residence');
  await read(/You last certified on .*: Singapore, United States/);
  await look('afterwards');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('begins anew after a reload, and tells who has heard nothing from the bank where to look', async () => {
  await start({ market: 'RU', customer: 'demo' });
  bank.trouble('taxCertification/open', 'unheard');
  await open('?link=LUMORA_CRS');
  await title("We can't open the form right now").waitFor();
  await press('Try again');
  await page.setViewportSize(small);
  // Starts at the purpose and ends after the question about the United States. It is needed twice,
  // because the reload below drops all answers.
  const answerDetails = async () => {
    await tap(lastRow('My tax information has changed'));
    await press('Continue');
    await pick('Country of birth', 'Russia');
    await press('Continue');
    await tap(page.getByText('No', { exact: true }));
  };
  await answerDetails();
  await look('tax declaration on a small phone');
  await press('Continue');
  await read('Name every country', page);
  await page.reload();
  await read('Why do you fill in this form?');
  await answerDetails();
  await press('Continue');
  await pick('Countries of tax residence', '1');
  await pick('Country of tax residence', 'Russia');
  await tap(page.getByText('No', { exact: true }));
  await tap(lastRow(/gives its residents no such numbers/));
  await tap(page.getByText('These are all my countries of tax residence.'));
  await press('Continue');
  // Nothing has been explained here, so "Skip" goes on at once without the question seen in the
  // first test.
  await press('Skip');
  await tap(page.getByText('I have read these declarations and agree to them.'));
  await press('Continue');
  await look('confirmation on a small phone');
  // The bank takes the certification, but its answer is lost. The customer is sent to the date of
  // the last one, which then names Russia.
  bank.trouble(certify, 'lost');
  await press('Confirm');
  await read(/says when you last certified/, dialog());
  await look('an unknown outcome');
  await answer();
  await read(/You last certified on .*: Russia/);
  expect(await button('Continue').isDisabled()).toBe(true);
  // The form is empty again and nothing was sent a second time: an unknown outcome must not be
  // repeated unasked.
  expect(sent(certify)).toBe(1);
});
