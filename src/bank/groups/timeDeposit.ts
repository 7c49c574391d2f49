import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Whether the money has stood at the bank for a while, or has come from elsewhere lately. */
const fundType = word('EXISTING_FUND', 'NEW_FUND');

/** "M03": three months, "D07": seven days. The rate is in percent a year. */
const tenorRates = [{ tenor: id, interestRate: amount }];

const depositRecord = {
  depositId: id,
  relationshipId: text,
  accountName: text,
  displayAccountNumber: text,
  currencyCode: text,
  principalAmount: amount,
  interestRate: amount,
  /** At maturity. */
  interestAmount: amount,
  valueDate: text,
  maturityDate: text,
  /** It has been paid for, and begins on its value date. */
  pendingDepositFlag: loose,
  /** When it is due, it is paid out to this account, ... */
  payOutAccountId: text,
  /** ... or renewed for so long. */
  rolloverTenor: text,
  /** How it came about, as the bank's own people note it. */
  remarks: text,
  /** What it is promised for the renewal. Zero: nothing. */
  rolloverLockRate: amount,
  rolloverRates: tenorRates,
};

const instructions = { payOutAccountId: maybe(text), rolloverTenor: maybe(text) };

/** Money that is put away for a fixed time, on design-system pages. */
export const timeDeposit = {
  /** Whose accounts can pay, and which deposits there are. */
  'timeDeposit/overview': {
    reply: {
      relationshipDetails: [
        {
          relationshipId: text,
          relationshipTitle: text,
          accountDetails: [
            {
              accountId: id,
              /** Missing, it is the one in whose record the account stands. */
              relationshipId: text,
              accountCurrencyCode: text,
              currentBalanceAmount: amount,
              localCurrencyCurrentBalanceAmount: amount,
              /** False while it sleeps. */
              activeFlag: loose,
            },
          ],
        },
      ],
      depositDetails: [depositRecord],
      /** In which deposits are taken; the market's own first. */
      currencyCodes: [text],
    },
  },
  /** What deposits earn within these amounts. */
  'timeDeposit/interestRates': {
    body: { accountId: text, currencyCode: text },
    reply: {
      rateDetails: [
        {
          currency: text,
          fundType,
          minimumTierAmount: amount,
          /** Zero: there is no upper bound. */
          maximumTierAmount: amount,
          tenorRates,
        },
      ],
    },
    /** There are none, or not for this account, or not in this currency. */
    refuses: ['I', 'A', 'NA'],
  },
  /** What an amount in the account's currency comes to in others. */
  'timeDeposit/fxRates': {
    body: { accountId: text, transactionAmount: amount, currencyCode: text },
    reply: { fxRateDetails: [{ customerBuyCurrencyCode: text, convertedTransactionAmount: amount }] },
  },
  /** All that stands in the relationship's accounts in the currency, and what of it is new. Without one, in all. */
  'timeDeposit/balances': {
    body: { relationshipId: maybe(text), currencyCode: text },
    reply: { totalBalanceAmount: amount, newFundAmount: amount },
  },
  /** Better rates that the customer has, or can unlock. */
  'timeDeposit/offers': {
    reply: {
      offerDetails: [
        {
          offerId: text,
          offerName: text,
          promotionDetails: {
            unlockedOfferFlag: loose,
            /** What unlocks it. */
            activity: text,
            endDate: text,
            /** How often the customer can still use it, or for how much. */
            residualCount: number,
            residualAmount: amount,
          },
          rateDetails: { preferentialRate: amount, tenorCode: text },
          offerList: [{ limitOfFundType: fundType, currency: text }],
        },
      ],
    },
  },
  /** Whether the customer may need special care before he puts money away. */
  'timeDeposit/evaluateCustomerEligibility': {
    body: { productName: text },
    reply: { result: word('SOFT_WARNING_THREE', 'NO_BLOCK') },
  },

  /** What comes of a wish. It waits under its id. */
  'timeDeposit/simulate': {
    body: {
      accountId: text,
      /** In the account's currency. */
      transactionAmount: amount,
      /** Of the deposit. */
      currencyCode: text,
      tenor: text,
      fundType,
      /** As the customer has seen it, if he has. */
      interestRate: maybe(amount),
      offerId: maybe(text),
    },
    reply: {
      controlFlowId: text,
      debitAmount: amount,
      debitCurrencyCode: text,
      depositAmount: amount,
      currencyCode: text,
      tenor: text,
      interestRate: amount,
      interestAmount: amount,
      valueDate: text,
      maturityDate: text,
      offerName: text,
    },
    refuses: ['A', 'NA'],
  },
  /** Places the deposit that waits, with what happens when it is due. */
  'timeDeposit/book': {
    body: { controlFlowId: text, ...instructions },
    reply: { transactionReferenceId: text },
  },
  /** Changes what happens when a deposit is due. */
  'timeDeposit/updateInstructions': {
    body: { depositId: text, ...instructions },
  },
} as const satisfies ServiceRows;
