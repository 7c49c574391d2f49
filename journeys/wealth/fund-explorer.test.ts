/** An investor looks around among funds on the pages of the design system. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  changeContainerRules,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  lookAtBothSizes,
  open,
  page,
  passStepUp,
  pick,
  press,
  pressPhoneBack,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * The name has to fit exactly, or "Jordan Ashby" would also find "Jordan Ashby and partner". Where
 * several buttons have the same name, the last on the page is taken.
 */
const chip = (name: string) => page.getByRole('button', { name, exact: true }).last();

it('discovers funds by ranking, idea and offer, and gets the documents of one', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Discover funds');
  await title('Discover funds').waitFor();
  await read('Best sellers');
  await lookAtBothSizes('landing');
  await chip('Jordan Ashby').click();
  await chip('Top performers').click();
  await read('Balanced World Fund');
  await page.getByText('Useful links').scrollIntoViewIfNeeded();
  await lookAtBothSizes('landing, below');
  await tapRow('Ready-made portfolios');
  // What is waited for is handed to `passStepUp`, as the extra proof comes between the tap and the
  // page.
  await passStepUp(title('Model portfolios'));
  // Who invests is known from the landing page.
  await press('Show my portfolio');
  await passStepUp(title('Your portfolio'));
  await press('Back');
  // The portfolio was reached without this question, but it lies on the way back, so he can still
  // choose another investor. From there it takes one more step to the portfolios.
  await title('Who invests?').waitFor();
  await press('Back');
  await title('Model portfolios').waitFor();
  await press('Back');

  // Planted before the page opens. The failure must be spent by the first try, so that "Try again"
  // brings the funds.
  bank.trouble('mutualFund/rankedFunds', 'unheard');
  await tapRow('See all rankings');
  await chip('Calmest').click();
  await read("We couldn't load these funds.");
  await press('Try again');
  await read('Short-Term Bond Fund');
  await chip('Best sellers').click();
  // The fund has more than one form. Tapping its name unfolds them, and the one that pays out is
  // then opened by its own row.
  await page.getByText('Global Equity Fund', { exact: true }).click();
  await read('Global Equity Fund, paying out');
  await lookAtBothSizes('rankings');
  await tapRow(/paying out/);
  await title('Global Equity Fund, paying out').waitFor();
  await lookAtBothSizes('a fund');
  // On this page the drawers unfold in place, so all five can be open together, unlike the sheets
  // that have to be closed one by one.
  for (const drawer of ['Performance', 'Key facts', 'Risk and exposure', 'Top holdings', 'Documents'])
    await page.getByText(drawer, { exact: true }).click();
  await read('Meridian Software');
  await lookAtBothSizes('all of a fund');
  await tapRow('Fact sheet');
  // The link must be a full address, not one relative to the app, and carry GLEQD, the code of the
  // form that pays out, rather than GLEQ.
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(
    /^http.*fundCode=GLEQD&type=FACTSHEET$/,
  );
  await answer('Close');
  await tapRow('Send them by e-mail');
  await fill({ 'Another e-mail address': 'jordan@home' });
  await press('Send');
  await read('Please enter a whole e-mail address.');
  await fill({ 'Another e-mail address': 'jordan@home.example' });
  bank.trouble('mutualFund/notifyAlert', new Refusal('BUSY', ''));
  await press('Send');
  await title('The documents were not sent').waitFor();
  // The failure has a page of its own here. When he opens the sheet again, he can send without
  // filling in anything. The refused call and one from the double tap make 2.
  await answer('Close');
  await tapRow('Send them by e-mail');
  await button('Send').dblclick();
  await read('The documents are on their way');
  expect(sent('mutualFund/notifyAlert')).toBe(2);
  await press('Back');
  await press('Back');

  await press('Technology');
  await read('1 recognised in Singapore');
  await lookAtBothSizes('an idea');
  await press('Back');
  // From here on both invest together, which matters at the end: the fund of the offer is too
  // risky for the two of them.
  await chip('Jordan Ashby and partner').click();
  await page.getByRole('button', { name: /^Look/ }).first().click();
  await read(/^Invest between USD\s1,000.*first 12 payments/);
  await lookAtBothSizes('an offer');
  await press('Get started');
  await press('Buy this fund');
  await title('Buy a fund').waitFor();
  await read('Global Equity Fund');
  // It is too risky for both of them: he alone has to say that he buys it.
  expect(await button('Continue').isDisabled()).toBe(true);
  await press('Back');
  await button('Buy this fund').waitFor();
  expect(unexpected(/REFUSED|ERR_/)).toEqual([]);
});

