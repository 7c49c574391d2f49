/** What the bank's analytics hear of those who keep an eye on shares. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, milestone, pageView } from '#lumora/builders';
import { text } from './texts';

const services = 'MobileApp|Lumora|Stock Services|Watchlists';
const category = { pagecat: 'wesl account services', flow_name: 'eBrokerage' } as const;

const view = (name: string): SiteCatalystData => pageView(`${services}|${name}`, category);

export const shown = {
  none: view('Start Creating Watchlists'),
  existing: view('Existing Watchlists'),
  editing: view('Edit Watchlists|Stocks'),
  deletion: view('Edit Watchlists|Sure Delete'),
  addition: view('New Watchlists|Add Stocks'),
  creation: view('Review & Confirm'),
} as const;

const watchlist = { pageCategory: 'watchlist' } as const;
const custom = 'watchlist:custom watchlist';

const tap = (page: string, label: string): SiteCatalystData =>
  milestone(page, ['interaction', 'click', label], watchlist);

const onEdit = (page: string, label: string): SiteCatalystData =>
  tap(`app:trading:${custom}:${page}`, `${custom}:${page}:${label}`);

export const taps = {
  newList: click(`${services}|New Watchlists`, 'New Watchlists', category),
  nameLeft: click(`${services}|New Watchlists`, 'Watchlists:Watchlist Name Edit', category),
  cancelCreation: click(`${services}|New Watchlists`, `New Watchlists:${text.Btn_WL_Cancel}`, category),
  addStocks: tap(`pb:app:trading:${custom}`, `${custom}:add symbol CTA`),
  editStocks: onEdit('edit list', text.Lbl_WL_Edit_Symbols),
  renameList: onEdit('edit list', text.Lbl_WL_Edit_Rename),
  deleteList: onEdit('edit list', text.Lbl_WL_Edit_Delete),
  confirmDeletion: onEdit('edit list', text.Btn_WatchList_DeleteWatchList_Yes),
  removeStocks: onEdit('edit symbols', 'delete CTA'),
  confirmName: onEdit('edit watchlist name', text.Btn_WL_Rename),
  editFull: tap(
    `pb:app:trading:${custom}:add symbols:watchlist full popup`,
    `${custom}:add symbols:watchlist full popup:edit symbols`,
  ),
} as const;

export const sorted = (isDefault: boolean): SiteCatalystData =>
  pageView(`pb:app:trading:watchlist:${isDefault ? 'default' : 'custom'} watchlist:sort`, watchlist);

export const stockToggled = (isOn: boolean): SiteCatalystData =>
  tap('pb:app:trading:watchlist list', `watchlist list:${isOn ? 'remove' : 'add'}`);

const refusal = (page: string, type: string, words: string) =>
  ({
    ...watchlist,
    pageEvent: page,
    productFamily: 'investment',
    ...{ errorType: type, errorMessage: words, errorNumber: '' },
    ...{ eventCategory: 'error', eventAction: type, eventLabel: words },
  }) as const;

const limit = 'app:trading:Watchlist limit:error';
export const limitReached: SiteCatalystData = {
  overwriteData: { pageName: limit, ...refusal(limit, text.Err_WL_Limit_Title, text.Err_WL_Limit_Desc) },
};

export const nameRefused = (words: string | undefined): SiteCatalystData | undefined =>
  words === undefined
    ? undefined
    : { overwriteData: refusal('app:trading:watchlist:new watchlist:error', 'invalid name error', words) };

/** To a list that he had, or to a new one. */
export const stocksAdded = (isForOpenList: boolean): SiteCatalystData => ({
  overwriteData: {
    pageName: `post-login:lumora:stock services:watchlists:${isForOpenList ? 'details:add stocks' : 'new watchlist'}`,
    pageCategory: 'post-login service page',
    ...{ eventCategory: 'interaction', eventAction: 'click', eventLabel: 'add stocks - success' },
    ...{ productFamily: 'investment', productType: 'stocks' },
  },
});
