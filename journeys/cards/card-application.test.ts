/** A further credit card, a first one and a credit line: granted at once, looked at by the bank, or refused. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  row,
  say,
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
 * Fits headings by their ending and in any case, so words in front don't matter. The first is
 * taken because Playwright refuses to act on a locator that fits several elements.
 */
const workAndIncome = () => page.getByRole('heading', { name: /your work and income$/i }).first();
const accept = () => tap(page.getByRole('checkbox'));

/**
 * Ends on the press of Apply now without waiting, because what follows depends on the customer:
 * the review for one who has a card, work and income for one who has none, or a choice when an
 * application has been begun. The name goes into a pattern that is bound to the start of the row,
 * so the row may say more after it.
 */
async function beginCard(name: string): Promise<void> {
  await title('Choose a credit card').waitFor();
  await tap(row(new RegExp(`^${name}`)));
  await press('Apply now');
}

/**
 * What is passed in more is spread last, so an entry with the same label would replace the one
 * given here. The list of answers must be gone before the fields are filled, as it lies over them.
 */
async function describeWork(income: string, more: Readonly<Record<string, string>> = {}): Promise<void> {
  await workAndIncome().waitFor();
  await tapRow(/^What do you do/);
  await answer(/^Employed/);
  await dialog().waitFor({ state: 'hidden' });
  await fill({ 'Employer or business': 'Northwind Energy', 'Monthly income': income, ...more });
}

/**
 * Uploads a few bytes made in memory that begin as a PDF does, so no file on disk is needed. It
 * waits until the picker has closed, and two calls in a row therefore don't meet in the same
 * dialog.
 */
async function show(document: RegExp): Promise<void> {
  await tapRow(document);
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const buffer = Buffer.from('%PDF-1.4');
  await picker.locator('input').setInputFiles({ name: 'paper.pdf', mimeType: 'application/pdf', buffer });
  await tap(picker.getByRole('button', { name: 'Upload' }));
  await picker.waitFor({ state: 'hidden' });
}

it('gives another card to who has one, and shows it among his cards', async () => {
  await start({ signedOn: true });
  const { books } = bank.customer();
  await openScreen('postlogin/dashboard/dashboard_101');
  await tapRow('Apply for another card');
  await title('Choose a credit card').waitFor();
  await lookAtBothSizes('catalogue');
  await tapRow(/^A credit line/);
  await title('A credit line').waitFor();
  // Looking at the credit line must not lose the catalogue: the next row is tapped there.
  await press('Back');
  await tap(row(/^Voyager Card/));
  await title('Voyager Card').waitFor();
  await read('Welcome gift: Headphones for the journey');
  await lookAtBothSizes('one card');
  await press('Apply now');
  await read(/^Your new card gets a limit of RUB.100.000,00/);
  // The terms have to be accepted first.
  expect(await button('Send application').isDisabled()).toBe(true);
  await accept();
  await lookAtBothSizes('review');

  bank.trouble('sgACQNthCardFlow/ECMCreditCardSubmit', 'refusal');
  await press('Send application');
  await title('This did not work').waitFor();
  await lookAtBothSizes('refused');
  await answer('Close');
  // The refusal before this must leave the application as it was, so that it can be sent again
  // without accepting anew. The double click then tests that it is sent once.
  await button('Send application').dblclick();
  await title('Your new card is on its way').waitFor();
  await lookAtBothSizes('booked');
  // The refused application and the one from the double click make two. If both clicks had sent
  // something, it would be three.
  expect(sent('sgACQNthCardFlow/ECMCreditCardSubmit')).toBe(2);
  // The new card is in the books but inactive, which is why the dashboard offers to activate it
  // next.
  expect(books.accounts('card').map(({ name, status }) => [name, status])).toContainEqual([
    'Voyager Card',
    'inactive',
  ]);

  await pressPhoneBack();
  await read('Welcome back,');
  await press('Show Voyager Card');
  await button('Activate now').waitFor();
  await lookAtBothSizes('on the dashboard');
  await press('Activate now');
  await press('Activate card');
  await giveCodeByMessage();
  await title('Your card is ready').waitFor();
  await page.keyboard.press('Escape');
  await open('?link=LUMORA_WELCOMEGIFT');
  // The gift belongs to one card, so the choice is changed from the Platinum Card to the Voyager
  // Card, for which the catalogue promised the headphones.
  await tapRow('Platinum Card');
  await answer(/^Voyager Card/);
  await read('Headphones for the journey');
  await openScreen('postlogin/dashboard/dashboard_101');

  // His limits are many by now, so the next one is looked at; the answer is lost on the way.
  await tapRow('Apply for another card');
  await beginCard('Travel Card');
  await accept();
  bank.trouble('sgACQNthCardFlow/ECMCreditCardSubmit', 'cut');
  bank.trouble('sgACQNthCardFlow/ECMCreditCardSubmit', 'refusal');
  await press('Send application');
  // The page may only admit that it doesn't know. The application did arrive, as the catalogue
  // shows when it is looked at again: the row of this card now says that it is under review.
  await read("We don't know");
  await page.keyboard.press('Escape');
  await tap(row(/^Travel Card.*We are looking at it/));
  await title('We are looking at your application').waitFor();
  await lookAtBothSizes('in review');
  await answer('Close');
  await beginCard('Companion Card');
  await accept();
  // Nothing but its word for it grants a card.
  bank.trouble('sgACQNthCardFlow/ECMCreditCardSubmit', 'bare');
  await press('Send application');
  await title('We have your application').waitFor();
  await lookAtBothSizes('received');
  await press('Done');
  // Of the three cards applied for, only the Voyager Card was granted. The Travel Card is still
  // under review and the Companion Card merely received, so neither may be counted.
  expect(books.accounts('card')).toHaveLength(3);

  await openScreen('lumora?layoutId=lvq-pg-xsell-review');
  await read('We have no other card for you at present.');
  await lookAtBothSizes('no card left');
  expect(unexpected(/REFUSED|ECMCreditCardSubmit|failed: 200/)).toEqual([]);
});

