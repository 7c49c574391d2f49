import { amount, flag, id, loose, maybe, text, word } from '../fields';
import { describedField } from '../records/described-field';
import { bankSearch, foundBanks } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const money = { amount, currency: text };

const landing = {
  accounts: [profileAccount],
  /** To which the customer can move money, his cards among them. */
  ownTargets: [profileAccount],
  /** In which everybody else is paid. */
  currency: text,
  templates: [
    {
      templateId: id,
      templateName: text,
      PAYEENAME: text,
      /** Masked. */
      accountNumber: text,
      bankName: text,
      purpose: text,
      ...money,
      /** The account that has paid it so far. */
      srcuuid: text,
    },
  ],
  /** Whom a new template can be for. */
  paymentTypes: [{ key: id, value: text }],
  /** Traffic fines, and taxes. */
  govPaymentTypes: [word('govPaymentTypeGIBDD', 'govPaymentTypeTaxes')],
};

const review = {
  /** With a refusal: what the customer can do about it. */
  transID: text,
  errorPopUpHeader: text,
  source: profileAccount,
  beneficiary: text,
  /** As the customer reads it. */
  beneficiaryNumber: text,
  payeeAccount: text,
  payeeName: text,
  payment: money,
  /** What leaves the account, and what arrives in one of his own. */
  debit: money,
  received: money,
  /** When the money moves. */
  paymentdate: text,
  purpose: text,
  templateName: text,
  ordinanceNumber: text,
  fieldType: [describedField],
  /** Money moves now. Else a template is saved, and no more. */
  isPayment: loose,
  /** To somebody whom the bank doesn't know from a template. */
  isAdHocPayeeFlow: loose,
  isToOther: loose,
  asks: [word('password')],
};

const form = { fieldType: [describedField] };

const authorised = {
  fields: { continueTransaction: maybe(text), 'retype-password': maybe(text) },
  reply: { ...review, referenceNo: text },
} as const;

const sum = { srcuuid: text, AMOUNT: text, CURRENCYOPTIONS: text };

/** Payments by templates, between the customer's accounts, and to the state, in the legacy pages. */
export const paymentTemplates = {
  /** Opens the road: the templates, and all that a payment can begin with. */
  'PNT_Flow_Template/ktro_common_postsignonflow': { '': { reply: landing } },
  'PNT_Flow_Template/ktro_common_noForm': {
    /** Reviews a transfer to one of the customer's own accounts or cards. */
    quickTransfer: { fields: { ...sum, destuuid: text }, reply: review },
    /** Reviews a payment to whom a template is for. */
    payTemplate: { fields: { ...sum, templateId: text, PAYMENTDETAILS: text }, reply: review },
    /** Begins a template, or with "PT1" a payment that is none: for one of these two numbers. */
    setUp: {
      fields: { paymentType: text, 'pntt-accNumber': text, 'pntt-cardNumber': text },
      /** No form: the bank keeps no templates for such a number. */
      reply: form,
    },
    /** Looks for the payee's bank. */
    bankSearch: { fields: bankSearch, ...foundBanks },
    /** The form of a template, as it was filled in. */
    editTemplate: { fields: { templateId: text }, reply: form },
    /** Deletes a template. The reply has those that are left. */
    deleteTemplate: { fields: { templateId: text }, reply: landing },
    /** What the state wants, by one of its numbers. */
    searchCharges: {
      fields: {
        govPaymentType: text,
        gosusCheckMode: text,
        drivingLicence: maybe(text),
        carCertificateNumber: maybe(text),
        UIN: maybe(text),
        INN: maybe(text),
        /** "payForOthers" where the customer pays for somebody else, otherwise empty. */
        payForOthers: maybe(text),
      },
      reply: { finesTaxesList: [{ ordinanceNumber: text, description: text, date: text, ...money }] },
    },
    /** The form by which one of these charges is paid. */
    chargeForm: {
      fields: {
        ordinanceNumber: text,
        gosuslugiFlag: flag,
        gosuslugiOthersFlag: flag,
        gosuslugiUinFlag: flag,
        adhocFlow: flag,
      },
      reply: form,
    },
    /** Reviews what the customer has entered in a form, by the keys of its fields. */
    verify: { fields: { srcuuid: text, isPayment: text, '*': maybe(text) }, reply: review },
    /** Pays what was reviewed, or saves the template. */
    authorize: authorised,
    /** Once more, with the customer's answer to what has stopped it. */
    error: authorised,
  },
} as const satisfies FormRows;
