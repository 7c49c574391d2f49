import { maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const atmLocator = {
  /** Cash machines and branches: the nearest first, where the phone says where the customer is. */
  'atmLocator/getLocations': {
    body: { latitude: maybe(text), longitude: maybe(text) },
    reply: {
      locations: [
        {
          kind: word('ATM', 'BRANCH'),
          title: text,
          /** May hold line breaks as markup. */
          address: text,
          /** Decimal degrees, and kilometres from the customer. */
          pos: { latitude: text, longitude: text, distance: number },
        },
      ],
    },
  },
} as const satisfies ServiceRows;
