/** An investor keeps an eye on shares. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  answer,
  bank,
  button,
  complaints,
  dialog,
  fill,
  lookAtBothSizes,
  open,
  page,
  pick,
  press,
  read,
  row,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

/**
 * Ticks a share among those on offer. A pattern will do, as the label of the checkbox may say more
 * than the name.
 */
const pickStock = (name: RegExp) => tap(page.getByRole('checkbox', { name }));

it('looks at his watchlists, begins another, and deletes one', async () => {
  await start({ market: 'HK', customer: 'demo-wealth' });
  await open();
  await takeWay('Stock watchlists');
  await read('Harbour Ferries');
  await pick(/^Watchlist/, 'Power');
  await read('Northwind Energy');
  await lookAtBothSizes('watchlist');
  await pick(/^Watchlist/, 'Harbour');
  await press('Singapore');
  // The list shrinks a moment after the market is chosen, and `count()` doesn't wait, so it is
  // polled until the share from elsewhere is gone.
  await expect.poll(() => row(/Harbour Ferries/).count()).toBe(0);
  await lookAtBothSizes('one market');
  await tapRow(/Merlin Quay Hotels/);
  await read('Sellers want');
  await lookAtBothSizes('a share');
  await press('Buy');
  await title('Your order').waitFor();
  await press('Back');
  // Going back from the order leads to the watchlist and not to the share, so the share has to be
  // opened again.
  await tapRow(/Merlin Quay Hotels/);
  await tapRow(/^On your watchlists/);
  await press('Add to “Power”');
  // The button changes from 'Add to' to 'Remove from' once the share is on the list, so waiting
  // for it shows that the change has gone through.
  await button('Remove from “Power”').waitFor();
  await lookAtBothSizes('lists for a share');
  await press('Back');

  await press('Manage watchlists');
  await read('Shares: 4');
  await lookAtBothSizes('manage');
  await press('New watchlist');
  // He already has 'Harbour', and capitals make no difference: 'harbour' counts as the same name
  // and is stopped before he chooses any shares.
  await fill({ Name: 'harbour' });
  await press('Choose shares');
  await read('You have a watchlist of this name.');
  await lookAtBothSizes('a name that is taken');
  await fill({ Name: 'Dividends' });
  await press('Choose shares');
  await read('Most traded today');
  await pickStock(/Harbour Ferries/);
  await press('Singapore');
  await fill({ 'Name or code of a share': 'divid' });
  await pickStock(/Singapore Dividend ETF/);
  await lookAtBothSizes('shares to add');
  bank.trouble('ebrokerage/updateWatchLists', new Refusal('BUSY', ''));
  // The 2 shows that the first choice has outlived both the change of market and the search. After
  // the refusal, both shares must still be chosen.
  await press('Done (2)');
  await read(/We couldn't save your watchlist/);
  await button('Done (2)').dblclick();
  await title('Stock watchlists').waitFor();
  await row(/^Watchlist Dividends/).waitFor();
  await read('Singapore Dividend ETF');
  // One refused attempt and one for the whole double click make 2; a watchlist saved twice would
  // make 3.
  expect(sent('ebrokerage/updateWatchLists')).toBe(2);

  await press('Add shares');
  await press('United States');
  await pickStock(/Juniper Coffee/);
  // Counts what is being added now, not what the watchlist holds: it has two shares already, and
  // the button still says 1.
  await press('Done (1)');
  await read('Juniper Coffee');
  await press('Manage watchlists');
  await press('Delete “Dividends”');
  await lookAtBothSizes('deletion');
  await answer('Delete');
  await expect.poll(() => button('Delete “Dividends”').count()).toBe(0);
  expect(unexpected(/BUSY|REFUSED/)).toEqual([]);
});

it('does the same on pages, where he also sorts, searches and renames them', async () => {
  await start({ market: 'SG', customer: 'demo-wealth' });
  await open();
  // Here, the pages are where watchlists begin.
  await takeWay('Stock watchlists');
  await press('Manage watchlists');
  // This first press leads just to the list of his watchlists; the second, on that page, begins a
  // new one.
  await press('New watchlist');
  await read('Watchlists: 2');
  await lookAtBothSizes('watchlists on pages');
  await press('New watchlist');
  await read('Add the first share.');
  await fill({ Name: 'power' });
  await tapRow('Add shares');
  await read('Top shares by');
  await tapRow(/Merlin Quay Hotels/);
  await fill({ 'Name or code of a share': 'juni' });
  await tapRow(/Juniper Coffee/);
  await lookAtBothSizes('shares to add on pages');
  await press('Done');
  await lookAtBothSizes('new watchlist on pages');
  // On pages, the name is checked at the very end, when shares have been added. They must survive
  // the correction, as he doesn't choose them again.
  await press('Create watchlist');
  await read('You have a watchlist of this name.');
  await fill({ Name: 'Travel' });
  await press('Create watchlist');
  await title('Your watchlist is ready').waitFor();
  await lookAtBothSizes('created');
  await press('Done');
  await read('Watchlists: 3');

  await tapRow(/^Power/);
  await read('Shares: 3');
  await tapRow(/^Sort by/);
  await tapRow('Name');
  await lookAtBothSizes('a watchlist on pages');
  await fill({ 'Search this list': 'sun' });
  await expect.poll(() => row(/Northwind/).count()).toBe(0);
  await tapRow(/Sunfield Panels/);
  await title('Sunfield Panels').waitFor();
  await tapRow('On your watchlists');
  // It is the bank that says the list is full. The same tap works after 'Cancel', so the app must
  // not remember the refusal.
  bank.trouble('ebrokerage/updateStockWatchList', new Refusal('LIST_FULL', ''));
  await tap(dialog().getByRole('button', { name: /^Travel/ }));
  await title('This watchlist is full').waitFor();
  await lookAtBothSizes('full');
  await press('Cancel');
  await tap(dialog().getByRole('button', { name: /^Travel/ }));
  // Waits for the button to be marked as pressed, which tells that the share is now on 'Travel'.
  await dialog()
    .getByRole('button', { name: /^Travel/, pressed: true })
    .waitFor();
  await lookAtBothSizes('lists for a share on pages');
  await press('Close');
  await press('Back');

  await press('Change this watchlist');
  await lookAtBothSizes('options');
  await tapRow('Rename watchlist');
  await fill({ Name: 'Energy' });
  await press('Rename');
  await title('Energy').waitFor();
  await press('Change this watchlist');
  await tapRow('Remove shares');
  await tapRow(/Clean Power ETF/);
  await lookAtBothSizes('shares to remove');
  await press('Remove');
  // The watchlist held 3 shares, and one has been taken off: 3 - 1 = 2.
  await read('Shares: 2');
  await press('Change this watchlist');
  await tapRow('Delete watchlist');
  await title('Delete "Energy"').waitFor();
  // The bank deletes the watchlist, but its answer is lost, so the app can't tell how it ended.
  // The list settles it: 3 - 1 = 2 are left.
  bank.trouble('ebrokerage/updateWatchLists', 'lost');
  await press('Delete');
  await read("We don't know whether this went through");
  // More than one dialog may be open here, so it takes the last button of the last one.
  await dialog().last().getByRole('button').last().click();
  await read('Watchlists: 2');
  expect(unexpected(/ERR_|LIST_FULL|no answer/)).toEqual([]);
});

it('helps those who have no watchlist yet, also when the bank is silent', async () => {
  await start({ market: 'HK', customer: 'demo-cards' });
  await open('?link=WATCHLIST');
  await press('Get started');
  await title('New watchlist').waitFor();
  await press('Back');
  await read(/You have no watchlist yet/);
  await lookAtBothSizes('none');
  // Checked before the next trouble is set, because that one brings complaints of its own.
  expect(complaints).toEqual([]);
  bank.trouble('ebrokerage/getWatchLists', 'unheard');
  await open('?link=LUMORA_STOCKWATCHLISTS');
  await title("We can't show your watchlists right now").waitFor();
  await press('Try again');
  await read('Watchlists: 0');
  await lookAtBothSizes('none on pages');
});
