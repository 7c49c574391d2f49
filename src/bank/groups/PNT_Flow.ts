import { amount, flag, loose, maybe, number, text, word } from '../fields';
import { describedField } from '../records/described-field';
import { activation, bankSearch, foundBanks, listedPayee } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

/** How the customer has come to his payment. It goes along with each step. */
const origin = {
  /** "pnt": a new payment. */
  transEvent: text,
  /** He was among all of his accounts, not in the details of one. */
  contextAS: flag,
  /** He comes from his payees, from the bill of a company there. */
  fromPayeeMgmt: maybe(flag),
  fromOBPPayee: maybe(flag),
};

/** From where the money comes, and to whom it goes: an own account, a payee, somebody new, or the company of a bill. */
const payment = {
  ...origin,
  srcuuid: maybe(text),
  destuuid: maybe(text),
  payeeInstanceID: maybe(text),
  adhocPayeeType: maybe(text),
  adhocPayeeSubType: maybe(text),
  barcodeValue: maybe(text),
  /** Of whoever is paid, as the customer knows him. */
  toAcctName: maybe(text),
  toAcctNumber: maybe(text),
  toAcctType: maybe(text),
  /** Of a company: its name, its number at the bank, and the customer's number there. */
  Label0: maybe(text),
  Label1: maybe(text),
  Label2: maybe(text),
};

/** All that the bank has asked for, by the keys of its fields: "AMOUNT", "TAXAMOUNT", "TRANSFERTYPE" and others. */
const filledIn = {
  ...payment,
  /** The payee's bank, where the customer has searched for it. */
  selectedRoutingMethod: maybe(text),
  selectedBankCode: maybe(text),
  /** On which day it is to be sent, where that isn't today. */
  paymentdate: maybe(text),
  /** Of the amount, as it stands beside it, whether the form asks for one or not. */
  currency: maybe(text),
  '*': maybe(loose),
};

const setUp = {
  accounts: [profileAccount],
  /** To which he can move money. */
  ownAccounts: [profileAccount],
  payees: [listedPayee],
  /** What is being paid, in a word. */
  headerTitle: text,
  /** A payment that is planned already, and is about to change. */
  planned: { srcuuid: text, destuuid: text, payeeInstanceID: text },
};

const described = {
  headerTitle: text,
  selectedPayee: {
    /** The name, ":" and the account. */
    payeeDesc: text,
    payeeInstanceID: text,
    payeeName: text,
    payeeAccount: text,
    /** "LOCALCUR" is the currency in which he is paid. */
    additionalPayeeInfo: [{ key: text, value: text }],
  },
  /** What the payment has to say. */
  fieldType: [describedField],
};

const money = { amount, currency: text };

const review = {
  ...described,
  /** With a refusal: what the customer can do about it. */
  transID: text,
  errorPopUpHeader: text,
  /** The next day on which the payment can be sent. */
  cutOffDate: text,
  source: profileAccount,
  beneficiary: text,
  payment: money,
  /** What leaves the account, with the fee. */
  debit: money,
  /** Where the other account is in another currency. */
  received: money,
  fee: money,
  paymentdate: text,
  isToday: loose,
  /** Not to one of his own accounts. */
  isToOther: loose,
  /** "Every month". */
  repeats: text,
  charges: text,
  message: text,
  email: text,
  /** What he has to type before it is sent. */
  asks: [word('password', 'pin')],
  /** Somebody is paid who is none of his payees. */
  isAdHocPayeeFlow: loose,
  /** The kind of payment. 0 is none that is signed. */
  appRatingSubappId: number,
};

const authorised = {
  fields: {
    ...payment,
    continueTransaction: maybe(text),
    'retype-password': maybe(text),
    pin: maybe(text),
  },
  reply: {
    ...review,
    referenceNo: text,
    /** Of what is planned now. */
    l3refNum: text,
  },
} as const;

/** Payments, and transfers between the customer's accounts, in the legacy pages. */
export const paymentFlow = {
  'PNT_Flow/ktro_common_noForm': {
    /** Begins a payment: who can pay, and who can be paid. */
    initPnt: { begins: true, fields: payment, reply: setUp },
    /** Begins another payment after one that is done. */
    scheduleAnother: { begins: true, fields: payment, reply: setUp },
    /** Changes one that is planned, by its reference. */
    editScheduled: { begins: true, fields: { levelThreeReferenceNo: text }, reply: setUp },
  },
  /** Begins with a company that the customer has chosen among his payees, and the account or card that pays. */
  'PNT_Flow/ktro_obp_manualInput': {
    '': {
      fields: { obpCardUuid: text, obpMerchantNum: text, inputDataManual: flag },
      reply: { ...setUp, ...described },
    },
  },
  /** Whose bill it is, by the number of its bar code. */
  'PNT_Flow/ktro_pnt_populateExtrafields': {
    /** From the menu, and typed. */
    initPnt: { begins: true, fields: { barcodeValue: text, fromBarcodeScanner: flag }, reply: described },
    /** From the payment's own page, scanned or typed. */
    getFieldInfo: {
      fields: {
        srcuuid: maybe(text),
        barcodeValue: text,
        fromBarcodeScanner: flag,
        payeeInstanceID: maybe(text),
        acctType: maybe(text),
      },
      reply: described,
    },
  },
  'PNT_Flow/ktro_pnt_adHocPayee': {
    /** Whom customers can pay once. Some kinds have to be told apart further. */
    adHocPayee: {
      fields: origin,
      reply: { types: [{ type: loose, label: text, subTypes: [{ type: loose, label: text }] }] },
    },
  },
  /** What a payment to this payee has to say. */
  'PNT_Flow/ktro_pnt_selectPayee': {
    selectPayee: { fields: payment, reply: described },
  },
  /** Looks for the bank of somebody new. */
  'PNT_Flow/ktro_pnt_bankSearch': {
    bankSearch: { fields: { ...payment, ...bankSearch }, ...foundBanks },
  },
  /** Activates a payee in the middle of a payment, which goes on with him. */
  'PNT_Flow/ktro_pnt_activatePayee': {
    activate: { fields: { ...origin, ...activation }, reply: setUp },
  },
  'PNT_Flow/ktro_pnt_verify': {
    /** Reviews the payment. Nothing is sent yet. */
    verify: { fields: filledIn, reply: review },
    /** The day has ended meanwhile: the payment goes out on the next one. */
    cutoffTimeRecap: { reply: review },
  },
  /** The customer takes the next day on which it can be sent. */
  'PNT_Flow/ktro_pnt_cutoffYesClick': { cutoff: { fields: filledIn } },
  'PNT_Flow/ktro_pnt_authorize': {
    /** Sends the payment that was reviewed, or plans it. */
    authorize: authorised,
    /** Once more, with his answer to what has stopped it. */
    error: authorised,
  },
} as const satisfies FormRows;
