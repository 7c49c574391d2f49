/** An investor sells a fund, and switches into another. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { fundAccountsOf, sellableUnits } from '#stand-ins/bank/books/fund-orders';
import { fundOf } from '#stand-ins/bank/books/funds';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  field,
  fill,
  giveCodeByMessage,
  heading,
  holdUp,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';

/** He has the same fund with his partner, too. */
const ownEquity = () => row(/^Global Equity Fund/).first();

/**
 * Call this after start, since it reads the books of the bank that is running then. The account
 * comes from his first relationship, the one he holds alone.
 */
function ownFunds() {
  const { books } = bank.customer(userId);
  const [account] = fundAccountsOf(books, books.relationships[0]);
  if (!account) throw new Error('He has no fund account');
  // Reads the books anew at each call, so the same function serves before and after an order.
  // Without a number of places toFixed gives plain digits with no padding, such as '960' or
  // '949.5', and the tests compare with such strings.
  const unitsOf = (code: string) => sellableUnits(books, account, fundOf(code)).toFixed();
  /** Without a payment from elsewhere. */
  const hold = (code: string, quantity: number) => {
    // The same 1 comes in and is spent on the purchase, whatever the quantity, so the holding
    // grows while his own money stays as it was. The payment is posted first, so that the purchase
    // finds it there.
    const amount = new Big(1);
    books.post({ from: 'Another bank', to: account, amount, description: 'Transfer of securities' });
    books.trade({ side: 'buy', code, quantity: new Big(quantity), account, cash: account, amount });
  };
  return { books, account, unitsOf, hold };
}

