import { id, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Whether the bank may use a card's purchases for offers. */
export const customerConsents = {
  /** What it asks for on this card. Only the first counts. */
  'customerConsents/retrieveConsentOffer': {
    query: { cardId: text },
    reply: { RetrieveConsentOfferDetailsResponse: { consent: [{ accountId: id, consentId: id }] } },
  },
  /** The bank may use the card's purchases from now on. */
  'customerConsents/acceptConsentOffer': {
    body: { accountId: text, consentId: text },
  },
} as const satisfies ServiceRows;
