/*
 * Lays out the way through special care, from the overview over the questions and the result to
 * the confirmation. The pages hold no state: they show what the provider tells, and pass taps back
 * to it. The word that a provider method returns, such as 'found' or 'kept', picks the next step
 * from the map beside the call. Entry conditions send whoever arrives without the state a page
 * needs back to the overview.
 */
import {
  block,
  call,
  choice,
  close,
  enter,
  errorSheet,
  formPage,
  leave,
  menuPage,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const care = provider('VulnerableCustomer');
const start = open('lvq-pg-specialcare-overview');
const failure = open('lvq-pg-specialcare-failed');

/**
 * Serves the questions and the agreement alike, since both are rows of the same make. The row's
 * kvPayload is the question's id, which care.answer needs as its second argument to know what was
 * answered.
 */
const asked = (from: typeof care.questionRows) =>
  block('v2-chips', {
    from,
    set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
    on: { selectionUpdated: tell(care.answer, { kv: true }) },
  });

/**
 * The bank is asked on entry, because the rows are made from its questionnaire.
 */
export const overview = menuPage({
  title: text.Hdr_Overview,
  tag: care.getSpecialCustomerAssessment100SiteCatalyst,
  entry: call(care.checkVCAQuestionnaire, {
    success: enter,
    error: open('lvq-pg-specialcare-unavailable'),
  }),
  intro: text.Txt_Overview,
  rows: [
    ways(
      care.assessmentRows,
      call(care.choose, {
        asked: open('lvq-pg-specialcare-questions'),
        nothingAsked: open('lvq-pg-specialcare-nothing-asked'),
      }),
    ),
  ],
  note: text.Txt_Private,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const nothingAsked = errorSheet({ title: text.Hdr_NothingAsked, message: text.Txt_NothingAsked });

/**
 * Once the bank has told its finding, hasSubject no longer holds, and this page sends to the
 * overview instead of taking answers again.
 */
export const questions = formPage({
  titleFrom: care.subjectName,
  entry: onlyIf(care.hasSubject, start),
  fields: [asked(care.questionRows)],
  submit: [
    text.Btn_Continue,
    call(care.updateVCAQuestionnaire, {
      found: open('lvq-pg-specialcare-result'),
      kept: start,
      refused: failure,
      unknown: start,
    }),
    { enabled: care.hasAnswered },
  ],
});

/** The bank has the answers: no way leads back to them. */
export const result = formPage({
  title: text.Hdr_Result,
  tag: care.tagResult,
  entry: onlyIf(care.hasFinding, start),
  onBack: start,
  fields: [
    block('v2-headline', { from: care.finding }),
    asked(care.agreementRows),
    choice(text.Lbl_Support, care.supportField, tagged(care.tagSupport, open('lvq-pg-specialcare-support')), {
      when: care.takesSupport,
    }),
  ],
  submit: [
    text.Btn_Proceed,
    tagged(
      care.lumoraVCMClickActionResultPg,
      call(care.confirmResult, {
        done: open('lvq-pg-specialcare-done'),
        refused: failure,
        unknown: start,
      }),
    ),
    { enabled: care.hasAgreed },
  ],
});

/**
 * Picking reports the choice, keeps it in the provider and closes the sheet. The bank hears of it
 * only when the result is confirmed.
 */
export const support = pickerSheet({
  title: text.Lbl_Support,
  entry: onlyIf(care.hasFinding, start),
  options: care.supportOptions,
  onPick: tagged(care.tagSupportTaken, tell(care.chooseSupport, { then: close() })),
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });

/**
 * Needs a confirmation that has gone through, the very thing that shuts the result page and the
 * support sheet.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  entry: onlyIf(care.isConfirmed, start),
  message: care.outcome,
  done: [text.Btn_Done, leave],
});
