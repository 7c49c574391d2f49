import { amount, maybe, text } from '../fields';
import { describedField } from '../records/described-field';
import { bankSearch, foundBanks } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const drawee = {
  accountUUID: text,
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
  'draweeAccDetails/ktro_common_noForm': { '': { reply: list } },
  'draweeAccDetails/ktro_dmt_draweeListAccess': {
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
    bankSearch: { fields: bankSearch, ...foundBanks },
    /** Tells what the bank has understood of a new one, by the keys of its fields. */
    verify: { fields: { '*': maybe(text) }, reply: { fieldType: [describedField] } },
    confirm: { reply: list },
    confirmEdit: { fields: { accountUUID: text, preferredAccount: text }, reply: list },
    remove: { fields: { accountUUID: text }, reply: list },
    setUpTransfer: {
      fields: { accountUUID: text, destuuid: text, AMOUNT: amount },
      reply: collection,
    },
    authorize: {
      fields: { 'retype-password': maybe(text) },
      reply: { ...collection, referenceNo: text },
    },
  },
} as const satisfies FormRows;
