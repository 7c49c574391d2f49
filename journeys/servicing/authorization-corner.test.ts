/** The orders that wait for the customer's yes, as design-system pages. */
import { expect, it } from 'vitest';
import { getDateString } from '#base/dates';
import { decline, preparedFor } from '#stand-ins/bank/books/approvals';
import {
  answer,
  balance,
  bank,
  button,
  fill,
  giveCodeByMessage,
  lastRow,
  look,
  open,
  openScreen,
  option,
  page,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tap,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/** What the console says of the trouble on the way. */
const known = /REFUSED|PRICE_CHANGED|ALREADY_DECIDED|no answer|ERR_/;

const terms = () => page.getByRole('checkbox');
const decisions = () => sent('(approve|decline)Transaction');

async function readDocument(name: string): Promise<void> {
  // A double click must not open the document twice: a single Close has to be enough to get back
  // to the order.
  await lastRow(new RegExp(`^${name}.*Not read yet`)).dblclick();
  await answer('Close');
  await lastRow(new RegExp(`^${name}.*Read$`)).waitFor();
}

it('approves an order once, after a warning, and the money moves', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('Approvals');
  await giveCodeByMessage();
  await lastRow(/^Transfer to Elm Court Lettings/).waitFor();
  await look('orders');
  await tap(lastRow(/^Transfer to Elm Court Lettings/));
  await title('Transfer to Elm Court Lettings').waitFor();
  await look('order');
  await press('What is this?');
  await read('the money leaves your account');
  await look('help');
  await press('Done');
  await press('Common questions');
  await look('questions');
  await pressPhoneBack();

  await readDocument('Payment order');
  expect(await button('Approve').isDisabled()).toBe(true);
  // The tap goes to the text and not to the box, so the words themselves must tick it. Approving
  // below depends on that.
  await tap(page.getByText('I have read everything and accept the terms.'));
  const before = balance('Everyday Account');
  await press('Approve');
  await read('Beware of fraudsters');
  await look('warning');
  // The trouble is set only now because pressing Approve brings up the warning and sends nothing
  // yet. The request goes out when he says that he knows the payee.
  bank.trouble('transactionCorner/approveTransaction', 'refusal');
  await press('I know this payee');
  await read("This hasn't worked, and nothing has changed.");
  await look('refused');
  expect(balance('Everyday Account')).toBe(before);
  await press('Close');
  await press('Approve');
  await button('I know this payee').dblclick();
  await title('All done').waitFor();
  await look('approved');
  // One refused attempt and one successful one, with nothing added by the double click.
  expect(decisions()).toBe(2);
  expect(balance('Everyday Account')).not.toBe(before);

  // Nothing asks for a second code, and what is decided has moved to the history.
  await pressPhoneBack();
  // Once another order is there, the list has loaded, and the missing transfer means that it was
  // decided and not that it is late.
  await lastRow(/^Sale of USD/).waitFor();
  expect(await page.getByText('Transfer to Elm Court Lettings').count()).toBe(0);
  await turnTo('History');
  await look('history');
  await tap(lastRow(/^Transfer to Elm.*Approved/));
  const [decided] = preparedFor(bank.customer());
  // The expected date is worked out from the order in the books, so the check holds on whatever
  // day the journey runs.
  await read(getDateString(decided!.preparedAt, 'DD MMM, hh:mm a'));
  await look('decided');
  await press('Back');
  await lastRow(/^Purchase of Global Equity Fund.*Expired/).waitFor();
  expect(unexpected(known)).toEqual([]);
});

it('asks again when the price has moved, tells of a lost answer, and takes a reason', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await openScreen('postlogin/menu/settings100');
  await press('Approvals');
  await title('Enter your one-time code').waitFor();
  // Escaping from the code must lead back to the settings without opening anything, and the next
  // attempt asks for the code again.
  await page.keyboard.press('Escape');
  await title('Settings').waitFor();
  // The list is asked for after the code, so this trouble shows itself there. Trying again must
  // bring the orders without another code.
  bank.trouble('transactionCorner/getTransactionsV2', 'unheard');
  await press('Approvals');
  await giveCodeByMessage();
  await read("We can't show your approvals yet.");
  await look('unavailable');
  await press('Try again');

  // From here on the journey runs on a very narrow screen, so the pictures below show how the
  // orders fit into it.
  await page.setViewportSize({ width: 320, height: 640 });
  await tap(lastRow(/^Sale of USD/));
  await readDocument('Terms of trade');
  // Nobody has asked the bank yet whether it still is.
  expect(await page.getByText("Today's rate").count()).toBe(0);
  await tap(terms());
  await look('exchange');
  await press('Approve');
  await look('confirm');
  await press('Yes, approve');
  await read('The price has changed');
  await look('price');
  // The acceptance belonged to the old price. It is withdrawn, and approving stays blocked until
  // he ticks the terms once more.
  expect(await terms().isChecked()).toBe(false);
  expect(await button('Approve').isDisabled()).toBe(true);
  await tap(terms());
  await press('Approve');
  const before = balance('US Dollar Account');
  // The bank carries out the sale and the answer is lost. The app can only point to the history,
  // while the changed balance and the shorter list show that it was done.
  bank.trouble('transactionCorner/approveTransaction', 'lost');
  await press('Yes, approve');
  await read(/what is in the history is done/);
  await page.keyboard.press('Escape');
  await lastRow(/^Dual currency deposit/).waitFor();
  expect(await lastRow(/^Sale of USD/).count()).toBe(0);
  expect(balance('US Dollar Account')).not.toBe(before);

  await tap(lastRow(/^Dual currency deposit/));
  await look('deposit');
  await press('Decline');
  expect(await option('Decline').isDisabled()).toBe(true);
  await fill({ 'Your reason': 'Too risky for me' });
  await look('decline');
  // Enter in the reason field is enough to decline; no button has to be reached first.
  await page.keyboard.press('Enter');
  await read('You have declined “Dual currency deposit for 3 months”');
  await look('declined');
  await press('Done');

  // Somebody has decided on it elsewhere in the meantime.
  await tap(lastRow(/^Purchase of USD at your rate/));
  const other = preparedFor(bank.customer()).find(({ product }) => product === 'watch');
  // The decision is written into the books behind the open page, so his approval comes too late
  // and must be answered by pointing to the history.
  if (other) decline(other, 'By phone');
  await tap(terms());
  await press('Approve');
  await press('Yes, approve');
  await read('This order is already decided. You will find it in the history.');
  await look('closed');
  await press('Done');
  await lastRow(/^Oakline Furniture/).waitFor();
  // The list was opened from the settings, so the way back has to end there, even after several
  // decisions and a closed order.
  await press('Back');
  await title('Settings').waitFor();
  expect(unexpected(known)).toEqual([]);
});
