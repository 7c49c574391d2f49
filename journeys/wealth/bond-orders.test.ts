/** An investor sells a bond, and looks after what he has ordered. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import {
  bondOrdersIn,
  dealers,
  nominalHeld,
  placeBondOrder,
  sellableNominal,
} from '#stand-ins/bank/books/bond-orders';
import { askOf, bidOf, bondOf } from '#stand-ins/bank/books/bonds';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  fill,
  giveCodeByMessage,
  heading,
  leaveOut,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';
/**
 * Looked up once, for all the tests here. Both the prices in ownBonds and the checks of what he
 * holds go by this bond.
 */
const city = bondOf('CITY31');
const box = (name: RegExp) => page.getByRole('checkbox', { name });

/**
 * Reaches into the bank's books behind the screens. What it returns are the books themselves, so a
 * test sees there what the screens have brought about. It throws if one of the accounts is
 * lacking, rather than let a test fail later for a reason hard to find. Its orders belong to the
 * first investment account, at one below the asking price for a purchase or one above the bid for
 * a sale, and are good for seven days.
 */
function ownBonds() {
  const { books } = bank.customer(userId);
  const [account, joint] = books.accounts('investment');
  const cash = books.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!account || !joint || !cash) throw new Error('He has no accounts');
  /** It finds nobody at this price, and waits. */
  const order = (side: 'BUY' | 'SELL', nominal: number) =>
    placeBondOrder(books, {
      account,
      bond: city,
      side,
      nominal: new Big(nominal),
      cash,
      isNightOrder: false,
      price: side === 'BUY' ? askOf(city).minus(1) : bidOf(city).plus(1),
      goodTill: addDays(today(), 7),
    });
  return { books, account, joint, order };
}

/** Opened first, read by whoever likes, and then ticked. */
async function agree() {
  // A plain click, because this first one opens the terms and leaves the box empty. Playwright's
  // check() would fail here, as it insists that the box is ticked afterwards.
  await box(/^I have read the terms/).click();
  await answer('Close');
  // Having opened the terms doesn't count as agreeing to them. He has to tick the box himself.
  expect(await box(/^I have read the terms/).isChecked()).toBe(false);
  await box(/^I have read the terms/).check();
}

