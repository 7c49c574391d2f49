import { text } from '../fields';
import { addressParts } from '../records/contact-details';
import type { ServiceRows } from '../rows';

export const addressFormat = {
  /** The whole address of what `addressSearch` has suggested. */
  'addressFormat/addressFormat': { query: { globalReferenceKey: text }, reply: addressParts },
} as const satisfies ServiceRows;
