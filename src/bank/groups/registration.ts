import { anything, flag, loose, maybe, number, text, word } from '../fields';
import { codeOffer, stepAnswer, stepHeaders as headers, stepKey } from '../records/sign-on-step';
import type { ServiceRows } from '../rows';

/** What goes along with either proof. */
const proof = {
  ...stepKey,
  /** The card's number. */
  cin: text,
  /** "Y": he has accepted the terms. */
  agree: word('Y', 'N'),
  /** The field that is encrypted. */
  encryptedParams: text,
  logonIDTypeSelect: text,
  devicePrint: text,
};

const proved = {
  statusCodeValue: number,
  /** He can have his statements in the app, and none by post. */
  body: { ...stepAnswer, ...codeOffer, enrollEStatementSupport: loose },
};

/** A card's holder gets a user id. Secrets come encrypted. */
export const registration = {
  /** Begins the registration. The card's number comes with the proof. */
  'registration/submitCardNumber': {
    headers,
    /** "true", where the page's address says so. */
    body: { isPINBlockSupport: maybe(word('true')) },
    document: {
      /** The step is good with 200, here and below. */
      statusCodeValue: number,
      body: { ...stepAnswer, e2e: { pinBlockSupportConfig: anything } },
    },
  },

  /** Proves by its PIN that the card is his. */
  'registration/submitCardNumberVerification': { headers, body: { ...proof, pin: text }, document: proved },

  /** Proves by its security code and his date of birth that the card is his. */
  'registration/submitcardcvvdob': {
    headers,
    /** The date in words, such as "January 5th, 1980". */
    body: { ...proof, cvv2: text, dateOfBirth: text },
    document: proved,
  },

  /** A new card comes to life with its PIN. */
  'registration/submitATMPin': {
    headers,
    body: { ...stepKey, pin: text, pinConfirm: text },
    document: { statusCodeValue: number, body: stepAnswer },
  },

  /** Goes on without the card. */
  'registration/cardactivationfailed': {
    headers,
    body: { ...stepKey, cin: text },
    document: { statusCodeValue: number, body: stepAnswer },
  },

  /** Whether a user id is free: "0". It stands beside the flow. */
  'registration/getUserIdavailabilityapi': {
    headers,
    body: { username: text, txnType: number },
    reply: { unameAvailableCode: text },
  },

  /** Takes the user id and the password that he wants. */
  'registration/submitcredentials': {
    headers,
    body: { ...stepKey, username: text, password: text, confirmPassword: text, enrollEStatement: flag },
    document: { statusCodeValue: number, body: { ...stepAnswer, firstname: text } },
  },

  /** Signs him on. */
  'registration/submitLoginviaregistration': {
    headers,
    body: { ...stepKey, username: text },
    document: { statusCodeValue: number, body: stepAnswer },
  },
} as const satisfies ServiceRows;
