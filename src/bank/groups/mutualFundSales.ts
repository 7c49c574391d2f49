import { amount, loose, text } from '../fields';
import type { ServiceRows } from '../rows';

const order = { controlFlowId: text };
const placed = { orderReferenceId: text };

/** What is true of a sale and of a switch, before and after it is priced. */
const refusals = ['NO_ORDERS', 'NOT_HELD', 'TOO_FEW_UNITS'] as const;
const unsuited = ['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'TOO_RISKY'] as const;

const priced = {
  ...order,
  orderDate: text,
  /** A fund is dealt in later: until then the order waits. */
  orderApplicableInNextCycleFlag: loose,
};

/** What customers hold of funds, and how they part with it. */
export const mutualFundSales = {
  /** What the customer holds of which fund, and how much of it he can sell. */
  'mutualFund/getFundHoldings': {
    reply: {
      holdings: [
        {
          /** Of the fund account that holds it. */
          mfAccountId: text,
          displayAccountNumber: text,
          fundCode: text,
          fundName: text,
          fundAssetTypeCode: text,
          currencyCode: text,
          productRiskLevel: loose,
          /** Without those that wait to be sold. */
          unitHeld: amount,
          minimumUnitsForRedemption: amount,
          /** Of one unit. */
          latestPrice: amount,
          /** By which an amount of money becomes units of a money-market fund. */
          netAssetValueAmount: amount,
          netAssetValueDate: text,
          customerCutOffTime: text,
          /** Up to so much of a money-market fund is paid out on the day of the sale. */
          redemptionThresholdAmount: amount,
        },
      ],
    },
  },

  /** What the bank makes of a sale. Changes nothing yet. */
  'mutualFund/sellPreprocess': {
    body: { mfAccountId: text, fundCode: text, settlementAccountId: text, unitsToRedeem: amount },
    reply: {
      ...priced,
      /** It leaves too little behind what the bank has lent against the account. */
      marginErosionAlertFlag: loose,
      /** In the currency of the account that gets it. */
      totalCreditAmount: amount,
    },
    refuses: refusals,
  },
  /** Sells what was reviewed. */
  'mutualFund/sellConfirm': { body: order, reply: placed, refuses: [...refusals, 'NO_OPEN_ORDER'] },

  /** The funds that can take the place of one, of one kind after the other. */
  'mutualFund/getSwitchInFunds': {
    query: { fundCode: text },
    reply: {
      funds: [
        {
          fundCode: text,
          fundName: text,
          /** Ready to be shown. */
          fundAssetTypeName: text,
          currencyCode: text,
          productRiskLevel: loose,
          latestPrice: amount,
        },
      ],
    },
  },

  /** What the bank makes of a switch into another fund. Changes nothing yet. */
  'mutualFund/switchPreprocess': {
    body: { mfAccountId: text, fundCode: text, switchInFundCode: text, unitsToSwitch: amount },
    /** At today's prices. */
    reply: { ...priced, switchInUnits: amount },
    refuses: [...refusals, ...unsuited],
  },
  /** Switches what was reviewed. */
  'mutualFund/switchConfirm': {
    body: order,
    reply: placed,
    refuses: [...refusals, ...unsuited, 'NO_OPEN_ORDER'],
  },
} as const satisfies ServiceRows;
