import { flag, id, maybe, text, word } from '../fields';

/** Whom customers pay by the legacy pages. */
export const listedPayee = {
  payeeInstanceID: id,
  /** What the customer calls him. */
  payeeDesc: text,
  payeeName: text,
  /** Masked. */
  accountNumber: text,
  bankName: text,
  /** False: the customer has to activate him before he pays him. */
  isActive: flag,
  /** "biller": a company, whose bills have a bar code. */
  acctType: text,
  /** One of the types that a new payee can have. */
  payeeType: text,
};

/** A company that sends bills, among those that the bank knows. */
export const merchant = { merchantNum: id, merchantName: text, group: text };

/** Which new payee is activated, or that all are. */
export const activation = {
  payeeInstanceID: text,
  activateAllPayees: word('Y', 'N'),
  payeeNickName: maybe(text),
};

/** By parts of its name or of its code. */
export const bankSearch = { bankNameSearchBox: maybe(text), globalBankCodeSearchBox: maybe(text) };

export const foundBanks = {
  reply: { banks: [{ BANKNAME: text, GLOBALBANKCODE: id, ROUTINGMETHOD: text }] },
  refuses: ['REC00_NO_RECORD_FOUND', 'REC00_TOO_MANY_RECORDS', 'REC00_UNKNOWN_ERROR_BANKSEARCH'],
} as const;
