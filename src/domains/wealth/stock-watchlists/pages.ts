/*
 * Describes the watchlist pages and sheets as data for the builders: what shows, under which
 * condition, and where each outcome of a call leads. The landing page loads the lists and opens
 * one of them; from there come sorting, editing, renaming, deleting and adding shares. No page
 * hands a list to the next: the `StockWatchlist` provider knows which one is open, so a list has
 * to be opened before the pages about it can be entered. A second way in starts from a share and
 * switches it on or off in each list. Outcomes are matched by key, so the keys in a `call` have to
 * be those that the provider's method yields.
 */
import {
  asSheet,
  back,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { headerText } from '../shared/stock-label';
import { pricesClosed, shown, sorted, taps } from './page-tags';
import { text } from './texts';

const lists = provider('StockWatchlist');
/**
 * Starts what ends in a new list or in added shares; the pages for that stand in a module of their
 * own and are reached by name.
 */
const addition = provider('StockAddition');
const start = open('LVQ_STOCKSERVICES_WATCHLISTS');
/**
 * The entry condition of the pages that work on the open list, with the landing page as the place
 * to go when none is open, as after a direct visit.
 */
const isOpen = onlyIf(lists.isOpen, start);
const ownList = open('lvq-pg-stock-watchlist');
/**
 * One sheet for refusals from several calls: opening, removing shares, deleting, toggling a share
 * and opening a full list.
 */
const failed = open('lvq-pg-stock-watchlist-failed');
const editing = open('lvq-pg-stock-watchlist-editing');
/**
 * Shared by the landing page and the choice of lists for a share, so both ways of starting a list
 * end on the same page.
 */
const newList = { then: open('lvq-pg-stock-watchlist-new') } as const;

/**
 * Enters once the lists are loaded, and opens the unavailable page on an error. Being shown again
 * calls `refresh`, while the icon and a pull down call `renew`, the customer's own request for new
 * data. Having no lists is not an error: the page still enters and shows the headline under
 * `hasNone`, and the footer still offers to start a list.
 */
export const landing = menuPage({
  title: text.Hdr_WatchList_Header,
  tag: lists.landingTag,
  entry: call(lists.loadWESLWatchlist, {
    watchlists: enter,
    error: open('lvq-pg-stock-watchlist-unavailable'),
  }),
  action: { icon: 'c-refresh', label: headerText.Lbl_A11Y_Refresh_Button, onTap: tell(lists.renew) },
  rows: [
    note(lists.listCount),
    headline('c-watchlist', text.Txt_WatchList_NoWatchList_Title, text.Txt_WatchList_NoWatchList_Desc, {
      when: lists.hasNone,
    }),
    ways(lists.fetchWatchlist, call(lists.openList, { opened: ownList, refused: failed })),
  ],
  footer: [
    text.Btn_WatchList_NewWatchList,
    tagged(taps.newList, tell(addition.getCreateNewWatchlistStatus, newList)),
  ],
  onShown: tell(lists.refresh),
  onPullDown: tell(lists.renew),
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
export const notChanged = errorSheet({ title: text.Hdr_Failed });

// One of them

export const list = menuPage({
  titleFrom: lists.listName,
  tag: shown.prices,
  entry: isOpen,
  onShown: tell(lists.refresh),
  onPullDown: tell(lists.renew),
  onBack: tagged(pricesClosed, back),
  action: {
    icon: 'c-edit',
    label: text.Btn_WatchList_Manage,
    onTap: open('lvq-pg-stock-watchlist-options'),
  },
  rows: [
    note(lists.stockCount, { when: lists.hasStocks }),
    block('v2-search-bar', {
      from: lists.search,
      when: lists.hasStocks,
      set: { placeholder: text.Lbl_WL_Search },
      on: { valueChanged: tell(lists.searchFor) },
    }),
    choice(text.Lbl_WL_Sort, lists.orderName, open('lvq-pg-stock-watchlist-order'), {
      when: lists.hasStocks,
    }),
    button(headerText.Lbl_A11Y_Refresh_Button, tell(lists.renew), { look: 'link', when: lists.hasStocks }),
    paragraph(text.Txt_WL_NoPrices, { when: lists.hidesPrices }),
    headline(text.Lbl_WatchList_Empty_Icon, text.Lbl_WatchList_Empty_Title, text.Lbl_WatchList_Empty_Desc, {
      when: lists.isEmpty,
    }),
    emptyList(text.Txt_ManualSearch_Noresults_Title, { when: lists.showsNone }),
    ways(lists.rows, call(lists.openStock, { details: open('LVQ_STOCKSERVICES_STOCKDETAIL') })),
  ],
  note: `${text.Txt_StockDetails_watchlist_Disclaimer} ${text.Txt_StockDetails_watchlist_Disclaimer1}`,
  footer: [
    text.Btn_WatchList_Add_Stocks,
    tagged(taps.addStocks, tell(addition.startAdding, { then: open('lvq-pg-stock-watchlist-addition') })),
  ],
});

/**
 * A pick is reported, then handed to `chooseOrder`, and the sheet closes after that. The list page
 * shows the chosen order through `orderName`.
 */
export const order = pickerSheet({
  title: text.Lbl_WL_Sort,
  entry: isOpen,
  options: lists.sortOrders,
  onPick: tagged(sorted, tell(lists.chooseOrder, { then: close() })),
});

// Changing it

export const options = sheet({
  title: text.Btn_WatchList_Manage,
  entry: isOpen,
  blocks: [
    way(text.Lbl_WL_Edit_Symbols, tagged(taps.editStocks, tell(lists.startEditing, { then: editing })), {
      icon: 'c-edit',
      when: lists.hasStocks,
    }),
    way(
      text.Lbl_WL_Edit_Rename,
      tagged(
        taps.renameList,
        tell(lists.initTQNWatchlistRename, { then: replace('lvq-pg-stock-watchlist-name') }),
      ),
      { icon: 'c-bookmark' },
    ),
    way(text.Lbl_WL_Edit_Delete, tagged(taps.deleteList, replace('lvq-pg-stock-watchlist-deletion')), {
      icon: 'c-delete',
    }),
  ],
});

/**
 * Marks are kept in the provider: a tap on a row or on select all changes them there, and
 * `hasMarked` enables the button. After an unknown outcome the customer goes to the landing page
 * and not back to the list, as it is not settled what the list now holds.
 */
export const editStocks = page({
  title: text.Lbl_WL_Edit_Symbols,
  tag: shown.editing,
  entry: isOpen,
  action: { text: text.Lbl_WL_EditSymbol_Select_all, onTap: tell(lists.markAll) },
  blocks: [
    block('v2-option-picker', {
      from: into('options', lists.getWatchListEditSymbolsStockList),
      on: { itemClicked: tell(lists.mark) },
    }),
  ],
  footer: [
    button(
      text.Btn_WL_Edit_Delete,
      tagged(
        taps.removeStocks,
        call(lists.removeMarked, { removed: ownList, refused: failed, unknown: start }),
      ),
      { enabled: lists.hasMarked },
    ),
  ],
});

/**
 * A refused name stays on this form so that it can be corrected, where other refusals open the
 * failure sheet. The button is enabled through `hasNewName`, which the provider derives as the
 * customer types into `typeName`.
 */
export const newName = asSheet(
  formPage({
    title: text.Lbl_WL_Edit_Rename,
    entry: isOpen,
    fields: [field(text.Lbl_WL_Name, lists.nameField, tell(lists.typeName))],
    submit: [
      text.Btn_WL_Rename,
      tagged(taps.confirmName, call(lists.rename, { renamed: ownList, refused: stay, unknown: start })),
      { enabled: lists.hasNewName },
    ],
  }),
);

/**
 * Takes the place of the options sheet by `replace`, and on refusal gives its own place to the
 * failure sheet in the same way, so that sheets do not pile up. Both a deletion and an unknown
 * outcome lead to the landing page, since the list may no longer be there to return to.
 */
export const deletion = confirmSheet({
  titleFrom: lists.getCreateConfirmInfo,
  tag: shown.deletion,
  entry: isOpen,
  intro: text.Txt_WatchList_DeleteWatchList_Info,
  confirm: [
    text.Btn_WatchList_DeleteWatchList_Yes,
    tagged(
      taps.confirmDeletion,
      call(lists.deleteWatchlistTQN, {
        deleted: start,
        refused: replace('lvq-pg-stock-watchlist-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_WatchList_DeleteWatchList_Cancel, close()],
});

// Lists for a share

const newListForStock = tell(addition.beginWithStock, newList);

/** Opened with a share's `stockCode` and `stockName`. */
export const listChoice = sheet({
  title: text.Hdr_WatchList_AddToWatchList,
  entry: call(lists.getWatchListSearchAPITQN, {
    success: enter,
    norecord: newListForStock,
    start,
    refused: failed,
  }),
  blocks: [
    note(text.Txt_WL_Toggle),
    block('v2-option-picker', {
      from: into('options', lists.listsForStock),
      on: {
        itemClicked: tagged(
          lists.addRemoveTag,
          call(lists.toggleStock, {
            changed: stay,
            full: open('lvq-pg-stock-watchlist-full'),
            refused: failed,
            unknown: close(),
          }),
        ),
      },
    }),
  ],
  footer: [button(text.Btn_WatchList_NewWatchList, newListForStock, { look: 'secondary' })],
});

/**
 * Reached when `toggleStock` answers `full`, and entered under `isFull`, as it makes no sense
 * without a full list. Confirming leads to the editing page, which itself needs an open list;
 * `openFull` therefore has to make the full list the open one before it answers `opened`.
 */
export const full = confirmSheet({
  title: text.Hdr_WL_Full,
  entry: onlyIf(lists.isFull, start),
  intro: text.Err_LIST_FULL,
  confirm: [
    text.Lbl_WL_Edit_Symbols,
    tagged(taps.editFull, call(lists.openFull, { opened: editing, refused: failed })),
  ],
});