it('asks more of who has no card yet, and lets him go on later or start over', async () => {
  await start({ signedOn: true, customer: 'demo-accounts', market: 'HK' });
  const { books } = bank.customer('demo-accounts');
  await open();
  // The page puts this function on its window some time after loading. Without the wait, the
  // optional call below would quietly do nothing and the test would fail much later. The campaign
  // is passed as an argument because the function runs in the page and can't see the variables of
  // the test.
  await page.waitForFunction(() => window.openDeeplink);
  const campaign = { campaignId: 'C-2026-12', waveId: '1' };
  await page.evaluate((offer) => window.openDeeplink?.('LUMORA_APPLYCARD', offer), campaign);
  await read('Cards that also pay for buses and trains');
  await lookAtBothSizes('catalogue in groups');
  await beginCard('Cashback Card');
  await workAndIncome().waitFor();
  // Choosing a card leaves nothing in the books yet. The application appears there only after the
  // first Next, and then it must carry the campaign of the link.
  expect(applicationsOf(bank.customer('demo-accounts'))).toEqual([]);
  await describeWork('18,000.50');
  await lookAtBothSizes('work and income');
  await press('Next');
  await title('Your documents').waitFor();
  expect(applicationsOf(bank.customer('demo-accounts'))[0]).toMatchObject({ campaign });
  await show(/^Payslip/);
  await lookAtBothSizes('documents');
  // The payslip alone isn't enough here: the bill, which is shown further down, is missing.
  expect(await button('Next').isDisabled()).toBe(true);

  await takeWay('Apply for a credit card');
  await tap(row(/^Cashback Card.*Not sent yet/));
  await title('You have begun an application').waitFor();
  await lookAtBothSizes('go on or start over');
  await press('Go on with it');
  await title('Enter your one-time code').waitFor();
  // Leaving without a code must not start or drop anything, so the same button is pressed again.
  await page.keyboard.press('Escape');
  await press('Go on with it');
  await giveCodeByMessage();
  await workAndIncome().waitFor();
  // Work and income have been kept and need no typing. The documents are shown again, both of
  // them, the payslip included.
  await press('Next');
  await show(/^Payslip/);
  await show(/^Bill with/);
  await press('Next');
  await title('Your application').waitFor();
  await lookAtBothSizes('review of a first card');

  await takeWay('Apply for a credit card');
  // Another card is chosen while the Cashback Card is still unfinished, and the customer has to
  // decide what becomes of the earlier application.
  await beginCard('Voyager Card');
  await press('Start over');
  await title('Before you begin').waitFor();
  await lookAtBothSizes('terms');
  await press('Apply now');
  await describeWork('18000');
  await press('Next');
  await show(/^Payslip/);
  await show(/^Bill with/);
  await press('Next');
  await accept();
  // The first sending fails and the second press succeeds, with no field filled in and no document
  // shown in between.
  bank.trouble('HKCCXsellAcquistionKesl/SubmitDocument', 'unheard');
  await press('Send application');
  await title('This did not work').waitFor();
  await answer('Close');
  await press('Send application');
  await title('Your new card is on its way').waitFor();
  // The whole list is compared, so the abandoned Cashback Card must have left nothing behind. The
  // limit of 54000 comes to three times the income of 18000 from the second application, not of
  // the 18,000.50 given in the first.
  expect(books.accounts('card').map(({ name, limit }) => [name, limit.toFixed()])).toEqual([
    ['Voyager Card', '54000'],
  ]);
  expect(unexpected(/REFUSED|SubmitDocument|no answer/)).toEqual([]);
});

