/*
 * Leads a visitor from his details through a code to his pending applications, and from there
 * onwards or to a new application. The ApplicationRetrieval provider keeps what is typed and
 * found; its keys decide the next page, and refusals share one error sheet. The order is kept by
 * guards: the code page needs a code to have been asked for, and the pending page and the sheet
 * for starting anew need an answer to that code.
 */
import {
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  errorSheet,
  field,
  fixed,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  richText,
  tell,
} from '#lumora/builders';
import { text } from './texts';

const retrieval = provider('ApplicationRetrieval');
const start = open('lvq-pg-retrieval-details');
const failedPage = open('lvq-pg-retrieval-failed');
/**
 * One condition for the heading and the three contact fields, so they appear and vanish together.
 */
const byContact = { when: retrieval.isByContactSupported };

/**
 * The reference is always offered, the contact fields only where the rule allows them. The button
 * waits until the provider can make a request from what is typed. Applying anew takes the place of
 * a cancel button, and is shown only when account opening is offered.
 */
export const details = formPage({
  title: text.Hdr_Retrieval,
  intro: text.Txt_Retrieval,
  fields: [
    field(text.Lbl_Reference, retrieval.referenceField, tell(retrieval.enterReference)),
    heading(text.Txt_ApplicationRetrieval_ContinueApplication_Header, byContact),
    choice(text.Lbl_CountryCode, retrieval.chosenCountryCode, open('lvq-pg-retrieval-country'), byContact),
    field(text.Lbl_Mobile, retrieval.mobileField, tell(retrieval.enterMobile), {
      kind: 'numeric-only',
      ...byContact,
    }),
    field(text.Lbl_Email, retrieval.emailField, tell(retrieval.enterEmail), byContact),
  ],
  submit: [
    text.Btn_ApplicationRetrieval_Continue,
    call(retrieval.requestCode, { asked: open('lvq-pg-retrieval-code'), refused: failedPage }),
    { enabled: retrieval.hasDetails },
  ],
  cancel: [
    text.Btn_ApplicationRetrieval_ApplyNow,
    call(retrieval.startNew, { none: failedPage }),
    { when: retrieval.canApply },
  ],
});

/**
 * The sheet closes after the choice is stored, and the details page then shows the new country
 * code from the shared state.
 */
export const countryCode = pickerSheet({
  title: text.Txt_ApplicationRetrieval_SelectCountryCode_Header,
  options: retrieval.getCountryCodeOption,
  onPick: tell(retrieval.chooseCountryCode, { then: close() }),
  search: { label: text.Txt_ApplicationRetrieval_SearchCountry_Placeholder },
});

/**
 * A wrong code gives no key, so the visitor stays here and reads the error at the field. The keys
 * below are for codes that were accepted and for other refusals.
 */
export const code = formPage({
  title: text.Hdr_Code,
  entry: onlyIf(retrieval.isAsked, start),
  intro: text.Txt_Code,
  fields: [
    field(text.Lbl_Code, retrieval.codeField, tell(retrieval.enterCode), {
      kind: 'numeric-only',
      maxLength: 6,
    }),
  ],
  submit: [
    text.Btn_Code,
    call(retrieval.retrieve, {
      found: open('lvq-pg-retrieval-pending'),
      none: open('lvq-pg-retrieval-none'),
      refused: failedPage,
    }),
    { enabled: retrieval.hasCode },
  ],
  cancel: [text.Btn_NoCode, open('lvq-pg-retrieval-no-code')],
});

/**
 * Shared by the two result pages without an application to resume. It starts anew at once, as
 * there is no found application to pass over.
 */
const apply = button(text.Btn_Apply, call(retrieval.startNew, { none: failedPage }), {
  when: retrieval.canApply,
});

/**
 * Reads no retrieved data and so has no guard. Its main button leads back to the details, where
 * the visitor can check what he typed.
 */
export const noCode = resultPage({
  kind: 'nothing',
  title: text.Hdr_NoCode,
  message: text.Txt_NoCode,
  blocks: [apply],
  done: [text.Btn_Check, start, { look: 'secondary' }],
});

/**
 * Back goes to the details and skips the code page, which has already been answered. The link
 * opens a sheet that asks for confirmation, because starting anew here passes over applications
 * that were found.
 */
export const pending = formPage({
  title: text.Hdr_Pending,
  entry: onlyIf(retrieval.hasFound, start),
  intro: text.Txt_Pending,
  fields: [
    block('v2-option-picker', {
      from: into('options', retrieval.pendingApplications),
      on: { itemClicked: tell(retrieval.select) },
    }),
    block('v2-content-template-001', {
      from: fixed({
        text: text.Txt_ApplicationRetrieval_StartNewApplication_Desc,
        link: text.Txt_ApplicationRetrieval_StartNewApplication_Header,
      }),
      when: retrieval.canApply,
      on: { linkClicked: open('lvq-pg-retrieval-new') },
    }),
  ],
  submit: [
    text.Btn_ApplicationRetrieval_ResumeApplication_Next,
    call(retrieval.navigateToKeslPage, { none: failedPage }),
    { enabled: retrieval.hasSelected },
  ],
  cancel: [text.Btn_ApplicationRetrieval_ResumeApplication_Cancel, leave],
  onBack: start,
});

/**
 * Reached when the code was accepted but the list came back empty, as opposed to a refusal, which
 * opens the error sheet.
 */
export const none = resultPage({
  kind: 'nothing',
  title: text.Txt_ApplicationRetrieval_NoPendingApplication_Error_Header,
  blocks: [richText(text.Txt_ApplicationRetrieval_NoPendingApplication_Error_Message), apply],
  done: [text.Btn_Check, start, { look: 'secondary' }],
});

/**
 * The guard holds the sheet to visitors whose code was answered; opened without that, it leads to
 * the start.
 */
export const startNew = confirmSheet({
  title: text.Txt_ApplicationRetrieval_Confirm_StartNewApplication_Header,
  entry: onlyIf(retrieval.hasFound, start),
  intro: text.Txt_ApplicationRetrieval_Confirm_StartNewApplication_Desc,
  confirm: [text.Btn_Confirm, call(retrieval.startNew, { none: failedPage })],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });
