/*
 * Lays out the pages on which the customer names his tax residences and explains where he is none.
 * The number he picks decides how many residence blocks are repeated, and once these are complete
 * he can tick that he has named all. That tick opens the way to the explanation, which he may fill
 * in or skip before the acknowledgement. The state is in the providers, and the entry conditions
 * guard against coming to a page too early.
 */
import {
  block,
  call,
  choice,
  close,
  confirmSheet,
  formPage,
  heading,
  into,
  onlyIf,
  open,
  page,
  provider,
  repeater,
  section,
  tagged,
  tell,
} from '#lumora/builders';
import { closes, pickFrom, tick } from './parts';
import { clickOn, viewOf } from './tags';
import { text } from './texts';

const tax = provider('TaxCertification');
const own = provider('TaxResidences');
/**
 * Where the entry conditions lead when the form has not got far enough.
 */
const start = open('lvq-pg-crs-start');
/**
 * The goal of three ways: proceeding, skipping an empty explanation, and confirming the skip of
 * one that was begun.
 */
const declarations = open('lvq-pg-crs-acknowledgement');

/**
 * The button depends on the tick alone, and the tick is shown only while the residences are
 * complete. Picking another number of countries takes the tick back.
 */
export const residences = formPage({
  title: text.Hdr_CRS_Taxation,
  tag: viewOf('residences'),
  entry: onlyIf(tax.isDeclared, start),
  intro: text.Txt_CRS_TaxationDetail_Title1,
  fields: [
    choice(text.Txt_CRS_TaxationDetail_Title2, own.getTaxationDetail, pickFrom),
    repeater(own.residences, { residence: 'lvq-pg-crs-residence' }),
    tick(
      text.Txt_CRS_TaxationDetail_FOOTER_ACCEPT,
      own.getTaxationFooterAcceptanceeData,
      own.getTaxationFooterBtnStatus,
      own.areResidencesComplete,
    ),
  ],
  submit: [
    text.Txt_CRS_TaxationDetail_FOOTER_BTN,
    open('lvq-pg-crs-explanation'),
    { enabled: own.hasNamedAll },
  ],
});

/** One of them. */
export const residence = page({
  blocks: [
    section({}, [
      block('v2-input', { from: own.getTaxationTaxResidenceDetail, on: { labelClicked: pickFrom } }),
      block('v2-chips', {
        from: own.getTaxationTaxTIN,
        set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
        on: { selectionUpdated: tell(own.answerTin, { kv: true }) },
      }),
      block('v2-input', {
        from: own.getTaxationTaxTINSelection,
        on: { valueChanged: tell(own.enterTin, { kv: true }) },
      }),
      block('v2-option-picker', {
        from: own.getTaxationTaxTINNoSelection,
        on: { itemClicked: tell(own.chooseReason, { kv: true }) },
      }),
      block('v2-label-icon-group', {
        from: own.getTaxationTaxTINNoErrorMsg,
        set: { textValueVariation: 'small-negative' },
      }),
      block('v2-input', {
        from: own.noTinRemark,
        on: { valueChanged: tell(own.enterNoTinRemark, { kv: true }) },
      }),
    ]),
  ],
});

/**
 * Proceeding needs a complete explanation, skipping doesn't. The keys under `cancel` have to match
 * what `getREFormSkipnavigation` returns, as they choose between going on at once and asking
 * first.
 */
export const explanation = formPage({
  title: text.Hdr_CRS_RE,
  tag: viewOf('explanation'),
  entry: onlyIf(own.hasNamedAll, start),
  intro: text.Txt_CRS_RE_Intro,
  fields: [
    choice(text.Txt_CRS_RE_Country, own.explainedCountry, pickFrom),
    heading(text.Txt_CRS_RE_title),
    block('v2-option-picker', {
      from: into('options', own.explanations),
      on: { itemClicked: tell(own.chooseExplanation) },
    }),
    block('v2-label-icon-group', {
      from: own.getREErrorMsg,
      set: { textValueVariation: 'small-negative' },
    }),
    block('v2-input', {
      from: own.getRERemark,
      when: own.hasOtherReason,
      set: { titleText: text.Txt_CRS_RE_LABEL_MSG },
      on: { valueChanged: tell(own.enterRemark) },
    }),
  ],
  note: text.Txt_CRS_RE_title5,
  submit: [
    text.Txt_CRS_RE_FOOTER_Procees,
    tagged(clickOn('explanation', 'Reasonable Explanation:Proceed'), declarations),
    { enabled: own.isExplained },
  ],
  cancel: [
    text.Txt_CRS_RE_FOOTER_SKIP,
    tagged(
      clickOn('explanation', 'Reasonable Explanation:Skip'),
      call(own.getREFormSkipnavigation, {
        LUMORA_CRS_DECLARATION_ACK: declarations,
        LUMORA_CRS_SKIP: open('lvq-pg-crs-skip'),
      }),
    ),
  ],
});

/**
 * Asks before a begun explanation is lost. It is emptied first and the acknowledgement opened
 * after that, so the summary there no longer contains it.
 */
export const skip = confirmSheet({
  title: text.Txt_CRS_RE_SKIP_Headr,
  header: closes,
  tag: viewOf('skip'),
  entry: onlyIf(own.hasNamedAll, start),
  intro: text.Txt_CRS_RE_SKIP,
  confirm: [
    text.Btn_CRS_RE_SKIP,
    tagged(
      clickOn('skip', 'Skip RE Form:Proceed'),
      tell(own.skipExplanation, { then: close(1, declarations) }),
    ),
  ],
});
