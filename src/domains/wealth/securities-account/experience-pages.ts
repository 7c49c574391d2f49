import {
  block,
  button,
  calendarSheet,
  call,
  close,
  consent,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  type Step,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
} from '#lumora/builders';
import * as tags from './tags';
import { experienceText as text } from './texts';

const review = provider('CustomerAccountReview');
const securities = provider('SecuritiesAccountOpening');
const start = open('lvq-pg-car-questions');
const refused = open('lvq-pg-car-refused');

const fields = [
  paragraph(review.lastTime),
  heading(text.Lbl_Criteria),
  block('v2-option-picker', {
    from: into('options', review.criteria),
    on: { itemClicked: tagged(review.getonQuestionGroupClickedSC, tell(review.carRadioSelected)) },
  }),
  block('v2-input', {
    from: review.choices,
    on: {
      labelClicked: call(
        review.ask,
        { option: open('lvq-pg-car-option'), day: open('lvq-pg-car-day') },
        { kv: true },
      ),
    },
  }),
  field(text.Lbl_employer, review.employer, tell(review.enterEmployer), {
    when: review.hasWorked,
    maxLength: 100,
  }),
  field(text.Lbl_score, review.score, tell(review.onInputScopeChange), {
    when: review.hasTakenCourse,
    kind: 'numeric-only',
    maxLength: 3,
  }),
  button(text.Lnk_RiskWarning, tell(review.openRiskWarning), { look: 'link' }),
  button(text.Lnk_Glossary, tell(review.openGlossary), { look: 'link' }),
  consent(review.declaration, tell(review.declare), { when: review.showDeclarationSection }),
  consent(review.riskWarning, tell(review.acceptRisks), { when: review.showDeclarationSection }),
];

const submit = (label: string, done: Step, unknown: Step) =>
  [
    label,
    tagged(tags.reviews.submit, call(review.submit, { done, refused, unknown })),
    { enabled: review.canSubmit },
  ] as const;

export const questions = formPage({
  title: text.Hdr_Page,
  tag: tags.reviews.alone,
  entry: call(review.begin, { asked: enter, error: open('lvq-pg-car-unavailable') }),
  intro: text.Txt_Page,
  fields,
  submit: submit(text.Btn_Submit, open('lvq-pg-car-done'), start),
});

/** The same before the customer opens a securities account. Once sent, they are behind him. */
export const beforeOpening = formPage({
  title: text.Hdr_Page,
  tag: tags.reviews.before,
  entry: onlyIf(review.isAsked, open('lvq_acq_hk_page2')),
  intro: text.Txt_Page,
  fields,
  submit: submit(
    text.Btn_Next,
    tell(securities.takeReview, { then: replace('lvq-pg-secacc-review') }),
    open('lvq_acq_hk_page2'),
  ),
});

const asked = { entry: onlyIf(review.isAsking, start) };

export const option = pickerSheet({
  ...asked,
  titleFrom: review.question,
  options: review.options,
  onPick: tagged(review.getSelectedOptionsSC, tell(review.choose, { then: close() })),
});

export const day = calendarSheet({
  ...asked,
  title: text.Lbl_assessmentDate,
  days: review.setAssesmentDateInput,
  onPick: tell(review.chooseDay, { then: close() }),
});

export const notSent = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

export const done = resultPage({
  title: text.Hdr_Done,
  tag: tags.reviews.sent,
  entry: onlyIf(review.isReviewed, start),
  message: review.outcome,
  done: [text.Btn_Done, tagged(tags.reviews.done, leave)],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
