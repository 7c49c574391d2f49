/** Who has no securities account opens one on the way to his first share, and trades with it. */
import { expect, it } from 'vitest';
import { dayNumberOf, today } from '#base/days';
import { assessmentOf, passes } from '#stand-ins/bank/books/knowledge';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { marketsOf } from '#stand-ins/bank/books/stocks';
import { taxForms } from '#stand-ins/bank/books/tax-forms';
import { wealthOf } from '#stand-ins/bank/books/wealth';
import {
  answer,
  answerFirst,
  bank,
  button,
  chooseDocument,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  look,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  read,
  refuseRepeat,
  row,
  say,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

const order = 'ebrokerageAcctOpening/createBrokerageAccount';

/**
 * Fills the page about the investor but doesn't leave it, so that the caller can look at it before
 * pressing Next. Where several answers may be given, the last word, Done, closes the choice.
 */
async function sayWhoInvests(): Promise<void> {
  await title('You as an investor').waitFor();
  await pick('What do you invest for?', 'Growth over many years');
  await pick('Your experience with investments', 'Up to two years');
  await pick('Which of these do you know?', 'Shares', 'Bonds', 'Done');
  await pick('How do you know them?', 'I have taken a course');
  await pick('Your income in a year', /^Up to/);
}

/**
 * The list of qualifications belongs to the row that is tapped first. Select at the end takes over
 * what was chosen.
 */
async function nameQualification(): Promise<void> {
  await tapRow(/^I have a professional qualification/);
  await pick(/^Your professional qualifications/, /Risk Manager/, 'Select');
}

it('opens an account for shares, with which the customer trades', async () => {
  await start({ customer: 'demo-accounts' });
  await open();
  await takeWay('Trade in shares');
  await read('You have no account that trades in shares yet.');
  await lookAtBothSizes('no account');
  await press('Write to us');
  await title('Write to us').waitFor();
  // The way back from the letter must lead to the same offer, from which he can still open an
  // account.
  await press('Back');
  await read('You have no account that trades in shares yet.');
  await press('Open one');
  await title('Open a securities account').waitFor();
  await press('Back');
  await takeWay('Trade in shares');
  await press('Open one');
  await title('Open a securities account').waitFor();
  await lookAtBothSizes('markets');
  await tapRow(/Hong Kong/);
  await tapRow(/United States/);
  // Yes opens a dialog with consequences. If he goes back to change his answer, the question is
  // open again, so Next has to stay disabled until he says No.
  await press('Yes');
  await answer('Change my answer');
  expect(await button('Next').isDisabled()).toBe(true);
  await press('No');
  await press('Next');
  await sayWhoInvests();
  await lookAtBothSizes('investor');
  await press('Next');
  await title('Is everything right?').waitFor();
  // Each market is paid from an account, and the row of a market is where another account is
  // chosen for it.
  await tapRow(/^United States/);
  await look('payers');
  await answer(/Everyday Account/);
  await lookAtBothSizes('review');
  // The order is refused after the code. His answers must outlast that, so that Submit works again
  // from the same page.
  bank.trouble(order, 'refusal');
  await press('Submit');
  await giveCodeByMessage();
  await title('Your securities account is not open yet').waitFor();
  await press('Close');
  // A double click must not open two accounts. Two orders in all are counted below: the refused
  // one and this one.
  await button('Submit').dblclick();
  await giveCodeByMessage();
  await title('Your securities account is open').waitFor();
  await read('We still need documents from you.');
  await read('Waits for your tax form');
  await lookAtBothSizes('opened');
  const [account] = bank.customer('demo-accounts').books.accounts('investment');
  // He asked for Hong Kong and the United States, but until the tax form is signed the books show
  // the first alone. After the signature below they show both.
  expect(marketsOf(account!)).toEqual(['HK']);
  expect(sent(order)).toBe(2);

  await tapRow(/^What we still need from you/);
  await read('Tax residence');
  await lookAtBothSizes('documents');
  await tapRow(/^US tax declaration/);
  await title('Sign your US tax declaration').waitFor();
  await lookAtBothSizes('tax form');
  // The app gets no answer to the first signature and can't know whether it counted. It must say
  // so and leave the row in place, so that he can sign again.
  bank.trouble('ebonds/signW8Ben', 'unheard');
  await answer('Sign');
  await read(/whether we still need the form/);
  await press('OK');
  await tapRow(/^US tax declaration/);
  await answer('Sign');
  await dialog().waitFor({ state: 'hidden' });
  // The row goes away once the form is signed, which is also the sign that the bank has been heard
  // and the books can be compared.
  await row(/^US tax declaration/).waitFor({ state: 'hidden' });
  expect(marketsOf(account!)).toEqual(['HK', 'US']);
  await press('Back');
  await press('Trade now');
  await title('Buy and sell shares').waitFor();
  await read('Most traded today');
  await look('trading');
  // Lets pass what this test brings about itself: the refused order and the signature that went
  // unanswered.
  expect(unexpected(/refus|signW8Ben|no answer/i)).toEqual([]);
});

it('adds a market to the account, which the customer looks up afterwards', async () => {
  await start({ customer: 'demo' });
  const { books } = bank.customer();
  const [account] = books.accounts('investment');
  const [cash] = books.accounts('current');
  await open();
  await takeWay('Trade on more markets');
  await title('You trade on all our markets').waitFor();
  await press('Close');
  // Leaves Hong Kong as the one market that is settled, so that there is something to add. Before
  // this the app had told him that he trades on all of them.
  account!.settlement = { HK: cash! };
  // Nothing of his can pay elsewhere.
  await answerFirst(/CurrencyCheckList/, (route) =>
    route.fulfill({ json: { rs: { success: true, rsData: {} } } }),
  );
  await takeWay('Trade on more markets');
  await title("You can't add a market now").waitFor();
  await press('Close');
  await takeWay('About securities accounts');
  await title('You have a securities account').waitFor();
  await lookAtBothSizes('has one');
  await answer('Trade on more markets');
  await title('Trade on more markets').waitFor();
  // A market that he trades on already is not offered again.
  expect(await row(/Hong Kong/).count()).toBe(0);
  await tapRow(/Singapore/);
  await lookAtBothSizes('further markets');
  await press('Next');
  await title('Add these markets?').waitFor();
  await lookAtBothSizes('addition');
  // The bank adds Singapore, but the app is left in doubt about it. The list that follows must
  // come fresh from the bank and no longer offer that market.
  refuseRepeat('ebrokerageAcctOpening/addMarkets');
  await press('Add');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await title('Trade on more markets').waitFor();
  await row(/United States/).waitFor();
  expect(await row(/Singapore/).count()).toBe(0);
  await tapRow(/United States/);
  await press('Next');
  // Pressed twice in quick succession, as an impatient customer would. It must still come to one
  // code and one result.
  await button('Add').dblclick();
  await giveCodeByMessage();
  await title('Your account has more markets').waitFor();
  await lookAtBothSizes('added');
  // Sorted, because the order in which markets were added doesn't matter. Singapore is among them
  // although its outcome was in doubt on the screen.
  expect(marketsOf(account!).toSorted()).toEqual(['HK', 'SG', 'US']);
  await press('Done');
  await title('You have a securities account').waitFor();
  await answer('Close');
  // A cheque that is still pending gives the page an amount to show as on its way in.
  books.post({ from: 'Cheque', to: cash!, amount: '1250', description: 'Cheque', isPending: true });
  await takeWay('Accounts for shares');
  await turnTo('Singapore');
  await read('On its way in');
  await turnTo('Hong Kong');
  await read('Live prices this month');
  await lookAtBothSizes('account information');
  // Enters the app anew by a link, and from there the way to another market asks for a code first.
  await open('?link=LVQ_STOCKSERVICES');
  await tapRow('Trade on another market');
  await giveCodeByMessage();
  await title('Trade on more markets').waitFor();
  await row(/Shanghai/).waitFor();
  await press('Back');
  await row('Trade on another market').waitFor();
  // Kept as text because it runs in the page, where openDeeplink is a global function that the
  // types here know nothing of.
  const addMarket = "openDeeplink('LVQ_STOCKSERVICES', { feature: 'stockserviceaddmarket' })";
  await page.evaluate(addMarket);
  await heading('Enter your one-time code').waitFor();
  // Closing the code must leave him on the page where he was, and the same link has to work again
  // afterwards.
  await press('Close');
  await row('Trade on another market').waitFor();
  await page.evaluate(addMarket);
  await giveCodeByMessage();
  await title('Trade on more markets').waitFor();
  await press('Back');
  await row('Trade on another market').waitFor();
  expect(unexpected(/doubt/)).toEqual([]);
});

it('has who wants a share of the United States sign the tax form, and go on with his order', async () => {
  await start({ market: 'HK', customer: 'demo' });
  const { books } = bank.customer();
  const [account] = books.accounts('investment');
  const [cash] = books.accounts('current');
  const form = taxForms(books);
  // Builds the state of someone who has agreed to the United States but not signed: the form is
  // open, the account waits for it with the cash account that is to pay, and the settlement lacks
  // that one market.
  form.isSigned = false;
  form.waiting.set(account!, cash!);
  account!.settlement = { HK: cash!, SG: cash!, SH: cash!, SZ: cash! };
  agreementsOf(books).markets.add('US');
  await open();
  await takeWay('Trade on more markets');
  // The market that is left waits for the form alone, so instead of a list of markets he is shown
  // what he still owes.
  await title('What we still need from you').waitFor();
  await press('Done');
  await takeWay('All about shares');
  // The page has to be there before a function in it can be called.
  await row(/^Buy and sell/).waitFor();
  await page.evaluate("openDeeplink('LVQ_STOCKSERVICES', { feature: 'tradenow', stockCode: 'JUNI' })");
  await read(/once you have signed the US tax declaration/);
  await lookAtBothSizes('tax form first');
  await tapRow('See what is missing');
  await tapRow(/^US tax declaration/);
  await answer('Sign');
  await read(/^We have all that we need/);
  // The order that was cut short is taken up again: Done leads to the number of shares and not
  // back to the start.
  await press('Done');
  await field('Number of shares').waitFor();
  // Called without a pattern, so no complaint at all is let pass in this test.
  expect(unexpected()).toEqual([]);
});

it('reviews in Singapore what the customer has learned, before he opens an account with his partner', async () => {
  await start({ market: 'SG', customer: 'demo-accounts' });
  const { books } = bank.customer('demo-accounts');
  // The pair start with nothing learned and no securities account, so the questions about
  // experience have to come up for them.
  const both = { id: books.newId(), title: 'Alex and Kim', isJoint: true, knowledge: [] };
  books.relationships.push(both);
  // The pair need an account of their own that can pay. The payer on the last page must be this
  // one, not one of his.
  books.openAccount({ kind: 'current', name: 'Our Account', currency: 'SGD', relationship: both });
  // Without the day on which he declared his wealth, the app has to ask for that before anything
  // else.
  delete wealthOf(bank.customer('demo-accounts')).declaredOn;
  await open();
  await takeWay('About securities accounts');
  await title('We need to know where your money comes from').waitFor();
  await lookAtBothSizes('landing');
  await answer('Tell us now');
  await press('Continue');
  await say('Does any of your money come from a business with cannabis?', 'No');
  await press('Submit');
  await press('Done');
  // isEnabled looks once and doesn't wait, so it is polled until the declaration has taken effect.
  await expect.poll(() => button('Get started').isEnabled()).toBe(true);
  await takeWay('Open a securities account');
  await read('Who will own the shares?');
  await tapRow(/Linden/);
  await lookAtBothSizes('owner');
  await press('Get started');
  await read(/^You have no account yet for shares from Hong Kong, mainland China/);
  await tapRow(/Hong Kong/);
  await press('Back');
  await tapRow('Alex and Kim');
  await press('Get started');
  // What is offered depends on who will own the shares: Hong Kong, which he could tap a moment ago
  // for himself, is missing for the pair.
  expect(await row(/Hong Kong/).count()).toBe(0);
  await tapRow(/United States/);
  await press('No');
  await press('Next');
  await title('Your experience with investments').waitFor();
  // None of these comes first and the others after it, so the later choices must win. The check
  // that he passes, further down, rests on it.
  await tapRow('None of these');
  await tapRow(/^I have passed an online course/);
  await tapRow(/^I have a diploma/);
  await tapRow(/^I have a professional qualification/);
  await tapRow(/^I have bought or sold funds/);
  await press('Yes');
  await pick(/^Your professional qualifications/, /Financial Analyst/, /Risk Manager/, 'Select');
  await pick(/^Your highest qualification/, 'Diploma', 'Select');
  await pick(/^What you have studied/, 'Economics', 'Select');
  await tapRow(/^When you passed the course/);
  // The day must stand at the start and end there: on the 1st, the boundary keeps the pattern from
  // matching 10 to 19.
  await answer(new RegExp(`^${dayNumberOf(today())}\\b`));
  await press('Set');
  // One point below the 60 that count. Both boxes are ticked next, so that the points are what
  // keeps Continue disabled.
  await fill({ 'Points in the course': '59' });
  await read('The course counts from 60 points.');
  await tap(page.getByRole('checkbox', { name: /^What I have said/ }));
  await tap(page.getByRole('checkbox', { name: /^I have read the risk warning/ }));
  expect(await button('Continue').isDisabled()).toBe(true);
  await lookAtBothSizes('experience');
  // A leading zero must do no harm: 085 is 85 and lies above the limit of 60.
  await fill({ 'Points in the course': '085' });
  // The refusal must leave the answers on the page, so that he can send them by pressing Continue
  // once more.
  bank.trouble('servicing/submitCustomerAccountReview', 'refusal');
  await press('Continue');
  await title('Your answers are not sent yet').waitFor();
  await press('Close');
  await press('Continue');
  await title('Is everything right?').waitFor();
  // What is theirs is paid from what is theirs.
  await row(/^United States.*Our Account/).waitFor();
  expect(passes(assessmentOf(bank.customer('demo-accounts')).given)).toBe(true);
  // Remembers how often the answers were sent so far. Going back and forward without a change must
  // not send them again.
  const reviews = sent('servicing/submitCustomerAccountReview');
  await press('Back');
  await press('Next');
  await title('Is everything right?').waitFor();
  expect(sent('servicing/submitCustomerAccountReview')).toBe(reviews);
  await press('Submit');
  await title('Source of wealth').waitFor();
  // Leaving the question about his money must not let the order through. He is told what is
  // missing and can submit again.
  await answer('Back');
  await read(/before we know where your money comes from/);
  await lookAtBothSizes('no word on wealth');
  await press('Close');
  await press('Submit');
  await press('Continue');
  await say('Does any of your money come from a business with cannabis?', 'No');
  await answer('Submit');
  await giveCodeByMessage();
  await title('Your securities account is open').waitFor();
  await read('You can trade in shares from the United States once we have your tax form.');
  await lookAtBothSizes('opened, but waiting');
  await press('Done');
  await takeWay('About securities accounts');
  await title('We still need your tax form').waitFor();
  await answer('See what is missing');
  await read('Proof of identity');
  await lookAtBothSizes('three documents');
  await tapRow(/^Tax residence/);
  await title('Tax residence').waitFor();
  await press('Back');
  await read('Proof of identity');
  await press('Done');
  await answer('Close');
  await takeWay('Open a securities account');
  // The pair now have their account and are listed as such, which leaves him to go on for himself.
  // So Hong Kong is offered again.
  await read('These have a securities account');
  await press('Get started');
  await row(/Hong Kong/).waitFor();
  await press('Back');
  await press('Back');
  await takeWay('Your experience with investments');
  await tapRow('None of these');
  // With no knowledge named and nothing agreed to, there is nothing to send yet. One qualification
  // and both boxes make it complete.
  expect(await button('Submit').isDisabled()).toBe(true);
  await nameQualification();
  await tap(page.getByRole('checkbox', { name: /^What I have said/ }));
  await tap(page.getByRole('checkbox', { name: /^I have read the risk warning/ }));
  await press('Submit');
  await title('Thank you for your answers').waitFor();
  await lookAtBothSizes('reviewed');
  expect(unexpected(/refus/i)).toEqual([]);
});

it('has people look at the application of whoever works for a dealer', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  await open();
  await takeWay('Open a securities account');
  await tapRow(/Singapore/);
  // In the first test Yes was taken back. Here he stands by it, so the name of the company is
  // asked for and people have to decide.
  await press('Yes');
  await answer('I understand');
  // The hyphen is not among the characters allowed, so the name is turned down and Next stays
  // disabled until it is put right.
  await fill({ 'Name of the company': 'Bank-1' });
  await read(/letters, digits and spaces/);
  expect(await button('Next').isDisabled()).toBe(true);
  await fill({ 'Name of the company': 'Sample Brokers' });
  await press('Next');
  await sayWhoInvests();
  await press('Next');
  await press('Submit');
  await giveCodeByMessage();
  await title('We are looking at your application').waitFor();
  await look('looked at');
  await press('Done');
  // Both ways in must now tell him that his application is being checked, so that he can't apply a
  // second time.
  await takeWay('Open a securities account');
  await title('We are still checking your application').waitFor();
  await look('not twice');
  await press('Close');
  await takeWay('About securities accounts');
  await title('We are still checking your application').waitFor();
  await look('no second one');
});

