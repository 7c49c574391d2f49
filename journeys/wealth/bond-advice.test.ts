/** An investor decides on the bonds that he has talked over with his adviser. */
import { expect, it } from 'vitest';
import { addDays, addMonths, today } from '#base/days';
import { preparedFor } from '#stand-ins/bank/books/approvals';
import { bondOrdersIn, dealers, nominalHeld } from '#stand-ins/bank/books/bond-orders';
import { bondOf } from '#stand-ins/bank/books/bonds';
import { assess } from '#stand-ins/bank/books/investor-status';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  fill,
  giveCodeByMessage,
  lastRow,
  lookAtBothSizes,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The service that places the approved orders. The first test counts how often it is asked.
 */
const approve = 'ebonds/approveDSorder';
const box = (name: RegExp) => page.getByRole('checkbox', { name });

/** All that there is to read of the bond whose order shows. */
async function readAboutBond(warning: RegExp) {
  await press('Read about this bond');
  await tapRow(/^Overview/);
  await read('Paid back on');
  await lookAtBothSizes('overview');
  await tapRow('What do these words mean?');
  await lookAtBothSizes('words');
  await press('Close');
  await tapRow(/^Ratings/);
  await read('3 of 6');
  await lookAtBothSizes('ratings');
  await tapRow(/^Special features/);
  await tapRow(warning);
  expect(await button('Continue').isDisabled()).toBe(true);
  await tap(box(/^I have understood this/));
  await lookAtBothSizes('warning');
  await press('Continue');
  await tapRow(/^Documents/);
  // Each document opens over the list and has to be closed before the next row can be tapped.
  for (const name of ['Terms and conditions', 'Term sheet', 'Prospectus']) {
    await tapRow(new RegExp(`^${name}`));
    await answer('Close');
  }
  await lookAtBothSizes('documents');
  await press('Done');
}

