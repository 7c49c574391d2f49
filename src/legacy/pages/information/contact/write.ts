/** People write to the bank, on the way to something else or for its own sake. */
import '#legacy/runtime/steps/steps';
import type { StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { fillIn, joined } from '#base/text';
import { KT } from '#legacy/record/record';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep, FormFlow, type Refusal } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { describedIn, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { captchaField, refuseCaptcha, renewCaptcha } from '#legacy/runtime/steps/captcha';
import { formStep, follow, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showEnd, showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import { returnTo } from '../shared/return-to';
import renderForm from './form.hbs';
import renderSent from './sent.hbs';
import { texts } from './texts';

const form = 'kanaform/ktro_common_noForm';

const page = 'kettro-kanaform';
const captcha = 'captchaInput';

const road = new Road([page], (scope) => ({ flow: new FormFlow('kanaform', scope), prevPage: '' }));

export function openForm(prevPage: string): void {
  // The old visit ends before prevPage is written, so the page to return to is kept with the new
  // one.
  road.end();
  road.state.prevPage = prevPage;
  const start = { ...bankStep(form, '', {}), viewmode: 'page' } as const;
  void begin(road.state.flow.ask(start), initPage);
}

/** Visitors copy what its picture shows. */
const isCaptcha = ({ fieldKey }: DescribedField) => fieldKey === 'CAPTCHA';

/** For a bank that describes no more than the picture. */
const ownFields: readonly DescribedField[] = [
  { fieldKey: 'MESSAGE', fieldLabel: texts.message, fieldDispType: 'LONG_TEXT' },
  {
    fieldKey: 'CONTACTBY',
    fieldLabel: texts.howToAnswer,
    fieldDispType: 'TOGGLE',
    options: [
      {
        key: 'EMAIL',
        value: texts.byEmail,
        fieldList: [{ fieldKey: 'EMAIL', fieldLabel: texts.emailAddress, fieldDispType: 'EMAIL' }],
      },
      {
        key: 'PHONE',
        value: texts.byTelephone,
        fieldList: [{ fieldKey: 'PHONE', fieldLabel: texts.telephone }],
      },
    ],
  },
];

/**
 * Splits what the bank describes: the captcha is drawn with the form itself, all other fields go
 * to showDescribedFields.
 */
function formIn({ fieldType, written = [], captchaImage }: StepReply<typeof form, ''>) {
  const described = describedIn(fieldType);
  const asked = described.find(isCaptcha);
  // The field's own value goes before captchaImage. An empty string there is not replaced by
  // captchaImage, so it counts as no picture and initPage fetches one.
  const picture = asked?.fieldValue ?? captchaImage;
  const others = described.filter((field) => !isCaptcha(field));
  // If the bank describes just the CAPTCHA field, nothing is left in others and ownFields steps
  // in. The field alone makes hasCaptcha true, even without a picture; a picture alone does so
  // too. With neither, the form has no captcha.
  return {
    fields: others.length > 0 ? others : ownFields,
    hasCaptcha: Boolean(asked ?? picture),
    picture,
    /** What the customer has written before. */
    written: written.map(({ subject, day, referenceNo }) => ({
      label: joined(', ', subject, dayLabel(day)),
      value: referenceNo,
    })),
  };
}

function initPage(reply: StepReply<typeof form, ''>): void {
  const { fields, hasCaptcha, picture, written } = formIn(reply);
  showSteps(
    page,
    renderForm({ captcha: hasCaptcha && captchaField(captcha, { captchaImage: picture }), written }),
  );
  // Comes after showSteps, which draws the form that these fields belong to. hasWritten later
  // looks for input in this same element.
  showDescribedFields('knaformtarget', fields);
  // Some forms come without it.
  if (hasCaptcha && !picture) void renewCaptcha(captcha, road.state.flow, form);
}

/** The bank has it once, however often the button is pressed. */
function send(): void {
  // Where to look for the answer depends on the session: who is signed on gets whereToLook, a
  // visitor gets waitForAnswer.
  const sending = road.state.flow.submit({
    ...formStep(form, 'send', 'kanaForm'),
    viewmode: 'popup',
    whereToLook: isSignedOn() ? texts.whereToLook : texts.waitForAnswer,
  });
  // A refusal goes to the captcha first. Only if refuseCaptcha doesn't take it as its own does the
  // general message show.
  const refuse = (refusal: Refusal) => {
    if (!refuseCaptcha(captcha, refusal)) showRefusal(refusal);
  };
  void follow(sending, showSent, refuse);
}

function showSent({ referenceNo }: StepReply<typeof form, 'send'>): void {
  // Without a reference, or with an empty one, the text that has no gap to fill is used.
  const text = referenceNo ? fillIn(texts.sent, { reference: referenceNo }) : texts.arrived;
  showEnd(page, renderSent({ text }));
}

/**
 * Reads prevPage when it is called, not when the module loads, since each opening sets it anew.
 */
const _goPrevious = (): void => returnTo(road.state.prevPage);

/** What the bank has filled in itself is no loss. */
const hasWritten = () =>
  [
    ...document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
      `#knaformtarget :is(input, textarea)`,
    ),
  ]
    .filter(({ type }) => type !== 'radio' && type !== 'hidden')
    .some(({ value, defaultValue }) => value !== defaultValue);

/** Whoever has begun to write is asked first. */
function closeKana(asksFirst: boolean): void {
  // So it is after sending, and for a form that still has its first values.
  if (!asksFirst) return _goPrevious();
  // Each text falls back by itself, so a market may supply some of them, or none.
  const question = KT.getKanaContent()?.closePopup;
  const stay = () => cancelPopup();
  showPopup({
    popupid: 'pushAlertBlock',
    heading: question?.headingTxt,
    content: question?.contentTxt ?? commonTexts.inputWillBeLost,
    leftLabel: question?.button1 ?? KT.getOKLbl(),
    // The one way out of the popup that also leaves the form. The right button and the closing
    // sign both stay.
    leftBtnFunc: () => cancelPopup(_goPrevious),
    rightLabel: question?.button2 ?? commonTexts.cancel,
    rightBtnFunc: stay,
    closeFunc: stay,
  });
}

// hasWritten is asked at the moment of the tap, so text that was typed and then put back to its
// first value raises no question.
bind(document, {
  'tap .kna-close': () => closeKana(hasWritten()),
  'tap #kna-submit-Btn': send,
  'tap #kna-form-container [data-captcha]': () => void renewCaptcha(captcha, road.state.flow, form),
  'tap #kna-done': () => closeKana(false),
});
