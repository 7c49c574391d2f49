/*
 * Leads customers through the dashboard of their cards: what they can spend, activation, PIN,
 * locking, offers, and the drawer that one market has. Each test starts a session of its own,
 * opens the dashboard directly or by way of the legacy pages, and acts on it as a customer would.
 * Some then compare the page with the bank's books, others end on the list of complaints. A
 * trouble must be set before the press that sends the request, and a code can be given only after
 * the press that asks for it.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  openLegacyHome,
  openScreen,
  page,
  press,
  read,
  start,
  tapRow,
  title,
  turnTo,
} from '../support/journey';

const home = 'postlogin/dashboard/dashboard_101';

/** On the keypad. */
async function typePin(pin: string): Promise<void> {
  // One press for each digit, in order. Without exact, '1' would also fit any button whose name
  // merely contains it.
  for (const digit of pin) await dialog().getByRole('button', { name: digit, exact: true }).click();
}

it('shows what can be spent with each card, in each of its currencies', async () => {
  await start({ signedOn: true });
  await openScreen(home);
  await read('RUB 271 569,80');
  await lookAtBothSizes('the cards');

  await press('Show in USD');
  await tapRow('Available credit');
  await read('USD 3 000,00', dialog());
  await look('what can be spent');
  await answer('Close');
  await press('Show Cashback Card');
  // The change to USD belongs to the first card alone: this one still shows its amount in RUB.
  await read('RUB 97 025,00');

  await press('All your accounts');
  await read('Everyday Account');
  await press('Back');
  // Back must return to the card that was in view, not to the first one.
  await read('RUB 97 025,00');
  expect(complaints).toEqual([]);
});

it('keeps all in sight for who has letters twice as large, from the moment he chooses them', async () => {
  await start({ signedOn: true });
  await openScreen(home);
  await read('RUB -4 300,00');
  await page.addStyleTag({ content: 'html { font-size: 200% !important; }' });
  // The letters grow while the page is already open, so it has to notice by itself. It is enough
  // that this element is in the document, as Playwright would otherwise wait until it can be seen.
  await page.locator('#custom-scale-sheet').waitFor({ state: 'attached' });
  const edges = ['Show in USD', 'Manage'].map((name) => button(name));
  // The right edge of each has to lie within the window: in one 390 pixels wide, an edge at 402
  // would fail. This is polled because the layout may take a moment to settle.
  for (const target of [...edges, page.getByText('RUB -4 300,00')])
    await expect
      .poll(() => target.first().evaluate((one) => one.getBoundingClientRect().right <= innerWidth))
      .toBe(true);
  await look('large letters');
});

it('activates a card, gives it a PIN, locks it and unlocks it', async () => {
  await start({ customer: 'demo-cards' });
  // The second card in the order of the books, read again on each call so that its status and PIN
  // are current.
  const card = () => bank.customer('demo-cards').books.accounts('card')[1];
  await openScreen(home);
  await press('Show Travel Card');
  await look('a new card');
  await press('Activate now');
  await button('Activate card').waitFor();
  await look('about to activate');
  await press('Activate card');
  await giveCodeByMessage();
  await heading('Your card is ready').waitFor();
  await look('activated');
  expect(card()?.status).toBe('active');

  await press('Choose a PIN');
  await typePin('1234');
  await heading('Enter it again').waitFor();
  await typePin('1234');
  await giveCodeByMessage();
  // The bank turns the PIN down only after the code, so both entries and the code have to be given
  // again for the better one.
  await read('This PIN is easy to guess');
  await look('a weak PIN');
  await typePin('4826');
  await heading('Enter it again').waitFor();
  await typePin('4826');
  await giveCodeByMessage();
  await heading('Your new PIN is set').waitFor();
  await page.keyboard.press('Escape');
  expect(card()?.pin).toBe('4826');

  await press('Lock');
  bank.trouble('cards/lock', 'lost');
  await press('Lock card');
  await giveCodeByMessage();
  await read("We don't know whether your card has changed");
  await look('nobody knows');
  await page.keyboard.press('Escape');
  // The answer was lost but the card was locked all the same, so the page now offers to unlock it.
  await press('Unlock');
  await button('Unlock card').dblclick();
  await giveCodeByMessage();
  await heading('Your card is unlocked').waitFor();
  expect(card()?.status).toBe('active');
  await answer('Done');
  await press('Lock');
  await press('Lock card');
  await giveCodeByMessage();
  await heading('Your card is locked').waitFor();
  await answer('Done');
  // The button that has led there is gone, and the focus goes to the one in its place.
  await expect.poll(() => page.locator(':focus').textContent()).toContain('Replace');
});