it('filters and compares funds, and reads what others ask', async () => {
  await start({ market: 'RU', customer: 'demo-wealth' });
  await open('?link=LUMORA_FUNDEXPLORER');
  // Set while the extra proof is still in the way, so that it meets the first call for the
  // filters. The list has to come up with its 15 funds regardless.
  bank.trouble('mutualFundSearch/fundSearchApplyFilter', 'unheard');
  await passStepUp(title('All funds'));
  await read('15 found');
  await lookAtBothSizes('all funds');
  await press('Show more funds');
  await button('Show more funds').waitFor({ state: 'hidden' });
  bank.trouble('mutualFundSearch/fundSearch', 'unheard');
  await fill({ 'Name, code or ISIN': 'bond' });
  await read("We couldn't load the funds.");
  // After the failed search he needs no button to try again: sorting otherwise asks the bank anew,
  // and the number found returns.
  await pick(/^Sort by/, '1-year return');
  await read(/^\d+ found$/);
  await fill({ 'Name, code or ISIN': 'world' });
  await read('2 found');
  await fill({ 'Name, code or ISIN': '' });
  await press('Filter funds');
  for (const region of ['Asia', 'Europe', 'World']) await tapRow(region);
  // Three regions are the most he can take, so the fourth is shut while they are chosen.
  expect(await dialog().getByRole('button', { name: 'Emerging markets' }).isDisabled()).toBe(true);
  await lookAtBothSizes('regions');
  await press('Select');
  await chip('Paid out').click();
  await fill({ From: '400' });
  await lookAtBothSizes('filters');
  await press('Show funds');
  await read('4 found');
  // The three regions count as one filter. With the payout and the least amount, that makes 3.
  await read('Active filters: 3');
  await pick(/^Sort by/, 'Lowest risk');
  await lookAtBothSizes('filtered');

  // He goes on before the bank has answered.
  await fill({ 'Name, code or ISIN': 'bond' });
  await press('Select funds to compare');
  await read('Nothing selected yet');
  // The list still shows the earlier funds until the answer for "bond" has come. Without this
  // wait, the picture could catch either list.
  await page.getByRole('button', { name: /European/ }).waitFor({ state: 'hidden' });
  await lookAtBothSizes('nothing selected');
  await tapRow(/Global Bond Fund/);
  await fill({ 'Name, code or ISIN': '' });
  await tapRow(/European Dividend Fund/);
  // Each search hides funds that he has already chosen. The selection must not depend on what the
  // list shows, and so the European fund is still pressed once the search is emptied.
  await fill({ 'Name, code or ISIN': 'asian' });
  await page.getByRole('button', { name: /European/ }).waitFor({ state: 'hidden' });
  await tapRow(/Asian Income Fund/);
  await fill({ 'Name, code or ISIN': '' });
  await page.getByRole('button', { name: /European Dividend Fund/, pressed: true }).waitFor();
  expect(await button('Review my selection').isEnabled()).toBe(true);
  await lookAtBothSizes('selection');
  await press('Review my selection');
  // He taps the third fund in the review. The bond fund stays in the comparison and is looked for
  // under each aspect below.
  await dialog()
    .getByRole('button', { name: /Asian Income/ })
    .click();
  await lookAtBothSizes('review of the selection');
  // Troubles for the same call line up and are met one after another. The first comparison fails
  // as a whole, and the second finds none left.
  for (const trouble of ['unheard', 'unheard', 'refusal'] as const)
    bank.trouble('mutualFund/getMutualFundDetails', trouble);
  await press('Compare');
  await title("We couldn't load all of these funds.").waitFor();
  await answer('Close');
  // The course of the prices is something the comparison can do without: its other figures appear,
  // and no "Try again" is offered.
  bank.trouble('mutualFund/retrieveCumulativeNetAssetValue', 'unheard');
  await press('Compare');
  await read('Over 3 years, per year');
  await lookAtBothSizes('performance');
  expect(await button('Try again').count()).toBe(0);
  for (const aspect of ['Portfolio', 'Geography', 'Sectors']) {
    await turnTo(aspect);
    await read('Global Bond Fund');
    await lookAtBothSizes(aspect);
  }
  await press('Back');
  await press('Questions about funds');
  await chip('Costs').click();
  await read(/Questions found: 2/);
  await page.getByText('What does a fund cost?').click();
  await read(/You pay a fee when you buy/);
  // The search finds its questions by another way than the chip for costs, and can be cancelled
  // with words still in the field.
  await fill({ 'Search the questions': 'fee' });
  await lookAtBothSizes('questions');
  await press('Cancel the search');
  expect(unexpected(/REFUSED|ERR_/)).toEqual([]);
});

