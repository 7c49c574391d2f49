/** An investor looks for bonds, and keeps an eye on some. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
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
  start,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

/**
 * Replaces what was in the search field. An empty word therefore brings back the whole list.
 */
const find = (words: string) => fill({ 'Name, code or ISIN': words });
/** Of the filter. */
const unfold = (name: string | RegExp) => page.locator('summary').filter({ hasText: name }).click();

it('says who invests, then looks for bonds by category, word and filter', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  await open();
  await takeWay('Bonds');
  await read('Lend money, and earn interest');
  await lookAtBothSizes('introduction');
  await press('Get started');
  await giveCodeByMessage();
  await read('Held together');
  await lookAtBothSizes('who invests');
  // He can look at the top picks before he says so, but at no others.
  await tapRow("This month's top picks");
  await read('4 bonds');
  await turnTo('All bonds');
  // The list of all bonds waits for this answer. As soon as he has given it, the bonds come
  // without a further step.
  await tapRow(/Held together/);
  await read('12 bonds');
  await press('Back');
  await tapRow(/Held together/);
  await read(/Bond prices move quickly/);
  await lookAtBothSizes('notices');
  await press('I see');
  await read(/Orders until 16:00/);
  await lookAtBothSizes('categories');
  await tapRow(/^Short term/);
  await read('5 bonds');
  // He hasn't chosen this order himself. It comes with the category.
  expect(await field('Sort by').inputValue()).toBe('shortest');
  // The tips come one after the other: closing the first shows the second, and closing that ends
  // them.
  await press('Close the tip');
  await read(/you find bonds by currency/);
  await press('Close the tip');

  // All of them, also those that are riskier than suits the two.
  bank.trouble('ebonds/getBulkDetailsByCategory', new Refusal('BUSY', ''));
  // The refusal is for this one call, so "Try again" gets the list without anything else being
  // changed.
  await press('All');
  await read("We couldn't load the bonds.");
  await press('Try again');
  await read('12 bonds');
  await lookAtBothSizes('all bonds');
  // Written small on purpose: the search finds City Transit all the same.
  await find('city');
  await read('2 bonds');
  await find('gold');
  await read(/We found no bonds/);
  await lookAtBothSizes('none found');
  await find('');
  await read('12 bonds');

  await press('Filter');
  // "All" ticks each of them, and clears them together.
  await press('All');
  await read('Please choose at least one currency.');
  expect(await button('Show bonds').isDisabled()).toBe(true);
  // With all the currencies cleared, one press leaves USD as the only one, and the form is valid
  // again.
  await press('USD');
  // The pattern wants the section's name and its present choice, "All", with any white space
  // between them.
  await unfold(/^\s*Issuer\s*All/);
  await fill({ 'Find an issuer': 'water' });
  // The list gets shorter while he types, so the check is repeated until the other issuer has
  // gone.
  await expect.poll(() => button('Harbour Tunnel').count()).toBe(0);
  await press('Fernhill Water');
  await unfold('Risk rating');
  expect(await button('4 of 6').isDisabled()).toBe(true);
  await unfold('Credit rating');
  await field('At least').selectOption('A');
  await lookAtBothSizes('filter');
  await unfold('Time left');
  // From 5 to 2 is the wrong way round. The complaint is worded for the second field, which was
  // filled in last.
  await fill({ From: '5', To: '2' });
  await read('Please enter more than in the first field.');
  await lookAtBothSizes('no such time');
  expect(await button('Show bonds').isDisabled()).toBe(true);
  // Now both fields say 2, and that is refused too: the first must be less than the second, not
  // equal. This time the complaint is worded for the first field.
  await fill({ From: '2' });
  await read('Please enter less than in the second field.');
  // The upper end may be left open. "At least 2" is a filter of its own.
  await fill({ To: '' });
  await press('Show bonds');
  await read('1 bond');
  // Counts the kinds of filter in use: currency, issuer, credit rating and time left.
  await button('Filter (4)').waitFor();
  await read('Fernhill Water 3.5% 2029');
  await press('Clear filters');
  // Whoever works with the keyboard must not lose his place when the filters are cleared, so the
  // focus moves to the search field.
  await expect.poll(() => page.evaluate(() => document.activeElement?.role)).toBe('searchbox');
  await turnTo('Top picks');
  await read('4 bonds');
  await lookAtBothSizes('top picks');
  await tapRow(/^City Transit 4.25% 2031/);
  await press('Add to watchlist');
  await button('Remove from watchlist').waitFor();
  await press('Sell');
  await title('Sell a bond').waitFor();
  await press('Back');
  await button('Remove from watchlist').waitFor();
  await press('Back');
  await read('4 bonds');
  // Back in the list, the focus is on the bond from which he came, and he needn't look for his
  // place again. The pattern allows for a space before the name.
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toMatch(/^ ?City/);
  await press('Back');
  await title('Find bonds').waitFor();
  // He has seen the notices on his way in. Going back must not lead him through them once more.
  expect(await heading('Before you go on').count()).toBe(0);
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('keeps an eye on bonds, and reads what others ask', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Bond watchlist');
  await read('Nordlys Bank 5.1% 2030');
  await lookAtBothSizes('watchlist');
  await press('Edit');
  // The bond must stay in the list if the bank doesn't remove it. The same button is there for the
  // second try.
  bank.trouble('ebonds/deleteBondsFormWatchlist', new Refusal('BUSY', ''));
  await press('Remove Nordlys Bank 5.1% 2030');
  await read(/We couldn't remove/);
  await lookAtBothSizes('not removed');
  await press('Remove Nordlys Bank 5.1% 2030');
  await read(/Nordlys Bank 5.1% 2030 is no longer/);
  await press('Done');
  await press('Filter');
  // All currencies are ticked at first, so this clears them, and EUR is then the only one.
  await press('All');
  await press('EUR');
  await press('Show bonds');
  // A list that a filter has emptied says something else than one on which nothing stands. The
  // latter comes further down, when the last bond is removed.
  await read(/None of the bonds/);
  await lookAtBothSizes('none like that');
  await press('Filter (1)');
  await press('Clear all');
  await press('Show bonds');
  await press('Edit');
  await press('Remove Fernhill Water 3.5% 2029');
  await press('Remove City Transit Zero Coupon 2028');
  await read(/You don't watch any bonds yet/);
  await lookAtBothSizes('nothing watched');
  await press('Find bonds');
  await tapRow('Questions about bonds');
  await press('Risks');
  await read('1 of our subjects');
  await fill({ 'Find an answer': 'currency' });
  // The search hides the questions that don't fit, and the answer that does can be read at once.
  await expect.poll(() => page.getByText('What is a bond?').count()).toBe(0);
  await read(/rises and falls with it/);
  await lookAtBothSizes('questions');
  await fill({ 'Find an answer': 'gold' });
  await read(/We found no answer/);
  await press('Back');
  await title('Find bonds').waitFor();
  // Whoever comes from outside goes on to bonds.
  await open('?link=EBONDSFAQ');
  await title('Questions about bonds').waitFor();
  // He came by a link and has nothing behind him here, so Back takes him to the start of bonds.
  await press('Back');
  await read('Lend money, and earn interest');
  expect(unexpected(/REFUSED/)).toEqual([]);
});

it('is asked first what the bank has to know, and then goes on', async () => {
  await start({ signedOn: true });
  // This is the bank's own record. Taking the profile out and putting it back changes what the
  // next page hears, as if it had ended or been renewed.
  const [own] = bank.customer().books.relationships;
  const { riskProfile } = own;
  delete own.riskProfile;
  await openScreen('ebonds/ebonds-intro');
  await tapRow("This month's top picks");
  await heading('How much risk suits you?').waitFor();
  await read('Needs a risk profile');
  await lookAtBothSizes('profile needed');
  await press('Tell us now');
  await heading('You have no risk profile yet').waitFor();
  // Stands in for answering the questions about risk, which are not the subject here.
  own.riskProfile = riskProfile;
  await press('Back');
  // He lands in the top picks, for which he had asked, and not in the introduction from which he
  // was sent away.
  await title('Bonds').waitFor();
  await read('4 bonds');

  // His profile has ended. He renews it, and finds the list as he has left it.
  delete own.riskProfile;
  await tapRow(/^City Transit 4.25% 2031/);
  await press('Complete your risk profile');
  await giveCodeByMessage();
  await heading('You have no risk profile yet').waitFor();
  own.riskProfile = riskProfile;
  await press('Back');
  // The page has to learn of the new profile first, so the check is repeated until the button can
  // be used.
  await expect.poll(() => button('Buy').isEnabled()).toBe(true);
  await press('Back');
  // The detour through the risk profile doesn't cost him his place: the list still has its focus
  // on the same bond.
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toMatch(/^ ?City/);
  await page.reload();
  await read('4 bonds');

  await turnTo('All bonds');
  await read('12 bonds');
  // The count tells of all 12 bonds, though not all of them are shown at first.
  await press('Show more bonds');
  await read('City Transit Zero Coupon 2028');
  // Closes every investment account in the books. The screen is opened afterwards, so that it
  // meets a customer who has none left.
  for (const account of bank.customer().books.accounts('investment')) account.status = 'closed';
  await openScreen('ebonds/ebonds-categories');
  await read('Open an investment account');
  expect(complaints).toEqual([]);
});
