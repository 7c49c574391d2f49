/** An investor looks around on the markets, and among the shares that he holds. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import {
  answer,
  bank,
  button,
  complaints,
  fill,
  holdUp,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * The exact name keeps longer ones out, such as a row that merely begins with the market. Of
 * several buttons with the same name the last is tapped.
 */
const chip = (name: string) => tap(page.getByRole('button', { name, exact: true }).last());
const search = 'Name or code of a share';

it('finds shares by name, rank and watchlist, and reads the news', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  await open();
  await takeWay('Browse shares');
  await read('Hong Kong · Shares traded');
  await lookAtBothSizes('browse');
  // Set before the typing, because the search starts from the field without a button being
  // pressed.
  bank.trouble('ebrokerage/predictiveSearch', 'unheard');
  await fill({ [search]: 'ferries' });
  await read("We couldn't search for shares.");
  await press('Try again');
  await read('5 shares found');
  await lookAtBothSizes('found');
  await tapRow(/^Harbour Ferries 00721/);
  await title('Harbour Ferries').waitFor();
  await press('Back');
  // With the field empty the page offers what was found before, which needs the share opened
  // above. The next search then starts from there.
  await fill({ [search]: '' });
  await read('Found lately');
  await lookAtBothSizes('after a search');
  await fill({ [search]: 'ferries' });
  await read('5 shares found');
  // Both must be held before the market is changed, since that one tap asks for the search and the
  // ranking again. Held later, the requests could already have been answered.
  const [found, ranking] = [await holdUp(/predictiveSearch/), await holdUp(/topTenHoldings/)];
  await chip('United States');
  // Waits until both requests are really on their way. Without it the new text could be typed
  // first, and no older search would be left to come in late.
  await Promise.all([found.isUnderWay, ranking.isUnderWay]);
  // The loader lies over the page, and leaves him the keyboard.
  await page.getByPlaceholder(search).fill('ferry');
  await read('We found no such share.');
  // The answers for the old text and the ranking arrive after he has typed something else. The
  // page must take them without losing its way: with the field emptied, it shows the market he
  // chose.
  found.letThrough();
  ranking.letThrough();
  await fill({ [search]: '' });
  await read('United States · Shares traded');
  await row(/^Sunfield Panels/).waitFor();
  await chip('All markets');
  await read('Hong Kong · Shares traded');

  await tapRow(/^Show/);
  await lookAtBothSizes('lists');
  await answer(/^Power/);
  // This share is traded in the United States. So the list is empty under Hong Kong, with a
  // sentence that says why, and full again under all markets.
  await read('Sunfield Panels');
  await chip('Hong Kong');
  await read('This watchlist has no share of this market.');
  await chip('All markets');
  await read('Sunfield Panels');
  await tapRow(/^Show/);
  await answer(/^Leading shares/);
  await tapRow('See the ranking');
  await title('Leading shares').waitFor();
  bank.trouble('ebrokerage/topTenHoldings', 'unheard');
  // The new order needs another request, and that is the one which fails. Trying again must load
  // the ranking, whose rows begin with their place.
  await tapRow(/^Ranked by/);
  await answer('Loss in percent');
  await read("We couldn't load these shares.");
  await press('Try again');
  await row(/^1\./).waitFor();
  await lookAtBothSizes('ranking');
  await press('Back');

  await press('Market news');
  await title('Market news').waitFor();
  await lookAtBothSizes('news');
  bank.trouble('ebrokerage/retrieveStockNewsHeadlines', 'unheard');
  await chip('United States');
  await read("We couldn't load the news.");
  await press('Try again');
  await tapRow('More: Business news');
  await press('Show older news');
  await lookAtBothSizes('a subject');
  await tapRow(/Juniper Coffee buys back shares/);
  await read(/up to two in a hundred/);
  await lookAtBothSizes('a story');
  // Three steps back, from the story to its subject, then to the news, then to the shares. On the
  // first of them the story just read is marked.
  await press('Back');
  await read('Read last');
  await press('Back');
  await press('Back');
  // Who comes from the phone's own pages sees none marked.
  await page.evaluate("openDeeplink('LVQ_STOCKSERVICES', { feature: 'marketnews', isWESLEBRKFlow: 'true' })");
  await tapRow('More: Business news');
  await press('Show older news');
  await tapRow(/Juniper Coffee buys back shares/);
  await read(/up to two in a hundred/);
  await press('Back');
  // The list has to be there before the count below, which does not wait and would also find
  // nothing on an empty page.
  await row(/Juniper Coffee buys back shares/).waitFor();
  expect(await page.getByText('Read last').count()).toBe(0);
  await takeWay('Browse shares');

  await press('Questions about shares');
  await title('About shares').waitFor();
  await lookAtBothSizes('about shares');
  await tapRow('What the words mean');
  await page.getByText('Warrant', { exact: true }).click();
  await read(/It can become worthless/);
  await press('Back');
  await tapRow('Important notices');
  await lookAtBothSizes('notices');
  await press('Back');
  await tapRow('Offers');
  await lookAtBothSizes('offers');
  await press('Back');
  expect(unexpected(/ERR_/)).toEqual([]);
});