it('opens a credit line with what MyInfo tells, but no larger one than the income bears', async () => {
  await start({ signedOn: true, market: 'SG' });
  await open();
  await takeWay('Apply for a credit line');
  await title('A credit line').waitFor();
  await lookAtBothSizes('credit line');
  await press('Apply now');
  await lookAtBothSizes('how to apply');
  await tapRow(/^With MyInfo/);
  // The consent is a page within a frame, and Playwright finds nothing in there unless it is led
  // through the frame.
  await tap(page.frameLocator('iframe').getByRole('link', { name: 'I agree' }));
  await workAndIncome().waitFor();
  // Far too much on purpose, so that the page names its limits: from 500 to 11,200.
  await fill({ 'The limit that you would like': '1,000,000' });
  await read('From SGD 500.00 to SGD 11,200.00');
  // 10,000 lies within those limits, but the income is lowered to 5,000 by hand. A payslip is then
  // asked for, and the bank declines.
  await fill({ 'The limit that you would like': '10,000', 'Monthly income': '5,000' });
  await lookAtBothSizes('told by MyInfo');
  await press('Next');
  await show(/^Payslip/);
  await press('Next');
  await accept();
  await press('Send application');
  await title("We can't say yes to this").waitFor();
  await lookAtBothSizes('declined');
  await press('Apply again');
  await press('Apply now');
  await tapRow(/^With MyInfo/);
  await tap(page.frameLocator('iframe').getByRole('link', { name: 'I agree' }));
  // This time the income stays as MyInfo told it. The same 10,000 is granted, and no document is
  // shown on the way.
  await fill({ 'The limit that you would like': '10,000' });
  await press('Next');
  await takeWay('Apply for a credit line');
  await tap(row(/^Credit Line.*Not sent yet/));
  await press('Go on with it');
  await giveCodeByMessage();
  await press('Next');
  await accept();
  await press('Send application');
  await title('Your credit line is ready').waitFor();
  await lookAtBothSizes('credit line booked');
  await press('Done');

  await takeWay('Apply for a credit line');
  // A customer gets one credit line, so the same way now ends in a notice instead of an
  // application.
  await title('You have a credit line').waitFor();
  await lookAtBothSizes('one is all');
  await press('Done');
  await takeWay('Apply for a credit card');
  await tapRow(/^A loan in instalments/);
  await title('Which loan do you want?').waitFor();
  await lookAtBothSizes('loans');
  await press('Back');
  await beginCard('Travel Card');
  await accept();
  // Accepting the terms isn't enough in this market: the question below must be answered, too.
  expect(await button('Send application').isDisabled()).toBe(true);
  await say('Do you earn money from growing or selling cannabis, or does your employer?', 'Yes');
  await lookAtBothSizes('a question that not all markets ask');
  await press('Send application');
  // After a Yes the page confirms only that the application has arrived, and promises no card.
  await title('We have your application').waitFor();
  expect(unexpected()).toEqual([]);
});
