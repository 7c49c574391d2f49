import { amount, maybe, number, text, word } from '../fields';
import { promisedRate, rateWish } from '../records/payment-rate';
import type { ServiceRows } from '../rows';

/** Payments of the customer's own loans. */
export const loanPayments = {
  /** The customer's loans, and the accounts that can pay them. */
  'payments/getLoanAccounts': {
    reply: {
      /** The loans that can be paid at all, and the accounts that may pay each. */
      destinationSourceAcctCombinations: [
        {
          destinationAccountId: text,
          destinationAccountCurrencyCode: text,
          outstandingBalance: amount,
          sourceAccountIds: [{ sourceAccountId: text }],
        },
      ],
      sourceAccounts: [{ sourceAccountId: text, sourceAccountCurrencyCode: text, availableBalance: amount }],
    },
  },

  /** What is promised for a payment between two currencies. */
  'payments/fxratePayLoandetails': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at the payment before anything is paid. */
  'payments/getLoanPreprocess': {
    body: {
      sourceAccountId: text,
      destinationAccountId: text,
      transactionAmount: amount,
      quoteId: maybe(text),
      paymentScheduleType: word('IMMEDIATE', 'FUTURE_DATE'),
      futureDatedTransaction: maybe({ scheduleDate: text }),
      standingInstruction: maybe({ frequency: word('weekly', 'monthly'), noOfPayments: maybe(number) }),
    },
    reply: { controlFlowId: text },
    refuses: ['OVERPAID', 'INSUFFICIENT_FUNDS', 'NOT_ACTIVE', 'QUOTE_ENDED', 'BAD_DATE'],
  },

  /** Makes the payment that was looked at, or plans it. */
  'payments/loanPayment': {
    body: { controlFlowId: text },
    reply: { transactionReferenceId: text },
    refuses: ['OVERPAID', 'INSUFFICIENT_FUNDS', 'NOT_ACTIVE'],
  },
} as const satisfies ServiceRows;
