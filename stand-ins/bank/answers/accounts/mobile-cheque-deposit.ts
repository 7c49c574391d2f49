/*
 * Takes in a cheque by two calls. The first checks the account and the amount and sets them aside
 * under the caller's deposit token. The second brings the two images, finds the cheque by the same
 * token and deposits it. What is set aside belongs to the visit of the session, so both calls must
 * come in the same visit. The other services report the allowance and the cheques deposited so
 * far.
 */
import type Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { chequeAllowance, checkCheque, depositCheque, depositedCheques } from '#stand-ins/bank/books/cheques';
import type { Account } from '#stand-ins/bank/books/records';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Announced {
  readonly account: Account;
  readonly amount: Big;
}

/** By their tokens. */
const announced = remember(() => new Map<unknown, Announced>());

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
      // The comparisons are strict: a count of "1" as text is refused, and so is a missing token.
      if (accountType !== 'DEPOSIT' || chequeDepositCount !== 1 || typeof depositToken !== 'string')
        throw new Refusal('BAD_DEPOSIT', 'The bank takes one cheque at a time, into a deposit account.');
      const amount = checkCheque(call, depositAmount);
      // Announcing again with the same token replaces the account and amount stored before.
      announced(call.session.visit).set(depositToken, { account, amount });
      return {};
    },
    'checkDeposit/submitCheckDeposit': (call) => {
      const { depositToken, frontImage: front, rearImage: back } = call.body;
      const waiting = announced(call.session.visit);
      const cheque = waiting.get(depositToken);
      // Reached by a token that was never announced in this visit, and by one whose cheque has
      // gone in already.
      if (!cheque)
        throw new Refusal(
          'NO_OPEN_ORDER',
          'This cheque may be deposited already. Please look before you go on.',
          {
            status: 410,
          },
        );
      // The token is removed only after the deposit. If depositCheque throws, the cheque stays
      // announced and can be sent again. Once it has succeeded, a repeated call finds no cheque
      // and is refused, so nothing is booked twice.
      const referenceNo = depositCheque(call, { ...cheque, front, back });
      waiting.delete(depositToken);
      return { referenceNo };
    },
    'checkDeposit/getCheckDepositHistory': (call) => ({
      deposits: cashAccounts(call).flatMap((account) =>
        depositedCheques(call, account).map(({ amount, date, reference, isPending }) => ({
          accountId: account.id,
          depositAmount: decimalText(amount, account.currency),
          depositDate: date,
          referenceNo: reference,
          pendingFlag: isPending,
        })),
      ),
    }),
  },
};
