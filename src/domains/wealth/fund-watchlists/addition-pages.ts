/*
 * Lays out the page on which customers search for funds to add to a watchlist, along with the
 * smaller pages it leads to. It holds no state: what shows, and when, comes from the addition
 * provider, and taps go back to it. While nothing is typed, recent searches and best sellers can
 * show; once there are words, the results take their place.
 */
import {
  accordion,
  block,
  button,
  call,
  chips,
  close,
  emptyList,
  enter,
  errorSheet,
  heading,
  inherited,
  menuPage,
  more,
  open,
  page,
  paragraph,
  provider,
  sheet,
  tagged,
  tell,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import type { PickerOption } from '#lumora/providers/views';
import { listText } from '../fund-explorer/public';
import type { FundRow } from '../shared/fund-records';
import { additionText } from './texts';

const addition = provider('FundAddition');

/**
 * Shared by the search results and the share classes, so both open a fund alike. The keys have to
 * match what watchlistFundClick answers: "notavailable" is its key for a fund that is out of
 * reach.
 */
const openFound = tagged(
  addition.fundTag,
  call(addition.watchlistFundClick, {
    fund: open('lvq-pg-mutualfund-funddetails'),
    notavailable: open('lvq-pg-mf-watchlist-notavailable'),
  }),
);

/**
 * The entry answers "ready" even if the best sellers fail to load, so that one outcome is enough
 * here. The rows stay in this order, and their conditions decide which of them show.
 */
export const addFunds = menuPage({
  title: additionText.Hdr_MFWatchlist_AddFundHeading,
  header: wayOut(additionText.Lbl_Accessibility_Backbutton),
  entry: call(addition.topSellerForWatchlist, { ready: enter }),
  action: {
    icon: 'c-question',
    label: additionText.Lbl_Accessibility_FAQ,
    onTap: open('lvq-pg-mutualfund-faq'),
  },
  intro: additionText.Txt_MFWatchlist_HowToAdd,
  rows: [
    block('v2-search-bar', {
      from: addition.search,
      set: { placeholder: listText.Txt_Aria_Search },
      on: { valueChanged: tell(addition.watchlistSearched) },
    }),
    heading(additionText.Hdr_Recent, { when: addition.hasRecent }),
    chips(additionText.Hdr_Recent, addition.displayRecentSearches, tell(addition.searchRecent), {
      when: addition.hasRecent,
    }),
    heading(additionText.Hdr_MFWatchlist_TopSeller, { when: addition.hasBestSellers }),
    emptyList(additionText.Txt_MFWatchlist_NoResult, { when: addition.watchlistSearchNoFund }),
    paragraph(additionText.Txt_MFWatchlist_NoResultText, { when: addition.watchlistSearchNoFund }),
    paragraph(listText.Err_Load, { when: addition.hasFailed }),
    accordion({ from: addition.bestSellers, onExpand: tell(addition.openClasses) }, ({ head }) => [
      head('v2-label-icon-group', { map: { descValue: 'note' } }),
    ]),
    way(additionText.Btn_TopSeller, open('lvq-pg-mf-watchlist-topseller'), {
      icon: 'c-info',
      when: addition.hasBestSellers,
    }),
    ways(addition.rows, openFound),
    more(listText.Btn_More, tell(addition.loadMore), { when: addition.hasMore }),
  ],
});

/** Below each of them. */
export const shareClasses = page({
  blocks: [
    block('v2-option-picker', {
      from: inherited<{ classes: readonly PickerOption[]; noClasses: string; payload: FundRow }>(),
      map: { options: 'classes', noResult: 'noClasses' },
      on: { itemClicked: openFound },
    }),
  ],
});

/**
 * Explains what the best sellers are; it loads nothing.
 */
export const topSellers = sheet({
  title: additionText.Hdr_MFWatchlist_TopSeller,
  header: wayOut(additionText.Lbl_Accessibility_DownChevron),
  blocks: [paragraph(additionText.Txt_TopSeller)],
  footer: [button(additionText.Btn_GoOn, close())],
});

export const outOfReach = errorSheet({ title: additionText.Hdr_OutOfReach });
