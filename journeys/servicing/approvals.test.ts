/*
 * Lets customers decide on orders prepared for them: they give a code, read the documents, accept
 * the terms, and approve or decline. The journeys compare the app with the bank's books and with
 * the number of requests, so that a refusal changes nothing, a double click decides once, and a
 * lost answer still leaves a finished order in the history. Some orders are also decided behind
 * the app's back, change their price in between, or lead on to the bond pages or a chat.
 */
import { expect, it } from 'vitest';
import { decline, preparedFor } from '#stand-ins/bank/books/approvals';
import {
  answer,
  balance,
  bank,
  button,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  openScreen,
  option,
  page,
  press,
  pressPhoneBack,
  read,
  refuseRepeat,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

const order = (name: string | RegExp) => page.getByRole('button', { name });
/**
 * The tabs are exposed as radio buttons, so they are looked up by that role.
 */
const tab = (name: string) => tap(page.getByRole('radio', { name }));
const terms = () => page.getByRole('checkbox');

/**
 * A document counts as read once it has been opened and closed. The wait for the changed label
 * matters, since approval depends on it. The second pattern can't match the unread label, which
 * has a small r and doesn't end there. The name goes into the pattern as it is, so it must hold no
 * special characters.
 */
async function readDocument(name: string): Promise<void> {
  await tap(order(new RegExp(`^${name}.*Not read yet`)));
  await answer('Close');
  await order(new RegExp(`^${name}.*Read$`)).waitFor();
}

/**
 * Approvals and declines are counted together, so a stray request of either kind would be noticed.
 */
const decisions = () => sent('(approve|decline)Transaction');

it('approves what the adviser has prepared, once, and the money moves', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/menu/settings100');
  await title('Settings').waitFor();
  await look('menu');
  await press('Approvals');
  await giveCodeByMessage();
  await order(/^Transfer to Elm Court Lettings/).waitFor();
  await look('list');

  // Then he accepts them again, and the bank has them already.
  bank.trouble('transactionCorner/getTermAndConditionSatus', 'refusal');
  refuseRepeat('transactionCorner/updateTermAndConditionSatus');
  await tap(order(/^Transfer to Elm Court Lettings/));
  await heading('Documents').waitFor();
  await look('review');
  await readDocument('Payment order');
  // Having read the documents isn't enough; the terms have to be accepted too.
  expect(await button('Approve').isDisabled()).toBe(true);
  await tap(terms());
  // Taken before the first attempt, this balance serves twice: it must be the same after the
  // refusal, and 4300 lower after the approval.
  const before = balance('Everyday Account');
  await press('Approve');
  await look('confirm');
  bank.trouble('transactionCorner/approveTransaction', 'refusal');
  await answer('Yes, approve');
  await read("This hasn't worked, and nothing has changed.");
  await look('refused');
  expect(balance('Everyday Account')).toBe(before);
  await press('Approve');
  await option('Yes, approve').dblclick();
  await title('All done').waitFor();
  await look('approved');
  // The refused attempt and the successful one make two. The double click must not have made a
  // third.
  expect(decisions()).toBe(2);
  expect(Number(before) - Number(balance('Everyday Account'))).toBe(4300);

  // Nothing asks for a second code, and what is decided has moved to the history.
  await press('Done');
  // Another order is awaited first, because counting doesn't wait: on a list still loading, the
  // transfer would be missing for the wrong reason.
  await order(/^Sale of USD/).waitFor();
  expect(await order(/^Transfer to Elm/).count()).toBe(0);
  await tab('History');
  await look('history');
  await tap(order(/^Transfer to Elm.*Approved/));
  await read('4 300,00', page);
  await look('look back');
  await pressPhoneBack();
  await order(/^Purchase of Global Equity Fund.*Expired/).waitFor();
  expect(unexpected()).toEqual([]);
});

