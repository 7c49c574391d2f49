import { amount, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const order = { from: profileAccount, into: profileAccount, amount };

/** Money from one of the customer's accounts for his investments. */
export const investmentsSetup = {
  /** The accounts that can pay, and those that can be paid into. */
  'investmentsSetup/ktro_investments_setup': {
    '': { reply: { transID: text, accounts: [profileAccount], investments: [profileAccount] } },
  },
  /** Tells what the bank has understood. */
  'investmentsSetup/ktro_investments_review': {
    continue: { fields: { invFrom: text, invInto: text, invAmount: amount }, reply: order },
  },
  'investmentsSetup/ktro_investments_confirm': {
    confirm: { reply: { ...order, referenceNo: text } },
  },
} as const satisfies FormRows;
