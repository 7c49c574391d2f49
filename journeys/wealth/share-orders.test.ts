/** Customers buy and sell shares, and change their minds while an order waits. */
import { afterEach, expect, it } from 'vitest';
import {
  answer,
  bank,
  button,
  choose,
  complaints,
  field,
  fill,
  look,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  type,
} from '../support/journey';

// Runs after each test in this file, so a test that provokes a refusal must still end with an
// empty list of complaints. A test added here that makes the page complain fails at this line,
// even if its own steps passed.
afterEach(() => expect(complaints).toEqual([]));

/**
 * A function and not a constant, because the customer can be looked up only once a test has
 * started. Each call reads the books anew, so a check after a trade sees what the trade left
 * behind. It takes the first of the investment accounts.
 */
const account = () => bank.customer().books.accounts('investment')[0]!;
/**
 * Asks the bank's books and not the page, so a check with it shows that an order truly went
 * through. A share that is not among the holdings counts as 0, and the quantity becomes a number
 * so that it can be compared with one.
 */
const held = (code: string) =>
  Number(
    bank
      .customer()
      .books.holdings(account())
      .find((one) => one.code === code)?.quantity ?? 0,
  );

/**
 * Needs the trade page to be open with the right market chosen, since it starts from the box for
 * the share there. It returns once that page is back, so the caller can go on filling in the order
 * at once.
 */
async function findStock(text: string, name: RegExp): Promise<void> {
  await tap(page.getByRole('combobox', { name: 'Share' }));
  // `check` leaves a ticked box ticked, where a tap would untick it if the page had kept it from
  // an earlier search.
  await page.getByLabel(/prices here can be late/).check();
  await type({ 'Name or code of a share': text });
  await row(name).waitFor();
  await look('a search for a share');
  await tap(row(name));
  await title('Trade Now').waitFor();
}

/** Those orders that have run out take more than one page. */
async function showExpired(): Promise<void> {
  // `nth` counts from zero, so 12 is the thirteenth button for this share. Waiting for it proves
  // that the next page was added below the first and did not take its place.
  await choose('Status', 'Expired');
  await press('Show more');
  await page
    .getByRole('button', { name: /Northwind Energy/ })
    .nth(12)
    .waitFor();
}

it('buys shares at the market price, and some that cost less than one', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Trade in shares');
  await title('Trade Now').waitFor();
  await choose('Market', 'Hong Kong');
  await findStock('toys', /Lantern Bay Toys/);
  // The share trades in lots of 2 000, so 3 000 is one and a half lots and gets refused below,
  // while 4 000 is two whole ones. The price is typed with a comma before its decimals.
  await fill({ Quantity: '3000', 'Price of one share': '0,49' });
  // Filling a field leaves the cursor in it. This step leaves the last one, as a customer would,
  // before the message about the quantity is looked for.
  await page.getByRole('textbox', { name: 'Price of one share' }).blur();
  await read('Please enter a multiple of 2 000.');
  await fill({ Quantity: '4000' });
  // To the market price and back again: the 0,49 typed before must survive the detour, for nobody
  // types it again and the check page has to show it.
  await choose('At which price', /market/);
  await choose('At which price', /my price/);
  // Quantity and price are in order by now, but no account to pay from has been chosen. As soon as
  // the next step chooses one, the button can be pressed.
  expect(await button('Next').isDisabled()).toBe(true);
  await choose('Pay from', /Everyday/);
  await lookAtBothSizes('an order');
  await press('Next');
  // The dot after the currency matches any one character, so the kind of space between it and the
  // amount does not matter.
  await read(/HKD.0,49/);
  await tap(page.getByText('Fees', { exact: true }));
  await read('Stamp duty');
  await page.getByLabel('I accept the terms and conditions').check();
  await look('an order to check');
  await press('Place the order');
  await passStepUp(title('Your order is carried out'));
  // The market's price was better than his.
  await read(/HKD.0,485/);
  await look('shares bought');
  // This is the whole holding and not what was added, so it holds only while the customer starts
  // without this share.
  expect(held('03316')).toBe(4000);
  await press('See my orders');
  await row(/Lantern Bay Toys.*0,485.*Done/).waitFor();
});

