/*
 * Two sheets put the fund in view on lists or take it off. A tap in the first toggles the fund on
 * the tapped list and leaves the sheet open; the outcome "full" opens the second, which leads to
 * that list's funds so that room can be made. Both lean on state that earlier calls left on the
 * road, and go to start without it.
 */
import {
  block,
  button,
  call,
  close,
  confirmSheet,
  into,
  note,
  onlyIf,
  open,
  replace,
  sheet,
  stay,
  tagged,
  tell,
  wayOut,
} from '#lumora/builders';
import { bookmark, failed, funds, lists, notShown, openList, start } from './steps';
import { taps } from './tags';
import { bookmarkText, fullText } from './texts';

export const addRemove = sheet({
  title: bookmarkText.Hdr_MFWatchlist_AddFund,
  header: wayOut(bookmarkText.Lbl_Accessibility_DownChevron),
  entry: onlyIf(bookmark.hasFund, start),
  blocks: [
    note(bookmarkText.Txt_Toggle),
    block('v2-option-picker', {
      from: into('options', bookmark.getAddRemoveDynamicWatchLists),
      on: {
        itemClicked: tagged(
          bookmark.getMFAddFundButtonSiteCatalyst,
          call(bookmark.toggleFund, {
            changed: stay,
            full: open('lvq-pg-mf-watchlist-090'),
            refused: failed,
            unknown: close(),
          }),
        ),
      },
    }),
  ],
  footer: [
    button(
      bookmarkText.Lbl_New_Watchlist,
      tagged(
        taps.newListForFund,
        tell(lists.startCreationForFund, { then: replace('lvq-pg-mf-watchlist-100') }),
      ),
      { look: 'secondary' },
    ),
  ],
});

/**
 * toggleFund names the list as concerned before it sends, and editFullList opens the funds of
 * exactly that list. "lastTrade" comes only for an empty name, so it changes nothing here.
 */
export const full = confirmSheet({
  title: fullText.Hdr_MFWatchlist_Full,
  entry: onlyIf(lists.hasConcerned, start),
  intro: fullText.Txt_MFWatchlist_Full,
  confirm: [
    fullText.Btn_MFWatchlist_EditWatchlist,
    tagged(
      taps.editFull,
      call(funds.editFullList, { watchlist: openList, lastTrade: stay, refused: notShown }),
    ),
  ],
  cancel: [fullText.Btn_MFWatchlist_Cancel, tagged(taps.cancelFull, close())],
});
