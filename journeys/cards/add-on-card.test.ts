/** Somebody else gets a card on the customer's account: who it is, what proves it, and what both sign. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  fill,
  look,
  lookAtBothSizes,
  open,
  page,
  pick,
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
import { applicationsOf } from '#stand-ins/bank/books/applications';

/**
 * Takes a button or a labelled control, whichever the page uses for the choice. The name must
 * match in full, and hidden ones are passed over.
 */
const choose = (name: string) =>
  tap(
    page
      .getByRole('button', { name, exact: true })
      .or(page.getByLabel(name, { exact: true }))
      .filter({ visible: true })
      .first(),
  );

/**
 * Goes from the document's row through the dialog to the upload. The file is just the first four
 * bytes of a PNG; latin1 keeps the first of them a single byte, which UTF-8 would turn into two.
 */
async function upload(document: string | RegExp): Promise<void> {
  await tapRow(document);
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const file = { name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from('\x89PNG', 'latin1') };
  await picker.locator('input').setInputFiles(file);
  await tap(picker.getByRole('button', { name: 'Upload' }));
  // The dialog would lie over whatever the caller taps next.
  await picker.waitFor({ state: 'hidden' });
}

async function draw(): Promise<void> {
  const pad = page.getByRole('img', { name: /^Signature of/ }).last();
  // The pad takes strokes once it is no longer busy. One drawn too early could be lost.
  await expect.poll(() => pad.getAttribute('aria-busy')).toBeNull();
  const box = await pad.boundingBox();
  if (!box) throw new Error('There is no pad');
  await page.mouse.move(box.x + 60, box.y + 90);
  await page.mouse.down();
  // The steps send moves in between, as a finger would, so the pad gets a line and not two distant
  // points.
  await page.mouse.move(box.x + 120, box.y + 40, { steps: 5 });
  await page.mouse.move(box.x + 200, box.y + 100, { steps: 5 });
  await page.mouse.up();
}

