/** Customers look up what a share costs, how its price has gone, and what is told of it. */
import { afterEach, expect, it } from 'vitest';
import {
  bank,
  button,
  choose,
  complaints,
  field,
  look,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  row,
  start,
  tab,
  takeWay,
  tap,
  title,
  turnTo,
  type,
} from '../support/journey';

// Runs after both tests, so the refusals that they set up themselves must leave nothing in
// complaints either.
afterEach(() => expect(complaints).toEqual([]));

const stock = 'Name or code of a share';

it('finds a share and shows its price, chart and news', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Quick quote');
  await title('Quick Quote').waitFor();
  await choose('Market', 'Hong Kong');
  await type({ [stock]: 'harbour' });
  await row(/Harbour Ferries Call/).waitFor();
  // Enter with several matches leads to a list to choose from. With a single match, as for the
  // toys further down, it goes straight to the quote.
  await field(stock).press('Enter');
  await read(/Several shares fit/);
  await look('shares that fit');
  await tap(row(/00721/));
  await title('Harbour Ferries').waitFor();
  await lookAtBothSizes('a quote');
  // Set before the tab is opened, so that the first request for the chart meets it. The retry must
  // then bring the picture.
  bank.trouble('ebrkretrivechart', 'refusal');
  await turnTo('Chart');
  await read('We cannot do this for you at present.');
  await press('Try again');
  await page.getByRole('img', { name: /to HKD.38,60 today/ }).waitFor();
  await turnTo('1 year');
  // Waits until the tab counts as selected, so that the picture below is taken with the year
  // chosen.
  await page.getByRole('tab', { name: '1 year', selected: true }).waitFor();
  await look('a chart');
  await turnTo('News');
  await press('Show more');
  await tap(row(/settles with its suppliers/));
  await read(/next three years/);
  await look('a story');
  await press('Back');
  await tab('News').waitFor();
  await turnTo('Details');
  await press('Buy');
  await title('Trade Now').waitFor();
  await press('Back');
  await title('Harbour Ferries').waitFor();

  // Here the way to try again is Refresh itself, so it is pressed a second time after the message.
  bank.trouble('ebrkQuoteListrefresh', 'refusal');
  await press('Refresh');
  await read('We cannot do this for you at present.');
  await press('Refresh');
  await press('Back');

  // Emptied first, so that nothing of the former search is left in the field.
  await field(stock).clear();
  await type({ [stock]: 'lantern' });
  await row(/Lantern Bay Toys/).waitFor();
  await field(stock).press('Enter');
  await title('Lantern Bay Toys').waitFor();
  await press('Back');
  await field(stock).clear();
  await type({ [stock]: 'ABCD' });
  await press('Show the quote');
  await read(/has this code/);
  // Another market starts afresh: the code that was typed and the message about it must both be
  // gone.
  await choose('Market', 'United States');
  expect(await field(stock).inputValue()).toBe('');
  expect(await page.getByText(/has this code/).isVisible()).toBe(false);
});

it('tells the news of a market by category', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Market news');
  await choose('Market', 'Hong Kong');
  await row(/Harbour Ferries/)
    .first()
    .waitFor();
  // Set once the news of Hong Kong is there, so that the change of market meets the refusal.
  bank.trouble('ebrkMarketNews', 'refusal');
  await choose('Market', 'United States');
  await button('Try again').waitFor();
  // News of the former market must not stay under the new one's name. A count doesn't wait, hence
  // the wait for the button before it.
  expect(await row(/Harbour Ferries/).count()).toBe(0);
  await press('Try again');
  await row(/Juniper Coffee/)
    .first()
    .waitFor();
  await choose('About', 'Economy');
  await tap(row(/More people at work: United States/));
  await read(/Hotels and restaurants/);
  await press('Back');
  await look('news of a market');
});
