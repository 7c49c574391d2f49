/** What a shop offers the bank's customers, in the legacy pages. */
import { text } from '../fields';

export const shopOffer = {
  offerCode: text,
  merchant: text,
  deal: text,
  terms: text,
  validTo: text,
  /** A shop that only sells online has none. */
  place: { address: text, latitude: text, longitude: text },
};
