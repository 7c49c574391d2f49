/** Lost cards and those that take their place, where the market has design-system pages for them. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  dialog,
  giveCodeByMessage,
  heading,
  homeSheet,
  look,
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

const service = 'manageCard/reportLostReplace';
/**
 * Gives the checkbox itself, so the tests can tap it or ask whether it is ticked. first() keeps to
 * one where several names match.
 */
const box = (name: RegExp) => page.getByRole('checkbox', { name }).first();

it('blocks lost cards, and orders others in their place', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const named = (name: string) => books.accounts('card').find((one) => one.name === name);
  await open();
  await takeWay('Report a lost or stolen card');
  await title('Which cards are missing?').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  await takeWay('Report a lost or stolen card');
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('cards');
  await tap(box(/^Platinum Card/));
  await tap(box(/^Cashback Card/));
  await page.setViewportSize({ width: 320, height: 900 });
  await look('cards on a small phone');
  await press('Continue');
  await read('To be blocked: 2 card(s)');
  await look('about to block');
  await press('Add or remove cards');
  // The choice survives the way back. Cashback goes out and Companion comes in, so the count stays
  // at 2 - 1 + 1 = 2.
  expect(await box(/^Cashback Card/).isChecked()).toBe(true);
  await tap(box(/^Cashback Card/));
  await tap(box(/^Companion Card/));
  await press('Continue');
  await read('To be blocked: 2 card(s)');
  await page.setViewportSize({ width: 390, height: 844 });

  await press('Proceed');
  await read("You can't undo this", dialog());
  await look('question');
  // The refusal ends on a page whose 'Done' leads back to the same cards, ready for 'Proceed'
  // again.
  bank.trouble(service, 'refusal');
  await press('Block now');
  await title('Service unavailable').waitFor();
  await look('refused');
  await press('Done');
  await press('Proceed');
  const companion = named('Companion Card');
  // Closed at the bank between the two tries: Platinum can still be blocked and Companion can't,
  // hence the title about some of the cards.
  if (companion) companion.status = 'closed';
  await button('Block now').dblclick();
  await title('Some of your cards are not blocked').waitFor();
  // Must be read after the block, which gives the card a new number; earlier it would hold the old
  // one. The last four digits follow the dots, so a number that ends in 1234 gives '•••• 1234'.
  const newNumber = `•••• ${named('Platinum Card')?.number.slice(-4)}`;
  await read(`New card number: ${newNumber}`);
  await look('blocked');
  // One refused and one carried out, although the button was clicked twice.
  expect(sent(service)).toBe(2);
  expect([named('Platinum Card')?.status, named('Cashback Card')?.status]).toEqual(['blocked', 'active']);

  await press('Order a replacement');
  await heading('Enter your one-time code').waitFor();
  // Leaving the code sends no order; he stays with the blocked cards and can begin again.
  await page.keyboard.press('Escape');
  await press('Order a replacement');
  await giveCodeByMessage();
  await title('Delivery address').waitFor();
  await read(`Platinum Card ${newNumber}`);
  await look('address');
  await tap(row('Change the address first'));
  await title('Contact details').waitFor();
  await press('Back');
  // The code given before the detour no longer serves, and another is asked for.
  await giveCodeByMessage();
  await read(`Platinum Card ${newNumber}`);
  await press('Continue');
  await read('Replacement fee SGD');
  await look('fee');
  bank.trouble(service, 'refusal');
  await press('Replace now');
  await title('Service unavailable').waitFor();
  await press('Done');
  await press('Proceed');
  await giveCodeByMessage();
  await press('Continue');
  await button('Replace now').dblclick();
  await title('Your new card(s) are on the way').waitFor();
  await look('ordered');
  // The two requests to block from before, one refused order, and one that went through.
  expect(sent(service)).toBe(4);
  expect(named('Platinum Card')?.status).toBe('inactive');
  await press('Done');
  await homeSheet().waitFor();
  expect(unexpected()).toEqual([]);
});

