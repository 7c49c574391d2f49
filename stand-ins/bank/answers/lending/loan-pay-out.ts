/*
 * Tells the loan pages where money can go and checks the place that a customer has chosen. Options
 * and validation are left to the books, which get the whole call. Banks without a branch code are
 * dropped from the list of other banks, since a bank is looked up again by that code.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { localBanks } from '#stand-ins/bank/books/banks';
import { otherBankOf, payOutIn, payOutOptions } from '#stand-ins/bank/books/pay-outs';

/** Where loans of all kinds can be paid out. */
export const loanPayOut: Answers = {
  rules: {
    functionsEligible: {
      tandrill: { enableOtherbankBSB: { BSBCodeMinLength: 6, BSBCodeMaxLength: 6 } },
    },
  },
  markets: {
    SG: { functionsEligible: { tandrill: { enablePromptPay: true } } },
    AU: {
      texts: {
        postlogin: {
          loanPayOut: {
            Lbl_BranchCode: 'BSB',
          },
        },
      },
    },
  },
  services: {
    'loanPayOut/options': (call) => ({
      disbursementOptions: payOutOptions(call, String(call.body['currencyCode'])),
    }),
    'loanPayOut/otherBanks': () => ({
      banks: localBanks.flatMap(({ name: bankName, branch: bsbCode }) =>
        bsbCode ? [{ bankName, bsbCode }] : [],
      ),
    }),
    'loanPayOut/bankOfBranch': ({ body }) => ({ bankName: otherBankOf(body['bsbCode']).name }),
    'loanPayOut/validate': (call) => {
      // Called for its refusal alone: a place that will not do throws, and otherwise the answer is
      // empty.
      payOutIn(call, call.body['disbursement'], call.market.currency);
      return {};
    },
  },
};
