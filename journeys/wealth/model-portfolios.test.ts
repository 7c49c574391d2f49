/** An investor is recommended a mix of funds, and makes it his own. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answerFirst,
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
  pressPhoneBack,
  read,
  row,
  sent,
  start,
  tab,
  takeWay,
  tap,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * This is a function, so the letters are looked up at the moment of the question and not before
 * any were sent.
 */
const letters = () =>
  bank.customer('demo-wealth').letters.filter(({ code }) => code === 'MUTUAL_FUND_EMAIL_ALERT');

/**
 * The bank reports success here, but has no funds to show. He must read the same message as after
 * a fault, and not see an empty portfolio.
 */
const withoutFunds = { rs: { success: true, rsData: { productListing: [] } } };

it('changes the portfolio that suits him, and gets its documents by e-mail', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Model portfolios');
  await read('A mix of funds that suits you');
  await lookAtBothSizes('start');
  await tapRow('Questions about portfolios');
  await tap(page.getByText('What does it cost?'));
  await lookAtBothSizes('questions');
  await press('Back');
  // Those with his partner are checked at the same time.
  const [{ id: own }] = bank.customer('demo-wealth').books.relationships;
  // The pattern includes the id of his own relationship, so the failure hits that check and not
  // whichever happens to come first.
  await answerFirst(new RegExp(`checkInvestmentEligibility.*${own}`), (route) =>
    route.fulfill({ json: { rs: { errorData: { code: 'BUSY' } } } }),
  );
  await press('Show my portfolio');
  await read(/^We couldn't check these investments/);
  // The shared relationship begins with the same name, followed by "and". The look ahead keeps
  // that row out.
  await tapRow(/^Jordan Ashby(?! and)/);
  // The second tap checks again, successfully this time, and the row now shows his account. He
  // still has to choose it.
  await row(/^Jordan Ashby Fund account/).waitFor();
  await title('Who invests?').waitFor();
  await lookAtBothSizes('relationships');
  bank.trouble('portfoliobuy/recommendedPortfolio', 'fault');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await read("We couldn't find a portfolio for you. Please try again.");
  // Three tries follow one another: a fault, an answer without funds, and a real one. Each of them
  // asks for a new code.
  await answerFirst(/recommendedPortfolio/, (route) => route.fulfill({ json: withoutFunds }));
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await read("We couldn't find a portfolio for you. Please try again.");
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await heading('World Growth').waitFor();
  await lookAtBothSizes('recommended');
  await press('How to read this');
  await read('What is the average return?', dialog());
  await press('Close');

  await turnTo('Lower risk');
  await row(/^See this portfolio Risk rating 3 balanced/).waitFor();
  await lookAtBothSizes('lower risk');
  bank.trouble('portfoliobuy/recommendedPortfolio', 'fault');
  await tap(row(/^See this portfolio/));
  await read("We couldn't load this portfolio. Please try again.");
  await tap(row(/^See this portfolio/));
  await row(/^Asian Income Fund/).waitFor();
  // He has now taken the other portfolio as his own, and the tabs that compare it with its
  // neighbours are gone until he returns to the recommendation.
  expect(await tab('Lower risk').count()).toBe(0);
  await tapRow('Back to our recommendation');
  await lookAtBothSizes('reset');
  await press('Reset my portfolio');
  await row(/^Global Equity Fund/).waitFor();

  await turnTo('Exposure');
  await heading('Kinds of investments').waitFor();
  await lookAtBothSizes('exposure');
  await turnTo('Documents');
  await tap(page.getByText('Global Equity Fund'));
  await row('Prospectus').waitFor();
  await lookAtBothSizes('documents');
  await tapRow('Send all of them by e-mail');
  await fill({ 'Another e-mail address': 'jordan@home' });
  await press('Send');
  // The address typed above has no dot in its domain, and is turned down as incomplete.
  await read('Please enter a whole e-mail address.');
  await lookAtBothSizes('by e-mail');
  // The field may be empty. The documents then go to the address that the bank has of him.
  await fill({ 'Another e-mail address': '' });
  bank.trouble('mutualFund/notifyAlert', new Refusal('BUSY', ''));
  await press('Send');
  await read("We couldn't send the documents. Please try again.");
  await button('Send').dblclick();
  await read('The documents are on their way');
  // One letter in all: neither the refused try nor the second click has made another. The notes
  // number the funds from 1, so the first name and the third code show that the list arrived in
  // the order of the portfolio.
  expect(letters().map(({ to, notes }) => [to, notes['FUND_NAME1'], notes['FUND_CODE3']])).toEqual([
    [bank.customer('demo-wealth').contact.email, 'Global Equity Fund', 'GLBD'],
  ]);
  await press('OK');

  await tapRow('Change this portfolio');
  await lookAtBothSizes('changes');
  await tapRow(/^Change the shares/);
  await fill({ 'Global Equity Fund': '50,5' });
  // The fund had 45%, and the others make up the remaining 55%. With 50,5% the sum is 105,5%,
  // which is 5,5% too much. The comma is the decimal sign here.
  await read('That is 5,5% too much.');
  await fill({ 'Balanced World Fund': '24,5', 'Global Bond Fund': '' });
  // An empty share isn't taken as zero. A fund without a share has to be removed, and "Done" stays
  // locked until then.
  await read('Please enter a share above 0, or remove the fund.');
  await lookAtBothSizes('shares');
  expect(await button('Done').isDisabled()).toBe(true);
  await fill({ 'Global Bond Fund': '25' });
  // Now 50,5 + 24,5 + 25 make exactly 100, and the button opens.
  await press('Done');
  await row(/^Global Equity Fund.*50,5%/).waitFor();

  await tapRow('Change this portfolio');
  await tapRow(/^Exchange a fund/);
  await tap(dialog().getByRole('button', { name: 'Balanced World Fund' }));
  await title('Search for funds').waitFor();
  await row(/^Healthy Ageing Fund/).waitFor();
  await lookAtBothSizes('others');
  expect(await row(/^World Technology Fund/).count()).toBe(0);
  bank.trouble('mutualFund/getMutualFundDetails', new Refusal('mutualFundsNotRecommended', ''));
  await tapRow(/^Healthy Ageing Fund/);
  await read(/^We don't recommend this fund/);
  await press('Back');
  await tapRow(/^Healthy Ageing Fund/);
  // The new fund takes over the share of the old one, so an exchange leaves the sum at 100 and the
  // other funds untouched.
  await read(/^It would take the place of Balanced World Fund, with 24,5% of your portfolio/);
  await lookAtBothSizes('another fund');
  await press('Take this fund');
  await title('Your own mix').waitFor();
  await row(/^Healthy Ageing Fund.*24,5%/).waitFor();
  await tapRow('Change this portfolio');
  await tapRow(/^Remove a fund/);
  await tap(dialog().getByRole('button', { name: 'Healthy Ageing Fund' }));
  // Without the 24,5% of the removed fund, 75,5% are left and are stretched to 100: 50,5 / 75,5 is
  // 67% and 25 / 75,5 is 33%, rounded.
  await row(/^Global Equity Fund.*67%/).waitFor();
  await lookAtBothSizes('his own mix');

  await tapRow(/^Global Bond Fund/);
  await read('33% of your portfolio');
  await press('Exchange this fund');
  await title('Search for funds').waitFor();
  await pressPhoneBack();
  // The phone's own way back leads from the search to the fund from which it was opened, and not
  // out to the portfolio.
  await read('33% of your portfolio');
  await press('Back');
  await row(/^Global Equity Fund.*67%/).waitFor();
  await press('Back');
  await tapRow(/^Jordan Ashby(?! and)/);
  // His mix is still there when he chooses himself again, and this time no code is asked for.
  await row(/^Global Equity Fund.*67%/).waitFor();
  expect(sent('portfoliobuy/recommendedPortfolio')).toBe(5);
  await page.reload();
  // A reload brings him to the beginning, not back to the mix that he had put together.
  await title('Model portfolios').waitFor();
  expect(unexpected(/REFUSED|NotRecommended|recommendedPortfolio/)).toEqual([]);
});

/** A finger goes sideways over the page. */
async function swipe(clientX: number) {
  const finger = { pointerType: 'touch', pointerId: 7, bubbles: true };
  await page.getByRole('main').dispatchEvent('pointerdown', finger);
  // The finger comes down without a place, which counts as 0, so the sign of the number given is
  // the direction: below 0 it goes left to the next tab, above 0 right to the one before. Both
  // events carry the same pointer id and so belong to one finger.
  await page.getByRole('main').dispatchEvent('pointerup', { ...finger, clientX });
}

it('sees in digital wealth how money could grow, once a portfolio suits him', async () => {
  await start({ customer: 'demo-wealth' });
  const [own, joint] = bank.customer('demo-wealth').books.relationships;
  const expiresOn = '2099-01-01';
  Object.assign(own, { riskProfile: undefined });
  // The two relationships fail for different reasons, one for want of a profile and one for a
  // rating of 1. The date far ahead rules out an expired profile as a third. If there is no shared
  // relationship, the empty object takes the change and nothing happens.
  Object.assign(joint ?? {}, { riskProfile: { rating: 1, expiresOn } });
  await open();
  await takeWay('A portfolio for you');
  await lookAtBothSizes('digital wealth');
  await tapRow('Search for single funds');
  await read(/^You have an offer/);
  await lookAtBothSizes('offer');
  await press('Show my portfolio');
  await heading('No portfolio suits these').waitFor();
  await lookAtBothSizes('one is too careful');
  await tapRow(/and partner/);
  await heading('No portfolio is this careful').waitFor();
  await lookAtBothSizes('too careful');
  await press('Close');
  await tapRow(/^Jordan Ashby(?! and)/);
  await press('Complete my risk profile');
  await giveCodeByMessage();
  await title('Your investment profile').waitFor();
  await read('No risk profile yet');
  // The profile is put into the books while he looks at the empty page, as if he had filled it in.
  // The app must notice on his return, and no longer send him there.
  Object.assign(own, { riskProfile: { rating: 4, expiresOn } });
  await press('Back');
  bank.trouble('portfoliobuy/recommendedPortfolio', new Refusal('TenorCheckFailed', ''));
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  // The code was right and the profile fits, but the bank objects to the time. This gets an
  // explanation of its own, and the next try goes through.
  await heading('You may need your money too soon').waitFor();
  await press('Close');
  await tapRow(/^Jordan Ashby(?! and)/);
  await giveCodeByMessage();
  await title('How it could grow').waitFor();
  await read('After 10 years');
  await lookAtBothSizes('growth');
  const years = page.getByRole('slider', { name: 'Years' });
  // The Home key takes the slider from 10 years to its lowest value, 1 year, which keeps the sum
  // below easy to check.
  await years.press('Home');
  await read('After 1 year');
  await tapRow(/^Return a year/);
  await tap(dialog().getByRole('button', { name: 'A return of my own choice' }));
  await read('Please enter a return above 0, and up to 20.');
  expect(await button('Show the growth').isDisabled()).toBe(true);
  await fill({ 'Invested now': '1000', 'Invested every month': '', 'Percent a year': '10' });
  bank.trouble('mmf/futureValuesCalculation', 'unheard');
  await press('Show the growth');
  await read("This can't be calculated at present.");
  await press('Try again');
  // 1.000 at 10% for one year make 1.100, so the empty monthly amount counts as nothing. The
  // second try used the same entries, without his typing them again.
  await read(/^USD\s1.100,00$/);
  await press('How we reckon');
  await lookAtBothSizes('how we reckon');
  await press('Close');
  await press('On to the portfolio');
  await heading('World Growth').waitFor();
  // The fund has to be there before the finger moves, so that the swipe meets a finished page.
  await page.getByRole('button', { name: /^45% Global Equity Fund/ }).waitFor();
  await swipe(-120);
  await row(/^See this portfolio Risk rating 2/).waitFor();
  await swipe(120);
  await heading('World Growth').waitFor();
  await tapRow(/^45% Global Equity Fund/);
  await turnTo('Regions');
  await lookAtBothSizes('fund in digital wealth');
  await tapRow('Documents');
  await row('Prospectus').waitFor();
  await lookAtBothSizes('its documents');
  await press('Close');
  await press('Back');
  await heading('World Growth').waitFor();
  // Just the part after the # changes, so the page isn't loaded anew and the app still has the
  // portfolio in its memory, which this step needs. The test below shows where a step without one
  // leads.
  await page.evaluate(() => (location.hash = '/krq-mutual-fund-portfolio/eMFPortfolioTrade-300-enhanced'));
  await title('How much do you invest?').waitFor();
  expect(unexpected(/futureValuesCalculation|TenorCheckFailed/)).toEqual([]);
});

it('leads a step without its portfolio to the start', async () => {
  await start({ signedOn: true });
  await openScreen('krq-mutual-fund-portfolio/eMFPortfolioTrade-220');
  // Both links name a step in the middle, and each leads back to the start of its own branch,
  // which has a title of its own.
  await title('Recommended for you').waitFor();
  await openScreen('mutual-fund-portfolio/eMFPortfolioTrade-300');
  await title('Model portfolios').waitFor();
  await press('Show my portfolio');
  await giveCodeByMessage();
  await heading('World Growth').waitFor();
  // He was signed on from the beginning. The code is asked for, but the sign-on must not come up a
  // second time.
  expect(await field('User ID').count()).toBe(0);
  expect(complaints).toEqual([]);
});
