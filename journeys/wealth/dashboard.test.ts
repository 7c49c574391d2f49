/** An investor looks at all that he has, and goes from there to what he wants to do. */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  look,
  lookAtBothSizes,
  open,
  openScreen,
  page,
  pick,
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
 * Each way back ends with this wait, so that the next step isn't taken on a screen that is still
 * leaving.
 */
const home = () => title('Your wealth').waitFor();

// Goes through the four tabs with his own investments first, then chooses those held with his
// partner and checks that every later purchase or sale is for both. The order counts: what is
// chosen on the overview has to hold on the other tabs and in the forms that are opened from them.
it('sees what he has, alone and with his partner', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  // This has to stand before the dashboard opens, as that is when the investments are loaded. It
  // strikes once: "Try again" below gets its answer without anything being reset here.
  bank.trouble('wealthDashboard/investmentOverview', 'unheard');
  await takeWay('Home of investors');
  await read("We couldn't load your investments.");
  // Screens have the colours of his segment, as pages do.
  expect(await page.evaluate(() => document.body.className)).toContain('lumora-theme-brimlow');
  // The news is there although the investments are not, so one failed load must not take the rest
  // of the screen with it.
  await read('Are you ready for what comes?');
  await look('investments missing');
  await press('Try again');
  await read(/Gained/);
  await read('This one needs your attention.');
  await read('Did you know?');
  await read('Show all news');
  await lookAtBothSizes('overview');
  await press('How we work this out');
  await read(/only once you sell/);
  await press('Close');

  await tapRow(/^Global Equity Fund/);
  // Looks only inside the sheet, since the dashboard behind it has words about gains, too.
  await read('Gain or loss', dialog());
  await lookAtBothSizes('a fund');
  await press('Close');
  await turnTo('Monthly');
  await row(/^Asian Income Fund/).waitFor();

  await turnTo('Funds');
  await read('What your funds hold');
  await turnTo('Region');
  await read('World');
  await lookAtBothSizes('funds');
  await turnTo('Money market');
  // He has an account for it.
  await button('Find a money-market fund').waitFor();
  await read('Worth reading');
  await press('How money-market funds earn: Add to your favourites');
  await lookAtBothSizes('money market');

  // Set before he turns to the tab, because turning to it asks for the holdings.
  bank.trouble('ebrokerage/getStockHoldings', 'refusal');
  await turnTo('Securities');
  // The markets have come.
  await button('HK, Hong Kong').waitFor();
  // Pressed only after a market button is there, which shows that the markets load apart from the
  // refused holdings.
  await press('Try again');
  // Three kinds of row come back with one retry: a share, a bond and a share on a watchlist.
  await row(/^Northwind Energy/).waitFor();
  await row(/^City Transit/).waitFor();
  await row(/^Watchlist Harbour/).waitFor();
  await lookAtBothSizes('securities');
  await tapRow(/^Northwind Energy.*NWND/);
  await read('Last price', dialog());
  await press('Close');
  // He holds nothing in this market, so the tab has to say so instead of showing an empty list.
  await press('HK, Hong Kong');
  await read('You hold no shares from this market.');
  await press('Search shares and watchlists');
  await fill({ 'Search by name': 'north' });
  await lookAtBothSizes('search');
  await answer(/^Northwind Energy/);
  await read('Last price', dialog());
  await press('Close');

  // Given as a string, the code runs in the page, where openDeeplink is a global. The tab's name
  // in the link is "Mutual Fund", and it lands on the tab that he sees as "Funds".
  await page.evaluate("openDeeplink('WEALTHDASHBOARD', { selectedTab: 'Mutual Fund' })");
  await row(/^Global Equity Fund/).waitFor();
  await turnTo('Overview');
  // He reads theirs, also where the list of them is missing by then.
  bank.trouble('mutualFund/getRelationshipsAndAccounts', 'refusal');
  // Not awaited here on purpose of order: the listening must begin before the pick, or the request
  // could be gone before anybody waits for it. The promise is awaited two steps below.
  const overview = page.waitForRequest(/investmentOverview/);
  await pick(/^Investments of/, /…/);
  const { books } = bank.customer('demo-wealth');
  // The second relationship in the books is the one with his partner. Its id in the address proves
  // that the overview was asked for anew, for both of them.
  expect((await overview).url()).toContain(books.relationships[1]?.id);
  // The list of relationships was refused, yet the choice made just before still holds and its
  // investments are shown.
  await read(/^You still see the investments that you have chosen last/);
  await lookAtBothSizes('others missing');
  await press('Try again');
  await row(/^Investments of.*…/).waitFor();
  await read(/Gained/);
  await read('Balanced');
  await turnTo('Funds');
  await press('Buy a fund');
  // The form may open before the choice reaches it, so this asks again until the partner's radio
  // button is checked, where a single look could come too early.
  await expect.poll(() => page.getByRole('radio', { name: /partner/ }).isChecked()).toBe(true);
  await press('Back');
  // What he sells is theirs, too.
  await press('Sell a fund');
  await title('Sell a fund').waitFor();
  await read(/3729/);
  await look('a sale for both');
  await press('Back');
  await turnTo('Securities');
  await press('Sell a bond');
  await title('Sell a bond').waitFor();
  await read(/3729/);
  await press('Back');
  await tapRow(/^City Transit/);
  // Compares the relationship as an object, not by its id, so it must be the very one that the
  // books hold.
  const joint = books.accounts('investment').find((one) => one.relationship === books.relationships[1]);
  // The address changes some time after the tap, hence the poll. The joint account's id in it
  // shows that the bond is opened from their account, not from his own.
  await expect.poll(() => page.url()).toContain(joint?.id);
  await read('You hold');
  await look('a bond of both');
  await tapRow(/^Sell/);
  await title('Sell a bond').waitFor();
  await read(/3729/);
  // The pattern names the troubles that this test has made itself: the unheard overview and the
  // two refusals. What else was complained of fails the test.
  expect(unexpected(/investmentOverview|REFUSED/)).toEqual([]);
});

