/** A debit card that pays in foreign currencies from the customer's own accounts. */
import { expect, it } from 'vitest';
import { topUpOf, walletOf } from '#stand-ins/bank/books/wallets';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  homeSheet,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const userId = 'demo-services';
const enrolment = 'nwallet/multiCurrencyAccountEnrollmentV2';
const ending = 'nwallet/multiCurrencyAccountDeEnrollmentV2';

/**
 * Hidden switches of the same name are passed over; with two matches, Playwright would refuse to
 * act on either.
 */
const flip = (name: string) => tap(page.getByRole('switch', { name }).filter({ visible: true }));
/**
 * Asks once and doesn't wait for a change. Where the switch may still be following the bank, put
 * this into `expect.poll`.
 */
const isOn = (name: string) => page.getByRole('switch', { name }).filter({ visible: true }).isChecked();

/** He has two accounts in dollars, and two debit cards. */
function customer() {
  const { books } = bank.customer(userId);
  books.openAccount({ kind: 'savings', name: 'Travel Dollars', currency: 'USD' });
  const [card] = books.debitCards;
  if (!card) throw new Error('He has no debit card');
  // Reads the wallet anew on each call, so the same function serves before and after a change.
  const wallet = () => [...walletOf(card)].map(({ name }) => name);
  const atmCard = books.debitCards.find(({ isAtmCard }) => isAtmCard);
  if (!atmCard) throw new Error('He has no card that pays in no shop');
  // Cards are found on the page by the last four digits of their number.
  const nameOf = ({ number }: typeof card) => new RegExp(number.slice(-4));
  return { books, card, wallet, ofCard: nameOf(card), atmCard, ofAtmCard: nameOf(atmCard) };
}

