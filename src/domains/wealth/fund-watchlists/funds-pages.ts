/*
 * Builds the pages for the funds of one list and for those traded last, with two pickers for the
 * view and two steps for removal. They all read one state through the funds provider, so a pick in
 * a sheet also changes the page that opened it. getMFWatchlistDetailHeaderset has to fill that
 * state before either page opens. Removal passes from ticking to a question, and only the question
 * sends anything.
 */
import type { Block } from '#core/domains/page';
import {
  back,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  emptyList,
  heading,
  into,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  section,
  tagged,
  tell,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { listText } from '../fund-explorer/public';
import { funds, lists, openList, start } from './steps';
import { taps } from './tags';
import { listPageText, removalText, tradedText } from './texts';

const landing = provider('FundLanding');
const openFund = call(landing.toFund, { fund: open('lvq-pg-mutualfund-funddetails') });

/**
 * Two different tests are at work: hasFunds looks at the whole list, showsNone at what the search
 * leaves. With five funds and no hit, the choices stay and the empty message appears below them;
 * with no funds at all, the choices go too.
 */
const content: readonly Block[] = [
  choice(
    tradedText.Lbl_MFWatchlist_DisplayBy,
    funds.periodName,
    tagged(funds.getMFChangePeriodSiteCatalyst, open('lvq-pg-mf-watchlist-period')),
    { when: funds.hasFunds },
  ),
  choice(tradedText.Lbl_MFWatchlist_SortBy, funds.orderName, open('lvq-pg-mf-watchlist-order'), {
    when: funds.hasFunds,
  }),
  note(funds.getWatchlistFundsCount),
  emptyList(funds.getWatchlistNoDetails, { when: funds.showsNone }),
  paragraph(funds.wayOut, { when: funds.showsNone }),
  ways(funds.rows, openFund),
];

/**
 * Depends on the whole list and not on the hits, or a search without hits would hide the very box
 * in which the words can be changed.
 */
const searchBox = block('v2-search-bar', {
  from: funds.search,
  when: funds.hasFunds,
  set: { placeholder: listPageText.Lbl_Search },
  on: { valueChanged: tell(funds.searchFor), searchIconClick: tagged(funds.searchTag) },
});

const frame = { onShown: tell(lists.refresh), note: listText.Txt_MFSearch_Disclaimer2 };

/**
 * Needs a name, since adding, removing and deleting all act on a named list. The last traded funds
 * leave the name undefined and so can't be managed here.
 */
export const list = menuPage({
  ...frame,
  titleFrom: funds.listName,
  header: wayOut(listPageText.Lbl_accessibility_Backbutton),
  entry: onlyIf(funds.hasName, start),
  rows: [
    searchBox,
    ...content,
    heading(listPageText.Hdr_Manage),
    section({}, [
      way(listPageText.Btn_MFWatchlist_AddFund, tagged(taps.addFunds, open('lvq-pg-mf-watchlist-200')), {
        icon: 'c-add',
      }),
      way(
        listPageText.Btn_MFWatchlist_RemoveFunds,
        tagged(taps.removeFunds, tell(funds.startRemoval, { then: open('lvq-pg-mf-watchlist-450') })),
        { icon: 'c-minus', when: funds.hasFunds },
      ),
      way(
        listPageText.Btn_MFWatchlist_DeleteList,
        tagged(taps.deleteList, tell(lists.deleteOpenList, { then: open('lvq-pg-mf-watchlist-355') })),
        { icon: 'c-delete' },
      ),
    ]),
  ],
});

/**
 * The same rows without the part for managing. Its entry can't ask for a name, because these funds
 * have none.
 */
export const lastTraded = menuPage({
  ...frame,
  title: tradedText.Lbl_MFWatchlist_LastTraded,
  header: wayOut(tradedText.Lbl_accessibility_Backbutton),
  entry: onlyIf(lists.isOpen, start),
  rows: [searchBox, ...content],
});

/**
 * A pick takes effect at once through choosePeriod. Done merely closes the sheet, and its tag
 * reports the period chosen by then, not each pick on the way.
 */
export const period = pickerSheet({
  title: tradedText.Lbl_MFWatchlist_DisplayBy,
  entry: onlyIf(lists.isOpen, start),
  options: funds.getMFLastTradedDisplayReturnContent,
  onPick: tell(funds.choosePeriod),
  footer: [tradedText.Btn_LastTraded_Done, tagged(funds.periodTag, close())],
});

export const order = pickerSheet({
  title: tradedText.Lbl_MFWatchlist_SortBy,
  entry: onlyIf(lists.isOpen, start),
  options: funds.getMFLastTradedSortbyContent,
  onPick: tell(funds.chooseOrder),
  footer: [tradedText.Btn_LastTraded_Done, tagged(funds.sortTag, close())],
});

/**
 * The list page calls startRemoval before opening this one, so ticks from an abandoned attempt
 * don't come back. Ticks stay on the road for the question that follows, and the button is enabled
 * only while there is at least one.
 */
export const removal = page({
  title: listPageText.Btn_MFWatchlist_RemoveFunds,
  entry: onlyIf(funds.hasName, start),
  blocks: [
    block('v2-option-picker', {
      from: into('options', funds.removalOptions),
      on: { itemClicked: tell(funds.mark) },
    }),
  ],
  footer: [
    button(
      removalText.Btn_MFWatchlist_DeleteFund,
      tagged(funds.getMFWatchlistRemovefundsSiteCatalyst, open('lvq-pg-mf-watchlist-455')),
      { enabled: funds.hasMarked },
    ),
    button(removalText.Btn_MFWatchlist_Cancel, back, { look: 'secondary' }),
  ],
});

/**
 * After an unknown outcome the way leads to start and not to the list: removeMarked drops the
 * funds from the state only on success, so the list on the road might no longer match the bank's.
 */
export const removalQuestion = confirmSheet({
  title: removalText.Hdr_MFWatchlist_RemoveConfirm,
  entry: onlyIf(funds.hasName, start),
  intro: removalText.Txt_MFWatchlist_RemoveConfirm,
  details: funds.markedFunds,
  confirm: [
    removalText.Btn_MFWatchlist_DeleteFund,
    tagged(
      taps.confirmRemoval,
      call(funds.removeMarked, {
        removed: openList,
        refused: replace('lvq-pg-mf-watchlist-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [removalText.Btn_MFWatchlist_Cancel, tagged(taps.cancelRemoval, close())],
});
