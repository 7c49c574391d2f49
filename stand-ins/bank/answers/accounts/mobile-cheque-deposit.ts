import type Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import { chequeAllowance, checkCheque, depositCheque, depositedCheques } from '#stand-ins/bank/books/cheques';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

interface Announced {
  readonly account: Account;
  readonly amount: Big;
  readonly depositToken: string;
}

const announced = orders<Announced>();

/** Cheques that go in by the design system's pages. */
export const mobileChequeDeposit: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Deposit a cheque',
      key: 'LUMORA_MCD',
      shows: 'Mobile Check Deposit',
      markets: ['SG'],
    },
  ],
  markets: { SG: { featureRules: { isCheckDepositPOCEnabled: true } } },
  services: {
    // Whoever has an account has shown who he is.
    'checkDeposit/getCustomerConsentDetails': (call) => ({
      customerConsentDetails: [
        { customerConsentType: 'KYC', consentGivenFlag: cashAccounts(call).length > 0 },
        { customerConsentType: 'MARKETING', consentGivenFlag: true },
      ],
      aggregateLimit: decimalText(chequeAllowance(call), call.market.currency),
    }),
    'checkDeposit/InitiateMobileBankingCheckDeposit': (call) => {
      const { accountId, depositAmount, chequeDepositCount, accountType, depositToken } = call.body;
      const account = oneOf(cashAccounts(call), accountId);
      if (accountType !== 'DEPOSIT' || chequeDepositCount !== 1 || typeof depositToken !== 'string')
        throw new Refusal('BAD_DEPOSIT', 'The bank takes one cheque at a time, into a deposit account.');
      const amount = checkCheque(call, depositAmount);
      return { controlFlowId: announced.review(call, { account, amount, depositToken }) };
    },
    'checkDeposit/submitCheckDeposit': (call) =>
      announced.confirm(call, ({ depositToken, ...cheque }) => {
        const { frontImage: front, rearImage: back } = call.body;
        if (call.body['depositToken'] !== depositToken)
          throw new Refusal('OTHER_CHEQUE', 'These pictures belong to another cheque.');
        return { referenceNo: depositCheque(call, { ...cheque, front, back }) };
      }),
    'checkDeposit/getCheckDepositHistory': (call) => ({
      deposits: cashAccounts(call).flatMap((account) =>
        depositedCheques(call, account).map(({ amount, date, reference, isPending }) => ({
          accountName: account.name,
          accountNumber: masked(account),
          amount: decimalText(amount, account.currency),
          currencyCode: account.currency,
          date,
          reference,
          isPending,
        })),
      ),
    }),
  },
};
