/*
 * Lists the partners with which a customer shares data, ends such agreements, and fetches what the
 * customer has elsewhere. Fetching takes two steps joined by a code: the consent page puts a code
 * from agree into its link, and the collect call later trades that code for what was agreed to.
 * The purpose in the page's address decides whether the customer links one named bank or agrees in
 * general.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { collect, financialViewOf, partnersIn, revoke } from '#stand-ins/bank/books/third-parties';
import { agree, link, partnerPage, useConsent } from '#stand-ins/bank/partner-page';

/**
 * Fixes the partner's name, so that the consent page and the closing page appear under the same
 * one.
 */
const page = (text: string, ...links: string[]) => partnerPage('SGFinDex', text, ...links);

/** Customers see what they have at other banks, at insurers and with the government. */
export const openBanking: Answers = {
  countries: {
    SG: { featureRules: { openBankingUrl: '/sgfindex/consent', isOpenbankingSpeedbumpEnabled: true } },
  },
  ways: [
    {
      group: 'Services',
      label: 'Linked banks and insurers',
      key: 'LUMORA_OPENBANKING',
      shows: 'Linked banks and insurers',
      countries: ['SG'],
    },
    {
      group: 'Services',
      label: 'Link another bank',
      key: 'LUMORA_OPENBANKING',
      params: { action: 'linkNewBank' },
      shows: 'Continue at SGFinDex',
      leave: ['Cancel'],
      countries: ['SG'],
    },
  ],
  services: {
    'openBanking/authorizedPartners': (call) =>
      partnersIn(call, call.query.get('status') === 'archived' ? 'archived' : 'active'),
    'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner': (call) => {
      // Names the partner alone, whereas the outgoing variant below also names a single consent.
      revoke(call, call.body['consumerClientId']);
      return {};
    },
    'openBanking/revokeOutgoingAuthorizedPartners': (call) => {
      revoke(call, call.body['consumerClientId'], call.body['consentId']);
      return {};
    },
    'openBanking/financialView': financialViewOf,
    'openBanking/collect': (call) => {
      // The code is exchanged before collect starts, so nothing is collected if that exchange
      // throws.
      collect(call, useConsent(call.body['code']));
      return {};
    },
  },
  documents: {
    '/sgfindex/consent': ({ url }) =>
      new URL(url).searchParams.get('purpose') === 'LINK'
        ? page(
            'Who else may exchange your data with Quenlo?',
            link(`/sgfindex/done?code=${agree('lindgren-bank')}`, 'Lindgren Bank'),
          )
        : page(
            'Quenlo would like to know what you have by now.',
            link(`/sgfindex/done?code=${agree('')}`, 'I agree'),
          ),
    '/sgfindex/done': () => page('Thank you. You can go back to the app.'),
  },
};
