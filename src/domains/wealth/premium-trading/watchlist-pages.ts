/** The watchlists of premium clients. */
import {
  asSheet,
  block,
  button,
  call,
  close,
  confirmSheet,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  replace,
  sheet,
  stay,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { newWatchlistText, watchlistsText as text } from './texts';

const lists = provider('TqnWatchlist');
const watched = provider('TqnWatchedShares');
const bookmark = provider('TqnBookmark');
const agreements = provider('TqnAgreement');
const start = open('lvq-pg-tqn-watchlists');
const trade = open('lvq-pg-tqn-tradenow');
const failed = open('lvq-pg-tqn-error');
const ownList = open('lvq-pg-tqn-watchlist');
/**
 * Renaming and deleting need the road's open list, so both pages have this as their entry; without
 * such a list, start is where he goes.
 */
const isOpen = onlyIf(watched.isOpen, start);
/**
 * The keys are the answers of watched.openList, which tells his own lists from that of the
 * last-traded shares.
 */
const opened = { own: ownList, lastTraded: open('lvq-pg-tqn-last-traded'), failed } as const;

/**
 * The way to the form for a new list leads through this call, as it also empties the name and its
 * fault and renews a finished creation.
 */
const newList = call(lists.getCreateNewWatchlistStatus, {
  ready: open('lvq-pg-tqn-watchlist-new'),
  limit: open('lvq-pg-tqn-watchlist-limit'),
});

/**
 * For when the first load fails and there are no lists to show. Pulling down uses failed instead,
 * as the page is already there.
 */
const unavailable = open('lvq-pg-tqn-unavailable');

/**
 * The lists are loaded only once the agreements answer 'ready'. Until they are known, hasNone and
 * hasSome are both false, so neither the empty texts nor the disclaimers show too early.
 */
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
    ways(lists.listRows, call(watched.openList, opened)),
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

/**
 * One field serves both forms, because both work on the road's name. What it starts with is set
 * before: nothing for a new list, the present name for renaming.
 */
const nameField = field(newWatchlistText.Txt_WL_txt, lists.nameField, tell(lists.typeName), {
  onLeave: tagged(lists.nameErrorTag),
});

/**
 * The outcome depends on why he is here. Without a share, 'created' leads to the new list, which
 * create has already made the open one. With a share, 'added' closes everything. 'listed' means
 * that the bank gave no id to open the list by.
 */
export const creation = asSheet(
  formPage({
    title: newWatchlistText.Hdr_New,
    fields: [nameField],
    submit: [
      newWatchlistText.Btn_WL_CreateWatchlist,
      call(lists.create, {
        created: replace('lvq-pg-tqn-watchlist'),
        added: close('all'),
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

/**
 * The present name comes from initTQNWatchlistRename, which has to run before; entry looks only at
 * whether a list is open. The button stays off while the name is blank or unchanged.
 */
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

/**
 * 'deleted' is also the answer where the bank no longer knows the list, so both cases end at
 * start.
 */
export const deletion = confirmSheet({
  title: text.Hdr_Delete,
  entry: isOpen,
  intro: watched.listName,
  confirm: [
    text.Btn_Delete,
    call(lists.deleteWatchlistTQN, {
      deleted: start,
      failed: replace('lvq-pg-tqn-error'),
      unknown: start,
    }),
  ],
});

/** Opened with a share's `stockCode` and `stockName`. */
export const takers = sheet({
  title: text.Hdr_Lists,
  entry: call(bookmark.getWatchListSearchAPITQN, {
    success: enter,
    norecord: newList,
    lost: start,
    failed,
  }),
  blocks: [
    block('v2-option-picker', {
      from: into('options', bookmark.takerOptions),
      on: {
        itemClicked: tagged(
          bookmark.addRemoveTag,
          call(bookmark.toggleShare, {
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
