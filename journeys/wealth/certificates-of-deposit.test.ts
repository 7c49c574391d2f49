/** An investor orders a certificate of deposit, and sees what he has of them. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { certificateOrdersIn, issues } from '#stand-ins/bank/books/certificates-of-deposit';
import { assess, careQuestions } from '#stand-ins/bank/books/investor-status';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  leaveOut,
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
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

const userId = 'demo-wealth';
/**
 * The words on the button, which readDocuments checks and each journey presses itself once the
 * documents are read.
 */
const agree = 'I have read them, and agree';

/**
 * Expects to be on the page with the documents, and opens each of them once. It leaves the last
 * button unpressed, so that a test can prepare a trouble before it goes on.
 */
async function readDocuments() {
  await title('Before you order').waitFor();
  for (const text of ['Facts to consider', 'Risks of investing']) {
    await tapRow(new RegExp(`^${text}`));
    await press('Close');
  }
  // Checked halfway: the two texts are read, the two papers aren't, and he can't agree yet.
  expect(await button(agree).isDisabled()).toBe(true);
  for (const paper of ['Prospectus', 'Term sheet']) {
    await tapRow(new RegExp(`^${paper}`));
    await press('Close');
  }
}

it('follows an offer, orders its certificate once, and finds the order again', async () => {
  await start({ customer: userId });
  const { books } = bank.customer(userId);
  const [account] = books.accounts('investment');
  await open();
  await takeWay('An offer for a certificate');
  await read(/^For you without a fee/);
  await lookAtBothSizes('certificates');
  await press('Show the full list');
  await tapRow(/^Meridian Trust/);
  await title('Certificate').waitFor();
  await lookAtBothSizes('certificate');
  await press('About: Risk rating');
  await read(/^From 1, the most careful/);
  await press('Back');
  await press('Order');
  // Answers the first request for a document with an error and, because of `times`, lets later
  // ones through. It must be in place before the row is tapped.
  await page.route(/certificate-documents/, (route) => route.fulfill({ status: 404 }), { times: 1 });
  await tapRow(/^Prospectus/);
  await read("We couldn't open this document. Please try again.");
  await lookAtBothSizes('no document');
  await readDocuments();
  await lookAtBothSizes('documents');
  // Those in the other currency have come.
  bank.trouble('ecd/getSettlementAccoutsList', 'refusal');
  await press(agree);
  await read("We couldn't load all of the accounts that can pay.");
  // The accounts that did come can be used, although the others are lacking. "Try again" is for
  // the rest.
  await row(/^Pay from/).waitFor();
  await lookAtBothSizes('some accounts');
  await press('Try again');

  await fill({ Amount: '5000' });
  await press('Review order');
  await read(/Please enter USD/);
  await lookAtBothSizes('wrong amount');
  // This amount is right and stays in the form. The three reviews that follow differ only in what
  // the bank answers.
  await fill({ Amount: '20000' });
  bank.trouble('ecd/ecdTradePreprocess', 'unheard');
  await press('Review order');
  await read(/^We can't reach the bank/);
  // There is a review, and nothing by which he could confirm it.
  bank.trouble('ecd/ecdTradePreprocess', 'bare');
  await press('Review order');
  await read(/^Please try again later/);
  await press('Review order');
  await title('Check and confirm').waitFor();
  await read('We have offered it to you');
  await lookAtBothSizes('review');
  // The refusal comes after his code, and the page turns it into a sentence that he can
  // understand. He remains in the review and can confirm again.
  bank.trouble('ecd/ecdTradeConfirmation', new Refusal('zjqvcheckFailed', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await read(/^You haven't told us yet/);
  await lookAtBothSizes('refused');
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await heading('You have ordered a certificate').waitFor();
  await lookAtBothSizes('ordered');
  // The refused order and the one that went through. The double click must not add a third.
  expect(sent('ecd/ecdTradeConfirmation')).toBe(2);
  // Without an account the list would be empty and the next check would fail, so the fallback
  // can't hide anything.
  const orders = account ? certificateOrdersIn(books, account) : [];
  // One order is in the books, with as much reserved as he has ordered: 20 000 for 20 000, and
  // nothing on top.
  expect(orders.map(({ nominal, reserved }) => [nominal.toFixed(), reserved.toFixed()])).toEqual([
    ['20000', '20000'],
  ]);

  await press('See certificates');
  await lookAtBothSizes('held');
  await tapRow(/^Meridian Trust/);
  await read('Reference', dialog());
  await lookAtBothSizes('order');
  await press('Close');
  expect(await page.getByRole('button', { name: /^Nordlys Bank/ }).count()).toBe(1);
  await tapRow(/^Nordlys Bank/);
  await read('+ 0,35%');
  await lookAtBothSizes('holding');
  await press('Sell it before its end');
  await lookAtBothSizes('sale');
  // He looks at what a sale before the end would mean, and keeps the certificate. No sale is sent.
  await answer('Keep it');
  await press('Back');
  await tapRow(/^Fernhill Bank/);
  await read(/^This certificate has matured/);
  await press('Back');
  await press('Back');
  // Having closed the certificate and then the list, he has left this part altogether, and its
  // address as well.
  await title('Certificates of deposit').waitFor({ state: 'detached' });
  expect(page.url()).not.toContain('certificates-deposit');
  expect(unexpected(/zjqv|ecdTradePreprocess|certificate-documents/)).toEqual([]);
});

it('finds an order whose answer got lost in the account for which he has placed it', async () => {
  await start({ customer: userId, signedOn: true });
  const { books } = bank.customer(userId);
  const relationship = books.relationships.find(({ isJoint }) => isJoint);
  // Gives the first savings account to the two of them, before the screen asks for accounts.
  // Otherwise this test couldn't tell whether the choice below changes who pays.
  Object.assign(books.accounts('savings')[0]!, { relationship });
  await openScreen('certificates-deposit/trade-using?securityCode=FHCD3&stockMarket=OTC&currencyCode=USD');
  await readDocuments();
  await press(agree);
  await row(/^Pay from US Dollar/).waitFor();
  // Where the certificate is held decides which accounts can pay. With the joint account chosen,
  // the US Dollar account makes way for the savings.
  await pick(/^Held in/, /^Joint/);
  // The two pay from what is theirs.
  await row(/^Pay from Savings/).waitFor();
  await fill({ Amount: '20000' });
  await press('Review order');
  await title('Check and confirm').waitFor();
  // The bank takes the order, but he doesn't hear of it. Ordering again would be the wrong advice,
  // so the page tells him where to look.
  bank.trouble('ecd/ecdTradeConfirmation', 'lost');
  await press('Confirm the order');
  await giveCodeByMessage();
  await read(/under “Yours”, in your Joint Investment Account/);
  await press('OK');
  // The list opens with the account of this order, though it isn't the one that was chosen at
  // first.
  await row(/^Fernhill Bank, 3 months/).waitFor();
  // The list may have their codes only.
  await leaveOut(/checkAccountStatus/, 'securityName');
  await turnTo('On offer');
  // Without a name the row begins with the code, so that the certificate can still be told from
  // the others.
  await row(/^FHCD3/).waitFor();
  await lookAtBothSizes('found again');
  expect(unexpected(/ecdTradeConfirmation|no answer/)).toEqual([]);
});

it('hears what speaks against an order, and that it came too late', async () => {
  await start({ market: 'HK', customer: userId, signedOn: true });
  const customer = bank.customer(userId);
  // Pairs each question with the place of the first answer that counts towards special care. If
  // the second of three answers is the first that counts, its pair has a 1, as places start at 0.
  const care = careQuestions.investment.map(({ id, answers }) => [
    id,
    answers.findIndex(({ counts }) => counts),
  ]);
  // Recorded before he orders, since the page has to know of it by the time it reviews the order.
  assess(customer, 'investment', Object.fromEntries(care));
  // He has put some money aside for investments, and pays from there.
  const [from] = customer.books.accounts('current');
  const [to] = customer.books.accounts('investment');
  customer.books.post({ from: from!, to: to!, amount: 1000, description: 'For investments' });
  await openScreen('certificates-deposit/trade-using?securityCode=FHCD3&stockMarket=OTC&currencyCode=USD');
  await readDocuments();
  await press(agree);
  await pick(/^Pay from/, /^Investment Account/);
  // On this market the comma separates thousands, so this is three hundred thousand. The 1 000
  // just paid in are far from enough, which brings up the first of three objections: money, spread
  // and care.
  await fill({ Amount: '300,000' });
  await press('Review order');
  await heading('Your account lacks money').waitFor();
  await lookAtBothSizes('top up');
  await answer("Yes, I'll pay it in");
  await heading('Is your money well spread?').waitFor();
  await lookAtBothSizes('concentration');
  await answer('Go on all the same');
  await lookAtBothSizes('care');
  await answer('Go on with my order');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review with care');
  // He may read the terms in the middle of the review. Back must return him to it, with the order
  // still there to confirm.
  await press('special terms');
  await read(/^Somebody whom you trust/);
  await press('Back');
  // The certificates sell out while he reads the review. The page can't know that, so he hears it
  // only after he has confirmed and given his code.
  issues(customer.books).areSoldOut = true;
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Nothing was ordered').waitFor();
  await lookAtBothSizes('too late');
  expect(complaints).toEqual([]);
});

it('puts right first what keeps him from an order', async () => {
  const newcomer = 'demo-overpaid';
  await start({ customer: newcomer, signedOn: true });
  const { books } = bank.customer(newcomer);
  await openScreen('certificates-deposit/deposit-list?offerId=CD-2026-12');
  await title('This offer has ended').waitFor();
  await lookAtBothSizes('offer has ended');
  await press('See all certificates');
  await turnTo('Yours');
  await read('You have no certificates here at present.');
  await lookAtBothSizes('none held');
  await press('See what is on offer');
  await tapRow('How certificates work');
  await read('If you need special care');
  await lookAtBothSizes('help');
  await press('Back');
  await tapRow(/^Fernhill Bank/);
  await press('Order');
  await readDocuments();
  await press(agree);
  await heading('You need an investment account').waitFor();
  await lookAtBothSizes('no account');
  // Takes two other obstacles out of the way, the risk profile and the knowledge of bonds, so that
  // the missing account is the only one left.
  Object.assign(books.relationships[0], {
    riskProfile: { rating: 4, expiresOn: addMonths(today(), 6) },
    knowledge: ['bond'],
  });
  await press('Open an account');
  await page.getByRole('checkbox', { name: /^You may take/ }).check();
  await page.getByRole('checkbox', { name: /^I agree to the terms/ }).check();
  // Ticking the box has opened the terms as well, and they have to be closed before the next box
  // can be reached.
  await press('Close');
  await page.getByRole('checkbox', { name: /^I have read about/ }).check();
  await press('Close');
  await press('Open the account');
  await press('Sign the form');
  await giveCodeByMessage();
  await press('Done');
  // With the account open he is back at his order, and needn't look for the certificate again.
  await title('Order a certificate').waitFor();
  await field('Amount').waitFor();
  // Takes back the knowledge given above, so that the next attempt meets that obstacle alone.
  books.relationships[0].knowledge = [];
  await press('Back');
  // The documents still count as read, and he can agree at once. This makes the page look again at
  // what keeps him from ordering.
  await press(agree);
  await heading('What do you know of bonds?').waitFor();
  await lookAtBothSizes('obstacle');
  await press('Tell what I know');
  await press('Back');
  await title('Order a certificate').waitFor();
  expect(complaints).toEqual([]);
});
