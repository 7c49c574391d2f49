/*
 * Lays out three pages on which sections of the questionnaire are asked: a chat, a list of amounts
 * and a single question. They share a header, an entry check, a way back and a Next action, while
 * the provider supplies the data and receives what is typed or picked. The single-question page
 * holds both a picker and a slider, and the provider fills at most one of them, by the kind of the
 * section.
 */
import {
  back,
  block,
  button,
  call,
  details,
  formPage,
  heading,
  into,
  onlyIf,
  page,
  provider,
  stay,
  tagged,
  tell,
  note,
} from '#lumora/builders';
import { beginning, needs, onward } from './steps';
import { text } from './texts';

const questionnaire = provider('IrpKneQuestionnaire');

const section = {
  titleFrom: questionnaire.sectionHeader,
  tag: questionnaire.tagSection,
  entry: onlyIf(questionnaire.isAsking, beginning),
  onBack: call(questionnaire.goBack, { ...onward, needs, begun: back }),
};

/**
 * The provider writes the validation results into the fields before it answers 'wrong', so staying
 * on the page is enough to show them.
 */
const next = tagged(questionnaire.tagNext, call(questionnaire.next, { ...onward, needs, wrong: stay }));

export const chat = page({
  ...section,
  blocks: [
    block('v2-step-wizard', {
      from: into('options', questionnaire.conversation),
      on: {
        iconClicked: tagged(questionnaire.tagAnswer, tell(questionnaire.applyAnswer)),
        addressEventclick: tell(questionnaire.applyAnswer),
        submitData: next,
      },
    }),
  ],
});

/**
 * The kv option matters here: enterAmount needs the fieldId that amountFields puts into kvPayload,
 * or it can't tell which amount was typed.
 */
export const amounts = formPage({
  ...section,
  intro: questionnaire.amountsText,
  fields: [
    block('v2-input', {
      from: questionnaire.amountFields,
      on: { valueChanged: tell(questionnaire.enterAmount, { kv: true }) },
    }),
  ],
  blocks: [details(questionnaire.totals)],
  submit: [text.Btn_Next, next],
});

/** One statement out of a few, or a place on a scale. */
export const question = page({
  ...section,
  blocks: [
    heading(questionnaire.question),
    block('v2-option-picker', {
      from: into('options', questionnaire.statements),
      on: { itemClicked: tell(questionnaire.pickStatement) },
    }),
    block('option-slider', {
      from: questionnaire.scale,
      set: { markFirstValueInvalid: true },
      on: { selectedRangeValue: tell(questionnaire.slide) },
    }),
    note(questionnaire.meaning),
  ],
  footer: [button(text.Btn_Next, next, { enabled: questionnaire.hasChoice })],
});
