import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

export const myFamily = {
  /** The customer's children who bank here, too. */
  'myFamily/childList': {
    reply: {
      childDetails: [
        {
          childFullName: text,
          childCustomerId: text,
          /** The parent alone settles what the child's card can do; else the child does. */
          parentChildToggleFlag: flag,
          childAccountId: text,
          childDebitCard: {
            childDebitCardId: text,
            childDisplayDebitCardNumber: text,
            cardFace: text,
            zorvCardStatusCode: text,
          },
        },
      ],
    },
  },
} as const satisfies ServiceRows;
