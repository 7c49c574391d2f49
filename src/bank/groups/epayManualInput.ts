import { amount, maybe, text } from '../fields';
import { bankSearch, foundBanks } from '../records/payee';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const confirmed = {
  fields: {
    FROM_ACCOUNT: text,
    TO_ACCOUNT: text,
    /** By which the bank knows the card: its number, or the same as in `TO_ACCOUNT`. */
    CARDACCOUNTNUMBER: text,
    CURRENCY: text,
    /** As it was typed. */
    AMOUNT: text,
    /** The bank wants the amount under this name, too. */
    TRANSACTIONAMT: text,
    BANKCODE: text,
    NATIONALID: text,
    /** Customers give their password, and visitors what they read in the picture. */
    PASSWORD: maybe(text),
    epayCaptchaInput: maybe(text),
    continueTransaction: maybe(text),
  },
  reply: {
    referenceNo: text,
    /** With a refusal: what the customer can do about it, or another picture. */
    transID: text,
    errorPopUpHeader: text,
    captchaImage: text,
  },
} as const;

/** Cards are paid from an account at any bank, also by visitors, in the legacy pages. */
export const ePayment = {
  'epayManualInput/ktro_common_noForm': {
    /** Begins a payment: with a customer's cards and accounts. Visitors have to know the numbers. */
    '': { reply: { cardList: [profileAccount], accounts: [profileAccount] } },
    /** What the bill of a card says. */
    scan: { fields: { barcodeValue: text }, reply: { TO_ACCOUNT: text, AMOUNT: amount } },
    /** Looks for the bank whose account pays. */
    bankSearch: { fields: bankSearch, ...foundBanks },
    /** Reviews the payment. Nothing is paid yet. */
    recap: {
      fields: {
        amount: text,
        currency: text,
        /** The currency's sign, a blank and the amount as it was typed. */
        withCurrency: text,
        TO_ACCOUNT: text,
        FROM_ACCOUNT: text,
        BANKCODE: text,
        NATIONALID: text,
      },
      /** For visitors. */
      reply: { captchaImage: text },
    },
    /** Another picture, for who can't read the first. */
    newCaptcha: { reply: { captchaImage: text } },
    /** Pays the card. */
    confirmPayment: confirmed,
    /** Once more, with the customer's answer to what has stopped it. */
    error: confirmed,
  },
} as const satisfies FormRows;
