import type { Answers } from '#stand-ins/bank/answer';
import { cardLoanServices } from '#stand-ins/bank/card-loans';
import { publicPage } from '#stand-ins/bank/http';

/** Loans on a card or a credit line that are paid out. */
export const cashLoan: Answers = {
  ways: [
    { group: 'Borrowing', label: 'Cash loan', key: 'LUMORA_CASHLOAN', shows: 'Cash loan' },
    { group: 'Borrowing', label: 'A cash loan at once', key: 'LUMORA_GENERIC_TANDRILL', shows: 'Cash loan' },
    {
      group: 'Borrowing',
      label: 'An offer of a cash loan',
      key: 'LUMORA_CASHLOAN',
      params: { deeplinkOfferInfo: { loanAmount: '50000', tenor: '24' } },
      shows: 'Cash loan',
      markets: ['RU'],
      // No card has such a limit in that money.
      notIn: ['UK'],
    },
  ],
  rules: {
    featureRules: { deeplink: { enabled: true, borrowTandrillTargetedDeeplink: true } },
    texts: {
      postlogin: {
        'tandrill-110': {
          Hdr_Tandrill110_StaticOfferList: [
            {
              title: 'Paid out at once',
              note: 'No papers to send: the limit of your card or credit line is all we need.',
              imageIcon: 'c-cash',
            },
            {
              title: 'Equal instalments',
              note: 'You know from the first day what you pay each month.',
              imageIcon: 'c-calendar',
            },
            {
              title: 'Your limit comes back',
              note: 'With every instalment you can use more of it again.',
              imageIcon: 'c-refresh',
            },
          ],
        },
      },
    },
  },
  markets: {
    HK: {
      functionsEligible: { tandrill: { enableNewTermsConditionsHKReviewPage: true, linkTo310: true } },
      texts: {
        postlogin: {
          cashLoan: {
            Txt_FLEXI: 'Draw again what you have paid back',
            Txt_FLEXIBLE_CLOSURE: 'The interest ends on the day on which you pay back the rest',
          },
        },
      },
    },
    SG: { featureRules: { enableUvroShowDisclaimerPage: true } },
  },
  documents: {
    '/public/cash-loan-key-facts': publicPage(
      'Key facts statement',
      'The interest of your loan is fixed. You can pay back the rest at any time, and it costs nothing.',
    ),
    '/public/cash-loan-offer': publicPage(
      'Terms of the current offer',
      'The rates that the app shows hold for loans that you take out today.',
    ),
  },
  services: cardLoanServices('loan', 'uvro'),
};
