import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

const creditAccount = {
  accountId: text,
  accountName: text,
  accountNumber: text,
  currencyCode: text,
  /** Its limit at present. */
  creditLimitAmount: amount,
};

export const accountDetails = {
  /** Of a credit card, or of a revolving credit line. */
  'accountDetails/accountDetails': {
    uri: ['accountId'],
    reply: { creditCardAccount: creditAccount, orlavineAccount: creditAccount },
  },

  /** An insurance policy, by its account. */
  'accountDetails/getInsurancePolicy': {
    body: { accountId: text },
    reply: {
      insuredPersonDetails: { insuredName: text },
      /** Ready for display. */
      insurancePolicyMaturityDate: text,
      /** Missing once all premiums are paid. */
      nextPremiumAmount: amount,
      sumAssuredAmount: amount,
      /** Of a policy that saves, too: in the market's money, and each fund ready for display in its own. */
      totalFundValue: amount,
      fundItems: [{ balanceInProductCurrency: text }],
      /** The premiums that were paid, the latest first. */
      transactions: [{ transactionDate: text, transactionAmount: amount }],
    },
  },
} as const satisfies ServiceRows;
