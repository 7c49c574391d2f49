import { id, maybe, text } from '../fields';
import { addressParts } from '../records/contact-details';
import type { ServiceRows } from '../rows';

const suggestion = { id: text, formattedAddress: id };

/** Addresses in Australia. */
export const selectAddress = {
  /** Addresses that hold what the customer has typed. */
  'selectAddress/searchAddress': { body: { searchText: text }, reply: { address: [suggestion] } },
  /** The whole address. The suggestion goes back as it has come. */
  'selectAddress/selectAddress': { body: { '*': maybe(text) }, reply: addressParts },
} as const satisfies ServiceRows;
