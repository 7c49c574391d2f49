/** Makes the records of cash by QR code from what the bank says. */
import type { Reply } from '#bank/calls';
import type { Received } from '#bank/fields';
import type { cashMachine } from '#bank/records/cash-machine';
import { readDecimal } from '#base/money';
import { needed } from '#core/calls/reply';
import type { Machine } from './machine';
import type { Preprocessed, Receipt, Wish } from './road';

/** Notes without a value or a number are none. */
export const machineIn = ({
  atmName = '',
  acquirerTerminalId = '',
  availableNotes = [],
}: Received<typeof cashMachine>): Machine => ({
  atmName,
  acquirerTerminalId,
  availableNotes: availableNotes.map(({ currencyCode = '', currencyValue = 0, maxNotesDispense = 0 }) => ({
    currencyCode,
    currencyValue,
    maxNotesDispense,
  })),
});

/** It counts for what was asked. */
export const preprocessedIn = (
  { controlFlowId }: Reply<'qrCash/preprocess'>,
  { sourceAccountId, transactionAmount }: Wish,
): Preprocessed => ({ controlFlowId: needed(controlFlowId), sourceAccountId, transactionAmount });

/** What the bank doesn't repeat is not in it. */
export function receiptIn({ transactionAmount, ...receipt }: Reply<'qrCash/withdraw'>): Receipt {
  const amount = readDecimal(transactionAmount);
  return { ...receipt, ...(amount && { transactionAmount: amount }) };
}