it('pays in other currencies, gets a further one, and ends it all', async () => {
  await start({ market: 'HK', customer: userId });
  const { books, card, wallet, ofCard, ofAtmCard } = customer();
  await open();
  await takeWay('Currency wallet');
  await read('Enable Zorv Nomara to access 14+ currencies');
  await lookAtBothSizes('off');
  await tapRow('Change the card');
  await title('Change the card').waitFor();
  await lookAtBothSizes('cards');
  // He takes the card that can't have this first, so the switch must lead to an explanation and
  // not to an enrolment.
  await answer(ofAtmCard);
  await flip('Enable Zorv Nomara');
  await title("This card can't have Nomara").waitFor();
  await lookAtBothSizes('unfit');
  await press('Close');
  await tapRow('Change the card');
  await answer(ofCard);

  await flip('Enable Zorv Nomara');
  await title('Which USD account?').waitFor();
  await lookAtBothSizes('account');
  await answer(/^Travel Dollars/);
  await title('Enable Nomara?').waitFor();
  await lookAtBothSizes('question');
  bank.trouble(enrolment, 'refusal');
  await press('Enable');
  await read('Your card pays as before.');
  await lookAtBothSizes('refused');
  await press('Try again');
  // 'Try again' only brings the question back, so he has to enable it once more. Two quick clicks
  // must send one call: with the refused one that makes 2, and the wallet holds the account once.
  await button('Enable').dblclick();
  await title('Nomara is enabled').waitFor();
  await lookAtBothSizes('enabled');
  expect([wallet(), sent(enrolment)]).toEqual([['Travel Dollars'], 2]);

  await press('Done');
  await title('Turn on Auto Top-Up for to save time and convience').waitFor();
  await lookAtBothSizes('reminder');
  await press('Turn on');
  await title('Auto top-up is on').waitFor();
  await lookAtBothSizes('topped up');
  await press('Add Currency');
  await title('Select a currency').waitFor();
  await press('Back');
  // The bank's own record comes first, then the switch on the page, which may need a moment to
  // follow.
  expect(topUpOf(card).isOn).toBe(true);
  await expect.poll(() => isOn('Auto top-up')).toBe(true);
  await lookAtBothSizes('on');

  await tapRow('Add Currency');
  await title('Select a currency').waitFor();
  await lookAtBothSizes('currencies to add');
  await tapRow(/^Euro/);
  await title('Add this currency?').waitFor();
  await lookAtBothSizes('rate');
  await press('Add Currency');
  await title('The currency is added').waitFor();
  await lookAtBothSizes('added');
  // Adding the euro opened the account for it, and only one.
  expect(books.accounts('savings').filter(({ currency }) => currency === 'EUR')).toHaveLength(1);
  await pressPhoneBack();
  await tapRow(/^EUR Account/);
  await title('EUR Account').waitFor();
  await lookAtBothSizes('currency');
  await answer('Buy Now');
  await title('Buy and sell').waitFor();
  await lookAtBothSizes('buy');
  await press('Back');
  await tapRow('Use another account');
  await title('Your currencies').waitFor();
  await lookAtBothSizes('currencies');
  await tapRow(/^US Dollar Account/);
  await read(/and no longer from/);
  await lookAtBothSizes('another account');
  await press('Yes');
  await read('Your card pays from this account now');
  // Travel Dollars has made way for the other dollar account, since the card pays from one account
  // for each currency. The order counts as well: the replacement stands behind the euro.
  expect(wallet()).toEqual(['EUR Account', 'US Dollar Account']);

  await flip('Auto top-up');
  await press('Cancel');
  // Cancelling the question must leave the switch as it was, though he has already tapped it.
  expect(await isOn('Auto top-up')).toBe(true);
  await flip('Enable Zorv Nomara');
  // Ending it fails in two ways, one after the other: first the bank refuses and he may try again,
  // then its answer gets lost.
  bank.trouble(ending, new Refusal('serverUnavailable', ''));
  await press('Turn off');
  await read("We can't turn it off right now.");
  await press('Try again');
  // The ending takes effect although its answer is lost. Once he has closed the notice, the page
  // offers to enable it again, and the wallet is empty.
  bank.trouble(ending, 'lost');
  await press('Turn off');
  await read('Please open Nomara again', dialog().last());
  await answer();
  await read('Enable Zorv Nomara to access 14+ currencies');
  expect(wallet()).toEqual([]);
  await press('Back');
  await homeSheet().waitFor();
  // The pattern has to cover each kind of trouble provoked above; whatever else came up fails the
  // test.
  expect(unexpected(/REFUSED|serverUnavailable|no answer|DeEnrollment/)).toEqual([]);
});