it('offers a loan behind the last card, and on each card, and leads to it', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  // The string is run in the page as it stands. With void its result is dropped, so Playwright has
  // no value to wait for or bring back.
  await page.evaluate('void KT.getR47Flow().r47FlowV2()');
  await read('RUB 271 569,80');
  await press('Show your loan offer');
  await read('Borrow up to');
  await look('a loan');
  await press('Show Cashback Card');
  await tapRow('Cash from your Cashback Card');
  await read(/^Borrow up to .* on your Cashback Card/);
  await press('Back');
  await read('Available credit');
  await look('back from the loan');

  // Nobody borrows on a card that is locked.
  await press('Show Platinum Card');
  await press('Lock');
  await press('Lock card');
  await giveCodeByMessage();
  await answer('Done');
  await press('Show your loan offer');
  // With the Platinum Card locked, the offer leads to the amount of the Cashback Card instead.
  await read('RUB 97 025,00');
  expect(complaints).toEqual([]);
});

it('asks for a consent once, and reminds of the credit line that the bank would give', async () => {
  await start({ signedOn: true });
  await openScreen(home);
  await tapRow('Offers that suit you');
  await press('Yes, I agree');
  await read('Thank you.');
  await press('Done');
  await page.getByRole('button', { name: 'Offers that suit you' }).waitFor({ state: 'hidden' });
  // High enough for the picture to take in the page without scrolling. The usual height is set
  // again before the test goes on.
  await page.setViewportSize({ width: 390, height: 2800 });
  await look('the whole page');

  await page.setViewportSize({ width: 390, height: 844 });
  await tapRow('Apply for another card');
  await tapRow(/^A credit line/);
  await title('A credit line').waitFor();
  await press('Apply now');
  // Opening the dashboard right after the press could leave the page before the application has
  // begun, and the reminder expected below depends on that.
  await title('A credit line').waitFor({ state: 'hidden' });
  await openScreen(home);
  await tapRow(/^A credit line of your own.*up to RUB/);
  await title('A credit line').waitFor();
});

it('has transactions, statements and instalments in a drawer over the cards, where the market wants that', async () => {
  await start({ market: 'MY', signedOn: true });
  await openScreen(home);
  await button('Show more').waitFor();
  await read('Available credit');
  await look('the drawer');
  const isUp = () => page.evaluate(() => scrollY > 0);

  // Let go too early, it falls shut.
  await page.evaluate(() => scrollTo(0, 200));
  await expect.poll(isUp).toBe(false);
  // 200 pixels weren't enough to keep the drawer open and 300 are, so the point where it stays
  // open lies between them.
  await page.evaluate(() => scrollTo(0, 300));
  await button('Back to your cards').waitFor();
  await read('Juniper Coffee');
  await fill({ 'Search transactions': 'oakline' });
  // A single digit: the search must leave fewer than ten transactions.
  await read(/^\d found$/);
  await look('the open drawer');
  await turnTo('Statements');
  await read('Minimum payment');
  await turnTo('Instalments');
  await press('Pay more in instalments');
  await title('Pay in instalments').waitFor();
  await press('Back');
  // Coming back from the instalments, the customer must find the drawer still open.
  await button('Back to your cards').waitFor();

  // Scrolling to the top closes the drawer by hand, so that the two buttons can be tried from the
  // start: one opens it, the other closes it.
  await page.evaluate(() => scrollTo(0, 0));
  await press('Show more');
  await press('Back to your cards');
  await expect.poll(isUp).toBe(false);
  expect(complaints).toEqual([]);
});
