import { amount, id, maybe, text, word } from '../fields';
import { describedField } from '../records/described-field';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const lists = {
  accounts: [profileAccount],
  /** The phones that the customer has saved. */
  payees: [{ payeeId: text, payeeDesc: text, phoneNumber: text, operator: text }],
};

/** A number that is typed belongs to no payee. */
const phone = { srcAccountId: text, selectedPayeeId: maybe(text) };

const money = { amount, currency: text };

const review = {
  /** With a refusal: what the customer can do about it. */
  transID: text,
  errorPopUpHeader: text,
  source: profileAccount,
  phone: text,
  operator: text,
  credit: money,
  /** Where the account is in another currency. */
  debit: money,
  exchangeRate: text,
  /** Who is told of it. */
  email: text,
  /** What he has to type before it is sent. */
  asks: [word('password', 'pin')],
};

const confirmed = {
  fields: { continueTransaction: maybe(text), 'retype-password': maybe(text), pin: maybe(text) },
  reply: { ...review, referenceNo: text },
} as const;

/** Credit for mobile phones, in the legacy pages. */
export const mobileTopUp = {
  /** What can pay, and the phones that he has saved. */
  'mtuSetUp/ktro_common_noForm': { '': { reply: lists } },
  'mtuSetUp/ktro_mbtpup_destSelection': {
    /** What the top-up of this phone has to say. It hangs on the operator. */
    selectPayee: {
      fields: { ...phone, MOBILEOPERATORmtu: maybe(text) },
      reply: {
        fieldType: [describedField],
        /** The usual ones, where any other can be typed as well. */
        amounts: [amount],
      },
    },
    /** The operators of phones that can be saved. */
    toMTPayee: { fields: { fromMbTopUp: text }, reply: { operatorList: [{ code: id, Value: text }] } },
  },
  /** Saves a phone. */
  'mtuSetUp/ktro_mbtpup_addPayee': {
    addMTPayee: {
      fields: { MOBILEOPERATORmtp: text, PHONENUMBERmtp: text, PAYEENAMEmtp: text, EMAILmtp: text },
      reply: lists,
    },
  },
  'mtuSetUp/ktro_mbtpup_confirmation': {
    /** What it costs, in the account's currency. */
    getFxRate: {
      fields: {
        ...phone,
        transactionAmount: text,
        currency: text,
        PHONENUMBERmtu: maybe(text),
        /** All else that was asked, by the keys of the fields. */
        '*': maybe(text),
      },
      reply: review,
    },
  },
  'mtuSetUp/ktro_mbtpup_confirm': {
    /** Tops the phone up as reviewed. */
    confirm: confirmed,
    /** Once more, with the customer's answer to what has stopped it. */
    error: confirmed,
  },
  /** Saves the phone that was topped up just now. */
  'mtuSetUp/ktro_mbtpup_saveOneTimePayee': {
    saveOneTimePayee: { fields: { isNameEdited: text, PAYEENAMEmtu: text } },
  },
} as const satisfies FormRows;
