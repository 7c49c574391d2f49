import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const eddaServices = {
  /** Who may collect money from the customer's accounts. */
  'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': {
    query: { paymentType: text, nextStartIndex: maybe(text) },
    reply: {
      authorizationList: [
        {
          authorizationId: text,
          creditorName: text,
          creditorReference: text,
          /** The account that pays. */
          displayAccountNumber: text,
          enrollmentStatus: word('ASKED', 'REJECTED', 'CHECKED', 'ACTIVE', 'SUSPENDED', 'CANCELLED', 'OVER'),
        },
      ],
    },
    /** Nobody may. */
    refuses: ['noRecordFound'],
  },
} as const satisfies ServiceRows;
