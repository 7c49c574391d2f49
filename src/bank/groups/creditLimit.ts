import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

export const creditLimit = {
  /** The cards whose limit can be lowered. The least one covers what the customer owes. */
  'creditLimit/lowerableCards': {
    reply: [{ cardId: text, currencyCode: text, creditLimit: amount, leastLimit: amount }],
  },

  'creditLimit/lower': {
    body: { cardId: text, creditLimit: amount },
    reply: { creditLimit: amount },
    refuses: ['NOT_LOWERABLE', 'OUT_OF_RANGE'],
  },
} as const satisfies ServiceRows;
