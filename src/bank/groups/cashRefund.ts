import { amount, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const party = { kind: word('Card', 'Account'), accountId: text };

/** Customers take back what they have paid a credit card too much. */
export const cashRefund = {
  /** By how much a card is overpaid. Without one, the first that is. Nothing: none is. */
  'cashRefund/overpaid': {
    body: { cardId: maybe(text) },
    reply: { card: party, currency: text, amount, /** Where it can go. */ destinations: [party] },
  },

  /** Pays the money back, to one of the destinations. */
  'cashRefund/submit': {
    body: {
      cardId: text,
      amount,
      reason: text,
      /** The id of the destination. */
      beneficiary: text,
    },
    reply: { reference: text },
  },
} as const satisfies ServiceRows;
