/*
 * Lays out the pages and sheets for viewing and changing contact details, and ties them to the
 * methods of one provider. A method answers with a word such as "saved" or "prove", and the page
 * maps each word to the next step. The way leads from the profile to the list of changes, to the
 * page of one part and its sheets, then to the review and one of the results. What the customer
 * writes lives in the provider, so pages that depend on it check on entry and go to `start` if it
 * isn't there.
 */
import {
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  formPage,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  reviewPage,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import { editText, emailText, failureText, profileText, resultText, reviewText } from './texts';

const demo = provider('DemoUpdate');
/**
 * Where the flow begins again: failed entry checks and answers whose outcome is unknown lead here.
 */
const start = open('lvq-pg-contactdetails-profile');
const edit = open('lvq-pg-contactdetails-edit');
/** Whoever has led here may show the details, and finds the new ones. */
const finish = [resultText.Txt_DemoConf_Done, leave] as const;

/**
 * Loads the profile on entry, and shows only once that has succeeded. After a confirmation with an
 * unknown outcome the page is opened anew, so the bank's current state is fetched instead of
 * guessed at.
 */
export const profile = page({
  title: profileText.Hdr_DemoProfile,
  tag: tags.viewContactInfoPageSiteCatalyst,
  entry: call(demo.getProfile, { shown: enter, error: open('lvq-pg-contactdetails-unavailable') }),
  onBack: leave,
  blocks: [
    paragraph(profileText.Txt_DemoProfile_Confirm, { when: demo.isConfirmationDue }),
    button(
      profileText.Lbl_DemoProfile_Confirm,
      call(demo.confirmProfile, {
        confirmed: stay,
        refused: open('lvq-pg-contactdetails-not-confirmed'),
        unknown: start,
      }),
      { look: 'secondary', when: demo.isConfirmationDue },
    ),
    details(demo.details),
    ways(demo.additions, edit),
  ],
  footer: [
    button(profileText.Link_DemoProfile_Edit, tagged(tags.editIconClickSiteCatalyst, edit), {
      when: demo.canUpdate,
    }),
  ],
});

/**
 * Its way out is `start`, which opens the profile and so tries to load it again.
 */
export const unavailable = unavailablePage({
  title: profileText.Err_DemoProfile_UnableToLoad,
  start,
});

export const notConfirmed = errorSheet({ title: profileText.Err_DemoProfile_Confirm });

/**
 * `choosePart` has to run before the page of the part opens, since that page turns away whoever
 * has no part. Going back asks `turnBack` first, so changes aren't dropped without a question. The
 * review button and the review page go by the same `canReview`.
 */
export const changes = menuPage({
  title: editText.Hdr_DemoEdit,
  tag: tags.editContactPersonalInfoPageSiteCatalyst,
  entry: call(demo.demoUpdateEditPageRender, { success: enter, start }),
  onBack: call(demo.turnBack, { changed: open('lvq-pg-contactdetails-leave'), unchanged: back }),
  rows: [
    ways(demo.entries, tell(demo.choosePart, { then: open('lvq-pg-contactdetails-part') })),
    note(demo.addressNotes),
    note(editText.Txt_DemoEdit_EmailFirst, { when: demo.lacksEmail }),
  ],
  footer: [editText.Btn_DemoEdit_Review, open('lvq-pg-contactdetails-review'), { enabled: demo.canReview }],
});

/** The e-mail addresses, one phone number, or one address. */
export const part = formPage({
  titleFrom: demo.partTitle,
  tag: demo.getEditPageSiteCatalyst,
  entry: onlyIf(demo.isWriting, start),
  action: {
    icon: 'c-help',
    label: editText.Lbl_DemoEdit_Help,
    onTap: open('lvq-pg-contactdetails-help'),
  },
  fields: [
    block('v2-input', {
      from: demo.fields,
      on: {
        valueChanged: tell(demo.write, { kv: true }),
        focusOut: tell(demo.leaveField, { kv: true }),
        labelClicked: call(
          demo.beginPicking,
          { picking: open('lvq-pg-contactdetails-picker') },
          { kv: true },
        ),
      },
    }),
    block('v2-label-icon-group', {
      from: demo.letterSwitch,
      set: { isSwitch: true },
      on: { switchToggle: tell(demo.turnLetters) },
    }),
    button(editText.Btn_DemoEdit_RemoveAddress, tell(demo.removeAddress), {
      look: 'link',
      when: demo.canRemove,
    }),
  ],
  submit: [
    editText.Btn_DemoEdit_Save,
    tagged(
      demo.editDetailSaveCLickedSiteCatalyst,
      call(demo.save, { saved: back, prove: open('lvq-pg-contactdetails-email') }),
    ),
    { enabled: demo.canSave },
  ],
  cancel: [editText.Btn_DemoEdit_Cancel, tagged(demo.editDetailCancelCLickedSiteCatalyst, back)],
});

/**
 * Opened after `beginPicking` has noted the field; without one there is no title and nothing to
 * choose. The choice is written first, and then the sheet closes onto a page that already shows
 * it.
 */
export const picker = pickerSheet({
  titleFrom: demo.pickerTitle,
  entry: onlyIf(demo.isPicking, start),
  options: demo.pickerOptions,
  onPick: tell(demo.pick, { then: close() }),
  search: {},
  noResult: editText.Txt_DemoEdit_No_SearchRecords,
});

/**
 * Title and text depend on the section of the open part, hence the check on entry.
 */
export const help = sheet({
  titleFrom: demo.getDemoUpdateToolTipDetails,
  entry: onlyIf(demo.isWriting, start),
  blocks: [paragraph(demo.helpText)],
  footer: [button(editText.Demo_Lvq_Txt_DemoEdit_Help_Close, close())],
});

/**
 * Opening this sheet sends the letter, so each new opening sends another. A verified address and a
 * skipped one both close the sheet and go back from the page beneath it, as that page is saved by
 * then. While the link is unopened the sheet stays, with the message showing, and he can check
 * again.
 */
export const email = confirmSheet({
  title: emailText.Hdr_EmailVerification_230,
  entry: call(demo.sendVerification, { sent: enter, start }),
  intro: demo.verificationText,
  blocks: [
    block('v2-label-icon-group', {
      from: into('textValue', demo.verificationError),
      set: { textValueVariation: 'small-negative', a11yUIUXAria: { textValue: { role: 'alert' } } },
    }),
    note(emailText.Txt_EmailVerification_230_Desc1),
    button(emailText.Btn_EmailVerification_230_resend, call(demo.resendEmail, { sent: stay, start }), {
      look: 'link',
    }),
  ],
  confirm: [
    emailText.Btn_EmailVerification_230_done,
    call(demo.checkVerification, { verified: close(1, back), open: stay }),
  ],
  cancel: [emailText.Btn_EmailVerification_230_skip, tell(demo.keepEmail, { then: close(1, back) })],
});

/**
 * Opened when `turnBack` reports changes. Leaving goes to `start`, staying only closes the sheet,
 * and the list of changes is still there beneath it.
 */
export const leaveNow = confirmSheet({
  title: editText.Hdr_DemoEdit_Leave,
  tag: tags.leaveNowOverlayPageSiteCatalyst,
  entry: onlyIf(demo.isEditing, start),
  intro: editText.Txt_DemoEdit_Leave,
  confirm: [editText.Btn_DemoEdit_Leave, tagged(tags.leaveNowOverlayYesClickedSiteCatalyst, start)],
  cancel: [editText.Btn_DemoEdit_Stay, tagged(tags.leaveNowOverlayNoClickedSiteCatalyst, close())],
});

/**
 * The entry check keeps out whoever arrives by another way with nothing to send. Each answer of
 * `updateProfile` has its own next step; an unknown outcome goes to `start`, where the profile is
 * loaded afresh and shows what the bank now holds.
 */
export const review = reviewPage({
  title: reviewText.Hdr_DemoReview,
  tag: tags.reviewInformationPageSiteCatalyst,
  entry: onlyIf(demo.canReview, start),
  details: demo.review,
  note: reviewText.Txt_DemoReview,
  confirm: [
    reviewText.Btn_DemoReview_Confirm,
    call(demo.updateProfile, {
      updated: open('lvq-pg-contactdetails-updated'),
      partly: open('lvq-pg-contactdetails-partly-updated'),
      failed: open('lvq-pg-contactdetails-not-updated'),
      refused: open('lvq-pg-contactdetails-refused'),
      unknown: start,
    }),
  ],
});

/**
 * Answers "refused" from the update, which is kept apart from "failed": that one has a page of its
 * own.
 */
export const refused = errorSheet({
  title: reviewText.Hdr_DemoReview_Refused,
  message: reviewText.Txt_DemoReview_Refused,
});

/**
 * The result pages show what the update has answered, so without an answer they lead to `start`.
 */
export const updated = resultPage({
  title: demo.updatedTitle,
  iconLabel: resultText.Lbl_A11Y_Success_Icon,
  tag: tags.successPageSiteCatalyst,
  entry: onlyIf(demo.isAnswered, start),
  details: demo.summary,
  done: finish,
});

/**
 * Looks like a failure but lists the summary and ends with `finish`, as the full success does,
 * because part of the changes has gone through.
 */
export const partlyUpdated = resultPage({
  kind: 'failure',
  title: resultText.Hdr_DemoConf_PartlyUpdated,
  tag: tags.successPageSiteCatalyst,
  entry: onlyIf(demo.isAnswered, start),
  message: demo.partlyText,
  details: demo.summary,
  done: finish,
});

/**
 * Nothing was changed, so there is no summary, and the button leads to `start` instead of out of
 * the flow.
 */
export const notUpdated = resultPage({
  kind: 'failure',
  title: failureText.Hdr_DemoConf_UpdateUnsuccess,
  iconLabel: failureText.Lbl_A11Y_Error_Icon,
  entry: onlyIf(demo.isAnswered, start),
  message: demo.failureMessage,
  done: [failureText.Txt_DemoConf_Done, start],
});
