import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import { currencySide, promisedRate, rateWish } from '../records/payment-rate';
import { customerProfile } from '../records/profile';
import type { FormRows, ServiceRows } from '../rows';

const repeated = maybe({ frequency: word('weekly', 'monthly'), noOfPayments: maybe(number) });

const bank = {
  /** Its code. */
  apiDesc: id,
  /** Its name. */
  value: text,
};

/** An account that can pay a card. */
const cardPayer = {
  accountId: id,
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

const payers = [{ accountId: id }] as const;

/** An account or a card that can pay a bill. */
const billPayer = {
  sourceAccountId: id,
  /** Of a card, what is left of its limit. */
  availableBalance: amount,
  /** "4", "CREDIT_CARDS" and "CREDIT_CARD": a credit card. */
  accountGroup: loose,
  sourceAccountCurrencyCode: text,
  displaySourceAccountNumber: text,
};

/** Missing for a payment that is made today. */
const laterDay = maybe({ scheduleDate: text });

/** What both kinds of bills are refused for. */
const billRefusals = [
  'invalidBill',
  'noOutstandingAmount',
  'invalidMerchantNumber',
  'serverUnavailable',
  'invalidRequest',
  'insufficientFund',
  'invalidSourceAccount',
  'highRiskMerchant',
  'invalidTransactionAmount',
  'invalidPaymentAmount',
  'dailyTransactionAmountLimitReached',
  'NO_ESIGNATURE',
  'invalidCustomerMerchantReferenceNumber',
  'invalidMerchantAndBillTypeCombination',
  'exceededBillPaymentDateTimeLimit',
  'invalidPaymentDate',
  'paymentOverdue',
  'transactionAmountBelowLimit',
  'transactionAmountBelowMinimum',
  'transactionAmountExceedsMaximum',
  'invalidMerchant',
] as const;

const registeredBill = {
  body: {
    sourceAccountId: text,
    transferCurrencyIndicator: word('SOURCE_ACCOUNT_CURRENCY'),
    transactionAmount: amount,
    payeeId: text,
    remarks: text,
    /** By which the company knows the customer. Its scheme may want a second one. */
    customerReferenceNumber: maybe(text),
    additionalBillReferenceNumber: maybe(text),
    billTypeCode: maybe(text),
    /** Missing for a payment that is made today. */
    paymentScheduleType: maybe(word('IMMEDIATE', 'FUTURE_DATE')),
    futureDatedTransaction: laterDay,
    /** All below come from pages on which a payment can repeat, or be exchanged. */
    paymentMethod: maybe(word('FAST_PAYMENT')),
    standingInstruction: repeated,
    transactionCurrencyCode: maybe(text),
    anticipatoryPaymentFlag: maybe(flag),
    quoteId: maybe(text),
  },
  /** Without an id the customer would pay more than he may in a day. */
  reply: { controlFlowId: text, transactionFee: amount },
  refuses: billRefusals,
} as const;

const paidBill = {
  body: { controlFlowId: text },
  reply: {
    transactionReferenceId: text,
    sourceAccount: {
      displaySourceAccountNumber: text,
      sourceAccountAvailableBalance: amount,
      sourceCurrencyCode: text,
    },
    /** What has become of a company that was to be remembered. */
    payeeEnrollmentStatus: word('SUCCESS', 'REJECTED', 'DUPLICATE'),
  },
  refuses: billRefusals,
} as const;

/** Bills, and the customer's own cards and loans. */
export const payments = {
  /** The other banks of the country. */
  'payments/bankList': {
    reply: {
      bankInformationList: [
        {
          /** Some banks have none. */
          bankIdentifierCode: text,
          bankName: id,
          /** What some countries want behind the code of a new payee's bank. */
          bankIndication: text,
        },
      ],
    },
  },

  /** Whom the customer has paid before, page by page. */
  'payments/getBillPaymentPayees': {
    query: { nextStartIndex: maybe(text) },
    reply: {
      payeeList: [
        {
          payeeId: id,
          payeeNickname: text,
          payeeName: text,
          /** "BILL_PAYMENT" and "JOMPAY": a company that sends bills. All others have a bank account. */
          paymentType: text,
          /** "1" or "ACTIVE": it can be paid. */
          payeeStatus: loose,
          merchantNumber: text,
          billTypeCode: text,
          /** The reference by which the company knows the customer, and a second one. */
          displayAccountNumber: text,
          additionalBillReferenceNumber: text,
          payeeAccountCurrencyCode: text,
        },
      ],
      nextStartIndex: text,
    },
  },

  /** The companies that take payments: all, or those with this text in their names. */
  'payments/getMerchantDetails': {
    method: 'GET',
    query: { searchText: maybe(text), maxRecordCount: maybe(number) },
    document: {
      merchantInformationList: [
        { merchantID: id, merchantName: text, payeeLongName: text, billerCode: text },
      ],
    },
  },

  /** The companies that collect by FPS, page by page: all, or those with these words in their names. */
  'payments/getMerchantListDetails': {
    query: { nextStartIndex: maybe(text), merchantName: maybe(text) },
    reply: { merchantInformationList: [{ merchantID: id, merchantName: text }], nextStartIndex: text },
  },

  /** The banks at which payees can get money by FPS, or which collect for them: these page by page. */
  'payments/BeneficiaryBankDetails': {
    query: { beneficiaryType: word('FASTER_PAYMENT_SERVICES', 'HKD'), nextStartIndex: maybe(text) },
    reply: { popularBanks: [bank], otherBanks: [bank], nextStartIndex: text },
  },

  /** The kinds of bill that a company tells apart. */
  'payments/getMerchantBillInfo': {
    uri: ['merchantId'],
    document: {
      merchantBillInfoList: [
        {
          billTypeCode: id,
          billDescription: text,
          /** Describes the bill where a card pays. One without it can't be paid so. */
          englishBillDescription: text,
        },
      ],
    },
  },

  /** Which accounts can pay which payee. */
  'payments/getBillPaymentSourceAccounts': {
    reply: {
      payeeSourceAccountCombinations: [{ payeeId: id, sourceAccountIds: [{ sourceAccountId: id }] }],
      sourceAccounts: [billPayer],
    },
  },

  /** Which accounts can pay a company that isn't one of the payees. */
  'payments/getEligibleSourceForAdhocBillPayment': { reply: { sourceAccounts: [billPayer] } },

  /** What a company wants of the customer now. */
  'payments/mpayBillDetails': {
    uri: ['payeeId'],
    reply: {
      customerMerchantReferenceDetails: [
        { customerMerchantReferenceCode: text, customerMerchantReferenceNumber: text },
      ],
      billDetails: [{ billAmount: amount, billDueDate: text }],
    },
    refuses: [
      'invalidRequest',
      'serverUnavailable',
      'invalidBill',
      'noOutstandingAmount',
      'invalidMerchantNumber',
      'paymentOverdue',
    ],
  },

  /** What is promised for a payment between two currencies. */
  'payments/billPaymentRate': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at the bill of a payee before anything is paid. */
  'payments/billPaymentPreprocess': registeredBill,
  /** Looks at the bill only to learn what the payment costs. */
  'payments/billPaymentMpayPreprocess': registeredBill,

  /** Looks at the bill of a company that isn't one of the payees. */
  'payments/adhocBillPaymentPreprocess': {
    body: {
      /** Whether it is to become one. The name is empty if not. */
      billPaymentPayee: { payeeEnrollmentFlag: flag, payeeNickName: text },
      sourceAccountId: text,
      transactionCurrencyCode: text,
      transactionAmount: amount,
      merchantNumber: text,
      remarks: text,
      billTypeCode: maybe(text),
      customerMerchantReferenceId: text,
      paymentScheduleType: word('IMMEDIATE', 'FUTURE_DATE'),
      futureDatedTransaction: laterDay,
    },
    reply: { controlFlowId: text },
    refuses: billRefusals,
  },

  /** Pays the bill that was looked at, or plans it. */
  'payments/billPayment': paidBill,
  /** Pays the bill of a company that isn't one of the payees, and may become one, or plans it. */
  'payments/adhocBillPayment': paidBill,

  /** Which payment schemes the bank can reach now. */
  'payments/serviceAvailability': {
    reply: {
      /** A scheme can have several entries. */
      paymentModes: [{ paymentMode: text, availableFlag: loose }],
    },
  },

  /** The cards that can be paid, and the accounts that can pay each. */
  'payments/getCardPaymentSourceAccounts': {
    reply: {
      CardPaymentsSrcAcctEligibilityResponse: {
        cardDetails: [
          {
            /** Stands within the card's cloaked number. */
            accountId: id,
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
        futureDatedTransaction: laterDay,
        /** The account, where it is with another bank. */
        draweeId: maybe(text),
        /** These three come from pages on which a payment can repeat, or be exchanged. */
        beneficiaryAccountCurrencyCode: maybe(text),
        standingInstruction: repeated,
        quoteId: maybe(text),
      },
    },
    reply: { controlFlowId: text },
    refuses: ['INSUFFICIENT_FUNDS', 'NOT_ACTIVE'],
  },

  /** Pays the card, now or on the day that was chosen. */
  'payments/cardPayment': {
    body: { controlFlowId: text },
    reply: {
      transactionReferenceId: text,
      /** Of the account that has paid. Another bank says nothing of it. */
      sourceAccount: { sourceAccountAvailableBalance: amount },
    },
    refuses: ['INSUFFICIENT_FUNDS', 'NOT_ACTIVE'],
  },

  /** The customer's loans, and the accounts that can pay them. */
  'payments/getLoanAccounts': {
    reply: {
      /** The loans that can be paid at all, and the accounts that may pay each. */
      destinationSourceAcctCombinations: [
        {
          destinationAccountId: id,
          destinationAccountCurrencyCode: text,
          outstandingBalance: amount,
          sourceAccountIds: [{ sourceAccountId: id }],
        },
      ],
      sourceAccounts: [{ sourceAccountId: id, sourceAccountCurrencyCode: text, availableBalance: amount }],
    },
  },

  /** What is promised for the payment of a loan in another currency. */
  'payments/fxratePayLoandetails': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at the payment of a loan before anything is paid. */
  'payments/getLoanPreprocess': {
    body: {
      sourceAccountId: text,
      destinationAccountId: text,
      transactionAmount: amount,
      quoteId: maybe(text),
      paymentScheduleType: word('IMMEDIATE', 'FUTURE_DATE'),
      futureDatedTransaction: laterDay,
      standingInstruction: repeated,
    },
    reply: { controlFlowId: text },
  },

  /** Pays the loan, now or on the day that was chosen. */
  'payments/loanPayment': {
    body: { controlFlowId: text },
    reply: { transactionReferenceId: text },
  },

  /** The offer to pay bills by card. Without an id there is none. */
  'payments/aceCopsOffers': { reply: { offerId: text } },

  /** What a shop reads from the code on the phone's screen, to have the card paid. */
  'payments/getCardPaymentCode': {
    body: { cardId: text },
    reply: { reference: text },
  },

  /** The customer's numbers for PayNow, linked or not, and the accounts that can be linked. */
  'payments/managePayNowProxyList': {
    reply: {
      accountProxyDetails: [
        {
          proxyId: id,
          proxyType: word('MOBILE', 'NRIC'),
          /** Masked. */
          displayProxyValue: text,
          /** Where its money arrives. */
          accountId: text,
          nickname: text,
          /** The other bank at which it is linked. */
          otherBank: text,
        },
      ],
      /** To which numbers can be linked. */
      sourceAccounts: [{ accountId: id }],
    },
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