// One order is approved as it stands and the other is changed first. Both have to be looked
// through before the boxes count, and a refusal on the way must leave everything as he had it.
it('changes one of the orders, hears what that means, and approves them all once', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const customer = bank.customer('demo');
  const { books } = customer;
  const [account] = books.accounts('investment');
  // Stops here with a clear reason, rather than later in a comparison with nothing.
  if (!account) throw new Error('He does not invest');
  const [city, nordlys] = [bondOf('CITY31'), bondOf('NORD30')];
  // Has to be read before the approval, as the sale is proved by the difference.
  const held = nominalHeld(books, account, city);
  await open();
  await takeWay('Bonds from your adviser');
  await title('Review your orders').waitFor();
  await lookAtBothSizes('orders');
  await tapRow('Questions about bonds');
  await read('Can I lose money?');
  await press('Close');
  // Nothing has been looked through yet, so nothing can be approved.
  expect(await button('Approve').isDisabled()).toBe(true);
  await tapRow(/^Sell City Transit/);
  await title('Your sale').waitFor();
  await lookAtBothSizes('sale');
  await press('Looks good');

  await tapRow(/^Buy Nordlys Bank/);
  await title('Your purchase').waitFor();
  await readAboutBond(/^Can be cancelled/);
  await tapRow('Change the order');
  await title('Change the order').waitFor();
  // There is nothing to apply as long as nothing differs from the order.
  expect(await button('Apply').isDisabled()).toBe(true);
  await tapRow(/^Nominal amount/);
  await title('Amount and price').waitFor();
  // An empty price together with an amount off the steps. The lowest price is named first; once a
  // price stands there, 90 is still below it, and the steps of the amount are explained too.
  await fill({ 'Price for 100': '' });
  await fill({ 'Nominal amount': '1500' });
  await read(/^Please enter at least EUR\s99/);
  await fill({ 'Price for 100': '90' });
  await read(/In steps of/);
  await lookAtBothSizes('calculator');
  expect(await button('Calculate').isDisabled()).toBe(true);
  // The comma only groups the thousands: the books show 12000 for this order at the end.
  await fill({ 'Nominal amount': '12,000', 'Price for 100': '102' });
  await press('Calculate');
  await title('Your calculation').waitFor();
  await lookAtBothSizes('calculation');
  await press('Use these amounts');
  await say('How long the order waits', 'Longer');
  await lookAtBothSizes('change');
  // Refuses one request only. The second Apply follows without any new input, so the form has to
  // keep his amounts after the refusal.
  bank.trouble('ebonds/editDSorder', new Refusal('PRICE_BAND', 'This price is too far from the market.'));
  await press('Apply');
  await read(/too far from the market/);
  await lookAtBothSizes('not changed');
  await press('Close');
  await press('Apply');
  await title('Your purchase').waitFor();
  await read(/^Your adviser suggested/);
  await lookAtBothSizes('changed');
  await press('Looks good');
  // The warnings come one after another in this order, and each has to be accepted before the next
  // shows. They are due to his change: the second test undoes its change and meets none of them.
  for (const warning of [
    "This isn't what your adviser suggested",
    'Too much in one place',
    'Much of your money',
  ]) {
    await title(warning).waitFor();
    await lookAtBothSizes(warning);
    await press('I understand, go on');
  }

  await title('Review your orders').waitFor();
  // Ticking the terms opens them, so they have to be closed before the next box can be reached.
  await tap(box(/^I have read the terms/));
  await answer('Close');
  // The first tick only brings up the warning. Approve stays disabled after it is closed, and the
  // box has to be ticked a second time.
  await tap(box(/^I have read the notice/));
  await title('You have been warned').waitFor();
  await lookAtBothSizes('notice');
  await press('Close');
  expect(await button('Approve').isDisabled()).toBe(true);
  await tap(box(/^I have read the notice/));
  await lookAtBothSizes('reviewed');
  // Refused before a code is asked for, so the approval itself is never sent this time.
  bank.trouble('interdiction/start', new Refusal('DENIED', ''));
  await press('Approve');
  await read(/^We couldn't make sure that it's you/);
  await lookAtBothSizes('denied');
  await press('Close');
  bank.trouble(approve, new Refusal('INSUFFICIENT_FUNDS', ''));
  await press('Approve');
  await giveCodeByMessage();
  await read(/^There isn't enough money/);
  await press('Close');
  // A double tap has to lead to one code and one approval.
  await button('Approve').dblclick();
  await giveCodeByMessage();
  await title('We have your orders').waitFor();
  await lookAtBothSizes('received');
  // Of three attempts the first was denied before sending. The second was sent and refused for
  // lack of money, and the double tap was sent once, which makes two.
  expect(sent(approve)).toBe(2);
  // The sale took 1000 off the nominal amount that he held.
  expect(held.minus(nominalHeld(books, account, city)).toFixed()).toBe('1000');
  const [order] = bondOrdersIn(books, account);
  // The purchase stands first in the list, with the 12000 of his change and not the adviser's
  // amount.
  expect([order?.bond, order?.nominal.toFixed(), order?.status]).toEqual([nordlys, '12000', 'NEW']);
  await tapRow(/^Follow your orders/);
  await title('Bond orders').waitFor();
  await tapRow(/Sale/);
  await read('Our recommendation');
  expect(unexpected(/REFUSED|INSUFFICIENT/)).toEqual([]);
});

it('undoes his change, and hears that it is too late for today', async () => {
  await start({ customer: 'demo' });
  const { books } = bank.customer('demo');
  // Set before he opens the orders and left so to the end, so that both the one-day change and the
  // approval come too late.
  dealers(books).haveGone = true;
  // Opens the orders straight from a link, without the menu.
  await open('?link=LUMORA_EBONDS_ADVISORY');
  // Whoever sells does without the terms.
  bank.trouble('ebonds/getTCDocument', 'refusal');
  await tapRow(/^Sell City Transit/);
  await title('Your sale').waitFor();
  await press('Back');
  await tapRow(/^Buy Nordlys Bank/);
  // Then one day is today. Where nobody deals today, it would be the next one, for which it isn't too late.
  bank.trouble('ebonds/goodTillDate', 'refusal');
  await tapRow('Change the order');
  await tapRow(/^Until/);
  await title('Until').waitFor();
  await lookAtBothSizes('calendar');
  await press('Close');
  await say('How long the order waits', 'One day');
  await press('Apply');
  // A change to one day can't be made any more, but he gets back to his form and can let the order
  // wait longer.
  await read(/^Our dealers have gone home/);
  await press('Back to the order');
  await tapRow(/^Price for 100/);
  // A price typed with a comma has to reach a calculation as well.
  await fill({ 'Price for 100': '101,5' });
  await press('Calculate');
  await press('Use these amounts');
  await say('How long the order waits', 'Longer');
  await press('Apply');
  await readAboutBond(/^Can be cancelled/);
  await press('Back');
  await tapRow('Undo all my changes');
  await lookAtBothSizes('undo');
  await press('Undo');
  // Waits until the row has gone, which shows that the undoing is finished. Before that, the
  // orders could still be the changed ones.
  await lastRow('Undo all my changes').waitFor({ state: 'detached' });
  // Both orders are looked through anew. With the change undone, Looks good leads straight back,
  // without the three warnings of the first test.
  for (const order of [/^Sell City Transit/, /^Buy Nordlys Bank/]) {
    await tapRow(order);
    await press('Looks good');
  }
  await tap(box(/^I have read the terms/));
  await answer('Close');
  await press('Approve');
  // Being late doesn't forbid the approval, it only asks once more. The code comes after that
  // question.
  await title('Too late for today').waitFor();
  await lookAtBothSizes('late');
  await press('Approve all the same');
  await giveCodeByMessage();
  await title('We have your orders').waitFor();
  await press('Done');
  await takeWay('Bonds from your adviser');
  await title('Nothing waits for you').waitFor();
  await lookAtBothSizes('none');
  expect(unexpected(/1182|getTCDocument|REFUSED/)).toEqual([]);
});

