/** An investor looks for funds, and compares them. */
import { expect, it } from 'vitest';
import { today } from '#base/days';
import { Refusal } from '#stand-ins/bank/refusal';
import {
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
  sent,
  start,
  tab,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * An exact name matters because Playwright otherwise takes a string as a part of the name, in
 * upper or lower case, and a click or check fails as soon as two boxes match.
 */
const box = (name: string) => page.getByRole('checkbox', { name, exact: true });
/**
 * Fills the one search field, so new words replace the old ones and an empty string lifts the
 * search.
 */
const find = (words: string) => fill({ 'Name, code or ISIN': words });

/** On the page of products. */
async function tellOf(product: RegExp) {
  // The product's row must be on show. This applies the answer but doesn't save it: the caller
  // still has to press Save.
  await tapRow(product);
  await field('How do you know them?').selectOption({ label: 'I have worked with them' });
  await press('Apply');
}

it('chooses who invests, then searches, filters and compares', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const [own] = bank.customer('demo-wealth').books.accounts('investment');
  // Must happen before the app opens and reads the accounts. It is what makes the choice "Yours
  // alone" end in "takes no orders at present" further down; with no investment account the test
  // would fail there.
  if (own) own.status = 'dormant';
  await open();
  await takeWay('Search for funds');
  await press('Show all');
  await read(/is no advice/);
  await lookAtBothSizes('before you start');
  await tapRow('Questions about funds');
  await page.getByText('What does a fund cost?').click();
  await read(/You pay a fee when you buy/);
  await lookAtBothSizes('questions');
  await press('Back');
  await press('Search for funds');
  await read('Held together');
  await lookAtBothSizes('who invests');
  // He tries himself first and is turned down. After OK he must still be able to choose the joint
  // holding, and that choice holds until the purchase at the end.
  await tapRow(/Yours alone/);
  await read(/takes no orders at present/);
  await lookAtBothSizes('no orders');
  await press('OK');
  await tapRow(/Held together/);

  // Nothing riskier than suits the two of them.
  await read('8 recognised in Singapore');
  await lookAtBothSizes('funds');
  await find('technology');
  await read(/We found no funds/);
  await lookAtBothSizes('none found');
  // Clearing the words has to bring back the same 8 funds, which shows that the empty result came
  // from the search and left nothing behind.
  await find('');
  await read('8 recognised in Singapore');
  await field('Sort by').selectOption({ label: '3-year return' });
  await read('3 year return');

  await press('Filters');
  await press('Bonds');
  await page.getByRole('switch', { name: 'Corvale funds first' }).check();
  await tapRow(/All fund houses/);
  await fill({ 'Find a fund house': 'corv' });
  // The list narrows some time after the typing, so this polls; a single look could still find the
  // other house.
  await expect.poll(() => box('Northlight').isVisible()).toBe(false);
  await box('Corvale').check();
  await lookAtBothSizes('fund houses');
  await press('Select');
  await lookAtBothSizes('filter');
  await press('Show funds');
  // Bonds and the one fund house together bring the 8 funds down to 1.
  await read('1 recognised in Singapore');
  await press('Compare funds');
  // Picked while the filter is on. The pick has to outlive "Clear filters", for it is the first of
  // the three that are compared.
  await box('Compare Short-Term Bond Fund').check();
  await press('Clear filters');
  await read('8 recognised in Singapore');
  await box('Compare Global Bond Fund').check();
  await box('Compare Balanced World Fund').check();
  // One pick from the filtered list and two from the full one make three, and with three picked a
  // further fund can't be ticked.
  expect(await box('Compare Asian Income Fund').isDisabled()).toBe(true);
  await lookAtBothSizes('three picked');

  // Set just before the comparison loads its funds. The refusal is expected to hit the first load,
  // so that "Try again" gets through.
  bank.trouble('mutualFund/getMutualFundDetails', new Refusal('BUSY', ''));
  await press('Compare 3 funds');
  await read("We couldn't load all of these funds.");
  await press('Try again');
  await read('Over 5 years, per year');
  await lookAtBothSizes('performance');
  for (const view of ['Ratings', 'Portfolio', 'Geography', 'Sectors']) {
    await turnTo(view);
    await lookAtBothSizes(view);
  }
  await press('Buy now Balanced World Fund');
  await title('Buy a fund').waitFor();
  // The joint holding chosen at the very start has to come along into the purchase.
  expect(await page.getByRole('radio', { name: /and partner/ }).isChecked()).toBe(true);
  await tapRow(/takes no orders at present/);
  await press('Talk to us');
  await title('Get in touch').waitFor();
  await press('Back');
  await title('Buy a fund').waitFor();
  await press('Back');
  // Two steps back from the contact page, the comparison must still stand on the view he left.
  // Sectors is the last one that the loop above turned to.
  await expect.poll(() => tab('Sectors').getAttribute('aria-selected')).toBe('true');
  await press('Back');
  await tapRow(/^Global Bond Fund/);
  await button('Select fund').waitFor();
  await press('Back');
  // Looking at a single fund must not lose the picks: the button still counts 3.
  await button('Compare 3 funds').waitFor();
  // Lets pass the trouble that this test made itself; whatever else went wrong still fails it.
  expect(unexpected(/BUSY/)).toEqual([]);
});

