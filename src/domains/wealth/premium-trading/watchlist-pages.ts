/** The shares on which premium clients keep an eye. */
import {
  asSheet,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  more,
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
  way,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { additionText, newWatchlistText, searchText, watchlistsText as text, watchlistText } from './texts';

const lists = provider('TqnWatchlist');
const agreements = provider('TqnAgreement');
const ordering = provider('TqnTrade');
const start = open('lvq-pg-tqn-watchlists');
const trade = open('lvq-pg-tqn-tradenow');
const failed = open('lvq-pg-tqn-error');
const ownList = open('lvq-pg-tqn-watchlist');
const isOpen = onlyIf(lists.isOpen, start);
const opened = { own: ownList, lastTraded: open('lvq-pg-tqn-last-traded'), failed } as const;
const newList = call(lists.getCreateNewWatchlistStatus, {
  ready: open('lvq-pg-tqn-watchlist-new'),
  limit: open('lvq-pg-tqn-watchlist-limit'),
});

const unavailable = open('lvq-pg-tqn-unavailable');
const editSymbols = call(lists.startEditing, {
  shown: replace('lvq-pg-tqn-watchlist-symbols'),
  failed,
});

export const landing = menuPage({
  title: text.Hdr_WL_Watchlists,
  entry: call(agreements.initWatchlists, {
    ready: call(lists.loadAndRefreshWatchlists, { shown: enter, failed: unavailable, error: unavailable }),
    onlineTrading: open('lvq-pg-tqn-consent-220'),
    marketData: open('lvq-pg-tqn-consent-230'),
    notReleased: unavailable,
    failed: unavailable,
    error: unavailable,
  }),
  rows: [
    headline(text.Lbl_Watchlist_Icon, text.Txt_WL_LTS_EmptyTitle, text.Txt_WL_LTS_EmptyDesc, {
      when: lists.hasNone,
    }),
    button(text.Btn_WL_LTS_Tradenow, trade, { when: lists.hasNone, look: 'secondary' }),
    ways(lists.listRows, call(lists.openList, opened)),
    note(text.Txt_WL_Empty, { when: lists.hasNone }),
    heading(text.Lbl_WL_Disclaimer_Title, { when: lists.hasSome }),
    note(text.Lbl_WL_Disclaimer_Txt, { when: lists.hasSome }),
    heading(text.Lbl_WL_Disclaimer_Title1, { when: lists.hasSome }),
    note(text.Lbl_WL_Disclaimer_Txt1, { when: lists.hasSome }),
  ],
  footer: [text.Btn_WL_Add, newList],
  onPullDown: call(lists.loadAndRefreshWatchlists, { shown: stay, failed }),
  onBack: leave,
});

const nameField = field(newWatchlistText.Txt_WL_txt, lists.nameField, tell(lists.typeName), {
  onLeave: tagged(lists.nameErrorTag),
});

export const creation = asSheet(
  formPage({
    title: newWatchlistText.Hdr_New,
    fields: [nameField],
    submit: [
      newWatchlistText.Btn_WL_CreateWatchlist,
      call(lists.create, {
        created: replace('lvq-pg-tqn-watchlist'),
        listed: start,
        refused: stay,
        failed: replace('lvq-pg-tqn-error'),
        unknown: start,
      }),
      { enabled: lists.hasName },
    ],
    cancel: [newWatchlistText.Btn_WL_Cancel, close()],
  }),
);

export const limit = errorSheet({
  title: newWatchlistText.Err_WL_Limit_Title,
  tag: tags.tooManyLists(newWatchlistText.Err_WL_Limit_Title, newWatchlistText.Err_WL_Limit_Desc),
  message: newWatchlistText.Err_WL_Limit_Desc,
});

// One of them

const tradeInIt = ways(lists.rows, tagged(lists.tradeTag, tell(ordering.tradeIn, { then: trade })));

const seeing = [
  block('v2-search-bar', {
    from: lists.search,
    when: lists.canSearch,
    set: { placeholder: watchlistText.Lbl_Search, cancelText: searchText.Lbl_ManualSearch_Cancel_Search },
    on: { valueChanged: tell(lists.searchKeywordChanged) },
  }),
  choice(watchlistText.Lbl_Sort, lists.sortName, open('lvq-pg-tqn-watchlist-sort'), {
    when: lists.hasStocks,
  }),
  emptyList(lists.whyNone),
  note(watchlistText.Txt_ManualSearch_Noresults_Txt, { when: lists.hasNoMatch }),
  note(watchlistText.Txt_WL_BlankListTxt, { when: lists.isBlank }),
  tradeInIt,
  heading(watchlistText.Lbl_WL_Disclaimer_Title, { when: lists.isFilled }),
  note(watchlistText.Lbl_WL_Disclaimer_Txt, { when: lists.isFilled }),
  heading(watchlistText.Lbl_WL_Disclaimer_Title1, { when: lists.isFilled }),
  note(watchlistText.Lbl_WL_Disclaimer_Txt1, { when: lists.isFilled }),
];

const addition = call(lists.tqnAddSymbol, {
  success: open('lvq-pg-tqn-watchlist-addition'),
  full: open('lvq-pg-tqn-watchlist-full'),
});

export const list = menuPage({
  titleFrom: lists.listName,
  entry: isOpen,
  action: { icon: 'c-edit', label: text.Lbl_WL_Edit_Header, onTap: open('lvq-pg-tqn-watchlist-options') },
  rows: [
    note(lists.getViewFullListSubHeader),
    ...seeing,
    more(watchlistText.Btn_More, call(lists.loadMoreTQNViewFullList, { shown: stay, failed }), {
      look: 'secondary',
      when: lists.hasMore,
    }),
  ],
  footer: [watchlistText.Btn_WL_AddSymbol1, tagged(tags.addShare, addition)],
  onBack: start,
});

export const lastTraded = menuPage({
  titleFrom: lists.listName,
  entry: isOpen,
  action: { icon: 'c-info', label: text.Hdr_WL_LTS_Faq, onTap: open('lvq-pg-tqn-last-traded-info') },
  rows: seeing,
});

export const aboutLastTraded = sheet({
  title: text.Hdr_WL_LTS_Faq,
  blocks: [paragraph(text.Lbl_WL_LTS_Faq_Desc)],
  footer: [button(text.Btn_WL_LTS_Faq_Done, close())],
});

export const sort = pickerSheet({
  title: watchlistText.Lbl_Sort,
  tag: lists.sortTag,
  entry: isOpen,
  options: lists.sortOptions,
  onPick: close(1, call(lists.sortDoneBtnClicked, { shown: stay, failed })),
});

export const shares = sheet({
  title: additionText.Hdr_WatchList_Add_Stock_Header,
  entry: isOpen,
  blocks: [
    paragraph(searchText.Err_Search, { when: lists.searchFailed }),
    block('v2-option-picker', {
      from: lists.matches,
      set: { searchLabel: searchText.Txt_ManualSearch_StockSearch_Title },
      on: {
        searchChanged: tell(lists.findShare),
        itemClicked: close(
          1,
          call(lists.addShare, {
            shown: stay,
            full: open('lvq-pg-tqn-watchlist-full'),
            failed,
            unknown: start,
          }),
        ),
      },
    }),
  ],
});

// Changing it

export const options = sheet({
  title: text.Lbl_WL_Edit_Header,
  entry: isOpen,
  blocks: [
    way(text.Lbl_WL_Edit_Symbols, tagged(tags.editOption('edit symbols'), editSymbols), {
      icon: 'c-edit',
      when: lists.isFilled,
    }),
    // Who has just made the list, and put nothing on it, deletes it and makes another.
    way(
      text.Lbl_WL_Edit_Rename,
      tagged(
        tags.editOption('rename'),
        tell(lists.initTQNWatchlistRename, { then: replace('lvq-pg-tqn-watchlist-name') }),
      ),
      { icon: 'c-bookmark', when: lists.isFilled },
    ),
    way(
      text.Lbl_WL_Edit_Delete,
      tagged(tags.editOption('delete'), replace('lvq-pg-tqn-watchlist-deletion')),
      { icon: 'c-delete' },
    ),
  ],
  footer: [button(text.Btn_WL_Edit_Done, close(), { look: 'secondary' })],
});

const leaveSymbols = {
  watchlistFullPopup: open('lvq-pg-tqn-watchlist-choice'),
  editFlow: ownList,
} as const;

/** He sees what is on the list, and marks what he removes once he has said that he wants to. */
export const symbols = page({
  title: text.Lbl_WL_Edit_Symbols,
  entry: isOpen,
  action: {
    icon: 'c-delete',
    label: text.Lbl_Mark,
    onTap: tagged(tags.removalBegun, tell(lists.turnMarking)),
  },
  blocks: [
    block('v2-label-icon-group', {
      from: lists.getWatchListEditSymbolsStockList,
      when: lists.isReading,
      set: { variation: 'divider' },
      map: { descValue: 'note' },
    }),
    consent(lists.getWatchListEditSymbolsSelectAllCheckbox, tell(lists.markAll), { when: lists.isMarking }),
    block('v2-option-picker', {
      from: into('options', lists.getWatchListEditSymbolsStockList),
      when: lists.isMarking,
      on: { itemClicked: tell(lists.mark) },
    }),
  ],
  footer: [
    button(
      text.Btn_WL_Edit_Delete,
      tagged(tags.sharesRemoved, call(lists.removeMarked, { ...leaveSymbols, failed, unknown: start })),
      { enabled: lists.hasMarked, when: lists.isMarking },
    ),
    button(text.Btn_WL_EditSymbol_Done, call(lists.returnEditWatchlistTQN, leaveSymbols), {
      when: lists.isReading,
    }),
  ],
});

export const newName = asSheet(
  formPage({
    title: text.Lbl_WL_Edit_Rename,
    entry: isOpen,
    fields: [nameField],
    submit: [
      text.Btn_Rename,
      tagged(tags.renamed, call(lists.rename, { renamed: ownList, refused: stay, unknown: start })),
      { enabled: lists.hasName },
    ],
  }),
);

export const deletion = confirmSheet({
  title: text.Hdr_Delete,
  entry: isOpen,
  intro: lists.listName,
  confirm: [
    text.Btn_Delete,
    call(lists.deleteWatchlistTQN, {
      deleted: start,
      failed: replace('lvq-pg-tqn-error'),
      unknown: start,
    }),
  ],
});

// Lists for a share

/** Opened with a share's `stockCode` and `stockName`. */
export const takers = sheet({
  title: text.Hdr_Lists,
  entry: call(lists.getWatchListSearchAPITQN, {
    success: enter,
    norecord: newList,
    lost: start,
    failed,
  }),
  blocks: [
    block('v2-option-picker', {
      from: into('options', lists.takerOptions),
      on: {
        itemClicked: tagged(
          lists.addRemoveTag,
          call(lists.toggleShare, {
            changed: stay,
            full: open('lvq-pg-tqn-watchlist-full'),
            failed,
            unknown: close(),
          }),
        ),
      },
    }),
  ],
  footer: [button(text.Btn_WL_Add, newList, { look: 'secondary' })],
});

export const full = confirmSheet({
  title: text.Hdr_Full,
  entry: isOpen,
  intro: lists.fullText,
  confirm: [text.Btn_EditSymbols, tagged(tags.editFull, editSymbols)],
});
