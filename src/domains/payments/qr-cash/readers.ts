/** Makes the records of cash by QR code from what the bank says. */
import type { Reply } from '#bank/calls';
import type { Received } from '#bank/fields';
import type { cashMachine } from '#bank/records/cash-machine';
import { listedIfTold, numberIn } from '#base/told';
import { needed } from '#core/calls/reply';
import type { Machine } from './machine';
import type { Preprocessed, Wish } from './road';

/** Notes without a value or a number are none. A machine has none where the bank lists none, but nobody knows of nameless ones. */
export const machineIn = ({
  atmName = '',
  acquirerTerminalId = '',
  availableNotes = [],
}: Received<typeof cashMachine>): Machine => ({
  atmName,
  acquirerTerminalId,
  availableNotes: listedIfTold('currencyCode', availableNotes)?.flatMap(({ currencyCode, ...told }) => {
    const [value, most] = [numberIn(told.currencyValue), numberIn(told.maxNotesDispense)];
    return value && most ? { currencyCode, value, most } : [];
  }),
});

/** It counts for what was asked. */
export const preprocessedIn = (
  { controlFlowId }: Reply<'qrCash/preprocess'>,
  { sourceAccountId, transactionAmount }: Wish,
): Preprocessed => ({ controlFlowId: needed(controlFlowId), sourceAccountId, transactionAmount });
