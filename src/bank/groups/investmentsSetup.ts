import { amount, text } from '../fields';
import type { FormRows } from '../rows';

const account = { accountId: text, accountName: text };

/** Money from one of the customer's accounts for his investments. */
export const investmentsSetup = {
  'investmentsSetup/ktro_investments_setup': {
    '': { reply: { accounts: [account], investments: [account] } },
  },
  'investmentsSetup/ktro_investments_review': {
    continue: { fields: { invFrom: text, invInto: text, invAmount: amount }, reply: { amount } },
  },
} as const satisfies FormRows;
