import type { Answers } from '#stand-ins/bank/answer';
import { cardLoanServices } from '#stand-ins/bank/card-loans';
import { publicPage } from '#stand-ins/bank/http';

/** Debts at other banks that customers bring over to a card or a credit line. */
export const balanceTransfer: Answers = {
  ways: [
    {
      group: 'Borrowing',
      label: 'Balance transfer',
      key: 'LUMORA_BALANCETRANSFER',
      shows: 'Balance transfer',
    },
  ],
  markets: {
    HK: {
      featureRules: { borrowBalanceTransferStaticOffer: true },
      texts: {
        postlogin: {
          'balancetransfer-110': {
            Hdr_Balancetransfer110_StaticOfferHdr: "This season's offer",
            Txt_Balancetransfer110_StaticOfferDesc: 'The rate is fixed for as long as you pay back.',
            Hdr_Balancetransfer110_StaticOfferList: [
              { title: 'No fee', note: 'Bringing your debt over costs nothing.', imageIcon: 'c-tick' },
            ],
          },
        },
      },
    },
  },
  documents: {
    '/public/balance-transfer-offer': publicPage(
      'Terms of the offer',
      'The offer holds for debts at other banks that are not overdue.',
    ),
  },
  services: cardLoanServices('balanceTransfer', 'balanceTransfer'),
};
