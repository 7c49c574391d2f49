/*
 * Lays out the road to a new online PIN: a form, two pages for customers who can't set one, a
 * result page and an error sheet. The provider's begin decides at entry whether the form is shown,
 * and the outcome of the confirmation picks what follows.
 */
import {
  call,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  onlyIf,
  open,
  provider,
  resultPage,
  tell,
  unavailablePage,
} from '#lumora/builders';
import { text } from './texts';

const pin = provider('ThreeDsPinReset');
/**
 * Shared by the form's unknown outcome and the guard of the result page, so both lead back to the
 * form and its entry check.
 */
const start = open('lvq-pg-onlinepin-new');

export const newPin = formPage({
  title: text.Hdr_Pin,
  secured: true,
  entry: call(pin.begin, {
    begun: enter,
    none: open('lvq-pg-onlinepin-none'),
    notInUse: open('lvq-pg-onlinepin-not-in-use'),
  }),
  intro: text.Txt_Pin,
  fields: [
    field(text.Lbl_Pin, pin.firstField, tell(pin.enterPin), { maxLength: 6, onLeave: tell(pin.leavePin) }),
    field(text.Lbl_Repeat, pin.secondField, tell(pin.repeatPin), {
      maxLength: 6,
      onLeave: tell(pin.leaveRepeat),
    }),
  ],
  submit: [
    text.Btn_Confirm,
    call(pin.threeDsPinResetConfim, {
      success: open('lvq-pg-onlinepin-done'),
      refused: open('lvq-pg-onlinepin-failed'),
      unknown: start,
    }),
    { enabled: pin.hasPin },
  ],
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

export const notInUse = unavailablePage({ title: text.Hdr_NotInUse, message: text.Txt_NotInUse });

/**
 * Tied to isSet, so that success is shown for a finished order and not to someone who merely
 * arrives here.
 */
export const done = resultPage({
  title: text.Hdr_Done,
  entry: onlyIf(pin.isSet, start),
  message: text.Txt_Done,
  done: [text.Btn_Done, leave],
});

export const failed = errorSheet({ title: text.Hdr_Failed });
