import type { Answers } from '#stand-ins/bank/answer';

/** What leads to the ways to pay. */
export const payMenu: Answers = {
  ways: [{ group: 'Payments', label: 'Ways to pay', key: 'PAYMENTS', shows: 'Payments', markets: ['RU'] }],
  rules: {
    globalConfig: {
      coToggleConst: {
        PNTPayees: 'PNT_ManagePayees',
        PNTScheduled: 'PNT_ViewScheduledTran',
        PNTTemplates: 'PNT_PaymentTemplates',
      },
    },
  },
  markets: {
    // Most ways to pay are legacy pages there.
    RU: {
      functionsEligible: { isKTPayment: true, isKTMobileTopUp: true },
      texts: { authentication: { Payment_100: { Txt_FooterMenuPayMyBill: 'Bills and transfers' } } },
    },
    // Most customers there have nothing but cards.
    TW: { functionsEligible: { TWPnt: true, isPaymemtLinkEligible: true } },
  },
};
