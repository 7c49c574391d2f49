/** An investor looks up what he has ordered of funds. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { buyFunds, fundAccountsOf, fundOrdersIn } from '#stand-ins/bank/books/fund-orders';
import { fundOf } from '#stand-ins/bank/books/funds';
import {
  answer,
  bank,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
  press,
  read,
  row,
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/** Twenty-one small ones, of which the bank gives twenty at once. */
function buyOften() {
  const { books } = bank.customer('demo-wealth');
  const [account] = fundAccountsOf(books, books.relationships[0]);
  const [cash] = books.accounts('savings').filter(({ currency }) => currency === 'USD');
  if (!account || !cash) throw new Error('He has no accounts');
  const order = { account, cash, fund: fundOf('BALN'), amount: new Big(500) };
  // The same order twenty-one times over, 21 x 500 = 10500 in all. They are the newest in the
  // books, so they push his older orders off the bank's first twenty.
  buyFunds(
    books,
    Array.from({ length: 21 }, () => order),
  );
  // The latest is of a kind that the app doesn't know.
  Object.assign(fundOrdersIn(books, account)[0] ?? {}, { side: 'MOVE', status: 'ON_HOLD' });
}

it('finds an order among many, and sees which accounts have paid', async () => {
  await start({ customer: 'demo-wealth' });
  // Between start and open, so that the orders are there before the app first asks for them.
  buyOften();
  await open();
  await takeWay('Investments');
  bank.trouble('mutualFund/listOfOrders', 'unheard');
  await press('Fund orders');
  await read("We couldn't load your orders.");
  await press('Try again');
  // Many rows begin like this, and waitFor refuses a locator that matches more than one.
  await row(/^Balanced/)
    .first()
    .waitFor();
  await read(/^Order, /);
  await lookAtBothSizes('orders');
  // The search covers what has been loaded. The first twenty are all of the balanced fund, so
  // 'equity' finds nothing until 'Show more' brings the older orders.
  await fill({ 'Search by fund': 'equity' });
  await read('None of the orders here match.');
  await press('Show more');
  await tapRow(/^Global Equity Fund/);
  await read('Done', dialog());
  await lookAtBothSizes('an order');
  await press('Close');

  await press('Choose dates');
  // It begins with today.
  await lookAtBothSizes('dates');
  await press('Show orders');
  await read('None of the orders here match.');
  await press('Sales');
  // Two messages are told apart: above, there are orders but the search, still 'equity', hides
  // them; here there is no sale within the dates, and so nothing to search.
  await read('There are no such orders.');
  await lookAtBothSizes('no sales');
  await press('All');
  await turnTo('Monthly');
  await fill({ 'Search by fund': '' });
  await read(/^Next on/);
  await tapRow(/^Asia/);
  await read('Savings plan', dialog());
  await press('Close');
  await press('Change or cancel a savings plan');
  await title('Your savings plans').waitFor();
  await press('Back');
  // Coming back from his savings plans must leave 'Monthly' chosen, or no next date would be
  // shown.
  await read(/^Next on/);
  await turnTo('One-time');
  await press('Choose dates');
  await press('Show orders');
  await tapRow(/^Account/);
  await tapRow(/^Joint Investment Account/);
  // The next test finds an order of the two when no dates are set; here the dates begin with today
  // and leave it out.
  await read('There are no such orders.');

  await press('About your fund account');
  await title('Your fund account').waitFor();
  await read('Available');
  await lookAtBothSizes('the account');
  await page.goBack();
  await title('Fund orders').waitFor();
  expect(unexpected(/listOfOrders/)).toEqual([]);
});

it('sees the orders of one kind of fund, and then those with his partner', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openScreen('fund-orders/orders?investmentType=MONEY_MARKET');
  await read('There are no such orders.');
  const joint = bank.customer('demo-wealth').books.relationships.find(({ isJoint }) => isJoint);
  const ofBoth = `/fund-orders/orders?relationshipId=${joint?.id}`;
  // Changes the part after the # alone, so the app isn't loaded anew and must take up the new
  // address by itself. The address is handed over as an argument because the function runs in the
  // browser, where the test's variables don't exist.
  await page.evaluate((to) => (location.hash = to), ofBoth);
  await row(/^Account.*Joint Investment Account/).waitFor();
  await row(/^Global Equity Fund/).waitFor();
  expect(complaints).toEqual([]);
});

it('finds an order whose answer was lost where it stands, for himself or with his partner', async () => {
  await start({ customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  const relationship = books.relationships.find(({ isJoint }) => isJoint);
  // The two need a dollar account of their own to pay from, so the first savings account is made
  // theirs before the screen opens.
  Object.assign(books.accounts('savings')[0]!, { relationship, currency: 'USD' });
  const fund = { fundCode: 'BALN', isinCode: '', riskRating: '3' };
  await openScreen(`mutual-fund/mac-200?selectedFund=${encodeURIComponent(JSON.stringify(fund))}`);
  await page.getByRole('radio', { name: /^Jordan Ashby and/ }).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '600' });
  await press('Continue');
  // The two pay from what is theirs, and get their money there.
  await row(/^From Savings/).waitFor();
  await page.getByRole('checkbox', { name: /^I('ll| have) read/ }).check();
  await page.getByRole('checkbox', { name: /^I understand/ }).check();
  // The bank carries out the order, but its answer doesn't arrive. He orders only once, and the
  // 600 stand in the list all the same.
  bank.trouble('mutualFund/orderConfirm', 'lost');
  await press('Confirm the order');
  await giveCodeByMessage();
  await answer('OK');
  await row(/^Account.*Joint Investment Account/).waitFor();
  await row(/^Balanced World Fund.*600/).waitFor();
  // He turns to his own account, so that the list has to change back by itself after the sale for
  // both, whose answer is lost too.
  await pick(/^Account/, /^Investment Account/);

  await takeWay('Your funds');
  // He has twice as much of the same fund by himself.
  await tapRow(/^Global Equity Fund.*480/);
  await tapRow('Sell');
  await fill({ 'Units to sell': '2' });
  await press('Continue');
  await title('Check your sale').waitFor();
  await row(/^Account that gets the money Savings/).waitFor();
  bank.trouble('mutualFund/sellConfirm', 'lost');
  await press('Sell now');
  await giveCodeByMessage();
  await answer('OK');
  await row(/^Account.*Joint Investment Account/).waitFor();
  await row(/^Global Equity Fund.*Sale/).waitFor();
  expect(unexpected(/no answer|Confirm/)).toEqual([]);
});

it('has no fund account yet', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  await openScreen('fund-orders/orders');
  await read(/^You have no fund account yet/);
  await lookAtBothSizes('no account');
  expect(complaints).toEqual([]);
});
