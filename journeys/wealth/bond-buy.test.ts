/** An investor buys a bond. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { bondOrdersIn, dealers } from '#stand-ins/bank/books/bond-orders';
import { assess, careQuestions } from '#stand-ins/bank/books/investor-status';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { taxForms } from '#stand-ins/bank/books/tax-forms';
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
  lookAtBothSizes,
  openScreen,
  page,
  press,
  read,
  sent,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * An investor with an account of his own and one held jointly. The tests about opening an account
 * use another customer.
 */
const userId = 'demo-wealth';
const box = (name: RegExp) => page.getByRole('checkbox', { name });

/**
 * Begins at the page of one bond, CITY31, and ends wherever Buy leads: to the choice of account,
 * or to opening one for somebody who has none.
 */
async function buy() {
  await openScreen('ebonds/ebonds-100?securityCode=CITY31');
  await press('Buy');
}

/**
 * Opens each of the three documents once. Before that, the order can't be confirmed even with the
 * terms ticked. It ends back on the page to confirm.
 */
async function readAll() {
  await tapRow(/^What you should know/);
  for (const document of ['Terms and conditions', 'Term sheet', 'Prospectus']) {
    await tapRow(new RegExp(`^${document}`));
    await press('Close');
  }
  await press('Done');
  await title('Check and confirm').waitFor();
}

/** He has no investment account yet. */
const newcomer = 'demo-overpaid';

/**
 * Gives him a valid risk profile and knowledge of bonds, so that the missing account is all that
 * keeps him from investing. Returns the books for a later look at his accounts.
 */
function letInvest() {
  const { books } = bank.customer(newcomer);
  const riskProfile = { rating: 4, expiresOn: addMonths(today(), 6) };
  Object.assign(books.relationships[0], { riskProfile, knowledge: ['bond'] });
  return books;
}

/** To all that the bank asks of whoever opens an account. */
async function agree() {
  // The terms and the notice open when their boxes are ticked, so each has to be closed before the
  // next box. The first box opens nothing.
  await box(/^You may take/).check();
  await box(/^I agree to the terms/).check();
  await press('Close');
  await box(/^I have read about/).check();
  await press('Close');
}

