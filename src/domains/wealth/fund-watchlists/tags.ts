/** What the bank's analytics hear of watchlists. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, pageView } from '#lumora/builders';
import type { FundRow } from '../shared/fund-records';
import {
  bookmarkText,
  creationText,
  dashboardText,
  deletionText,
  fullText,
  listPageText,
  removalText,
  tradedText,
} from './texts';

/**
 * Root of the page paths in these tags. Levels are joined by a vertical bar, so a change here
 * moves every path built on it.
 */
const funds = 'MobileApp|Lumora|Wealth Management|Mutual Funds';
const custom = `${funds}|Watchlist|Customized Watchlist`;
const lastTraded = `${funds}|Existing Watchlist|Default Watchlist`;

/**
 * The page goes in three times: as the first argument of click, as pageName and as action.
 * evarPageName is passed as an explicit undefined, a key that onField leaves out altogether.
 */
const onPage = (page: string, label: string): SiteCatalystData =>
  click(page, label, { evarPageName: undefined, pageName: page, action: page });

/**
 * What the caller adds is spread last, so a key named action in it would replace the page.
 */
const onField = (page: string, label: string, more?: Readonly<Record<string, string>>): SiteCatalystData =>
  click(page, label, { action: page, ...more });

const shown = (name: string): SiteCatalystData => pageView(`${funds}|${name}`, { flow_name: 'Mutual Funds' });

/**
 * Without lists the page view ends in No Watchlist; with lists it has the same path as the taps on
 * Existing Watchlist below.
 */
export const dashboardShown = (hasLists: boolean): SiteCatalystData =>
  shown(hasLists ? 'Existing Watchlist' : 'No Watchlist');
export const creationShown = shown('Create New Watchlist');

/**
 * Built once, when the module loads, since nothing in it depends on the customer. Most labels end
 * in the text of a button, so a new wording in the texts also changes what is reported. The paths
 * have to agree with those of the page views: Create New Watchlist stands both here and in
 * creationShown.
 */
export const taps = {
  newList: onPage(`${funds}|Existing Watchlist`, dashboardText.Btn_MFWatchlist_NewWatchlist),
  deleteLists: onPage(`${funds}|Existing Watchlist`, dashboardText.Btn_MFWatchlist_Delete),
  lastTraded: onPage(
    `${funds}|Existing Watchlist`,
    `Default Watchlist:${tradedText.Lbl_MFWatchlist_LastTraded}`,
  ),
  create: onPage(`${funds}|Create New Watchlist`, creationText.Btn_MFWatchlist_CreateWatchlist),
  cancelCreation: onPage(`${funds}|Create New Watchlist`, creationText.Btn_MFWatchlist_Cancel),
  addFunds: onPage(custom, `Customized Watchlist:${listPageText.Btn_MFWatchlist_AddFund}`),
  removeFunds: onPage(custom, `Customized Watchlist:${listPageText.Btn_MFWatchlist_RemoveFunds}`),
  changePeriod: onPage(custom, `Customized Watchlist:${listPageText.Btn_MFWatchlist_ChangePeriod}`),
  deleteList: onPage(custom, `Customized Watchlist:${listPageText.Btn_MFWatchlist_DeleteList}`),
  cancelRemoval: onPage(`${custom}|Are You Sure Want to Remove`, removalText.Btn_MFWatchlist_Cancel),
  confirmRemoval: onPage(`${custom}|Are You Sure Want to Remove`, removalText.Btn_MFWatchlist_DeleteFund),
  chooseDeletion: onPage(`${funds}|Watchlist|Delete Watchlist`, deletionText.Btn_MFWatchlist_Remove),
  newListForFund: onPage(`${funds}|Fund Details|Add Fund`, `Add Fund:${bookmarkText.Lbl_New_Watchlist}`),
  cancelFull: onPage(`${funds}|Watchlist is Full`, fullText.Btn_MFWatchlist_Cancel),
  editFull: onPage(`${funds}|Watchlist is Full`, fullText.Btn_MFWatchlist_EditWatchlist),
} as const;

/** Of the list that is open, or of another. */
export const deletionAnswered = (isOpen: boolean, button: string): SiteCatalystData =>
  onPage(`${isOpen ? custom : `${funds}|Watchlist`}|Are You Sure Want to Delete`, button);

/**
 * The tap happens on the page that has the lists, so it counts for Existing Watchlist and not for
 * the list that opens. A list called Growth gives the label Customize Watchlist:Growth.
 */
export const listOpened = (name: string): SiteCatalystData =>
  onPage(`${funds}|Existing Watchlist`, `Customize Watchlist:${name}`);

export const fundToggled = (button: string): SiteCatalystData =>
  onPage(`${funds}|Fund Details|Add Fund`, `Add Fund:${button}`);

/**
 * Each fund adds its code, a colon, its name and a blank, the last one too: A1 Alpha and B2 Beta
 * give "Remove from Watchlist:A1:Alpha B2:Beta ". With nothing marked only the prefix is left.
 */
export const fundsMarked = (marked: readonly FundRow[]): SiteCatalystData =>
  onPage(
    `${custom}|Remove Funds`,
    `Remove from Watchlist:${marked.map(({ fundCode, fundName }) => `${fundCode}:${fundName} `).join('')}`,
  );

/** Of a list of the customer's own, or of the funds that he has traded last. */
export const sorted = (isOwn: boolean, order: string): SiteCatalystData =>
  isOwn
    ? onField(custom, `Customized Watchlist:${order}`)
    : onField(lastTraded, `Default Watchlist:${order}`);

/**
 * For an own list the choice counts on a page of its own below the list, and the label closes with
 * Done: 1Y gives Change Period:1Y:Done. For the funds traded last it stays on the page of the
 * list, as Default Watchlist:1Y.
 */
export const periodChosen = (isOwn: boolean, period: string): SiteCatalystData =>
  isOwn
    ? onField(`${custom}|Change Period`, `Change Period:${period}:Done`)
    : onField(lastTraded, `Default Watchlist:${period}`);

/**
 * The words travel in a field of their own, so the label stays the same for every search.
 * Additional fields have to be strings, hence the conversion of the number.
 */
export const listSearched = (isOwn: boolean, words: string): SiteCatalystData =>
  isOwn
    ? onField(custom, 'Customized Watchlist:Search Bar', { internal_search_term: words })
    : onField(lastTraded, 'Default Watchlist:Search Bar', {
        internal_search_term: words,
        internal_search_count: String(words.length),
      });

const addition = `${funds}|Add Funds to Watchlist`;

export const fundsSearched = (words: string): SiteCatalystData =>
  onField(addition, 'Add Fund:Search Bar', { internal_search_term: words });

/**
 * Blanks at the end of the name are cut off, those at its start stay: "Alpha  " gives Add
 * Fund:Alpha.
 */
export const bestSellerOpened = (fundName: string): SiteCatalystData =>
  onField(addition, `Add Fund:${fundName.trimEnd()}`);
