/*
 * Builds the dashboard of lists and the ways to create or delete one. The dashboard's entry asks
 * the lists provider first, and the outcome decides whether it shows or gives way to creation, the
 * landing page or an error. A tap on a row loads the funds before a page opens, and deletion goes
 * from choosing a list to a question. Most steps store their choice on the provider first, for the
 * next page to read.
 */
import {
  asSheet,
  block,
  call,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  replace,
  section,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { bookmark, failed, funds, lists, notShown, start } from './steps';
import { taps } from './tags';
import { creationText, dashboardText, deletionText } from './texts';

/**
 * startCreation runs before the sheet opens. The entry and the footer share this step, so both
 * begin in the same state.
 */
const create = tell(lists.startCreation, { then: open('lvq-pg-mf-watchlist-100') });

/**
 * The rows mix named lists with the funds traded last: an empty payload leads to "lastTrade" and
 * its own page, a name to the page of that list.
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
        call(funds.getMFWatchlistDetailHeaderset, {
          lastTrade: open('lvq-pg-mf-lasttraded-100'),
          watchlist: open('lvq-pg-mf-watchlist-400'),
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

/**
 * Serves deletion and removal alike. Both bring it in with replace, so it takes the place of the
 * question that was refused.
 */
export const notChanged = errorSheet({ title: dashboardText.Hdr_Failed });

/**
 * A list made for a fund takes its own way out: the sheet closes and openAddRemove loads the lists
 * again, so that the picker includes the new one. A refusal keeps the sheet and what was typed,
 * while an unknown outcome goes to start, where the lists tell what happened.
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
            call(bookmark.openAddRemove, {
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

/**
 * chooseDeletion has to come before the question, whose entry checks that a list is concerned and
 * whose text is about that list.
 */
export const deletion = menuPage({
  title: deletionText.Hdr_MFWatchlist_DeleteWatchlist,
  header: wayOut(deletionText.Lbl_Accessibility_Backbutton),
  entry: onlyIf(lists.isOpen, start),
  rows: [
    ways(
      lists.getDynamicWatchLists,
      tagged(taps.chooseDeletion, tell(lists.chooseDeletion, { then: open('lvq-pg-mf-watchlist-355') })),
    ),
  ],
});

/**
 * Reached from the page above and from a list's own page, where deleteOpenList prepares it. Both
 * "deleted" and "unknown" go to start, because the list that was open may be gone.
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
