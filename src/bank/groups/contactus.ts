import { maybe, text } from '../fields';
import { describedField } from '../records/described-field';
import type { FormRows } from '../rows';

/** Help and the ways to the bank, in the legacy pages. Some of its pages need nothing else from it. */
export const contact = {
  /** The numbers at which the bank can be called, and when. */
  'contactus/ktro_common_noForm': {
    '': { reply: { telephones: [{ label: text, hours: text, number: text }] } },
  },
  /** Opens the help. */
  'helppage/ktro_common_noForm': { '': {} },
  /** Opens what the bank says on privacy. */
  'privacyUtilities/ktro_common_noForm': { '': {} },
  /** Push messages, which the phone keeps. */
  'notifications/ktro_common_noForm': { '': {} },
  'kanaform/ktro_common_noForm': {
    /** The form by which customers and visitors write to the bank. */
    '': {
      reply: {
        /** What visitors copy is among them, under "CAPTCHA", with its picture as the value. */
        fieldType: [describedField],
        captchaImage: text,
        /** What the customer has written before. Nobody knows that of visitors. */
        written: [{ subject: text, day: text, referenceNo: text }],
      },
    },
    /** Another picture, for who can't read the first. */
    newCaptcha: { reply: { captchaImage: text } },
    /** Sends the message: all that has been asked for, by the keys of the fields. */
    send: { fields: { '*': maybe(text) }, reply: { referenceNo: text, captchaImage: text } },
  },
} as const satisfies FormRows;
