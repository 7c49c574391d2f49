/** What a shop offers the bank's customers, in the legacy pages. */
import { id, text } from '../fields';

export const shopOffer = {
  offerCode: id,
  merchant: text,
  deal: text,
  terms: text,
  validTo: text,
  /** A shop that only sells online has none. */
  place: { address: text, latitude: text, longitude: text },
};
