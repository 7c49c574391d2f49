/*
 * Describes the pages on which a watchlist is created and shares are added to one: form,
 * confirmation, limit notice, search and two sheets. The pages hold no logic; they bind texts,
 * tags and ways to the StockAddition provider, which keeps name, picks and search between them. A
 * provider method that is called answers with a word, and the page maps each word to the next
 * step, so the words here and there must match.
 */
import {
  block,
  call,
  chips,
  choice,
  close,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  back,
  button,
  heading,
  headline,
  into,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  stay,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { limitReached, shown, taps } from './page-tags';
import { text } from './texts';

const addition = provider('StockAddition');
const start = open('LVQ_STOCKSERVICES_WATCHLISTS');
/**
 * The form and both sheets need the customer's lists. Someone who opens one of them without these
 * is sent to the start.
 */
const canCreate = onlyIf(addition.canCreate, start);

/**
 * The button wakes up once there are a name and at least one share. A refusal stays on the form,
 * where the provider has set the reason at the name field; too many lists opens the limit sheet.
 * If the outcome is unknown, the start page is opened instead of offering to create the list
 * again.
 */
export const creation = formPage({
  title: text.Hdr_WatchList_New,
  tag: shown.creation,
  entry: canCreate,
  fields: [
    field(text.Lbl_WL_Name, addition.nameField, tell(addition.typeName), {
      onLeave: tagged(taps.nameLeft),
    }),
    heading(text.Hdr_WatchList_AddedStocks),
    headline(text.Lbl_WatchList_Empty_Icon, text.Lbl_WatchList_Empty_Title, text.Lbl_WatchList_Empty_Desc, {
      when: addition.hasNone,
    }),
    details(addition.weslGetAddedList, { when: addition.hasPicked }),
    way(text.Btn_WatchList_Add_Stocks, tagged(taps.addToNewList, open('lvq-pg-stock-watchlist-addition')), {
      icon: 'c-add',
    }),
  ],
  submit: [
    text.Btn_WatchList_CreateWatchListsCreate,
    call(addition.create, {
      created: tagged(addition.additionTag, open('lvq-pg-stock-watchlist-created')),
      refused: tagged(addition.nameErrorTag, stay),
      full: open('lvq-pg-stock-watchlist-limit'),
      unknown: start,
    }),
    { enabled: addition.isReady },
  ],
  cancel: [text.Btn_WatchList_CreateWatchListsCancel, tagged(taps.cancelCreation, back)],
});

/**
 * Opens only after a list has been saved; anyone else who reaches this address is sent to the
 * start.
 */
export const created = resultPage({
  title: text.Txt_WatchList_WatchListsCreated_Title,
  entry: onlyIf(addition.isCreated, start),
  message: addition.getCreateConfirm,
  done: [text.Btn_WatchList_WatchListsCreated_Done, start],
});

export const limit = errorSheet({
  title: text.Err_WL_Limit_Title,
  tag: limitReached,
  message: text.Err_WL_Limit_Desc,
});

/**
 * Serves a new list and an open one alike. On entry the markets and the top list are loaded, and a
 * failed load still lets him in, with the error text on the page. Done answers forNew for a new
 * list and goes back to the form, where the picks are waiting; for an open list it sends them to
 * the bank.
 */
export const addStocks = page({
  title: text.Btn_WatchList_Add_Stocks,
  tag: shown.addition,
  entry: call(addition.fetchTopList, { ready: enter, start }),
  blocks: [
    block('v2-search-bar', {
      from: addition.search,
      set: {
        placeholder: text.Lbl_WatchList_SearchStockPlaceholder,
        cancelText: text.Btn_WatchList_StockSearchCancel,
      },
      on: { valueChanged: tell(addition.fetchSearchList) },
    }),
    chips(text.Lbl_Market, addition.marketChoices, tell(addition.chooseMarket)),
    choice(text.Lbl_WatchList_TopStocks, addition.rankingName, open('lvq-pg-stock-watchlist-ranking'), {
      when: addition.isTopList,
    }),
    choice(text.Hdr_WatchList_AddedStocks, addition.pickedCount, open('lvq-pg-stock-watchlist-picked'), {
      when: addition.hasPicked,
    }),
    paragraph(text.Err_Search, { when: addition.hasFailed }),
    block('v2-option-picker', {
      from: into('options', addition.offered),
      set: { noResult: text.Txt_ManualSearch_Noresults_Title },
      on: { itemClicked: tell(addition.pick) },
    }),
  ],
  footer: [
    button(
      text.Btn_Done,
      call(addition.done, {
        forNew: back,
        added: tagged(addition.additionTag, open('lvq-pg-stock-watchlist')),
        refused: open('lvq-pg-stock-watchlist-failed'),
        unknown: start,
      }),
      { enabled: addition.hasPicked },
    ),
  ],
});

/** Whatever he searches for, he sees here what is to be on the list, and takes off what isn't. */
export const picked = pickerSheet({
  title: text.Hdr_WatchList_AddedStocks,
  tag: shown.picked,
  entry: canCreate,
  options: addition.pickedStocks,
  onPick: tell(addition.pick),
  noResult: text.Lbl_WatchList_Empty_Title,
  footer: [text.Btn_Done, close()],
});

/**
 * One choice is enough, so the sheet closes with it; the sheet of picked shares stays open, so
 * that several can be taken off.
 */
export const ranking = pickerSheet({
  title: text.Lbl_WatchList_TopStocks,
  entry: canCreate,
  options: addition.rankings,
  onPick: tell(addition.chooseRanking, { then: close() }),
});