it('sees what his shares are worth, in any currency, and saves them', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  const [account] = books.accounts('investment');
  const [cash] = books.accounts('current');
  // Stops the test with a clear reason, and lets the types know that both accounts exist for the
  // trades below.
  if (!account || !cash) throw new Error('He has no accounts');
  const codes = ['00721', '03316', 'MQH', 'JUNI', 'MRDN', 'GRNW', 'SUNF', 'WRLD', 'CLNP', 'SDIV', '02815'];
  // Bought straight in the books and before the page opens, so the list has them from the start.
  // Eleven different shares are enough to spill over onto a second page.
  for (const code of codes) books.trade({ side: 'buy', code, quantity: '10', account, cash });

  bank.trouble('ebrokerage/getStockHoldings', 'unheard');
  await open();
  await takeWay('Your shares');
  // A list that is partly loaded has to say so, or he would take the sum of it for all he has.
  await read("We couldn't load all of your shares.");
  await press('Try again');
  await read('Harbour Ferries');
  await lookAtBothSizes('holdings');
  // It is on the bank's second page.
  await fill({ 'Search your shares': '02815' });
  // The search has to look through all that he holds, and not just through the first page that
  // came.
  await row(/^Hong Kong Shares ETF/).waitFor();
  await fill({ 'Search your shares': '' });
  await press('What to show');
  // One currency for all shares is what makes a single sum possible, which the page shows
  // afterwards.
  await chip('SGD');
  await chip('Gains');
  await lookAtBothSizes('what to show');
  await press('Done');
  await read('Worth in all');
  await tapRow(/^Sort by/);
  await answer('Risen most today');
  await lookAtBothSizes('gains in one currency');
  await fill({ 'Search your shares': 'nobody' });
  await read('None of your shares match.');
  await fill({ 'Search your shares': '' });
  await press('What to show');
  await chip('Show all');
  await chip('Hong Kong');
  await press('Done');
  // Merlin Quay was bought above but is not a Hong Kong share, so it must vanish once the choice
  // of market takes hold. Waiting for that also makes sure the list has settled before it is
  // saved.
  await row(/Merlin Quay/).waitFor({ state: 'hidden' });

  // The wait begins before the press and is awaited after it. Begun afterwards, it could miss a
  // download that starts at once.
  const saving = page.waitForEvent('download');
  await press('Save as a spreadsheet');
  expect((await saving).suggestedFilename()).toBe('Shares.xls');
  await tapRow('About these figures');
  await press('I see');
  await tapRow(/Harbour Ferries/);
  await read('Worth in SGD');
  await lookAtBothSizes('a holding');
  await tapRow('Price, chart and news');
  await button('Refresh').waitFor();
  await press('Back');
  await press('Sell');
  await title('Buy and sell').waitFor();
  await read('Harbour Ferries');
  await press('Back');
  // The share was carried into the order, and Back must lead to the holding he came from and not
  // to the list.
  await button('Buy more').waitFor();
  expect(unexpected(/ERR_/)).toEqual([]);
});

it('leads those without an account to its opening', async () => {
  // This customer has no account for shares. The link to them must explain that and not show an
  // empty market.
  await start({ market: 'HK', customer: 'demo-cards' });
  await open('?link=LVQ_STOCKSERVICES_BROWSE');
  await title('You need an account for shares').waitFor();
  expect(complaints).toEqual([]);
});

it('leads to the agreement without which no prices show', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  // Changed in the books before the page opens, so the very first request for the holdings already
  // finds the agreement missing.
  agreementsOf(bank.customer('demo-wealth').books).knowsSource = false;
  await open('?link=LVQ_STOCKSERVICES_STOCKHOLDINGS');
  await read(/^There are no prices to show/);
  await lookAtBothSizes('without prices');
  await press('Read and agree');
  await title('Before you trade').waitFor();
  expect(complaints).toEqual([]);
});
