/** An investor looks up what he has ordered of funds. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { buyFunds, fundAccountsOf, fundOrdersIn } from '#stand-ins/bank/books/fund-orders';
import { fundOf } from '#stand-ins/bank/books/funds';
import {
  bank,
  complaints,
  dialog,
  fill,
  lookAtBothSizes,
  open,
  openScreen,
  page,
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
  buyFunds(
    books,
    Array.from({ length: 21 }, () => order),
  );
  // The latest is of a kind that the app doesn't know.
  Object.assign(fundOrdersIn(books, account)[0] ?? {}, { side: 'MOVE', status: 'ON_HOLD' });
}

it('finds an order among many, and sees which accounts have paid', async () => {
  await start({ customer: 'demo-wealth' });
  buyOften();
  await open();
  await takeWay('Investments');
  bank.trouble('mutualFund/listOfOrders', 'unheard');
  await press('Fund orders');
  await read("We couldn't load your orders.");
  await press('Try again');
  await row(/^Balanced/)
    .first()
    .waitFor();
  await read(/^Order, /);
  await lookAtBothSizes('orders');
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
  await read('There are no such orders.');
  await lookAtBothSizes('no sales');
  await press('All');
  await turnTo('Monthly');
  await fill({ 'Search by fund': '' });
  await read(/^Next on/);
  await tapRow(/^Asia/);
  await read('Savings plan', dialog());
  await press('Close');
  await turnTo('One-time');
  await press('Choose dates');
  await press('Show orders');
  await tapRow(/^Account/);
  await tapRow(/^Joint Investment Account/);
  await read('There are no such orders.');

  await press('About your fund account');
  await title('Your fund account').waitFor();
  await read('Available');
  await lookAtBothSizes('the account');
  await page.goBack();
  await title('Fund orders').waitFor();
  expect(unexpected(/listOfOrders/)).toEqual([]);
});

it('sees the orders of one kind of fund', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openScreen('fund-orders/orders?investmentType=MONEY_MARKET');
  await read('There are no such orders.');
  expect(complaints).toEqual([]);
});

it('has no fund account yet', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  await openScreen('fund-orders/orders');
  await read(/^You have no fund account yet/);
  await lookAtBothSizes('no account');
  expect(complaints).toEqual([]);
});
