import { id, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const addressUpdate = {
  /** What the state's classifier has on one level, in the place with this code. */
  'addressUpdate/searchKladr': {
    body: {
      type: word('Region', 'City', 'Street', 'Building', 'PostalCode'),
      kladrcode: text,
      searchText: text,
    },
    reply: { list: [{ text: id, code: text }] },
  },
} as const satisfies ServiceRows;