it('comes from the approvals, renews his profile first, and rejects what he does not want', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const customer = bank.customer('demo-wealth');
  const [own] = customer.books.relationships;
  // Keeps the bank's own records of the bond talks, so that the decisions can be read from them at
  // the end.
  const talks = preparedFor(customer).filter(({ bonds }) => bonds);
  // The profile ran out yesterday, which is enough to keep him from these orders.
  own.riskProfile = { rating: 4, expiresOn: addDays(today(), -1) };
  await open();
  await takeWay('Approvals');
  await giveCodeByMessage();
  // Two talks wait under similar names. The words after the name, "and partner" or "You", tell
  // them apart.
  await tapRow(/^Bonds for Jordan Ashby and partner/);
  await title('Bonds from your adviser').waitFor();
  await lookAtBothSizes('talks');
  await tapRow(/^Bonds for Jordan Ashby You/);
  await title("You can't decide on these orders yet").waitFor();
  await lookAtBothSizes('hindered');
  // Renewed in the books and not in the app, so Try again has to ask the bank anew.
  own.riskProfile = { rating: 4, expiresOn: addMonths(today(), 6) };
  // With these answers he has to talk to the bank first. The opposite ones further down let him
  // through to the same orders.
  assess(customer, 'investment', { SCHOOLING: 0, FOLLOWING: 1 });
  await press('Try again');
  await tapRow(/^Bonds for Jordan Ashby You/);
  await title('Please talk to us first').waitFor();
  await read(/or call \+1 202 555 0142 and we'll help you/);
  await lookAtBothSizes('care');
  assess(customer, 'investment', { SCHOOLING: 1, FOLLOWING: 0 });
  await press('Close');
  await tapRow(/^Bonds for Jordan Ashby You/);
  await title('Review your orders').waitFor();
  await press('Reject');
  await lookAtBothSizes('reject');
  // Looks within the dialog, because the button behind it is also called Reject.
  await tap(page.getByRole('dialog').getByRole('button', { name: 'Reject' }));
  await title('You have rejected the orders').waitFor();
  await lookAtBothSizes('rejected');
  await press('Done');
  // Only the others still wait.
  await title('Review your orders').waitFor();
  await read(/^Bonds for Jordan Ashby and partner/);
  // The first step back leads to the list of talks and the second to the approvals, though one
  // talk has been decided in between.
  await pressPhoneBack();
  await title('Bonds from your adviser').waitFor();
  await pressPhoneBack();
  await title('Approvals').waitFor();
  // Polls, as the list may still show the rejected talk for a moment.
  await expect.poll(() => page.getByText(/^Bonds for/).count()).toBe(1);
  await tapRow(/^Bonds for/);
  await title('Review your orders').waitFor();
  // The bank does reject the orders, but its answer never arrives. So he is sent to look at them,
  // and finds that nothing waits.
  bank.trouble('ebonds/rejectDSorder', 'lost');
  await press('Reject');
  await tap(page.getByRole('dialog').getByRole('button', { name: 'Reject' }));
  await read('Please look at your orders first.');
  await answer();
  await title('Nothing waits for you').waitFor();
  await pressPhoneBack();
  // Waits for a row of another kind first. Without it, a list that hasn't loaded yet would also
  // show no bonds.
  await lastRow(/^Transfer to Elm/).waitFor();
  expect(await page.getByText(/^Bonds for/).count()).toBe(0);
  // Both talks are rejected, including the one whose answer was lost.
  expect(talks.map(({ decision }) => decision?.isApproved)).toEqual([false, false]);
  expect(unexpected(/no answer|ERR_|rejectDSorder/)).toEqual([]);
});
