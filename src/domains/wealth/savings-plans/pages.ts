/*
 * Describes the pages on which an investor picks an account, looks at its savings plans and
 * changes or cancels one. The pages keep no state of their own: they point to members of the
 * provider, and a call maps the outcomes the provider names to the next steps, so the keys here
 * and the strings returned there must agree. Pages in the middle of the road begin with a check
 * that the provider still has what they show, and lead back to the accounts if not.
 */
import {
  accordion,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  emptyList,
  enter,
  errorSheet,
  formPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  stay,
  tagged,
  tell,
  toDesktop,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { termsText } from '../shared/order-terms';
import * as tags from './tags';
import { text } from './texts';

const rsp = provider('SavingsPlans');
const start = open('lvq-pg-rsp-accounts');
const plans = open('lvq-pg-rsp-list');
const review = open('lvq-pg-rsp-confirm');

/**
 * The bank is asked before anything is shown. Only with several accounts and none settled does the
 * customer see this page; with one he goes straight to its plans.
 */
export const accounts = menuPage({
  title: text.Hdr_Accounts,
  tag: tags.accountsShown,
  entry: call(rsp.relationshipPayoadCall, {
    several: enter,
    one: plans,
    none: open('lvq-pg-rsp-none'),
    SG_MANAGERSP_BAU: toDesktop(text.Url_Desktop),
    error: open('lvq-pg-rsp-unavailable'),
  }),
  intro: text.Txt_Accounts,
  rows: [section({}, [ways(rsp.accountRows, tell(rsp.getRspSelection, { then: plans }))])],
  onBack: leave,
});

export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The plans are loaded on entry, which is why other pages lead here after a change, a cancellation
 * or an unclear outcome. An account is offered for choosing only if there are several; a sole one
 * is merely named.
 */
export const list = menuPage({
  title: text.Hdr_Accounts,
  tag: tags.planPage('View RSP'),
  entry: call(rsp.findPlans, {
    found: enter,
    lost: start,
    error: open('lvq-pg-rsp-unavailable'),
  }),
  rows: [
    choice(text.Lbl_Account, rsp.chosenAccount, open('lvq-pg-rsp-account'), { when: rsp.hasSeveralAccounts }),
    details(rsp.onlyAccount),
    section({}, [ways(rsp.planRows, tell(rsp.choosePlan, { then: open('lvq-pg-rsp-detail') }))]),
    emptyList(text.Txt_Empty, { when: rsp.hasNoPlans }),
  ],
});

/**
 * The list lies below this sheet and shows what the provider now holds, so after found nothing
 * more has to open.
 */
export const account = pickerSheet({
  title: text.Txt_Accounts,
  entry: onlyIf(rsp.hasSeveralAccounts, start),
  options: rsp.accountRows,
  onPick: close(1, call(rsp.seePlansOf, { found: stay, lost: start, error: open('lvq-pg-rsp-unavailable') })),
});

/**
 * Editing first asks whether the customer may invest now, and may end at the hindrances.
 * Cancelling has no such check, so that he can stop a plan he could not change.
 */
export const detail = reviewPage({
  title: text.Hdr_Detail,
  tag: tags.planPage('RSP Details'),
  entry: onlyIf(rsp.hasPlan, start),
  details: rsp.planLines,
  confirm: [
    text.Btn_Edit,
    tagged(
      tags.editTapped,
      call(rsp.getManageRspSelected, {
        SUCCESS: open('lvq-pg-rsp-edit'),
        refused: open('lvq-pg-rsp-hindered'),
      }),
    ),
  ],
  cancel: [text.Btn_CancelPlan, tagged(tags.cancelTapped, open('lvq-pg-rsp-cancel')), { look: 'negative' }],
});

/** Says why, and leads to where the customer can put it right. */
export const hindered = errorSheet({
  title: text.Hdr_Hindered,
  tag: tags.hindered,
  blocks: [
    way(
      text.Btn_RiskProfile,
      call(rsp.openRiskProfile, { screens: toScreen('RISKPROFILE', rsp.relationship) }),
      {
        icon: 'c-portfolio',
        when: rsp.lacksProfile,
      },
    ),
    way(
      text.Btn_Knowledge,
      call(rsp.openKnowledge, { screens: toScreen('PRODUCTKNOWLEDGE', { from: 'EMF2' }) }),
      {
        icon: 'c-idea',
        when: rsp.lacksKnowledge,
      },
    ),
  ],
  also: [text.Btn_Plans, plans],
});

/**
 * Each choice goes to the provider at once, so it outlasts the trip to a calendar and back. Next
 * stays shut until a date differs from the plan the bank has.
 */
export const edit = formPage({
  titleFrom: rsp.getRSPEditListHeader,
  tag: tags.editShown,
  entry: onlyIf(rsp.isEditing, start),
  fields: [
    choice(text.Lbl_Next, rsp.nextDebit, open('lvq-pg-rsp-next-day')),
    note(rsp.getRSPEditDisClaimer),
    heading(text.Lbl_EndType),
    chips(text.Lbl_EndType, rsp.endTypes, tell(rsp.selectRspEndDateType)),
    choice(text.Lbl_End, rsp.end, open('lvq-pg-rsp-end-day'), { when: rsp.hasEnd }),
    heading(text.Lbl_RSP_Edit_Text),
    note(text.Lbl_RSP_Edit_SubText),
    section({}, [
      way(text.Lbl_RSP_Edit_Link, tell(rsp.openTerms), { icon: 'c-document' }),
      way(text.Lbl_RSP_Edit_Link2, tell(rsp.openNotes), { icon: 'c-document' }),
    ]),
    note(text.Lbl_RSP_Edit_SubText2),
  ],
  submit: [
    text.Btn_Next,
    call(rsp.finishEdit, { terms: open('lvq-pg-rsp-terms'), review }),
    { enabled: rsp.isChanged },
  ],
});

/** Where the market has customers agree to them before each change. */
export const terms = formPage({
  action: { icon: 'c-question', label: text.Lbl_Questions, onTap: open('lvq-pg-mutualfund-faq') },
  title: termsText.Hdr_MFSwitch_PreProcess_Terms_Header,
  entry: onlyIf(rsp.isEditing, start),
  intro: termsText.Txt_MFBuy_Terms_By_Longtxt,
  fields: [
    section({}, [
      way(termsText.Txt_MFBuy_Terms_By_Link, tell(rsp.getMFUAESwitchTermsText), { icon: 'c-document' }),
    ]),
    consent(rsp.termsConsent, tell(rsp.acknowledge), { destroy: rsp.forgetReading }),
  ],
  submit: [termsText.Btn_MFBuy_Terms_ConfirmButton, review, { enabled: rsp.hasRead }],
});

/**
 * The day is stored before the sheet closes, so that the form below shows it.
 */
export const nextDay = calendarSheet({
  title: text.Lbl_Next,
  entry: onlyIf(rsp.isEditing, start),
  days: rsp.nextDebitDays,
  onPick: tell(rsp.chooseNextDebit, { then: close() }),
});

export const endDay = calendarSheet({
  title: text.Lbl_End,
  entry: onlyIf(rsp.isEditing, start),
  days: rsp.endDays,
  onPick: tell(rsp.chooseEnd, { then: close() }),
});

/**
 * Shared by the page and its button, so that the tap is counted under the page it belongs to.
 */
const reviewed = 'RSP Details|Review & Confirm';

/**
 * A refusal here opens the same sheet as one before editing. If the outcome is unknown, the list
 * is loaded afresh and shows whether the change went through.
 */
export const confirm = reviewPage({
  title: text.Hdr_Confirm,
  tag: tags.planPage(reviewed),
  entry: onlyIf(rsp.isEditing, start),
  details: rsp.editedLines,
  confirm: [
    text.Btn_Confirm,
    tagged(
      tags.planTap(reviewed, text.Btn_Confirm),
      call(rsp.update, {
        changed: open('lvq-pg-rsp-changed'),
        refused: open('lvq-pg-rsp-hindered'),
        unknown: plans,
      }),
    ),
  ],
});

/**
 * One handler serves opening and closing, because the event itself says which it was. Only the
 * head is built here; the body is the page whose name getSummaryShow gives.
 */
export const changed = resultPage({
  title: text.Lbl_RSP_ShowSummary_ToastText,
  entry: onlyIf(rsp.isUpdated, start),
  message: rsp.getSummaryContent,
  blocks: [
    section({}, [
      accordion(
        {
          from: rsp.getSummaryShow,
          onExpand: tell(rsp.toggleSummary),
          onCollapse: tell(rsp.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
  ],
  done: [text.Btn_Done, plans],
});

/** Below the result. */
export const summary = page({ blocks: [details(rsp.editedLines)] });

/**
 * The refusal replaces this sheet instead of covering it, so that the question is gone once the
 * answer is there.
 */
export const cancel = confirmSheet({
  title: text.Hdr_Cancel,
  tag: tags.planPage('Cancel SIP'),
  entry: onlyIf(rsp.hasPlan, start),
  intro: text.Txt_Cancel,
  details: rsp.planLines,
  confirm: [
    text.Btn_YesCancel,
    tagged(
      tags.cancellingConfirmed,
      call(rsp.cancel, {
        cancelled: open('lvq-pg-rsp-cancelled'),
        refused: replace('lvq-pg-rsp-not-cancelled'),
        unknown: plans,
      }),
    ),
  ],
  cancel: [text.Btn_Back, tagged(tags.cancellingLeft, close())],
});

/** It may have changed elsewhere: the list says how things stand. */
export const notCancelled = errorSheet({
  title: text.Hdr_NotCancelled,
  tag: tags.hindered,
  done: [text.Btn_Done, plans],
});

export const cancelled = resultPage({
  title: text.Hdr_Cancelled,
  entry: onlyIf(rsp.isCancelled, start),
  message: text.Txt_Cancelled,
  done: [text.Btn_Done, plans],
});