// Leaves the dashboard by many ways and comes back from each. No trouble is set, so at the end
// there must be no complaint whatever.
it('goes to what he wants to do, and comes back', async () => {
  await start({ customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  // Written into the books before the app opens, so that the first load has it. As the date is
  // counted from today, the screen says 3 on whatever day this runs.
  books.relationships[0].riskProfile = { rating: 4, expiresOn: addDays(today(), 3) };
  await open();
  await takeWay('Home of investors');
  await read('Days until your risk profile expires: 3');
  await press('Bonds');
  await lookAtBothSizes('what he can do');
  await press('Bond orders');
  await title('Bond orders').waitFor();
  await press('Back');
  await home();

  await turnTo('Funds');
  await press('Fund account');
  await giveCodeByMessage();
  await title('Your fund account').waitFor();
  await press('Back');
  await home();
  // The way through the code and the account must not throw him back to the first tab.
  expect(await tab('Funds').getAttribute('aria-selected')).toBe('true');

  await tapRow(/^Global Equity Fund/);
  await press('Buy more');
  await title('Buy a fund').waitFor();
  // One "Buy more" sends one notice, and the later switch is not counted yet.
  expect(sent('mutualFund/notifyAlert')).toBe(1);
  // The phone's own back has to lead to the same place as the button on the screen.
  await pressPhoneBack();
  await home();

  await tapRow(/^Global Equity Fund/);
  await answer('Switch to another fund');
  await title('Switch to another fund').waitFor();
  await press('Back');
  await home();

  await turnTo('Securities');
  await row(/^Merlin Quay Hotels/).waitFor();
  await press('Manage watchlists');
  await press('New watchlist');
  await fill({ Name: 'Breakfast' });
  await press('Choose shares');
  await tap(page.getByRole('checkbox', { name: /^Juniper Coffee/ }));
  // The number in the button's name is that of the ticked shares, here the one.
  await press('Done (1)');
  await home();
  // The dashboard shows the new watchlist at once, without a reload.
  await row(/^Watchlist Breakfast/).waitFor();
  await row(/^Juniper Coffee/).scrollIntoViewIfNeeded();
  await lookAtBothSizes('a new watchlist');
  await press('Show all');
  await title('Stock watchlists').waitFor();
  await row(/^Juniper Coffee/).waitFor();
  await press('Back');
  await home();
  await tapRow(/^Nordlys Bank, 12 months/);
  await title('Your certificate').waitFor();
  await press('Back');
  await home();
  await tapRow(/^Northwind Energy.*NWND/);
  await press('Buy more');
  await giveCodeByMessage();
  await read(/Northwind Energy/);
  // "Buy more" has to open the order as a purchase, and the address tells the side.
  await expect.poll(() => page.url()).toContain('side=BUY');
  await press('Back');
  await home();

  await turnTo('Funds');
  await tapRow(/^Global Equity Fund/);
  await press('Sell');
  await fill({ 'Units to sell': '2' });
  await press('Continue');
  await press('Sell now');
  // The code is asked for after "Sell now", when the order is already complete.
  await giveCodeByMessage();
  await press('Done');
  await home();
  expect(complaints).toEqual([]);
});

// Buys from the page about the fund, which lies deeper than the sheet on the dashboard. "Done"
// must bring him past all the steps between, straight back to the dashboard.
it('buys more of what he holds for the same people, and comes back', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Home of investors');
  await turnTo('Funds');
  await tapRow(/^Global Equity Fund/);
  await answer('About this fund');
  await press('Buy this fund');
  await fill({ 'Amount to invest now': '1,200' });
  await press('Continue');
  await press('Confirm the order');
  await giveCodeByMessage();
  await title('Your order is placed').waitFor();
  await press('Done');
  await home();
  expect(complaints).toEqual([]);
});

// Two ways lead to the outside platform, a goal and a news item. The first asks for his consent,
// the second must find it given.
it('agrees before the outside platform hears of him', async () => {
  await start({ customer: 'demo-wealth', signedOn: true });
  await openScreen('wealth-dashboard/wealth-dashboard-200?selectedTab=Overview');
  await press('Add a goal');
  await read('Content made for you');
  await lookAtBothSizes('consent');
  // The first attempt to save the consent is refused. He stays where he is, reads why, and the
  // same button then works.
  bank.trouble('wealthDashboard/updatePersonalisedContentConsent', 'refusal');
  await press('Agree and continue');
  await read("We couldn't save your consent. Please try again.");
  await press('Agree and continue');
  await read(/opens the app for investments/);
  await tapRow(/^Are you ready/);
  // One request for the goal and one for the news item make two. Waiting for the second also gives
  // the consent time to appear, so that the next line's single look means something.
  await expect.poll(() => sent('mutualFund/customerAgreementAccountOpening')).toBe(2);
  expect(await button('Agree and continue').isVisible()).toBe(false);

  await press('Show all news');
  await press('Show more');
  await tapRow(/tells of a steady quarter/);
  await read(/Figures are preliminary/);
  await lookAtBothSizes('a story');
  await press('Close');
  await press('Back');
  await home();
  expect(unexpected()).toEqual([]);
});

// This customer has no investments, so each tab that is visited offers a beginning where holdings
// would stand.
it('finds where to begin without any investments', async () => {
  await start({ customer: 'demo-accounts' });
  await open();
  await openScreen('wealth-dashboard/wealth-dashboard-200');
  await read('Begin to invest');
  await lookAtBothSizes('nothing yet');
  await turnTo('Money market');
  await read('Let your spare money earn');
  await turnTo('Securities');
  await read('Trade in shares');
  await press('Get started');
  await expect.poll(() => page.url()).toContain('lumora');
});

it('reads how many units he holds as the market writes them, and in which currencies his funds are', async () => {
  await start({ market: 'ID', customer: 'demo-wealth' });
  const { books } = bank.customer('demo-wealth');
  // Takes the first account of each kind: units go into the one, and the money comes from the
  // other.
  const [[account], [cash]] = [books.accounts('investment'), books.accounts('savings')];
  // Both purchases are in the books before the app opens, so its first load shows them. The 12.457
  // units are read below as "12,457", because this market has the comma as its decimal sign:
  // twelve and a bit, not twelve thousand.
  for (const [code, quantity] of [
    ['WTEC', '12.457'],
    ['HKMM', '9000'],
  ] as const)
    books.trade({ side: 'buy', code, quantity, account: account!, cash: cash! });
  await open();
  await takeWay('Home of investors');
  await tapRow(/^World Technology Fund/);
  await read('12,457', dialog());
  await press('Close');
  await page.getByRole('heading', { name: 'In which currencies they are' }).scrollIntoViewIfNeeded();
  await lookAtBothSizes('currencies');
  expect(complaints).toEqual([]);
});

// The search finds the entry by a word that its label doesn't contain: "portfolio" leads to
// "Investments". Back then goes to the settings he came from.
it('finds his investments in the settings, too', async () => {
  await start({ customer: 'demo-wealth' });
  await open();
  await takeWay('Profile and settings');
  await fill({ 'Search or pick one below': 'portfolio' });
  await press('Investments');
  await home();
  await press('Back');
  await title('Profile & settings').waitFor();
  expect(complaints).toEqual([]);
});
