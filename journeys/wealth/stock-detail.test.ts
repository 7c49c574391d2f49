/** An investor looks at a share before he buys it. */
import { expect, it } from 'vitest';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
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
  tab,
  tap,
  takeWay,
  tapRow,
  title,
  turnTo,
  unexpected,
} from '../support/journey';

const customer = 'demo-wealth';
/**
 * Goes straight to the share by its code, without the pages before it. The test must have called
 * `start` first.
 */
const openShare = (code: string) => openScreen(`ebrokerage/stock-detail?stockCode=${code}`);

it('reads all about a share', async () => {
  await start({ market: 'HK', customer, signedOn: true });
  await openShare('00721');
  await heading('Harbour Ferries').waitFor();
  await read(/^Between HKD/);
  await read('Compared with others');
  await lookAtBothSizes('a share');
  // The part is further down the page and has to be in view before its picture is taken.
  await page.getByText('Target price', { exact: true }).scrollIntoViewIfNeeded();
  await lookAtBothSizes('target price');
  await page.getByText('Lantern Bay Toys').scrollIntoViewIfNeeded();
  await lookAtBothSizes('compared');
  bank.trouble('ebrokerage/retrieveStockChart', 'unheard');
  // The period and the step between prices go together: one year comes with steps of a week. The
  // choice must outlast the failure, so trying again loads the year and not the first chart.
  await turnTo('1Y');
  await read("We couldn't load the prices.");
  await press('Try again');
  await page.getByRole('button', { name: '1 week', pressed: true }).waitFor();
  // Works the other way round, too: choosing steps of a month moves the period on to five years.
  await press('1 month');
  await page.getByRole('tab', { name: '5Y', selected: true }).waitFor();
  await read(/^Between HKD/);
  await lookAtBothSizes('five years');

  bank.trouble('ebrokerage/retrieveStockNewsHeadlines', 'unheard');
  await press('Show more news');
  await read("We couldn't load the news.");
  // Here the same button serves as the second try. It must still be there after the failure.
  await press('Show more news');
  await tapRow(/^Harbour Ferries opens a second site/);
  // Looked for in the dialog alone, since the page with its headlines is still there behind it.
  await read(/takes up work in the summer/, dialog());
  await lookAtBothSizes('a story');
  await answer('Close');
  await press('About the ratings');
  await lookAtBothSizes('about the ratings');
  await answer('Close');

  await press('Sell');
  await title('Your order').waitFor();
  // The order must open on selling, as he pressed, and he should not have to choose it again.
  await page.getByRole('tab', { name: 'Sell', selected: true }).waitFor();
  await press('Back');
  await heading('Harbour Ferries').waitFor();

  await openShare('02815');
  // A fund has no ratings to show. The page must say so and not leave that part empty.
  await read('No analyst follows this share');
  await lookAtBothSizes('a fund');
  expect(unexpected(/retrieveStock/)).toEqual([]);
});

it('looks at a share on pages, with its contracts and those who wait for it', async () => {
  await start({ market: 'HK', customer });
  await open();
  bank.trouble('ebrokerage/retrieveStockNewsHeadlines', 'unheard');
  await takeWay('Look at a share');
  await title('Harbour Ferries').waitFor();
  await press('Try again');
  await row(/^Harbour Ferries names a new head/).waitFor();
  await read(/^Between HKD/);
  await lookAtBothSizes('details');
  // Taken before the refresh, because opening the page has already asked for charts. What matters
  // below is that exactly one more request goes out.
  const charts = sent('ebrokerage/retrieveStockChart');
  // The chart that shows stays, and with it the choice of others.
  bank.trouble('ebrokerage/retrieveStockChart', 'unheard');
  await press('Refresh');
  // The request leaves some time after the press, so the count is asked for again and again until
  // it fits. Checked once, it could still be the old number.
  await expect.poll(() => sent('ebrokerage/retrieveStockChart')).toBe(charts + 1);
  await page.getByText('1Y', { exact: true }).click();
  await page.getByRole('button', { name: '1 week', pressed: true }).waitFor();
  await press('1 day');
  // The step can be changed within the year that he chose, and the button must show it as pressed.
  await page.getByRole('button', { name: '1 day', pressed: true }).waitFor();
  await press('Show more news');
  await read(/opens a second site/);
  await lookAtBothSizes('news');
  await tapRow(/opens a second site/);
  await read(/takes up work in the summer/);
  await lookAtBothSizes('story');
  await press('Back');

  bank.trouble('ebrokerage/retrieveAnalystConsensus', 'unheard');
  await tapRow(/^What analysts say/);
  await title("We couldn't load this share.").waitFor();
  await press('Try again');
  // Trying again loads the share and leads back to its details, not on to the analysts, so the row
  // has to be tapped a second time.
  await tapRow(/^What analysts say/);
  await read('Compared with others');
  await lookAtBothSizes('analysts');
  await page.getByText('About the ratings').scrollIntoViewIfNeeded();
  await lookAtBothSizes('analysts, below');
  await press('Back');
  await tapRow(/^Advanced charts/);
  await answer('Close');
  // Up to here he has seen the details without asking for a real-time quote. None may be fetched
  // before he opens it in the next step.
  expect(sent('ebrokerage/retrieveQuotationProcedure')).toBe(0);
  await tapRow(/^Real-time quote/);
  await tapRow(/^Who waits to buy and sell/);
  await read('Sellers');
  await press('Refresh');
  await lookAtBothSizes('queue');
  await press('Back');
  // These parts are folded when the quote opens. They are opened one after the other, and the
  // figures and warrants below can be read only then.
  for (const section of ['Bull and bear contracts', 'Warrants', 'Company figures'])
    await page.getByText(section, { exact: true }).click();
  await read('Price to earnings');
  await read('Put warrants');
  await lookAtBothSizes('quote');
  await tapRow('Find warrants');
  // The link must carry the code of this share, so that he finds its warrants and not those of all
  // shares.
  expect(await dialog().getByRole('link').getAttribute('href')).toMatch(/warrants\?stockCode=00721/);
  await answer('Close');
  await tapRow(/^Harbour Ferries Bull Contract/);
  await title('Harbour Ferries Bull Contract').waitFor();
  await lookAtBothSizes('contract');
  expect(unexpected(/retrieveAnalystConsensus|retrieveStock(News|Chart)/)).toEqual([]);
});

