import { amount, id, maybe, text } from '../fields';
import { describedField } from '../records/described-field';
import { bankSearch, foundBanks } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const drawee = {
  accountUUID: id,
  accountName: text,
  /** "Y" or "N". */
  preferredAccount: text,
};

const list = {
  drawees: [{ ...drawee, accountNumber: text, bankName: text }],
  /** What a new one needs. */
  fieldType: [describedField],
};

const collection = {
  source: { accountName: text, accountNumber: text, bankName: text },
  destination: profileAccount,
  amount,
};

/** The customer's accounts at other banks, from which money can be brought, in the legacy pages. */
export const draweeAccDetails = {
  /** The accounts that the customer has added, and what a new one needs. */
  'draweeAccDetails/ktro_common_noForm': { '': { reply: list } },
  'draweeAccDetails/ktro_dmt_draweeListAccess': {
    /** One of these accounts, and those here that can get money from it. */
    getDraweeDetails: {
      fields: { accountUUID: text },
      reply: {
        /** "NavigateToDraweeDetails": it is there. */
        transID: text,
        accountLevelDetails: drawee,
        fieldType: [describedField],
        /** Into which money can be brought. */
        accounts: [profileAccount],
      },
    },
    /** Looks for the bank of a new account. */
    bankSearch: { fields: bankSearch, ...foundBanks },
    /** Tells what the bank has understood of a new one, by the keys of its fields. */
    verify: { fields: { '*': maybe(text) }, reply: { fieldType: [describedField] } },
    /** Adds the new account. */
    confirm: { reply: list },
    /** Whether the customer prefers this account to the others. */
    confirmEdit: { fields: { accountUUID: text, preferredAccount: text }, reply: list },
    /** Removes an account. The reply has those that are left. */
    remove: { fields: { accountUUID: text }, reply: list },
    /** Reviews how much is brought, and from where to where. */
    setUpTransfer: {
      fields: { accountUUID: text, destuuid: text, AMOUNT: amount },
      reply: collection,
    },
    /** Brings the money. */
    authorize: {
      fields: { 'retype-password': maybe(text) },
      reply: { ...collection, referenceNo: text },
    },
  },
} as const satisfies FormRows;
