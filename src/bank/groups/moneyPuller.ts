import { amount, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** An account at another bank from which the customer can get money. */
const payer = { registrationReferenceId: id, bankName: text, displayAccountNumber: text };

/** By what the other banks know somebody. */
const proxy = { proxyType: word('MOBILE', 'NRIC', 'BUSINESS'), proxyId: text };

/** How much comes, and to which account. */
const pull = { creditTransferAmount: amount, accountId: text };

const residency = word('Resident', 'NonResident');

/** What the customer says of money that moves between him and somebody who isn't registered. */
const declared = {
  purposeOfPayment: maybe(word('OWN_FUNDS', 'GIFT', 'RENT', 'GOODS', 'SERVICES', 'LOAN')),
  recepientResidencyStatus: residency,
  yourResidencyStatus: residency,
  recipientRefrence: text,
  extendedRefrence: maybe(text),
  otherRefrence: maybe(text),
};

const reviewed = { reply: { controlFlowId: text } } as const;

/**
 * The banks' network has codes such as "RPP_U106": the customer can quote the first piece, and the text for the error
 * stands under the second.
 */
const confirmed = {
  body: { controlFlowId: text },
  reply: { transactionReferenceId: text },
  refuses: ['RPP_U106'],
} as const;

export const moneyPuller = {
  /** The accounts at other banks that the customer has registered, page by page. */
  'moneyPuller/getPayerList': {
    query: { nextStartIndex: maybe(text) },
    reply: { payers: [payer], nextStartIndex: text },
  },

  /** The banks from which money can be pulled. */
  'moneyPuller/getBankList': { reply: { banks: [{ bankName: text, bankCode: id }] } },

  /** Registers an account at another bank, from which money can then be pulled. */
  'moneyPuller/registerPayer': {
    body: { bankCode: text, accountNumber: text },
    reply: payer,
  },

  /** The instruction by which money is pulled from a registered account. */
  'moneyPuller/getInstructionData': {
    body: { registrationReferenceId: text },
    reply: { beneficiaryBankName: text, externalBeneficiaryAccountNumber: text },
  },

  /** Forgets a registered account. */
  'moneyPuller/deletePayer': { body: { registrationReferenceId: text } },

  /** Whose number it is. */
  'moneyPuller/verifyProxy': { body: proxy, reply: { payorName: text } },

  /** The accounts here that can get the money, page by page. */
  'moneyPuller/getEligibleSourceAccounts': {
    query: { paymentType: text, nextStartIndex: maybe(text) },
    reply: {
      sourceAccounts: [
        {
          sourceAccountId: id,
          productName: text,
          accountGroup: text,
          displaySourceAccountNumber: text,
          availableBalance: amount,
          sourceAccountCurrencyCode: text,
        },
      ],
      nextStartIndex: text,
    },
  },

  /** Reviews how much comes from a registered account. Nothing moves yet. */
  'moneyPuller/directDebitPreprocess': { body: { ...pull, registrationReferenceId: text }, ...reviewed },
  /** Pulls the money that was reviewed. */
  'moneyPuller/moneyPullDirectDebitCall': confirmed,

  /** Reviews how much comes from somebody who isn't registered. Nothing moves yet. */
  'moneyPuller/adhocPreprocess': {
    body: { ...pull, ...proxy, ...declared },
    ...reviewed,
  },
  /** Pulls the money from somebody who isn't registered. */
  'moneyPuller/adhocConfirmMPApi': confirmed,

  /** What others ask the customer to pay, page by page. */
  'moneyPuller/getListData': {
    query: { nextStartIndex: maybe(text) },
    reply: {
      requests: [
        {
          uniqueReferenceNumber: id,
          beneficiaryName: text,
          beneficiaryBankName: text,
          externalBeneficiaryAccountNumber: text,
          transferAmount: amount,
          recipientReference: text,
        },
      ],
      nextStartIndex: text,
    },
  },
  /** Reviews the payment of what somebody asks for. Nothing moves yet. */
  'moneyPuller/approvePreprocess': {
    body: { uniqueReferenceNumber: text, transferAmount: amount, accountId: text, ...declared },
    ...reviewed,
  },
  /** Pays what somebody asks for. */
  'moneyPuller/approveConfirmMPApi': {
    ...confirmed,
    reply: { transactionDetails: { transactionReferenceId: text } },
  },
} as const satisfies ServiceRows;