it('sells a part of a bond to an account of his choice, once only', async () => {
  await start({ customer: userId });
  const { books, account } = ownBonds();
  // Noted before the sale, so that the end can compare what he holds then with what he held at
  // first.
  const held = nominalHeld(books, account, city);
  await open();
  // Without a last day from the bank, the form has to work all the same.
  bank.trouble('ebonds/goodTillDate', 'refusal');
  await takeWay('Sell a bond');
  await title('Sell a bond').waitFor();
  // Nothing is wrong yet.
  await read('Or all that you can sell');
  await fill({ 'Nominal amount': '1500' });
  await press('Review order');
  await read(/Please enter at least/);
  // Nobody presses "Review order" again: once the form has complained, it judges each new amount
  // as it is entered.
  await fill({ 'Nominal amount': '900000' });
  await read(/^You can sell .* at most/);
  // His limit of 97 lies under the 98,50 that the review shows. So the order needn't wait, and the
  // journey ends with a bond that is sold and not with an order that is placed.
  await fill({ 'Nominal amount': '2000', 'Price for 100': '97' });
  await lookAtBothSizes('sell');
  // Tries the question as a row first. If it can't be tapped that way, its text is clicked
  // instead.
  await tapRow('Does any of this apply to you?').catch(() =>
    page.getByText('Does any of this apply to you?').click(),
  );
  // This has consequences in the review, which wants a notice read. The other sales in these
  // journeys leave the box alone, and meet no notice.
  await box(/^I use borrowed money/).check();
  bank.trouble('ebonds/getTCDocument', 'refusal');
  await press('Review order');
  await title('Check and confirm').waitFor();
  await read('USD 98,50');
  await read('Your limit for 100');
  // If the terms can't be loaded, he may agree without having read them. But when they come at the
  // second try, that no longer does: agree() finds the usual box, still empty.
  await box(/though I can't read them/).check();
  await press('Try again');
  await agree();
  // The terms alone are not enough as long as the notice is open.
  expect(await button('Confirm the order').isEnabled()).toBe(false);
  // Like the terms, the notice opens with the first click and can be ticked only after that.
  await box(/^I have read the notice/).click();
  await heading('This is a special order').waitFor();
  await answer('OK');
  await box(/^I have read the notice/).check();
  await lookAtBothSizes('review');
  // The bank refuses after he has given his code. Nothing is ordered, and the next try asks for a
  // code again.
  bank.trouble('ebonds/fetchconfirmation', new Refusal('BUSY', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await read('Nothing was ordered. Please try again.');
  // The double click is what "once only" is about: it must lead to one request and one sale.
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await title('You have sold the bond').waitFor();
  await lookAtBothSizes('sold');
  // One was refused and one went through. A third would come from the double click.
  expect(sent('ebonds/fetchconfirmation')).toBe(2);
  // The books decide, not the screen: he holds exactly 2 000 less. Selling twice would make it 4
  // 000.
  expect(held.minus(nominalHeld(books, account, city)).toFixed()).toBe('2000');
  // The way back from a finished sale leads to an empty start, and not to the review, where he
  // could confirm the same order again.
  await page.goBack();
  await title('Sell a bond').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('hears what a sale does to his loan, and that it is late', async () => {
  await start({ customer: userId });
  const { books, joint } = ownBonds();
  dealers(books).haveGone = true;
  // Then his order is for today only.
  bank.trouble('ebonds/goodTillDate', 'refusal');
  // He has reloaded the review.
  await openScreen(`ebonds/ebonds-recap-sell?securityCode=CITY31&accountId=${joint.id}`);
  // All that he can still sell from the joint account, taken from the books so that it holds
  // whatever they contain. Selling so much is what brings up his loan.
  await fill({ 'Nominal amount': sellableNominal(books, joint, city).toFixed() });
  // What the bank refuses for today, he wants all the same.
  await press('Review order');
  await heading('On the next business day').waitFor();
  await answer('Go on');
  await heading('Too little behind your loan').waitFor();
  await lookAtBothSizes('loan');
  await answer('Go on');
  await heading('Too late for today').waitFor();
  // Turning back at the last question forgets his answers to those before. The next review puts
  // all three to him again, in the same order.
  await answer('Back to my order');
  await press('Review order');
  await heading('On the next business day').waitFor();
  await answer('Go on');
  await heading('Too little behind your loan').waitFor();
  await answer('Go on');
  await heading('Too late for today').waitFor();
  await answer('Go on');
  await title('Check and confirm').waitFor();
  await read('until the next business day');
  await agree();
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await read('We deal with it on the next business day.');
  await lookAtBothSizes('sale waits');
  // The bonds aren't sold yet, but the waiting order has taken up all of them. Nothing is left for
  // a second order.
  expect(sellableNominal(books, joint, city).toFixed()).toBe('0');
  await openScreen(`ebonds/ebonds-input-sell?securityCode=CITY31&accountId=${joint.id}`);
  await read(/^You have already ordered to sell all of it/);
  await lookAtBothSizes('all ordered');
  await press('See your orders');
  await row(/Sale/).waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('finds an order, changes it, and cancels another', async () => {
  await start({ customer: userId });
  const { books, account, order } = ownBonds();
  // Both are put straight into the books, so the list has one order of each kind that still waits.
  // They are the bank's own objects, and show below what became of them.
  const sale = order('SELL', 3000);
  const purchase = order('BUY', 2000);
  await open();
  await takeWay('Bond orders');
  await row(/^CITY31/).waitFor();
  await lookAtBothSizes('orders');
  await press('Cancelled');
  await read('There are no such orders.');
  await lookAtBothSizes('no orders');
  // Pressed a second time, the button lets go of its filter. Otherwise the search below would look
  // among cancelled orders, of which there are none.
  await press('Cancelled');
  await fill({ 'Search by bond or reference': 'nowhere' });
  await read('None of the orders here match.');
  // The reference belongs to one order, while the name of the bond would find the sale as well.
  await fill({ 'Search by bond or reference': purchase.reference });
  await tapRow(/Purchase/);
  await title('Order').waitFor();
  await lookAtBothSizes('an order');
  await press('Change the order');
  await title('Change your order').waitFor();
  await read('A later day, as it does now');
  // As long as he has changed nothing, there is nothing to review.
  expect(await button('Review order').isEnabled()).toBe(false);
  await fill({ 'Nominal amount': '4000' });
  await lookAtBothSizes('change');
  await tapRow('Bond calculator');
  await heading('Bond calculator').waitFor();
  await press('Calculate');
  await title('Your calculation').waitFor();
  // The calculator was opened from an order that he is changing. An offer to buy would lead him
  // away from it, to a new order.
  expect(await button('Buy').count()).toBe(0);
  // Back goes from the result to the calculator, and Close from there to the change, where his 4
  // 000 still stand.
  await press('Back');
  await press('Close');
  bank.trouble('ebonds/bondsModifyPreprocess', 'unheard');
  await press('Review order');
  await read(/so nothing has been changed/);
  // Not every refusal is an end. This one becomes a question, and he may go on to the review.
  bank.trouble('ebonds/bondsModifyPreprocess', new Refusal('4136', ''));
  await press('Review order');
  await heading("We don't see all that you own").waitFor();
  await answer('Go on');
  await title('Check your change').waitFor();
  await read('Coupons in a year');
  await read('Also at night');
  await agree();
  await lookAtBothSizes('review change');
  await press('Confirm the change');
  await giveCodeByMessage();
  await title('Your order is changed').waitFor();
  await lookAtBothSizes('changed');
  // The amount has changed from 2 000 to 4 000 in the same order. Its last day, which he left
  // alone, is still a week from today.
  expect([purchase.nominal.toFixed(), purchase.goodTill]).toEqual(['4000', addDays(today(), 7)]);
  // The bank needn't say how far it is: an order can be cancelled as long as the bank takes that.
  await leaveOut(/viewOrderList/, 'orderStatus');
  await press('See your orders');
  await title('Bond orders').waitFor();

  await fill({ 'Search by bond or reference': sale.reference });
  await tapRow(/Sale/);
  await press('Cancel the order');
  await answer('Keep it');
  // No answer comes, so the page can't claim either outcome and sends him to his orders. There the
  // sale still waits, and he can cancel it again.
  bank.trouble('ebonds/deleteOrder', 'unheard');
  await press('Cancel the order');
  await answer('Cancel the order');
  await read(/Your bond orders show whether it was cancelled/);
  await press('OK');
  await tapRow(/Sale/);
  await press('Cancel the order');
  await lookAtBothSizes('cancel');
  await answer('Cancel the order');
  await read('Cancelled');
  await lookAtBothSizes('cancelled');
  await tapRow('Questions about bonds');
  await title('Questions about bonds').waitFor();
  await press('Back');
  await title('Order').waitFor();
  expect(sale.status).toBe('CANCELLED');
  // A cancelled order stays in the books with its new status. It isn't taken out of them.
  expect(bondOrdersIn(books, account)).toContain(sale);
  await press('Back');
  await fill({ 'Search by bond or reference': purchase.reference });
  await tapRow(/Purchase/);
  // Set only when the page is open, which therefore still offers to cancel. It takes the bank's
  // refusal for the page to learn that the order has ended, and then the button goes.
  purchase.status = 'EXECUTED';
  await press('Cancel the order');
  await answer('Cancel the order');
  await read(/^This order does not wait any longer/);
  await lookAtBothSizes('an order that has ended');
  expect(await button('Cancel the order').count()).toBe(0);
  expect(unexpected(/deleteOrder|bondsModifyPreprocess|NO_OPEN_ORDER|no answer/)).toEqual([]);
});

it('changes an order when the dealers have gone home', async () => {
  await start({ customer: userId, signedOn: true });
  const { books, order } = ownBonds();
  // Ordered while the dealers are still there. Only the change comes too late for the day.
  const sale = order('SELL', 3000);
  dealers(books).haveGone = true;
  await openScreen('ebonds/ebonds-order-status');
  await tapRow(/Sale/);
  await press('Change the order');
  await fill({ 'Nominal amount': '2000' });
  await tapRow('Bond calculator');
  await press('Calculate');
  await title('Your calculation').waitFor();
  await read('You get');
  // For a sale the result speaks of what he gets. What he would pay, or earn in coupons, concerns
  // a buyer.
  expect(await page.getByText(/You pay|Coupons in a year/).count()).toBe(0);
  await press('Back');
  await press('Close');
  bank.trouble('ebonds/getTCDocument', 'refusal');
  await press('Review order');
  await heading('Too late for today').waitFor();
  await answer('Go on');
  await box(/though I can't read them/).check();
  await lookAtBothSizes('without terms');
  await press('Confirm the change');
  await giveCodeByMessage();
  await title('We have your change').waitFor();
  // A change that comes late isn't carried out at once. The order keeps its 3 000, and the 2 000
  // wait beside it in `change`.
  expect([sale.nominal.toFixed(), sale.change?.nominal.toFixed()]).toEqual(['3000', '2000']);
  await press('See your orders');
  await tapRow(/^CITY31.*Being changed/);
  await read(/^You see the order as it will be/);
  // The page shows the amount to come, while the books still have 3 000. The dot in the pattern
  // stands for whatever character separates the thousands.
  await read(/2.000/);
  await lookAtBothSizes('being changed');
  expect(complaints).toEqual([]);
});

it('has no orders, and nothing to sell', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  // The address names no order, and this customer has no account for one. The page must explain
  // that and not stay empty.
  await openScreen('ebonds/ebonds-order-detail');
  await read(/^You have no investment account yet/);
  await openScreen('ebonds/ebonds-recap-sell');
  await read('You hold no bonds that you could sell.');
  await lookAtBothSizes('nothing to sell');
  expect(complaints).toEqual([]);
});