it('gives a son a card of his own', async () => {
  await start({ market: 'HK', signedOn: true });
  const { books } = bank.customer();
  await open();
  await takeWay('Card settings');
  await tapRow(/^A card for your family/);
  await read('Share your Platinum Card');
  await lookAtBothSizes('benefits');
  await press('Apply');

  await title('Who is it for?').waitFor();
  await lookAtBothSizes('who it is for');
  await choose('Hong Kong ID card');
  await pick(/^Relationship to you/, 'Son or daughter');
  await fill({ 'Hong Kong ID card number': 'a123456(7)', Surname: 'Sample', 'Given name': 'Zoë' });
  await fill({ 'Date of birth': '01012020' });
  await fill({ 'Mobile number': '91234567' });
  // The same eight digits are judged anew for each country: 91234567 is refused for +86 and
  // accepted for +852.
  await pick(/^Country of the mobile number/, '+86 Mainland China');
  await read('Please check this.');
  await pick(/^Country of the mobile number/, '+852 Hong Kong');
  await read(/aged 16 or over/);
  // The number is right by now, so it is the age alone that still holds the customer back.
  expect(await button('Next').isDisabled()).toBe(true);
  // The first of January seventeen years ago, so that the age fits in whichever year the test
  // runs: 2026 gives 01012009. At this age the form asks for a school.
  const birthday = `0101${new Date().getFullYear() - 17}`;
  await fill({ 'Date of birth': birthday });
  await read(/^1[67] years old/);
  await fill({ School: 'Harbour School' });
  await lookAtBothSizes('a pupil');
  await press('Next');

  await title('What should it be like?').waitFor();
  await choose('Somewhere else');
  await fill({ Address: '12 Elm Court, Kowloon' });
  await press('Change the name on the card');
  await answer('Change it');
  // The fields lie behind the dialog until it has closed.
  await dialog().waitFor({ state: 'hidden' });
  await fill({ 'Name on the card': 'Zoe S', 'Most that they may spend': '2,345.50' });
  await lookAtBothSizes('the card');
  await press('Review');
  await lookAtBothSizes('review');
  // The first attempt is refused. What has been entered must survive that, as the test goes on
  // from the same form without filling it in again.
  bank.trouble('acquireAddOnSupplementary/applicationAdd', 'refusal');
  await press('Yes, go on');
  await title('Nothing has changed').waitFor();
  await answer('Close');
  await press('Review');
  await button('Yes, go on').dblclick();

  await title('Documents').waitFor();
  // One for the refused attempt and one for the double tap. A third would mean that the second tap
  // got through.
  expect(sent('acquireAddOnSupplementary/applicationAdd')).toBe(2);
  expect(await button('Next').isDisabled()).toBe(true);
  await lookAtBothSizes('documents');
  await tapRow(/^Proof of identity/);
  // The picture arrives although its answer is cut off: photo.png is there when the application is
  // opened again, and just the back is still wanted.
  bank.trouble('acquireAddOnSupplementary/documentAdd', 'cut');
  await upload('Identity card, front');
  await read(/it goes on from there/);
  await press('OK');
  await look('begun again');
  await tapRow(/^Platinum Card/);
  await tapRow(/^Proof of identity/);
  await read('photo.png');
  await lookAtBothSizes('one side');
  await upload('Identity card, back');
  await read('That is all we need here.');
  await press('Done');
  await tapRow(/^Proof of address/);
  await upload(/^Bill/);
  await press('Done');
  await tapRow(/^Proof of your relationship/);
  await upload('Birth certificate');
  await press('Done');
  await press('Next');

  await title('Signatures').waitFor();
  // The customer draws, and the son writes his name instead. Each has to be enough as a signature.
  await tapRow(/^You/);
  await draw();
  await lookAtBothSizes('signing');
  await press('Use this signature');
  await tapRow(/^Zoë Sample/);
  await fill({ 'Or write the name in full': 'Zoë Sample' });
  await press('Use this signature');
  // A signature that is already there can be looked at and used again without being made anew.
  await tapRow(/^Zoë Sample/);
  await lookAtBothSizes('signed');
  await press('Use this signature');
  // Both have signed, but the box isn't ticked yet.
  expect(await button('Send application').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox'));
  await lookAtBothSizes('signatures');
  await button('Send application').dblclick();
  await title('A card is on its way').waitFor();
  // The double tap has sent the application once.
  expect(sent('acquireAddOnSupplementary/finalSubmit')).toBe(1);
  await lookAtBothSizes('issued');
  // The books are the bank's own, so this shows that a card was issued and not merely announced.
  // The newest is the last one.
  expect(books.accounts('card')[0]?.addOnCards?.at(-1)).toMatchObject({ cardMember: 'Zoë Sample' });
  await press('See all cards');
  await title('Cards and accounts').waitFor();
  await read(/Zoë Sample/);
  await lookAtBothSizes('among the cards');
  expect(unexpected(/REFUSED|doubt/)).toEqual([]);
});

it('keeps an application for another day, and sends it once though its answer is lost', async () => {
  await start({ market: 'SG', customer: 'demo-overpaid' });
  // Kept from before the application, to count its add-on cards at the end.
  const card = bank
    .customer('demo-overpaid')
    .books.accounts('card')
    .find(({ name }) => name === 'Voyager Card');
  await open();
  await takeWay('A card for somebody else');
  await read(/^Which of your cards/);
  await lookAtBothSizes('cards');
  await tap(row(/^Voyager Card/));
  await press('Apply');
  await title('Who is it for?').waitFor();
  await choose('NRIC');
  await fill({ 'NRIC number': 'S8412345D', 'Full name': 'Kit Vance' });
  await press('Back');
  await read('What you have entered will be lost.');
  // Staying keeps what has been entered: the NRIC number and the name are not filled in again.
  await answer('Stay');
  await pick(/^Relationship to you/, 'Brother or sister');
  await fill({
    'Date of birth': '04071984',
    'Mobile number': '81234567',
    'Voyager Club number': '123456789',
  });
  await pick(/^Occupation/, 'Self-employed');
  await lookAtBothSizes('a member of the club');
  await press('Next');
  await choose('With me');
  await press('Back');
  // A slip on purpose. It goes to the bank with the application and is put right from the
  // documents page later.
  await fill({ 'Full name': 'Kit Vans' });
  await press('Next');
  await press('Review');
  await press('Yes, go on');
  await title('Documents').waitFor();
  await read(/Kit Vans/);
  await tapRow(/^Change what you have told us/);
  await title('Who is it for?').waitFor();
  await fill({ 'Full name': 'Kit Vance' });
  await press('Next');
  await press('Review');
  await press('Yes, go on');
  await title('Documents').waitFor();
  await read(/Kit Vance/);
  // The correction changed the application that was there. Had it been sent as a new one, there
  // would be two.
  expect(applicationsOf(bank.customer('demo-overpaid'))).toHaveLength(1);
  await press('Back');
  await read(/^We keep your application/);
  await lookAtBothSizes('leaving');
  // In this market leaving keeps the application, and it is taken up again by another way, Your
  // applications.
  await answer('Leave');

  await takeWay('Your applications');
  await tapRow(/^Add-on card, Voyager Card/);
  await tapRow(/^Proof of identity/);
  bank.trouble('acquireAddOnSupplementary/documentAdd', 'refusal');
  await upload(/both sides in one picture$/);
  await title('Nothing has changed').waitFor();
  await answer('Close');
  // A refused upload leaves nothing behind, so the document is sent again. One picture with both
  // sides is enough here, where the son's card needed two.
  await upload(/both sides in one picture$/);
  await read('That is all we need here.');
  await press('Done');
  await press('Next');
  for (const signer of [/^You/, /^Kit Vance/]) {
    await tapRow(signer);
    await fill({ 'Or write the name in full': 'A Vance' });
    // Enter has to do the same as the button. The title shows that the page is back before the
    // next signer is tapped.
    await page.keyboard.press('Enter');
    await title('Signatures').waitFor();
  }
  // Ticked from the keyboard, which has to work as well as a tap.
  await page.getByRole('checkbox').press('Space');
  bank.trouble('acquireAddOnSupplementary/finalSubmit', 'cut');
  // Set behind the cut, for the same call. A refusal that follows a cut answer proves nothing
  // about the first attempt, so the customer is sent to look among the cards.
  bank.trouble('acquireAddOnSupplementary/finalSubmit', 'refusal');
  await press('Send application');
  await read(/look among your cards/);
  await lookAtBothSizes('no answer');
  // Exactly one: the attempt whose answer was cut off did issue the card, and nothing issued a
  // second.
  expect(card?.addOnCards).toHaveLength(1);
});

it('ends an application that the customer leaves, where the market wants that', async () => {
  await start({ market: 'HK', signedOn: true });
  await open();
  await takeWay('Cards and accounts');
  await tapRow(/^Give somebody else a card/);
  await tapRow(/^Platinum Card.*Limit/);
  await press('Apply');
  await choose('Passport');
  await fill({ 'Passport number': 'TK1234567', Surname: '李', 'Given name': '明' });
  await pick(/^Nationality/, 'Japan');
  await pick(/^Relationship to you/, 'Spouse or partner');
  await fill({ 'Date of birth': '04071984', 'Mobile number': '81234567' });
  await pick(/^Occupation/, 'Employed');
  await press('Next');
  await choose('With me');
  // The applicant's name is in Chinese characters, so the name on the card is given in Latin
  // letters. The limit of 200000 is too high and blocks the review.
  await fill({ 'Name on the card': 'MING LI', 'Most that they may spend': '200000' });
  expect(await button('Review').isDisabled()).toBe(true);
  // The limit may be left empty, and then the review opens.
  await fill({ 'Most that they may spend': '' });
  await press('Review');
  bank.trouble('acquireAddOnSupplementary/applicationAdd', 'lost');
  await press('Yes, go on');
  await answer('OK');
  // The answer was lost but the application exists, so the card's row now says that one has begun.
  // Tapping it goes on with that one instead of making a second.
  await tapRow(/^Platinum Card.*Application begun/);
  await title('Documents').waitFor();
  expect(applicationsOf(bank.customer())).toHaveLength(1);

  await tapRow(/^Fill in the form again/);
  await title('Who is it for?').waitFor();
  await press('Back');
  await read(/^Your application ends/);
  // Ending an application goes through the same call as sending it, so this refusal meets the
  // attempt to leave.
  bank.trouble('acquireAddOnSupplementary/finalSubmit', 'refusal');
  await answer('Leave');
  await title('We could not end your application').waitFor();
  await lookAtBothSizes('not ended');
  // The application still exists after the refusal, so the customer stays with it and can leave
  // again. The second attempt goes through.
  await answer('Stay');
  await press('Back');
  await answer('Leave');
  await title('Cards and accounts').waitFor();
  await look('left');
  // Nothing is left at the bank, unlike in the market where leaving keeps the application.
  expect(applicationsOf(bank.customer())).toEqual([]);
});
