/*
 * Lays out the pages on which customers see their deposits and change what happens when one is
 * due. A tap on the list stores the deposit and opens its details, from which two sheets edit the
 * renewal or the tenor. The pages only name methods of `managed`, and the result of a call picks
 * the next step.
 */
import {
  asSheet,
  call,
  chips,
  close,
  details,
  emptyList,
  enter,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  page,
  section,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { instructionFields } from './review-pages';
import { failure, list, managed, start, td, toBooking } from './steps';
import { views } from './tags';
import { instructionText, listText, manageText, tenorText, termsText } from './texts';

/**
 * The result of the entry call picks one of these keys. `toBooking` is spread first, so the keys
 * written out here win over the same ones in it.
 */
export const deposits = menuPage({
  title: listText.Hdr_timedeposit_title,
  tag: views.deposits,
  entry: call(td.dashboardApiCallToManageTD, {
    ...toBooking,
    LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE: enter,
    LUMORA_KTREFRESH_TIME_DEPOSIT_INTRO: start,
    error: open('lvq-pg-managedeposit-unavailable'),
  }),
  onBack: leave,
  rows: [
    ways(managed.depositRows, tell(managed.choose, { then: open('lvq-pg-managedeposit-detail') })),
    emptyList(manageText.Txt_None, { when: managed.hasNone }),
    emptyList(manageText.Txt_NotListed, { when: managed.areUntold }),
    way(manageText.Btn_About, open('lvq-pg-timedeposit-about'), { icon: 'c-savings', when: td.hasIntro }),
  ],
  footer: [manageText.Btn_Open, call(td.bookFromListpage, toBooking)],
});

export const unavailable = unavailablePage({ title: manageText.Hdr_Unavailable, start: list });

/**
 * Sends the customer back to the list where no deposit is chosen, since the details and both
 * sheets read it from the shared state.
 */
const chosen = onlyIf(managed.hasDeposit, list);

export const deposit = page({
  titleFrom: managed.depositName,
  tag: views.deposit,
  entry: chosen,
  blocks: [
    section({}, [details(managed.depositLines)]),
    section({}, [
      ways(
        managed.instructionRow,
        tell(managed.getRenewalInstructions, { then: open('lvq-pg-managedeposit-renewal') }),
      ),
      ways(
        managed.tenorRow,
        tell(managed.getRenewalInstructions, { then: open('lvq-pg-managedeposit-tenor') }),
      ),
      way(termsText.lbl_timedeposit_tc_link, tell(managed.openTerms), {
        icon: 'c-document',
        when: managed.showsTerms,
      }),
    ]),
  ],
});

/**
 * What either save can end in. Closing the sheet is enough after `saved`, because the provider has
 * by then put the new instructions into the state behind the details.
 */
const saved = { saved: close(), refused: failure, unknown: list };

export const renewal = asSheet(
  formPage({
    title: instructionText.Hdr_timedeposit_renewal_instructions,
    entry: chosen,
    fields: [
      ...instructionFields,
      chips(tenorText.Hdr_timedeposit_title, managed.tenorChoices, tell(managed.chooseTenor), {
        when: managed.asksForTenor,
      }),
    ],
    submit: [
      manageText.Btn_Save,
      call(managed.saveInstructions, saved),
      { enabled: managed.hasInstructions },
    ],
  }),
);

/**
 * A tenor is there to save from the start: the row that leads here exists only with a
 * `rolloverTenor`, which `getRenewalInstructions` has just preset.
 */
export const tenor = asSheet(
  formPage({
    titleFrom: managed.tenorTitle,
    entry: chosen,
    intro: managed.tenorContent,
    fields: [chips(tenorText.Hdr_timedeposit_title, managed.tenorChoices, tell(managed.chooseTenor))],
    submit: [manageText.Btn_Save, call(managed.saveTenor, saved)],
  }),
);
