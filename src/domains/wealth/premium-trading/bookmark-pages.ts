/*
 * Describes the sheet on which a share is put on watchlists or taken off them. Its entry loads the
 * lists that the picker shows, and a tap goes to toggleShare, whose outcome decides whether the
 * sheet stays, closes or gives way to another page.
 */
import {
  block,
  button,
  call,
  close,
  enter,
  into,
  open,
  provider,
  sheet,
  stay,
  tagged,
} from '#lumora/builders';
import { watchlistsText as text } from './texts';

const lists = provider('TqnWatchlist');
const bookmark = provider('TqnBookmark');
const start = open('lvq-pg-tqn-watchlists');
const failed = open('lvq-pg-tqn-error');

/**
 * Used by the entry when no list is found and by the footer, so both lead to a new list or to the
 * page on the limit.
 */
const newList = call(lists.getCreateNewWatchlistStatus, {
  ready: open('lvq-pg-tqn-watchlist-new'),
  limit: open('lvq-pg-tqn-watchlist-limit'),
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
