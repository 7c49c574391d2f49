/*
 * Adds what buying a fund needs beyond the other fund answers: a way into the purchase, feature
 * rules, and two services. One service tells whether terms were agreed to, the other notes
 * interest in a campaign on the customer.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { noteAnswer } from '#stand-ins/bank/books/campaigns';
import { fundAccountsOf } from '#stand-ins/bank/books/fund-orders';
import { wealthPlatform } from '#stand-ins/bank/books/wealth-platform';

/** What only design-system pages ask for when customers buy funds. */
export const fundTrade: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Buy the Balanced World Fund',
      key: 'LUMORA_FUNDBUY',
      params: { fundCode: 'BALN', isinCode: 'LU0721500082' },
      shows: 'Buy a fund',
    },
  ],
  rules: {
    featureRules: {
      isLvqConcentrationCheckSupported: true,
      emf2EnableAccountOpening: true,
      emf2EnableSingleAccountOpening: true,
      emf2AccountOpeningEnableCustomerAgreement: true,
      emf2NoSettlementAccountWarning: true,
    },
  },
  services: {
    // Who has an account has agreed to its terms.
    'mutualFund/customerAgreementAccountOpening': ({ customer, query }) => {
      // There are two sources for consent. Without a relationshipId the wealth platform’s own
      // hasConsented counts. With one, consent follows from the books: one fund account in that
      // relationship is enough, and none means false.
      const relationshipId = query.get('relationshipId');
      if (!relationshipId) return { consentGivenFlag: wealthPlatform(customer).hasConsented };
      const { books } = customer;
      return { consentGivenFlag: fundAccountsOf(books, books.relationship(relationshipId)).length > 0 };
    },
    'ebrokerage/updateOfferStatus': ({ customer, body }) => {
      noteAnswer(customer, String(body['campaignId']), 'INTERESTED');
      return {};
    },
  },
};
