/*
 * Leads the customer from the list of limits through a new amount and its confirmation to the
 * result. The provider keeps what is loaded, chosen and typed, and the outcomes of its calls
 * decide which page follows. Edit, confirm and success build on an earlier step, so each first
 * checks that the provider has what it needs and otherwise goes to the start.
 */
import {
  asSheet,
  back,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { confirmClick, confirmView, failureView, settingsClick, settingsView, successView } from './tags';
import { errorText, text } from './texts';

const limits = provider('BlikSettings');
/**
 * Opening the list loads the limits anew, so it also shows a change that has just been made.
 */
const start = open('lvq-pg-bliklimits-000');

/**
 * A failed call and a reply without a limit that the app knows end on the same page; a customer
 * who isn't enrolled gets one of his own.
 */
export const list = menuPage({
  title: text.Hdr_Limits,
  entry: call(limits.dpEnrollCheck, {
    LUMORA_BLIK_LIMIT_SUCCESS: enter,
    LUMORA_BLIK_LIMIT_NO_DATA: open('lvq-pg-bliklimits-unavailable'),
    LUMORA_BLIK_LIMIT_FAILED: open('lvq-pg-bliklimits-not-enrolled'),
    error: open('lvq-pg-bliklimits-unavailable'),
  }),
  intro: limits.introduction,
  rows: [ways(limits.limitRows, tell(limits.choose, { then: open('lvq-pg-bliklimits-100') }))],
});

export const notEnrolled = unavailablePage({ title: text.Hdr_NotEnrolled, message: text.Txt_NotEnrolled });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Saving only opens the confirmation, and nothing is sent from here. The button depends on an
 * amount, which the provider keeps only while it is allowed.
 */
export const edit = formPage({
  title: text.Hdr_Edit,
  tag: settingsView,
  entry: onlyIf(limits.hasLimit, start),
  fields: [
    heading(limits.title),
    details(limits.currentLimit),
    field(
      text.Lbl_NewLimit,
      limits.amountField,
      tagged(limits.getBlikErrorPageSiteCatalyst, tell(limits.enterAmount)),
      { kind: 'amount' },
    ),
  ],
  note: limits.getBlikLimitHeaderDesc,
  submit: [
    text.Txt_blikLimit_Save,
    tagged(settingsClick(text.Txt_blikLimit_Save), open('lvq-pg-bliklimits-confirm')),
    { enabled: limits.hasAmount },
  ],
  cancel: [text.Txt_blikLimit_Cancel, tagged(settingsClick(text.Txt_blikLimit_Cancel), back)],
});

/**
 * The results take the place of the confirmation, so that the customer doesn't return to it and
 * send twice. If the outcome is unknown, the list asks the bank which limits hold now.
 */
const send = call(limits.updateBlikLimitConfirm, {
  success: replace('lvq-pg-bliklimits-success'),
  exceedlimit: replace('lvq-pg-bliklimits-910'),
  transactiondenied: replace('lvq-pg-bliklimits-920'),
  refused: replace('lvq-pg-bliklimits-900'),
  unknown: start,
});

/**
 * Declining just closes the sheet; what was typed stays with the provider.
 */
export const confirm = confirmSheet({
  title: text.Lbl_BlikLimit_UpdateConfirm_Hdr,
  tag: confirmView,
  entry: onlyIf(limits.hasAmount, start),
  intro: limits.confirmDesc,
  details: limits.summary,
  confirm: [text.Txt_blikLimit_Confirm, tagged(confirmClick(text.Txt_blikLimit_Confirm), send)],
  cancel: [text.Txt_blikLimit_Decline, tagged(confirmClick(text.Txt_blikLimit_Decline), close())],
});

export const success = asSheet(
  resultPage({
    title: limits.successHeader,
    tag: successView,
    entry: onlyIf(limits.isUpdated, start),
    message: limits.reminderText,
    details: limits.newLimit,
    done: [text.Lbl_BlikSttings_Success_FooterButtonText, start],
  }),
);

/**
 * For refusals that have no sheet of their own below. The tag reports another text than the one
 * that the customer reads.
 */
export const failed = errorSheet({
  title: errorText.Lbl_BlikSttings_ErrorPageHeaderText,
  tag: failureView(text.Txt_API_Error_Desc),
  message: errorText.Lbl_BlikSttings_ErrorPageMessage,
  done: [errorText.Btn_BlikSttings_ErrorPageButtonText, close()],
});

export const exceeded = errorSheet({
  title: text.Hdr_Exceed_Error,
  tag: failureView(text.Txt_Exceed_Error_Desc),
  message: text.Txt_Exceed_Error_Desc,
});

export const denied = errorSheet({
  title: text.Hdr_Deny_Error,
  tag: failureView(text.Txt_Deny_Error_Desc),
  message: text.Txt_Deny_Error_Desc,
});
