/** An investor buys the fund at which he looks, on pages. */
import { expect, it } from 'vitest';
import { addMonths, monthOf, showDay, today } from '#base/days';
import { fundAccountsOf, fundOrdersIn, plansIn } from '#stand-ins/bank/books/fund-orders';
import { assess, careQuestions } from '#stand-ins/bank/books/investor-status';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  changeContainerRules,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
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

const userId = 'demo-wealth';
const way = 'Buy the Balanced World Fund';
/**
 * Tied to the start of the name, which tells his own account from the one he shares: that one
 * begins with "Jordan Ashby and partner".
 */
const ownAccount = /^Jordan Ashby Investment/;
/**
 * One name both for making trouble and for counting requests, so the two can't drift apart.
 */
const confirm = 'mutualFund/orderConfirm';

it('buys at once and every month, at a lower fee, and once only', async () => {
  await start({ customer: userId });
  const { books } = bank.customer(userId);
  const [own] = books.relationships;
  // Taken from the books before he orders; the checks at the end look up the order and the plan
  // under this same account.
  const [account] = fundAccountsOf(books, own);
  if (!account) throw new Error('He has no fund account');
  await open();
  await takeWay(way);
  await read('For whom do you invest?');
  await lookAtBothSizes('relationship');
  await tapRow(ownAccount);
  await press('Continue');
  await title('How much do you invest?').waitFor();
  await say('How you invest', 'Both');
  // 499 is one short of the least amount, while the 150 a month is fine. The one wrong field is
  // enough to lock Continue.
  await fill({ 'Amount to invest now': '499', 'Amount each month': '150' });
  await read('USD 500,00 or more');
  expect(await button('Continue').isDisabled()).toBe(true);
  await fill({ 'Amount to invest now': '800' });
  // The lower fee begins at 1 000: 800 and 200 more.
  await read('Invest USD 200,00 more, and you pay a lower fee');
  // A space parts the thousands and a comma the cents, so this must reach the bank as 1200.50,
  // which the books confirm below.
  await fill({ 'Amount to invest now': '1 200,50' });
  await lookAtBothSizes('amounts');
  await press('Questions about funds');
  await title('Questions about funds').waitFor();
  await press('Back');
  await tapRow(/^Pay a fee/);
  await lookAtBothSizes('offer');
  // Keeping the offer doesn't use it up. He takes it on the review page further down.
  await press('Keep it for later');
  await read('Kept for later');
  await tapRow(/^Last payment/);
  await title('How long do you pay in?').waitFor();
  // Nothing can be selected until a day is chosen.
  expect(await button('Select').isDisabled()).toBe(true);
  await tapRow(/^Day of the last payment/);
  // Reckoned from today, so that the day stays in the future whenever the test runs. The text
  // begins with the four digits of the year, which the calendar wants first.
  const lastDay = monthOf(addMonths(today(), 3));
  await press(lastDay.slice(0, 4));
  await press(showDay(lastDay, 'D MMMM YYYY'));
  await press('Set');
  await lookAtBothSizes('end date');
  await press('Select');
  await press('Continue');

  await title('Check and confirm').waitFor();
  await tapRow(/^A lower fee/);
  // Half of the usual fee: in a later test 1 200 without the offer costs USD 18,00.
  await read(/USD\s9,00/);
  await tapRow(/^Documents of the fund/);
  await read('Prospectus');
  await lookAtBothSizes('review');
  // Set once the review is complete, so that the refusal meets the order itself, after the code.
  bank.trouble(confirm, new Refusal('accountsWithInsufficientFunds', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Nothing was ordered').waitFor();
  await lookAtBothSizes('refused');
  await press('Close');
  // A double click on purpose: the second click must not place a second order.
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await lookAtBothSizes('result');
  await press('Hide the details');
  await press('Show the details');
  // The refused order and the one that went through. A third would mean that the double click had
  // ordered twice.
  expect(sent(confirm)).toBe(2);
  // Keeping the offer, using it, being refused and trying again may tell the bank of the offer's
  // new status just once.
  expect(sent('ebrokerage/updateOfferStatus')).toBe(1);
  // The books are what counts, whatever the page says: the amount with its cents, and the lower
  // fee.
  const [order] = fundOrdersIn(books, account);
  expect([order?.amount.toFixed(2), order?.fee.toFixed(2)]).toEqual(['1200.50', '9.00']);
  const [plan] = plansIn(books, account);
  // The monthly part is a plan of its own beside the order, and ends on the day chosen in the
  // calendar.
  expect([plan?.amount.toFixed(), plan?.endsOn]).toEqual(['150', lastDay]);
  await press('Done');
  await takeWay(way);
  await title('Buy a fund').waitFor();
  expect(unexpected(/accountsWithInsufficientFunds/)).toEqual([]);
});

it('hears that he needs his money before his savings plan ends', async () => {
  await start({ customer: userId });
  const customer = bank.customer(userId);
  const { books } = customer;
  const [own] = books.relationships;
  const [account] = fundAccountsOf(books, own);
  // His present answers serve as the base, so that the rating below differs from them in one
  // point.
  const answers = investorAnswersOf(customer, own, 1);
  if (!account || !answers) throw new Error('He does not invest');
  // Changes the one choice about when he needs his money and keeps all others, so the warning can
  // be put down to that alone. Done before the app opens.
  rate(own, { ...answers, choices: { ...answers.choices, HORIZON: 'YEAR' } });
  await open();
  await takeWay(way);
  await tapRow(/^Jordan Ashby and partner/);
  // Passed as text because the function lives in the page, where TypeScript doesn't know it. The
  // link comes while he is in the middle of buying another fund.
  await page.evaluate("openDeeplink('LUMORA_FUNDBUY', { fundCode: 'USMM' })");
  await read('US Dollar Money Market Fund');
  // For another fund, too, he buys with his partner until he says otherwise.
  expect(await button('Continue').isEnabled()).toBe(true);
  await tapRow(ownAccount);
  await press('Continue');
  await say('How you invest', 'Every month');
  await fill({ 'Amount each month': '150' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Confirm the order');
  await title('You need your money soon').waitFor();
  await lookAtBothSizes('horizon');
  // The warning comes before the order is sent. Until he decides to go on, the bank must have
  // heard nothing.
  expect(sent(confirm)).toBe(0);
  await press('Go on all the same');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  const [plan] = plansIn(books, account);
  // The plan is for the fund of the link, not for the one he looked at first. It has no end, as he
  // chose no last payment.
  expect([plan?.fund.code, plan?.endsOn]).toEqual(['USMM', undefined]);
  // No pattern here: the warning is part of the normal course and must not be reported as trouble.
  expect(unexpected()).toEqual([]);
});

it('hears what speaks against a fund, and that his offer has ended', async () => {
  await start({ customer: userId });
  const customer = bank.customer(userId);
  const [own] = customer.books.relationships;
  const answers = investorAnswersOf(customer, own, 1);
  if (!answers) throw new Error('He does not invest');
  await open();
  // Set after the app has opened and before he comes to the fund, so that the purchase meets it
  // when it asks for the details.
  bank.trouble('mutualFund/getMutualFundDetails', new Refusal('mutualFundsNotRecommended', ''));
  await takeWay(way);
  await title("We don't recommend this fund to you").waitFor();
  await lookAtBothSizes('not recommended');
  await press('Look at other funds');
  await passStepUp(title('All funds'));
  // The same fund again, by link. This time the details load, since the refusal was for one
  // request.
  await page.evaluate("openDeeplink('LUMORA_FUNDBUY', { fundCode: 'BALN' })");
  await tapRow(ownAccount);
  await press('Continue');
  await fill({ 'Amount to invest now': '1200' });
  // The offer runs out between typing the amount and the review. He hears of it, and the next
  // Continue goes on without it.
  bank.trouble('mutualFund/orderPreprocess', new Refusal('OFFER_OVER', ''));
  await press('Continue');
  await read(/^The offer is over/);
  await press('Close');
  await press('Continue');
  await title('Check and confirm').waitFor();
  // The full fee on 1 200, which is 1,5 per cent; with the offer it would be half.
  await read(/USD\s18,00/);
  await press('Back');
  // His profile changes after he has already seen the review. Pressing Continue again must have
  // the order judged afresh and not reuse the earlier verdict.
  rate(own, { ...answers, choices: { ...answers.choices, HORIZON: 'YEAR' } });
  await press('Continue');
  await title('You need your money soon').waitFor();
  await lookAtBothSizes('unsuited');
  await tapRow('My risk profile');
  await title('Your risk profile').waitFor();
  expect(unexpected(/NotRecommended|OFFER_OVER/)).toEqual([]);
});

it('puts his profile right, and opens the account that he lacks', async () => {
  await start({ customer: 'demo-accounts' });
  // With this rule on, the page of key facts stands between the amount and the terms. Set before
  // the app opens.
  await changeContainerRules({
    lumora: { functionsEligible: { mutualFundLumoraRule: { keyfactFlag: true } } },
  });
  const { books } = bank.customer('demo-accounts');
  const [own] = books.relationships;
  await open();
  await takeWay(way);
  await title('Buy a fund').waitFor();
  await lookAtBothSizes('hindered');
  // Built from the title in the books, as this customer has another name than the one in the other
  // tests.
  await tapRow(new RegExp(`^${own.title}`));
  await title('Your risk profile').waitFor();
  // Writes the outcome straight into the books while he is on the page of his profile, in place of
  // answering all its questions. Back on the purchase, the app has to ask the bank again to notice
  // that nothing hinders him any more.
  own.riskProfile = { rating: 4, expiresOn: addMonths(today(), 6) };
  own.knowledge = ['fund'];
  await press('Back');
  await title('Buy a fund').waitFor();
  await press('Continue');
  await fill({ 'Amount to invest now': '500' });
  await press('Questions about funds');
  await tapRow('What is a fund?');
  await read(/^A fund collects money/);
  await lookAtBothSizes('an answer');
  // Two steps back by two means: the phone's own button leaves the answer, and the one in the app
  // leaves the questions.
  await pressPhoneBack();
  await press('Back');
  await press('Continue');
  await title('Key facts').waitFor();
  await lookAtBothSizes('key facts');
  await tap(page.getByRole('checkbox'));
  await press('Continue');
  await title('Terms for fund orders').waitFor();
  // The terms can't be accepted before the box is ticked.
  expect(await button('Accept and continue').isDisabled()).toBe(true);
  await tap(page.getByRole('checkbox'));
  await press('Accept and continue');
  await title('Open a fund account').waitFor();
  await lookAtBothSizes('account');
  await tap(page.getByRole('checkbox'));
  // It doesn't say which account it has opened.
  bank.trouble('mutualFund/mutualFundAccountOpen', 'bare');
  await press('Open the account');
  await giveCodeByMessage();
  await title('Your fund account is open').waitFor();
  await press('Go on with my order');
  await title('Do you need special care?').waitFor();
  await tapRow(/^Answer two questions/);
  await tapRow(/^When you invest/);
  // This answer and the next lead to a result after which his order goes straight on to the
  // review, without the page that asks him to take his time.
  await say('How long did you go to school?', 'Seven to twelve years');
  await say('Does anything make it hard for you to follow what we tell you?', 'No');
  await press('Continue');
  await say('Do you agree with this result?', 'Yes');
  await press('Proceed');
  await press('Done');
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  // The order's answer gets lost, so the app can say neither yes nor no. It has to send him to his
  // orders and not invite him to order again.
  bank.trouble(confirm, 'lost');
  await press('Confirm the order');
  await giveCodeByMessage();
  await read(/“Fund orders” among your investments/);
  await lookAtBothSizes('unknown');
  // Takes the dialog on top and its last button, in case another dialog is still open beneath it.
  await tap(dialog().last().getByRole('button').last());
  await title('Fund orders').waitFor();
  // The bank didn't name the new account, so the app had to find it by itself. Opening a second
  // one would show here.
  expect(fundAccountsOf(books, own)).toHaveLength(1);
  expect(unexpected(/no answer|orderConfirm/)).toEqual([]);
});

it('finds his order for both again once they have a risk profile', async () => {
  await start({ market: 'HK', customer: userId });
  // The second relationship is the one with his partner; the first is his own.
  const joint = bank.customer(userId).books.relationships[1];
  if (!joint) throw new Error('He has no partner');
  const { riskProfile } = joint;
  await open();
  await takeWay(way);
  await tapRow(/and partner/);
  await press('Continue');
  await fill({ 'Amount to invest now': '1200' });
  // The profile vanishes after the amount is typed, so it is Continue that runs into the gap and
  // offers the way to the profile.
  joint.riskProfile = undefined;
  await press('Continue');
  await tapRow('My risk profile');
  await title('Your risk profile').waitFor();
  joint.riskProfile = riskProfile;
  await press('Back');
  await title('How much do you invest?').waitFor();
  // What he typed has to survive the detour, now written with the thousands sign of this market.
  expect(await field('Amount to invest now').inputValue()).toBe('1,200');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await read(/3729/);
  // The books hold a profile again, yet the order is refused as if there were none. That tests the
  // same way out from the last step, after the code.
  bank.trouble(confirm, new Refusal('NO_RISK_PROFILE', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await tapRow('My risk profile');
  await title('Your risk profile').waitFor();
  await press('Back');
  // Back from the profile he is at the amount and not at the review. Two more side trips, to the
  // questions and to the contact page, must lead back here as well.
  await press('Questions about funds');
  await press('Contact us');
  await title('Get in touch').waitFor();
  await press('Back');
  await title('Questions about funds').waitFor();
  await press('Back');
  await title('How much do you invest?').waitFor();
  expect(await field('Amount to invest now').inputValue()).toBe('1,200');
  expect(unexpected(/NO_RISK_PROFILE|orderPreprocess/)).toEqual([]);
});

it('thinks twice about much in one place, and gets half of his order', async () => {
  await start({ market: 'HK', customer: userId });
  const customer = bank.customer(userId);
  const { books } = customer;
  // Pairs the id of each question with the place of its first answer that counts towards special
  // care. If the third answer is the first to count, the pair ends in 2; if none counts, findIndex
  // gives -1.
  const answers = careQuestions.investment.map((one) => [
    one.id,
    one.answers.findIndex(({ counts }) => counts),
  ]);
  // Must come before the app opens: this is the assessment that makes it ask him to take his time.
  assess(customer, 'investment', Object.fromEntries(answers));
  await open();
  await takeWay(way);
  await title('Buy a fund').waitFor();
  await page.evaluate("openDeeplink('LUMORA_FUNDBUY', { fundCode: 'GLBD', enterFromTQ: true })");
  await read('Global Bond Fund');
  await tapRow(ownAccount);
  await press('Continue');
  await say('How you invest', 'Both');
  // So large an amount is there to set off the warning about much in one place.
  await fill({ 'Amount to invest now': '900,000', 'Amount each month': '100' });
  await tapRow(/^First payment/);
  await lookAtBothSizes('first day');
  await press('Close');
  await press('Continue');
  await title('Take your time with this order').waitFor();
  await lookAtBothSizes('care');
  await tapRow('See your assessment');
  await tapRow(/^When you invest/);
  // Both answers again speak for special care, so the new assessment changes nothing and he still
  // has to confirm that he wants to go on.
  await say('How long did you go to school?', 'Up to six years');
  await say('Does anything make it hard for you to follow what we tell you?', 'The language');
  await press('Continue');
  await say('Do you agree with this result?', 'Yes');
  await press('Proceed');
  await press('Done');
  await title('How much do you invest?').waitFor();
  // The amount has outlived the whole assessment.
  expect(await field('Amount to invest now').inputValue()).toBe('900,000');
  await press('Continue');
  await press('Go on with my order');
  // The two warnings come in order: first the one about care, then the one about much in one
  // place.
  await title('Much in one place').waitFor();
  await lookAtBothSizes('concentration');
  await press('Invest less');
  await fill({ 'Amount to invest now': '500' });
  await press('Continue');
  // The smaller order is judged anew. The warning about care returns, the one about concentration
  // doesn't.
  await press('Go on with my order');
  await title('Check and confirm').waitFor();
  // Holds back whatever he could spend in these accounts. It has to happen after the review and
  // before he confirms, so that the check lets the order pass and the money is missing when it is
  // carried out. Of the payment now and the monthly plan, one fails.
  for (const cash of [...books.accounts('current'), ...books.accounts('savings')])
    cash.held = books.available(cash);
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Only part of your order is placed').waitFor();
  await lookAtBothSizes('half');
  await press('Done');
  // Half an order is an answer the app knows how to show, so nothing may be reported as
  // unexpected.
  expect(unexpected()).toEqual([]);
});
