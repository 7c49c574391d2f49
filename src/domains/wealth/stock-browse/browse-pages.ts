/*
 * Lays out the browsing of shares: a page with search, shortcuts and one list, a page of the most
 * traded, and two sheets to pick a watchlist or a criterion. Both pages load through the provider
 * on entry and send taps back to it. The sheets change the state that the pages read, then close,
 * so the page beneath shows the choice without loading anew.
 */
import {
  block,
  button,
  call,
  chips,
  choice,
  close,
  emptyList,
  enter,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { newListTapped, seeAllTapped, shown } from './tags';
import { browseText as text } from './texts';

const stocks = provider('StockBrowse');
const start = open('LVQ_STOCKSERVICES_BROWSE');
/**
 * Both sheets need the markets that a page has loaded. Opened without them, they have nothing to
 * choose for, and the way leads to the start.
 */
const isOpen = onlyIf(stocks.isOpen, start);
const openStock = tell(stocks.openStock);

/**
 * Both pages load the markets first, so they share the ways on from there. The keys have to match
 * the outcomes that the provider's entry calls give.
 */
const arrival = {
  ready: enter,
  accountopening: open('LVQ_STOCKSERVICES_AO'),
  error: open('lvq-pg-stock-browse-unavailable'),
} as const;

/**
 * The rows for searching and those for browsing take turns, by whether there are words in the
 * search bar. Recent searches and the list have no condition here, because the provider gives them
 * no rows while he searches. A new row needs one or the other, or it shows in both states.
 */
export const browse = menuPage({
  title: text.Hdr_Browse,
  tag: shown.browse,
  entry: call(stocks.initialWESLBrowseData, arrival),
  action: { icon: 'c-question', label: text.Btn_InfoCenter, onTap: open('lvq-pg-infoCenter') },
  pinned: [
    block('v2-search-bar', {
      from: stocks.search,
      set: { placeholder: text.Txt_ManualSearch_StockSearch_Title },
      on: { valueChanged: tell(stocks.filterBrowseResultByKeywords) },
    }),
  ],
  rows: [
    block('v2-abt-005', {
      from: into('itemsData', stocks.getBrowseBubblesData),
      when: stocks.hasShortcuts,
      on: { actionClicked: tell(stocks.follow) },
    }),
    // In one line: the shares are what he has come for.
    block('v2-chips', {
      from: into('options', stocks.getBrowseSearchMarketOptionsRaw),
      set: {
        isChoiceChip: true,
        variation: 'large-grey-scroll',
        a11yAria: { ariaLabel: text.Lbl_Market },
      },
      on: { selectionUpdated: tell(stocks.chooseMarket) },
    }),

    note(stocks.resultCount, { when: stocks.isSearching }),
    ways(stocks.results, tell(stocks.openFound), { when: stocks.isSearching }),
    emptyList(text.Txt_ManualSearch_Noresults_Title, { when: stocks.hasNoResult }),
    paragraph(text.Err_Search, { when: stocks.hasNotFound }),
    button(text.Btn_Again, tell(stocks.searchAgain), { when: stocks.hasNotFound, look: 'secondary' }),

    ways(stocks.getBrowseRecentSearchList, openStock),
    choice(text.Lbl_List, stocks.listName, open('lvq-pg-stock-browse-lists'), { when: stocks.isBrowsing }),
    note(stocks.topTitle, { when: stocks.isRanking }),
    paragraph(text.Txt_NoPrices, { when: stocks.hidesPrices }),
    button(text.Btn_Agreements, tell(stocks.seeAgreements), { when: stocks.hidesPrices, look: 'link' }),
    ways(stocks.listed, openStock),
    emptyList(stocks.whyNone, { when: stocks.hasEmptyList }),
    paragraph(text.Err_Ranking, { when: stocks.rankingFailed }),
    button(text.Btn_Again, tell(stocks.rankAgain), { when: stocks.rankingFailed, look: 'secondary' }),
    way(text.Btn_SeeRanking, tagged(seeAllTapped, open('LVQ_STOCKSERVICES_TOPTRADEDSTOCKS')), {
      when: stocks.isRanking,
    }),
  ],
  note: text.Txt_Delay,
  onBack: leave,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The tag gets the picked payload, which is undefined for the most traded; the provider names that
 * entry for it. Picking starts the loading of the watchlist's shares, and the browse page shows
 * them.
 */
export const lists = pickerSheet({
  title: text.Lbl_List,
  entry: isOpen,
  options: stocks.lists,
  onPick: tagged(stocks.listTag, tell(stocks.selectWatchList, { then: close() })),
  footer: [text.Lbl_Browse_CreateWatchList, tagged(newListTapped, open('LVQ_STOCKSERVICES_WATCHLISTS'))],
});

/**
 * Shares the market, the criterion and the ranking with the browse page: what is chosen on one
 * holds on the other. Rows stand in for the list until the ranking has come or failed. Pulling
 * down asks for the same ranking again.
 */
export const topTraded = menuPage({
  title: text.Hdr_TopTraded,
  tag: shown.topTraded,
  entry: call(stocks.initalizeWESLTop10, arrival),
  rows: [
    chips(text.Lbl_Market, stocks.topMarkets, tell(stocks.chooseMarket)),
    choice(text.Lbl_Criterion, stocks.criterionName, open('lvq-pg-stock-browse-criteria')),
    block('v2-label-icon-group', { from: stocks.getBrowseToptenLoading }),
    ways(stocks.getTopTenList, openStock),
    emptyList(text.Txt_NoneRanked, { when: stocks.hasNoneRanked }),
    paragraph(text.Err_Ranking, { when: stocks.hasFailed }),
    button(text.Btn_Again, tell(stocks.rankAgain), { when: stocks.hasFailed, look: 'secondary' }),
  ],
  note: text.Txt_Delay,
  onPullDown: tell(stocks.rankAgain),
});

/**
 * A pick ranks by the new criterion at once, also for the first few shares on the browse page.
 */
export const criteria = pickerSheet({
  title: text.Lbl_Criterion,
  entry: isOpen,
  options: stocks.criteria,
  onPick: tell(stocks.filtertTopTradeByCriteria, { then: close() }),
});
