/** What customers change about their cards in the legacy pages: the limit, the PIN, the account behind a debit card. */
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import type { UserId } from '#stand-ins/bank/books/people';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import {
  answer,
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  giveCodeInLegacyPage,
  look,
  openLegacyHome,
  page,
  press,
  read,
  row,
  sent,
  start,
  tap,
  title,
  type,
  wholeDocument,
  unexpected,
} from '../support/journey';

/**
 * Gets each test of the legacy pages to its service by the same road: a fresh start, the legacy
 * home, then the menu. The service is the text of the menu entry, so it has to match what the menu
 * shows.
 */
async function begin(customer: UserId, service: string): Promise<void> {
  await start({ customer });
  await openLegacyHome();
  await chooseInLegacyMenu(service);
}

/**
 * Looks straight into the bank's books, so that a test can compare what a page says with what the
 * bank holds.
 */
const books = (customer: UserId) => bank.customer(customer).books;

/**
 * Picks a day in the calendar that belongs to a field, by the full date on its button. It turns at
 * most one page, so the day must lie in the month shown or in the next one. The dialog has to be
 * awaited first, since isVisible() answers at once and would miss a calendar that is still
 * opening.
 */
async function chooseDay(label: string, day: string): Promise<void> {
  await tap(field(label));
  const wanted = button(showDay(day, 'D MMMM YYYY'));
  await dialog().waitFor();
  if (!(await wanted.isVisible())) await press('Next month');
  await tap(wanted);
}

it("raises a card's limit for some days", async () => {
  await begin('demo', 'Temporary Credit Limit Increase');
  const card = books('demo').accounts('card')[0];
  await row('Platinum Card').waitFor();
  await look('limit, cards');
  // The trouble is arranged before the tap, because the tap on the card is what asks the bank. It
  // strikes once: after OK the same tap succeeds.
  bank.trouble('TCLI', 'lost');
  await tap(row('Platinum Card'));
  await read('We got no answer.');
  await answer('OK');
  await tap(row('Platinum Card'));
  await fill({ 'New limit': '900000' });
  // Leaving the field brings up the complaint about the amount; 900000 is above the highest limit
  // of 450 000,00.
  await field('New limit').blur();
  await read('Please enter no more than 450 000,00.');
  // An amount may be written with a space and a comma. 350 000,5 has to reach the books as
  // 350000.50, which is checked at the end.
  await fill({ 'New limit': '350 000,5' });
  await chooseDay('First day', today());
  await chooseDay('Last day', addDays(today(), 10));
  await choose('Reason', 'Travel');
  await press('Read the terms and conditions');
  await look('limit, terms');
  await press('Back');
  await page.getByLabel('I accept the terms and conditions').check();
  await look('limit, request');
  await press('Continue');
  await look('limit, review');

  bank.trouble('TCLI', 'refusal');
  await press('Raise the limit');
  await read('We cannot do this for you at present.');
  // The refusal leaves the review open, so the request can be sent again from there. The double
  // click must not turn it into two raises.
  await button('Raise the limit').dblclick();
  await read('Your Platinum Card has a higher limit on these days.');
  await look('limit, raised');
  // The card was taken from the books before the raise and shows the new limit now, so the bank
  // changes this same object and does not put another in its place.
  expect(card?.limit.toFixed(2)).toBe('350000.50');

  await press('Done');
  await chooseInLegacyMenu('Temporary Credit Limit Increase');
  const [first, last] = [0, 10].map((days) => showDay(addDays(today(), days), 'D MMM YYYY'));
  await read(`Limit RUB 350 000,50 from ${first} to ${last}`);
  await look('limit, cards with a raise');
  // A raise that is already there rules out a second one: the card can still be tapped, but leads
  // to this message instead of the form.
  await tap(row('Platinum Card'));
  await read('The limit of this card has been raised already.');
  // The answer lost at the start leaves this browser error behind. The pattern lets it pass, and
  // anything else still fails the test.
  expect(unexpected(/ERR_INVALID_HTTP_RESPONSE/)).toEqual([]);
});

