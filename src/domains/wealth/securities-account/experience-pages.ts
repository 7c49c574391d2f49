import {
  block,
  button,
  calendarSheet,
  call,
  chips,
  close,
  consent,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  note,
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
} from '#lumora/builders';
import * as tags from './tags';
import { experienceText as text, formTexts } from './texts';

const review = provider('CustomerAccountReview');
const markets = provider('SecuritiesMarkets');
const form = provider('STOBrokerageCAR');
const start = open('lvq-pg-car-questions');
const refused = open('lvq-pg-car-refused');

const { CAR, CARCommon, CARSuccess, EbrkCAR } = formTexts;

const fields = [
  heading(text.Lbl_Criteria),
  block('v2-option-picker', {
    from: into('options', review.criteria),
    on: { itemClicked: tagged(review.getonQuestionGroupClickedSC, tell(review.carRadioSelected)) },
  }),
  paragraph(review.whyNothingToSend),
  block('v2-input', {
    from: review.choices,
    on: {
      labelClicked: tagged(
        review.getSubQesDownChevronInfoSiteCatalystInfo,
        call(review.ask, { option: open('lvq-pg-car-option'), day: open('lvq-pg-car-day') }, { kv: true }),
      ),
    },
  }),
  paragraph(text.Txt_AO_CAR_question_Tradingexperience, { when: review.hasTraded }),
  chips(
    text.Txt_AO_CAR_question_Tradingexperience,
    review.tradingChoices,
    tagged(review.getTradingExperienceCheckBoxSiteCatalystInfo, tell(review.carTEChipSelected)),
    { when: review.hasTraded },
  ),
  paragraph(text.Txt_AO_CAR_YesNotradingexperience_Error, { when: review.hasTradedTooLittle }),
  field(text.Txt_AO_CAR_question_Workexperience, review.employer, tell(review.enterEmployer), {
    when: review.hasWorked,
    maxLength: 100,
  }),
  field(text.Txt_AO_CAR_question_Onlineeducation, review.score, tell(review.onInputScopeChange), {
    when: review.hasTakenCourse,
    kind: 'numeric-only',
    maxLength: 3,
  }),
  button(
    text.Txt_AO_CAR_RiskWarningStatement,
    tagged(review.getRiskWarningSC, tell(review.openRiskWarning)),
    { look: 'link', when: review.isEnhanced },
  ),
  button(text.Txt_AO_CAR_Glossary, tell(review.openGlossary), { look: 'link', when: review.isEnhanced }),
  button(CARCommon.Lbl_Glossary, tell(review.openCommonGlossary), { look: 'link', when: review.isByItself }),
  note(text.Txt_AO_CAR_Customerdeclaration_Footnote, { when: review.isPlain }),
  paragraph(text.Txt_AO_CAR_TermsandConditions_Desc, { when: review.showDeclarationSection }),
  consent(review.declaration, tagged(review.getDeclarationSC, tell(review.declare)), {
    when: review.showDeclarationSection,
  }),
  consent(review.riskWarning, tagged(review.getRiskWarningSC, tell(review.acceptRisks)), {
    when: review.showDeclarationSection,
  }),
];

/** The questions, alone or on the way to something else. */
const questionPage = (
  entry: Step,
  [label, done, unknown]: readonly [label: string, done: Step, unknown: Step],
) =>
  formPage({
    title: CARCommon.Lbl_Sub_Header,
    tag: review.getQuestPageSC,
    entry,
    showBackToTopAfter: 200,
    backToTopText: text.Btn_AO_CAR_Termsandconditions_BacktoTop,
    intro: CARCommon.Lbl_Sub_Header_Desc,
    fields,
    submit: [
      label,
      tagged(review.getCARSubmitBtnSC, call(review.submit, { done, refused, unknown })),
      { enabled: review.canSubmit },
    ],
  });

export const questions = questionPage(call(review.begin, { asked: enter }), [
  CAR.Btn_Submit,
  open('lvq-pg-car-done'),
  start,
]);

const opening = open('LVQ_STOCKSERVICES_AOP');

/** Before the customer opens a securities account. Once sent, they are behind him. */
export const beforeOpening = questionPage(onlyIf(review.isAsked, opening), [
  EbrkCAR.Btn_Continue,
  tell(markets.takeReview, { then: replace('lvq-pg-secacc-review') }),
  opening,
]);

/** Before he applies for one on paper. */
export const beforeForm = questionPage(onlyIf(review.isAsked, opening), [
  EbrkCAR.Btn_Continue,
  tell(form.takeReview, { then: replace('lvq-pg-sto-ebrk-upload') }),
  opening,
]);

const asked = { entry: onlyIf(review.isAsking, start) };

export const option = pickerSheet({
  ...asked,
  titleFrom: review.question,
  options: review.options,
  onPick: tell(review.pick),
  footer: [
    text.Txt_AO_CAR_Diplomahigherqualification_confirm,
    tagged(review.getSelectedOptionsSC, tell(review.takePicked, { then: close() })),
    { enabled: review.hasPicked },
  ],
  cancel: [text.Txt_AO_CAR_Diplomahigherqualification_cancel, close()],
});

export const day = calendarSheet({
  ...asked,
  titleFrom: review.question,
  days: review.setAssesmentDateInput,
  onPick: tell(review.chooseDay, { then: close() }),
});

export const notSent = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

export const done = resultPage({
  title: CARSuccess.Hdr_Done,
  entry: onlyIf(review.isReviewed, start),
  message: CARSuccess.Txt_Done,
  details: review.receipt,
  done: [CARSuccess.Btn_Done, tagged(tags.reviews.done, leave)],
});
