import type { Answers } from '#stand-ins/bank/answer';
import { purchasesOn } from '#stand-ins/bank/books/pay-later';

/** What customers could pay later, and the pages on which they book a plan for it. */
export const payLaterDashboard: Answers = {
  ways: [
    {
      group: 'Borrowing',
      label: 'Ways to pay later',
      key: 'LUMORA_PAYLATER_DASHBOARD',
      shows: 'Ways to pay later',
    },
    {
      group: 'Borrowing',
      label: 'Instalments for a statement',
      key: 'LVQSTATEMENT',
      shows: 'Pay your statement by instalments',
    },
    {
      group: 'Borrowing',
      label: 'Instalments for purchases',
      key: 'LVQMULTIEPP',
      shows: 'Pay purchases by instalments',
    },
  ],
  rules: {
    featureRules: {
      teppLVQ: { enabled: true },
      enableOvPaylater: true,
      ovPaylater: { productType: 'BNPL' },
      enableHideBlockedCardInPayLater: true,
      enableBNPLInPaylater: true,
      enablePendingTeppMenuInPaylater: true,
      enablePaylaterEppPdpaDisclaimer: true,
    },
  },
  markets: {
    HK: { featureRules: { enableEduForSEPP: true, enableEduForTEPP: true } },
    AE: { featureRules: { teppLVQ: { enabled: false } } },
  },
  services: {
    'BNPL/bundleDetails': ({ customer: { books }, uri: [id] }) => ({
      bundleResponseIndicator:
        purchasesOn(books, books.account(id)).length > 0 ? 'BUNDLE_DATA_AVAILABLE' : 'NO_BUNDLE_DATA',
    }),
  },
};