it('asks again when the price has moved, takes a reason, and leaves for the accounts', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Approvals');
  await giveCodeByMessage();
  await tap(order(/^Sale of USD/));
  await readDocument('Terms of trade');
  await tap(terms());
  await press('Approve');
  await answer('Yes, approve');
  await read('The price has changed');
  await look('price');
  // A new price takes back the acceptance given for the old one, so he has to tick the terms again
  // before he can approve.
  expect(await terms().isChecked()).toBe(false);
  expect(await button('Approve').isDisabled()).toBe(true);
  await tap(terms());
  await press('Approve');
  const before = balance('US Dollar Account');
  // The sale goes through and only its answer is lost: the order leaves the list, and the dollar
  // account ends up 1100 lower.
  bank.trouble('transactionCorner/approveTransaction', 'lost');
  await answer('Yes, approve');
  await read(/what is in the history is done/);
  await look('unknown');
  await page.keyboard.press('Escape');
  await order(/^Dual currency deposit/).waitFor();
  expect(await order(/^Sale of USD/).count()).toBe(0);
  expect(Number(before) - Number(balance('US Dollar Account'))).toBe(1100);

  await tap(order(/^Dual currency deposit/));
  await look('deposit');
  await press('Risks');
  const paper = await dialog().getByRole('link').getAttribute('href');
  // The link is fetched directly to see that it really delivers a PDF, which the dialog alone
  // wouldn't prove.
  expect((await page.request.get(paper ?? '')).headers()['content-type']).toBe('application/pdf');
  await answer('Close');
  await press('Decline');
  // Declining needs a reason, so the button stays disabled while the field is empty.
  expect(await option('Decline').isDisabled()).toBe(true);
  await fill({ 'Your reason': 'Too risky for me' });
  await look('decline');
  // From the field, one Tab must reach the button and Enter must press it, so that declining works
  // without a mouse.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await heading('You have declined “Dual currency deposit for 3 months”').waitFor();
  await press('Done');

  // Somebody has decided on it elsewhere in the meantime.
  await tap(order(/^Purchase of USD at your rate/));
  const other = preparedFor(bank.customer()).find(({ product }) => product === 'watch');
  // The order is declined in the books while its page is open. The page can't know this, and his
  // approval has to end in a message instead of a second decision.
  if (other) decline(other, 'By phone');
  await tap(terms());
  await press('Approve');
  await answer('Yes, approve');
  await read('This order is already decided. You will find it in the history.');
  await look('closed');
  await press('Done');

  await press('See your accounts');
  await read('Hello, ');
  await look('accounts');
  // The accounts may not be left under a loading dialog that is still open.
  expect(await page.locator('dialog.loader[open]').count()).toBe(0);
});

it('hands a bond order over, and finds the list behind it', async () => {
  await start({ signedOn: true });
  await openScreen('transaction-corner');
  await giveCodeByMessage();
  await tap(order(/^Bonds for Robin Sample/));
  await title('Review your orders').waitFor();
  // This is the browser's own way back, from the bond pages to the list, and not a button of the
  // app.
  await page.goBack();
  await title('Approvals').waitFor();
  // Without a second code.
  await order(/^Bonds for Robin Sample/).waitFor();
  expect(await field('Your reason').count()).toBe(0);
});

it('asks his relationship manager about what he has declined', async () => {
  await start({ customer: 'demo-premium' });
  await openScreen('transaction-corner');
  await giveCodeByMessage();
  await tap(order(/^Transfer to Elm Court Lettings/));
  await press('Decline');
  await fill({ 'Your reason': 'Too early' });
  await answer('Decline');
  const result = heading('You have declined “Transfer to Elm Court Lettings”');
  await result.waitFor();
  await look('declined');
  await press('Chat with your relationship manager');
  await press('Accept and chat');
  // The chat wants a code of its own, although one was already given for the approvals.
  await giveCodeByMessage();
  await heading('Chat with Ellis Warrick').waitFor();
  await answer('Close');
  // Closing the chat must uncover the result again, with the declined order still named.
  await result.waitFor();
  expect(unexpected()).toEqual([]);
});