it('tells at the start who has nothing that could pay for shares', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  const { books } = bank.customer('demo-accounts');
  // Closes every account that could pay before the app opens. Both ways in must say so at once
  // instead of letting him fill in pages for nothing.
  for (const account of books.accounts('current', 'savings')) account.status = 'closed';
  await open();
  await takeWay('Open a securities account');
  await title("You can't open a securities account now").waitFor();
  await press('Close');
  await takeWay('About securities accounts');
  await title("You can't open a securities account now").waitFor();
});

it('applies on a form where the market takes no other way', async () => {
  await start({ market: 'UK', customer: 'demo-accounts' });
  await open();
  await takeWay('Open a securities account');
  // In this market the form is downloaded, filled in and sent back as a document, so no one-time
  // code is asked for on the way.
  await tapRow('Download the form');
  await answer('Close');
  await lookAtBothSizes('form');
  await press('Continue');
  await pick('On which market?', 'Hong Kong', 'Select');
  await lookAtBothSizes('where');
  await press('Continue');
  await nameQualification();
  await press('Continue');
  await title('Your documents').waitFor();
  // Submit has to wait for a document and for his word that the documents are his.
  expect(await button('Submit').isDisabled()).toBe(true);
  await press('Add a document');
  await chooseDocument('form.pdf', 40);
  await tap(page.getByRole('checkbox', { name: /^These documents are mine/ }));
  await lookAtBothSizes('documents of the form');
  await press('Submit');
  await title('We have your application').waitFor();
  await lookAtBothSizes('form sent');
  await press('Done');
  await takeWay('About securities accounts');
  await title('We are looking at your application').waitFor();
  await answer('Close');
  await takeWay('Open a securities account');
  await title('We are looking at your application').waitFor();
});

