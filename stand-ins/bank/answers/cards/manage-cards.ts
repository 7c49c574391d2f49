import type { Answers } from '#stand-ins/bank/answer';
import { pdfOf } from '#stand-ins/bank/pdf';

/** What the menu of a debit card has in this order, with what only some markets have. */
const menu = (...further: readonly string[]) => ({
  lumora: {
    manageDebitCard: [
      ...['activate', 'details', 'lock', 'unlock', 'pin', 'onlinePin', 'account', ...further],
      ...['merchants', 'wallet', 'rewards', 'cashback', 'reportLost', 'replace'],
    ],
  },
});

/** All cards and accounts in one place. What it lists are answers of the features behind it. */
export const manageCards: Answers = {
  rules: {
    featureRules: {
      isKTRefreshDisplayL1DebitCardFunctions: true,
      isKTRefreshDisplayListAccount: true,
      enable_ktref_reportLost_L1: true,
      enable_ktref_replacecard_L1: true,
      isPNSRevampEnabled: true,
      isTempCardLockUnlockFromPNSEnabled: true,
    },
    ...menu(),
  },
  markets: { HK: menu('functions', 'overseas'), SG: menu('dailyLimits') },
  ways: [{ group: 'Cards', label: 'Cards and accounts', key: 'managecards', shows: 'Cards and accounts' }],
  documents: {
    '/r47/contents/pdf/atm-card-services-terms.pdf': () =>
      pdfOf('Terms of ATM card services', [
        'Cash machines pay out in the currency of the country, from the account that the card is linked to.',
      ]),
  },
};