it('trades with a quote that says little, and goes on with the share after a look elsewhere', async () => {
  await start({ signedOn: true });
  await open();
  // Must stand before the quote is opened, or the first answer would come through whole. The
  // bank's own answer is fetched and handed on with its status and headers, and just the body is
  // replaced.
  await page.route(/EBRK\/quote\/flow/, async (route) => {
    const response = await route.fetch();
    // The fields named here are taken out and the rest goes into `reply`, so the page gets an
    // answer that lacks them. Without a lot size, an order for 3 pieces must still reach the
    // check.
    const { stockName, stockCode, stockCurrency, lotSize, bidValue, change, ...reply } =
      (await response.json()) as Record<string, unknown>;
    await route.fulfill({ response, json: reply });
  });
  // Nor does the bank say which accounts can pay.
  await page.route(/EBRK\/trade\/flow/, async (route) => {
    const response = await route.fetch();
    const { settlementAccountList, ...reply } = (await response.json()) as Record<string, unknown>;
    await route.fulfill({ response, json: reply });
  });
  await takeWay('Quick quote');
  await choose('Market', 'United States');
  await type({ 'Name or code of a share': 'northwind' });
  await tap(row(/Northwind Energy/));
  await title('Northwind Energy').waitFor();
  await look('a quote that says little');
  await press('Buy');
  await fill({ Quantity: '3', 'Price of one share': '50' });
  // The list of accounts was taken out of the answer above, yet the customer must still find one
  // of his to pay from.
  await choose('Pay from', /Everyday/);
  await press('Next');
  await title('Check your order').waitFor();
  // Pressing the title offers the other pages. Leaving an order that has been begun asks first,
  // hence the Yes. On the way back from the quote nothing would be lost, and no question comes.
  await press('Check your order');
  await answer('Quick Quote');
  await answer('Yes');
  await press('Quick Quote');
  await answer('Trade Now');
  await read('Show its price');
  // Nothing was filled in after the detour, so the form must stay where it is: the next step still
  // finds the account to be chosen.
  await press('Next');
  await choose('Pay from', /Everyday/);
  await read('You can spend');
});

it('leads back to the shares of the account that was chosen in a trade', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Shares you hold');
  await choose('Market', 'United States');
  // The two accounts are told apart by what they hold of the same share: 320 pieces here and 160
  // in the joint one, which the list must show after the way back.
  await tap(row(/Northwind Energy.*320 pieces/));
  await press('Sell');
  await fill({ Quantity: '5' });
  await findStock('JUNI', /Juniper Coffee/);
  await read(/24,60/);
  // The 5 was meant for the share chosen before. Another share empties the quantity, so that it is
  // not ordered by mistake.
  expect(await field('Quantity').inputValue()).toBe('');
  await choose('Securities account', /Joint/);
  await press('Back');
  await row(/Northwind Energy.*160 pieces/).waitFor();

  await press('My Portfolio Holdings');
  await answer('Trade Now');
  await title('Trade Now').waitFor();
  // Giving up the trade asks for a Yes and then leads to the accounts, and not back to the
  // holdings from which it began.
  await press('Cancel');
  await answer('Yes');
  await title('Your accounts').waitFor();
});

it('asks before it buys what can lose everything', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Trade in shares');
  await choose('Market', 'Hong Kong');
  await findStock('08042', /Call Warrant/);
  await choose('At which price', /market/);
  await fill({ Quantity: '5000' });
  await choose('Pay from', /Everyday/);
  await press('Next');
  await title('Before you buy this').waitFor();
  await look('a question before a purchase');
  // A No must not let the order through. It leads back to the form, and the next try asks the same
  // question again.
  await page.getByRole('radio', { name: 'No' }).check();
  await press('Continue');
  await title('Trade Now').waitFor();
  await press('Next');
  await page.getByLabel('Yes').check();
  // The bank may have more than one question.
  const json = { status: 'success', errorCode: '0000', question: 'Do you know what it costs?' };
  // With `times: 1` this made-up question answers one request and then steps aside. The Yes to it
  // goes to the bank's own answer again, which lets the order through to its check.
  await page.route(/EBRK\/tradeVerify/, (route) => route.fulfill({ json }), { times: 1 });
  await press('Continue');
  await read('Do you know what it costs?');
  await page.getByLabel('Yes').check();
  await press('Continue');
  await title('Check your order').waitFor();
  // The Yes is kept with the account's relationship in the books. The account is read anew here,
  // after the answer was given.
  expect(account().relationship.knowledge).toContain('derivative');
  await press('Check your order');
  await answer('Quick Quote');
  await answer('Yes');
  await title('Quick Quote').waitFor();
});