it('finds a share without a price, and orders it from the account that holds it', async () => {
  await start({ market: 'HK', customer });
  const { books } = bank.customer(customer);
  // Skips the first account and takes the second. An order that simply fell back on the first
  // would be caught further down.
  const [, joint] = books.accounts('investment');
  // Entered straight in the books, so that neither market stops him with its agreements on the way
  // to the order.
  for (const market of ['HK', 'US']) agreementsOf(books).markets.add(market);
  await open('?link=LVQ_STOCKSERVICES_STOCKHOLDINGS');
  await press('What to show');
  await tap(page.getByRole('button', { name: joint!.name }).last());
  await press('Done');
  await tapRow(/^Northwind Energy/);
  // Without a delayed quote the page must still open under the name of the share, with a row that
  // says there are no prices yet.
  bank.trouble('ebrokerage/retrieveQuotationProcedureForDelayStock', 'bare');
  await tapRow('Price, chart and news');
  await title('Northwind Energy').waitFor();
  await row(/^No prices yet/).waitFor();
  await lookAtBothSizes('no quote');
  // Now the other kind of quote fails as well. Selling must stay possible all the same.
  bank.trouble('ebrokerage/retrieveQuotationProcedure', 'bare');
  await press('Sell');
  await title('Buy and sell').waitFor();
  // He looked at the holdings of the joint account, and that choice has to travel through the page
  // of the share into the order.
  await row(/^Account for the shares\s*Joint/).waitFor();
  await lookAtBothSizes('order without a quote');
  expect(unexpected(/ERR_/)).toEqual([]);
});

it('sees no prices before he knows where they come from', async () => {
  await start({ market: 'SG', customer, signedOn: true });
  agreementsOf(bank.customer(customer).books).knowsSource = false;
  await openShare('MQH');
  await button('See the terms').waitFor();
  // The button above has been waited for, so the page is ready and the missing chart tab is no
  // accident of timing.
  expect(await tab('1D').count()).toBe(0);
  await lookAtBothSizes('no prices');
  await press('See the terms');
  await title('Before you trade').waitFor();
  expect(complaints).toEqual([]);
});

it('is told on pages that prices come late, or why there are none', async () => {
  await start({ market: 'SG', customer });
  await open();
  // Kept in a variable because the test turns the same agreement off here and on again further
  // down, in place of a customer who reads and accepts it.
  const agreements = agreementsOf(bank.customer(customer).books);
  agreements.knowsSource = false;
  await takeWay('Look at a share');
  await row(/^No prices yet/).waitFor();
  await lookAtBothSizes('no prices on pages');
  await tapRow(/^No prices yet/);
  await title('Before you trade').waitFor();
  // Set while the page with the terms is open. On the way back the share must be asked for anew,
  // or the old refusal would still stand there.
  agreements.knowsSource = true;
  await press('Back');
  await press('Buy');
  await title('Buy and sell').waitFor();
  await tapRow(/^More about this share/);
  await title('Harbour Ferries').waitFor();
  // He came here from an order, so the page offers no second one. Opened in the usual way it has
  // the button, as the end of this way back shows.
  expect(await button('Buy').count()).toBe(0);
  await press('Back');
  await title('Buy and sell').waitFor();
  await press('Back');
  // Two steps back, first to the order and then to the page of the share from which it was begun.
  await button('Buy').waitFor();
  await tapRow(/^Delayed quote/);
  await read(/at least 15 minutes old/);
  // The late prices come from a request of their own. This makes sure that the page used it and
  // did not just show the notice.
  expect(sent('ebrokerage/retrieveQuotationProcedureForDelayStock')).toBeGreaterThan(0);
  // The delayed quote has no part for warrants, unlike the real-time one in the test above. The
  // notice has been read by then, so the page is there when they are counted.
  expect(await page.getByText('Warrants', { exact: true }).count()).toBe(0);
  expect(complaints).toEqual([]);
});
