/** An investor comes from the menu of shares to an order on pages, and puts right what keeps the bank from taking it. */
import { expect, it } from 'vitest';
import { coverageOf, agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { ordersIn } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  row,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';
const way = 'All about shares';
const confirm = 'ebrokerage/brokerageEquityOrderConfirmation';

/**
 * Takes the first order of each investment account, and of those the first there is. The tests
 * rely on the books listing the newest order first. A customer without orders gives undefined;
 * otherwise the quantity is turned into text, so that it compares with a plain '5'.
 */
const latestOrder = () => {
  const { books } = bank.customer(userId);
  const [latest] = books.accounts('investment').flatMap((account) => ordersIn(books, account).slice(0, 1));
  return latest && [latest.stock.code, latest.side, latest.status, latest.quantity.toFixed()];
};

/**
 * A tap turns the box over, whatever its state: the same call ticks it and clears it again.
 */
const tick = (name: RegExp) => tap(page.getByRole('checkbox', { name }));

it('finds a share of a new market, agrees to its terms, and buys it once', async () => {
  await start({ market: 'HK', customer: userId });
  await open();
  await takeWay(way);
  await title('Brokerage').waitFor();
  await lookAtBothSizes('menu');
  await tapRow(/^Your account for shares/);
  await title('Accounts for shares').waitFor();
  await press('Back');
  await title('Brokerage').waitFor();
  // He waits for no account.
  await page.evaluate("openDeeplink('LVQ_STOCKSERVICES', { feature: 'pendingApplicationPage' })");
  await title('You have a securities account').waitFor();
  await press('Close');
  await takeWay(way);
  await tapRow(/^Buy and sell/);
  await title('Buy and sell').waitFor();
  await lookAtBothSizes('no share yet');
  await tapRow(/^Share/);
  await title('Which share?').waitFor();
  await lookAtBothSizes('begin');
  await page.getByRole('searchbox').fill('juni');
  await tapRow(/^Juniper Coffee/);

  await title('Before you trade').waitFor();
  await lookAtBothSizes('agreements');
  // The order of the places below matters. Shanghai can't be opened at first, and can once those
  // before it are agreed to.
  expect(await row(/^Exchange of Shanghai/).isDisabled()).toBe(true);
  for (const place of [
    'Where prices come from',
    'Exchanges of the United States',
    'Exchange of Shanghai',
    'Exchange of Shenzhen',
  ]) {
    await tapRow(new RegExp(`^${place}`));
    await title(place).waitFor();
    // The agreements look alike, so one of them stands for all in the pictures.
    if (place.endsWith('States')) await lookAtBothSizes('agreement');
    await say('Do you agree to this?', 'Yes');
    await press('Confirm');
    await title('Before you trade').waitFor();
  }
  await tick(/^This is true/);
  // Whoever pays tax there can't agree to the exchanges of the United States here, so that row
  // goes. The others can still be agreed to, which is why the button stays enabled. The answer is
  // then set back to "No", as he wants to trade there.
  await say('Do you pay tax in the United States?', 'Yes');
  await read(/^Then the United States wants further papers/);
  await row(/^Exchanges of the United States/).waitFor({ state: 'hidden' });
  expect(await button('Agree to all of them').isEnabled()).toBe(true);
  await say('Do you pay tax in the United States?', 'No');
  // The consent fails once. What he ticked and answered has to outlive the message, because he
  // presses the same button again without filling in anything.
  bank.trouble('ebrokerage/updateCustomerAgreement', new Refusal('BUSY', ''));
  await press('Agree to all of them');
  await read("We couldn't take your consent. Please try again.");
  await press('Close');
  await press('Agree to all of them');
  await title('Now you can trade').waitFor();
  await lookAtBothSizes('agreed');
  await press('Go on');

  await title('Buy and sell').waitFor();
  await read('Last price');
  await fill({ 'Number of shares': '900000' });
  await read('This is more than your account can pay.');
  await lookAtBothSizes('order');
  // The warning about the money doesn't block the button. It is the bank that refuses, and the
  // refusal leads to his waiting orders, from where one step back returns to the form.
  await press('Review order');
  await title('Nothing was ordered').waitFor();
  await lookAtBothSizes('too little money');
  await tapRow('See what waits for your money');
  await title('Trade status').waitFor();
  await press('Back');
  // This refusal sends him to another form in the middle of the order. He comes back without
  // filling it in, and can go on, since the trouble met one request only.
  bank.trouble('ebrokerage/postOrderPreprocess', new Refusal('REVIEW_DUE', ''));
  await press('Review order');
  await answer('Update form');
  await title('Your experience with investments').waitFor();
  await press('Back');
  await fill({ 'Number of shares': '5', 'Price of one share': '30' });
  await press('Review order');
  await title('Check and confirm').waitFor();
  await tapRow(/^You pay/);
  await read('Commission');
  await lookAtBothSizes('review');
  // The box is already ticked when he gets here, so the first tap clears it and blocks the button,
  // and the second ticks it again.
  await tick(/^I know the fees/);
  expect(await button('Confirm and buy').isDisabled()).toBe(true);
  await tick(/^I know the fees/);
  await button('Confirm and buy').dblclick();
  await passStepUp(title('Your order is placed'));
  await read('You have bought 5 of Juniper Coffee.');
  await lookAtBothSizes('bought');
  // Two clicks and a step-up, but one order sent. The books are asked as well, as the screen alone
  // would not prove what was bought.
  expect(sent(confirm)).toBe(1);
  expect(latestOrder()).toEqual(['JUNI', 'BUY', 'EXECUTED', '5']);
  await press('Make another trade');
  await title('Buy and sell').waitFor();
  // A new trade starts without a share, and so without a field for the number. Going back leads to
  // the menu, not into the order that is done.
  expect(await field('Number of shares').count()).toBe(0);
  await press('Back');
  await title('Brokerage').waitFor();
  expect(unexpected(/BUSY|REFUSED|INSUFFICIENT_FUNDS|REVIEW_DUE/)).toEqual([]);
});

it('reads of a fund that a link names, says what he knows of such, and hears nothing of his order', async () => {
  await start({ market: 'HK', customer: userId });
  await open();
  await takeWay('Buy and sell shares');
  await title('Buy and sell shares').waitFor();
  // The link is followed from three places. From the first, going back ends at the home sheet; the
  // second starts from the brokerage menu; the third comes after an order.
  const link = "openDeeplink('LVQ_STOCKSERVICES', { feature: 'tradenow', stockCode: '02815' })";
  await page.evaluate(link);
  await title('Buy and sell').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  await takeWay(way);
  await title('Brokerage').waitFor();
  await page.evaluate(link);
  await title('Buy and sell').waitFor();
  await tapRow(/^Key figures/);
  await read('Over a year');
  await fill({ 'Number of shares': '200', 'Price of one share': '20' });
  // This fund is traded in lots of 500, so 200 is refused and 500 is taken.
  await read('Please enter a multiple of 500.');
  await lookAtBothSizes('wrong number');
  await fill({ 'Number of shares': '500', 'Price of one share': '20' });
  await press('Review order');
  await title('Key facts').waitFor();
  await lookAtBothSizes('key facts');
  await tick(/^I have read/);
  await press('Continue');
  // The bank refuses because it doesn't know what he knows of such funds. Once he has told it, he
  // lands at the check of the same order, without typing it again.
  await title('Nothing was ordered').waitFor();
  await tapRow('Tell us what you know');
  await title('What you know').waitFor();
  await tapRow(/^Exchange-traded funds/);
  await tapRow('I have taken a course');
  await lookAtBothSizes('knowledge');
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  // The answer gets lost after the bank has taken the order: the app can't tell him how it went,
  // yet the books hold 500 as pending.
  bank.trouble(confirm, 'lost');
  await press('Confirm and buy');
  await passStepUp(page.getByText(/^Your share orders show/));
  await tap(dialog().last().getByRole('button').last());
  await row(/Purchase of 500 at HKD 20/).waitFor();
  expect(latestOrder()).toEqual(['02815', 'BUY', 'PENDING', '500']);
  await page.evaluate(link);
  await title('Buy and sell').waitFor();
  // The same link once more begins a fresh order. The 500 from before must not come back, or he
  // might order twice.
  expect(await field('Number of shares').inputValue()).toBe('');
  await press('Your share orders');
  await title('Trade status').waitFor();
  // One step back from the orders returns to the form, while leaving through the menu gives the
  // order up. The next page then asks for a share again.
  await press('Back');
  await title('Buy and sell').waitFor();
  await press('Your share orders');
  await title('Trade status').waitFor();
  // Whoever does not come back to his order begins another.
  await takeWay('Browse shares');
  await tapRow('Buy or sell');
  await read('Choose a share to begin.');
  expect(unexpected(/KNE_ETF|no answer|Confirmation/)).toEqual([]);
});

it('limits a loss, and is reminded of what his employer asks', async () => {
  await start({ market: 'HK', customer: userId });
  const customer = bank.customer(userId);
  agreementsOf(customer.books).markets.add('US');
  // Both flags are set: the rules cover him, and he has to ask before he trades. The form shows
  // the rules, and the review shows the reminder.
  Object.assign(coverageOf(customer), { isCovered: true, hasToAsk: true });
  await open();
  await takeWay(way);
  await title('Brokerage').waitFor();
  await page.evaluate(
    "openDeeplink('LVQ_STOCKSERVICES', { feature: 'tradenow', stockCode: 'NWND', side: 'SELL' })",
  );
  await title('Buy and sell').waitFor();
  await tapRow(/^Type of order/);
  await lookAtBothSizes('types');
  await tapRow(/^To limit a loss, at my price/);
  // The lowest price starts out empty, so he has to name it himself. The other way to limit a loss
  // sells at the market's price and goes on without that field.
  expect(await field('Lowest price at which you sell').inputValue()).toBe('');
  await tapRow(/^Type of order/);
  await tapRow(/^To limit a loss, at the market's price/);
  // 9999 is more than he holds. The message names the most he can sell, and the pattern leaves
  // that figure open.
  await fill({ 'Number of shares': '9999', 'Sell once it costs': '50' });
  await read(/^You can sell \d+ at most/);
  await fill({ 'Number of shares': '3', 'Sell once it costs': '50' });
  await tapRow(/^Good until/);
  await title('Until when?').waitFor();
  await lookAtBothSizes('last day');
  await press('Set this day');
  await tapRow(/^Your employer's rules/);
  await lookAtBothSizes('covered');
  await press('Close');
  await press('Review order');
  await title('Check and confirm').waitFor();
  await tapRow(/^Please ask your employer/);
  await press('Close');
  await lookAtBothSizes('review of a sale');
  await press('Confirm and sell');
  await passStepUp(title('Your order is placed'));
  // The sale waits for its trigger, so it is pending, although it would sell at the market's
  // price.
  expect(latestOrder()).toEqual(['NWND', 'SELL', 'PENDING', '3']);
  await tapRow(/^What you have ordered/);
  await lookAtBothSizes('waits');
  await press('Done');
  expect(unexpected()).toEqual([]);
});

it('tells an exchange his name in the middle of his order, and goes on with it', async () => {
  await start({ market: 'HK', customer: userId });
  // He has agreed to the terms of Shanghai but not yet told the exchange his name, so the refusal
  // comes at the review and not at the choice of the share.
  agreementsOf(bank.customer(userId).books).markets.add('SH');
  await open();
  await takeWay(way);
  await tapRow(/^Buy and sell/);
  await tapRow(/^Share/);
  await press('Shanghai');
  await tapRow(/^Yangtze Locks/);
  await fill({ 'Number of shares': '100' });
  // A detour to the orders before the review: the number typed has to be there still when he
  // returns, and again after he has identified himself.
  await press('Your share orders');
  await title('Trade status').waitFor();
  await press('Back');
  await press('Review order');
  await tapRow('Read what it gets');
  await title('China Connect trading services').waitFor();
  await press('I agree');
  await press('Confirm');
  await title('Now you can order there').waitFor();
  await lookAtBothSizes('identified');
  await press('Go on with my order');
  await title('Buy and sell').waitFor();
  expect(await field('Number of shares').inputValue()).toBe('100');
  await press('Review order');
  await title('Check and confirm').waitFor();
  await press('Confirm and buy');
  await passStepUp(title('Your order is placed'));
  await read('You pay');
  await tapRow(/^Follow your orders/);
  await title('Trade status').waitFor();
  // He could have changed or cancelled it there.
  await press('Back');
  await read('Your orders show how it stands now.');
  // A page he has left may still be in the document, so only visible text counts. The amount has
  // to go because the order may have changed while he looked at the list.
  await page.getByText('You pay').filter({ visible: true }).waitFor({ state: 'hidden' });
  expect(unexpected(/BCAN_CN/)).toEqual([]);
});

it('needs an account first', async () => {
  await start({ market: 'SG', customer: 'demo-premium' });
  await open();
  await takeWay(way);
  await title('You need an account for shares').waitFor();
  await lookAtBothSizes('no account');
  // Declining isn't remembered: the same way leads to the same question again.
  await press('Not now');
  await takeWay(way);
  await tapRow('Open an account for shares');
  await title('Open a securities account').waitFor();
  const { books } = bank.customer('demo-premium');
  // The account is opened in the books while he is on the form, without filling it in. Going back
  // has to notice it and show the menu in place of the question.
  books.openAccount({ kind: 'investment', name: 'Securities Account', currency: 'HKD' });
  await press('Back');
  await title('Brokerage').waitFor();
  expect(unexpected()).toEqual([]);
});