it('does the same on screens', async () => {
  await start({ market: 'HK', customer: userId });
  const { card, wallet, ofCard, atmCard } = customer();
  // Else there is only one to choose.
  Object.assign(atmCard, { isAtmCard: undefined });
  await openScreen('nwallet/nwallet-enrollment-100');
  await button('Turn on Nomara').waitFor();
  await lookAtBothSizes('screen, introduction');
  await press('Turn on Nomara');
  await lookAtBothSizes('screen, cards');
  await answer(ofCard);
  await title('Turn on Nomara for this card?').waitFor();
  await lookAtBothSizes('screen, the right card');
  await press('Turn on');
  await title('Which USD account?').waitFor();
  await lookAtBothSizes('screen, account');
  // Set before the account is chosen, because on these screens that choice itself sends the
  // enrolment. No further question comes in between.
  bank.trouble(enrolment, 'refusal');
  await answer(/^Travel Dollars/);
  await title('Nomara is not turned on').waitFor();
  await lookAtBothSizes('screen, refused');
  // Here the second attempt goes straight to the result, without asking for the card or the
  // account again.
  await press('Try again');
  await title('Nomara is on').waitFor();
  await lookAtBothSizes('screen, turned on');
  expect(wallet()).toEqual(['Travel Dollars']);
  await press('Done');

  await flip('Auto top-up');
  await press('Turn on');
  // Waits for the bank's record, which changes only after the call has got there.
  await expect.poll(() => topUpOf(card).isOn).toBe(true);
  await lookAtBothSizes('screen, settings');
  await tapRow('See the benefits');
  await title('About Foreign Exchange').waitFor();
  await lookAtBothSizes('benefits');
  await press('Got it');
  await tapRow('Balances by currency');
  await read(/^USD/);
  await lookAtBothSizes('screen, balances');
  await press('Back');

  await flip('Pay in other currencies');
  await title('Turn off Nomara?').waitFor();
  await lookAtBothSizes('screen, turn off');
  // The first attempt is cancelled to show that the switch stays on; only the second one empties
  // the wallet.
  await press('Cancel');
  expect(await isOn('Pay in other currencies')).toBe(true);
  await flip('Pay in other currencies');
  await press('Turn off');
  await read('Your card pays all currencies from its own account.');
  expect(wallet()).toEqual([]);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('tells who has no debit card that he needs one', async () => {
  await start({ customer: 'demo-cards' });
  // Either screen may be the first that he opens, and both must tell him, not just the one where
  // he would begin.
  for (const screen of ['enrollment', 'settings']) {
    await openScreen(`nwallet/nwallet-${screen}-100`);
    await read('You have no debit card that could pay in other currencies.');
  }
  expect(unexpected(/NO_DEBIT_CARD/)).toEqual([]);
});

it('opens a first account in a foreign currency for who begins on the screens without one', async () => {
  await start({ market: 'UK', customer: 'demo' });
  const { books } = bank.customer('demo');
  // Done before the app opens, so that it finds no open account in dollars from the start.
  for (const account of books.accounts()) if (account.currency === 'USD') account.status = 'closed';
  await open();
  await takeWay('Currency wallet');
  await press('Add a currency');
  await tapRow(/^Euro/);
  await press('Add Currency');
  await title('The currency is added').waitFor();
  expect(complaints).toEqual([]);
});

it('opens no account for a child', async () => {
  await start({ market: 'SG', customer: 'demo-child' });
  await open();
  await takeWay('Add a currency to a card');
  await tapRow(/^Euro/);
  await press('Add Currency');
  await title('The currency is not added').waitFor();
  await read(/once you are of age/);
  // The screens let him go as far as adding the currency, so the books have to show that no
  // account came of it.
  expect(bank.customer('demo-child').books.accounts('savings')).toEqual([]);
  expect(unexpected()).toEqual([]);
});

it('sets up the card on the way to a currency that the customer wants to buy', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Foreign exchange');
  await press('EUR');
  await press('Add currency');
  await title('Open an account in EUR').waitFor();
  await press('Set up your card');
  await press("Let's start");
  await flip('Enable Zorv Nomara');
  // Nobody asks which dollar account to use: the second one comes from `customer()`, which this
  // test doesn't call.
  await press('Enable');
  await title('Nomara is enabled').waitFor();
  await press('Done');
  // Done leads back to the currency he came for, not to the settings of the card, and the page now
  // offers to open the account that it couldn't open before.
  await title('Open an account in EUR').waitFor();
  await read(/We open one for you/);
  expect(complaints).toEqual([]);
});

it('leads him back to that currency from the screens, too', async () => {
  await start({ customer: 'demo' });
  await open();
  await takeWay('Foreign exchange');
  await press('EUR');
  await press('Add currency');
  await press('Set up your card');
  await press("Let's start");
  await tapRow(/^Settings of your card/);
  await flip('Pay in other currencies');
  await press('Turn on Nomara');
  await title('Nomara is on').waitFor();
  // The currency must survive the way through these screens: 'Open account' follows at once, and
  // the account that he then trades with is in euros, though he hasn't picked the currency again.
  await press('Done');
  await press('Open account');
  await title('Buy and sell').waitFor();
  await read(/^EUR Account/);
  expect(complaints).toEqual([]);
});