it('changes the PIN of a debit card, and that of a credit card after a code', async () => {
  await begin('demo', 'Reset ATM/Credit Card PIN');
  await row('Platinum Card').waitFor();
  await look('PIN, cards');
  await tap(row('Debit Card'));
  // Two things are wrong here: 1111 is not the current PIN, and the new ones differ in their last
  // digit. The difference is told on leaving the field, the wrong PIN only once the form is sent.
  await fill({ 'Current PIN': '1111', 'New PIN': '7305', 'New PIN again': '7306' });
  await field('New PIN again').blur();
  await read('The two new PINs differ.');
  await look('PIN, different');
  await fill({ 'New PIN again': '7305' });
  // Enter in the last field sends the form, just as the button does further down.
  await field('New PIN again').press('Enter');
  await read('That is not your current PIN.');
  await look('PIN, refused');
  // A refused attempt must not leave the new PIN anywhere in the document, neither in a field nor
  // in a message.
  expect(await wholeDocument()).not.toContain('7305');
  await fill({ 'Current PIN': '4826', 'New PIN': '7305', 'New PIN again': '7305' });
  await press('Change PIN');
  await read('From now on, use your new PIN with your Debit Card');
  await look('PIN, changed');
  expect(books('demo').debitCards[0]?.pin).toBe('7305');

  await press('Done');
  await chooseInLegacyMenu('Reset ATM/Credit Card PIN');
  await title('Reset ATM/Credit Card PIN').waitFor();
  await tap(row('Platinum Card'));
  // For a credit card no current PIN is filled in; a one-time code takes its place. The PIN has
  // six digits here, against four for the debit card.
  await fill({ 'New PIN': '905172', 'New PIN again': '905172' });
  await press('Change PIN');
  await giveCodeInLegacyPage();
  await read('From now on, use your new PIN with your Platinum Card');
  expect(books('demo').accounts('card')[0]?.pin).toBe('905172');
  expect(await wholeDocument()).not.toContain('905172');
  expect(complaints).toEqual([]);
});

it('lets a debit card draw on another account after a code', async () => {
  await begin('demo-services', 'Debit Card Linkage');
  const [card] = books('demo-services').debitCards;
  await row('Household Account').waitFor();
  await look('linkage, cards');
  // A choice is made for one card and dropped with Back, so that the next card can show it has not
  // taken the choice over.
  await tap(row('Draws on Household Account'));
  await page.getByRole('radio', { name: 'Savings Account' }).check();
  await press('Back');
  await tap(row('Draws on Everyday Account'));
  // It begins at the account that this card has.
  expect(await page.getByRole('radio', { name: 'Everyday Account' }).isChecked()).toBe(true);
  await page.getByRole('radio', { name: 'US Dollar Account' }).check();
  await page.getByRole('radio', { name: 'Everyday Account' }).check();
  // After a detour the choice is back at the account the card draws on already. That would change
  // nothing, so Continue is disabled.
  expect(await button('Continue').isDisabled()).toBe(true);
  await page.getByRole('radio', { name: 'Savings Account' }).check();
  await look('linkage, accounts');
  bank.trouble('cardLinkageVerification', 'lost');
  await press('Continue');
  await read('We got no answer.');
  await answer('OK');
  await press('Continue');
  await look('linkage, review');
  await press('Link');
  await giveCodeInLegacyPage();
  await read('comes from your Savings Account');
  await look('linkage, linked');
  expect([card?.account.name, unexpected(/ERR_INVALID_HTTP_RESPONSE/)]).toEqual(['Savings Account', []]);
  await press('Done');

  // Of a lost answer he is told, and finds the truth where he is sent.
  await chooseInLegacyMenu('Debit Card Linkage');
  await tap(row('Draws on Savings Account'));
  await page.getByRole('radio', { name: 'Household Account' }).check();
  await press('Continue');
  await press('Link');
  // The code is typed here without the helper that the first linking used, which leaves room to
  // arrange the loss between the code and the Continue that sends it.
  await type({ 'Enter One-Time Password': codeByMessage });
  bank.trouble('cardLinkageConfirmation', 'lost');
  await press('Continue');
  await read("We don't know whether this went through");
  await press('Ok');
  await read('Hello, ');
  await chooseInLegacyMenu('Debit Card Linkage');
  // Two cards draw on the Household Account now: the one that did from the start and the one just
  // moved. The bank has therefore done what the lost answer did not tell.
  await expect.poll(() => page.getByRole('button', { name: 'Draws on Household Account' }).count()).toBe(2);
  // The count runs over both linkings, so a request more or fewer in either of them shows up here.
  expect(sent('linkageConfirmation')).toBe(4);
});
