/** An investor keeps an eye on funds. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  fill,
  heading,
  lookAtBothSizes,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

const bookmark = 'Add to a watchlist';

it('creates a watchlist, fills it, and takes it apart again', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  await takeWay('Fund watchlists');
  await heading('1 of 5 watchlists').waitFor();
  await lookAtBothSizes('watchlists');
  await press('New watchlist');
  // The list that is there already shows as "For later" in the dialog further down, so a name that
  // differs just in its capitals counts as taken.
  await fill({ Name: 'for LATER' });
  await press('Create watchlist');
  await read('You have a watchlist of this name.');
  await lookAtBothSizes('a name that is taken');
  await fill({ Name: 'Retirement' });
  await button('Create watchlist').dblclick();
  await heading('2 of 5 watchlists').waitFor();
  // The button has been clicked three times by now, once for the taken name and twice in the
  // double click, and that has made two requests.
  expect(sent('mutualFundWatchlist/create')).toBe(2);

  await tapRow(/^Retirement/);
  await read('This watchlist is empty.');
  await lookAtBothSizes('an empty watchlist');
  await tapRow('Add funds');
  await read('Best sellers');
  await lookAtBothSizes('funds to add');
  await fill({ 'Name, code or ISIN': 'fund' });
  await press('Show more funds');
  // The search for "fund" finds more than one helping. This one is waited for after the press on
  // "Show more funds".
  await read('Short-Term Bond Fund');
  await fill({ 'Name, code or ISIN': 'clean' });
  await tapRow(/Clean Energy Fund/);
  await read('It takes no new investors.');
  await lookAtBothSizes('a closed fund');
  await press('Close');
  await fill({ 'Name, code or ISIN': 'bond' });
  await tapRow(/Global Bond Fund/);
  await read('Keep an eye on this fund: add it to a watchlist.');
  await lookAtBothSizes('a fund with the hint');
  await press(bookmark);
  await dialog()
    .getByRole('button', { name: /^Retirement/ })
    .click();
  // The pressed state is awaited before the next list is touched, so that the two additions don't
  // overlap.
  await dialog()
    .getByRole('button', { name: /^Retirement/, pressed: true })
    .waitFor();
  await dialog()
    .getByRole('button', { name: /^For later/ })
    .click();
  await dialog()
    .getByRole('button', { name: /^For later/, pressed: true })
    .waitFor();
  await lookAtBothSizes('added');
  await press('Close');
  await press('Back');
  // Emptying the search field brings back what was searched before, here under "Searched last".
  await press('Clear');
  await read('Searched last');
  await press('Back');
  await read('1 in this list');
  await read('Global Bond Fund');
  await tapRow(/Returns over/);
  await tapRow('1 month');
  await lookAtBothSizes('periods');
  await press('Done');
  await lookAtBothSizes('a watchlist');

  await tapRow('Remove funds');
  // With no fund chosen there is nothing to remove, so the button stays locked until the row below
  // is tapped.
  expect(await button('Remove').isDisabled()).toBe(true);
  await tapRow('Global Bond Fund');
  await press('Remove');
  await read('Remove these funds?');
  await lookAtBothSizes('removal');
  // The search is kept to the dialog, because the page behind it has a button of the same name.
  await dialog().getByRole('button', { name: 'Remove' }).click();
  await read('This watchlist is empty.');
  await tapRow('Delete this watchlist');
  await read(/“Retirement”/);
  // This must be set before the press. The answer to the deletion gets lost on its way, so the app
  // can't tell how it ended.
  bank.trouble('mutualFundWatchlist/delete', 'lost');
  await press('Delete');
  await read("We don't know whether this went through");
  // More than one dialog can be open here, the question and the message about it. The later one is
  // taken, and its last button.
  await dialog().last().getByRole('button').last().click();
  // Back from two to one: the list is gone although no answer to the deletion came through.
  await heading('1 of 5 watchlists').waitFor();

  await tapRow(/Funds traded last/);
  await read('Global Equity Fund');
  await lookAtBothSizes('traded last');
  expect(unexpected(/ERR_|REFUSED|no answer/)).toEqual([]);
});

it('begins with a watchlist where there is none, and hears when the bank is silent', async () => {
  await start({ market: 'SG', customer: 'demo-cards' });
  // This customer has no list, so the link leads straight to the form for a first one and not to
  // an overview.
  await open('?link=LUMORA_FUNDWATCHLISTS');
  await title('Create a watchlist').waitFor();
  await fill({ Name: 'Ideas' });
  await press('Create watchlist');
  await heading('1 of 5 watchlists').waitFor();
  await tapRow('Delete watchlists');
  await title('Delete watchlists').waitFor();
  await tapRow(/^Ideas/);
  await press('Delete');
  await read('You have no watchlist yet.');
  await lookAtBothSizes('none left');
  // The complaints are looked at here because the silence set up below may cause some of its own.
  expect(complaints).toEqual([]);
  await press('Back');
  bank.trouble('mutualFundWatchlist/list', 'unheard');
  await takeWay('Fund watchlists');
  await title("We can't show your watchlists right now").waitFor();
  await page.getByRole('button', { name: 'Try again' }).click();
  // The trouble is over after one request, so the second try gets an answer. "Ideas" was deleted
  // above, which leaves him with the form for a first list again.
  await title('Create a watchlist').waitFor();
});
