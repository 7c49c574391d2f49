import { id, text, word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

export const accountReactivation = {
  /** Whether the bank's letters reach the customer: if not, the result says why, or "error" where it could not check. */
  'accountReactivation/validateAddress': { reply: { result: text } },
} as const satisfies ServiceRows;

/** Accounts that have slept for long. */
export const accountReactivationForms = {
  /** The customer's accounts that can be woken. */
  'account_reactivation/ktro_actreactivate': { '': { reply: { accounts: [{ accUUID: id }] } } },
  /** Wakes one of them. The flow goes on with the next. */
  'account_reactivation/ktro_encrypt_form': {
    '': {
      fields: {
        ACCNO_UUID: text,
        /** What the customer declares of his wealth, as JSON. */
        SOW_FORM: text,
        isSessionLevelOTPRequired: word('true'),
      },
    },
  },
} as const satisfies FormRows;
