import { text, word } from '../fields';
import { customerProfile } from '../records/profile';
import type { FormRows, ServiceRows } from '../rows';

export const payments = {
  /** The other banks of the country. */
  'payments/bankList': {
    reply: {
      bankInformationList: [
        {
          bankIdentifierCode: text,
          bankName: text,
          /** What some countries want behind the code of a new payee's bank. */
          bankIndication: text,
        },
      ],
    },
  },
} as const satisfies ServiceRows;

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
