/** The first legacy page of a signed-on customer: his accounts, and all that he is told around them. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  changeRules,
  chooseInLegacyMenu,
  complaints,
  dialog,
  heading,
  look,
  openLedger,
  openLegacyHome,
  openLegacySignOn,
  page,
  press,
  read,
  row,
  signOffInLegacyMenu,
  signOn,
  start,
  tap,
  type,
} from '../support/journey';

// Shows what the legacy home page tells a customer and where it leads: accounts and their states,
// alerts, dialogs after the sign-on, and ways to the details and the cards. Some tests begin
// already signed on, others sign on through the legacy page itself, because what follows the
// sign-on is what they look at. Rules and books are set before the page that reads them opens.
// Each test ends by checking that `complaints` is empty.
it('activates a sleeping card, and says why a blocked account has no details', async () => {
  await start({ customer: 'demo-services' });
  await openLegacyHome();
  await look('summary');
  await press('Close the hint');
  await tap(row('Pension Account'));
  await read('This account is blocked.');
  await look('blocked account');

  // The refusal strikes the first press only. Its dialog has to be answered before the card can be
  // activated on the second.
  bank.trouble('accountActivation', 'refusal');
  await press('Activate card');
  await read('We cannot do this for you at present.', dialog());
  await answer();
  await press('Activate card');
  await type({ 'Enter One-Time Password': '246810' });
  await press('Continue');
  await heading('Card activated').waitFor();
  await look('card activated');
  // Asks the books and not the screen: after the activation no card of this customer may still be
  // dormant.
  expect(
    bank
      .customer('demo-services')
      .books.accounts('card')
      .map(({ status }) => status),
  ).not.toContain('dormant');
  await press('Done');
  await read('Hello, Avery Quill');
  // The alert must be gone before the width is measured. A ratio of 2 then means two alerts, each
  // as wide as the frame, side by side.
  await button('Activate card').waitFor({ state: 'detached' });
  // One alert at a time.
  expect(
    await page.locator('#as-alert-frame').evaluate((frame) => frame.scrollWidth / frame.clientWidth),
  ).toBe(2);
  expect(complaints).toEqual([]);
});

it('leads to the details of an account and to push alerts, and back', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await openLedger('Platinum Card');
  await heading('Platinum Card').first().waitFor();
  await press('I see');
  await press('Quick tasks');
  await press('Travel notices');
  await press('Add a trip');
  // The card is chosen already.
  await read('Kim Harper');
  // One Back for the new trip and one for the travel notices; the details of the card must still
  // be beneath them.
  await press('Back');
  await press('Back');
  await heading('Platinum Card').first().waitFor();
  await press('Back');
  await press('Choose alerts');
  await heading('Name this phone').waitFor();
  await press('Back');
  await read('Hello, Robin Sample');
  expect(complaints).toEqual([]);
});

it('leads a customer who has signed on here to his cards in the container', async () => {
  await start();
  // Rules are texts, so it is 'false' and not a boolean, and they are changed before the sign-on
  // page opens.
  await changeRules({ isTouchIDEligible: 'false' });
  await openLegacySignOn();
  await signOn();
  await read('Hello, Robin Sample');
  await tap(row('Cashback Card'));
  await read('RUB 97 025,00');
  // Calls the page's own function for the way home, so that the same cards can then be reached a
  // second time, through the menu.
  await page.evaluate('KT.globalNav.HomeIconClick()');
  await read('Hello, Robin Sample');
  await chooseInLegacyMenu('Your cards');
  await read('RUB 97 025,00');
  expect(complaints).toEqual([]);
});

it('fits a long balance into a small phone, and tells whom to call and what balances mean', async () => {
  await start({ signedOn: true, phone: { viewport: { width: 320, height: 640 } } });
  const { books } = bank.customer();
  const [everyday] = books.accounts('current');
  // Posted before the home page opens, so its first balance is already the long one. The amount is
  // a text because a JavaScript number can't hold 98765432109876543.54 exactly.
  if (everyday)
    books.post({
      from: 'Sale of a house',
      to: everyday,
      amount: '98765432109876543.54',
      description: 'Sale',
    });
  await openLegacyHome();
  // On one line, in smaller digits.
  const amount = page.locator('.as-amt-ctnt').first();
  // The height as laid out tells whether the amount wraps: a second line would make the block
  // taller than the limit.
  expect(await amount.evaluate((block: HTMLElement) => block.offsetHeight)).toBeLessThanOrEqual(33);
  await look('small');
  await press('Contact us');
  await read('Accounts and cards');
  await look('contacts');
  await press('Close');
  await press('About these balances');
  await look('about balances');
  await press('Close');
  await press('Close the notes');
  // Closing the notes must not lose them for good: this button has to be there afterwards.
  await press('For your attention');
  expect(complaints).toEqual([]);
});

it('asks and tells one thing at a time after the sign-on', async () => {
  await start();
  await changeRules({ isOptUpgradeRequired: 'true', isTouchIDEligible: 'false' });
  await openLegacySignOn();
  await signOn('demo-accounts');
  // The message about the systems is looked for only after this dialog is answered, which fixes
  // their order.
  await dialog().getByText('A new version is ready').waitFor();
  await look('new version');
  await answer('Not now');
  await dialog().getByText('We look after our systems').waitFor();
  await look('message');
  await answer('OK');
  // Signs the same customer on again in the same page. This time no dialog is answered before the
  // greeting is read.
  await signOffInLegacyMenu();
  await signOn('demo-accounts');
  await read('Hello, Alex Linden');
  expect(complaints).toEqual([]);
});

it('has the same to say to a customer who has signed on in the container', async () => {
  await start({ customer: 'demo-accounts' });
  await openLegacyHome();
  // The customer is signed on from the start and never sees the legacy sign-on, yet the message
  // has to appear on the home page.
  await dialog().getByText('We look after our systems').waitFor();
  expect(complaints).toEqual([]);
});
