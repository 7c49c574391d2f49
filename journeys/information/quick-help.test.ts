/** Help on design-system pages: quick actions lead to the feature that does what the customer has come for. */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  homeSheet,
  look,
  lookAtBothSizes,
  open,
  option,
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

/**
 * The same path serves to trouble the request and to count how often it was sent.
 */
const lower = 'managecreditlimit/decrease';

// One card is lowered twice: from help, with a refusal before the success, and from the card
// settings, where the answer is cut off. The second part builds on the 250 000 that the first
// leaves behind.
it('lowers the limit of a card, from help and from the card', async () => {
  await start({ customer: 'demo' });
  // This is the card in the bank's own books, not a picture of it from the page. Its name finds it
  // in the list, and its limit shows later what the bank has really changed.
  const card = bank.customer().books.accounts('card')[0]!;
  await open();
  await takeWay('Profile and settings');
  await tap(row('Help and contact'));
  await tap(row('Help and support'));
  await title('Help & Support').waitFor();
  await lookAtBothSizes('help');

  await tap(row('Change a credit limit'));
  await title('Change a credit limit').waitFor();
  await look('options');
  await answer('Lower a limit');
  await title('Lower a limit').waitFor();
  await look('cards');
  await answer(new RegExp(card.name));
  await title('Your new credit limit').waitFor();
  await fill({ 'New limit': '300000' });
  await page
    .getByRole('alert')
    .getByText(/^At least/)
    .waitFor();
  // An amount of 300000 brings up the alert and keeps Continue disabled, so such a wish never gets
  // as far as the question.
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('too high');
  // The space between the digits is typed on purpose: the form has to read 250 000 as 250000,
  // which the bank's books confirm below.
  await fill({ 'New limit': '250 000' });
  await press('Continue');
  await title('Lower your limit?').waitFor();
  await look('question');
  // The refusal is laid after the question has appeared and before the press that sends the wish,
  // so it meets this attempt.
  bank.trouble(lower, 'refusal');
  await press('Lower limit');
  await title('Your limit has not changed').waitFor();
  await look('refused');
  await answer('Close');
  // After the refusal the form still holds the new limit, so the customer goes on without typing
  // it again.
  await press('Continue');
  // A double click must not send the wish twice. The count below allows for this: one request was
  // refused and one went through, which makes two.
  await button('Lower limit').dblclick();
  await title('Your limit is lower now').waitFor();
  await look('done');
  // The limit is compared as text through toFixed, because it is kept as a decimal object and not
  // as a plain number.
  expect(card.limit.toFixed()).toBe('250000');
  expect(sent(lower)).toBe(2);
  await press('Done');
  await title('Help & Support').waitFor();
  await press('Back');
  await title('Help and contact').waitFor();

  await takeWay('Card settings');
  await tap(row(/^Lower your limit/));
  await read('RUB 250 000');
  await fill({ 'New limit': '200 000' });
  await press('Continue');
  // Here the bank lowers the limit, but its answer does not arrive whole. The app must claim
  // neither success nor failure; once the message is closed, the page shows 200 000, which is what
  // the bank has.
  bank.trouble(lower, 'cut');
  await press('Lower limit');
  await read(/We don't know whether/, dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await read('RUB 200 000');
  await press('Back');
  await title('Card settings').waitFor();
  await press('Back');
  // The page of the card also has to show the new limit, and not an amount that it had kept from
  // before.
  await read('of RUB 200 000,00');
  expect(unexpected(/REFUSED|ERR_|failed/)).toEqual([]);
});

it('leads to whatever else is to be done, and back', async () => {
  await start({ customer: 'demo' });
  await open('?link=LUMORA_DASHBOARD');
  await tap(row('Help and support'));
  // In each row the first entry is the line to tap on the help page, the last is the title of the
  // page reached, and those between are answers given in sheets on the way. The first row thus
  // taps "Change a credit limit", answers twice and ends at "Raise your credit limit". A row needs
  // two entries at least, though the type asks for one: with a single entry there would be nothing
  // to tap.
  const ways: readonly (readonly [string, ...string[]])[] = [
    ['Change a credit limit', 'Raise a limit for good', 'Cashback Card', 'Raise your credit limit'],
    ['Change a credit limit', 'Raise a limit for a while', 'Temporary Credit Limit Increase'],
    ['Lock or unlock a credit card', 'Cashback Card', 'Card settings'],
    ['Activate a card', 'Activate a debit card', 'No debit cards to activate'],
    ['Choose a new PIN', 'Reset ATM/Credit Card PIN'],
    ['Find a cash machine', 'ATM/Branch\u00a0Locations'],
    ['Look up exchange rates', 'Exchange rates'],
    // The card that he has looked at last.
    ['Use your points', 'Cashback Card'],
  ];
  for (const way of ways) {
    const taps = way.slice(0, -1);
    await tap(row(taps[0]!));
    // Only the beginning has to match, since an option may say more after its name. The names go
    // into the expression as they are, so a character with a meaning there would need escaping.
    for (const name of taps.slice(1)) await answer(new RegExp(`^${name}`));
    await title(way.at(-1)!).waitFor();
    // Some pages end with Back and others with Done, and pages beneath may keep hidden buttons of
    // the same name. The first visible one leads out.
    await tap(
      page
        .getByRole('button', { name: /^(Back|Done)$/ })
        .filter({ visible: true })
        .first(),
    );
    // Each round starts from the help page, so the loop may go on only when it is there again.
    await title('Help & Support').waitFor();
  }
  await press('Back');
  await tap(row('Help and support'));
  await tap(row('Our bank details'));
  // The address is fetched directly instead of following the link, so the app stays where it is
  // while the content is checked.
  const site = await dialog().getByRole('link', { name: 'Open' }).getAttribute('href');
  expect(await (await page.request.get(site!)).text()).toContain('SWIFT');
  expect(complaints).toEqual([]);
});

it('leads to the card, to answers and to the bank', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Quick help');
  await tap(row('Lock or unlock a debit card'));
  await option(/^Debit Card/).waitFor();
  await look('debit cards');
  await answer(/^Debit Card/);
  await title('Lock this card?').waitFor();
  // Cancelling the lock leads to help, where the customer came from, and not to the settings of
  // the card.
  await answer('Cancel');
  await title('Help & Support').waitFor();

  await tap(row('Find a card payment'));
  await answer('Read more about it');
  await title('Lost cards and unknown payments').waitFor();
  await tap(row('My card is lost or stolen'));
  await read('Call us right away, day or night.');
  await look('answers');
  await press('Back');
  await tap(row('Cards and payments'));
  await look('topics');
  await press('Back');

  // The same line was used above to read about unknown payments. Now a card is chosen instead, and
  // its transactions open.
  await tap(row('Find a card payment'));
  await answer(/^Cashback Card/);
  await title('Transactions').waitFor();
  await read('Cashback Card');
  await press('Back');
  await title('Help & Support').waitFor();

  await tap(row('Rate our app'));
  await look('rate');
  await answer('No thanks');
  await tap(row('Activate a card'));
  await answer('Activate a credit card');
  // Without a credit card to activate, the sheet says so and offers the chat instead of ending
  // there.
  await read(/^None of your cards/);
  await look('no card');
  await answer('Chat with us');
  await read('Before we chat');
  await press('Back');
  await title('Help & Support').waitFor();
  await tap(row('Chat with us'));
  await read('Before we chat');
  await press('Back');
  await title('Help & Support').waitFor();
  // After all these detours one Back is enough to reach the home page, so none of them may leave a
  // page behind in the history.
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});

