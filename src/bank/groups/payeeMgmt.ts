import { amount, flag, loose, maybe, text } from '../fields';
import { describedField } from '../records/described-field';
import { activation, bankSearch, foundBanks, listedPayee, merchant } from '../records/payee';
import type { FormRows } from '../rows';

const list = {
  payees: [listedPayee],
  /** Whom the customer can add. The first entry has the fields of that type. */
  types: [{ type: loose, label: text, associatedFields: [{ fieldList: [describedField] }] }],
  /** Companies whose bills he can pay without adding them. */
  merchants: [merchant],
};

/** The type of a new payee, or who is changed. */
const meant = { payeeType: maybe(text), pymUuid: maybe(text) };

/** Whom customers pay, in the legacy pages. */
export const payeeMgmt = {
  'payeeMgmt/ktro_pmt_viewPayee': {
    /** All payees, and whom the customer can add. */
    viewPayees: {
      begins: true,
      fields: {
        refreshDashboard: text,
        /** "Y": a payment waits for a new payee. It comes from this account, if that is chosen already. */
        fromPntFlow: maybe(text),
        uuid: maybe(text),
      },
      reply: list,
    },
    /** One payee, with the latest payments to him. */
    payeeDetails: {
      fields: { pymUuid: text },
      reply: {
        pymDisclaimer: text,
        /** This one alone, with the latest payments to him. */
        payees: [{ fieldType: [describedField], payments: [{ date: text, amount, currency: text }] }],
      },
    },
    /** Looks for a payee's bank. */
    bankSearch: { fields: { ...meant, ...bankSearch }, ...foundBanks },
    /** Reviews a payee, new or changed. Nothing is saved yet. */
    verify: {
      fields: { ...meant, '*': maybe(text) },
      reply: { payeeType: loose, fieldType: [describedField] },
    },
  },
  'payeeMgmt/ktro_pmt_payeemgmtInterdiction': {
    /** Saves the payee who was reviewed. */
    confirm: { reply: list },
    /** From now on a new payee can be paid. */
    activate: { fields: activation, reply: list },
  },
  /** Removes a payee. */
  'payeeMgmt/ktro_pmt_deletePayee': {
    delete: {
      fields: {
        ...meant,
        /** Whether the payments to him are remembered. */
        pymSavePaymentHistory: flag,
      },
      reply: list,
    },
  },
} as const satisfies FormRows;

/** The choice between payees and accounts at other banks. */
export const payeeOrDrawee = {
  /** Opens the choice. */
  'pdmUserDecision/ktro_pmt_draweeMenu': { '': {} },
  /** The customer comes back to it. */
  'pdmUserDecision/ktro_common_noForm': { '': {} },
} as const satisfies FormRows;
