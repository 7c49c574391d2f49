/** An investor looks after what he has ordered of shares. */
import { readFile } from 'node:fs/promises';
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, showDay, today } from '#base/days';
import { coverageOf } from '#stand-ins/bank/books/stock-agreements';
import { ordersIn, type OrderType, placeOrder, stockOf } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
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
 * This one customer is used both to start the journey and to reach the bank's books, so an order
 * placed straight into the books turns up on the screens he sees.
 */
const userId = 'demo-wealth';
const confirm = 'ebrokerage/brokerageEquityOrderConfirmation';
/**
 * Changing and cancelling go to separate services. They are named here so that a test can trouble
 * one of them, or count what was sent to it.
 */
const remove = 'ebrokerage/brokerageStockDelete';

/** A purchase that finds nobody at its price, and waits. */
function order(quantity = 10, type: OrderType = 'L') {
  // The order goes straight into the bank's books, without the app. The object that comes back is
  // the bank's own record: tests read its quantity and status after acting on screen, and set its
  // status to play the market. Only type 'S' carries a trigger, 49 against a price of 50. Every
  // order is good for seven days.
  const { books } = bank.customer(userId);
  const [account] = books.accounts('investment');
  const cash = books.accounts('current')[0];
  if (!account || !cash) throw new Error('He has no accounts');
  return placeOrder(books, {
    account,
    cash,
    stock: stockOf('NWND'),
    side: 'BUY',
    type,
    quantity: new Big(quantity),
    price: new Big(50),
    goodTill: addDays(today(), 7),
    ...(type === 'S' && { trigger: new Big(49) }),
  });
}

// The three orders differ in quantity (10, 7 and 3), so that a row can be told by its text. The
// first is changed, the second cancelled, and the third ends before its cancelling arrives.
it('changes an order and cancels another, on screens', async () => {
  await start({ customer: userId });
  const purchase = order();
  const stopLoss = order(7, 'S');
  const other = order(3);
  await open();
  await takeWay('Share orders');
  await row(/Purchase of 10 at USD 50/).waitFor();
  await lookAtBothSizes('orders');
  await press('Done in part');
  await read('There are no such orders.');
  await press('All');
  await fill({ 'Search by share or reference': 'nowhere' });
  await read('None of the orders here match.');
  await fill({ 'Search by share or reference': purchase.reference });
  await tapRow(/Purchase of 10/);
  await read(/USD\s61/);
  await lookAtBothSizes('an order');
  await press('Change the order');
  await title('Change your order').waitFor();
  // Nothing differs from the order yet, so there is nothing to review.
  expect(await button('Review the change').isDisabled()).toBe(true);
  await fill({ Quantity: '99999999' });
  await read(/Your account can pay/);
  await lookAtBothSizes('too much');
  await fill({ Quantity: '11', 'Price of one share': '51' });
  // One press adds one share to the 11 just typed. That is why the review below says 12, and why
  // the books hold 12 at 51 in the end.
  await press('More');
  await press('Review the change');
  await title('Check your change').waitFor();
  await read(/^12 \(was 10\)$/);
  await lookAtBothSizes('review');
  // The trouble meets one request. The next try goes through without anything being reset.
  bank.trouble(confirm, new Refusal('BUSY', ''));
  await press('Confirm the change');
  await read("We couldn't change your order. Please try again.");
  await button('Confirm the change').dblclick();
  await title('Your order is changed').waitFor();
  await lookAtBothSizes('changed');
  // One request was refused as busy and one came from the double click, which makes 2. A double
  // click that sent twice would make 3.
  expect(sent(confirm)).toBe(2);
  expect([purchase.quantity.toFixed(), purchase.price.toFixed()]).toEqual(['12', '51']);
  await press('See your orders');
  await title('Share orders').waitFor();

  // Searching by reference leaves one order in the list, so a loose pattern such as "Purchase of
  // 7" can't hit a neighbour.
  await fill({ 'Search by share or reference': stopLoss.reference });
  await tapRow(/Purchase of 7/);
  await read('Waits for its trigger');
  // This order waits for its trigger and offers no change, though it can still be cancelled.
  expect(await button('Change the order').count()).toBe(0);
  // The app gets no answer, so it can't say whether the order was cancelled and points to the list
  // instead. There the order is still open, which lets the second try cancel it.
  bank.trouble(remove, 'unheard');
  await press('Cancel the order');
  await answer('Cancel the order');
  await read(/Your share orders show whether it was cancelled/);
  await press('OK');
  await tapRow(/Purchase of 7/);
  await press('Cancel the order');
  await lookAtBothSizes('cancel');
  await answer('Cancel the order');
  await read(/^Your order is being cancelled/);
  await lookAtBothSizes('an order that is being cancelled');
  expect(await button('Cancel the order').count()).toBe(0);
  expect(stopLoss.status).toBe('CANCELLED');
  await press('Back');
  await fill({ 'Search by share or reference': other.reference });
  await tapRow(/Purchase of 3/);
  await read('Waiting');
  // The order is carried out behind the screen's back, while the page still says it waits. The
  // bank then refuses to cancel it, and the page has to drop both the old status and the button.
  other.status = 'EXECUTED';
  await press('Cancel the order');
  await answer('Cancel the order');
  await read(/^This order does not wait any longer/);
  await lookAtBothSizes('an order that has ended');
  expect(await page.getByText('Waiting').count()).toBe(0);
  expect(await button('Cancel the order').count()).toBe(0);
  await press('Back');
  // The last reference is still in the search field. Unless it is emptied, the past order of 320
  // stays hidden.
  await fill({ 'Search by share or reference': '' });
  await turnTo('Past');
  await press('Done');
  await tapRow(/Purchase of 320/);
  await read('Traded at');
  await lookAtBothSizes('an order that is done');
  // The pattern lists the complaints that this journey provokes on purpose. Whatever else was
  // complained of fails the test.
  expect(unexpected(/BUSY|REFUSED|NO_OPEN_ORDER|brokerageStockDelete|no answer/)).toEqual([]);
});