it('orders a bond, reads what belongs to it, and confirms it once', async () => {
  await start({ customer: userId, signedOn: true });
  const { books } = bank.customer(userId);
  await buy();
  await tapRow(/Yours alone/);
  await title('Buy a bond').waitFor();
  await lookAtBothSizes('order');
  // 1500 is no multiple of 1000. The button still works here, and pressing it brings up the
  // explanation.
  await fill({ 'Nominal amount': '1500', 'Price for 100': '90' });
  await press('Review order');
  await read('Please enter at least USD 1 000. In steps of USD 1 000');
  await lookAtBothSizes('wrong amounts');
  // Above the limit of 1 000 000 the button is disabled, unlike with a wrong step, as he can't put
  // this order through himself.
  await fill({ 'Nominal amount': '2000000' });
  await read('Please talk to your relationship manager about more than USD 1 000 000');
  expect(await button('Review order').isDisabled()).toBe(true);
  await fill({ 'Nominal amount': '3000', 'Price for 100': '105' });
  await read(/You don't have to offer more/);
  // Only the first refresh goes wrong; the second gets the price, and the amounts stay as they
  // are.
  bank.trouble('ebonds/getProductDetails', 'unheard');
  await press('Refresh');
  await read(/^We couldn't get today's price/);
  await press('Refresh');
  await tapRow(/^The order waits until/);
  await lookAtBothSizes('calendar');
  await press('Close');
  // Fails before anything is ordered, so he may simply press the same button again.
  bank.trouble('ebonds/bondsPreprocess', 'unheard');
  await press('Review order');
  await read(/^We can't reach the bank/);
  await press('Review order');

  await title('Check and confirm').waitFor();
  await lookAtBothSizes('review');
  await box(/^I have read the terms/).check();
  await press('Close');
  // The terms are ticked, but the documents haven't been opened yet.
  expect(await button('Confirm the order').isDisabled()).toBe(true);
  await readAll();
  await read('You have read it all');
  // A refusal is a clear answer: nothing was ordered, so trying again can't order twice.
  bank.trouble('ebonds/fetchconfirmation', new Refusal('BUSY', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await read('Nothing was ordered. Please try again.');
  // Two taps at once have to make one order and ask for one code.
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await title('You have bought the bond').waitFor();
  await lookAtBothSizes('bought');
  // One request was refused and one came from the double tap. A third would mean that the second
  // tap had ordered too.
  expect(sent('ebonds/fetchconfirmation')).toBe(2);
  const [account] = books.accounts('investment');
  // Without an account the order stays undefined, and the comparison below fails instead of the
  // lookup.
  const [order] = account ? bondOrdersIn(books, account) : [];
  expect([order?.status, order?.nominal.toFixed()]).toEqual(['EXECUTED', '3000']);
  // Going back from the finished order must lead to an empty start and not to a page that could
  // confirm it again.
  await page.goBack();
  await title('Buy a bond').waitFor();
  await read('In steps of USD 1 000');
  expect(unexpected(/REFUSED|getProductDetails|bondsPreprocess/)).toEqual([]);
});

// The same customer invests alone and jointly, and only the joint profile is made unsuitable for
// the first bond.
it('buys for those whom the bond suits, and finds an order whose answer got lost', async () => {
  await start({ customer: userId, signedOn: true });
  const customer = bank.customer(userId);
  const joint = customer.books.relationships.find(({ isJoint }) => isJoint);
  const answers = joint && investorAnswersOf(customer, joint, 1);
  if (!answers) throw new Error('He invests with nobody');
  // Keeps his other answers and changes only the horizon, so that the refusal can have no other
  // reason.
  rate(joint, { ...answers, choices: { ...answers.choices, HORIZON: 'SOON' } }, 3);
  await buy();
  await tapRow(/Held together/);
  await read('You told us that you need your money before this bond is paid back.', dialog());
  await lookAtBothSizes('unsuited');
  await answer('Back');
  // For whom he buys stays as he has said it.
  await openScreen('ebonds/ebonds-100?securityCode=FERN27');
  await press('Buy');
  await press('Review order');
  await title('Check and confirm').waitFor();
  await readAll();
  await box(/^I have read the terms/).check();
  // The order reaches the bank but its answer doesn't come back. He is told where to look instead
  // of being asked to try again, and finds FERN27 among his orders.
  bank.trouble('ebonds/fetchconfirmation', 'lost');
  await press('Confirm the order');
  await giveCodeByMessage();
  await read(/^The bond orders of your Joint Investment Account show/);
  await press('OK');
  await title('Bond orders').waitFor();
  await tapRow(/^FERN27/);
  await press('Back');
  await title('Bond orders').waitFor();
  // Not to the form of the order that he has just placed.
  await press('Back');
  await read(/^Welcome back/);
  expect(unexpected(/fetchconfirmation|no answer/)).toEqual([]);
});

// Everything that can hinder an order is set up in the books first. The steps then meet the
// hindrances one by one, in the order in which the app raises them.
it('hears what speaks against an order, and puts right what keeps it from the bank', async () => {
  await start({ market: 'HK', customer: userId, signedOn: true });
  const customer = bank.customer(userId);
  const { books } = customer;
  // Pairs each question with the position of its first answer that counts. If the second answer
  // counts, the pair holds 1, since positions begin at 0.
  const answers = careQuestions.investment.map((one) => [
    one.id,
    one.answers.findIndex(({ counts }) => counts),
  ]);
  assess(customer, 'investment', Object.fromEntries(answers));
  taxForms(books).isSigned = false;
  dealers(books).haveGone = true;
  const [own] = books.relationships;
  // A rating of 2 is too low for this bond and leads to the warning about risk. The profile itself
  // is valid for six more months, so it doesn't stop him.
  own.riskProfile = { rating: 2, expiresOn: addMonths(today(), 6) };
  // Fills each cash account, so that a big order doesn't end at a lack of money. At 96.5 for 100,
  // a nominal amount of 500,000 costs 482,500 before anything is added.
  for (const cash of [...books.accounts('current'), ...books.accounts('savings')])
    books.post({ from: 'Harbour Lane Homes', to: cash, amount: '900000', description: 'Sale of a flat' });
  await buy();
  await tapRow(/Yours alone/);
  await fill({ 'Nominal amount': '500,000', 'Price for 100': '96.5' });
  await read(/your order waits until somebody sells/);
  await page.getByText('Does any of this apply to you?').click();
  await box(/^I use borrowed money/).check();
  await lookAtBothSizes('special order');
  await press('Review order');
  await heading('A tax form is missing').waitFor();
  await lookAtBothSizes('tax form is missing');
  await answer('See the form');
  await lookAtBothSizes('tax form');
  // Signing takes him on with his order by itself; he doesn't have to press Review order again.
  await press('Sign the form');
  await heading('Is your money well spread?').waitFor();
  await read('More risk than suits you');
  await lookAtBothSizes('concentration');
  await press('Go on all the same');
  await heading('Before you go on').waitFor();
  await lookAtBothSizes('disclaimer');
  await answer('I understand, and go on');
  await heading('Too late for today').waitFor();
  await lookAtBothSizes('late');
  await answer('Go on');
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  // A click and not check, because check fails when the box stays empty. The first click only
  // opens the notice, and the box can be ticked once that is closed.
  await box(/^I have read the notice/).click();
  await read(/^If you are close to the issuer/, dialog());
  await lookAtBothSizes('notice');
  await press('OK');
  expect(await box(/^I have read the notice/).isChecked()).toBe(false);
  await box(/^I have read the notice/).check();
  await readAll();
  await box(/^I have read the terms/).check();
  await lookAtBothSizes('review of a special order');
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await lookAtBothSizes('order waits');
  // No trouble was staged in this test, so there is nothing to allow for.
  expect(complaints).toEqual([]);
});

it('opens an account first, which waits for a tax form', async () => {
  await start({ market: 'SG', customer: newcomer, signedOn: true });
  // Has to come before he wants to buy, so that he is led to the account and not stopped by his
  // profile.
  const books = letInvest();
  await buy();
  await title('Open an investment account').waitFor();
  await lookAtBothSizes('account');
  await agree();
  await box(/^I open the account/).check();
  await press('Open the account');
  // Putting off the tax form doesn't stop the application, but the account isn't opened until the
  // form is signed.
  await press('Do it later');
  await giveCodeByMessage();
  await title('We have your application').waitFor();
  await lookAtBothSizes('account waits');
  // Drops whatever the page held in memory. The open application, the missing form and the bond
  // that he wanted all have to be found again.
  await page.reload();
  await tapRow(/^Your tax form/);
  await press('Sign the form');
  await title('Buy a bond').waitFor();
  await read(/^Your account is open/);
  await lookAtBothSizes('account is open');
  // Applying and then signing must not open two accounts.
  expect(books.accounts('investment').length).toBe(1);
  await fill({ 'Nominal amount': '2000' });
  await press('Review order');
  await heading("There isn't enough money").waitFor();
  await lookAtBothSizes('too little money');
  await answer('Move money');
  await title('Transfer money').waitFor();
  await press('Back');
  await title('Buy a bond').waitFor();
  // The amount has to survive the way to the transfer and back. It was typed as 2000 and shows
  // with a comma.
  expect(await field('Nominal amount').inputValue()).toMatch(/^2,000/);
  expect(complaints).toEqual([]);
});

// Without a bond in hand, the account ends at a page of its own and Done leads to the bonds, not
// to an order.
it('opens an account before he has found a bond', async () => {
  await start({ customer: newcomer, signedOn: true });
  letInvest();
  await openScreen('ebonds/ebonds-categories');
  await tapRow(/^Open an investment account/);
  await read('Pay for bonds from');
  await lookAtBothSizes('one account pays');
  await agree();
  // The refusal comes only after the form is signed and the code is given. The second attempt
  // needs a new code but not the form again.
  bank.trouble('ebonds/eBondsAccountOpening', new Refusal('BUSY', ''));
  await press('Open the account');
  await press('Sign the form');
  await giveCodeByMessage();
  await read("We couldn't open the account. Please try again.");
  await press('Open the account');
  await giveCodeByMessage();
  await title('Your account is open').waitFor();
  await lookAtBothSizes('account without a bond');
  await press('Done');
  await read('Questions about bonds');
  // With the account open, it is no longer offered.
  expect(await page.getByText('Open an investment account').count()).toBe(0);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

// Starts at the page for opening an account, puts the form off, and then has trouble twice with
// signing it.
it('hears that his account is open, also where the bank has not named it yet', async () => {
  await start({ customer: newcomer, signedOn: true });
  letInvest();
  await openScreen('ebonds/ebonds-account-opening');
  await agree();
  await press('Open the account');
  await press('Do it later');
  await giveCodeByMessage();
  await title('We have your application').waitFor();
  // The answer to the signature gets lost. He is told that signing again counts only once, so he
  // can repeat it without harm.
  bank.trouble('ebonds/signW8Ben', 'lost');
  await press('See the form');
  await press('Sign the form');
  await read(/it counts only once/);
  await press('OK');
  // This answer arrives but lacks the account's name. He still has to hear that the account is
  // open, and that the rest takes some time.
  bank.trouble('ebonds/signW8Ben', 'bare');
  await press('Sign the form');
  await title('Your account is open').waitFor();
  await read(/^You can buy bonds now. It takes some time/);
  await lookAtBothSizes('account without a number');
  expect(unexpected(/signW8Ben|no answer/)).toEqual([]);
});
