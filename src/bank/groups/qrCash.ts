import { amount, text } from '../fields';
import { cashMachine } from '../records/cash-machine';
import { payingAccount } from '../records/paying-account';
import type { ServiceRows } from '../rows';

const refusals = ['INSUFFICIENT_FUNDS', 'NOT_ACTIVE'] as const;

/** Cash without a card, from a machine whose QR code the customer scans. */
export const qrCash = {
  /** The accounts that can pay out cash so. */
  'qrCash/getAccounts': { reply: { accountDetails: [payingAccount] } },

  /** Whether the customer can have so much. */
  'qrCash/preprocess': {
    body: { sourceAccountId: text, transactionAmount: amount },
    reply: { controlFlowId: text, sourceAccountId: text, transactionAmount: amount },
    refuses: refusals,
  },

  /** Which machine has the code, and what notes it has. */
  'qrCash/resolveCode': { body: { content: text }, reply: cashMachine },

  /** The machine pays out the cash. */
  'qrCash/withdraw': {
    body: { controlFlowId: text, content: text },
    reply: {
      transactionReferenceId: text,
      /** With its masked number. */
      sourceAccountName: text,
      atmName: text,
      acquirerTerminalId: text,
      sourceCurrencyCode: text,
      transactionAmount: amount,
    },
    refuses: refusals,
  },
} as const satisfies ServiceRows;
