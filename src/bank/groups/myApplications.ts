import { id, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const myApplications = {
  /** All that the customer has applied for, the latest first. */
  'myApplications/getApplications': {
    reply: {
      applicationCount: number,
      requests: [
        {
          /** Where it was begun. "FC_FORM": on paper, at a branch. */
          sourceSystemName: word(
            'CARDS',
            'ADD_ON_CARDS',
            'CREDIT_LINES',
            'CREDIT_LIMITS',
            'LOANS',
            'ACCOUNTS',
            'ONLINE_SAVINGS',
            'SECURITIES',
            'BONDS',
            'FC_FORM',
          ),
          /** Its id there, and its reference. */
          sourceSystemId: id,
          productName: text,
          productCode: text,
          /** "DRAFT" waits for the customer, "PENDING" for the bank. */
          applicationStatus: word('DRAFT', 'PENDING', 'BOOKED', 'DECLINED'),
          startedOn: text,
          /** Of the account or card that it is about, or that has come of it, while it is open. */
          accountKey: text,
        },
      ],
    },
  },
} as const satisfies ServiceRows;
