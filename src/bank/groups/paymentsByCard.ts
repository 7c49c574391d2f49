import { amount, flag, id, loose, maybe, nothing, number, oneOrMore, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Services of several groups by which a card pays somebody who takes no cards: the app's "Tollway". */

/** One of the things by which a merchant knows whose payment it is. */
const namedValue = { listFieldName: text, listFieldValue: text };

/** What a merchant of the network wants to know of his customer: one thing, or in a newer layout a list. */
const wanted = oneOrMore({
  fieldName: text,
  /** "numeric" for digits. */
  fieldValue: text,
  listFieldName: text,
  /** The choices, joined by "|". */
  listFieldValue: text,
  fieldMinimumLength: loose,
  fieldMaximumLength: loose,
  /** Such as "0-9|'.'". */
  allowedCharacters: text,
});

const frequency = word('WEEKLY', 'BIWEEKLY', 'MONTHLY', 'QUARTERLY', 'SEMI_ANNUALLY', 'ANNUALLY');

/** How a payment is paid back in instalments. */
const instalmentPlan = {
  /** Months. Of an earlier payment 0, where it has no such plan. */
  tenor: number,
  monthlyInstallment: amount,
  /** Percent a year. */
  effectiveInterestRate: amount,
  nominalInterestRate: amount,
  reducingBalanceInterestRate: amount,
};

const feeOption = word(
  'ONE_TIME',
  'MONTHLY_RECURRING',
  'DISCOUNTED_LUMPSUM',
  'NO_FEE_NO_REWARD',
  'EPP',
  'NONE',
);

const enrolment = {
  enrollmentReferenceNumber: id,
  /** "AXS_MERCHANT", "EPSCO", or for a payment to a bank account the code of what it is for. */
  paymentTransferType: text,
  merchantId: text,
  merchantName: text,
  merchantDetails: [namedValue],
  /** Of a payment to a bank account. */
  payeeAccountDetails: {
    payeeName: text,
    payeeBankName: text,
    displayPayeeAccountNumber: text,
    BeneficiaryBankIdentificationCode: text,
  },
  /** "FUTURE_DATE": a single payment. "FUTURE_DATE_RECURRING": one each month. */
  paymentScheduleType: word(
    'FUTURE_DATE',
    'FUTURE_DATE_RECURRING',
    'WEEKLY',
    'BIWEEKLY',
    'QUARTERLY',
    'SEMI_ANNUALLY',
    'ANNUALLY',
  ),
  futureDatedTransaction: { scheduleDate: text },
  standingInstruction: {
    /** Missing once all is paid. */
    nextPaymentDate: text,
    standingInstructionStartDate: text,
    standingInstructionEndDate: text,
    /** How many payments there are. */
    standingInstructionDuration: number,
  },
  paymentScheduleDates: [{ paymentScheduleDate: text }],
  transactionAmount: amount,
  transactionFee: amount,
  transactionFeeOption: feeOption,
  creditCard: { cardId: text },
  easyPaymentPlan: instalmentPlan,
  paymentDescription: text,
  disbursementIndicator: loose,
};

const payeeAccount = {
  payeeName: text,
  payeeAccountNumber: text,
  payeeBankName: text,
  payeeBankCode: text,
  currencyCode: text,
};

export const paymentsByCard = {
  /** Whether the customer can pay by card at all. Any yes is enough. */
  'payments/crdCardPaymentsEnrlEligiblity': {
    query: { offerId: maybe(text) },
    reply: { eligibleStartDate: text },
  },

  /** The merchants of the network. */
  'payments/crdCardPaymentsMerchantListing': {
    reply: [{ merchantId: id, merchantName: text, merchantCategory: text }],
  },

  /** By what a merchant of the network knows whose payment it is. */
  'payments/crdCardPaymentsMerchantDetailsInq': {
    query: { merchantId: text },
    reply: {
      merchantDetails: { merchantId: text, merchantName: text },
      accountIdentifierData: wanted,
      billReferenceDataFirst: wanted,
      billReferenceDataSecond: wanted,
      billReferenceDataThird: wanted,
      billReferenceDataFour: wanted,
    },
  },

  /** A condominium, by the number of its management corporation. */
  'payments/crdCardPaymentsCondoDetails': {
    uri: ['mcstNo'],
    reply: { CondominiumDetailsInquiryResponse: { condominiumName: text, estateManagementName: text } },
  },

  /** The cards that can pay so much, and what each earns by it. */
  'payments/creditCardPaymentsEnrollmentRewards': {
    query: { transactionAmount: amount },
    reply: {
      rewardDetails: [
        {
          cardId: id,
          /** The programme, such as "miles" or "cashback". */
          rewardCategory: text,
          rewardPoints: amount,
          /** What the money is for where the phone has offered the payment. */
          crossSellPurposeOfTransfer: text,
        },
      ],
    },
    /** It stands in the data of the no. */
    refuses: ['TransactionAmountLow', 'TransactionAmountHigh', 'ExceedsCreditLimit'],
  },

  /** What paying by card costs, and the plans by which it can be paid back. */
  'payments/crdCardPaymentsEnrlFees': {
    query: {
      standingInstructionStartDate: text,
      /** Of a single payment the same day again. */
      standingInstructionEndDate: text,
      paymentFrequency: maybe(frequency),
      /** These three go along where the card can pay back in instalments. */
      cardId: maybe(text),
      purposeOfPayment: maybe(text),
      amount: maybe(amount),
    },
    reply: {
      /** Of a single payment. */
      serviceFee: amount,
      /** With each of several payments, or once for all of them. */
      recurringFeeAmount: amount,
      lumpSumFeeAmount: amount,
      easyPaymentPlans: [
        {
          ...instalmentPlan,
          loanBookingFee: amount,
          /** The booking fee in percent. */
          oneTimeServiceFee: amount,
          totalRepaymentAmount: amount,
          initialFee: amount,
        },
      ],
    },
  },

  /** What is paid back when. */
  'payments/creditCardEppScheduleRepayment': {
    uri: ['cardId'],
    query: { cardId: text, loanAmount: amount, tenor: text },
    reply: [
      {
        installmentNumber: number,
        installmentAmount: amount,
        principalAmount: amount,
        installmentInterestAmount: amount,
      },
    ],
  },

  /** The bank warns of accounts that were reported to it. It names the warning that it has given. */
  'payments/crdCardPaymentsPayeeValidation': {
    query: { payeeAccountNumber: text },
    reply: { payeeValidationId: text },
  },

  /** Sets up a payment, or a row of them. */
  'payments/crdCardPaymentsEnrollment': {
    body: {
      cardId: text,
      /** What the money is for: its code, for merchants of the network "AXS_Merchants". */
      paymentTransferType: text,
      payeeName: maybe(text),
      paymentDescription: maybe(text),
      payeeBankDetails: maybe({
        payeeName: text,
        payeeAccountNumber: text,
        payeeBankName: maybe(text),
        payeeBankCode: maybe(text),
        /** Of a new account, and of a payee whom the bank knows. */
        payeeAccountId: maybe(text),
        payeeId: maybe(text),
      }),
      merchantDetails: maybe({
        merchantName: maybe(text),
        merchantId: maybe(text),
        merchantAccountIdentifierData: maybe(namedValue),
        merchantBillReferenceDataFirst: maybe(oneOrMore(namedValue)),
        merchantBillReferenceDataSecond: maybe(oneOrMore(namedValue)),
        merchantBillReferenceDataThird: maybe(oneOrMore(namedValue)),
        merchantBillReferenceDataFour: maybe(oneOrMore(namedValue)),
      }),
      /** The customer wants to find the account among his payees. */
      savePayee: maybe(flag),
      /** The link by which he has come. */
      entryPoint: maybe(text),
      /** These two are those of the payment that is set up again. */
      disbursementIndicator: maybe(loose),
      existingEnrollmentReferenceNumber: maybe(text),
      transactionAmount: amount,
      paymentScheduleType: word('FUTURE_DATE', 'FUTURE_DATE_RECURRING'),
      transactionFeeOption: feeOption,
      futureDatedTransaction: maybe({ scheduleDate: text }),
      standingInstruction: maybe({
        standingInstructionStartDate: text,
        standingInstructionEndDate: text,
        frequency,
      }),
      easyPaymentPlan: maybe({
        tenor: number,
        monthlyInstallment: maybe(amount),
        effectiveInterestRate: maybe(amount),
        nominalInterestRate: maybe(amount),
        reducingBalanceInterestRate: maybe(amount),
        loanBookingFee: maybe(amount),
        totalRepaymentAmount: maybe(amount),
        initialFee: maybe(amount),
      }),
      controlFlowId: nothing,
    },
    reply: { enrollmentReferenceNumber: text, enrollmentReferenceId: text },
    refuses: [
      'exceededMaximumMonthlyAmountThreshold',
      'exceededMaximumAllowedPaymentCount',
      'exceededMaximumMerchantPayment',
      'invalidCardExpiryDate',
      'invalidPayeeAccountNumber',
      'personalAccountNotSupported',
      'transactionNotAllowed',
      'IncorrectMerchantAccountId',
      'transactionPendingReview',
      'selfPaymentNotAllowed',
      'invalidBeneficiaryAccountStatus',
      'invalidPaymentDescription',
      'InstantPaymentNotAvailable',
      'ExceedsCreditLimit',
      'TransactionAmountLow',
      'NOT_ACTIVE',
    ],
  },

  /** Whether a payment holds: the bank may look at it for a moment after it has taken it. */
  'payments/crdCardPaymentsEnrollmentStatus': {
    uri: ['enrollmentReferenceNumber'],
    reply: { enrollmentStatus: word('ACTIVE', 'PENDING') },
  },

  /** What is paid by card, page by page. */
  'payments/creditCardPaymentEnrollmentList': {
    query: {
      /** "A": still to be paid, "O": over, "C": cancelled, "": all. */
      inquiryType: text,
      nextStartIndex: maybe(text),
    },
    reply: { enrollments: [enrolment], nextStartIndex: text },
  },

  /** Cancels a payment that is set up, or all that are left of a row. */
  'payments/creditCardPaymentEnrollmentCancellation': { body: { enrollmentReferenceNumber: text } },

  /** The companies of one kind that send bills with a number. */
  'merchantList/merchantList': {
    query: { billerCategoryCode: text },
    /** All stand in the first entry. */
    reply: { merchantInformation: [oneOrMore({ merchantNumber: id, merchantName: text })] },
  },

  /** What else can be paid for. */
  'globalPayeeReferenceData/globalPayeeReferenceData': {
    reply: { referenceDataDetails: [{ referenceDataValue: id }] },
  },

  /** The account of somebody whom the customer has saved, which the list of payees masks. */
  'payeeDetails/payeeIdDetails': {
    uri: ['payeeId'],
    reply: {
      PayeeDetailsResponse: {
        externalDomesticPayee: payeeAccount,
        internalDomesticPayee: payeeAccount,
        /** "Mira-1234-Lund": between the hyphens stands what his bank asks for. */
        crossBorderWireTransfersPayee: { currencyCode: text, payeeNotes: text },
        /** How a company that sends bills knows the customer. */
        billPaymentPayee: { payeeAccountNumber: text, billTypeCode: text },
      },
    },
  },
} as const satisfies ServiceRows;
