import { amount, text } from '../fields';
import type { FormRows } from '../rows';

/** Money from one of the customer's accounts for his investments. Accounts are named by their ids. */
export const investmentsSetup = {
  /** The accounts that can pay, and those that can be paid into. */
  'investmentsSetup/ktro_investments_setup': {
    '': { reply: { transID: text, accounts: [text], investments: [text] } },
  },
  /** Tells what the bank has understood. */
  'investmentsSetup/ktro_investments_review': {
    continue: {
      fields: { invFrom: text, invInto: text, invAmount: amount },
      reply: { from: text, into: text, amount },
    },
  },
  /** Moves the money as reviewed. */
  'investmentsSetup/ktro_investments_confirm': {
    confirm: { reply: { referenceNo: text } },
  },
} as const satisfies FormRows;