it('blocks a card of somebody else, and issues the plastic of the one in its place', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/Kim Harper/));
  await title('Supplementary card').waitFor();
  await look('a supplementary card');
  await tap(row('Report lost or stolen'));
  await read('To be blocked: 1 card(s)');
  await press('Proceed');
  // Put in place after the page has opened and before 'Block now', which fetches the list of cards
  // again: it is this altered list that brings up the consent to new looks.
  await page.route('**/*cardListing*', async (route) => {
    const response = await route.fetch();
    // In keys that begin with migration and end in Indicator, in whatever case, "N" becomes "Y";
    // $1 puts the key and its colon back. Passing the response along keeps its status and headers,
    // so the body alone differs.
    const body = (await response.text()).replace(/(migration\w*Indicator":)"N"/gi, '$1"Y"');
    await route.fulfill({ response, body });
  });
  await press('Block now');
  await title('Your new cards will look different').waitFor();
  await look('consent');
  await page.keyboard.press('Escape');
  await press('Block now');
  await press('Agree and block');
  await title('Blocked for good').waitFor();
  await press('Done');

  await title('Supplementary card').waitFor();
  await tap(row('Issue plastic'));
  await giveCodeByMessage();
  await title('Delivery address').waitFor();
  await press('Continue');
  bank.trouble(service, 'lost');
  await press('Replace now');
  await read("We don't know whether your cards are ordered.");
  await answer();
  await title('Which cards do you want to replace?').waitFor();
  await read('A new card is on its way');
  await look('ordered after all');
  // One block and one order: after the lost answer the list tells that the card is on its way, and
  // nothing is ordered again.
  expect(sent(service)).toBe(2);
});

it('begins with the card of which the customer comes, and says why it can’t be helped', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  const [card] = bank.customer('demo-services').books.debitCards;
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Debit Card/));
  await tap(row('Replace this card'));
  await read('To be ordered: 1 card(s)');
  bank.trouble('manageCard/replacementAddressFee', 'refusal');
  await press('Proceed');
  await giveCodeByMessage();
  await title('Service unavailable').waitFor();
  // Changed while the failure is on the screen, so that 'Try again' meets a card that is already
  // on its way.
  if (card) card.status = 'inactive';
  await look('unavailable');
  await press('Try again');
  await title("You can't replace this card here").waitFor();
  await read('A new card is on its way');
  await look('a card on its way');
  await press('Back');
  await title('Manage debit card').waitFor();
});

it('leads from the settings of a card to its report, and back, and from the list of all cards', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  await open();
  await takeWay('Cards and accounts');
  await tap(row(/^Cashback Card/));
  await title('Card settings').waitFor();
  await press('Report lost');
  await read('To be blocked: 1 card(s)');
  await read('Cashback Card');
  await press('Back');
  await title('Card settings').waitFor();
  await press('Back');
  await tap(row('Report a lost or stolen card'));
  await tap(box(/^Platinum Card/));
  await press('Continue');
  await read('To be blocked: 1 card(s)');
  // Two steps back here, since he has picked the card from the list himself; from the card's own
  // settings one was enough.
  await press('Back');
  await press('Back');
  await title('Cards and accounts').waitFor();
});

it('asks for a call where a card in use can’t be reported here', async () => {
  await start({ market: 'SG', customer: 'demo-services' });
  await page.route('**/*cardListing*', async (route) => {
    const response = await route.fetch();
    // Takes whatever value stands before the next comma or brace and writes false, so ':true,'
    // becomes ':false,' for each card in the list. The route must stand before the way is taken,
    // or the list would come unaltered.
    const body = (await response.text()).replace(
      /"plasticActivatedFlag":[^,}]*/g,
      '"plasticActivatedFlag":false',
    );
    await route.fulfill({ response, body });
  });
  await open();
  await takeWay('Report a lost or stolen card');
  await read('Please call us about this card');
  await read('call us now');
  await look('cards that need a call');
});
