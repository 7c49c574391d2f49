/*
 * Describes the way through a debit card's daily limits: list, edit, review and result, with side
 * pages for notices, failures and questions. One provider carries the chosen limit and the new
 * amount from page to page. The later steps check on entry for the state they need and name the
 * start as the other way. Only the review sends a change to the bank.
 */
import {
  back,
  block,
  call,
  close,
  details,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  reviewPage,
  section,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { editText, failedText, faqText, limitsText, reviewText, updatedText } from './texts';

const limits = provider('ManageLimit');
const start = open('lvq-pg-dailylimits-100');

/**
 * Shared by the list and the notice. It reads the card in hand, which getLimits has to take first.
 */
const card = section({}, [
  block('v2-label-icon-group', { from: limits.card, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
]);

/**
 * An empty list of limits ends as an error too, not as an empty page. chooseLimit has to run
 * before the edit page opens, because that page needs the chosen limit.
 */
export const list = menuPage({
  title: limitsText.Hdr_Limits,
  entry: call(limits.getLimits, {
    success: enter,
    notice: open('lvq-pg-dailylimits-notice'),
    gone: open('lvq-pg-managecards-cards'),
    error: open('lvq-pg-dailylimits-unavailable'),
  }),
  rows: [
    card,
    section({}, [
      ways(limits.limitRows, tell(limits.chooseLimit, { then: open('lvq-pg-dailylimits-200') })),
      way(limitsText.Btn_Questions, open('lvq-pg-dailylimits-400'), { icon: 'c-help' }),
    ]),
  ],
  note: limitsText.Txt_Limits,
});

/**
 * For a card with settledBy. It has the same rows as the list, but as details, so no limit can be
 * chosen from here.
 */
export const notice = menuPage({
  title: limitsText.Hdr_Limits,
  entry: onlyIf(limits.hasLimits, start),
  intro: limits.manageDebitLimitInputHeader,
  rows: [card, details(limits.limitRows)],
});

export const unavailable = unavailablePage({
  title: failedText.Hdr_Unavailable,
  start,
});

/**
 * The button only opens the review. It stays off for an amount that isn't allowed and for one
 * equal to the current limit. The step buttons write through the same method as typing, so they
 * meet the same checks.
 */
export const edit = formPage({
  titleFrom: limits.manageLimitHeader,
  entry: onlyIf(limits.hasLimit, start),
  intro: limits.getHeaderContent,
  fields: [
    field(editText.Lbl_Limit, limits.amountField, tell(limits.enterAmount), { kind: 'amount' }),
    block('v2-label-icon-group', {
      from: limits.stepButtons,
      on: { buttonClicked: tell(limits.lowerAmount), actionButton2Clicked: tell(limits.raiseAmount) },
    }),
  ],
  note: limits.getHeaderTermsCondition,
  submit: [editText.Btn_Update, open('lvq-pg-dailylimits-300'), { enabled: limits.hasAmount }],
  cancel: [editText.Btn_Cancel, back],
});

/**
 * Both the details and updateLimit need the amount, hence the check on entry. After an unknown
 * outcome, the start asks the bank again which limit holds.
 */
export const review = reviewPage({
  title: reviewText.Hdr_Review,
  entry: onlyIf(limits.hasAmount, start),
  details: limits.getDebitlimitDetails,
  confirm: [
    reviewText.Btn_Confirm,
    call(limits.updateLimit, {
      success: open('lvq-pg-dailylimits-700'),
      refused: open('lvq-pg-dailylimits-900'),
      unknown: start,
    }),
  ],
  cancel: [editText.Btn_Cancel, back],
});

/**
 * Only a successful update sets what isUpdated looks for, and choosing a limit clears it.
 */
export const updated = resultPage({
  title: updatedText.Hdr_Updated,
  entry: onlyIf(limits.isUpdated, start),
  message: limits.getSuccessMessage,
  details: limits.getDebitlimitSuccessDetails,
  done: [updatedText.Btn_Done, start],
});

/**
 * A refusal leaves the chosen limit and the amount as they were, so closing the sheet loses
 * neither.
 */
export const failed = errorSheet({
  title: failedText.Hdr_DebitSpendLimitSettings_900,
  message: failedText.Txt_DebitSpendLimitSettings_900_Desc1,
  done: [failedText.Txt_DebitSpendLimitSettings_900_Desc2, close()],
});

export const questions = faqPage({
  title: faqText.Txt_debit_card_limit_faq,
  questions: [
    { question: faqText.Txt_Question1, answer: faqText.Txt_Answer1 },
    { question: faqText.Txt_Question2, answer: faqText.Txt_Answer2 },
    { question: faqText.Txt_Question3, answer: faqText.Txt_Answer3 },
  ],
});