it('finds, changes and cancels orders on pages', async () => {
  await start({ market: 'HK', customer: userId });
  // The employer's rules have to be in the books before the app opens. They bring up the row about
  // them while he changes the order, and the reminder to ask first when he checks it.
  Object.assign(coverageOf(bank.customer(userId)), { isCovered: true, hasToAsk: true });
  const purchase = order();
  const other = order(3);
  await open();
  await takeWay('Trade status');
  await row(/Purchase of 10/).waitFor();
  await lookAtBothSizes('trade status');
  await press('Filter');
  // Both orders are limit orders that run for seven days, so "Market order" with "One day" finds
  // none of them. "Limit order" with "Several days" finds them below.
  await press('Market order');
  await press('One day');
  await lookAtBothSizes('filter of current orders');
  await press('Show orders');
  await read('There are no such orders');
  await read('Filters: 2');
  await press('Filter');
  await press('Limit order');
  await press('Several days');
  await press('Show orders');
  await tapRow(/Purchase of 10/);
  await press('What the status means');
  await read('Status of an order');
  await lookAtBothSizes('statuses');
  await page.keyboard.press('Escape');
  await lookAtBothSizes('details');
  await press('Change the order');
  // Zero is no quantity to order and brings up a message. The 12 that follows takes it away again.
  await fill({ Quantity: '0' });
  await read('Please enter how many shares.');
  await fill({ Quantity: '12' });
  await lookAtBothSizes('a change');
  await tapRow(/Your employer's rules hold, too/);
  await read(/^Your employer's rules on trading/);
  await page.keyboard.press('Escape');
  await press('Review the change');
  await title('Check your change').waitFor();
  await row(/Please ask your employer first/).waitFor();
  await lookAtBothSizes('a change to check');
  await button('Confirm and buy').dblclick();
  await passStepUp(title('We have changed your order'));
  await tap(page.getByText('What you have ordered'));
  await read(/^12 \(was 10\)$/);
  await lookAtBothSizes('a change that is made');
  // The double click may send one change, although a step-up comes between the click and the
  // result.
  expect(sent(confirm)).toBe(1);
  expect(purchase.quantity.toFixed()).toBe('12');

  await tapRow(/Follow your orders/);
  await tapRow(/Purchase of 12/);
  await press('Cancel the order');
  await lookAtBothSizes('an order to cancel');
  bank.trouble(remove, 'refusal');
  // The page behind has a button of the same name, so the search is kept within the dialog.
  await tap(dialog().getByRole('button', { name: 'Cancel the order' }));
  await title("This can't be done now").waitFor();
  await press('Close');
  await press('Cancel the order');
  await tap(dialog().getByRole('button', { name: 'Cancel the order' }));
  await title('Your order is being cancelled').waitFor();
  await lookAtBothSizes('an order that is cancelled');
  await press('Track your orders');
  await row(/Cancelled Purchase of 12/).waitFor();
  expect(purchase.status).toBe('CANCELLED');
  await press('Current orders');

  // The space after the 3 matters: without it the pattern would match "Purchase of 320" as well.
  await tapRow(/Purchase of 3 /);
  await read('Waiting');
  other.status = 'EXECUTED';
  await press('Cancel the order');
  await tap(dialog().getByRole('button', { name: 'Cancel the order' }));
  await read(/^This order does not wait any longer/);
  await press('Close');
  // The page catches up with the bank after the dialog has closed, so these checks wait for things
  // to vanish and don't count them at once.
  await button('Cancel the order').waitFor({ state: 'hidden' });
  await lookAtBothSizes('an order that has ended');
  await page.getByText('Waiting').waitFor({ state: 'hidden' });
  await press('Back');
  await row(/Purchase of 3 /).waitFor({ state: 'hidden' });
  expect(unexpected(/REFUSED|NO_OPEN_ORDER/)).toEqual([]);
});

it('looks through past orders, and reads what they have cost', async () => {
  await start({ customer: userId });
  await open();
  await takeWay('Trade status');
  await press('Past orders');
  await row(/Unsuccessful/).waitFor();
  await press('Filter');
  await press('Done');
  await press('Other dates');
  await lookAtBothSizes('filter');
  // The field takes day, month and year without separators. This is 31 February, a day that
  // doesn't exist.
  await fill({ From: '31022026' });
  await read('Please enter a day of the last two years.');
  // Turns a day around into what the field takes: 2026-03-05 is split at its dashes, reversed and
  // joined to 05032026.
  const typed = (day: string) => day.split('-').toReversed().join('');
  // A span of 200 days is refused and blocks the button. The one tried next, from 91 to 10 days
  // ago, covers 81 days and is accepted.
  await fill({ From: typed(addDays(today(), -200)), To: typed(today()) });
  await read(/^To date should be greater/);
  expect(await button('Show orders').isDisabled()).toBe(true);
  await fill({ From: typed(addDays(today(), -91)), To: typed(addDays(today(), -10)) });
  await press('Show orders');
  await tapRow(/Purchase of 320/);
  await tapRow('Securities transaction advice');
  await title('Transaction advices').waitFor();
  await lookAtBothSizes('advices');
  // This advice is for 220 of the 320 shares ordered.
  await tapRow(/^220 at/);
  await read('Commission');
  await lookAtBothSizes('advice');
  // One step back for each page opened: from the advice to the list of advices, to the order, and
  // to the past orders.
  await press('Back');
  await press('Back');
  await press('Back');
  await press('Filter');
  await press('Clear all');
  await row(/Unsuccessful/).waitFor();
  await lookAtBothSizes('past orders');
  await press('Filter');
  await press('90 days');
  await press('Show orders');
  // It doesn't show yet.
  const { books } = bank.customer(userId);
  // At 79 days old, the order lies within the 90 days chosen, so the filter is not what keeps it
  // out of sight. The books must hold an order of that very day, or the next step fails.
  const last = ordersIn(books, books.accounts('investment')[0]!).find(
    ({ date }) => date === addDays(today(), -79),
  )!;
  expect(await row(showDay(last.date)).count()).toBe(0);
  // The search finds an order whose row isn't on the page yet, so it reaches further than the rows
  // shown.
  await fill({ 'Search by share or reference': last.reference });
  await row(showDay(last.date)).waitFor();
  await fill({ 'Search by share or reference': '' });
  await row(/Unsuccessful/).waitFor();
  await press('Filter');
  await press('Unsuccessful');
  await press('By phone');
  await press('Show orders');
  await row(/Purchase of 320/).waitFor({ state: 'hidden' });
  // The wait for the download begins before the tap. If it began afterwards, a quick download
  // could be over before anyone listened.
  const saving = page.waitForEvent('download');
  await tapRow('Save as a spreadsheet');
  const sheet = await readFile(await (await saving).path(), 'utf8');
  expect(sheet).toContain('UNSUCCESSFUL');
  // The sheet has to follow the filters set above: no order that was filled, and none that was
  // placed online.
  expect(sheet).not.toMatch(/FILLED|ONLINE/);
  expect(complaints).toEqual([]);
});

it('tells whoever has no investments that there are no orders', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  // He goes straight to the address of the page, past the menus, so the page itself has to cope
  // with a customer without an investment account.
  await open('r47/index.r47.html#/ebrokerage/modify-trade-600');
  await read(/^You have no account that trades in shares yet/);
  await lookAtBothSizes('no account');
  expect(complaints).toEqual([]);
});
