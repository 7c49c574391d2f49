/** An investor buys a fund. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { fundOffersFor, useOffer } from '#stand-ins/bank/books/fund-offers';
import { fundAccountsOf, fundOrdersIn, plansIn } from '#stand-ins/bank/books/fund-orders';
import { assess, careQuestions } from '#stand-ins/bank/books/investor-status';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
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
 * The lookahead keeps out the joint relationship: "Jordan Ashby and partner" begins with the same
 * name, and without it two radios would match.
 */
const ownAccount = /^Jordan Ashby(?! and)/;
const box = (name: RegExp) => page.getByRole('checkbox', { name });
const radio = (name: string | RegExp) => page.getByRole('radio', { name });
const addressOf = (fundCode: string, riskRating = '3') =>
  `mutual-fund/mac-200?entryPoint=FundSearch&selectedFund=${encodeURIComponent(
    JSON.stringify({ fundCode, isinCode: '', riskRating }),
  )}`;

async function declare() {
  await box(/^I('ll| have) read/).check();
  await box(/^I understand/).check();
}

it('buys at once and every month, at half the fee, and once only', async () => {
  await start({ customer: userId });
  const { books, letters } = bank.customer(userId);
  const [own] = books.relationships;
  const [account] = fundAccountsOf(books, own);
  if (!account) throw new Error('He has no fund account');
  await openScreen(addressOf('BALN'));
  await title('Buy a fund').waitFor();
  await radio(ownAccount).check();
  await lookAtBothSizes('relationship');
  // A plain click on the chosen radio takes the choice away again. `check()` could not show this,
  // because it does nothing where the radio is already checked.
  await radio(ownAccount).click();
  expect(await button('Continue').isEnabled()).toBe(false);
  await radio(ownAccount).check();
  await press('Continue');
  await title('How much do you invest?').waitFor();
  // 499 is one below the least amount of 500, so the message appears and the button stays shut,
  // though the monthly amount is filled in as well.
  await fill({ 'Amount to invest now': '499', 'Amount each month': '150' });
  await read('Please enter at least USD 500,00');
  expect(await button('Continue').isEnabled()).toBe(false);
  // 800 is enough to order but 200 short of 1 000, where the lower fee begins.
  await fill({ 'Amount to invest now': '800' });
  await read('Invest USD 200,00 more, and you pay a lower fee.');
  await lookAtBothSizes('amounts');
  // Typed with a space for the thousands and a comma for the decimals, as this market writes it.
  // The books must end up with 1200.50.
  await fill({ 'Amount to invest now': '1 200,50' });
  await read(/Fee: USD\s9,00/);
  await press('Continue');

  await title('Check and confirm').waitFor();
  await lookAtBothSizes('order');
  expect(await field('Last payment, if you know it').count()).toBe(0);
  // `force` skips the checks whether the radio can be clicked. The 15 picked here comes back below
  // as the day of the plan's next payment.
  await radio('15').check({ force: true });
  // Putting the offer aside doubles the fee at once, and taking it up halves it. The numbers fit
  // 1.5 percent: 1 200.50 gives 18.0075, shown as 18,01, and half of that is 9.00375, shown as
  // 9,00. The offer has to be in use again before he confirms, as the books are checked for a fee
  // of 9.00.
  await tapRow(/^Your offer/);
  await press('Keep it for later');
  await read('Kept for later');
  await read(/USD\s18,01/);
  await tapRow(/^Your offer/);
  await press('Use it now');
  await read(/USD\s9,00/);
  await declare();
  // An address with stars in it, as masked ones are shown, must not pass for a real one. The next
  // has an apostrophe, which is allowed before the @ and has to reach the letter unchanged.
  await fill({ 'Send the confirmation to': 'j***@home.example' });
  await read('Please enter an e-mail address.');
  expect(await button('Confirm the order').isEnabled()).toBe(false);
  await fill({ 'Send the confirmation to': "j.o'ashby@home.example" });
  await lookAtBothSizes('review');
  bank.trouble('mutualFund/orderConfirm', new Refusal('BUSY', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await read('Nothing was ordered. Please try again.');
  // One refused call and one from the double tap make the 2 counted below. A third would be an
  // order placed twice.
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await press('Show the details');
  await lookAtBothSizes('result');
  expect(sent('mutualFund/orderConfirm')).toBe(2);
  // Polled, because the page of the result does not wait for this call. One call is expected,
  // although he put the offer aside and took it up again before.
  await expect.poll(() => sent('ebrokerage/updateOfferStatus')).toBe(1);
  const [order] = fundOrdersIn(books, account);
  expect([order?.amount.toFixed(2), order?.fee.toFixed(2)]).toEqual(['1200.50', '9.00']);
  const [plan] = plansIn(books, account);
  // `nextOn` is a date as text, year first, so what follows the eighth character is the day of the
  // month.
  expect([plan?.amount.toFixed(), plan?.nextOn.slice(8)]).toEqual(['150', '15']);
  expect(letters.at(-1)?.to).toBe("j.o'ashby@home.example");
  await tapRow('See your fund orders');
  // The dots in the pattern stand for any character, so it fits whichever kind of space parts the
  // thousands.
  await row(/^Balanced World Fund.*1.200,50/).waitFor();
  // From the list of orders, back leads to the start of buying and not to the finished order,
  // which can't be confirmed again.
  await page.goBack();
  await title('Buy a fund').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('buys the fund at which he has looked last, or finds it again', async () => {
  await start({ customer: userId });
  await open();
  await takeWay('Fund explorer');
  await tapRow(/^Short-Term Bond Fund/);
  await press('Select fund');
  await read('Short-Term Bond Fund');
  await radio(ownAccount).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '600', 'Amount each month': '150' });
  await press('Continue');
  await field('Last payment, if you know it').waitFor();
  // Cancelling returns him to the fund's own page, and one step back from there is the explorer:
  // the pages of the order have left the history.
  await press('Cancel');
  await button('Compare with others').waitFor();
  await press('Back');
  await title('Fund explorer').waitFor();

  await openScreen(addressOf('GLBD', '2'));
  await read('Global Bond Fund');
  // Changes the address without loading the page anew. The page that shows the first fund has to
  // notice and take up the second, and so does the amounts page after it.
  await page.evaluate((to) => (location.hash = `/${to}`), addressOf('BALN'));
  await read('Balanced World Fund');
  await radio(ownAccount).check();
  await press('Continue');
  await read('Balanced World Fund');

  // So does the link of a fund that he holds: it says nothing of where he has found it.
  await openScreen(addressOf('GLBD', '2').replace('entryPoint=FundSearch&', ''));
  await radio(ownAccount).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '600' });
  await press('Continue');
  await press('Cancel');
  await title('Buy a fund').waitFor();
  await read('Global Bond Fund');
  // He holds it with his partner, too.
  const joint = bank.customer(userId).books.relationships.find(({ isJoint }) => isJoint);
  const ofBoth = `${addressOf('GLBD', '2')}&relationshipId=${joint?.id}`;
  await page.evaluate((to) => (location.hash = `/${to}`), ofBoth);
  // The page is already open when the relationship is added to its address, and `isChecked()`
  // answers at once, so the test asks until the choice has followed.
  await expect.poll(() => radio(/and partner/).isChecked()).toBe(true);
  expect(complaints).toEqual([]);
});

it('is warned of much in one place and of too little money, and gets half of his order', async () => {
  await start({ market: 'HK', customer: userId });
  const customer = bank.customer(userId);
  const { books } = customer;
  // For each question, takes the position of the first answer that counts. With these answers
  // assessed, each order of his passes the page about special care first.
  const answers = careQuestions.investment.map((one) => [
    one.id,
    one.answers.findIndex(({ counts }) => counts),
  ]);
  assess(customer, 'investment', Object.fromEntries(answers));
  await openScreen(addressOf('GLBD', '2'));
  await radio(ownAccount).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '900,000', 'Amount each month': '100' });
  await press('Continue');
  await lookAtBothSizes('care');
  await press('Go on with my order');
  await title('Much in one place').waitFor();
  await lookAtBothSizes('concentration');
  await press('Go on all the same');
  await title('Check and confirm').waitFor();
  // Here the lack of money is a row that he may open, not a page in his way: the check is reached
  // with 900,000 all the same.
  await tapRow(/^There isn't enough money/);
  await heading("There isn't enough money").waitFor();
  await lookAtBothSizes('low funds');
  await press('Invest less');
  await fill({ 'Amount to invest now': '500' });
  await press('Continue');
  // The question about care comes again with the new amount, while the warning of much in one
  // place does not: 500 is too little for it.
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  await declare();
  // His money is tied up only after the order has been checked. Done earlier, the shortage would
  // already show on the page of the check; done now, it appears when he confirms, and one part of
  // the order fails while the other is placed.
  for (const cash of [...books.accounts('current'), ...books.accounts('savings')])
    cash.held = books.available(cash);
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Only part of your order is placed').waitFor();
  await lookAtBothSizes('half');
  await press('Done');
  expect(complaints).toEqual([]);
});

it('puts his profile right first, and reads the documents in the phone', async () => {
  await start({ market: 'SG', customer: userId });
  const customer = bank.customer(userId);
  const [own] = customer.books.relationships;
  own.riskProfile = undefined;
  await open();
  await takeWay('Buy a fund');
  await lookAtBothSizes('hindered');
  await tapRow(new RegExp(`^${own.title}`));
  await giveCodeByMessage();
  await heading('You have no risk profile yet').waitFor();
  // The profile changes in the books while he is on its page. Going back has to ask the bank
  // again, or the relationship would still be shown as hindered.
  own.riskProfile = { rating: 4, expiresOn: addMonths(today(), 6) };
  await press('Back');
  await title('Buy a fund').waitFor();
  await radio(ownAccount).waitFor();

  const answers = investorAnswersOf(customer, own, 1);
  if (!answers) throw new Error('He has no risk profile');
  // His answers stay the same but for the currency. With EUR alone, the fund no longer suits him,
  // and the order stops at that one point. The untouched answers are kept to put it right later.
  rate(own, { ...answers, currencies: ['EUR'] });
  await takeWay('Buy a fund');
  await radio(ownAccount).check();
  await press('Continue');
  await press('Invest now, Balanced World Fund');
  await fill({ 'Amount to invest now': '500' });
  await press('Continue');
  await heading('Another currency').waitFor();
  await lookAtBothSizes('misfit');
  await press('Review your risk profile');
  await giveCodeByMessage();
  await title('Your risk profile').waitFor();
  rate(own, answers);
  await press('Back');
  await title('How much do you invest?').waitFor();
  // Coming back does not carry the order on by itself. He presses once more, and the fund is
  // checked against the restored profile.
  await press('Continue');
  await title('Check and confirm').waitFor();
  await declare();
  // Confirming opens the documents first. Leaving them sends nothing, hence the count of 0; only
  // "Done" leads on to the code and the order.
  await press('Confirm the order');
  await read('Prospectus', dialog());
  await answer('Cancel');
  expect(sent('mutualFund/orderConfirm')).toBe(0);
  await press('Confirm the order');
  await answer('Done');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await press('Done');
  await heading('We may call you').waitFor();
  await press('OK');
  // The notice is the last step. After it, the result and the amounts are both gone from the page,
  // so nothing of the order is left to send again.
  await title('Your order is placed').waitFor({ state: 'detached' });
  expect(await field('Amount to invest now').count()).toBe(0);
  expect(complaints).toEqual([]);
});

it('goes on without an offer that has ended, and hears what else stands against his orders', async () => {
  await start({ market: 'HK', customer: userId });
  const { books } = bank.customer(userId);
  // Only the accounts in USD are tied up, so that the money in other currencies remains to pay
  // from.
  for (const cash of [...books.accounts('current'), ...books.accounts('savings')])
    if (cash.currency === 'USD') cash.held = books.available(cash);
  await openScreen(addressOf('BALN'));
  await radio(ownAccount).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '2,000' });
  // The offers are used up after the page of the amounts has shown them and before he goes on. He
  // learns of it there and can change the amount straight away.
  for (const offer of fundOffersFor(books)) useOffer(books, offer);
  await press('Continue');
  await read(/^The offer is over/);
  await fill({ 'Amount to invest now': '900,000' });
  // Refused at this point, the order stays with the amounts, and the row of the paying account
  // opens the list in which he can see why. The next try goes through.
  bank.trouble('mutualFund/orderPreprocess', new Refusal('accountsWithInsufficientFunds', ''));
  await press('Continue');
  await tapRow(/^Pay now from/);
  await lookAtBothSizes('payers');
  await press('Close');
  await press('Continue');
  await press('Go on all the same');
  await title('Check and confirm').waitFor();
  await declare();
  await press('Confirm the order');
  // Planted between the button and the code, so that it meets the check made once the code is
  // given. The lack of money then comes up after he has already confirmed.
  bank.trouble('mutualFund/orderPreprocess', new Refusal('accountsWithInsufficientFunds', ''));
  await giveCodeByMessage();
  await heading("There isn't enough money").waitFor();
  await lookAtBothSizes('too little money');
  // The next check, which the choice of another account sets off, finds the offer gone. He still
  // reaches the page, and "Try again" makes the notice disappear.
  bank.trouble('mutualFund/orderPreprocess', new Refusal('OFFER_OVER', ''));
  await press('Pay from another account');
  await title('Check and confirm').waitFor();
  await read(/^The offer is over/);
  await press('Try again');
  await page.getByText(/^The offer is over/).waitFor({ state: 'hidden' });

  await openScreen(addressOf('USMM', '1').replace('FundSearch', 'coffrel'));
  await radio(ownAccount).check();
  await press('Continue');
  await fill({ 'Amount to invest now': '300,000' });
  await press('Continue');
  await press('Go on all the same');
  await title('Check and confirm').waitFor();
  await declare();
  await press('Confirm the order');
  // No code is asked for here: the notice follows directly on the button.
  await heading('We have to check this order').waitFor();
  await lookAtBothSizes('checked first');
  // Counted over both orders of this test. The first met a refused check after its code and never
  // reached a result.
  expect(sent('mutualFund/orderConfirm')).toBe(1);
  expect(unexpected(/OFFER_OVER|accountsWithInsufficientFunds/)).toEqual([]);
});
