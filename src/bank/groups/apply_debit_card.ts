import { text, word } from '../fields';
import type { FormRows } from '../rows';

/** Debit cards for accounts that have none. */
export const applyDebitCard = {
  /** The account for which the bank would issue one. */
  'apply_debit_card/ktro_crdConv_init': {
    initDebit: { begins: true, reply: { accUUID: text } },
  },
  /** Orders the card that was offered. At the last two pages nothing has been done. */
  'apply_debit_card/ktro_common_noForm': {
    '': {
      reply: {
        transID: word(
          'NavigateToVerification',
          'NavigateToConfirmation',
          'NavigateToErrorPage',
          'NavigateToErrorPopUp',
        ),
      },
    },
  },
} as const satisfies FormRows;
