import { word } from '../fields';
import { customerProfile } from '../records/profile';
import type { FormRows } from '../rows';

export const paymentsForms = {
  /** The profile with its balances as they are now. Who the customer is, it may leave out. */
  'payments/refreshProfile': {
    '': {
      fields: {
        screenName: word('ktro_accountSummary'),
        refreshBalanceInfo: word('true'),
        refreshCustInfo: word('true'),
      },
      reply: customerProfile,
    },
  },
} as const satisfies FormRows;
