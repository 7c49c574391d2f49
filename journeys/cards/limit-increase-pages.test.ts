/** The limit of a card is raised for good in design-system pages, from the card's own page to the dashboard. */
import { expect, it } from 'vitest';
import {
  answer,
  answerFirst,
  bank,
  button,
  dialog,
  field,
  fill,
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
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Asks the books at each call, so that the limit after a raise is seen and not the one before.
 */
const card = () => bank.customer().books.accounts('card')[0]!;

it('raises a limit by what the customer earns, once he has shown it', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  await takeWay('Card settings');
  await tapRow(/^A higher limit for good/);
  await field('New limit').waitFor();
  // A fifth more than the present limit, for instance 60,000 instead of 50,000, which isn't
  // granted before income and documents are shown. The old limit is kept for the comparison at the
  // end.
  const [present, wanted] = [card().limit, card().limit.times(1.2)];
  // 5 is far below the present limit, so it is no raise and Next stays closed.
  await fill({ 'New limit': '5' });
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'New limit': wanted.toFixed() });
  await lookAtBothSizes('a certain limit');
  await press('Next');

  await fill({ 'Employer or business': 'Northwind Energy' });
  await tapRow(/^Nature of business/);
  await page.getByRole('searchbox').fill('energy');
  await lookAtBothSizes('nature of business');
  await answer('Energy and utilities');
  await dialog().waitFor({ state: 'hidden' });
  await tapRow(/^Occupation/);
  await answer('Engineer');
  // Amounts may be typed with thousands separators and with cents.
  await fill({ 'Monthly income': '200,000.50', 'Monthly payments for other debts': '1,500' });
  await lookAtBothSizes('work and income');
  await press('Review');
  await lookAtBothSizes('review');

  bank.trouble('pcli/applicationSubmission', 'refusal');
  await press('Send application');
  await title('We could not take your application').waitFor();
  await answer('Close');
  // The refusal leads back to the filled form, so Review can be pressed without typing anything
  // again.
  await press('Review');
  await button('Send application').dblclick();
  await title('Show us your documents').waitFor();
  // The first was that of the limit alone.
  expect(sent('pcli/applicationSubmission')).toBe(3);
  expect(await button('Upload').isDisabled()).toBe(true);
  // Without documents the application is kept but the limit isn't raised yet; it is taken up again
  // further down.
  await press('Do this later');
  await title('We have your application').waitFor();
  await lookAtBothSizes('later');
  await press('Done');

  await takeWay('Ask for a higher card limit');
  await read('Which limit do you want to raise for good?');
  await lookAtBothSizes('limits');
  // The bank may say that it wants documents without counting them.
  await answerFirst(/pcli\/applicationStatus/, async (route) => {
    const response = await route.fetch();
    // Cuts the count out together with the comma after it, so that the rest stays valid JSON:
    // {"documentsUploaded":0,"a":1} becomes {"a":1}. A count at the very end would stay, as no
    // comma follows it.
    const body = (await response.text()).replace(/"documentsUploaded":[^,}]*,/, '');
    // Status and headers stay those of the real answer; only the body is replaced.
    await route.fulfill({ response, body });
  });
  // Choosing the card with the open application goes on with its documents instead of asking for a
  // new limit.
  await tap(row(/^Platinum Card/));
  await title('Show us your documents').waitFor();
  await press('Add a document');
  await answer('Latest payslip');
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const file = { name: 'payslip.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };
  await picker.locator('input').setInputFiles(file);
  await tap(picker.getByRole('button', { name: 'Upload' }));
  await read('payslip.pdf');
  await lookAtBothSizes('documents');
  // The file stays in the list after a refused upload, so the same button sends it again.
  bank.trouble('pcli/documentUpload', 'refusal');
  await press('Upload');
  await read(/^Not all documents have reached us/);
  await press('Upload');
  await title('Your limit has been raised').waitFor();
  await lookAtBothSizes('raised');
  // The raise is the amount asked for at the beginning, though the journey was left in between.
  expect(card().limit.toFixed()).toBe(wanted.toFixed());
  expect(wanted.gt(present)).toBe(true);
  await press('Done');
  expect(unexpected()).toEqual([]);
});

it('gives a little more at once to who names nothing but the limit', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  await takeWay('Card settings');
  await tapRow(/^A higher limit for good/);
  await field('New limit').waitFor();
  // Five in a hundred more, for instance 52,500 instead of 50,000, is decided without questions
  // about work and income.
  const wanted = card().limit.times(1.05);
  await fill({ 'New limit': wanted.toFixed() });
  bank.trouble('pcli/applicationSubmission', 'refusal');
  await press('Next');
  await title('We could not take your application').waitFor();
  await answer('Close');
  // The yes alone doesn't say that it is decided already.
  bank.trouble('pcli/applicationSubmission', 'bare');
  // Pressed again without typing: the limit is still in its field after the refusal.
  await press('Next');
  await title('Your limit has been raised').waitFor();
  expect(card().limit.toFixed()).toBe(wanted.toFixed());
  await press('Done');

  // The bank refuses the repetition of what it has granted.
  await takeWay('Ask for a higher card limit');
  await tap(row(/^Cashback Card/));
  await fill({ 'New limit': '51,000' });
  // The raise is granted but the answer is cut off, so a refusal of a second request must not
  // reach the customer as a no.
  bank.trouble('pcli/applicationSubmission', 'cut');
  await press('Next');
  await title('Your limit has been raised').waitFor();
  expect(unexpected()).toEqual([]);
});
