/*
 * Lays out the pages and sheets on which a customer sees, fills, empties, creates and deletes fund
 * lists. The providers hold the state and do the work; the pages pass their methods on uncalled
 * and map each outcome, such as 'refused' or 'unknown', to the next step. Many pages rely on state
 * that an earlier step has set, so their entry leads to start when it is missing. Steps that
 * prepare such state therefore run before the page that needs it opens.
 */
import type { Block } from '#core/domains/page';
import {
  accordion,
  asSheet,
  back,
  block,
  button,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  inherited,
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
  section,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import type { PickerOption } from '#lumora/providers/views';
import { listText } from '../fund-explorer/public';
import type { FundRow } from '../shared/fund-records';
import { taps } from './tags';
import {
  additionText,
  bookmarkText,
  creationText,
  dashboardText,
  deletionText,
  fullText,
  listPageText,
  removalText,
  tradedText,
} from './texts';

const lists = provider('FundWatchlists');
const addition = provider('FundAddition');
const landing = provider('FundLanding');
const start = open('lvq-pg-mf-watchlist-300');
/**
 * The guard for pages that need lists already read but no particular list. The lists are first set
 * by onMFWatchlistClick, so whoever arrives without them is sent to start.
 */
const isOpen = onlyIf(lists.isOpen, start);
const openList = open('lvq-pg-mf-watchlist-400');
const openFund = call(landing.toFund, { fund: open('lvq-pg-mutualfund-funddetails') });
const failed = open('lvq-pg-mf-watchlist-failed');
const notShown = open('lvq-pg-mf-watchlist-unavailable');

/**
 * startCreation empties the name and the refusal before the sheet opens; otherwise the last
 * attempt would still stand in the field. Both the button and a customer without lists come this
 * way.
 */
const create = tell(lists.startCreation, { then: open('lvq-pg-mf-watchlist-100') });

/**
 * The keys under entry are the outcomes that onMFWatchlistClick returns, so a renamed outcome has
 * to change in both places. The entry clears isStale, so refresh in onShown reads nothing right
 * after it. It reads again when the customer comes back from a step that changed something.
 */
export const dashboard = menuPage({
  title: dashboardText.Hdr_MFWatchlist_Heading1,
  header: wayOut(dashboardText.Lbl_Accessibility_Backbutton),
  tag: lists.getMFWatchlistExistingSiteCatalyst,
  entry: call(lists.onMFWatchlistClick, {
    LUMORA_WATCHLIST_EXISTING: enter,
    LUMORA_WATCHLIST_NEW: create,
    LANDING: open('lvq-pg-emf2-landing-100'),
    RETRIEVE_ERROR: notShown,
  }),
  rows: [
    block('v2-label-icon-group', {
      from: lists.getMFWatchlistDashboardSubHeader,
      set: { textValueVariation: 'small-neutral' },
    }),
    emptyList(dashboardText.Txt_MFWatchlist_NoWatchlist, { when: lists.renderWatchlistDashboardNoWLmsg }),
    paragraph(dashboardText.Txt_MFWatchlist_NoWatchlistReminder, {
      when: lists.renderWatchlistDashboardNoWLmsg,
    }),
    ways(
      lists.getWatchlistData,
      tagged(
        lists.getMFExistingWatchlistSiteCatalyst,
        call(lists.getMFWatchlistDetailHeaderset, {
          lastTrade: open('lvq-pg-mf-lasttraded-100'),
          watchlist: openList,
          refused: notShown,
        }),
      ),
    ),
    section({}, [
      way(dashboardText.Btn_MFWatchlist_Delete, tagged(taps.deleteLists, open('lvq-pg-mf-watchlist-350')), {
        icon: 'c-delete',
        when: lists.hasLists,
      }),
    ]),
  ],
  footer: [dashboardText.Btn_MFWatchlist_NewWatchlist, tagged(taps.newList, create)],
  onShown: tell(lists.refresh),
  onBack: leave,
});

export const unavailable = unavailablePage({ title: dashboardText.Hdr_Unavailable, start });
export const notChanged = errorSheet({ title: dashboardText.Hdr_Failed });
export const outOfReach = errorSheet({ title: additionText.Hdr_OutOfReach });

/**
 * A refusal keeps the sheet open, since its reason shows in the name field. A list made for a fund
 * closes the sheet and calls openAddRemove, which reads the lists again, so the new one can be
 * ticked there. Created and unknown both lead to start and carry isKnown, so a customer who still
 * has no list isn't sent straight back here.
 */
export const creation = asSheet(
  formPage({
    title: creationText.Hdr_MFWatchlist_CreateWatchlist,
    tag: lists.getMFWatchlistCreateNewSiteCatalyst,
    fields: [
      field(creationText.Lbl_MFWatchlist_Name, lists.nameField, tell(lists.typeName), { maxLength: 30 }),
    ],
    submit: [
      creationText.Btn_MFWatchlist_CreateWatchlist,
      tagged(
        taps.create,
        call(lists.createList, {
          created: start,
          forFund: close(
            1,
            call(lists.openAddRemove, {
              lists: open('lvq-pg-mf-watchlist-500'),
              none: stay,
              error: failed,
            }),
          ),
          refused: stay,
          unknown: start,
        }),
      ),
      { enabled: lists.hasNewName },
    ],
    cancel: [creationText.Btn_MFWatchlist_Cancel, tagged(taps.cancelCreation, close())],
  }),
);

// The funds of a list

const funds: readonly Block[] = [
  choice(
    tradedText.Lbl_MFWatchlist_DisplayBy,
    lists.periodName,
    tagged(lists.getMFChangePeriodSiteCatalyst, open('lvq-pg-mf-watchlist-period')),
    { when: lists.hasFunds },
  ),
  choice(tradedText.Lbl_MFWatchlist_SortBy, lists.orderName, open('lvq-pg-mf-watchlist-order'), {
    when: lists.hasFunds,
  }),
  note(lists.getWatchlistFundsCount),
  emptyList(lists.getWatchlistNoDetails, { when: lists.showsNone }),
  paragraph(lists.wayOut, { when: lists.showsNone }),
  ways(lists.rows, openFund),
];

/**
 * hasFunds looks at all funds of the open list, not at those that match. The box therefore stays
 * when a search finds nothing, and the customer can change his words.
 */
const searchBox = block('v2-search-bar', {
  from: lists.search,
  when: lists.hasFunds,
  set: { placeholder: listPageText.Lbl_Search },
  on: { valueChanged: tell(lists.searchFor), searchIconClick: tagged(lists.searchTag) },
});

/**
 * What the page of a list and that of the funds last traded have in common. Adding a fund to a
 * list elsewhere marks the state as stale, and refresh then updates the rows on return.
 */
const listed = { onShown: tell(lists.refresh), note: listText.Txt_MFSearch_Disclaimer2 };

/**
 * Needs a name, because removing funds works on the named list. Two links prepare state before
 * they open their page: startRemoval drops old marks, and deleteOpenList puts the name into
 * concerned, without which the question about deletion leads back to start.
 */
export const list = menuPage({
  ...listed,
  titleFrom: lists.listName,
  header: wayOut(listPageText.Lbl_accessibility_Backbutton),
  entry: onlyIf(lists.hasName, start),
  rows: [
    searchBox,
    ...funds,
    heading(listPageText.Hdr_Manage),
    section({}, [
      way(listPageText.Btn_MFWatchlist_AddFund, tagged(taps.addFunds, open('lvq-pg-mf-watchlist-200')), {
        icon: 'c-add',
      }),
      way(
        listPageText.Btn_MFWatchlist_RemoveFunds,
        tagged(taps.removeFunds, tell(lists.startRemoval, { then: open('lvq-pg-mf-watchlist-450') })),
        { icon: 'c-minus', when: lists.hasFunds },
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
 * Guarded by isOpen rather than hasName: the funds last traded have no name, so the other guard
 * would turn everyone away.
 */
export const lastTraded = menuPage({
  ...listed,
  title: tradedText.Lbl_MFWatchlist_LastTraded,
  header: wayOut(tradedText.Lbl_accessibility_Backbutton),
  entry: isOpen,
  rows: [searchBox, ...funds],
});

/**
 * A pick takes effect at once through choosePeriod. The button below reports the chosen period and
 * closes the sheet, so leaving without it doesn't undo the pick.
 */
export const period = pickerSheet({
  title: tradedText.Lbl_MFWatchlist_DisplayBy,
  entry: isOpen,
  options: lists.getMFLastTradedDisplayReturnContent,
  onPick: tell(lists.choosePeriod),
  footer: [tradedText.Btn_LastTraded_Done, tagged(lists.periodTag, close())],
});

/**
 * Works like the sheet for periods. An order for which the market has no label is missing from the
 * options.
 */
export const order = pickerSheet({
  title: tradedText.Lbl_MFWatchlist_SortBy,
  entry: isOpen,
  options: lists.getMFLastTradedSortbyContent,
  onPick: tell(lists.chooseOrder),
  footer: [tradedText.Btn_LastTraded_Done, tagged(lists.sortTag, close())],
});

/**
 * Doesn't clear the marks itself; startRemoval does so on the way in. Whoever cancels the question
 * that follows finds his ticks as he left them.
 */
export const removal = page({
  title: listPageText.Btn_MFWatchlist_RemoveFunds,
  entry: onlyIf(lists.hasName, start),
  blocks: [
    block('v2-option-picker', {
      from: into('options', lists.removalOptions),
      on: { itemClicked: tell(lists.mark) },
    }),
  ],
  footer: [
    button(
      removalText.Btn_MFWatchlist_DeleteFund,
      tagged(lists.getMFWatchlistRemovefundsSiteCatalyst, open('lvq-pg-mf-watchlist-455')),
      { enabled: lists.hasMarked },
    ),
    button(removalText.Btn_MFWatchlist_Cancel, back, { look: 'secondary' }),
  ],
});

/**
 * Lists the marked funds by name before they go. After a removal the provider has already taken
 * them out of its state, so the list can open without another request of its own. An unknown
 * outcome leads to start, where the lists are read anew.
 */
export const removalQuestion = confirmSheet({
  title: removalText.Hdr_MFWatchlist_RemoveConfirm,
  entry: onlyIf(lists.hasName, start),
  intro: removalText.Txt_MFWatchlist_RemoveConfirm,
  details: lists.markedFunds,
  confirm: [
    removalText.Btn_MFWatchlist_DeleteFund,
    tagged(
      taps.confirmRemoval,
      call(lists.removeMarked, {
        removed: openList,
        refused: replace('lvq-pg-mf-watchlist-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [removalText.Btn_MFWatchlist_Cancel, tagged(taps.cancelRemoval, close())],
});

/**
 * A tap deletes nothing yet: it notes the list in concerned and opens the question, which reads it
 * from there.
 */
export const deletion = menuPage({
  title: deletionText.Hdr_MFWatchlist_DeleteWatchlist,
  header: wayOut(deletionText.Lbl_Accessibility_Backbutton),
  entry: isOpen,
  rows: [
    ways(
      lists.getDynamicWatchLists,
      tagged(taps.chooseDeletion, tell(lists.chooseDeletion, { then: open('lvq-pg-mf-watchlist-355') })),
    ),
  ],
});

/**
 * Serves both the page of all lists and the page of one list, as each sets concerned first. A
 * refusal replaces the question, so that going back doesn't lead to it again.
 */
export const deletionQuestion = confirmSheet({
  title: deletionText.Hdr_MFWatchlist_DeleteConfirm,
  entry: onlyIf(lists.hasConcerned, start),
  intro: lists.getDeleteWatchlistData,
  confirm: [
    deletionText.Btn_MFWatchlist_Proceed,
    tagged(
      lists.confirmDeletionTag,
      call(lists.deleteList, {
        deleted: start,
        refused: replace('lvq-pg-mf-watchlist-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [deletionText.Btn_MFWatchlist_Cancel, tagged(lists.cancelDeletionTag, close())],
});

// New funds

const openFound = tagged(
  addition.fundTag,
  call(addition.watchlistFundClick, {
    fund: open('lvq-pg-mutualfund-funddetails'),
    notavailable: open('lvq-pg-mf-watchlist-notavailable'),
  }),
);

/**
 * Best sellers, recent searches and found funds share one page, and the conditions of the addition
 * provider decide which blocks show. A found fund and a share class lead on through the same
 * openFound, so both can end at the sheet for funds that aren't available.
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

export const topSellers = sheet({
  title: additionText.Hdr_MFWatchlist_TopSeller,
  header: wayOut(additionText.Lbl_Accessibility_DownChevron),
  blocks: [paragraph(additionText.Txt_TopSeller)],
  footer: [button(additionText.Btn_GoOn, close())],
});

/**
 * Needs ofFund, which openAddRemove sets before it answers 'lists'. After a change the sheet can
 * stay, because toggleFund turns the tick in that state itself. After an unknown outcome the ticks
 * may no longer be true, so it closes, and openAddRemove reads them afresh next time. A new list
 * replaces this sheet instead of lying on top of it.
 */
export const addRemove = sheet({
  title: bookmarkText.Hdr_MFWatchlist_AddFund,
  header: wayOut(bookmarkText.Lbl_Accessibility_DownChevron),
  entry: onlyIf(lists.hasFund, start),
  blocks: [
    note(bookmarkText.Txt_Toggle),
    block('v2-option-picker', {
      from: into('options', lists.getAddRemoveDynamicWatchLists),
      on: {
        itemClicked: tagged(
          lists.getMFAddFundButtonSiteCatalyst,
          call(lists.toggleFund, {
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
 * concerned is the list that toggleFund tried to fill. editFullList opens it through the same
 * method as the dashboard, which is why lastTrade is among the outcomes, though an empty name
 * alone leads to it.
 */
export const full = confirmSheet({
  title: fullText.Hdr_MFWatchlist_Full,
  entry: onlyIf(lists.hasConcerned, start),
  intro: fullText.Txt_MFWatchlist_Full,
  confirm: [
    fullText.Btn_MFWatchlist_EditWatchlist,
    tagged(
      taps.editFull,
      call(lists.editFullList, { watchlist: openList, lastTrade: stay, refused: notShown }),
    ),
  ],
  cancel: [fullText.Btn_MFWatchlist_Cancel, tagged(taps.cancelFull, close())],
});
