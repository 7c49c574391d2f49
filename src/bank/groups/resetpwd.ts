import { anything, flag, maybe, number, text, word } from '../fields';
import { codeOffer, stepAnswer, stepHeaders as headers, stepKey } from '../records/sign-on-step';
import type { ServiceRows } from '../rows';

/** A new password for a visitor, who proves himself by a card and a code. Secrets come encrypted. */
export const resetpwd = {
  /** Begins the flow, before anything is known of the visitor. */
  'resetpwd/init': {
    headers,
    /** "true", where the page's address says so. */
    body: { isPINBlockSupport: maybe(word('true')) },
    document: {
      /** The step is good with 200, here and below. */
      statusCodeValue: number,
      body: { ...stepAnswer, e2e: { pinBlockSupportConfig: anything } },
    },
  },

  /** Takes the card, with its PIN or with its security code and the holder's date of birth. */
  'resetpwd/processcinpin': {
    headers,
    body: { ...stepKey, cin: text, pin: maybe(text), cvv2: maybe(text), dateOfBirth: maybe(text) },
    document: {
      statusCodeValue: number,
      body: { ...stepAnswer, ...codeOffer, isMobileNumberMasked: flag, customerMobilePhone: text },
    },
  },

  /** Sets the new password. */
  'resetpwd/changepwdcinpinacctfromfuidpwd': {
    headers,
    body: { ...stepKey, password: text, confirmPassword: text },
    document: { statusCodeValue: number, body: stepAnswer },
  },

  /** Signs him on with the new password. */
  'resetpwd/logiNowClicked': {
    headers,
    body: stepKey,
    document: { statusCodeValue: number, body: stepAnswer },
  },
} as const satisfies ServiceRows;
