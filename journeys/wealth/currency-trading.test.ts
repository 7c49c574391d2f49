/** A customer exchanges money between his accounts, and waits for better rates. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import {
  currencyOrders,
  deleteRateAlert,
  placeCurrencyOrder,
  rateAlerts,
} from '#stand-ins/bank/books/currency-orders';
import { walletOf } from '#stand-ins/bank/books/wallets';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  homeSheet,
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
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * The call that exchanges the money, named once for provoking trouble and for counting how often
 * it was sent.
 */
const confirm = 'nwallet/buySellConfirm';

it('exchanges money at the rate that shows', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  const dollars = books.accounts('savings').find(({ currency }) => currency === 'USD')!;
  // Read from the bank's books before the purchase, so that the gain can be measured there and not
  // only on the page.
  const before = books.balance(dollars);
  await open();
  await takeWay('Foreign exchange');
  await read(/^1 USD = SGD\s1\.3/);
  await read(/The next rate comes in \d+ seconds/);
  await lookAtBothSizes('what a currency costs');

  await press('Buy and sell');
  await read(/SGD\s.* available/);
  await lookAtBothSizes('nothing entered');
  await fill({ 'You buy': '99999999' });
  await read(/^There is only SGD/);
  expect(await button('Confirm').isDisabled()).toBe(true);
  await lookAtBothSizes('too much');
  await fill({ 'You buy': '100' });
  // The pattern accepts 20 to 29 seconds, so a rate with less time left doesn't satisfy this step.
  await read(/This rate holds for 2\d seconds/);
  bank.trouble(confirm, 'refusal');
  await press('Confirm');
  await title('Nothing has been exchanged').waitFor();
  await lookAtBothSizes('refused');
  await press('Close');
  // After the refusal he needs a rate that holds before he can confirm again, so the test waits
  // for one.
  await read(/This rate holds for/);
  // Two quick clicks must exchange once. The refused call and this one make 2, and the dollars
  // grow by 100.00; a second exchange would make it 200.00.
  await button('Confirm').dblclick();
  await title('Your money is exchanged').waitFor();
  await read('USD 100.00');
  await lookAtBothSizes('exchanged');
  expect(sent(confirm)).toBe(2);
  expect(books.balance(dollars).minus(before).toFixed(2)).toBe('100.00');
  await press('Done');
  await homeSheet().waitFor();
  // Checked before the lost answer below is provoked, so the pattern has to allow for the refusal
  // only.
  expect(unexpected(/REFUSED/)).toEqual([]);

  await takeWay('Buy and sell currencies');
  await fill({ 'You sell': '10' });
  await read(/This rate holds for/);
  bank.trouble(confirm, 'lost');
  await press('Confirm');
  // More than one dialog can be on the page, and the notice is the last. Its last button leads
  // back to the rates, where he can't confirm the same exchange once more.
  await read('Look at your accounts first', dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await title('Foreign exchange').waitFor();
});