it('picks one fund too many in the explorer, and replaces another', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  // Both troubles are set after the app has opened and before the explorer asks. They show up one
  // after the other, first for the funds and later for the filters, and each is mended by its own
  // "Try again".
  bank.trouble('mutualFundSearch/fundSearchApplyFilter', 'unheard');
  bank.trouble('wealthDashboard/investmentProfileSummaryForIRP', 'unheard');
  await takeWay('Fund explorer');
  await read("We couldn't load the funds.");
  await press('Try again');
  await read(/^Looking for a theme/);
  await lookAtBothSizes('explorer');
  await press('Close the tip');
  await tapRow('Sectors');
  await read("We couldn't load the filters.");
  await press('Try again');
  await box('General').waitFor();
  await press('Close');
  await press('Show more funds');
  // One press has to bring all the remaining funds, after which the button goes away.
  await expect.poll(() => button('Show more funds').count()).toBe(0);
  await tapRow(/^European Dividend Fund/);
  await press('Select fund');
  await title('Buy a fund').waitFor();
  await press('Back');
  await button('Select fund').waitFor();
  await press('Back');
  await read('11 found');
  // Back in the list, the focus must sit on the row from which he left, so that someone with a
  // keyboard or a screen reader goes on from there.
  await expect.poll(() => page.locator(':focus').innerText()).toMatch(/^European Dividend Fund/);

  await tapRow('Sectors');
  await box('General').check();
  await press('Select');
  // The number in brackets counts what is chosen: one sector gives (1) here, and (1) again on the
  // button for all filters.
  await button('Sectors (1)').waitFor();
  await press('Filter and sort (1)');
  await press('Lowest risk');
  await lookAtBothSizes('filter and sort');
  await press('Show funds');
  await tapRow(/^Short-Term Bond Fund/);
  await press('Compare with others');
  // The fund from whose page he came is picked already, so there is room for two more.
  expect(await box('Compare Short-Term Bond Fund').isChecked()).toBe(true);
  const names = ['Global Bond Fund', 'Balanced World Fund', 'Asian Income Fund'];
  // That one and these three make four, one above the limit. Unlike in the search, the fourth box
  // can be ticked here, and the app then offers to replace a fund.
  for (const name of names) await box(`Compare ${name}`).check();
  await lookAtBothSizes('one too many');
  await press('Replace a fund');
  await lookAtBothSizes('replace');
  await dialog().getByRole('button', { name: 'Global Bond Fund' }).click();
  await lookAtBothSizes('picked');
  // Exact and within the dialog, since many other names on these pages begin with "Compare" too.
  await dialog().getByRole('button', { name: 'Compare', exact: true }).click();
  await title('Compare funds').waitFor();
  await read('Asian Income Fund');
  // The fund that was replaced must be gone from the comparison, while the one that came too late
  // is in it.
  expect(await heading('Global Bond Fund').count()).toBe(0);
  // After a reload the comparison doesn't come back; he lands in the explorer.
  await page.reload();
  await title('Fund explorer').waitFor();
  expect(unexpected(/fundSearchApplyFilter|investmentProfileSummaryForIRP/)).toEqual([]);
});

it('is led to what he has yet to tell the bank', async () => {
  await start({ signedOn: true });
  const [own] = bank.customer().books.relationships;
  // Kept, because the next line wipes it from the books and the test gives it back later.
  const { riskProfile } = own;
  Object.assign(own, { riskProfile: undefined, knowledge: [] });
  await openScreen('mutual-fund-search/fund-search-landing');
  await heading('How much risk suits you?').waitFor();
  await lookAtBothSizes('no profile');
  await press('Complete my risk profile');
  await giveCodeByMessage();
  await heading('You have no risk profile yet').waitFor();
  await press('Back');
  await title('Search for funds').waitFor();
  // The second way in. It asks for the same risk profile, but lets him put it off.
  await openScreen('mutual-fund-search/fund-search-relationship');
  await button('Not now').waitFor();
  await lookAtBothSizes('profile needed');
  await press('Complete my risk profile');
  await giveCodeByMessage();
  await heading('You have no risk profile yet').waitFor();
  // Gives the profile back with today as its last day. The next heading asks for knowledge and no
  // longer for a profile, so a profile still counts on the day it expires.
  own.riskProfile = riskProfile && { ...riskProfile, expiresOn: today() };
  await press('Back');
  await heading('What do you know of funds?').waitFor();
  await press('Tell what I know');
  await press('Tell us what you know');
  await tellOf(/^Shares/);
  await press('Save');
  await press('Learn about funds');
  await page.getByText('What is a fund?').click();
  await lookAtBothSizes('learn about funds');
  await press('Back');
  // Matches the row of shares as long as "don't know" stands nowhere in it; the s flag lets the
  // dot run across line breaks. What he saved before reading about funds must still be there.
  await page.getByRole('button', { name: /^Shares(?!.*don't know)/s }).waitFor();
  await tellOf(/^Investment funds/);
  await press('Save');
  await press('Done');
  await read('11 found');
  // One search in all: the pages that held him up must not have searched behind his back.
  expect(sent('mutualFundSearch/fundSearch')).toBe(1);
  expect(complaints).toEqual([]);
});
