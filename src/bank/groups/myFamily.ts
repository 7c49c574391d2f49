import { flag, id, loose, text } from '../fields';
import type { ServiceRows } from '../rows';

export const myFamily = {
  /** The customer's children who bank here, too. */
  'myFamily/childList': {
    reply: {
      childDetails: [
        {
          childFullName: text,
          childCustomerId: id,
          /** The parent alone settles what the child's card can do; else the child does. */
          parentChildToggleFlag: loose,
          /** Of his debit card. */
          childDebitCardId: text,
          childDisplayDebitCardNumber: text,
          cardFace: text,
          zorvCardStatusCode: text,
        },
      ],
    },
  },

  /** Whether the parent alone settles what the child's card can do. */
  'myFamily/parentalToggleUpd': { body: { parentChildToggleFlag: flag, childCustomerId: text } },

  /** The customer is 18, and takes over the account. */
  'myFamily/upgrade': {},
} as const satisfies ServiceRows;