it('waits for a better rate, and gives it up again', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const { books } = bank.customer();
  await open();
  await takeWay('Set a currency order');
  await read(/It is HKD\s7\.\d+ now\. Wait for a lower one\./);
  // He waits for a dollar that costs less. It stands at 7 point something, so a target of 9 is met
  // already and there is nothing to wait for.
  await fill({ 'Target rate': '9', 'You sell': '780' });
  await read(/you need not wait for this rate/);
  expect(await button('Confirm').isDisabled()).toBe(true);
  await lookAtBothSizes('a rate that is there already');
  // At 7.5, his 780 Hong Kong dollars buy 780 / 7.5 = 104.00 US dollars, the amount by which the
  // steps below find this order.
  await fill({ 'Target rate': '7.5' });
  await read(/It is HKD\s7\.\d+ now\. Wait/);
  await tapRow(/^Good till/);
  await dialog().waitFor();
  await lookAtBothSizes('its last day');
  await page.keyboard.press('Escape');
  await lookAtBothSizes('an order');
  await press('Confirm');
  await title('Order placed').waitFor();
  await read('USD 104.00');
  await lookAtBothSizes('placed');
  // One order was in the books from the start; the other is his.
  expect(currencyOrders(books)).toHaveLength(2);

  // Another one was due, but he has too little for it.
  const [placed] = currencyOrders(books);
  // Everything else is taken over from the first order in the list. The target of 9 has been
  // reached, as shown above, but 7,000,000 is more than the account holds, so the order ends as
  // 'Not exchanged'.
  placeCurrencyOrder(books, {
    ...placed!,
    target: new Big(9),
    received: new Big(900_000),
    amount: new Big(7_000_000),
  });
  await press('Orders and alerts');
  await title('Orders and alerts').waitFor();
  await read('USD 104.00');
  await lookAtBothSizes('orders');
  await tapRow(/Not exchanged/);
  await read(/there was not enough money in your/);
  await lookAtBothSizes('an order that has failed');
  await press('Close');
  await tapRow(/USD 104\.00/);
  await lookAtBothSizes('an order to cancel');
  await press('Cancel order');
  await read('Your order is cancelled.');
  await row(/USD 104\.00/).waitFor({ state: 'hidden' });
  // Three orders less the cancelled one leave the failed one and the one for USD 500.00 that still
  // waits.
  expect(currencyOrders(books)).toHaveLength(2);

  // The market reaches the rate of this one while he looks at it.
  await tapRow(/USD 500\.00/);
  // Of the two that are left, only the waiting one has no `failure`. It is changed in place in the
  // books while the open page still shows it as waiting, so the cancelling comes too late.
  const waiting = currencyOrders(books).find(({ failure }) => !failure)!;
  Object.assign(waiting, { target: new Big(9) });
  await press('Cancel order');
  await read(/^This order has ended. Your accounts show/);
  await press('Close');

  await turnTo('Alerts');
  await read('Reached');
  await lookAtBothSizes('alerts');
  await tapRow(/Reached/);
  await title('Your rate is here').waitFor();
  await lookAtBothSizes('a rate that is reached');
  await tapRow('Delete alert');
  await answer('Delete alert');
  await read(/^Your alert for .* is deleted/);
  await press('Add price alert');
  await tapRow(/^Currency to sell/);
  await answer(/^CNY/);
  await press('Confirm');
  await fill({ 'Target rate': '7' });
  await lookAtBothSizes('an alert');
  await press('Add now');
  await title('Alert added').waitFor();
  await lookAtBothSizes('an alert that is added');
  // The list begins with the newest alert, so the first entry must be the one just added.
  expect(rateAlerts(books)[0]).toMatchObject({ sold: 'CNY', bought: 'USD' });
  // Only the orders are refused. The alerts must still show and open, so trouble with one list may
  // not take the other away.
  bank.trouble('nwallet/viewOrders', 'refusal');
  await press('View alerts');
  await turnTo('Orders');
  await read(/^We can't show your orders right now/);
  await lookAtBothSizes('orders missing');
  await turnTo('Alerts');
  await tapRow(/^CNY to USD/);
  // The other one ends by itself meanwhile.
  deleteRateAlert(books, rateAlerts(books).at(-1)!.reference);
  // Both alerts are gone from the books after this, though he deleted only one himself. The page
  // must therefore say that there are none, and not merely strike out the one he deleted.
  await press('Delete alert');
  await read(/^Your alert for .* is deleted/);
  await read(/^You have no/);
  await lookAtBothSizes('no alerts');
  expect(rateAlerts(books)).toEqual([]);
  // None of the results says any longer that something waits.
  await press('Back');
  await homeSheet().waitFor();
  // Two kinds of trouble were meant to happen: the refused list of orders, and the order that had
  // ended before he cancelled it.
  expect(unexpected(/REFUSED|NO_SUCH_ORDER/)).toEqual([]);
});

it('opens an account for a currency that is new to the customer, and goes on', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  const card = books.debitCards[0]!;
  await open();
  await takeWay('Exchange rates');
  await read('EUR Euro');
  await lookAtBothSizes('all rates');
  await tapRow(/^Kind of exchange/);
  await answer(/^Bank notes/);
  await read('Bank notes');
  await press('Back');
  await takeWay('Foreign exchange');
  await press('All currencies');
  await lookAtBothSizes('all currencies');
  await answer(/^JPY/);
  await read(/^1 SGD = JPY\s11\d/);
  await lookAtBothSizes('another currency');
  await press('EUR');
  await press('Add currency');
  await title('Open an account in EUR').waitFor();
  await read(/First let your debit card pay in other currencies/);
  await lookAtBothSizes('no wallet');
  await press('Back');
  // Puts his dollar account into the card's wallet directly in the books, without the pages for
  // setting up a card. Pressing 'Add currency' again then finds a card that can pay in other
  // currencies.
  walletOf(card).add(books.accounts('savings').find(({ currency }) => currency === 'USD')!);
  await press('Add currency');
  await read(/We open one for you/);
  await lookAtBothSizes('an account to open');
  await press('Open account');
  await title('Buy and sell').waitFor();
  await read(/^EUR Account/);
  await lookAtBothSizes('the new account');
  expect(books.accounts('savings').map(({ currency }) => currency)).toContain('EUR');
  await tapRow(/^Selling from/);
  // More than one would fail.
  await dialog()
    .getByRole('button', { name: /EUR Account/ })
    .waitFor();
  await answer(/^Savings Account/);
  await lookAtBothSizes('the account that sells');
  // Looked for within the dialog, because the form behind it has a Confirm of its own.
  await tap(dialog().getByRole('button', { name: 'Confirm' }));
  await read(/^Savings Account/);
  await press('Back');
  await title('Foreign exchange').waitFor();
  // The euro now has an account, so buying and selling is offered where there was only 'Add
  // currency' before.
  await button('Buy and sell').waitFor();
  expect(complaints).toEqual([]);
});

it('reads once how to get further currencies', async () => {
  await start({ market: 'AU', customer: 'demo' });
  await open();
  await takeWay('Foreign exchange');
  const tip = page.getByText(/^You can have an account in any of these currencies/);
  await tip.waitFor();
  await lookAtBothSizes('a tip');
  await press('Close');
  await tip.waitFor({ state: 'hidden' });
  await press('Back');
  await takeWay('Foreign exchange');
  // Waits until the page has its rates. `count()` looks just once, and on a page still loading it
  // would find no tip even if one were about to come.
  await read(/The next rate comes in \d+ seconds/);
  expect(await tip.count()).toBe(0);
  expect(complaints).toEqual([]);
});
