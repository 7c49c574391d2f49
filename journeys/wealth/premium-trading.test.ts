/** A premium client trades in shares in the app that is his: what he agrees to, his orders, his watchlists. */
import { expect, it } from 'vitest';
import { filledOf, premiumClientOf } from '#stand-ins/bank/books/premium-clients';
import { ordersIn } from '#stand-ins/bank/books/stocks';
import {
  answer,
  bank,
  button,
  dialog,
  field,
  fill,
  holdUp,
  look,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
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

const premium = { market: 'HKP', customer: 'demo-wealth' } as const;

it('places an order once he has agreed, and changes it', async () => {
  await start(premium);
  const customer = bank.customer('demo-wealth');
  // Without this the trade would begin at the order form. It is also why the app says, further
  // down, that none of his accounts is registered.
  premiumClientOf(customer).isRegistered = false;
  await open();
  await takeWay('Trade now');
  await title('Online trading agreement').waitFor();
  await lookAtBothSizes('online trading');
  await press('I agree');
  await row('NASDAQ subscriber agreement').waitFor();
  await lookAtBothSizes('market data');
  await press('I agree to both');
  // The pattern wants the date and time to the second and a space after it, so something has to
  // follow the time. The time itself is left open, as it differs from run to run.
  await read(/^You have agreed on \d\d\s\w+\s\d{4} \d\d:\d\d:\d\d /);
  await look('agreed');
  // The bank needn't repeat what he has just told it.
  bank.trouble('ebrokerage/oneTimeConsentStatusWESL', 'bare');
  await press('Go on');
  await read(/None of your accounts is registered/);
  await press('Close');
  await tapRow(/^Share/);
  await fill({ 'Name or code': 'Northwind' });
  await answer(/^Northwind Energy/);
  // Sell is chosen for the first share, and then the share is exchanged for another. The button
  // has to be still pressed afterwards: a new share must not reset what he wants to do with it.
  await press('Sell');
  await tapRow(/^Share/);
  await fill({ 'Name or code': 'Harbour' });
  await read(/shares? found$/);
  await lookAtBothSizes('found');
  await answer(/^Harbour Ferries\s*00721/);
  await row(/^Share\s*Harbour Ferries/).waitFor();
  await page.getByRole('button', { name: 'Sell', pressed: true }).waitFor();
  await press('Buy');
  // The number 1500 is more than an entry: the order is found by it in the books later on, and as
  // "1,500" in the list of orders.
  await fill({ 'Price per share': '1', 'Number of shares': '1500' });
  await pick('Account group', /^Jordan Ashby \d/);
  await lookAtBothSizes('order');
  // What he changes while the bank looks at it is another order.
  const { isUnderWay, letThrough } = await holdUp(/tqnOrderPreprocess/);
  await press('Review order');
  // Only once the request is on its way may the side change. Pressed earlier, Sell would simply be
  // part of the order that is sent, and nothing would be tested.
  await isUnderWay;
  await button('Sell').press('Enter');
  letThrough();
  // That Buy and "Review order" can still be pressed shows that the late answer has not led him on
  // to the review. It belonged to an order that he has changed since.
  await press('Buy');
  await press('Review order');
  await title('Is everything right?').waitFor();
  await read('Buy');
  await read(/^Cash: /);
  await lookAtBothSizes('review');
  // The second click must not place a second order. The count of requests after the step-up has to
  // be 1.
  await button('Place order').dblclick();
  await passStepUp(title('Your order is placed'));
  await lookAtBothSizes('placed');
  expect(sent('ebrokerage/submitNewOrderHRT')).toBe(1);

  // The order is fetched while its quantity is still 1500. The same object is kept, so the
  // quantity that the app changes later can be read from it.
  const [order] = customer.books
    .accounts('investment')
    .flatMap((account) => ordersIn(customer.books, account))
    .filter(({ quantity }) => quantity.eq(1500));
  filledOf(order!).quantity = 500;
  await tapRow('Your orders');
  await tapRow(/1,500/);
  await read('Partly filled');
  await read('Trades so far');
  await lookAtBothSizes('current order');
  await tapRow('Change the order');
  // As many as have been traded is already too few: 500 is turned down and the button stays
  // disabled, while 1,000 lies between the 500 traded and the 1500 ordered and passes.
  await fill({ 'New number of shares': '500' });
  await read('So many have been traded already.');
  expect(await button('Review the change').isDisabled()).toBe(true);
  await fill({ 'New number of shares': '1,000' });
  await lookAtBothSizes('change');
  await press('Review the change');
  await read('Total');
  await lookAtBothSizes('change review');
  await press('Confirm');
  await passStepUp(title('Your order is changed'));
  await press('What you have changed');
  await read('1,000');
  expect(sent('ebrokerage/tqnModifyOrderConfirmationV2')).toBe(1);
  expect(order!.quantity.toFixed()).toBe('1000');
  await press('Done');
  await tapRow(/1,000/);
  await tapRow('Cancel the order');
  // The row only asks whether he means it. The answer of the same name, in the question, is what
  // cancels.
  await answer('Cancel the order');
  await title('Your order is being cancelled').waitFor();
  await press('What you are cancelling');
  await read('Being cancelled');
  await lookAtBothSizes('cancelled');
  await press('Done');
  await press('Filter');
  await lookAtBothSizes('filter');
  await answer('Apply');
  await press('Past orders');
  await read('Cancelled');
  await lookAtBothSizes('past orders');
  await press('Filter');
  await press('Other dates');
  // "Other dates" alone is no choice yet. Until he has given some, the filter can't be applied.
  expect(await button('Apply').isDisabled()).toBe(true);
  await lookAtBothSizes('other dates');
  await press('Last 7 days');
  await answer('Apply');
  await read('Cancelled');
  await press('Current orders');
  // The filter was set for the past orders, so the current ones offer nothing to clear. Back among
  // the past orders it still holds: each of the two lists keeps its own.
  expect(await button('Clear all').count()).toBe(0);
  await press('Past orders');
  await read('Narrowed by 1');
  bank.trouble('ebrokerage/tqnOrderDetails', 'refusal');
  await tapRow(/^Harbour Ferries.*Cancelled/);
  await read(/Please call our brokerage desk .* Code: /);
  await look('hotlines');
  await press('Close');
  await press('Current orders');
  await tapRow(/^Northwind Energy/);
  await tapRow('Cancel the order');
  // Here the connection breaks on the cancellation itself. The app must claim neither success nor
  // failure, and leads him to his orders, where he can see for himself.
  bank.trouble('ebrokerage/brokerageStockDelete', 'cut');
  await answer('Cancel the order');
  await read("We don't know whether this went through");
  await press('OK');
  await title('Your orders').waitFor();
  expect(unexpected(/refus|doubt/i)).toEqual([]);
});

it('leads who hears nothing of his order to where it stands, and calls none placed without its reference', async () => {
  await start(premium);
  const customer = bank.customer('demo-wealth');
  // He has agreed beforehand, so "Trade now" leads straight to the order form.
  premiumClientOf(customer).hasAgreed = true;
  const [, joint] = customer.books.accounts('investment');
  // This is a function so that the orders are counted anew after both rounds. The number from
  // before is kept beside it.
  const placed = () => ordersIn(customer.books, joint!).length;
  const before = placed();
  await open();
  // In both rounds the order reaches the bank, but the app gets no useful answer: once none at
  // all, once one without the details it needs.
  for (const trouble of ['lost', 'bare'] as const) {
    await takeWay('Trade now');
    await tapRow(/^Share/);
    await fill({ 'Name or code': 'Northwind' });
    await answer(/^Northwind Energy/);
    await press('Buy');
    await fill({ 'Price per share': '50', 'Number of shares': '10' });
    await pick('Account group', new RegExp(joint!.relationship.title));
    await press('Review order');
    bank.trouble('ebrokerage/submitNewOrderHRT', trouble);
    await press('Place order');
    // The step-up ends in a dialog this time, not on the page that says the order is placed.
    await passStepUp(dialog().getByText(/your current and your past orders/));
    await look(`${trouble} order`);
    await answer();
    await title('Your orders').waitFor();
    await read(joint!.relationship.title);
    // In the second round the order of the first may match, too. Playwright would refuse to wait
    // for a locator that finds two rows, so the last one is taken.
    await row(/^Northwind Energy.*Buy 10 at/)
      .last()
      .waitFor();
  }
  // Both orders stand in the books, one for each round, though the app could not confirm either.
  // Calling them failed would have invited him to order twice.
  expect(placed()).toBe(before + 2);
  expect(unexpected(/submitNewOrderHRT|doubt/)).toEqual([]);
});

it('begins a watchlist, and another for a share that costs less than a dollar', async () => {
  await start(premium);
  await open();
  await takeWay('Shares to keep an eye on');
  await press('I agree');
  await press('I agree to both');
  await press('Go on');
  await title('Watchlists').waitFor();
  await lookAtBothSizes('watchlists');
  await press('New watchlist');
  // A list of this name exists already. The dialog stays open with the complaint, so the next name
  // goes into the same field.
  await fill({ Name: 'Power' });
  await answer('Create');
  await read('You have a watchlist of this name.');
  await fill({ Name: 'Later' });
  // Which list that is, the bank says when it is asked.
  bank.trouble('ebrokerage/createWatchlistTQN', 'bare');
  await answer('Create');
  await read('This list is empty.');
  await takeWay('Trade now');
  await tapRow(/^Share/);
  await fill({ 'Name or code': 'Lantern' });
  await answer(/^Lantern Bay Toys/);
  await press('Buy');
  // The price has three decimals and has to come back as "HKD 0.485" in the review. Rounded to
  // cents it would be another price.
  await fill({ 'Price per share': '0.485', 'Number of shares': '1000' });
  await press('Review order');
  await read('HKD 0.485');
  await press('Back');
  await tapRow('Add to a watchlist');
  await answer('New watchlist');
  await fill({ Name: 'Toys' });
  await answer('Create');
  await read('Added to Toys');
  // The detour through the dialogs for a new watchlist must not cost him his entries. The 1000
  // that he typed is shown with its separator.
  expect(await field('Number of shares').inputValue()).toBe('1,000');
  await takeWay('Shares to keep an eye on');
  await tapRow(/^Toys/);
  await row(/^Lantern Bay Toys/).waitFor();
  await press('Edit the list');
  await answer('Remove shares');
  await title('Remove shares').waitFor();
  await lookAtBothSizes('shares of the list');
  await press('Choose shares');
  // Choosing has begun, but no share is ticked, so there is nothing to remove yet.
  expect(await button('Remove').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox', { name: 'Select all' }));
  await lookAtBothSizes('shares to remove');
  await press('Remove');
  await read('This list is empty.');
  await takeWay('Look for a share');
  await fill({ 'Name or code': 'Harbour' });
  await tapRow(/^Harbour Ferries\s*00721/);
  await title('Trade now').waitFor();
  await read('Last price');
  // The number is there to be found again: he goes to his orders and back, and the form still has
  // to show 500. One more step back is the search from which he came.
  await fill({ 'Number of shares': '500' });
  await press('Your orders');
  await title('Your orders').waitFor();
  await press('Back');
  await title('Trade now').waitFor();
  expect(await field('Number of shares').inputValue()).toBe('500');
  await press('Back');
  await title('Which share?').waitFor();
  await takeWay('Premium orders');
  await tapRow(/^Northwind Energy/);
  await tapRow('Cancel the order');
  await answer('Cancel the order');
  // From a cancelled order he begins a new trade. Going back from the orders has to end at that
  // trade, not at the cancellation before it.
  await press('Make another trade');
  await press('Your orders');
  await title('Your orders').waitFor();
  await press('Back');
  await title('Trade now').waitFor();
  expect(unexpected(/refus/i)).toEqual([]);
});
