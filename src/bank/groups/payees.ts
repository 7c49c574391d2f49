import { flag, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const payees = {
  /** Whom the customer pays, page by page. */
  'payees/list': {
    query: { nextStartIndex: maybe(text) },
    reply: {
      payeeList: [
        {
          payeeId: text,
          payeeName: text,
          payeeNickname: text,
          paymentType: word(
            'INTERNAL',
            'EXTERNAL_DOMESTIC',
            'OVERSEAS',
            'CARD',
            'CHEQUE',
            'BILL',
            'PROXY',
            'TOP_UP',
          ),
          /** Masked. Of a cheque, where it goes. */
          displayAccountNumber: text,
          bankName: text,
          /** Until he is activated, nobody can pay him. */
          isActive: flag,
        },
      ],
      /** Missing on the last page. */
      nextStartIndex: text,
    },
  },
} as const satisfies ServiceRows;
