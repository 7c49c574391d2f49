/** An investor finds a share, agrees to what its market asks, and buys or sells it. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { ordersIn } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  field,
  fill,
  heading,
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
  turnTo,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';
/**
 * Takes the first order of each investment account and then the first of those. So it is the
 * latest only if `ordersIn` puts the newest first and no later account has a newer one. With no
 * order at all it gives undefined, and the comparison in the journey fails.
 */
const latestOrder = () => {
  const { books } = bank.customer(userId);
  const [latest] = books.accounts('investment').flatMap((account) => ordersIn(books, account).slice(0, 1));
  // `toFixed()` makes plain text of the quantity, so the journeys compare it with '5' and '500',
  // not with numbers.
  return latest && [latest.stock.code, latest.side, latest.status, latest.quantity.toFixed()];
};

it('buys a share of a new market once he has agreed to its terms', async () => {
  await start({ market: 'HK', customer: userId, signedOn: true });
  await openScreen('ebrokerage/trade-now-200');
  // `count()` looks once and doesn't wait, so the screen has to be there first: on an empty page,
  // a count of 0 would prove nothing.
  await read('Harbour');
  // In digital wealth, the bank doesn't trade there.
  expect(await button('Shenzhen').count()).toBe(0);
  await lookAtBothSizes('begin');
  await press('United States');
  await page.getByRole('searchbox').fill('juni');
  await row(/^Juniper Coffee/).waitFor();
  await lookAtBothSizes('found');
  await tapRow(/^Juniper Coffee/);

  await title('Before you trade').waitFor();
  await lookAtBothSizes('agreements');
  expect(await row(/^Exchange of Shanghai/).isDisabled()).toBe(true);
  // The order matters: the row of Shanghai is still disabled when the list first shows, so the
  // places before it are agreed to first.
  for (const place of [
    'Where prices come from',
    'Exchanges of the United States',
    'Exchange of Shanghai',
    'Exchange of Shenzhen',
  ]) {
    await tapRow(new RegExp(`^${place}`));
    await heading(place).waitFor();
    if (place.endsWith('States')) await lookAtBothSizes('agreement');
    await press('I agree');
    await title('Before you trade').waitFor();
  }
  // The four agreements aren't enough: the button stays disabled until he has also ticked the
  // statement below.
  expect(await button('Agree to all of them').isDisabled()).toBe(true);
  await page.getByRole('checkbox', { name: /^This is true/ }).check();
  // A trouble strikes one call and is then over, which is why the same press succeeds the second
  // time with nothing reset in between.
  bank.trouble('ebrokerage/updateCustomerAgreement', new Refusal('BUSY', ''));
  await press('Agree to all of them');
  await read("We couldn't take your consent. Please try again.");
  // Who buys doesn't wait for what he could sell.
  bank.trouble('ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry', new Refusal('BUSY', ''));
  // This time the consent is taken, but reading the agreements back fails. 'Try again' must then
  // lead on to the order without asking him to agree once more.
  bank.trouble('ebrokerage/retrieveCustomerAgreement', new Refusal('BUSY', ''));
  await press('Agree to all of them');
  await title("You can't order this share right now").waitFor();
  await lookAtBothSizes('unavailable');
  await press('Try again');

  await title('Your order').waitFor();
  await press('Review order');
  await read('Please enter how many shares.');
  // The amount is checked at two points: a hint appears as soon as it is typed, and asking for the
  // review regardless brings up a dialog.
  await fill({ 'Number of shares': '900000' });
  await read('This is more than your account can pay.');
  await lookAtBothSizes('too much');
  await press('Review order');
  await heading("There isn't enough money").waitFor();
  await lookAtBothSizes('too little money');
  await answer('Back to my order');
  await fill({ 'Number of shares': '5', 'Price of one share': '30' });
  bank.trouble('ebrokerage/postOrderPreprocess', 'unheard');
  await press('Review order');
  await read(/^We can't reach the bank, so nothing has been ordered/);
  await press('Review order');

  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review');
  await tapRow(/^Pay from/);
  // `nth` counts from 0, so this is the second account in the list.
  await page.getByRole('dialog').getByRole('listitem').nth(1).getByRole('button').click();
  await button('Confirm and buy').waitFor();
  bank.trouble('ebrokerage/brokerageEquityOrderConfirmation', new Refusal('BUSY', ''));
  await press('Confirm and buy');
  await read('Nothing was ordered. Please try again.');
  // A double click must not buy twice. With the refused attempt before it, the bank has been asked
  // 1 + 1 = 2 times; a second order from the double click would make it 3.
  await button('Confirm and buy').dblclick();
  await title('You have bought the shares').waitFor();
  await lookAtBothSizes('bought');
  expect(sent('ebrokerage/brokerageEquityOrderConfirmation')).toBe(2);
  expect(latestOrder()).toEqual(['JUNI', 'BUY', 'EXECUTED', '5']);
  // Going back from a finished purchase must lead to an empty form, not to the order that has just
  // been carried out.
  await page.goBack();
  await title('Your order').waitFor();
  expect(await field('Number of shares').inputValue()).toBe('');
  // The pattern names the complaints that the troubles above bring about; anything else that was
  // complained of fails the journey.
  expect(unexpected(/BUSY|REFUSED|postOrderPreprocess|INSUFFICIENT_FUNDS/)).toEqual([]);
});

it('says what he knows of a fund that is traded, and goes on with his order', async () => {
  await start({ market: 'HK', customer: userId, signedOn: true });
  await openScreen('krq-qjv/investment-selector-100?flow=TQ&contextId=C7');
  await press('Slide 3 of 3');
  await tap(button("Let's go").last());
  await title('Buy and sell shares').waitFor();
  await page.getByRole('searchbox').fill('02815');
  await tapRow(/^Hong Kong Shares ETF/);
  await title('Your order').waitFor();
  await tapRow(/^Add to a watchlist/);
  await lookAtBothSizes('watchlists');
  await answer(/^Power/);
  await read('Added to Power');
  await tapRow(/^Who waits/);
  await lookAtBothSizes('price queue');
  await press('Close');
  await fill({ 'Number of shares': '200', 'Price of one share': '20' });
  await read('Please enter a multiple of 500.');
  // This share is traded in lots of 500, so 200 was turned down and 500 passes. The price of 20
  // stays as it was typed.
  await fill({ 'Number of shares': '500' });
  await press('Review order');
  await heading('What do you know of it?').waitFor();
  await answer('Tell us what you know');
  await title('What you know').waitFor();
  await page.getByRole('checkbox', { name: 'None of them' }).check();
  await read(/^Then this product isn't for you yet/);
  expect(await button('Go on with my order').isDisabled()).toBe(true);
  // He doesn't untick 'None of them' himself: naming a product and how he learned of it must be
  // enough to free the button.
  await page.getByRole('checkbox', { name: /^Exchange-traded funds/ }).check();
  await page.getByRole('radio', { name: 'I have taken a course' }).check();
  await lookAtBothSizes('knowledge');
  // Strikes after he has told what he knows. The next review must go straight to the confirmation
  // and not ask him again.
  bank.trouble('ebrokerage/postOrderPreprocess', new Refusal('BUSY', ''));
  await press('Go on with my order');
  await title('Not ordered yet').waitFor();
  await lookAtBothSizes('stopped');
  await press('Back to my order');
  await press('Review order');
  await title('Check and confirm').waitFor();
  await press('Confirm and buy');
  await title('Your order is placed').waitFor();
  await page.getByText('What you have ordered').click();
  await lookAtBothSizes('waits');
  expect(latestOrder()).toEqual(['02815', 'BUY', 'PENDING', '500']);
  await press('Back to my challenge');
  await button('Back to my challenge').waitFor({ state: 'detached' });
  await press('Make another trade');
  await title('Buy and sell shares').waitFor();
  expect(unexpected(/KNE_ETF|BUSY/)).toEqual([]);
});

it('limits a loss on a share that he holds', async () => {
  await start({ market: 'HK', customer: userId, signedOn: true });
  const { books } = bank.customer(userId);
  // Written into the bank's books before the app opens, so that no agreements stand between him
  // and the orders below.
  agreementsOf(books).markets.add('US').add('SH');
  await open();
  await takeWay('Buy and sell shares');
  await title('Buy and sell shares').waitFor();
  await press('Shanghai');
  await read('Most traded today');
  await lookAtBothSizes('most traded');
  await tapRow(/^Yangtze Locks/);
  await fill({ 'Number of shares': '100' });
  await press('Review order');
  await heading('Who buys there?').waitFor();
  await answer('Back to my order');
  await press('Back');
  await page.getByRole('searchbox').fill('nwnd');
  // No result is tapped in between: searching all markets for this code leads straight to the
  // order.
  await tapRow(/^Search all markets/);
  await title('Your order').waitFor();
  bank.trouble('ebrokerage/retrieveQuotationProcedure', 'bare');
  await press('Refresh');
  await read("We couldn't get a new price. Please try again.");
  // The old price must stay on show when no new one comes. The dot in the pattern lets any one
  // character, such as a no-break space, stand between the currency and the figure.
  await row(/^Northwind Energy.*USD.\d/).waitFor();
  await turnTo('Sell');
  await tapRow(/^Type of order/);
  await lookAtBothSizes('types');
  await answer(/^To limit a loss, at my price/);
  expect(await field('Lowest price at which you sell').inputValue()).toBe('');
  await fill({ 'Number of shares': '9999', 'Sell once it costs': '50' });
  await read('You can sell 120 at most.');
  await fill({ 'Number of shares': '3', 'Lowest price at which you sell': '48' });
  await press('Show the calendar');
  // Takes the last button that can be pressed, so the journey names no date and works on whatever
  // day it runs.
  await page.getByRole('dialog').getByRole('button', { disabled: false }).last().click();
  await lookAtBothSizes('stop loss');
  await tapRow(/^Northwind Energy/);
  await heading('Northwind Energy').waitFor();
  expect(await button('Sell').count()).toBe(0);
  await press('Back');
  await title('Your order').waitFor();
  await press('Review order');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review of a sale');
  // The review is worked out anew for another account. If that fails, the order must stay with the
  // account that it had, and choosing again must work.
  bank.trouble('ebrokerage/postOrderPreprocess', new Refusal('BUSY', ''));
  await pick(/^Held in/, /^Joint/);
  await read(/^Your order stays with Investment Account/);
  await row(/^Held in Investment/).waitFor();
  await pick(/^Held in/, /^Joint/);
  // `isEnabled()` answers at once, so it is asked again and again until the new review has come.
  await expect.poll(() => button('Confirm and sell').isEnabled()).toBe(true);
  await page.reload();
  await title('Your order').waitFor();
  await row(/^Held in Joint/).waitFor();
  // The reload has kept the side and the account, but not the figures or the type of order: the
  // field is called 'Price of one share' again.
  await fill({ 'Number of shares': '4', 'Price of one share': '99' });
  await press('Review order');
  // Unlike 'unheard', where nothing was ordered, 'lost' means that the bank acts and its answer
  // goes astray. So he is sent to his orders, where the sale of 4 at USD 99 does stand.
  bank.trouble('ebrokerage/brokerageEquityOrderConfirmation', 'lost');
  await press('Confirm and sell');
  await read(/^Your share orders show/);
  await press('OK');
  await row(/^Account Joint/).waitFor();
  await row(/Sale of 4 at USD 99/).waitFor();
  expect(unexpected(/BCAN_CN|BUSY|no answer|Confirmation/)).toEqual([]);
});