it('sells a part of a fund to an account of his choice, once only', async () => {
  await start({ customer: userId });
  const { unitsOf } = ownFunds();
  expect(unitsOf('GLEQ')).toBe('960');
  await open();
  await takeWay('Sell a fund');
  // The comma is the decimal sign in this market: half a unit more than the 960 he has.
  await fill({ 'Units to sell': '960,5' });
  await read('You have fewer units.');
  // Half a unit is below the least of 1, and it isn't all he has either, so neither part of the
  // rule lets it through.
  await fill({ 'Units to sell': '0,5' });
  await read('Please sell 1 or more units, or all that you have.');
  expect(await button('Continue').isEnabled()).toBe(false);
  await fill({ 'Units to sell': '10,5' });
  await lookAtBothSizes('units');
  await press('Continue');
  await title('Check your sale').waitFor();
  await read('USD 253,89');
  await pick(/^Account that gets the money/, /^Everyday Account/);
  // USD 253,89 at 90 roubles each makes 22 850,10. The dot in the pattern stands for whatever sign
  // parts the thousands, and \s also matches a no-break space.
  await read(/RUB\s22.850,10/);
  await lookAtBothSizes('review');
  await press('Back');
  await fill({ 'Units to sell': '20' });
  // He has changed the units since the review, so going forward must not show the old one. The
  // field for the units is still there to be filled.
  await page.goForward();
  await fill({ 'Units to sell': '10,5' });
  await press('Continue');
  // The same amount in roubles shows that the account he chose earlier is still chosen.
  await read(/RUB\s22.850,10/);
  // Set after the review is ready, so that it strikes the sale itself: he gives his code, yet
  // nothing is sold.
  bank.trouble('mutualFund/sellConfirm', new Refusal('BUSY', ''));
  await press('Sell now');
  await giveCodeByMessage();
  await read('Nothing was sold. Please try again.');
  // Two quick clicks must make one order. The counts below prove it.
  await button('Sell now').dblclick();
  await giveCodeByMessage();
  await title('Your units are sold').waitFor();
  await press('Show the details');
  await read('949,5000');
  await lookAtBothSizes('result');
  // One request was refused and one went through; the double click added none.
  expect(sent('mutualFund/sellConfirm')).toBe(2);
  // 960 less 10,5, taken off once.
  expect(unitsOf('GLEQ')).toBe('949.5');
  // Going back from a finished sale must skip the review, where he could sell again, and show the
  // start with the units that are left.
  await page.goBack();
  await title('Sell a fund').waitFor();
  await read('949,5000');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('hears that his sale has to wait', async () => {
  await start({ market: 'HK', customer: userId });
  const { account, books, unitsOf, hold } = ownFunds();
  hold('FRNT', 200);
  books.post({ from: 'Another bank', to: account, amount: 500, description: 'For more funds' });
  await openScreen('mutual-fund-sell/mf-sell-200?fundCode=GLEQ');
  await fill({ 'Units to sell': '300' });
  // While the bank prices one fund, he comes by the link of another.
  const { isUnderWay, letThrough } = await holdUp(/sellPreprocess/);
  await press('Continue');
  // Without this wait the link could change before the request is out, and there would be no late
  // answer to test.
  await isUnderWay;
  // Changing the hash moves the app to the other fund without loading the page anew, so the
  // request that is under way lives on.
  await page.evaluate(() => (location.hash = '/mutual-fund-sell/mf-sell-200?fundCode=FRNT'));
  await read('200.0000');
  // The late answer belongs to 300 units of the first fund. It must not carry him on to a review,
  // nor spoil the page of the second fund, which he fills in next.
  letThrough();
  await fill({ 'Units to sell': '200' });
  await press('Continue');
  await pick(/^Account that gets the money/, /^Investment Account/);
  await press('Sell now');
  await heading('Your order will wait').waitFor();
  await lookAtBothSizes('next cycle');
  await answer("Don't sell");
  // Declining the wait must send nothing. He can then press the same button again and accept.
  expect(sent('mutualFund/sellConfirm')).toBe(0);
  await press('Sell now');
  await answer('Sell then');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await lookAtBothSizes('waits');
  // The order still waits, but its units are spoken for at once and can't be sold a second time.
  expect(unitsOf('FRNT')).toBe('0');
  await page.goBack();
  await read('You have nothing left to sell of this one. Choose another');
  expect(complaints).toEqual([]);
});

it('switches into another fund, and sells where he keeps his funds', async () => {
  await start({ market: 'AE', customer: userId });
  const { unitsOf } = ownFunds();
  await open();
  await takeWay('Your funds');
  await ownEquity().waitFor();
  await lookAtBothSizes('funds');
  await tap(ownEquity());
  await read('Worth today');
  await lookAtBothSizes('a fund');
  await tapRow('Switch to another fund');
  await lookAtBothSizes('targets');
  await tapRow('Look among all funds');
  await fill({ 'Name, code or ISIN': 'asian income' });
  await tapRow(/^Asian Income Fund/);
  // This fund turns up in the search and opens, and is refused as a target only when he tries to
  // switch into it.
  await press('Switch into this fund');
  await read("You can't switch into this fund");
  await answer('Close');
  await press('Back');
  await fill({ 'Name, code or ISIN': 'technology' });
  await tapRow(/^World Technology Fund/);
  await lookAtBothSizes('a fund to switch to');
  await press('Switch into this fund');
  await fill({ 'Units to switch': '10' });
  await lookAtBothSizes('units to switch');
  await press('Continue');
  await title('Key facts').waitFor();
  expect(await button('Continue').isEnabled()).toBe(false);
  await page.getByRole('checkbox').check();
  await lookAtBothSizes('key facts');
  await press('Continue');
  await title('Terms for fund orders').waitFor();
  // Key facts and terms each keep their button locked until the box is ticked.
  expect(await button('Accept and continue').isEnabled()).toBe(false);
  await page.getByRole('checkbox').check();
  await lookAtBothSizes('terms');
  await press('Accept and continue');
  // The risk is judged after key facts and terms, so he meets this refusal on the page of the
  // terms and has to find his way back from there.
  await read('This fund is riskier than your risk profile allows.');
  await lookAtBothSizes('refused');
  await tapRow('Your risk profile');
  await title('Your risk profile').waitFor();
  await press('Back');
  await title('Terms for fund orders').waitFor();
  await press('Back');
  await title('Key facts').waitFor();
  await press('Back');
  // Back through terms and key facts, page by page, the units he typed are still there.
  expect(await field('Units to switch').inputValue()).toBe('10');
  // Starts afresh with a fund that he may switch into. Nothing has been ordered so far.
  await takeWay('Your funds');
  await tap(ownEquity());
  await tapRow('Switch to another fund');
  await tapRow(/^Global Bond Fund/);
  await fill({ 'Units to switch': '10' });
  await press('Continue');
  await page.getByRole('checkbox').check();
  await press('Continue');
  await title('Terms for fund orders').waitFor();
  await page.getByRole('checkbox').check();
  await press('Accept and continue');
  await title('Check your switch').waitFor();
  await lookAtBothSizes('switch');
  await press('Switch now');
  await heading('Do you accept this?').waitFor();
  await lookAtBothSizes('acknowledge');
  await press('I accept, and switch');
  await giveCodeByMessage();
  await title('Your switch is placed').waitFor();
  await press('Details of your switch');
  // 10 units of the one fund buy 21.8428 of the other. He sells exactly this number below, which
  // leaves none.
  await read('21.8428 units');
  await lookAtBothSizes('switched');
  await press('Done');
  await tapRow(/^Global Bond Fund/);
  await tapRow('Sell');
  await fill({ 'Units to sell': '21.8428' });
  await press('Continue');
  await page.getByRole('checkbox').check();
  // This time the review follows straight after the key facts; the terms he accepted for the
  // switch aren't asked again.
  await press('Continue');
  await title('Check your sale').waitFor();
  await pick(/^Account that gets the money/, /^Everyday Account/);
  await lookAtBothSizes('sale');
  // The sale goes through, but its answer never arrives. The app can't tell him how it ended, so
  // it leads him to his orders.
  bank.trouble('mutualFund/sellConfirm', 'lost');
  await press('Sell now');
  await giveCodeByMessage();
  await answer('OK');
  await title('Fund orders').waitFor();
  // He had 48 units of the first fund and switched 10. The other stands at 0, so the sale did
  // reach the books although its answer was lost.
  expect([unitsOf('GLEQ'), unitsOf('GLBD')]).toEqual(['38', '0']);
});

it('is kept from a sale that would leave his loan without cover, and switches in its place', async () => {
  await start({ market: 'SG', customer: userId });
  const { account, books, hold, unitsOf } = ownFunds();
  hold('FRNT', 5000);
  // Comes after the new holding, because the loan is worked out once from the balance of this
  // moment and doesn't move with it later.
  account.lent = books.balance(account).div(2);
  await open();
  await takeWay('Your funds');
  await tapRow(/^Frontier Markets Fund/);
  await tapRow('Sell');
  // All of the new holding. The sale is stopped before the review, and the page of the fund offers
  // the switch as the other way.
  await fill({ 'Units to sell': '5000' });
  await press('Continue');
  await heading("You can't sell this fund now").waitFor();
  await lookAtBothSizes('cut-off');
  await press('Close');
  await press('Back');
  await tapRow('Switch to another fund');
  await tapRow(/^Asian Income Fund/);
  await press('Questions about switching');
  await tapRow('What does it cost?');
  await lookAtBothSizes('questions');
  await press('Back');
  // Here the comma parts the thousands, whereas in the first test it was the decimal sign: 1000 of
  // the 5000 units.
  await fill({ 'Units to switch': '1,000' });
  await press('Continue');
  await press('Switch now');
  // Two questions come one after the other, first about the wait and then about what he accepts.
  // The code is asked after both.
  await heading('Your order will wait').waitFor();
  await lookAtBothSizes('next day');
  await press('Go on');
  await press('I accept, and switch');
  await giveCodeByMessage();
  await title('Your switch is placed').waitFor();
  // 5000 less 1000 are left. The units of the new fund aren't there yet, since the switch waits
  // for the next day.
  expect([unitsOf('FRNT'), unitsOf('ASIN')]).toEqual(['4000', '0']);
  await press('Done');
  await tap(ownEquity());
  await tapRow('Sell');
  await fill({ 'Units to sell': '90' });
  await press('Continue');
  // A smaller sale brings a warning about the loan but isn't stopped.
  await read(/^You have borrowed against these investments/);
  await lookAtBothSizes('margin');
  await press('Sell now');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await lookAtBothSizes('sold');
  // He had 96 units and sold 90.
  expect(unitsOf('GLEQ')).toBe('6');
  await tapRow('See your fund orders');
  await row(/^Global Equity Fund.*Sale/).waitFor();
  expect(complaints).toEqual([]);
});
