/** What the bank's analytics hear of those who keep an eye on shares. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { milestone, pageView } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import { text } from './texts';

/**
 * Read off the parameter of `siteSection`, so a misspelt section name fails to compile and no
 * second list of names has to be kept.
 */
type Section = Parameters<typeof siteSection>[0];

/**
 * The depths choose which levels of the section go into the tag, in the order given:
 * `view('Edit_watchlists', 2, 3, 4)` passes on levels 2, 3 and 4.
 */
const view = (name: Section, ...depths: readonly (2 | 3 | 4)[]): SiteCatalystData => {
  const section = siteSection(name);
  // `level` goes to `map` as a bare function, so it must work without `this`; `map` also hands it
  // the index and the array after the depth.
  return section.shown(depths.map(section.level));
};

export const shown = {
  none: view('Start_creating_watchlists', 2, 3),
  existing: view('Existing_watchlists', 2, 3),
  prices: view('Retrieve_value', 2, 3),
  editing: view('Edit_watchlists', 2, 3, 4),
  deletion: view('Sure_delete', 2, 3, 4),
  addition: view('Add_stocks', 2, 3, 4),
  picked: view('Added_stocks_overlay', 2, 3, 4),
  creation: view('Review_confirm', 2, 3),
} as const;

const prices = siteSection('Retrieve_value');
/**
 * The label is the text of level 3 with `:Down Chevron` behind it. The page of a single list sends
 * this on the way back.
 */
export const pricesClosed = prices.tapped(
  [prices.level(2), prices.level(3)],
  `${prices.level(3)}:Down Chevron`,
);

const newList = siteSection('New_watchlists');
/**
 * Keeps the same two levels for the taps around a new list, so that they differ in their label
 * alone.
 */
const onNewList = (label: string): SiteCatalystData =>
  newList.tapped([newList.level(2), newList.level(3)], label);

const watchlist = { pageCategory: 'watchlist' } as const;
const custom = 'watchlist:custom watchlist';

const tap = (page: string, label: string): SiteCatalystData =>
  milestone(page, ['interaction', 'click', label], watchlist);

/**
 * Builds page and label from the same words: `onEdit('edit symbols', 'delete CTA')` gives the page
 * `app:trading:watchlist:custom watchlist:edit symbols` and the label `watchlist:custom
 * watchlist:edit symbols:delete CTA`.
 */
const onEdit = (page: string, label: string): SiteCatalystData =>
  tap(`app:trading:${custom}:${page}`, `${custom}:${page}:${label}`);

/** He adds shares to a list that he had, or to a new one. */
const adding = (isForOpenList: boolean, eventLabel: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `post-login:lumora:stock services:watchlists:${isForOpenList ? 'details:add stocks' : 'new watchlist'}`,
    pageCategory: 'post-login service page',
    eventCategory: 'interaction',
    eventAction: 'click',
    eventLabel,
    productFamily: 'investment',
    productType: 'stocks',
  },
});

/**
 * With `true` the page name ends in `details:add stocks`, with `false` in `new watchlist`; the
 * rest of the tag is the same.
 */
export const stocksAdded = (isForOpenList: boolean): SiteCatalystData =>
  adding(isForOpenList, 'add stocks - success');

/**
 * Built once, when the module loads. Labels taken from `text` follow the wording on the buttons,
 * so a changed text changes what is reported too.
 */
export const taps = {
  newList: onNewList(newList.level(3)),
  nameLeft: onNewList(`${newList.level(2)}:Watchlist Name Edit`),
  cancelCreation: onNewList(`${newList.level(3)}:${text.Btn_WatchList_CreateWatchListsCancel}`),
  addStocks: adding(true, 'add stocks'),
  addToNewList: adding(false, 'add stocks'),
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

export const sorted = pageView(`pb:app:trading:${custom}:sort`, watchlist);

/**
 * `isOn` is how the share stood before the tap: a share that is on the list reports `remove`, one
 * that is not reports `add`.
 */
export const stockToggled = (isOn: boolean): SiteCatalystData =>
  tap('pb:app:trading:watchlist list', `watchlist list:${isOn ? 'remove' : 'add'}`);

/**
 * Type and words each go out twice, once in the error fields and once in the event fields, and
 * must agree in both.
 */
const refusal = (page: string, type: string, words: string) =>
  ({
    ...watchlist,
    pageEvent: page,
    productFamily: 'investment',
    errorType: type,
    errorMessage: words,
    errorNumber: '',
    eventCategory: 'error',
    eventAction: type,
    eventLabel: words,
  }) as const;

const limit = 'app:trading:Watchlist limit:error';
/**
 * The spread brings no `pageName` of its own, so the one set before it stays. The same string
 * serves as `pageEvent`.
 */
export const limitReached: SiteCatalystData = {
  overwriteData: { pageName: limit, ...refusal(limit, text.Err_WL_Limit_Title, text.Err_WL_Limit_Desc) },
};

/**
 * Without words there is no error to report and the result is `undefined`, so a message that may
 * be absent can be passed in directly.
 */
export const nameRefused = (words: string | undefined): SiteCatalystData | undefined =>
  words === undefined
    ? undefined
    : { overwriteData: refusal('app:trading:watchlist:new watchlist:error', 'invalid name error', words) };