it('sells from a holding for a price to come, changes the order and cancels it', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Shares you hold');
  await choose('Market', 'Hong Kong');
  await read('You hold no shares on this market with this account.');
  await choose('Market', 'United States');
  // `count` does not wait, so the list has to be there before the missing button means anything.
  // Without this line the next check could pass on an empty page.
  await row(/Northwind Energy/).waitFor();
  expect(await button('Show more').count()).toBe(0);
  await tap(row(/Northwind Energy/));
  await lookAtBothSizes('a holding');
  await press('Sell');
  await fill({ Quantity: '31', 'Price of one share': '80' });
  await page.getByRole('textbox', { name: 'Price of one share' }).blur();
  // He holds 40, but an order to sell 10 is waiting already, which leaves 30. So 31 is one too
  // many and 12 will do.
  await read('You can sell no more than 30.');
  await fill({ Quantity: '12' });
  await choose('Paid into', /Savings/);
  await press('Next');
  await page.getByLabel('I accept the terms and conditions').check();
  // The first try to place the order is refused and leaves him on the check page. The second goes
  // through without the terms being accepted again, so the tick must outlast the refusal.
  bank.trouble('ebrkTradeVerify', 'refusal');
  await press('Place the order');
  await title('Check your order').waitFor();
  await press('Place the order');
  await passStepUp(title('Your order is placed'));
  await press('See my orders');
  await tap(row(/Northwind Energy.*Sell 12/));
  await look('an open order');
  await press('Change this order');
  // The dot groups the thousands and the comma starts the decimals, so 1.234,5 is one thousand two
  // hundred and thirty-four and a half. The check page shows it with two decimals.
  await fill({ Quantity: '8', 'Price of one share': '1.234,5' });
  await press('Next');
  await read(/USD.1.234,50/);
  await read('Northwind Energy');
  await read('Commission');
  await press('Change the order');
  await passStepUp(page.getByText('Your order has been changed.'));
  await row(/Northwind Energy.*Sell 8/).waitFor();
  bank.trouble('ebrkTradeStatus', 'refusal');
  // The first round meets the refusal set above and the second goes through. That the second finds
  // the same row shows that a refused cancellation leaves the order in place.
  for (const news of ['We cannot do this for you at present.', /^Your order is being cancelled/]) {
    await tap(row(/Northwind Energy.*Sell 8/));
    await press('Cancel this order');
    await answer('Yes');
    await read(news);
  }
  await look('orders');
  // At this price, somebody takes it at once.
  await tap(row(/Northwind Energy.*Sell 10/));
  await read('Paid into');
  await press('Change this order');
  await fill({ 'Price of one share': '50' });
  await press('Next');
  await press('Change the order');
  await passStepUp(page.getByText('Your order has been changed and carried out.'));
  // The 40 he started with less the 10 of the old order. The order for 12, later 8, was cancelled
  // and takes nothing away.
  expect(held('NWND')).toBe(30);
  await showExpired();
});

it('changes how many shares an order is for whose price the bank does not tell, and its price, too', async () => {
  await start({ signedOn: true });
  await open();
  await page.route(/EBRK\/tradeStatus\/flow/, async (route) => {
    const response = await route.fetch();
    // Working on the text removes the price of each order, however deep it lies in the answer. The
    // name of the page count is changed and not removed, so the rest stays valid JSON.
    const text = await response.text();
    // Nor does it say how many pages there are.
    const body = text.replace(/"price":"[^"]*",/g, '').replace('"lastPageId"', '"pages"');
    await route.fulfill({ response, body });
  });
  await takeWay('Shares you hold');
  await press('My Portfolio Holdings');
  await answer('View Trade Status');
  await tap(row(/Northwind Energy.*Sell 10/));
  await press('Change this order');
  await look('an order without a price');
  // Just the quantity changes, so the order has to go through although the page never learned its
  // price.
  await fill({ Quantity: '8' });
  await press('Next');
  await press('Change the order');
  await passStepUp(page.getByText('Your order has been changed.'));
  await tap(row(/Northwind Energy.*Sell 8/));
  await press('Change this order');
  await fill({ 'Price of one share': '1.234,5' });
  await press('Next');
  await read(/USD.1.234,50/);
  await press('Change the order');
  // The same message already appeared after the first change. Should it still be in the page, two
  // matches would make the wait fail, so the one in view is picked.
  await passStepUp(page.getByText('Your order has been changed.').filter({ visible: true }));
  // With the number of pages untold, the list must still offer more and fetch the next page.
  await showExpired();
});
