import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** Cards whose purchases may be used for offers, by their id. */
const agreed = remember((_: Customer) => new Set<string>());

const consentFor = (cardId: string) => `consent-${cardId}`;

/** What the first screen of customers with cards shows besides the cards. */
export const cardDashboard: Answers = {
  rules: {
    functionsEligible: {
      enableUVRO2: true,
      enableMC2020: true,
      orlavineEligible: true,
      isPCLEnabled: true,
      lockAndUnlock: true,
    },
  },
  // There transactions and statements lie in a drawer below the cards.
  markets: { MY: { functionsEligible: { dashboard2: false } } },
  services: {
    'customerConsents/retrieveConsentOffer': ({ customer, query }) => {
      const { id, status } = customer.books.account(query.get('cardId'));
      const isOpen = status === 'active' && !agreed(customer).has(id);
      const consent = isOpen ? [{ accountId: id, consentId: consentFor(id) }] : [];
      return { RetrieveConsentOfferDetailsResponse: { consent } };
    },
    'customerConsents/acceptConsentOffer': ({ customer, body }) => {
      const { id } = customer.books.account(body['accountId']);
      if (body['consentId'] !== consentFor(id) || agreed(customer).has(id))
        throw new Refusal('NO_SUCH_CONSENT', 'You have agreed to this already.');
      agreed(customer).add(id);
      return {};
    },
  },
};
