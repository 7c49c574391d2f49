import { id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What confirms to customers that money has come in. */
export const advices = {
  /** The advices that there are, each with its day and its account. */
  'advices/list': {
    body: {
      /** Of his cards, of all his accounts, or of those that he holds alone or with the same people. */
      adviceType: word('CUSTOMER', 'CUSTOMER_BANK', 'RELATIONSHIP'),
      relationshipId: maybe(text),
    },
    reply: [
      {
        statementId: id,
        statementDate: text,
        accountId: text,
        /** "PDF_NOT_AVL_ON_DEMAND": the document can't be had. */
        statementOnDemandStatus: text,
      },
    ],
  },

  /** With whom the customer holds his accounts, alone or together: each has advices of its own. */
  'advices/relationships': {
    reply: [{ relationshipId: id, relationshipName: text, accountNames: [text] }],
  },
} as const satisfies ServiceRows;
