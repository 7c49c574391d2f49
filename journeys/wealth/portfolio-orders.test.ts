/** An investor buys the portfolio that he was recommended: one order for all its funds. */
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { fundAccountsOf, fundOrdersIn, plansIn } from '#stand-ins/bank/books/fund-orders';
import { investorAnswersOf, rate } from '#stand-ins/bank/books/suitability';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  heading,
  lookAtBothSizes,
  open,
  option,
  page,
  press,
  read,
  refuseRepeat,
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

const userId = 'demo-wealth';
const box = (name: RegExp) => page.getByRole('checkbox', { name });

/**
 * Used right before an order is confirmed. check leaves a box that is ticked as it is, so calling
 * this twice does no harm.
 */
async function declare() {
  await box(/^I have read/).check();
  await box(/^I understand/).check();
}

it('buys all funds at once and every month, at half the fee, and once only', async () => {
  await start({ customer: userId });
  const { books } = bank.customer(userId);
  const [account] = fundAccountsOf(books, books.relationships[0]);
  if (!account) throw new Error('He has no fund account');
  // He may have savings plans already, so the new ones are counted against this number.
  const before = plansIn(books, account).length;
  await open();
  await takeWay('Model portfolios');
  await press('Show my portfolio');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await heading('World Growth').waitFor();
  await press('Invest in it');
  await title('How much do you invest?').waitFor();
  // 1999 is one short of the least amount, while 500 a month passes. One amount that is too small
  // is enough to hold back 'Continue'.
  await fill({ 'Amount to invest now': '1999', 'Amount each month': '500' });
  await read('Please enter at least USD 2 000,00');
  expect(await button('Continue').isEnabled()).toBe(false);
  // Typed the way this market writes amounts, with a space between thousands and a comma before
  // the cents. The 50 cents make the later split come out in half cents.
  await fill({ 'Amount to invest now': '5 000,50' });
  await tapRow(/^Your offer/);
  await press('Keep it for later');
  await read('Kept for later');
  await lookAtBothSizes('amounts');
  await press('Continue');

  await title('Check and confirm').waitFor();
  await read('Earnings - kept in the fund');
  await tapRow(/^Your offer/);
  await press('Use it now');
  await read('Used for this order');
  await tapRow('How the savings plan works');
  await press('OK');
  await declare();
  await lookAtBothSizes('review');
  // Meets the first confirmation only. The page must say that nothing was ordered and let him
  // confirm anew with another code.
  bank.trouble('mutualFund/portfolioOrderConfirm', new Refusal('BUSY', ''));
  await press('Confirm the order');
  await giveCodeByMessage();
  await read('Nothing was ordered. Please try again.');
  // Two quick clicks must make one order. With the refused attempt before, that is two requests in
  // all, which is the count checked below; a third would mean that the second click had been sent
  // as well.
  await button('Confirm the order').dblclick();
  await giveCodeByMessage();
  await title('Your portfolio is ordered').waitFor();
  await press('Show the details');
  await lookAtBothSizes('result');
  expect(sent('mutualFund/portfolioOrderConfirm')).toBe(2);
  // The newest three, one for each fund, at 25, 30 and 45 percent of 5000.50. The exact parts are
  // 1250.125, 1500.15 and 2250.225: one half cent is dropped and the other rounded up, so that the
  // three still add up to 5000.50.
  const bought = fundOrdersIn(books, account).slice(0, 3);
  expect(bought.map(({ fund, amount }) => [fund.code, amount.toFixed(2)])).toEqual([
    ['GLBD', '1250.12'],
    ['BALN', '1500.15'],
    ['GLEQ', '2250.23'],
  ]);
  expect(plansIn(books, account)).toHaveLength(before + 3);
  // Back from the result must lead to the start and not to the order that he has just confirmed,
  // where he could send it again.
  await page.goBack();
  await title('Model portfolios').waitFor();
  // He goes straight on for himself, as he has bought.
  await press('Show my portfolio');
  await heading('Enter your one-time code').waitFor();
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('opens the account that he lacks, is warned of much in one place, and gets half of his order', async () => {
  await start({ market: 'HK', customer: userId });
  const { books } = bank.customer(userId);
  const joint = books.relationships.find(({ isJoint }) => isJoint);
  if (!joint) throw new Error('He has no partner');
  // Written straight into the books, so that the questions about risk and knowledge don't get in
  // his way.
  Object.assign(joint, {
    riskProfile: { rating: 2, expiresOn: addMonths(today(), 6) },
    knowledge: ['fund'],
  });
  await open();
  await takeWay('A portfolio for you');
  await press('Show my portfolio');
  await tapRow(/and partner/);
  await giveCodeByMessage();
  await press('On to the portfolio');
  await press('Invest in it');
  await turnTo('Monthly');
  await fill({ 'Amount each month': '600' });
  expect(await field('Amount to invest now').count()).toBe(0);
  await press('Continue');
  await heading('You need a fund account').waitFor();
  await button('Open the account').waitFor();
  await lookAtBothSizes('account');
  // The opening belongs to the order: after the code he is taken on to the review, with no need to
  // press 'Continue' again.
  await press('Open the account');
  await giveCodeByMessage();
  await title('Check and confirm').waitFor();
  await press('Back');
  const review = '/mutual-fund-portfolio/eMFPortfolioTrade-600?showSttSctAlert=true';
  // The parameter brings up the warning. It has to leave the address once it has been used, or it
  // would still be there when he returns to this page.
  await page.evaluate((to) => (location.hash = to), review);
  await heading('You need your money soon').waitFor();
  expect(page.url()).not.toContain('showSttSctAlert');
  await answer('Back');
  await press('Back');

  await turnTo('Both');
  await read('Subscription fee: USD 0.00');
  // Three amounts, three outcomes: 5,000,000 is held up with an offer to talk, 900,000 brings a
  // warning that he may pass over, and 3,000 goes straight through to the review.
  await fill({ 'Amount to invest now': '5,000,000' });
  await read(/Subscription fee: about/);
  await press('Continue');
  await heading('Let us talk about it first').waitFor();
  await tap(dialog().getByRole('button', { name: 'Invest less' }));
  await fill({ 'Amount to invest now': '900,000' });
  await press('Continue');
  await title('Much in one place').waitFor();
  await lookAtBothSizes('concentration');
  await press('Go on all the same');
  await title('Check and confirm').waitFor();
  await tapRow(/^There isn't enough money/);
  await lookAtBothSizes('low funds');
  await tap(dialog().getByRole('button', { name: 'Invest less' }));
  await fill({ 'Amount to invest now': '3,000' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('both halves');
  await page.getByText('You pay every month, with all fees').click();
  // Opening one half closes the other. The count is polled because it may settle a moment after
  // the click.
  await expect.poll(() => page.locator('order-half details[open]').count()).toBe(1);
  await lookAtBothSizes('the other half');
  await declare();
  // Done between the review and the confirmation: what he could spend from these accounts is now
  // held, so the purchase at once fails for want of money. The monthly plan takes nothing today
  // and is accepted, which gives the half order.
  for (const cash of [...books.accounts('current'), ...books.accounts('savings')])
    cash.held = books.available(cash);
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Only part of your order is placed').waitFor();
  await press('Show the details');
  await read(/each month$/);
  // count doesn't wait, so the line before makes sure that the details are on the page; otherwise
  // 0 could merely mean that nothing was shown yet.
  expect(await page.getByText(/now, about/).count()).toBe(0);
  await lookAtBothSizes('half');
  await press('Done');
  await title('Only part of your order is placed').waitFor({ state: 'detached' });
  expect(complaints).toEqual([]);
});

it('says what becomes of what a fund earns that could also pay it out', async () => {
  await start({ market: 'HK', customer: userId });
  // Set before the app opens. With this rule on, he has to say what becomes of the earnings before
  // he gets to the review.
  await changeContainerRules({ featureRules: { isDividendMethodFeatureEnabled: true } });
  await open();
  await takeWay('A portfolio for you');
  await press('Show my portfolio');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await press('On to the portfolio');
  await press('Invest in it');
  await fill({ 'Amount to invest now': '5,000' });
  await press('Continue');
  await heading('What your funds earn').waitFor();
  expect(await option('Continue').isDisabled()).toBe(true);
  // One choice sets 'Continue' free, so the other funds leave him nothing to decide.
  await field('Global Bond Fund').selectOption({ label: 'Keep it in the fund' });
  await lookAtBothSizes('dividends');
  await answer('Continue');
  await title('Check and confirm').waitFor();
  await read('Earnings - kept in the fund');
  expect(await page.getByText('Earnings - paid out to you').count()).toBe(0);
  const half = page.getByText('You pay at once, with all fees');
  await half.scrollIntoViewIfNeeded();
  await lookAtBothSizes('an open half');
  await half.click();
  await page.getByText(/^Fee \(/).waitFor({ state: 'hidden' });
  await lookAtBothSizes('a closed half');
  expect(complaints).toEqual([]);
});

it('hears what speaks against his order, and that a part of it waits', async () => {
  await start({ customer: 'demo' });
  const mutualFund = {
    isRspAcctSupported: true,
    isVCRestulSupported: true,
    VCFlag: [{ errorKey: 'N', errorMap: ['', 'SPECIAL'] }],
  };
  await changeContainerRules({ functionsEligible: { mutualFund } });
  const customer = bank.customer('demo');
  const [own] = customer.books.relationships;
  const riskProfile = { rating: 6, expiresOn: addMonths(today(), 6) };
  own.riskProfile = riskProfile;
  await open();
  await takeWay('Model portfolios');
  await press('Show my portfolio');
  await giveCodeByMessage();
  await press('Invest in it');
  await fill({ 'Amount to invest now': '5000', 'Amount each month': '1000' });
  const answers = investorAnswersOf(customer, own, 1);
  if (!answers) throw new Error('He has no risk profile');
  // The answers change once he has typed his amounts, so the portfolio was still chosen without
  // this horizon. rate works from the answers, hence the next line puts rating 6 back; otherwise
  // the portfolio might no longer suit him, and the journey wouldn't reach the warnings.
  rate(own, { ...answers, choices: { ...answers.choices, HORIZON: 'YEAR' } });
  own.riskProfile = riskProfile;
  await press('Continue');
  await title('Check and confirm').waitFor();
  await lookAtBothSizes('order');
  await declare();
  await press('Confirm the order');
  await heading('You need your money soon').waitFor();
  // The next question has an answer of the same name. The second click must not reach it, or he
  // would agree to something that he hasn't read.
  await option('Confirm the order').dblclick();
  await heading('Please take your time').waitFor();
  await lookAtBothSizes('special category');
  await answer('Confirm the order');
  await heading('A part of your order waits').waitFor();
  await lookAtBothSizes('it waits');
  // Two questions are answered and the third is open, and still nothing has gone to the bank.
  expect(sent('mutualFund/portfolioOrderConfirm')).toBe(0);
  await answer('Confirm the order');
  await giveCodeByMessage();
  await read('Some wait for their next dealing day');
  expect(complaints).toEqual([]);
});

/** He has one with his partner only. */
function loseFundAccount() {
  const { books } = bank.customer(userId);
  const [own, joint] = books.relationships;
  // The accounts aren't removed but handed to the relationship with his partner, so his own list
  // of fund accounts becomes empty. Both tests that need this call it after start and before the
  // app opens.
  for (const account of books.accounts('investment'))
    if (account.relationship === own) Object.assign(account, { relationship: joint });
}

it('hears that he can open no account for his portfolio here', async () => {
  await start({ customer: userId });
  loseFundAccount();
  await open();
  await takeWay('Model portfolios');
  await press('Show my portfolio');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  bank.trouble('mutualFund/mutualFundAccountOpenEligibility', new Refusal('NOT_ELIGIBLE', ''));
  await press('Invest in it');
  await title('You need a fund account').waitFor();
  await lookAtBothSizes('no account');
  // The refusal was good for one question. Going in again asks the bank anew, and this time he
  // gets as far as the amounts.
  await press('Back');
  await press('Invest in it');
  await title('How much do you invest?').waitFor();
  expect(unexpected(/mutualFundAccountOpenEligibility|NOT_ELIGIBLE/)).toEqual([]);
});

it('chooses a portfolio on pages, and goes on with it', async () => {
  await start({ customer: userId });
  const [own, joint] = bank.customer(userId).books.relationships;
  const riskProfile = { rating: 1, expiresOn: addMonths(today(), 6) };
  // Rating 1 for the two of them leads to the page for those who want no losses. His own profile
  // stays as it is until further down.
  Object.assign(joint ?? {}, { riskProfile, knowledge: ['fund'] });
  await open();
  await takeWay('Your portfolio in short');
  await tapRow(/and partner/);
  await read(/you'd rather not risk any losses/);
  await lookAtBothSizes('too careful');
  await press('Close');
  bank.trouble('portfoliobuy/recommendedPortfolio', 'fault');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await read("We couldn't find a portfolio for you. Please try again.");
  await press('Close');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await title('Your portfolio').waitFor();
  await lookAtBothSizes('recommended');
  // The same request fails a second time, now for a portfolio that he picks himself rather than
  // the one recommended.
  bank.trouble('portfoliobuy/recommendedPortfolio', 'fault');
  await tap(page.getByText('Risk rating 3 balanced'));
  await title("We couldn't load this portfolio. Please try again.").waitFor();
  await press('Close');
  await tap(page.getByText('Risk rating 3 balanced'));
  await read('Asian Income Fund');
  await lookAtBothSizes('in short');
  await tapRow(/^Asian Income Fund/);
  await title('Asian Income Fund').waitFor();
  await press('Back');
  await read('Lower risk: Income and Growth');
  await press('Invest in it');
  await title('What you invest in').waitFor();
  await page.getByText('Documents', { exact: true }).click();
  await row('Prospectus').first().waitFor();
  await lookAtBothSizes('recap');
  await tapRow(/^Send all of them by e-mail/);
  await read('The documents are on their way');
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  await fill({ 'Amount to invest now': '5000' });
  await press('Back');
  await title('What you invest in').waitFor();
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  await read('Income and Growth');
  // His profile changes at the bank while he is at the amounts. A new object is made, as the one
  // with rating 1 belongs to the relationship with his partner, which keeps it.
  own.riskProfile = { ...riskProfile, rating: 2 };
  await press('Continue');
  await read(/the portfolio no longer suits it/);
  await lookAtBothSizes('another profile');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await read(/As with risk rating 2/);
  expect(unexpected(/recommendedPortfolio|TOO_RISKY|orderPreprocess/)).toEqual([]);
});

it('keeps on pages what he has made of his portfolio', async () => {
  await start({ customer: userId });
  await open();
  await takeWay('Your portfolio in short');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await title('Your portfolio').waitFor();
  await tapRow('Change the shares');
  // 50 and 25 leave a quarter for the rest of the mix. Half of the 2000 that he invests later goes
  // to the equity fund, hence the 1 000,00 on the review.
  await fill({ 'Global Equity Fund': '50', 'Balanced World Fund': '25' });
  await press('Done');
  await title('Your own mix').waitFor();
  await row(/^50% Global Equity Fund/).waitFor();
  await press('Back');
  await title('The portfolio that you have chosen').waitFor();
  await read('Your own mix');
  await lookAtBothSizes('his own mix in short');
  await tapRow('Search for single funds');
  await title('Fund explorer').waitFor();
  await press('Back');
  await read('Your own mix');
  await press('Invest in it');
  await title('What you invest in').waitFor();
  await read(/^50%$/);
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  await fill({ 'Amount to invest now': '2000' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await read(/^USD\s1.000,00 now/);
  expect(complaints).toEqual([]);
});

it('goes on with those for whom he has chosen another portfolio', async () => {
  await start({ customer: userId });
  const [own, joint] = bank.customer(userId).books.relationships;
  if (!joint) throw new Error('He has no partner');
  await open();
  await takeWay('Your portfolio in short');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await press('Invest in it');
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  // Both relationships now point to one and the same profile, and the portfolio chosen under his
  // old one is turned down at 'Continue'.
  own.riskProfile = joint.riskProfile;
  await fill({ 'Amount to invest now': '5000' });
  await press('Continue');
  await read(/the portfolio no longer suits it/);
  await tapRow(/and partner/);
  await giveCodeByMessage();
  await press('On to the portfolio');
  await title('Your portfolio').waitFor();
  // Going back three times must not bring up the old portfolio: the page found there shows a fund
  // of the new one.
  await press('Back');
  await press('Back');
  await press('Back');
  await title('What you invest in').waitFor();
  await read(/Asian Income Fund/);
  await press('Enter my amounts');
  await fill({ 'Amount to invest now': '5000' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  await read(/3729/);
  expect(unexpected(/TOO_RISKY|orderPreprocess/)).toEqual([]);
});

it('reads on pages about the account that he has yet to open, and opens it once', async () => {
  await start({ customer: userId });
  loseFundAccount();
  const { books } = bank.customer(userId);
  const [own] = books.relationships;
  await open();
  await takeWay('Your portfolio in short');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await press('Invest in it');
  await heading('RUB fund account').waitFor();
  await lookAtBothSizes('an account to open');
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  await fill({ 'Amount to invest now': '5000' });
  await press('Continue');
  // The account is opened, yet he is told that the outcome isn't known. The journey must then find
  // the account by itself: his 5000 are still entered, no second opening is offered, and the books
  // hold exactly one.
  refuseRepeat('mutualFund/mutualFundAccountOpen');
  await press('Open the account');
  await giveCodeByMessage();
  await read("We don't know whether this went through");
  await press('OK');
  await press('Enter my amounts');
  await title('How much do you invest?').waitFor();
  await press('Continue');
  await title('Check and confirm').waitFor();
  await press('Back');
  await title('How much do you invest?').waitFor();
  await press('Back');
  await title('What you invest in').waitFor();
  expect(await heading('RUB fund account').count()).toBe(0);
  expect(fundAccountsOf(books, own)).toHaveLength(1);
  expect(unexpected(/doubt/)).toEqual([]);
});

it('is led to his assessment once, and finds his portfolio afterwards', async () => {
  await start({ customer: userId });
  await open();
  await takeWay('Model portfolios');
  // The link carries 'false' as text, and it sends him to the questions on what he knows. The
  // second time he picks himself he gets his portfolio, so the hint in the link is used up by
  // then.
  await page.evaluate("openDeeplink('LUMORA_MUTUALFUNDPORTFOLIO', { CKAValidIndicator: 'false' })");
  await tapRow(/^Jordan Ashby(?! and)/);
  await title('What you know of investing').waitFor();
  await press('Back');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await title('Your portfolio').waitFor();
  expect(complaints).toEqual([]);
});
