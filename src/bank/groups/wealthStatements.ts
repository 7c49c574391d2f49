import { amount, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const wealthStatements = {
  /** The latest statement of all that a relationship holds. Nothing: there is none. */
  'wealthStatements/highlights': {
    /** Without a relationship, the customer's first that holds investments. */
    body: { relationshipId: maybe(text) },
    reply: {
      relationShipId: text,
      relationshipName: text,
      latest: { statementId: text, statementDate: text, statementOnDemandStatus: text },
      /** What stood on each account on that day. It can have been closed since. */
      accounts: [
        {
          name: text,
          /** Masked. */
          displayNumber: text,
          balanceIs: word('Cash', 'Balance', 'Owed'),
          currencyCode: text,
          closingBalance: amount,
          holdings: [{ name: text, quantity: amount }],
        },
      ],
    },
  },
} as const satisfies ServiceRows;
