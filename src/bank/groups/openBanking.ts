import { amount, id, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const partyType = word('BANK', 'GOVERNMENT', 'INSURER');

/** With whom the customer lets the bank exchange his data. */
export const openBanking = {
  /** Who may look at his accounts. */
  'openBanking/authorizedPartners': {
    query: { status: word('active', 'archived') },
    reply: [
      {
        consumerClientId: id,
        consumerName: text,
        partyType,
        consentId: text,
        consentDate: text,
        expiryDate: text,
        /** The customer has taken it back before it could run out. */
        revokedDate: text,
      },
    ],
  },

  /** Ends all consents that a company has. */
  'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner': {
    body: { consumerClientId: text },
  },
  /** Ends one of them. */
  'openBanking/revokeOutgoingAuthorizedPartners': {
    body: { consumerClientId: text, consentId: text },
  },

  /** What the customer has with others. An insurer has policies, all others have products. */
  'openBanking/financialView': {
    reply: {
      updatedOn: text,
      parties: [
        {
          consumerClientId: id,
          consumerName: text,
          partyType,
          currencyCode: text,
          products: [
            {
              productName: text,
              displayAccountNumber: text,
              /** Missing where `respCode` says why. */
              balance: amount,
              respCode: text,
              /** The code of what kind of securities they are. An account has none. */
              securityType: number,
            },
          ],
          policies: [
            {
              productName: text,
              planType: text,
              policy: { productClass: text, policyNumber: text, sumAssured: amount, premium: amount },
            },
          ],
        },
      ],
    },
  },

  /** The bank fetches what the customer has agreed to, by the code of his consent. */
  'openBanking/collect': { body: { code: text } },
} as const satisfies ServiceRows;
