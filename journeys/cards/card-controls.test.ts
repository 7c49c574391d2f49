/** What a customer sees and settles of one card. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  homeSheet,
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
  wholeDocument,
} from '../support/journey';

it('shows the number of a card after a step-up, and lets its holder lock it', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [card] = books.debitCards;
  // Puts a space after each group of four digits that has another digit behind it, so
  // 1234567812345678 becomes '1234 5678 1234 5678' with none at the end. The page shows the number
  // in this form, and the search for it after hiding uses the same.
  const number = card?.number.replace(/\d{4}(?=\d)/g, '$& ') ?? '';
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row('Card details'));
  await title('Card details').waitFor();
  await look('a debit card');

  await tap(row(/^Show the card number/));
  await heading('Enter your one-time code').waitFor();
  // Closing the question for the code shows nothing, and the way to the number has to be taken
  // again from the row.
  await page.keyboard.press('Escape');
  await tap(row(/^Show the card number/));
  await giveCodeByMessage();
  await read(number);
  await read('On the back of the card');
  await look('its number');
  await press('Show the security code, too');
  await title('Is the card in your hands?').waitFor();
  await read('on the back of your card');
  await fill({ 'Security code': '321' });
  await press('Show the code again');
  await read('This is not the code on your card.');
  await look('a wrong code');
  await fill({ 'Security code': '123' });
  // '321' is turned down and '123' accepted, which lets the page show the code together with the
  // number from then on.
  await press('Show the code again');
  await read('You see the security code with the card number again.');
  await tap(row(/^Show the card number/));
  await giveCodeByMessage();
  // Looked for in the dialog only, as these digits could stand elsewhere on the page. The button
  // that offers the code must be gone, since the wish is already fulfilled.
  await read('123', dialog());
  expect(await button('Show the security code, too').count()).toBe(0);
  await press('Hide the card number');
  await dialog().waitFor({ state: 'detached' });
  // Asked repeatedly, because the number may leave the document a little later than the dialog
  // does.
  await expect.poll(wholeDocument).not.toContain(number);

  await tap(row('Lock this card'));
  await read('Nobody can pay with it');
  await look('to lock it');
  bank.trouble('cards/lockDebitCard', 'refusal');
  await press('Lock the card');
  await giveCodeByMessage();
  await title("We couldn't lock the card").waitFor();
  await look('not locked');
  await answer('Close');
  // A refusal must leave the card as it was, in the books as well as on the page.
  expect(card?.status).toBe('active');
  await tap(row('Lock this card'));
  await button('Lock the card').dblclick();
  await giveCodeByMessage();
  await title('The card is locked').waitFor();
  await look('locked');
  expect(card?.status).toBe('locked');
  // One request was refused and one came from the double click. A third would mean that both
  // clicks were sent.
  expect(sent('lockDebitCard')).toBe(2);
  await press('Done');

  // Stands before the cut below and so covers only what has happened up to here.
  expect(unexpected()).toEqual([]);

  await tap(row('Unlock this card'));
  bank.trouble('cards/unlockDebitCard', 'cut');
  await press('Unlock the card');
  await press('Yes, go on');
  // The answer is cut off, so the page asks the customer to look again instead of claiming
  // anything. The unlocking itself went through: the row offers to lock the card, and the books
  // call it active.
  await read('Please look at this card again');
  await answer();
  await row('Lock this card').waitFor();
  expect(card?.status).toBe('active');
});

it('settles use abroad, the shops that have a card on file, and those that it trusts', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [card] = books.debitCards;
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row('Card details'));

  bank.trouble('cards/overseasLock', 'refusal');
  await tap(row('Lock abroad'));
  // The first attempt to open the page is refused, and trying again must be enough to get there.
  await press('Try again');
  await title('Lock abroad').waitFor();
  // No period has been chosen yet.
  expect(await button('Lock use abroad').isDisabled()).toBe(true);
  await tap(row('For a week'));
  await look('use abroad');
  await tap(page.getByText('By date'));
  await look('use abroad by date');
  await page.setViewportSize({ width: 320, height: 844 });
  // Both pickers are confirmed as they open, without choosing a day, so both days are today. That
  // is the period of a single day that the books are expected to hold.
  for (const label of ['First day', 'Last day']) {
    await tap(page.getByText(label).first());
    await answer('Done');
  }
  await press('Lock use abroad');
  await giveCodeByMessage();
  await title('Use abroad is locked').waitFor();
  await look('locked abroad');
  expect(card?.lockedAbroad).toEqual({ from: today(), to: today() });
  await press('Done');
  await press('Change the days');
  // The page opens with the days that are already in force. With nothing changed, there is nothing
  // to send.
  expect(await button('Lock use abroad').isDisabled()).toBe(true);
  await tap(page.getByText('By time'));
  await tap(row('For a week'));
  await look('other days abroad');
  bank.trouble('cards/lockOverseas', 'refusal');
  await press('Lock use abroad');
  await giveCodeByMessage();
  await title('Nothing has changed').waitFor();
  // After the refusal the chosen week must still be there, because the button is pressed again
  // without choosing anew.
  await answer('Done');
  await press('Lock use abroad');
  await giveCodeByMessage();
  await title('Use abroad is locked').waitFor();
  // The week counts today as its first day, so it ends six days later and not seven.
  expect(card?.lockedAbroad).toEqual({ from: today(), to: addDays(today(), 6) });
  await press('Done');
  await press('Allow use abroad again');
  await giveCodeByMessage();
  await title('Use abroad is allowed').waitFor();
  await look('allowed abroad');
  expect(card?.lockedAbroad).toBeUndefined();
  await press('Skip');
  await press('Back');

  await tap(row('Shops that have this card on file'));
  await title('Shops with your card on file').waitFor();
  await look('shops with the card on file');
  const shop = row(/Allowed$/);
  await tap(shop);
  await look('to stop a shop');
  await press('Stop the shop');
  await giveCodeByMessage();
  await read('Stopped');
  await press('Back');
  await press('Back');

  // A reply without the list must be told apart from an empty list, or the customer would believe
  // that he trusts no shop.
  bank.trouble('viewAndDeleteTrustedMerchant/viewMerchantList', 'bare');
  await tap(row('Shops that you trust'));
  await title("We can't show these shops now").waitFor();
  await press('Try again');
  await title('Shops that you trust').waitFor();
  await look('trusted shops');
  await page.getByPlaceholder('Search').fill('grocer');
  await row('Metro Transit').waitFor({ state: 'detached' });
  // The bare reply, the second try and the search make three requests. The count is polled because
  // the search may be sent with some delay after the typing.
  await expect.poll(() => sent('viewAndDeleteTrustedMerchant/viewMerchantList')).toBe(3);
  await tap(row('Corner Grocer'));
  await read('From then on you confirm each payment there.');
  await look('to remove a shop');
  await press('Remove the shop');
  // The shop must leave the list that is on the screen, without the page being opened again.
  await row('Corner Grocer').waitFor({ state: 'detached' });
  await look('a shop less');
  expect(unexpected()).toEqual([]);
});

it('shows the agreement on a credit card, and introduces new cards once', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [account] = books.accounts('current');
  // Gives the customer a debit card that is still to be activated, for the second half of the
  // test. It is issued before the page opens, so that the list has it from the start.
  if (account) books.issueDebitCard({ account });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Platinum Card/));
  await tap(row(/^Card number and agreement/));
  await title('Card details').waitFor();
  await look('a credit card');
  await tap(row(/^Show the card number/));
  await giveCodeByMessage();
  await read('123');
  await press('Hide the card number');
  await tap(row('Credit agreement'));
  await look('its agreement');
  await answer('Close');
  await tap(row('Card settings'));
  await read('Contactless');
  await press('Back');
  bank.trouble('fraudAnalysis/inquire', 'refusal');
  // Both taps together may ask for one code only, and they are counted below.
  await row("Add to your phone's wallet").dblclick();
  await giveCodeByMessage();
  await title('Your card is not in the wallet').waitFor();
  // That of the number, and one for both taps.
  expect(sent('interdiction/start')).toBe(2);
  await answer('Close');
  await tap(row("Add to your phone's wallet"));
  await giveCodeByMessage();
  // Looked for within the dialog, because 'Add' also fits a part of "Add to your phone's wallet"
  // in the row behind it.
  await tap(page.getByRole('dialog', { name: 'Add to wallet' }).getByRole('button', { name: 'Add' }));
  await read('Your card is in the wallet now.');
  await row("Add to your phone's wallet").waitFor({ state: 'detached' });
  await tap(row('Report lost or stolen'));
  await press('Continue');
  await press('Block now');
  await press('Done');
  await read('Blocked');
  // A card that was reported lost offers a new piece of plastic.
  await row(/^Issue plastic/).waitFor();
  await look('a lost credit card');
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card.*To be activated/));
  await tap(row('Card details'));
  await title('Your new card is on its way').waitFor();
  await look('a new card');
  await press('Data privacy terms');
  // The terms open on top of the introduction, so two dialogs can be there at once, and the last
  // in the document is the one meant.
  await read('Data privacy terms', page.getByRole('dialog').last());
  await look('its terms');
  await answer('Close');
  await press('Skip for now');
  await row('Activate this card').waitFor();
  await press('Back');
  await tap(row('Card details'));
  // The row is awaited first because count() answers at once: a zero taken before the page has
  // settled would prove nothing. Once skipped, the introduction must not come back for this card.
  await row('Activate this card').waitFor();
  expect(await dialog().count()).toBe(0);

  await takeWay('Cards and accounts');
  await tap(row(/^Travel Card.*To be activated/));
  // Having skipped it for the debit card doesn't count for another one: this card is introduced as
  // well.
  await title('Your new card is on its way').waitFor();
  await lookAtBothSizes('a new credit card');
  await press('Activate the card');
  await title('Is the card in your hands?').waitFor();
  await look('to activate it');
  bank.trouble('cards/activate', 'refusal');
  await press('Activate the card');
  await giveCodeByMessage();
  await title("We couldn't activate your card").waitFor();
  await answer('Close');
  // After the refusal the introduction isn't needed again, as the row on the page leads to the
  // same question.
  await tap(row('Activate this card'));
  await press('Activate the card');
  await giveCodeByMessage();
  await read('Your card is active.');
  await row(/^Show the card number/).waitFor();
  await look('a credit card that has become active');
  await press('Back');
  await title('Cards and accounts').waitFor();
  // The list was first loaded before the activation and must not go on showing the old state.
  await row(/^Travel Card.*To be activated/).waitFor({ state: 'detached' });
  await tap(row(/^Travel Card/));
  await tap(row(/^Card number and agreement/));
  await tap(row('Choose a PIN'));
  await field('New PIN').waitFor();
  // Only the way there and back is tried here, and no PIN is set.
  await press('Back');
  await title('Card details').waitFor();
  expect(books.accounts('card').find(({ name }) => name === 'Travel Card')?.status).toBe('active');
  await row(/^Increase credit limit/).waitFor();
  await tap(row('Give somebody else a card'));
  await homeSheet().waitFor();
  expect(unexpected()).toEqual([]);
});