it('shows whose account is open to who has not heard of it, before he opens one for himself', async () => {
  await start({ market: 'HK', customer: 'demo-accounts' });
  const { books } = bank.customer('demo-accounts');
  // The pair are there to take the account. He himself stays without one, which is what the end of
  // the test is about.
  books.relationships.push({ id: books.newId(), title: 'Alex and Kim', isJoint: true, knowledge: [] });
  // Where the bank doesn't say on which markets they can trade, the rules do.
  await page.route(/relationshipList/, async (route) => {
    // Fetches the bank's true answer and changes one thing in it, so that the rest of the list is
    // as the app knows it.
    const response = await route.fetch();
    // The comma before the key goes with it, so that what is left is still valid JSON:
    // {"id":1,"stockMarketList":["HK"]} becomes {"id":1}. The pattern ends at the first closing
    // bracket, which suits a list without lists inside, and needs another key to come before it.
    const body = (await response.text()).replace(/,"stockMarketList":\[[^\]]*\]/g, '');
    // Status and headers are taken from the true response; the body given here replaces its own.
    await route.fulfill({ response, body });
  });
  await open();
  await takeWay('Open a securities account');
  await tapRow('Alex and Kim');
  await press('Get started');
  await tapRow(/United States/);
  await press('No');
  await press('Next');
  await sayWhoInvests();
  await press('Next');
  // The account is opened, yet the app is left in doubt about it. After OK, the list must show the
  // pair among those who have one, and him as still without.
  refuseRepeat('ebrokerageAcctOpening/createBrokerageAccount');
  await press('Submit');
  await giveCodeByMessage();
  await read(/whether your securities account is open/);
  await press('OK');
  await read('These have a securities account');
  await row(/Linden/).waitFor();
  await lookAtBothSizes('one is open');
  await press('Back');
  await takeWay('About securities accounts');
  await title('We still need your tax form').waitFor();
  await lookAtBothSizes('another one');
  await answer('Open another account');
  // Opening another account leads to the choice of owners again, where the pair are still listed
  // as having theirs.
  await read('These have a securities account');
  expect(unexpected(/doubt/)).toEqual([]);
});
