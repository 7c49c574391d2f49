/** Debit cards that have come by post are taken into use, each with a PIN of the customer's own. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  field,
  fill,
  giveCodeByMessage,
  heading,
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
  troublePhone,
  unexpected,
  wholeDocument,
} from '../support/journey';
import { findInMemory } from '../support/memory';

/** Where the market doesn't ask for the security code. */
async function proveDate(): Promise<void> {
  // This is the date the bank has for these cards; the journey for SG first tries 07/29 and is
  // turned away.
  await fill({ 'Expiry date (MM/YY)': '08/29' });
  await press('Continue');
}

/**
 * Leaves out the customer's first debit card. It reads the books at every call, so a status or PIN
 * seen through it is the present one.
 */
const newCards = () => bank.customer('demo-new-debit').books.debitCards.slice(1);

it('activates a card by its security code, with a PIN that is not easy to guess', async () => {
  await start({ customer: 'demo-new-debit' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Card details'));
  await press('Activate the card');
  await title('Activate debit card').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Security code': '321' });
  await press('Continue');
  await read('This is not the code on your card.');
  // A wrong code is wiped, so the next attempt starts from an empty field.
  expect(await field('Security code').inputValue()).toBe('');
  await look('a wrong code');
  await fill({ 'Security code': '123' });
  // The Enter key has to send the form just as Continue does.
  await field('Security code').press('Enter');

  await title('Choose a PIN').waitFor();
  await fill({ 'New PIN': '1234', 'New PIN again': '1235' });
  // Moves the focus out of the second field, after which the difference between 1234 and 1235 is
  // told.
  await field('New PIN').focus();
  await read('The two PINs differ.');
  await look('two PINs');
  // Two equal PINs satisfy the form, even easy ones. It is the bank that turns 1234 down, and only
  // after the one-time code.
  await fill({ 'New PIN again': '1234' });
  await press('Continue');
  await look('review');
  await press('Activate the card');
  await heading('Enter your one-time code').waitFor();
  // Dismissing the code must leave the review usable, so that the activation can be started again
  // from there.
  await page.keyboard.press('Escape');
  await press('Activate the card');
  await giveCodeByMessage();
  await read('This PIN is easy to guess.');
  await look('another PIN, please');
  // The code was right, yet a refused PIN must leave the card as it was.
  expect(newCards()[0]?.status).toBe('inactive');
  await press('Choose another PIN');
  await title('Choose a PIN').waitFor();
  // Both fields come back empty, so the refused PIN can't be sent again by merely pressing on.
  expect(await button('Continue').isDisabled()).toBe(true);

  await fill({ 'New PIN': '7391', 'New PIN again': '7391' });
  await press('Continue');
  await button('Activate the card').waitFor();
  // Leaves at the review, with a PIN chosen but not sent, to see what stays behind. Nothing of the
  // shape searched for below may remain in memory.
  await takeWay('Cards and accounts');
  await title('Cards and accounts').waitFor();
  expect(await findInMemory(/,a[\w+/]{200}/)).toEqual([]);

  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Card details'));
  await tap(row('Activate this card'));
  await fill({ 'Security code': '123' });
  await press('Continue');
  await page.setViewportSize({ width: 320, height: 844 });
  await fill({ 'New PIN': '7391', 'New PIN again': '7391' });
  await press('Continue');
  await look('review on a small phone');
  // The review may say that a PIN was chosen but must not carry its digits anywhere in the
  // document, visible or not.
  expect(await wholeDocument()).not.toContain('7391');
  await button('Activate the card').dblclick();
  await giveCodeByMessage();
  await title('Successfully activated for local use').waitFor();
  await look('active');
  // Matching against an array also checks its length, so this customer has exactly one new card.
  expect(newCards()).toMatchObject([{ status: 'active', pin: '7391' }]);
  await press('Done');
  await title('Card details').waitFor();
  await row('Lock this card').waitFor();

  // With its only new card active, the same way now ends at a page that says so.
  await takeWay('Activate a debit card');
  await title('No debit cards to activate').waitFor();
  await look('nothing to activate');
  expect(unexpected(/REFUSED|WEAK_PIN/)).toEqual([]);
});

it("takes the PIN from the phone's secure keyboard, where the market has one", async () => {
  await start({ market: 'SG', customer: 'demo-new-debit' });
  const { books } = bank.customer('demo-new-debit');
  // One more card for each current account, so that the customer has to say which one has arrived.
  for (const account of books.accounts('current')) books.issueDebitCard({ account });
  // Set before the app opens, so that the rule is in force from the start.
  await changeContainerRules({ featureRules: { isCFCAKeyboardEnabled: true } });
  await open();
  await takeWay('Activate a debit card');
  await title('Which card has arrived?').waitFor();
  await look('cards to activate');
  // The rows begin alike, so the last four digits of the number pick the card.
  await tap(row(newCards()[0]?.number.slice(-4) ?? ''));
  await press('Continue');
  await read('Please type the month and the year');
  await fill({ 'Expiry date (MM/YY)': '07/29' });
  await press('Continue');
  await read('This is not the date on your card.');
  await look('another date');
  await proveDate();

  // Types into the phone's keyboard, closes it with Enter and goes on in the page. The page gets
  // no digits through a field of its own, so the picture is named after their number.
  const typeOnPhone = async (pin: string) => {
    await page.getByLabel('PIN', { exact: true }).fill(pin);
    await page.keyboard.press('Enter');
    await look(`after ${pin.length} digits on the phone`);
    await press('Continue');
  };
  await read("Type the new PIN on your phone's secure keyboard");
  // Two digits are too few, and the step has to be done again from its beginning.
  await typeOnPhone('73');
  await read('This PIN was not complete.');
  // The keyboard may be opened again before going on. What was typed last replaces the rest: 7391
  // is activated in the end, not 7319.
  await page.getByLabel('PIN', { exact: true }).fill('7319');
  await page.keyboard.press('Enter');
  await press('Open the keyboard');
  await typeOnPhone('7391');
  await read('Now type the same PIN once more');
  await typeOnPhone('7391');
  await press('Activate the card');
  await giveCodeByMessage();
  await title('Successfully activated for local use').waitFor();
  expect(newCards()[0]).toMatchObject({ status: 'active', pin: '7391' });
  await press('Done');
  await title('Card details').waitFor();

  await takeWay('Activate a debit card');
  await tap(row(/^Debit Card/));
  await proveDate();
  await title('Choose a PIN').waitFor();
  // A reload in the middle forgets the card and the proof, so the journey goes back to the choice
  // of a card instead of on to the PIN.
  await page.reload();
  await title('Which card has arrived?').waitFor();
  await tap(row(/^Debit Card/));
  await title('Activate debit card').waitFor();
  // If the phone can't open its keyboard, the page offers its own two PIN fields, which the next
  // step fills.
  await troublePhone('createCFCAKeyboard');
  await proveDate();
  await fill({ 'New PIN': '8246', 'New PIN again': '8246' });
  await press('Continue');
  await press('Activate the card');
  await heading('Enter your one-time code').waitFor();
  // The activation takes effect but its answer is lost, so the customer is led to his cards, where
  // he can see how they stand. The books below show the card active with the new PIN.
  bank.trouble('debit_cardactivation/ktro_crda_landingPage', 'lost');
  await giveCodeByMessage();
  await answer('OK');
  await title('Cards and accounts').waitFor();
  // Looks the card up by its PIN, as its place in the list doesn't matter, and checks that just
  // one has it.
  expect(newCards().filter(({ pin }) => pin === '8246')).toMatchObject([{ status: 'active' }]);
  // Here the cards were proved by their date, so the check of the security code must not have been
  // called.
  expect(sent('verifyCvv')).toBe(0);
});

it('knows an ATM card by its number, and lets it pay from another account', async () => {
  await start({ market: 'TW', customer: 'demo-new-debit' });
  const { taxNumber, letters } = bank.customer('demo-new-debit');
  // Taken once and kept: the bank changes this same object, so its status can be checked at the
  // end.
  const [card] = newCards();
  const confirmation = 'tw_card_activation/ktro_mcActivation_confirm';
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Activate this card'));
  await title('Activate Your ATM Card').waitFor();
  await fill({ 'Card number': '5000 1234 5678 9012' });
  await press('Continue');
  await read("These details don't match our records.");
  await fill({ 'Card number': card?.number ?? '' });
  await press('Continue');
  await title('Choose an account').waitFor();
  await look('accounts');
  await tap(row(/^Another account/));
  await tap(row(/^Everyday Account/));
  await read('Your card can be used as soon as you have activated it.');
  // The number was typed in full two steps before, but the review must not hold all of it.
  expect(await wholeDocument()).not.toContain(card?.number);
  await lookAtBothSizes('review of an ATM card');
  // The refusal comes after the one-time code. It ends in a page of its own, from which everything
  // is entered anew.
  bank.trouble(confirmation, 'refusal');
  await press('Activate the card');
  await giveCodeByMessage();
  await title('Your card is not active').waitFor();
  await press('Begin again');

  // Moving this switch makes the ID number necessary, so the card number alone no longer lets him
  // go on. In the end the bank posts the PIN.
  await tap(page.getByRole('switch', { name: 'I have the PIN, too' }));
  await fill({ 'Card number': card?.number ?? '' });
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'National ID number': `a12${taxNumber}` });
  await lookAtBothSizes('the card and its holder');
  await press('Continue');
  // A first choice can be changed: Pocket Account is taken, the list is opened again, and the card
  // must end up with Everyday Account.
  await tap(row(/^Pocket Account/));
  await press('Collapse');
  await tap(row(/^Another account/));
  await tap(row(/^Everyday Account/));
  await button('Activate the card').dblclick();
  await giveCodeByMessage();
  await title('Your card is active').waitFor();
  await read(/We send you its PIN once more/);
  await look('an active ATM card');
  // Exactly one letter, although the button was clicked twice.
  expect(letters).toMatchObject([{ code: 'PIN_BY_POST' }]);
  expect(card).toMatchObject({ status: 'active', account: { name: 'Everyday Account' } });
  await press('Done');
  await row('Lock this card').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});
