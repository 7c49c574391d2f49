import { amount, Field, id, loose, maybe, number, text, word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

/**
 * "A": active. "RR": the payee has asked for it, and waits for the customer. "PR": the payee's bank looks at it. "I":
 * suspended, since nothing was collected for long. "C": cancelled. "E": over. "R": the customer has turned it down.
 */
const siStatus = word('A', 'RR', 'PR', 'I', 'C', 'E', 'R');

/** The most that is collected with each payment, or in each such time. */
const frequency = word('Per payment', 'Per day', 'Per week', 'Per month', 'Per year');

/** What the app doesn't set goes as null. */
const orNull = new Field<string | null>();

/** What is set up, and what is changed: the record of a standing instruction, whole. */
const instruction = {
  screenName: orNull,
  _eventId: orNull,
  _flowExecutionKey: orNull,
  /** Of one that is changed. */
  siKey: orNull,
  /** "9999-12-31": it holds until the customer cancels it. */
  standingInstructionExpiryDate: orNull,
  sourceOfFundAccountApplicationID: orNull,
  /** The account that pays, with its currency and its title, as the bank has listed it. */
  accountNo: orNull,
  sourceOfFundAccountCurrencyCode: orNull,
  standingInstructionAmount: orNull,
  sourceOfFundAccountTitle: orNull,
  standingInstructionAmountCurrencyCode: orNull,
  standingInstructionFrequencyCode: orNull,
  beneficiaryName: orNull,
  externalBeneficiaryAccountNo: orNull,
  beneficiaryAccountCurrencyCode: orNull,
  beneficiaryBankIdentificationCode: orNull,
  beneficiaryBankName: orNull,
  /** A company that collects by its own number. */
  companyOrganizationID: orNull,
  effectiveDate: orNull,
  mandateId: orNull,
  allowedTransactionCount: orNull,
  mandateType: orNull,
  paymentScheduleType: orNull,
  beneficiaryClearingCode: orNull,
  standingInstructionFrequencyDay: orNull,
  standingInstructionStartDate: orNull,
  standingInstructionLastTransactionDate: orNull,
  isPrintByBatch: orNull,
  standingInstructionStatusCode: orNull,
  creationDate: orNull,
  confirmDate: orNull,
  transactionChannel: orNull,
  idTypeDescription: orNull,
  sourceOfFundAccountProductCode: orNull,
  isMonthEnd: orNull,
  firstAmount: orNull,
  lastAmount: orNull,
  payeeNickname: orNull,
  suspendfromDate: orNull,
  suspendToDate: orNull,
  isOverTheCounterCurrencyExchange: orNull,
  mandateRequestId: orNull,
  transferAmount: orNull,
  internalCountryCode: orNull,
  maxNoOfPayment: orNull,
  reversalNoOfDays: orNull,
  /** By which the payee knows the customer. */
  ddaReferenceNo: orNull,
  rejectRemarks: orNull,
  beneficiaryBankAddressLine: orNull,
  collectionAmount0020: orNull,
  noOfPaymentDone: orNull,
  customerName: orNull,
  limitAmount: orNull,
  isLimitNotifiedToBeneficiary: orNull,
  beneficiaryAddressLine: orNull,
  standingInstructionPreviousStatusCode: orNull,
  rejectReasonDescription: orNull,
};

const agreed = {
  body: instruction,
  reply: { mandateId: text },
  refuses: ['DUPLICATE_RECORD'],
} as const;

const registration = { registrationReferenceId: id, registrationStatus: loose };

/** How much of each statement is collected. */
const paymentPlan = {
  amountPaymentOption: word('CURRENT_AMOUNT_DUE', 'MINIMUM_DUE_AMOUNT', 'STATEMENT_PERCENTAGE'),
};

const decided = {
  body: { siKey: text },
  refuses: ['DUPLICATE_RECORD'],
} as const;

export const eddaServices = {
  /** The accounts that can pay by direct debit. */
  'eddaServices/ListOfAccounts': {
    method: 'GET',
    query: { isGBAFilterEnabled: maybe(word('true')), enableOVAcct: maybe(word('true')) },
    document: {
      /** By any other, the bank has not listed them. */
      transID: word('EDDA_SRC_ACCOUNT_LIST'),
      srcAcct: [{ name: text, acctNumber: id, currencyCode: text, balance: amount }],
    },
  },

  /** Who collects money from the customer's accounts by FPS, page by page where there are many. */
  'eddaServices/instructionList': {
    /** "OPEN": what holds, and what he is asked for. "CURRENT": also what the payee's bank looks at. */
    query: { listType: word('OPEN', 'CURRENT', 'INACTIVE'), nextStartIndex: maybe(text) },
    reply: {
      instructionList: [
        { siKey: id, siStatus, accountNo: text, beneficiaryName: text, ddaReferenceNo: text },
      ],
      nextStartIndex: text,
    },
  },

  /** How much a payee may collect, how often and until when. */
  'eddaServices/instructionDetail': {
    /** The number goes along where credit lines can pay, too. */
    body: { siKey: text, accountNo: maybe(text) },
    reply: {
      standingInstructionDetails: {
        standingInstructionStatusCode: siStatus,
        beneficiaryName: text,
        /** A company has neither. */
        beneficiaryBankName: text,
        externalBeneficiaryAccountNo: text,
        ddaReferenceNo: text,
        sourceOfFundAccountTitle: text,
        accountNo: text,
        standingInstructionAmount: amount,
        standingInstructionAmountCurrencyCode: text,
        standingInstructionFrequencyCode: frequency,
        standingInstructionExpiryDate: text,
        creationDate: text,
      },
    },
  },

  /** Lets a payee collect money. His bank may have to look at it first. */
  'eddaServices/setUpInstruction': agreed,
  /** Changes what a payee may collect. */
  'eddaServices/editInstruction': agreed,

  /** Agrees to what a payee asks for. By another `transID`, nothing has come of it. */
  'eddaServices/acceptInstruction': { ...decided, reply: { transID: word('EDDA_ACCEPT_CONFIRM') } },
  /** Takes up again what was suspended or cancelled. */
  'eddaServices/reactivateInstruction': decided,
  /** Takes back what the payee may do, or turns down what he asks for. */
  'eddaServices/cancelInstruction': decided,
  /** Takes back what a payee may do, as autopay has it, also while his bank looks at it. */
  'eddaServices/deleteInstruction': { ...decided, body: { siKey: text, action: word('DELETE') } },
  /** Turns down what a payee asks for, as autopay has it. */
  'eddaServices/rejectInstruction': { ...decided, body: { siKey: text, action: word('REJECT') } },

  /** The cards that are paid by direct debit, and the accounts here that could pay one. */
  'eddaServices/enrollList': {
    reply: {
      enrollList: [
        {
          /** "PENDING": the other bank has not agreed yet. */
          ...registration,
          /** The card. */
          creditorDetails: { accountId: text },
          productName: text,
          displayCardNumber: text,
        },
      ],
      debitAccounts: [{ accountId: id }],
    },
  },

  /** How a card is paid by direct debit: how much, and from where. */
  'eddaServices/retrieveDirectDebitFulfillmentArrangementDetail': {
    /** The card's id is empty where its direct debit came without one. */
    body: { registrationReferenceId: text, accountId: text },
    reply: {
      ...registration,
      paymentPlan: { ...paymentPlan, paymentPercentage: number },
      /** An account here, with the most that it pays for a statement. */
      debitAccountId: text,
      maximumAmount: amount,
      otherBank: { bankIdentifierCode: text, bankName: text, accountNumber: text },
    },
  },

  /** Has a card paid by direct debit, or changes how. */
  'eddaServices/directDebitSetup': {
    body: {
      /** The card. */
      accountId: text,
      /** Of the one that is changed. */
      registrationReferenceId: maybe(text),
      /** An account here and the most that it pays, or one at another bank. */
      debitFrom: {
        accountId: maybe(text),
        maximumAmount: maybe(amount),
        /** Empty for a bank that goes by its name alone. */
        bankIdentifierCode: maybe(text),
        bankName: maybe(text),
        accountNumber: maybe(text),
      },
      paymentPlan: { ...paymentPlan, paymentPercentage: maybe(text) },
    },
    reply: registration,
  },

  /** Ends the direct debit of a card, which the customer pays himself from then on. */
  'eddaServices/DeletedDirectDebitConfirmation': {
    body: { registrationReferenceId: text, accountId: text },
  },

  /** Who may collect money from the customer's accounts. */
  'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': {
    query: { paymentType: text, nextStartIndex: maybe(text) },
    reply: {
      authorizationList: [
        {
          creditorName: text,
          creditorReference: text,
          /** The account that pays. */
          displayAccountNumber: text,
          enrollmentStatus: word('ASKED', 'REJECTED', 'CHECKED', 'ACTIVE', 'SUSPENDED', 'CANCELLED', 'OVER'),
        },
      ],
    },
    /** Nobody may. */
    refuses: ['noRecordFound'],
  },
} as const satisfies ServiceRows;

export const eddaServicesForms = {
  /** Whether a bank has this branch. */
  'eddaServices/BankBranchValidation': {
    '': {
      /** The screen's name is that of all forms without a page of their own. */
      fields: {
        screenName: word('ktro_common_noForm'),
        bankId: text,
        beneficiaryBankIdentificationCode: text,
      },
      reply: { transID: word('Valid_Branch', 'Invalid_Branch') },
    },
  },
} as const satisfies FormRows;
