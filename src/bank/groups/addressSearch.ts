import { id, text } from '../fields';
import type { ServiceRows } from '../rows';

export const addressSearch = {
  /** Addresses in several countries, whose name stands in capitals. */
  'addressSearch/addressSearch': {
    body: { country: text, searchText: text },
    reply: { addressSearch: [{ globalReferenceKey: id, suggestedAddress: text }] },
  },
} as const satisfies ServiceRows;