it('offers what the market and the customer have', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await open();
  await takeWay('Quick help');
  await title('Help & Support').waitFor();
  // This customer has no line for debit cards. The title is awaited first, because count would
  // also give zero on a page that is not there yet.
  expect(await row('Lock or unlock a debit card').count()).toBe(0);
  // The first attempt to list the cards fails, and its message is closed with the last button.
  // Tapping the line again has to ask the bank anew, so a failed list must not be remembered.
  bank.trouble('cards/cardListing', 'unheard');
  await tap(row('Activate a card'));
  await tap(dialog().last().getByRole('button').last());
  await tap(row('Activate a card'));
  await answer(/^Travel Card/);
  await title('Card settings').waitFor();
  await button('Activate card').waitFor();
  await press('Back');
  await tap(row('Choose a new PIN'));
  // In this market the line leads to the list of cards and accounts, whereas the table further up
  // expects a page of its own for the PIN.
  await title('Cards and accounts').waitFor();
  await press('Back');
  await tap(row('Find a cash machine'));
  await homeSheet().waitFor();
});

it('leads to a card and to questions', async () => {
  await start({ customer: 'demo' });
  await open();
  await takeWay('Quick help');
  await tap(row('Fraud'));
  await title('Fraud').waitFor();
  await press('Back');
  await tap(row('See your cards'));
  await answer(/^Cashback Card/);
  await read('Welcome back,');
  expect(complaints).toEqual([]);
});

// The same lines as in the tests above end here at the older search for places and the older page
// of rewards. Help has to choose the target by market, and Back has to work from both.
it('leads to what was there before the newer pages, where the market has no others', async () => {
  await start({ market: 'PH', customer: 'demo' });
  await open();
  await takeWay('Quick help');
  await tap(row('Find a cash machine'));
  await title('Location Search').waitFor();
  await press('Back');
  await tap(row('Use your points'));
  await title('Your rewards').waitFor();
  await press('Back');
  await title('Help & Support').waitFor();
  expect(complaints).toEqual([]);
});

it('has the numbers of the house in the UK', async () => {
  await start({ signedOn: true, market: 'UK' });
  await open();
  // The home page must have come up before the way is taken from it.
  await button("Phone's home").waitFor();
  await takeWay('Help in the UK');
  await title('Get In Touch').waitFor();
  await look('uk menu');
  await tap(row(/Zorv Uk/));
  await page.getByRole('link', { name: '0808 157 0142' }).waitFor();
  await title('Zorv UK Phone Numbers').waitFor();
  await look('uk numbers');
  await press('Back');
  // The first entry leads to numbers in the UK and this one to the number abroad, so each has to
  // open its own list.
  await tap(row(/Zorv Sandrevel/));
  await page.getByRole('link', { name: '+0 800 000 000' }).waitFor();
  expect(complaints).toEqual([]);
});
