import { amount, maybe, number, text, word } from '../fields';
import { currencySide, promisedRate, rateWish } from '../records/payment-rate';
import { customerProfile } from '../records/profile';
import type { FormRows, ServiceRows } from '../rows';

/** An account that can pay a card. */
const cardPayer = {
  accountId: text,
  /** What the customer calls it, if he does. */
  accountNickName: text,
  productName: text,
  displayAccountNumber: text,
  currencyCode: text,
  availableBalance: amount,
  /** What is left of a credit line. It is one where these two say "LOANS" and "OV". */
  availableCredit: amount,
  accountGroup: text,
  subAccountGroup: text,
};

const payers = [{ accountId: text }] as const;

export const payments = {
  /** The other banks of the country. */
  'payments/bankList': {
    reply: {
      bankInformationList: [
        {
          bankIdentifierCode: text,
          bankName: text,
          /** What some countries want behind the code of a new payee's bank. */
          bankIndication: text,
        },
      ],
    },
  },

  /** The cards that can be paid, and the accounts that can pay each. */
  'payments/getCardPaymentSourceAccounts': {
    reply: {
      CardPaymentsSrcAcctEligibilityResponse: {
        cardDetails: [
          {
            /** Stands within the card's cloaked number. */
            accountId: text,
            currencyCode: text,
            /** Which of the balances below the customer knows his debt by. */
            cardBalanceStatus: word('showStmtBalance', 'showStmtRemainingBalance', 'showCurrentBalance'),
            /** "S": a supplementary card, whose statement is another's. */
            primarySupplementaryIndicator: word('P', 'S'),
            lastStatementBalance: amount,
            /** What is left of it. */
            remainingStatementBalanceDisp: amount,
            outstandingBalance: amount,
            minimumDueAmount: amount,
            /** Ready to be shown. */
            paymentDueDateDisp: text,
            personalSourceAccountIds: payers,
            draweeSourceAccountIds: payers,
          },
        ],
        personalSourceAccounts: [cardPayer],
        /** The customer's accounts at other banks, which say nothing of their balances. */
        draweeSourceAccounts: [{ ...cardPayer, bankDetails: { bankName: text } }],
      },
    },
  },

  /** What is promised for a payment between two currencies, as soon as an amount is typed on either side. */
  'payments/cardPaymentRate': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at the payment of a card before anything is paid. */
  'payments/cardPaymentPreprocess': {
    body: {
      CardPaymentPreprocessRequest: {
        sourceAccountId: text,
        /** The card. */
        destinationAccountId: text,
        transactionAmount: amount,
        transferCurrencyIndicator: currencySide,
        chargeBearer: word('OUR'),
        remarks: text,
        transferPurpose: maybe(text),
        subTransferPurpose: maybe(text),
        paymentSource: word('PERSONAL', 'DRAWEE'),
        paymentScheduleType: word('IMMEDIATE', 'FUTURE_DATE'),
        futureDatedTransaction: maybe({ scheduleDate: text }),
        /** The account, where it is with another bank. */
        draweeId: maybe(text),
        /** These three come from pages on which a payment can repeat, or be exchanged. */
        beneficiaryAccountCurrencyCode: maybe(text),
        standingInstruction: maybe({ frequency: word('weekly', 'monthly'), noOfPayments: maybe(number) }),
        quoteId: maybe(text),
      },
    },
    reply: { controlFlowId: text },
    refuses: ['BAD_DATE', 'INSUFFICIENT_FUNDS', 'NO_SUCH_ACCOUNT', 'QUOTE_ENDED', 'TOO_MUCH'],
  },

  /** Pays it. */
  'payments/cardPayment': {
    body: { controlFlowId: text },
    reply: {
      transactionReferenceId: text,
      /** Of the account that has paid. Another bank says nothing of it. */
      sourceAccount: { sourceAccountAvailableBalance: amount },
    },
    refuses: ['INSUFFICIENT_FUNDS', 'NO_SUCH_ACCOUNT'],
  },
} as const satisfies ServiceRows;

export const paymentsForms = {
  /** The profile with its balances as they are now. Who the customer is, it may leave out. */
  'payments/refreshProfile': {
    '': {
      fields: {
        screenName: word('ktro_accountSummary'),
        refreshBalanceInfo: word('true'),
        refreshCustInfo: word('true'),
      },
      reply: customerProfile,
    },
  },
} as const satisfies FormRows;
