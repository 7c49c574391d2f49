import { text } from '../fields';
import type { FormRows } from '../rows';

export const fetchEncryptedCardNum = {
  /** What is printed on a card, for the customer's phone alone to read. */
  'fetchEncryptedCardNum/ktro_common_noForm': {
    '': {
      /** Spelt so. */
      fields: { clockedAccountNum: text },
      reply: { accountClusters: [{ objAccountInfoTab: [{ encAccountNo: text }] }], encSecurityCode: text },
    },
  },
} as const satisfies FormRows;
