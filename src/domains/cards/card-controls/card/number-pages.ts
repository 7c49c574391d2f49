/*
 * Describes the sheet with the whole card number, the page that asks for the security code, and
 * the error sheet for a number that can't be fetched. The number is put into the visit before its
 * sheet opens, and dropped when the details are destroyed. The code can be submitted only once
 * three characters are typed and encrypted.
 */
import {
  button,
  call,
  close,
  details,
  errorSheet,
  field,
  formPage,
  note,
  onlyIf,
  open,
  sheet,
  stay,
  tell,
  back,
} from '#lumora/builders';
import { cardText as text, digitalCardText } from '../texts';
import { number, start } from './steps';

export const fullNumber = sheet({
  title: text.Hdr_FullNumber,
  secured: true,
  entry: onlyIf(number.isNumberShown, start),
  blocks: [
    details(number.fullNumber, { destroy: number.dropNumber }),
    note(text.Txt_FullNumber),
    button(digitalCardText.Txt_DebitCard_Button, close(1, open('lvq-pg-cardcontrols-code')), {
      look: 'link',
      when: number.checkForceDcUpgrade,
    }),
  ],
  footer: [button(text.Btn_Hide, close())],
});

/** Whoever has had a card for some time shows that it is still in his hands before he sees its code. */
export const code = formPage({
  title: text.Hdr_Code,
  secured: true,
  entry: onlyIf(number.canActivateCode, start),
  intro: number.codeQuestion,
  fields: [
    field(text.Lbl_SecurityCode, number.codeField, tell(number.validateCvv), {
      maxLength: 3,
      destroy: number.leaveCode,
    }),
  ],
  submit: [
    text.Btn_Code,
    call(number.ConfirmationCvv, { activate: back, wrong: stay }),
    { enabled: number.hasCode },
  ],
});

/**
 * A step-up that is merely closed emits nothing, so it doesn't lead here.
 */
export const noNumber = errorSheet({ title: text.Hdr_NoNumber, message: text.Txt_NoNumber });
