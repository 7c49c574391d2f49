import { amount, flag, id, loose, text, word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

export const scanPay = {
  /** The terms of paying by a code that is scanned, as markup. */
  'scanPay/ScanAndPayEnableTnc': {
    method: 'GET',
    headers: { Accept: word('text/plain'), 'Content-Type': word('text/plain') },
  },
} as const satisfies ServiceRows;

/** What the bank is told with every step. */
const told = {
  /** From where the customer has come. */
  fromSettings: flag,
  fromEnrollment: flag,
  fromDeepDrop: flag,
  isPreLogin: flag,
  scanType: word('ST001'),
  /** What pays: "SOF id" until it is chosen. */
  srcuuid: text,
  AMOUNT: amount,
  TIP: amount,
  /** These four come from the phone, which keeps them for who has enrolled on it: "NA" and empty before. */
  deviceStartTime: text,
  deviceId: text,
  token: text,
  custName: text,
  networkId: text,
  alreadyregisterId: text,
  sameLoginId: word('Y', 'N'),
};

/** Sources are cards, or accounts where a person gets the money. */
const source = {
  /** Where it is missing, the number says which one pays. */
  accountId: text,
  accountName: text,
  accountNumber: text,
  /** Spelt so. */
  avaliableCredit: amount,
  /** Where a person gets the money, this counts, under this name. */
  balance: amount,
  balanceTitle: text,
};

export const scanPayForms = {
  'scanPay/kettro_qrPay_transfer': {
    /** Begins the flow. */
    '': { fields: told },
    /** Pairs the phone with the customer. */
    scanQREnable: { fields: told, reply: { token: text } },
    /** Parts the phone from the customer. */
    scanQRDisable: { fields: told },
    /** Who is paid by a code, and how. */
    scanQRRead: {
      fields: { ...told, content: text },
      reply: {
        merchantName: text,
        merchantCode: text,
        currencyCode: text,
        /** A person gets the money, by the name that he has registered. */
        isPropmaPaySetup: loose,
        /** Only the first counts. */
        srcList: [{ account: [source] }],
        purposes: [{ value: id }],
        /** Missing where the customer says how much he pays, or where no tip is taken. */
        amount,
        tip: amount,
        tipReadOnly: loose,
        tipMinLength: amount,
        billerAccNo: text,
        refrence2Field: text,
        fields: [{ fieldKey: text, fieldLabel: text, value: text }],
      },
      refuses: ['NOT_ENROLLED'],
    },
    /** Reviews the payment. Nothing is paid yet. */
    scanQRReview: {
      fields: { ...told, content: text, purposeOfTransfer: text },
      reply: {
        payeeNickName: text,
        proxyAccountId: text,
        proxyAccountIdType: text,
        transactionAmount: amount,
        transactionCurrencyCode: text,
      },
      refuses: ['NOT_ENROLLED'],
    },
    /** Makes the payment that was reviewed. */
    scanQRPay: {
      fields: told,
      reply: {
        transactionReferenceId: text,
        /** In what has paid. */
        available: amount,
      },
    },
  },
} as const satisfies FormRows;
