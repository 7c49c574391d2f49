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
  markets: { HK: { featureRules: { borrowBalanceTransferStaticOffer: true } } },
  documents: {
    '/public/balance-transfer-offer': publicPage(
      'Terms of the offer',
      'The offer holds for debts at other banks that are not overdue.',
    ),
  },
  services: cardLoanServices('balanceTransfer', 'balanceTransfer'),
};
