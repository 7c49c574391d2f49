/*
 * Holds the entries, switches and texts for the pages on which customers choose a way to pay
 * later. Nearly all of it is settings, with some differences by market. The one service tells
 * whether an account has a bundle of pay-later purchases, asking the books each time.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { purchasesOn } from '#stand-ins/bank/books/pay-later';
import { publicPage } from '#stand-ins/bank/http';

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
      shows: 'Pay your statement in instalments',
    },
    {
      group: 'Borrowing',
      label: 'Instalments for purchases',
      key: 'LVQMULTIEPP',
      shows: 'Pay purchases in instalments',
    },
  ],
  rules: {
    featureRules: {
      teppLVQ: { enabled: true },
      seppLVQ: { enabled: true },
      enableOvPaylater: true,
      ovPaylater: { productType: 'BNPL' },
      enableHideBlockedCardInPayLater: true,
      enableBNPLInPaylater: true,
      enablePendingTeppMenuInPaylater: true,
      enablePaylaterEppPdpaDisclaimer: true,
      enableLoansSwiperSelectedCardId: true,
    },
  },
  markets: {
    HK: { featureRules: { enableEduForSEPP: true, enableEduForTEPP: true } },
    SG: { featureRules: { pendingTransactionEpp: { enabled: true } } },
    AE: { featureRules: { teppLVQ: { enabled: false } } },
  },
  documents: {
    '/public/instalment-offer': publicPage(
      'Terms of the offer',
      'The shop pays the interest, for as long as you pay your card statements on time.',
    ),
  },
  services: {
    // Other cards have instalments, too, but no bundle of them.
    'creditCard/payLaterBundleDetails': ({ customer: { books }, uri: [id] }) => {
      const account = books.account(id);
      // Terms are tested before purchases, so purchasesOn is not asked about an account without
      // them. A Pay Later card with no purchases gets NO_BUNDLE_DATA just as another card does.
      const hasBundle = account.payLater !== undefined && purchasesOn(books, account).length > 0;
      return { bundleResponseIndicator: hasBundle ? 'BUNDLE_DATA_AVAILABLE' : 'NO_BUNDLE_DATA' };
    },
  },
};
