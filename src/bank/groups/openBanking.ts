import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** With whom the customer lets the bank exchange his data. */
export const openBanking = {
  /** Who may look at his accounts. */
  'openBanking/authorizedPartners': {
    query: { status: word('active', 'archived') },
    reply: [
      {
        consumerClientId: text,
        consumerName: text,
        partyType: word('BANK', 'GOVERNMENT', 'INSURER'),
        consentId: text,
        consentDate: text,
        expiryDate: text,
        /** The customer has taken it back before it could run out. */
        revokedDate: text,
      },
    ],
  },

  /** Without a consent's id, all that the company has end. */
  'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner': {
    body: { consumerClientId: text, consentId: maybe(text) },
  },
} as const satisfies ServiceRows;
