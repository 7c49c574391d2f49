/** The shares on a premium client's watchlist. */
import {
  back,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  emptyList,
  heading,
  into,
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
import { additionText, searchText, watchlistsText as text, watchlistText } from './texts';

const lists = provider('TqnWatchlist');
const watched = provider('TqnWatchedShares');
/**
 * The provider behind the order form, used here so that a tap on a watched share can begin an
 * order.
 */
const ordering = provider('TqnTrade');
const start = open('lvq-pg-tqn-watchlists');
const failed = open('lvq-pg-tqn-error');
const ownList = open('lvq-pg-tqn-watchlist');
/**
 * The pages and sheets of a single list need one to be open. Without it they lead to the overview
 * of lists.
 */
const isOpen = onlyIf(watched.isOpen, start);

/**
 * Used by the options of a list and by the sheet that says it is full, so both ways of editing
 * prepare the symbols before their page opens.
 */
const editSymbols = call(watched.startEditing, {
  shown: open('lvq-pg-tqn-watchlist-symbols'),
  failed,
});

/**
 * A tap puts the share into a new order as `prefilled` and leads to the order page, whose entry
 * fetches the quote. A draft under way is replaced.
 */
const tradeInIt = ways(watched.rows, tagged(watched.tradeTag, tell(ordering.tradeIn)));

/**
 * Shared by the client's own list and the last traded shares, so a change here shows in both. No
 * match for a search and a blank list have separate notes, and the disclaimers appear when the
 * list is filled.
 */
const seeing = [
  block('v2-search-bar', {
    from: watched.search,
    when: watched.canSearch,
    set: { placeholder: watchlistText.Lbl_Search, cancelText: searchText.Lbl_ManualSearch_Cancel_Search },
    on: { valueChanged: tell(watched.searchKeywordChanged) },
  }),
  choice(watchlistText.Lbl_Sort, watched.sortName, open('lvq-pg-tqn-watchlist-sort'), {
    when: watched.hasStocks,
  }),
  emptyList(watched.whyNone),
  note(watchlistText.Txt_ManualSearch_Noresults_Txt, { when: watched.hasNoMatch }),
  note(watchlistText.Txt_WL_BlankListTxt, { when: watched.isBlank }),
  tradeInIt,
  heading(watchlistText.Lbl_WL_Disclaimer_Title, { when: watched.isFilled }),
  note(watchlistText.Lbl_WL_Disclaimer_Txt, { when: watched.isFilled }),
  heading(watchlistText.Lbl_WL_Disclaimer_Title1, { when: watched.isFilled }),
  note(watchlistText.Lbl_WL_Disclaimer_Txt1, { when: watched.isFilled }),
];

/**
 * Adds nothing yet: it decides whether he gets to the sheet in which he finds a share, or hears
 * that the list is full. `addShare` has a `full` outcome of its own for the moment when he picks
 * one.
 */
const addition = call(watched.tqnAddSymbol, {
  success: open('lvq-pg-tqn-watchlist-addition'),
  full: open('lvq-pg-tqn-watchlist-full'),
});

/**
 * Back leads to the overview of lists, whichever page he has come from. More rows are loaded into
 * the same page, hence `stay` once they are shown.
 */
export const list = menuPage({
  titleFrom: watched.listName,
  entry: isOpen,
  action: { icon: 'c-edit', label: text.Lbl_WL_Edit_Header, onTap: open('lvq-pg-tqn-watchlist-options') },
  rows: [
    note(watched.getViewFullListSubHeader),
    ...seeing,
    more(watchlistText.Btn_More, call(watched.loadMoreTQNViewFullList, { shown: stay, failed }), {
      look: 'secondary',
      when: watched.hasMore,
    }),
  ],
  footer: [watchlistText.Btn_WL_AddSymbol1, tagged(tags.addShare, addition)],
  onBack: start,
});

/**
 * Has the rows, search and sorting of a list, but no adding, no options and no button for more.
 */
export const lastTraded = menuPage({
  titleFrom: watched.listName,
  entry: isOpen,
  action: { icon: 'c-info', label: text.Hdr_WL_LTS_Faq, onTap: open('lvq-pg-tqn-last-traded-info') },
  rows: seeing,
});

export const aboutLastTraded = sheet({
  title: text.Hdr_WL_LTS_Faq,
  blocks: [paragraph(text.Lbl_WL_LTS_Faq_Desc)],
  footer: [button(text.Btn_WL_LTS_Faq_Done, close())],
});

/**
 * The new order is fetched by a call that can fail. If it is shown, `stay` leaves him on the list
 * beneath the closed sheet.
 */
export const sort = pickerSheet({
  title: watchlistText.Lbl_Sort,
  tag: watched.sortTag,
  entry: isOpen,
  options: watched.sortOptions,
  onPick: close(1, call(watched.sortDoneBtnClicked, { shown: stay, failed })),
});

/**
 * What he types goes to `findShare`, and `matches` fills the picker from it. After `unknown`, when
 * it is open whether the share was added, he goes to the overview and not back to this list.
 */
export const shares = sheet({
  title: additionText.Hdr_WatchList_Add_Stock_Header,
  entry: isOpen,
  blocks: [
    paragraph(searchText.Err_Search, { when: watched.searchFailed }),
    block('v2-option-picker', {
      from: watched.matches,
      set: { searchLabel: searchText.Txt_ManualSearch_StockSearch_Title },
      on: {
        searchChanged: tell(watched.findShare),
        itemClicked: close(
          1,
          call(watched.addShare, {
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

/**
 * Renaming and deleting replace this sheet, so that closing the next one does not bring him back
 * to it. For a new name the provider is prepared first. Deleting has no condition, which keeps it
 * open to a list that is still empty.
 */
export const options = sheet({
  title: text.Lbl_WL_Edit_Header,
  entry: isOpen,
  blocks: [
    way(text.Lbl_WL_Edit_Symbols, tagged(tags.editOption('edit symbols'), editSymbols), {
      icon: 'c-edit',
      when: watched.isFilled,
    }),
    // Who has just made the list, and put nothing on it, deletes it and makes another.
    way(
      text.Lbl_WL_Edit_Rename,
      tagged(
        tags.editOption('rename'),
        tell(lists.initTQNWatchlistRename, { then: replace('lvq-pg-tqn-watchlist-name') }),
      ),
      { icon: 'c-bookmark', when: watched.isFilled },
    ),
    way(
      text.Lbl_WL_Edit_Delete,
      tagged(tags.editOption('delete'), replace('lvq-pg-tqn-watchlist-deletion')),
      { icon: 'c-delete' },
    ),
  ],
  footer: [button(text.Btn_WL_Edit_Done, close(), { look: 'secondary' })],
});

/**
 * The provider's key tells where he came from: the sheet for choosing a watchlist, or the list
 * itself. Both buttons of the symbols page spread this map; for the second, `watchlistFullPopup`
 * is written after the spread, so that `back` wins over the destination given here.
 */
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
    onTap: tagged(tags.removalBegun, tell(watched.turnMarking)),
  },
  blocks: [
    block('v2-label-icon-group', {
      from: watched.getWatchListEditSymbolsStockList,
      when: watched.isReading,
      set: { variation: 'divider' },
      map: { descValue: 'note' },
    }),
    consent(watched.getWatchListEditSymbolsSelectAllCheckbox, tell(watched.markAll), {
      when: watched.isMarking,
    }),
    block('v2-option-picker', {
      from: into('options', watched.getWatchListEditSymbolsStockList),
      when: watched.isMarking,
      on: { itemClicked: tell(watched.mark) },
    }),
  ],
  footer: [
    button(
      text.Btn_WL_Edit_Delete,
      tagged(tags.sharesRemoved, call(watched.removeMarked, { ...leaveSymbols, failed, unknown: start })),
      { enabled: watched.hasMarked, when: watched.isMarking },
    ),
    button(
      text.Btn_WL_EditSymbol_Done,
      call(watched.returnEditWatchlistTQN, { ...leaveSymbols, watchlistFullPopup: back }),
      { when: watched.isReading },
    ),
  ],
});

/**
 * Confirming leads to the symbols page, where he can remove shares to make room. The provider
 * writes the intro, while the title is a fixed text.
 */
export const full = confirmSheet({
  title: text.Hdr_Full,
  entry: isOpen,
  intro: watched.fullText,
  confirm: [text.Btn_EditSymbols, tagged(tags.editFull, editSymbols)],
});
