/** Cards are lost, stolen or damaged, and others take their place. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  heading,
  holdUp,
  homeSheet,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  title,
  unexpected,
} from '../support/journey';

/**
 * Blocking and ordering go through this one service, so the counts below add up both, and refused
 * requests too.
 */
const service = 'manageCard/reportLostReplace';
const number = () => page.locator('a[href^="tel:"]');
/**
 * A click and not a check: a second call for the same card takes the tick away. The second
 * argument narrows the search to a dialog, since first() takes whichever match comes first on the
 * page.
 */
const tick = (card: string | RegExp, within: Pick<typeof page, 'getByRole'> = page) =>
  within.getByRole('checkbox', { name: card }).first().click();

it('replaces a damaged card from the dashboard, and blocks a lost one, as shows there', async () => {
  await start({ signedOn: true });
  // The object itself is kept, so its status can be read again once the order is through.
  const card = bank.customer().books.accounts('card')[1];
  await openScreen('postlogin/dashboard/dashboard_101');
  await press('Show Cashback Card');
  await press('Replace');
  // One code is enough, unless something goes wrong.
  bank.trouble('manageCard/replacementAddressFee', 'refusal');
  await giveCodeByMessage();
  await page.waitForURL(/replacecard_400/);
  await read("We couldn't load your address");
  expect(await button('Order now').isDisabled()).toBe(true);
  // Trying again asks for a new code, as does coming back from the contact details below.
  await press('Try again');
  await giveCodeByMessage();
  await read('Free of charge.');
  await look('a damaged card');
  await press('Wrong address?');
  await press('Leave and change it');
  await title('Contact details').waitFor();
  await page.goBack();
  await giveCodeByMessage();
  await read('Free of charge.');

  bank.trouble(service, 'refusal');
  await press('Order now');
  await read('Nothing has been ordered.');
  // The bank may have forgotten what it has said of these cards.
  await press('Add or remove cards');
  await press('Continue');
  await giveCodeByMessage();
  await read('Free of charge.');
  // A double click must order once: with the refused request before it, the count comes to 2.
  await button('Order now').dblclick();
  await title('Your order is on its way').waitFor();
  await look('on its way');
  expect(sent(service)).toBe(2);
  expect(card?.status).toBe('inactive');

  await press('Done');
  await read('Replacement card');
  await look('the dashboard afterwards');
  await press('Activate now');
  await press('Activate card');
  await giveCodeByMessage();
  await heading('Your card is ready').waitFor();

  // Whoever can't block his card here calls.
  bank.trouble('manageCard/cardListing', 'refusal');
  await openScreen('postlogin/managecard/reportlost_200');
  await read("We couldn't load your cards.");
  await number().waitFor();
  await press('Try again');
  await tick(/^Platinum Card/);
  await press('Continue');
  // 'Block now' asks for the cards again before it blocks. Where that gets no answer, the program
  // can still say for certain that nothing has been blocked.
  bank.trouble('manageCard/cardListing', 'unheard');
  await press('Block now');
  await read('Nothing has been blocked.');
  await number().waitFor();
  bank.trouble(service, 'refusal');
  await press('Block now');
  await title('Nothing has been blocked').waitFor();
  await read('This card can still be used.');
  await number().waitFor();
  await look('not blocked');
  await page.goBack();
  await press('Continue');
  // The request is held back until 'Back' has been pressed, and waiting for isUnderWay makes sure
  // that it has left by then. The result must be shown all the same, since the card does get
  // blocked.
  const { isUnderWay, letThrough } = await holdUp('**/*reportLostReplace*');
  await press('Block now');
  await isUnderWay;
  await press('Back');
  letThrough();
  await title('Your card is blocked').waitFor();
  await read('Platinum Card');
  await press('Done');
  await press('Show Platinum Card');
  await look('a blocked card on the dashboard');
  await read('Blocked', page.locator('card-face').first());
  expect(unexpected(/REFUSED|INVALID_HTTP_RESPONSE|no answer/)).toEqual([]);
});

it('blocks lost cards, each by the bank’s word, and replaces them for a fee', async () => {
  await start({ market: 'HK', customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  // Looks the card up anew at each call, and gives undefined where none has the name.
  const named = (name: string) => books.accounts('card').find((one) => one.name === name);
  await open();
  await takeWay('Report a lost or stolen card');
  await read('Please call us to block this card');
  await tick(/^Platinum Card/);
  await tick(/^Cashback Card/);
  await tick(/^Travel Card/);
  await tick(/^Debit Card/);
  await look('cards');
  await page.setViewportSize({ width: 320, height: 1100 });
  await look('cards on a small phone');
  await press('Continue');
  await read('You also ride with one of these cards.');
  await look('about to block');

  await press('Block now');
  await heading('Your new cards will look different').waitFor();
  // Closing the question is no consent: nothing goes to the bank, and 'Block now' asks again. The
  // single request counted below proves it.
  await page.keyboard.press('Escape');
  await press('Block now');
  await heading('Your new cards will look different').waitFor();
  await tick(/^Travel Card/, dialog());
  await look('consent');
  // Kept from before the block, so the check afterwards reads this very card, whatever name it
  // bears then.
  const travelCard = named('Travel Card');
  const cashback = named('Cashback Card');
  // Closed in the bank's books while the question is open, so one of the ticked cards can't be
  // blocked any more, and the title speaks of some cards.
  if (cashback) cashback.status = 'closed';
  await button('Agree and block').dblclick();
  await title('Some of your cards are blocked').waitFor();
  await read('This card stays in use.');
  await look('blocked');
  expect(sent(service)).toBe(1);
  expect([named('Platinum Card')?.status, travelCard?.status]).toEqual(['blocked', 'inactive']);

  await press('Order a replacement');
  await giveCodeByMessage();
  await read('HKD 500.00');
  await look('a fee');
  await page.setViewportSize({ width: 390, height: 844 });
  await press('Wrong address?');
  await look('a wrong address');
  await press('Leave and change it');
  await title('Contact details').waitFor();
  await press('Back');
  await giveCodeByMessage();
  await read('HKD 500.00');
  bank.trouble(service, 'lost');
  await press('Order now');
  await read("We don't know whether your cards are ordered.");
  await answer();
  await read('A new card is on its way to you');
  await look('ordered after all');
  // One block and one order. The answer to the order was lost, but the program learns from the
  // bank that the card is coming and doesn't order twice; the fee among the postings shows that
  // the order counted.
  expect(sent(service)).toBe(2);
  const platinum = named('Platinum Card');
  expect(platinum && books.postings(platinum)[0]?.description).toBe('Card replacement fee');
  await press('Back');
  await homeSheet().waitFor();
});
