import { amount, id, loose, text, word } from '../fields';

/** What lists tell of an investment fund. Returns are percent a year, and missing where the fund is younger. */
export const listedFund = {
  fundCode: id,
  isinCode: text,
  fundName: text,
  fundCurrencyCode: text,
  fundHouseName: text,
  /** Such as "MONEY_MARKET". */
  fundAssetTypeCode: text,
  /** From 1, the most careful, to 6. */
  riskRating: loose,
  /** From 1 to 5 stars, as a research house sees it. */
  morningStarRating: loose,
  netAssetValueAmount: amount,
  netAssetValueDate: text,
  oneMonthReturnAmount: amount,
  oneYearReturnAmount: amount,
  threeYearReturnAmount: amount,
  fiveYearReturnAmount: amount,
  /** Since the new year. */
  yearToDateValue: amount,
  /** Of funds that are ranked by more than their returns. */
  sixMonthReturnValue: amount,
  oneYearReturnValue: amount,
  twoYearReturnValue: amount,
  threeYearReturnValue: amount,
  fiveYearReturnValue: amount,
  tenYearReturnValue: amount,
  initialMinimumSubscriptionAmount: amount,
  /** Days until an order is settled. */
  subscriptionSettlementDays: loose,
  /** "CLOSED" for funds that take no new investors. */
  fundStatus: text,
  /** Off for funds that this customer can't have. Missing for most. */
  fundAvailableFlag: loose,
};

/** One limit that an order comes near, or passes. */
const concentration = {
  /** What there would be much of. */
  category: word('SINGLE_PRODUCT', 'PRODUCT_CATEGORY', 'ISSUER'),
  /** "P": near the limit; "F": over it. In any case of letters. */
  categoryResult: text,
  /** The limit, in percent of all that the customer has. */
  thresholdAdjustmentAmount: loose,
};

/** Of an order, or of one fund of it: after what is bought at once, and after a year of the savings plan. */
export const concentrations = { buyCC: [concentration], rSPCC: [concentration] };

/** What the bank makes of any order for funds before it is confirmed. */
export const pricedOrder = {
  controlFlowId: text,
  orderDate: text,
  /** The bank would take this half of it. */
  oneTimeOrderPreprocessFlag: loose,
  rspOrderPreprocessFlag: loose,
  /** The order waits for the fund's next dealing day. */
  orderApplicableInNextCycleFlag: loose,
  /** An order for the money market that the bank takes only after a check of its own. */
  sttOrSct: loose,
  /** The investor needs his money before his savings plan ends. */
  investmentTimeHorizonFlag: loose,
  fees: [
    {
      /**
       * "ZORV_COMMISSION", "GST" and "VATZORVBANKCOMM" on what is bought at once; "MONTHLY", "RSP_GST" and
       * "VATZORVBANKCOMM" on savings plans. In any case of letters.
       */
      mutualFundfeeType: text,
      feeAmount: amount,
      feePercentage: amount,
      /** With the customer's offer. */
      discountedFeeAmount: amount,
    },
  ],
  /** "FAIL" or "ERROR": the order doesn't suit what the investor may buy, when he needs his money, or his currencies. */
  waarrResult: text,
  tenorResult: text,
  p2pResult: text,
  /** Whether the investor needs special care, and whether what he buys is complex. */
  vcResultCode: word('P', 'E', 'D', 'Y', 'N'),
  scaProductComplexityFlag: loose,
};
