import { text } from '../fields';
import type { FormRows } from '../rows';

export const accountActivation = {
  /** Wakes a card that has not been used for long, in the legacy pages. */
  'accountActivation/ktro_accountSummary_activate': {
    activate: { begins: true, fields: { accountId: text } },
  },
} as const satisfies FormRows;
