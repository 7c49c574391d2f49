import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const pair = { baseCurrencyCode: text, alternateCurrencyCode: text };

const offeredRate = {
  /** Percent a year. */
  interestRate: amount,
  currencyOptionDetails: {
    /** What one unit of the base currency counts where the deposit is paid back in the other. */
    strikePrice: amount,
    /** By how much the exchange rate has to change until then. */
    foreignExchangeChangePercentage: amount,
    /** Beyond it the customer has less than he has placed. */
    breakEvenRate: amount,
  },
};

/** One of the three, the customer's own; the bank works out the others. */
const ownStrike = {
  strikePrice: maybe(amount),
  foreignExchangeChangePercentage: maybe(amount),
  interestRate: maybe(amount),
};

const premiumDepositDetails = {
  ...pair,
  principalAmount: amount,
  interestRate: amount,
  interestAmount: amount,
  strikePrice: amount,
  breakEvenRate: amount,
  valueDate: text,
  maturityDate: text,
  /** What comes back, in either currency. */
  baseMaturityAmount: amount,
  alternateMaturityAmount: amount,
};

/** Deposits that are paid back in one of two currencies. */
export const premiumDeposits = {
  /** Who may place them, and from which accounts. */
  'premiumDeposits/eligibility': {
    reply: {
      /** What the bank checks of a relationship. All of it has to be right. */
      details: [
        {
          relationshipId: text,
          verifyEntries: [{ verifyType: word('CKA', 'RISK_PROFILE'), successFlag: flag }],
        },
      ],
      relationshipDetails: [
        {
          relationshipTitle: text,
          isJoint: flag,
          /** All zeros: the relationship offers no account. */
          depositUmbrellaAccountKey: { umbrellaAccountId: text },
          accountDetails: [
            {
              accountId: id,
              relationshipId: text,
              accountCurrencyCode: text,
              availableBalance: amount,
              /** The least that can be placed in its currency. */
              minimumAmount: amount,
              /** "CHPS": deposits can be placed from it. */
              productCode: text,
              /** "JAN" and "POA": the customer only looks after it. */
              relationshipType: text,
            },
          ],
        },
      ],
      /** Whether he may need special care. */
      vcStatus: word('P', 'E', 'D', 'Y', 'N'),
    },
  },
  /** What a deposit in these two currencies earns, for each length and strike price. */
  'premiumDeposits/rates': {
    body: pair,
    reply: { foreignExchangeRate: amount, tenors: [{ tenorCode: id, rates: [offeredRate] }] },
  },
  /** What comes of a strike price, a distance or an interest rate of the customer's own. */
  'premiumDeposits/customRate': { body: { ...pair, ...ownStrike, tenorCode: text }, reply: offeredRate },

  /** What the bank makes of a wish. It waits under its id. */
  'premiumDeposits/preprocess': {
    body: {
      ...pair,
      ...ownStrike,
      tenorCode: text,
      accountId: text,
      principalAmount: amount,
      /** Gets what is paid back. */
      disposalAccountId: text,
    },
    reply: {
      controlFlowId: text,
      premiumDepositDetails,
      /** For so many seconds the bank stands by its rates. */
      rateValidity: number,
      /** From "01" to "06". */
      riskLevelCode: text,
      /** Where too much of what the customer has would lie in such deposits: why he may want it all the same. */
      concentrationReasons: [{ reasonCode: id, reasonText: text }],
    },
    refuses: ['INSUFFICIENT_FUNDS', 'STRIKE_OUT_OF_RANGE'],
  },
  /** Places the deposit that waits. */
  'premiumDeposits/confirm': {
    body: { controlFlowId: text, concentrationReasonCode: maybe(text), declarationFlag: flag },
    reply: { orderReferenceId: text },
    refuses: ['INSUFFICIENT_FUNDS', 'QUOTE_ENDED'],
  },

  /** The deposits that run, or those that have ended, page by page. */
  'premiumDeposits/getHoldingPremiumDeposits': {
    body: {
      relationshipKey: [{ relationshipId: text }],
      categoryCode: word('ACTIVE', 'HISTORY'),
      /** From 1. */
      page: number,
      showMaturingSoonDealOnlyFlag: flag,
      statusCode: maybe(text),
      baseCurrencyCode: maybe(text),
      alternateCurrencyCode: maybe(text),
      /** By the day of their end. Without it, the latest order comes first. */
      sortByDirection: maybe(word('ASCENDING', 'DESCENDING')),
    },
    reply: {
      premiumDeposits: [
        {
          ...premiumDepositDetails,
          accountId: id,
          displayAccountNumber: text,
          orderReferenceId: text,
          /** "REPAID": in the currency in which it was placed. "EXCHANGED": in the other. */
          statusCode: word('ACTIVE', 'REPAID', 'EXCHANGED'),
          tenorCode: text,
          riskLevelCode: text,
          sourceAccountId: text,
          disposalAccountId: text,
        },
      ],
      hasMore: flag,
    },
  },
} as const satisfies ServiceRows;