it('reads what funds risk first in Hong Kong, or begins in the explorer with money from across the border', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  await open('?link=LUMORA_FUNDWATCHLISTS');
  await title('Before you look around').waitFor();
  await lookAtBothSizes('notice');
  await press('I have read this');
  await read('For later');
  // Two steps lead home from a page opened by a link; the notice that he has read is not to be
  // accepted again.
  await press('Back');
  await press('Back');
  await homeSheet().waitFor();

  const { books } = bank.customer('demo-wealth');
  const [relationship] = books.relationships;
  // The account in CNY is what changes his way in: from now on "Discover funds" leads to the list
  // of all funds and not to the landing page.
  books.openAccount({ kind: 'current', name: 'Renminbi Account', currency: 'CNY', relationship });
  await takeWay('Discover funds');
  await passStepUp(title('All funds'));
  // Not all that others can choose is for him.
  await press('Filter funds');
  await press('Select');
  // Waiting for a chip that must be there comes first. `isVisible()` does not wait, so on a page
  // not yet drawn the next line would pass for the wrong reason.
  await chip('Sustainable').waitFor();
  expect(await chip('From one dollar').isVisible()).toBe(false);
  await press('Cancel');
  await pressPhoneBack();
  await homeSheet().waitFor();
  await open('?link=LUMORA_FUNDWATCHLISTS');
  // The notice from the beginning does not come a second time, although the funds are opened by
  // the same link.
  await read('For later');

  // Where the market has all funds for him, too, the page has another name.
  await changeContainerRules({ featureRules: { eMF2FlowRetailGBA: true } });
  await open('?link=LVQ_EMF2_LANDING_100');
  await title('Investment funds').waitFor();
  expect(complaints).toEqual([]);
});

it('hears once that the pages are new, and how funds get to the top', async () => {
  await start({ market: 'TH', customer: 'demo-wealth' });
  await open('?link=LVQ_EMF2_LANDING_100');
  await passStepUp(title('Our pages for funds are new'));
  await lookAtBothSizes('new pages');
  // The notice stands before the landing page and gives way to it once he has waved it off.
  await press("Don't show this again");
  await title('Discover funds').waitFor();
  await tapRow('How we choose them');
  await title('In demand').waitFor();
  await press('OK');
  await tapRow(/^Global Equity Fund/);
  await page.getByText('Documents', { exact: true }).click();
  await tapRow('Fact sheet');
  // In this market the sheet is a file and not a query. The pattern allows letters after GLEQ, so
  // each form of the fund will do.
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(/fact-sheet-GLEQ\w*\.pdf$/);
  await answer('Close');

  // Handed over as text, since `openDeeplink` exists in the page and not in the test. It enters
  // the purchase with the fund already chosen.
  await page.evaluate("openDeeplink('LUMORA_FUNDBUY', { fundCode: 'BALN' })");
  await tapRow(/^Jordan Ashby Investment/);
  await press('Continue');
  await fill({ 'Amount to invest now': '900' });
  await press('Continue');
  await title('Check and confirm').waitFor();
  // The button lies below the text, and the picture is taken where it comes into view. No
  // declaration is ticked here before he confirms.
  await button('Confirm the order').scrollIntoViewIfNeeded();
  await lookAtBothSizes('an order below what there is to read');
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  expect(complaints).toEqual([]);
});
