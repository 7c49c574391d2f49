import { amount, flag, maybe, text } from '../fields';
import { describedField } from '../records/described-field';
import { listedPayee, merchant } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const setUp = {
  accounts: [profileAccount],
  /** The companies that the customer pays already. */
  payees: [listedPayee],
  /** Those that he can add, with what they know their customers by. */
  merchants: [{ ...merchant, fieldType: [describedField] }],
};

const review = {
  /** With a refusal: what the customer can do about it. */
  transID: text,
  errorPopUpHeader: text,
  source: profileAccount,
  beneficiary: text,
  amount,
  currency: text,
  billNumber: text,
};

const authorised = {
  fields: { continueTransaction: maybe(text), 'retype-password': maybe(text) },
  reply: { ...review, referenceNo: text },
} as const;

/** Bills of companies, in the legacy pages. */
export const onlineBills = {
  'obp/ktro_common_noForm': {
    /** Whose bills the customer pays or could pay, and from where. */
    '': { reply: setUp },
    /** What this company has to know, and the bill that it has sent. */
    selectPayee: {
      fields: { payeeInstanceID: text },
      reply: {
        fieldType: [describedField],
        /** Empty where no bill is open. */
        dueOn: text,
      },
    },
    /** Whose bill it is: a payee's, or that of a company that he can add. */
    getFieldInfo: {
      fields: { barcodeValue: text, fromBarcodeScanner: flag },
      reply: { payeeInstanceID: text, merchantNum: text, accountNumber: text },
    },
    /** Adds a company to those that he pays. */
    confirmObpAdd: {
      fields: { MOBILENUMBER: text, WATERNUMBER: text, IDNUMBER: text },
      reply: setUp,
    },
    /** Reviews the payment. Nothing is paid yet. */
    verify: {
      /** With all that the company has asked for, by the keys of the fields. */
      fields: { srcuuid: text, payeeInstanceID: text, '*': maybe(text) },
      reply: review,
    },
    /** Pays the bill. */
    authorize: authorised,
    /** Once more, with the customer's answer to what has stopped it. */
    error: authorised,
  },
} as const satisfies FormRows;
